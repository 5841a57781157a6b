import { PureComponent } from 'react';
import { type AskPage, ListLoader, pageAfter } from '@/core/load';
import { getNewsBySolvantra, getRapidResults, getTrendingNews } from '@/core/services/market';
import type { RouteOpener } from '@/core/types';
import type { ScreenHost } from '@/ui/host';
import type { ScrollEvent } from '@/ui/widgets';
import { NEWS_BY_SOLVANTRA } from './card/NewsHeader';
import { NewsList } from './NewsList';
import { FIRST_PAGE, type NewsPage, type NextNews, type Stamped, toNewsPage } from './newsPages';
import type { NewsItem } from './types';

interface FeedTabProps {
  isSelected?: boolean;
  baseRef?: ScreenHost | null;
  toolbarStateHandler?: (event: ScrollEvent) => void;
  navigation: RouteOpener;
}

interface Feed {
  ask: (asked: AskPage<void, NewsPage, NextNews>) => void;
  /** The text without any story. */
  nothing: string;
  screenType?: string;
}

/** A tab that is one feed. While another tab is selected it keeps its stories. */
function feedTab({ ask, nothing, screenType }: Feed) {
  return class FeedTab extends PureComponent<FeedTabProps> {
    news = new ListLoader<void, NewsItem, Stamped, NextNews>({
      request: ask,
      host: () => this.props.baseRef,
    });

    override componentWillUnmount() {
      this.news.drop();
    }

    /** Called whenever the tab is shown again; stories that are there are not asked for anew. */
    getData = () => {
      if (!this.news.value?.rows.length) this.news.load();
    };

    override render() {
      const { isSelected, toolbarStateHandler, navigation } = this.props;
      if (!isSelected) return null;
      return (
        <NewsList
          loader={this.news}
          navigation={navigation}
          screenType={screenType}
          onScroll={toolbarStateHandler}
          empty={{ heading: nothing }}
        />
      );
    }
  };
}

const numbered =
  (feed: typeof getRapidResults): Feed['ask'] =>
  ({ next, service }) => {
    const pageNumber = next?.pageNumber ?? FIRST_PAGE;
    service(feed, [pageNumber, next?.qsTime], (page) => toNewsPage(page, pageNumber, true));
  };

export const NewsBySolvantraScreen = feedTab({
  ask: numbered(getNewsBySolvantra),
  nothing: 'No solvantra news found',
  screenType: NEWS_BY_SOLVANTRA,
});

export const RapidResultsScreen = feedTab({
  ask: numbered(getRapidResults),
  nothing: 'No Rapid Results Found',
});

/** Its pages come in levels, and each names what to ask for next. */
export const TrendingNewsScreen = feedTab({
  ask: ({ next, service }) => {
    const { pageNumber, level = 1, qsTime }: NextNews = next ?? { pageNumber: FIRST_PAGE };
    service(getTrendingNews, [pageNumber, level, qsTime], (page) => ({
      ...toNewsPage(page, pageNumber),
      next: page.isNextPage
        ? {
            pageNumber: pageAfter(pageNumber, { next: page.nextPage }),
            level: page.nextLevel ?? level,
            qsTime: page.qsTime,
          }
        : undefined,
    }));
  },
  nothing: 'No News Found',
});
