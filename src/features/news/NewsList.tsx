import { useCallback } from 'react';
import type { RouteOpener } from '@/core/types';
import { LoadList, type LoadListProps } from '@/ui/widgets';
import { StockNewsItem, type StockNewsItemProps } from './card/StockNewsItem';
import type { NewsLoader } from './newsPages';
import type { NewsItem } from './types';

type ListOptions = 'empty' | 'header' | 'ListHeaderComponent' | 'onScroll';

interface Props<Question>
  extends Pick<LoadListProps<Question, NewsItem, object, number>, ListOptions>,
    Pick<StockNewsItemProps, 'showStock' | 'screenType'> {
  loader: NewsLoader<Question>;
  navigation: RouteOpener;
}

/** A feed as cards. */
export function NewsList<Question>(props: Props<Question>) {
  const { navigation, showStock = true, screenType, ...list } = props;
  const drawCard = useCallback(
    ({ item }: { item: NewsItem }) => (
      <StockNewsItem
        data={item}
        navigation={navigation}
        showStock={showStock}
        screenType={screenType}
      />
    ),
    [navigation, showStock, screenType],
  );
  return (
    <LoadList
      underMenu
      initialNumToRender={4}
      showsVerticalScrollIndicator={false}
      renderItem={drawCard}
      {...list}
    />
  );
}
