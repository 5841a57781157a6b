import type { FunctionComponent } from 'react';
import {
  STOCK_ABOUT_URL,
  STOCK_FUNDAMENTAL_WEBVIEW_URL,
  STOCK_PEERGROUP_COMPARISON_WEBVIEW_URL,
} from '@/core/request/endpoints';
import { StockNewsScreen, StockReportScreen } from '@/features/news';
import type { HostedTabProps } from '@/ui/host';
import { lazyScreen } from '@/ui/widgets/lazyScreen';
import type { StockTitle } from './stockTabs';
import type { StockTabProps } from './types';

/**
 * What each tab of a stock page shows, but for the overview: a page of the server's, by its path, or
 * a screen, which gets `StockTabProps`. The code of most loads with their first showing.
 */
export const stockTabScreens: Record<
  Exclude<StockTitle, 'Overview'>,
  string | FunctionComponent<StockTabProps & HostedTabProps>
> = {
  About: STOCK_ABOUT_URL,
  Documents: 'fundamentals/annual-earnings-credit-webview/',
  Fundamentals: STOCK_FUNDAMENTAL_WEBVIEW_URL,
  Peers: STOCK_PEERGROUP_COMPARISON_WEBVIEW_URL,
  Constituents: lazyScreen(async () => ({
    default: (await import('@/features/market')).ConstituentsTab,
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
