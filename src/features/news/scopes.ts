/** Whose stocks a personal news list is about. */
export const NEWS_TYPES = {
  NEWS: 'NEWS',
  PORTFOLIO: 'PORTFOLIO',
  WATCHLIST: 'WATCHLIST',
} as const;

/** The same for lists of corporate announcements. */
export const CORP_ANNOUNCEMENT_TYPES = {
  CORP_ANNOUNCEMENT: 'CORP_ANNOUNCEMENT',
  PORTFOLIO: 'PORTFOLIO',
  WATCHLIST: 'WATCHLIST',
} as const;
