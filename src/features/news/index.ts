// What other areas show of the news. Each part loads its code when it is first drawn.
import { lazyScreen } from '@/ui/widgets/lazyScreen';

export { CORP_ANNOUNCEMENT_TYPES, NEWS_TYPES } from './scopes';
export type { NewsItem } from './types';

export const StockNewsItem = lazyScreen(async () => ({
  default: (await import('./card/StockNewsItem')).StockNewsItem,
}));

export const PostCards = lazyScreen(async () => ({
  default: (await import('./PostCards')).PostCards,
}));

export const MyNewsFeedScreen = lazyScreen(async () => ({
  default: (await import('./personalFeeds')).MyNewsFeedScreen,
}));

export const MyCorpAnnouncementScreen = lazyScreen(async () => ({
  default: (await import('./personalFeeds')).MyCorpAnnouncementScreen,
}));

export const PortfolioNewsScreen = lazyScreen(async () => ({
  default: (await import('./newsPills')).PortfolioNewsScreen,
}));

export const StockNewsScreen = lazyScreen(async () => ({
  default: (await import('./StockNewsScreen')).StockNewsScreen,
}));

export const StockReportScreen = lazyScreen(async () => ({
  default: (await import('./reports/StockReportScreen')).StockReportScreen,
}));

export const StockInfo = lazyScreen(async () => ({
  default: (await import('./card/StockInfo')).StockInfo,
}));
