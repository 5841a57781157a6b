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

/**
 * For guests and signed-in users. Screens reach each other only by these names. Where the code of all
 * but the first lies is told in a file of its own: in a browser that list grows with the app, and
 * would weigh on each start.
 */
const LATER = [
  'Market',
  'MarketListing',
  'Screener',
  'ScreenerList',
  'ScreenerStocks',
  'DataDownloader',
  'ScreenerSearch',
  'Superstar',
  'SuperstarInfo',
  'SuperstarSearch',
  'Stocks',
  'StockSearch',
  'SectorDetail',
  'Reports',
  'ReportDetail',
  'ReportSearch',
  'Portfolio',
  'Watchlist',
  'WatchlistDetails',
  'Transactions',
  'Holdings',
  'HoldingsDetail',
  'Summary',
  'Alerts',
  'ScreenerHistory',
  'ScreenerHistoryDetail',
  'AlertsStock',
  'Alphaalerts',
  'ContactUs',
  'DeleteMyAccount',
  'WebView',
  'PdfViewer',
  'News',
  'NotificationSetting',
  'DevOptions',
  'FontSetting',
  'FnO',
  'FnOSearch',
  'AuthorFeed',
  'MetricsSearchScreen',
  'MutualFundHomeScreen',
  'MutualFund',
  'MutualFundScreener',
  'IPO',
  'IpoDetails',
  'IpoSearch',
] as const;

export type LaterRoute = (typeof LATER)[number];

const later =
  (name: LaterRoute): LoadScreen =>
  async () =>
    (await import('./laterScreens')).laterScreens[name]();

const mainScreens: Record<string, LoadScreen> = {
  Home: () => import('@/features/dashboard/DashboardScreenV2'),
  ...Object.fromEntries(LATER.map((name) => [name, later(name)])),
};

export const signInRoutes = toRoutes(signInScreens);
export const mainRoutes = toRoutes(mainScreens);

/** Fetches the code of the screen that comes after the splash, so that it draws at once. */
export async function preloadFirstScreen(isInside: boolean, hasCountry: boolean): Promise<void> {
  const screen = isInside ? mainRoutes.Home : signInRoutes[hasCountry ? 'Onboard' : 'Region'];
  await screen?.preload().catch(() => undefined);
}
