import {
  STOCK_ABOUT_URL,
  STOCK_FUNDAMENTAL_WEBVIEW_URL,
  STOCK_PEERGROUP_COMPARISON_WEBVIEW_URL,
} from '@/core/request/endpoints';
import { StockNewsScreen, StockReportScreen } from '@/features/news';
import { lazyScreen, type Screen } from '@/ui/widgets/lazyScreen';

/** The tabs of a stock page that are pages of the server's, by title. */
export const serverPages: Record<string, string | undefined> = {
  About: STOCK_ABOUT_URL,
  Documents: 'fundamentals/annual-earnings-credit-webview/',
  Fundamentals: STOCK_FUNDAMENTAL_WEBVIEW_URL,
  Peers: STOCK_PEERGROUP_COMPARISON_WEBVIEW_URL,
};

/** The others, but for the overview. Each gets `StockTabProps`; its code loads with its first showing. */
export const stockTabScreens: Record<string, Screen | undefined> = {
  Constituents: lazyScreen(async () => ({
    default: (await import('../market')).ConstituentsTab,
  })),
  'Corporate Actions': lazyScreen(() => import('./events/StockCorporateActionsScreen')),
  Deals: lazyScreen(() => import('./events/StockDealsScreen')),
  Insider: lazyScreen(() => import('./events/StockDealsScreen')),
  'My Metrics': lazyScreen(() => import('./metrics/StockMyMetricsScreen')),
  Ownership: lazyScreen(() => import('./shareholding/StockShareHoldingGlobalScreen')),
  Shareholding: lazyScreen(() => import('./shareholding/StockShareHoldingScreen')),
  Technicals: lazyScreen(() => import('./technicals/StockTechnicalScreen')),
  'F&O': lazyScreen(() => import('./FnOStockScreen')),
  News: StockNewsScreen,
  Reports: StockReportScreen,
};
