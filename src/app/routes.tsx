import { type LazyScreen, type LoadScreen, lazyScreen } from '@/ui/widgets/lazyScreen';

export type Routes = Record<string, LazyScreen>;

const toRoutes = (loads: Record<string, LoadScreen>): Routes =>
  Object.fromEntries(Object.entries(loads).map(([name, load]) => [name, lazyScreen(load)]));

/** For users who have not entered the app. */
const signInScreens = {
  Region: () => import('@/features/account/SelectRegionScreen'),
  Onboard: () => import('@/features/account/OnboardingScreen'),
  Login: () => import('@/features/account/LoginScreen'),
  LoginWithOtp: () => import('@/features/account/LoginWithOtp'),
  EnterOtpScreen: () => import('@/features/account/EnterOTPComp'),
  SignUp: () => import('@/features/account/SignUpScreen'),
  WebView: () => import('./WebViewScreen'),
} satisfies Record<string, LoadScreen>;

/** For guests and signed-in users. Screens reach each other only by these names. */
const mainScreens = {
  Home: () => import('@/features/dashboard/DashboardScreenV2'),
  Market: () => import('@/features/market/MarketTabScreen'),
  MarketListing: () => import('@/features/market/listing/MarketListingScreenV2'),
  Screener: () => import('@/features/screener/lists/ScreenerCategoriesScreen'),
  ScreenerList: () => import('@/features/screener/lists/ScreenerListScreen'),
  ScreenerStocks: () => import('@/features/screener/results/ScreenerStockTabScreen'),
  DataDownloader: () => import('@/features/screener/downloader/DataDownloaderScreen'),
  ScreenerSearch: () => import('@/features/screener/lists/ScreenerSearchScreen'),
  Superstar: () => import('@/features/superstar/SuperstarTabScreen'),
  SuperstarInfo: () => import('@/features/superstar/SuperstarScreen'),
  SuperstarSearch: () => import('@/features/superstar/SuperstarSearch'),
  Stocks: () => import('@/features/stock/StockTabScreen'),
  StockSearch: () => import('@/features/stock/StockSearchScreen'),
  SectorDetail: () => import('@/features/market/sectors/SectorDetailScreen'),
  Reports: () => import('@/features/news/reports/ResearchReportScreen'),
  ReportDetail: () => import('@/features/news/reports/BrokerDetailScreen'),
  ReportSearch: () => import('@/features/news/reports/ReportSearchScreen'),
  Portfolio: () => import('@/features/portfolio/host/PortfolioTabScreen'),
  Watchlist: () => import('@/features/watchlist/WatchListTabScreens'),
  WatchlistDetails: () => import('@/features/watchlist/WatchlistDetailScreen'),
  Transactions: () => import('@/features/portfolio/transactions/TransactionsScreen'),
  Holdings: () => import('@/features/portfolio/holdings/HoldingsScreen'),
  HoldingsDetail: () => import('@/features/portfolio/holdings/HoldingsDetailScreen'),
  Summary: () => import('@/features/portfolio/host/PortfolioTabScreen'),
  Alerts: () => import('@/features/alerts/AlertsTabScreen'),
  ScreenerHistory: () => import('@/features/alerts/screener/ScreenerHistoryScreen'),
  ScreenerHistoryDetail: () => import('@/features/alerts/screener/ScreenerHistoryDetailScreen'),
  AlertsStock: () => import('@/features/alerts/stock/AlertStockListScreen'),
  Alphaalerts: () => import('@/features/alerts/alpha/AlphaAlertsPage'),
  ContactUs: () => import('@/features/account/ContactUsScreen'),
  DeleteMyAccount: () => import('@/features/account/DeleteMyAccountScreen'),
  WebView: () => import('./WebViewScreen'),
  PdfViewer: () => import('./PDFViewerScreen'),
  News: () => import('@/features/news/NewsTabScreen'),
  NotificationSetting: () => import('@/features/account/NotificationSettingScreen'),
  DevOptions: () => import('@/features/account/DeveloperOptionsScreen'),
  FontSetting: () => import('@/features/account/FontSettingScreen'),
  FnO: () => import('@/features/market/fno/FnOTabScreen'),
  FnOSearch: () => import('@/features/market/fno/FnoSearchScreen'),
  AuthorFeed: () => import('@/features/news/AuthorFeedScreen'),
  MetricsSearchScreen: () => import('@/features/stock/metrics/MetricsSearchScreen'),
  MutualFundHomeScreen: () => import('@/features/mutualfund/home/MututalFundsHomeScreen'),
  MutualFund: () => import('@/features/mutualfund/MutualFundTabScreen'),
  MutualFundScreener: () => import('@/features/mutualfund/screener/MFScreenerTabScreen'),
  IPO: () => import('@/features/market/ipo/IpoTabScreen'),
  IpoDetails: () => import('@/features/market/ipo/IpoDetailsWebviewScreen'),
  IpoSearch: () => import('@/features/market/ipo/IpoSearch'),
} satisfies Record<string, LoadScreen>;

export const signInRoutes = toRoutes(signInScreens);
export const mainRoutes = toRoutes(mainScreens);

/** Fetches the code of the screen that comes after the splash, so that it draws at once. */
export async function preloadFirstScreen(isInside: boolean, hasCountry: boolean): Promise<void> {
  const screen = isInside ? mainRoutes.Home : signInRoutes[hasCountry ? 'Onboard' : 'Region'];
  await screen?.preload().catch(() => undefined);
}
