import { type ListLoader, type Page, pageAfter } from '@/core/load';
import type { NewsFeedPage, PagingStamp } from '@/core/services/market';
import type { NewsItem } from './types';

export interface Stamped {
  /** Names the state of the feed that its pages are cut from. */
  qsTime?: PagingStamp;
}

export interface NextNews extends Stamped {
  pageNumber: number;
  /** Trending news only. */
  level?: number;
}

export type NewsPage = Page<NewsItem, Stamped, NextNews>;
export type NewsLoader<Question> = ListLoader<Question, NewsItem, Stamped, NextNews>;

/** The first page of every feed. */
export const FIRST_PAGE = 1;

/**
 * A feed's reply as a page of a list. `asked` is the page it answers; `repeatsStart` says that an
 * empty first page is asked for again, with the new stamp, instead of the one after it.
 */
export function toNewsPage(
  { news, qsTime, isNextPage, currentPage }: NewsFeedPage,
  asked: number,
  repeatsStart = false,
): NewsPage {
  const rows = (news ?? []) as NewsItem[];
  const isEmptyStart = rows.length === 0 && asked === FIRST_PAGE;
  const pageNumber =
    repeatsStart && isEmptyStart ? FIRST_PAGE : pageAfter(asked, { own: currentPage });
  return { rows, qsTime, next: isNextPage ? { pageNumber, qsTime } : undefined };
}
