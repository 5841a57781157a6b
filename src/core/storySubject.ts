import type { Id, RouteParams } from './types';

/** What a story says of the stock or the author that it is about. */
export interface StorySubject {
  stock_id?: Id | null;
  /** An author's name, too. */
  stockName?: string | null;
  pageType?: string | null;
  NSEcode?: string | null;
  BSEcode?: string | null;
  userType?: number | null;
  authorId?: Id | null;
  /** The story's own page. */
  url?: string | null;
}

/** The kinds of authors whose stories can be read together. */
const AUTHOR_USER_TYPES: readonly unknown[] = [2, 8, 16, 48];

/** Where a story's stock line leads: to the stock's news, the author's stories, else to the story. */
export function getSubjectRoute(
  story: StorySubject,
): [screen: string, params: RouteParams] | undefined {
  const { stock_id, stockName, pageType, userType, authorId, url } = story;
  if (stock_id && (pageType === 'Equity' || pageType === 'index')) {
    const stockCode = story.NSEcode || story.BSEcode;
    return ['Stocks', { stockId: stock_id, stockName, pageType, namespace: 'news', stockCode }];
  }
  if (stockName && AUTHOR_USER_TYPES.includes(userType)) {
    const author = { authorName: stockName, pageType, userType, authorId };
    return ['AuthorFeed', { ...author, namespace: 'news' }];
  }
  return url ? ['WebView', { url }] : undefined;
}
