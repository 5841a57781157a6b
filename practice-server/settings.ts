// The remote settings: what the real remote-configuration service would deliver.
import { listed, size } from './market/market.ts';
import { COUNTRIES, type CountryRow, INDICES } from './market/names.ts';
import { type File, open, type Routes } from './route.ts';

export const APP_TOKEN = 'practice-application-token';

/** Where a country's requests and pages go. */
const siteOf = (country: CountryRow, origin: string): string =>
  country.site ? `${origin}/${country.site}` : '';

const webRoot = (country: CountryRow, origin: string): string => {
  if (country.code === 'IND') return `${origin}/`;
  return `${siteOf(country, origin) || origin}/${country.code}/`;
};

const countryList = (origin: string) =>
  COUNTRIES.map((country) => ({
    code: country.code,
    name: country.name,
    countryShortCode: country.short,
    currency: country.currency,
    symbol: country.symbol,
    locale: country.locale,
    currLabel: `${country.symbol} ${country.sizeLabel}`,
    siteurl: siteOf(country, origin),
    iconUrl: `${origin}/pictures/flag/${country.short}.png`,
  }));

const indexTabs = (country: CountryRow) =>
  INDICES.filter((index) => index.country === country.code && index.group).map((index) => ({
    id: index.code.toLowerCase(),
    name: index.name,
    groupName: index.group,
    groupType: 'index',
    countryKey: 'INDICES',
  }));

const metricsStock = (country: CountryRow) => {
  const [one] = listed(country);
  return one
    ? { stockId: one.id, stockName: one.name, pageType: one.kind, stockCode: one.nse }
    : {};
};

const india = (country: CountryRow, origin: string) => ({
  WEBVIEW_SERVER_URL: webRoot(country, origin),
  BENCHMARK_INDEX: 'Indus 50',
  BUY_ON_PINNACOVE: true,
  CONTACT_US_EMAIL: 'help@solvantra.example',
  CORPORATE_ANNOUNCEMENTS_ALERT: true,
  EARNING_CALLS_ALERT: true,
  RAPID_RESULTS_ALERT: true,
  RESEARCH_REPORTS_ALERT: true,
  UPCOMING_EVENTS: true,
  CURRENCY_DISCLAIMER: 'All financials are in Rs Crores',
  DEFAULT_SCREENER_SG: 'all',
  FILTER_MY_METRICS_DEFAULT: metricsStock(country),
  FUTURES_AND_OPTIONS: true,
  HOLDINGS_CATEGORY_LIST: [
    ['all', 'All Accounts'],
    ['Stocks', 'All Stocks'],
    ['MF', 'All MFs'],
  ],
  TRANSACTION_CATEGORY_LIST: [
    ['', 'All Portfolios', 'type'],
    ['Stocks', 'All Stocks', 'type'],
    ['MF', 'All MFs', 'type'],
  ],
  INDICES_LIST: indexTabs(country),
  MF_ANALYSIS: true,
  MUTUAL_FUNDS: true,
  PORTFOLIO_CHART_LEGENDS: ['Your portfolio', 'Indus 50'],
  PORTFOLIO_MODAL_TEXT: 'Auto adjust bonus split',
  PORTFOLIO_SUMM_STATISTICS: true,
  PRICE_FORMAT_TYPES: [
    { key: 'default', value: 0, decimal: 1, display: 'Automatic' },
    { key: 'K', value: 1e3, decimal: 1, display: 'Thousands (K)' },
    { key: 'L', value: 1e5, decimal: 2, display: 'Lakhs (L)' },
  ],
  QUARTER_STRING: 'Quarter Ending',
  SHARE_HOLDING_FILTER_CATEGORY: 'Shareholding',
  STOCK_BETA_ANALYSIS: 'vs Indus 50',
  STOCK_BONUS: true,
  STOCK_BULK_AND_BLOCK_DEALS: true,
  STOCK_INSIDER_TRADES_AND_SAST: true,
  STOCK_INDEX_CONSTITUENTS: true,
  STOCK_INSIDER_TRADE_SUPERSTAR: true,
  STOCK_RESEARCH_REPORT_ALERT: true,
  SUPERSTAR_BULK_AND_BLOCK_DEALS: true,
  SUPERSTAR_HOURLY_ALERT: true,
  SUPERSTAR_INSIDER_TRADES_AND_SAST: true,
  SUPERSTAR_INTERVAL_TEXT: 'quarter',
});

/** Elsewhere the server has less to offer. */
const abroad = (country: CountryRow, origin: string) => ({
  ...india(country, origin),
  BENCHMARK_INDEX: INDICES.find((index) => index.country === country.code)?.name ?? '',
  BUY_ON_PINNACOVE: false,
  CURRENCY_DISCLAIMER: `All financials are in ${country.symbol} Million`,
  FUTURES_AND_OPTIONS: false,
  HIDE_SAST: true,
  HOLDINGS_CATEGORY_LIST: [['all', 'All Accounts']],
  TRANSACTION_CATEGORY_LIST: [['', 'All Portfolios', 'type']],
  IPO: false,
  MF_ANALYSIS: false,
  MUTUAL_FUNDS: false,
  PORTFOLIO_CHART_LEGENDS: ['Your portfolio', 'Benchmark'],
  PRICE_FORMAT_TYPES: [
    { key: 'default', value: 0, decimal: 1, display: 'Automatic' },
    { key: 'K', value: 1e3, decimal: 1, display: 'Thousands (K)' },
    { key: 'M', value: 1e6, decimal: 2, display: 'Millions (M)' },
  ],
  FII_AND_DII: false,
  MARKET_BULK_AND_BLOCK_DEALS: false,
  SHAREHOLDING_GLOBAL_CHANGES: true,
  SHARE_HOLDING_FILTER_CATEGORY: 'Ownership',
  SHARE_HOLDING_URL: 'stock/ownership/',
  STOCK_BETA_ANALYSIS: `vs ${INDICES.find((index) => index.country === country.code)?.name ?? ''}`,
  STOCK_BULK_AND_BLOCK_DEALS: false,
  SUPERSTAR_BULK_AND_BLOCK_DEALS: false,
  SUPERSTAR_HOURLY_ALERT: false,
});

/** Addresses that open a screen. The first match counts, so the narrower ones come first. */
export const LINKS: readonly { exp: string; screen: string; params?: Record<string, unknown> }[] = [
  {
    exp: '/stock/::stockId(:int)/::stockCode/::namespace/',
    screen: 'Stocks',
    params: { pageType: 'Equity' },
  },
  {
    exp: '/index/::stockId(:int)/::stockCode/::namespace/',
    screen: 'Stocks',
    params: { pageType: 'Index' },
  },
  {
    exp: '/etf/::stockId(:int)/::stockCode/::namespace/',
    screen: 'Stocks',
    params: { pageType: 'ETF' },
  },
  {
    exp: '/unlisted/::stockId(:int)/::stockCode/::namespace/',
    screen: 'Stocks',
    params: { pageType: 'Unlisted' },
  },
  { exp: '/stock-search/', screen: 'StockSearch' },
  { exp: '/mutual-fund/::pk(:int)/::name/', screen: 'MutualFund' },
  { exp: '/mutual-fund-screener/::category/::subcategory/', screen: 'MutualFundScreener' },
  { exp: '/mutual-fund-screener/', screen: 'MutualFundScreener' },
  { exp: '/mutual-funds/', screen: 'MutualFundHomeScreen' },
  { exp: '/market-listing/::pk(:int)/::grpName/::screener/', screen: 'MarketListing' },
  { exp: '/market/::namespace/', screen: 'Market' },
  {
    exp: '/sector/::pk(:int)/::get_full_name/',
    screen: 'SectorDetail',
    params: { sectorType: 'sector' },
  },
  {
    exp: '/industry/::pk(:int)/::get_full_name/',
    screen: 'SectorDetail',
    params: { sectorType: 'industry' },
  },
  { exp: '/screener/::screenId(:int)/::screener/', screen: 'ScreenerStocks' },
  { exp: '/screener-search/', screen: 'ScreenerSearch' },
  { exp: '/screeners/', screen: 'Screener' },
  { exp: '/data-downloader/', screen: 'DataDownloader' },
  { exp: '/superstar/::superstarId(:int)/::superstarName/', screen: 'SuperstarInfo' },
  { exp: '/superstar-search/', screen: 'SuperstarSearch' },
  { exp: '/superstars/::namespace/', screen: 'Superstar' },
  { exp: '/superstars/', screen: 'Superstar' },
  { exp: '/research-reports/broker/::broker/', screen: 'ReportDetail' },
  { exp: '/research-reports/search/', screen: 'ReportSearch' },
  { exp: '/research-reports/', screen: 'Reports' },
  {
    exp: '/author/::authorId(:int)/::authorName/',
    screen: 'AuthorFeed',
    params: { userType: 8, pageType: 'user', namespace: 'news' },
  },
  { exp: '/news/::namespace/', screen: 'News' },
  { exp: '/portfolio/::namespace/', screen: 'Portfolio' },
  { exp: '/watchlists/::keyId(:int)/::keyName/', screen: 'WatchlistDetails' },
  { exp: '/watchlist/::namespace/', screen: 'Watchlist' },
  { exp: '/alerts/::namespace/', screen: 'Alerts' },
  { exp: '/futures-options/::namespace/', screen: 'FnO' },
  { exp: '/ipo/::pk(:int)/::slugName/', screen: 'IpoDetails' },
  { exp: '/ipo-search/', screen: 'IpoSearch' },
  { exp: '/ipos/::namespace/', screen: 'IPO' },
  { exp: '/settings/notifications/', screen: 'NotificationSetting' },
  { exp: '/settings/theme/', screen: 'FontSetting' },
  { exp: '/settings/delete-account/', screen: 'DeleteMyAccount' },
  { exp: '/feedback/', screen: 'ContactUs' },
  { exp: '/home/', screen: 'Home' },
];

/** The kinds of post, and the numbers under which feeds carry them. */
export const POST_TYPES = {
  bseAnnounecements: [10, 11, 12],
  externalNews: [20],
  solvantraNews: [30],
  researchReports: [40],
  rapidResults: [50],
  default: [60],
};

const plans = (origin: string) =>
  (
    [
      [
        'Save taxes',
        ['Up to 1.5 lakh deducted', 'Locked for three years'],
        'Equity',
        'ELSS (Tax Savings)',
      ],
      ['Grow steadily', ['Largest companies', 'Five years and longer'], 'Equity', 'Large Cap'],
      ['Park cash', ['Low risk', 'Out within a day'], 'Debt', 'Money Market'],
      ['Balance it', ['Shares and bonds', 'Fewer surprises'], 'Hybrid', 'Aggressive Allocation'],
    ] as const
  ).map(([title, subTitle, category, subcategory], place) => ({
    icon: place ? `${origin}/pictures/badge/${title.toLowerCase().replace(' ', '-')}.png` : '',
    title,
    subTitle,
    category,
    subcategory,
  }));

const filters = [
  {
    id: 'market_cap',
    name: 'Market Cap',
    options: [
      { id: 11, label: 'Large Cap' },
      { id: 12, label: 'Mid Cap' },
      { id: 13, label: 'Small Cap' },
    ],
  },
  {
    id: 'scores',
    name: 'Scores',
    options: [
      { id: 21, label: 'High Durability' },
      { id: 22, label: 'Attractive Valuation' },
      { id: 23, label: 'Strong Momentum' },
    ],
  },
  {
    id: 'price',
    name: 'Price',
    options: [
      { id: 31, label: 'Gainers Today' },
      { id: 32, label: 'Losers Today' },
    ],
  },
];

const channel = (channelId: string, channelName: string, channelDescription: string) => ({
  channelId,
  channelName,
  channelDescription,
  importance: 4,
  vibrate: true,
});

const byCountry = <T>(value: (country: CountryRow) => T): Record<string, T> =>
  Object.fromEntries(COUNTRIES.map((country) => [country.code, value(country)]));

export const remoteSettings = (origin: string): Record<string, unknown> => ({
  versionConfigMap: {
    '5': {
      versionKey: 'V1',
      DeepLinkingUrlsV1Key: 'DeepLinkingUrlsV3',
      countryListKey: 'CountryList',
    },
  },
  AuthKeys: { SolvantraAppToken: APP_TOKEN, GoogleSignIn: 'practice.apps.example' },
  V1: {
    baseUrl: `${origin}/mapp/v1/`,
    minAndroidAppVersions: Object.fromEntries(
      Array.from({ length: 15 }, (_, i) => [String(24 + i), 150]),
    ),
    minIOSAppVersions: {},
  },
  DeepLinkingUrlsV3: { links: LINKS },
  ratingShowOnceInDays: 2,
  appStoreUrl: {
    android: `${origin}/mapp/webview/store/android/`,
    ios: `${origin}/mapp/webview/store/ios/`,
  },
  AndroidNotificationChannels: {
    createChannels: [
      channel('stock_alerts', 'Stock alerts', 'Prices, volumes and averages you watch'),
      channel('screener_alerts', 'Screener alerts', 'Stocks that enter or leave a screener'),
      channel('alpha_alerts', 'Alpha alerts', 'What happens in your stocks'),
      channel('news', 'News', 'The stories of the day'),
    ],
    deleteChannels: ['general'],
  },
  termsPrivacyUrl: {
    'terms-url': `${origin}/mapp/webview/terms/`,
    'privacy-url': `${origin}/mapp/webview/privacy/`,
  },
  PostTypeNumberDict: POST_TYPES,
  PopularStocksByCountry: byCountry((country) =>
    listed(country)
      .sort((a, b) => size(b) - size(a))
      .slice(0, 8)
      .map((one) => [one.name, one.id, one.nse, one.kind]),
  ),
  CountryList: countryList(origin),
  CountryWiseScreenMap: byCountry((country) =>
    country.code === 'IND' ? india(country, origin) : abroad(country, origin),
  ),
  PDFRequestHeaders: {
    android: { 'X-Reader': 'android' },
    ios: { 'X-Reader': 'ios' },
    web: { 'X-Reader': 'web' },
  },
  StoragePath: { path: '/storage/emulated/0/Download' },
  FaqUrlsGlobal: byCountry((country) => ({
    BuySellZone: `${webRoot(country, origin)}mapp/webview/faq/buy-sell-zone/`,
    StockSwotAnalysis: `${webRoot(country, origin)}mapp/webview/faq/swot/`,
    StockChecklist: `${webRoot(country, origin)}mapp/webview/faq/checklist/`,
  })),
  tableTopFilterMapping: byCountry(() => filters),
  oAuthLoginflags: { googleLogin: true, facebookLogin: true, appleLogin: true },
  MutualFundCategories: plans(origin),
});

/** Every parameter is a text, as the service hands them out. */
const remoteConfig = (origin: string): File => ({
  type: 'application/json; charset=utf-8',
  content: JSON.stringify(
    Object.fromEntries(
      Object.entries(remoteSettings(origin)).map(([name, value]) => [name, JSON.stringify(value)]),
    ),
  ),
});

export const settingsRoutes: Routes = {
  '/remote-config/': open((call) => remoteConfig(call.origin)),
};
