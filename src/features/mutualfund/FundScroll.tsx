import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { useLoadState } from '@/core/load';
import { hp } from '@/core/theme';
import {
  Figures,
  LoadingView,
  type ScrollEvent,
  ScrollToTopView,
  SVFlatList,
  type SVFlatListProps,
  SVScrollView,
  WrappedRefreshControl,
} from '@/ui/widgets';
import type { FundTabProps } from './fundTypes';
import { MFCommonStyle } from './parts';

type Tab = Pick<FundTabProps, 'loaders' | 'toolbarStateHandler'>;

/** A pull on any tab renews the page's own reply. What a tab has asked for besides stays. */
export function useFundRefresh({ loaders: { overview } }: Tab) {
  const { running } = useLoadState(overview);
  return {
    refreshControl: (
      <WrappedRefreshControl refreshing={running === 'refresh'} onRefresh={overview.refresh} />
    ),
    /** Another plan of the fund is on its way; this one stays in reach. */
    cover: running === 'load' && <LoadingView letsTouchesThrough />,
  };
}

/** What both frames below have around their content. */
function useFrame(tab: Tab) {
  const { refreshControl, cover } = useFundRefresh(tab);
  // biome-ignore lint/suspicious/noExplicitAny: a list or a scroll view
  const scroll = useRef<any>(null);
  const toTop = useRef<ScrollToTopView>(null);
  const scrolling = {
    ref: scroll,
    showsVerticalScrollIndicator: false,
    scrollEventThrottle: 16,
    refreshControl,
    contentContainerStyle: styles.containerBottom,
    onScroll: (event: ScrollEvent) => {
      tab.toolbarStateHandler(event);
      toTop.current?.updateIsVisible(event);
    },
  };
  const drawFrame = (content: ReactNode) => (
    <View style={MFCommonStyle().container}>
      {content}
      <ScrollToTopView ref={toTop} listRef={scroll} bottom={PADDING_BOTTOM_FOR_FLOATING_MENU} />
      {cover}
    </View>
  );
  return { scrolling, drawFrame };
}

interface FundScrollProps {
  tab: Tab;
  /** Stays in view while another plan of the fund is on its way. */
  head?: ReactNode;
  children: ReactNode;
}

/** The frame of a fund's tab. */
export function FundScroll({ tab, head, children }: FundScrollProps) {
  const { scrolling, drawFrame } = useFrame(tab);
  return drawFrame(
    <SVScrollView {...scrolling}>
      {head}
      <Figures areOfOther={tab.loaders.overview.isValueOfOther}>{children}</Figures>
    </SVScrollView>,
  );
}

/** The same for many cards. */
export function FundList<Row>({ tab, ...list }: { tab: Tab } & SVFlatListProps<Row>) {
  const { scrolling, drawFrame } = useFrame(tab);
  return drawFrame(<SVFlatList {...list} {...scrolling} />);
}

/** After the last row of a table: it clears the quick menu. */
export const TableEnd = <View style={{ height: PADDING_BOTTOM_FOR_FLOATING_MENU }} />;

const styles = StyleSheet.create({
  /** The last card clears the quick menu. */
  containerBottom: { paddingBottom: hp(6.4) + PADDING_BOTTOM_FOR_FLOATING_MENU },
});
