// The menus of the app, and the tabs and pills of many screens; the others keep their own. A screen
// takes its list, drops what the user's country hides and shows the rest in this order. Tab names are
// keys: screens compare them, so each title that a screen asks for has its one definition here, and
// the type under a table lists its titles.

import type { IconKey } from './theme';
import { icons, newColors } from './theme';
import type { CountryFiltered, Picture, TabItem, TabRouteParams } from './types';

// Titles that screens compare with

export const NEWS_BY_SOLVANTRA = 'News by Solvantra';
/**
 * Labels the pill of the home screen. The tab in newsTabScreen is called 'Trending News', so the
 * two titles are not interchangeable in a comparison.
 */
export const TRENDING = 'Trending';

/**
 * These five are the titles in fnOTabScreen. The side menu spells the same texts out as literals,
 * so changing a constant renames the tab but not the menu row.
 */
export const DASHBOARD = 'Dashboard';
/**
 * The text says 'Options Screeners', unlike the constant's name. The tab is filtered by the
 * country key OPTIONS_CHAINS and the menu row by OPTIONS_SCREENERS, so hiding the subject
 * altogether takes both keys.
 */
export const OPTIONS_CHAINS = 'Options Screeners';
export const FUTURES_HEATMAP = 'Futures Heatmap';
export const FUTURES_SCREENERS = 'Futures Screeners';
export const FUTURES_OPTIONS_PARTICIPANTS = 'FnO Participants OI';

/**
 * The two ways to import, used as pills in importPortfolioTabs.
 */
export const IMPORT_BY_EXCEL = 'Excel Import';
export const IMPORT_BY_BROKER = 'via Broker';

export const SPLIT_TAB = 'Split';
export const DIVIDEND_TAB = 'Dividends';
export const BOARD_MEETING_TAB = 'Board Meetings';
export const BONUS_TAB = 'Bonus';
export const RIGHTS_TAB = 'Rights';

/**
 * Singular, and a pill: the tab of the stock page is 'Technicals'.
 */
export const TECHNICAL_TAB = 'Technical';
export const DELIVERY_TAB = 'Delivery';

/** The rows of the side menu that do something other than open a screen. */
export const RATE_US = 'Rate us';
/**
 * This row and the next two sit under Settings without an action, so their text is what tells them
 * apart. RATE_US is a top-level row with neither an action nor options.
 */
export const SELECT_DEFAULT_COUNTRY = 'Select Default Country';
export const CHANGE_PASSWORD = 'Change Password';
export const LOGOUT = 'Logout';

/**
 * A row inside an opened entry of the side menu. The country key comes from CountryFiltered, and
 * the flags below restrict the row further.
 */
export interface DrawerMenuOption extends CountryFiltered {
  option: string;
  /** The route that it opens. */
  action?: string;
  /**
   * Route parameters; in this table they carry a namespace that names the part of the target
   * screen, such as 'holdings' for Portfolio.
   */
  extras?: TabRouteParams;
  /** Hidden while the user browses as a guest. */
  hideForNonLoggedin?: boolean;
  /**
   * Set together with hideForNonLoggedin on 'Delete My Account', so that row has to pass both
   * conditions.
   */
  showIOSOnly?: boolean;
}

/**
 * A top-level row of the side menu. It has an action, or options, or neither, as with RATE_US, so
 * code that handles a press must allow for both being absent.
 */
export interface DrawerMenuEntry extends CountryFiltered {
  name: string;
  icon: Picture;
  /** The route that a row without options opens. */
  action?: string;
  /** A row with options opens and closes, and leads nowhere itself. */
  options?: DrawerMenuOption[];
  /**
   * Marks IPO and Mutual Funds here. The home screen's tiles carry their own flag, so a change has
   * to be made in both lists.
   */
  isNewFeature?: boolean;
}

/**
 * A tile of the home screen. Unlike a row of the side menu it has no options, so the action is
 * required.
 */
export interface DashboardMenuItem extends CountryFiltered {
  name: string;
  icon: Picture;
  action: string;
  extras?: TabRouteParams;
  isNewFeature?: boolean;
}

/**
 * Uses label where the tabs use name, so a pill of this kind does not fit code that expects a
 * TabItem.
 */
export interface LatestUpdatesPill extends CountryFiltered {
  label: string;
  action: string;
  extras: TabRouteParams;
}

/** A section of the portfolio summary. */
export interface SummarySection<Title extends string> extends TabItem<Title> {
  /**
   * Both this and the colour are getters in the values that section() builds, so they are read
   * anew at each access.
   */
  img: Picture;
  color: string;
}

/** The picture is looked up when it is drawn: the theme may not have been read yet. */
function withIcon<Row extends object>(row: Row, icon: IconKey): Row & { icon: Picture } {
  // Adds the property to the row it was given and returns that same object, so each call needs an
  // object of its own. The property has no setter and cannot be redefined: assigning to icon
  // throws in strict mode, and a second call on the same row throws as well. Being enumerable, it
  // is included in a spread, but { ...row } runs the getter once and the copy keeps that picture
  // for good.
  return Object.defineProperty(row, 'icon', {
    enumerable: true,
    // Runs at each access, so a row built while this module loads still gives the picture that
    // icons holds when the row is drawn.
    get: () => icons[icon],
  }) as Row & { icon: Picture };
}

/**
 * The type parameter keeps the literal title, so tab('Stocks', ...) has the type TabItem<'Stocks'>
 * and not TabItem<string>. The title types under the tables depend on this; annotating such a
 * table as TabItem[] would lose its titles.
 */
const tab = <Title extends string>(
  name: Title,
  countryKey: string,
  icon: IconKey,
): TabItem<Title> => withIcon({ name, countryKey }, icon);

/**
 * Builds a row that opens a route. Without a namespace the spread adds nothing: option('MF Home',
 * undefined, 'MutualFundHomeScreen') has no extras at all, while option('Stocks', 'MARKET_STOCKS',
 * 'Market', 'stocks') gets extras { namespace: 'stocks' }. The country key must be passed even
 * when it is undefined, so that leaving it out is a visible choice.
 */
const option = (
  label: string,
  countryKey: string | undefined,
  action: string,
  namespace?: string,
): DrawerMenuOption => ({
  option: label,
  countryKey,
  action,
  ...(namespace && { extras: { namespace } }),
});

// The side menu

export const drawerMenuList: DrawerMenuEntry[] = [
  withIcon({ name: 'Home', countryKey: 'HOME', action: 'Home' }, 'sidebarHome'),
  withIcon(
    {
      name: 'Ziruzav',
      countryKey: 'MARKETS',
      options: [
        option('Stocks', 'MARKET_STOCKS', 'Market', 'stocks'),
        option('Sectors', 'SECTORS', 'Market', 'sectors'),
        option('Events Calendar', 'EVENTS_CALENDAR', 'Market', 'eventsCalendar'),
        option('FII & DII', 'FII_AND_DII', 'Market', 'fii-dii'),
        option('Insider Trades', 'MARKET_INSIDER_TRADES_AND_SAST', 'Market', 'insider-trades-sast'),
        option('Bulk Block Deals', 'MARKET_BULK_AND_BLOCK_DEALS', 'Market', 'bulk-block-deals'),
        option('Insights', 'INSIGHTS', 'Market', 'insights'),
        option('Earnings Calls', 'EARNINGS_CALLS', 'Market', 'earnings-calls'),
        option('Data Downloader', 'DATA_DOWNLOADER', 'Market', 'data-downloader'),
      ],
    },
    'dashboardIconMarket',
  ),
  withIcon(
    {
      name: 'IPO',
      countryKey: 'IPO',
      isNewFeature: true,
      options: [
        option('Dashboard', undefined, 'IPO', 'dashboard'),
        option('Best and Worst', undefined, 'IPO', 'screener'),
        option('Recently Listed', undefined, 'IPO', 'recent_listed'),
      ],
    },
    'dashboardIconIpo',
  ),
  withIcon(
    { name: 'Screeners', countryKey: 'SCREENERS', action: 'Screener' },
    'dashboardIconScreener',
  ),
  withIcon(
    { name: 'Superstars', countryKey: 'SUPERSTARS', action: 'Superstar' },
    'dashboardIconSuperstars',
  ),
  withIcon(
    {
      name: 'Mutual Funds',
      countryKey: 'MUTUAL_FUNDS',
      isNewFeature: true,
      options: [
        option('MF Home', undefined, 'MutualFundHomeScreen'),
        option('MF Screener', undefined, 'MutualFundScreener'),
      ],
    },
    'dashboardIconMF',
  ),
  withIcon(
    { name: 'Research Reports', countryKey: 'RESEARCH_REPORTS', action: 'Reports' },
    'dashboardIconReports',
  ),
  withIcon(
    {
      name: 'Watchlist',
      countryKey: 'WATCHLIST',
      options: [
        option('Your Watchlist', 'WATCHLIST', 'Watchlist', 'your_watchlist'),
        option('Watchlist News', 'WATCHLIST_NEWS', 'Watchlist', 'watchlist_news'),
      ],
    },
    'dashboardIconWatchlist',
  ),
  withIcon(
    {
      name: 'Futures and Options',
      countryKey: 'FUTURES_AND_OPTIONS',
      options: [
        option('Dashboard', 'FNO_DASHBOARD', 'FnO', 'fno-dashboard'),
        option('Options Screeners', 'OPTIONS_SCREENERS', 'FnO', 'options-screener'),
        option('Futures Heatmap', 'FUTURES_HEATMAP', 'FnO', 'futures-heatmap'),
        option('Futures Screeners', 'FUTURES_SCREENERS', 'FnO', 'futures-screener'),
        option('FnO Participants OI', 'FNO_PARTICIPANTS_OI', 'FnO', 'fno-participants-oi'),
      ],
    },
    'dashboardIconFno',
  ),
  withIcon(
    {
      name: 'News',
      countryKey: 'NEWS',
      options: [
        option('My News', 'MY_NEWS', 'News', 'my-newsfeed'),
        option('News By Solvantra', 'NEWS_BY_SOLVANTRA', 'News', 'news-by-solvantra'),
        option('Trending News', 'TRENDING_NEWS', 'News', 'trending-news'),
        option('Rapid Results', 'RAPID_RESULTS', 'News', 'rapid-results'),
      ],
    },
    'dashboardIconNews',
  ),
  withIcon(
    {
      name: 'Portfolio',
      countryKey: 'PORTFOLIO',
      options: [
        option('Summary', 'PORTFOLIO_SUMMARY', 'Portfolio', 'summary'),
        option('All Holdings', 'ALL_HOLDINGS', 'Portfolio', 'holdings'),
        option('Portfolio Report', 'PORTFOLIO_REPORT', 'Portfolio', 'portfolioReport'),
        option('Realized P&L', 'REALIZED_P_L', 'Portfolio', 'transactions'),
        option('Manage', 'MANAGE_PORTFOLIO', 'Portfolio', 'manage'),
        option('Import Portfolio', 'IMPORT_PORTFOLIO', 'Portfolio', 'import_portfolio'),
        option('Portfolio Newsfeed', 'PORTFOLIO_NEWS', 'Portfolio', 'portfolio_newsfeed'),
      ],
    },
    'dashboardIconPortfolio',
  ),
  withIcon(
    {
      name: 'Alerts',
      countryKey: 'ALERTS',
      options: [
        option('Alpha Alerts', 'ALPHA_ALERTS', 'Alerts', 'alpha-alerts'),
        option('Superstar & Deals', 'SUPERSTAR_AND_DEALS', 'Alerts', 'superstar'),
        option('Price Target Alert', 'PRICE_TARGET_ALERT', 'Alerts', 'price-target-alert'),
        option('Email Alerts', 'EMAIL_ALERTS', 'Alerts', 'email'),
        option('Screeners', 'ALERTS_SCREENERS', 'Alerts', 'screener'),
        option('Stocks', 'ALERTS_STOCKS', 'Alerts', 'stock'),
      ],
    },
    'dashboardIconAlert',
  ),
  withIcon({ name: RATE_US, countryKey: 'RATE_US' }, 'sidebarRateUs'),
  withIcon({ name: 'Feedback', countryKey: 'FEEDBACK', action: 'ContactUs' }, 'feedback'),
  withIcon(
    {
      name: 'Settings',
      countryKey: 'SETTINGS',
      options: [
        {
          ...option('Manage Notifications', 'MANAGE_NOTIFICATIONS', 'NotificationSetting'),
          hideForNonLoggedin: true,
        },
        { option: SELECT_DEFAULT_COUNTRY, countryKey: 'SELECT_DEFAULT_COUNTRY' },
        { option: CHANGE_PASSWORD, countryKey: 'CHANGE_PASSWORD' },
        option('Theme', 'THEME', 'FontSetting'),
        {
          ...option('Delete My Account', 'DELETE_MY_ACCOUNT', 'DeleteMyAccount'),
          hideForNonLoggedin: true,
          showIOSOnly: true,
        },
        { option: LOGOUT, countryKey: 'LOGOUT', hideForNonLoggedin: true },
      ],
    },
    'sidebarSettings',
  ),
  withIcon(
    { name: 'Developer Options', countryKey: 'DEVELOPER_OPTIONS', action: 'DevOptions' },
    'dashboardSuperstar',
  ),
];

// The home screen

export const dashboardMenu: DashboardMenuItem[] = [
  withIcon(
    { name: 'Ziruzav', countryKey: 'MARKETS', action: 'Market', extras: { namespace: 'stocks' } },
    'dashboardIconMarket',
  ),
  withIcon(
    {
      name: 'Watchlist',
      countryKey: 'WATCHLIST',
      action: 'Watchlist',
      extras: { namespace: 'your_watchlist' },
    },
    'dashboardIconWatchlist',
  ),
  withIcon(
    { name: 'Portfolio', countryKey: 'PORTFOLIO', action: 'Portfolio' },
    'dashboardIconPortfolio',
  ),
  withIcon(
    { name: 'MF', countryKey: 'MUTUAL_FUNDS', action: 'MutualFundHomeScreen', isNewFeature: true },
    'dashboardIconMF',
  ),
  withIcon(
    { name: 'Screeners', countryKey: 'SCREENERS', action: 'Screener' },
    'dashboardIconScreener',
  ),
  withIcon(
    { name: 'Reports', countryKey: 'RESEARCH_REPORTS', action: 'Reports' },
    'dashboardIconReports',
  ),
  withIcon(
    { name: 'Superstars', countryKey: 'SUPERSTARS', action: 'Superstar' },
    'dashboardIconSuperstars',
  ),
  withIcon({ name: 'F&O', countryKey: 'FUTURES_AND_OPTIONS', action: 'FnO' }, 'dashboardIconFno'),
  withIcon(
    {
      name: 'News',
      countryKey: 'NEWS',
      action: 'News',
      extras: { namespace: 'news-by-solvantra' },
    },
    'dashboardIconNews',
  ),
  withIcon(
    { name: 'IPO', countryKey: 'IPO', action: 'IPO', isNewFeature: true },
    'dashboardIconIpo',
  ),
  withIcon({ name: 'Alerts', countryKey: 'ALERTS', action: 'Alerts' }, 'dashboardIconAlert'),
  withIcon(
    {
      name: 'Calendar',
      countryKey: 'DASHBOARD_MENU_CALENDAR',
      action: 'Market',
      extras: { namespace: 'eventsCalendar' },
    },
    'dashboardIconCalendar',
  ),
  withIcon(
    {
      name: 'Insights',
      countryKey: 'DASHBOARD_MENU_INSIGHTS',
      action: 'Market',
      extras: { namespace: 'insights' },
    },
    'dashboardIconInsights',
  ),
];

/**
 * Both pills open the News route and differ by namespace. Their country keys are their own, so a
 * country can hide a pill here and still keep the matching tab in newsTabScreen.
 */
export const dashboardLatestUpdates: LatestUpdatesPill[] = [
  {
    label: NEWS_BY_SOLVANTRA,
    action: 'News',
    extras: { namespace: 'news-by-solvantra' },
    countryKey: 'DASHBOARD_NEWS_BY_SOLVANTRA',
  },
  {
    label: TRENDING,
    action: 'News',
    extras: { namespace: 'trending-news' },
    countryKey: 'DASHBOARD_LATEST_UPDATE_TRENDING',
  },
];

// Tab screens

export const marketTabScreen = [
  tab('Stocks', 'MARKET_STOCKS', 'floatingMenuStocksMarket'),
  tab('Sectors', 'SECTORS', 'floatingMenuStocksMarket'),
  tab('Events Calendar', 'EVENTS_CALENDAR', 'datePicker'),
  tab('FII & DII', 'FII_AND_DII', 'floatingMenuFiiDiiMarket'),
  tab('Insider Trades & SAST', 'MARKET_INSIDER_TRADES_AND_SAST', 'floatingMenuSuperstarSast'),
  tab('Bulk & Block Deals', 'MARKET_BULK_AND_BLOCK_DEALS', 'floatingMenuSuperstarDeals'),
  tab('Insights', 'INSIGHTS', 'floatingMenuInsightsMarket'),
  tab('Earnings Calls', 'EARNINGS_CALLS', 'floatingMenuEarningCallsMarket'),
  tab('Data Downloader', 'DATA_DOWNLOADER', 'exportIcon'),
];
/**
 * A union of the nine titles above, read from the table itself, so a renamed tab makes outdated
 * comparisons fail to compile. Some titles differ from the side menu, such as 'Insider Trades &
 * SAST' against 'Insider Trades', though both have the same country key.
 */
export type MarketTab = (typeof marketTabScreen)[number]['name'];

/**
 * 'Holdings' is filtered by HOLDINGS, while the menu row 'All Holdings' is filtered by
 * ALL_HOLDINGS, so the two can be hidden separately. Manage and Import Portfolio share a picture,
 * so a picture does not identify a tab.
 */
export const portfolioTabScreen = [
  tab('Summary', 'PORTFOLIO_SUMMARY', 'floatingMenuPortfolioOverview'),
  tab('Holdings', 'HOLDINGS', 'floatingMenuPortfolioHoldings'),
  tab('Portfolio Report', 'PORTFOLIO_REPORT', 'alertsReports'),
  tab('Realized P&L', 'REALIZED_P_L', 'floatingMenuPortfolioTransactions'),
  tab('Manage', 'MANAGE_PORTFOLIO', 'floatingMenuPortfolioManage'),
  tab('Import Portfolio', 'IMPORT_PORTFOLIO', 'floatingMenuPortfolioManage'),
  tab('Portfolio Newsfeed', 'PORTFOLIO_NEWS', 'floatingMenuNewsBySolvantra'),
];
export type PortfolioTab = (typeof portfolioTabScreen)[number]['name'];

/**
 * 'Screener' and 'Stock' are singular here and plural in the side menu. The country keys are the
 * same, so one key hides both the tab and its menu row.
 */
export const alertsTabScreen = [
  tab('Alpha Alerts', 'ALPHA_ALERTS', 'floatingMenuAlphaAlerts'),
  tab('Superstar & Deals', 'SUPERSTAR_AND_DEALS', 'floatingMenuSuperstarAlerts'),
  tab('Price Target Alert', 'PRICE_TARGET_ALERT', 'floatingMenuAlphaAlerts'),
  tab('Email Alerts', 'EMAIL_ALERTS', 'floatingMenuEmailAlerts'),
  tab('Screener', 'ALERTS_SCREENERS', 'floatingMenuScreenerAlerts'),
  tab('Stock', 'ALERTS_STOCKS', 'floatingMenuStockAlerts'),
];
export type AlertsTab = (typeof alertsTabScreen)[number]['name'];

/**
 * 'My Newsfeed' has the country key MY_NEWSFEED, while the menu row 'My News' has MY_NEWS. The
 * other three tabs share their keys with the menu. Titles are compared by exact text, capitals
 * included.
 */
export const newsTabScreen = [
  tab('My Newsfeed', 'MY_NEWSFEED', 'floatingMenuMyNewsfeed'),
  tab('News By Solvantra', 'NEWS_BY_SOLVANTRA', 'floatingMenuNewsBySolvantra'),
  tab('Trending News', 'TRENDING_NEWS', 'floatingMenuTrendingNews'),
  tab('Rapid Results', 'RAPID_RESULTS', 'floatingMenuRapidResults'),
];
export type NewsTab = (typeof newsTabScreen)[number]['name'];

/**
 * Built from the constants at the top, so a screen can compare with the same constant that names
 * the tab. The last two tabs share a picture.
 */
export const fnOTabScreen = [
  tab(DASHBOARD, 'FNO_DASHBOARD', 'floatingMenuFnoDashboard'),
  tab(OPTIONS_CHAINS, 'OPTIONS_CHAINS', 'floatingMenuOptionsScreeners'),
  tab(FUTURES_HEATMAP, 'FUTURES_HEATMAP', 'floatingMenuFutureHeatmaps'),
  tab(FUTURES_SCREENERS, 'FUTURES_SCREENERS', 'floatingMenuFuturesScreeners'),
  tab(FUTURES_OPTIONS_PARTICIPANTS, 'FUTURES_OPTIONS_PARTICIPANTS', 'floatingMenuFuturesScreeners'),
];
export type FnOTab = (typeof fnOTabScreen)[number]['name'];

/**
 * The kinds of superstars to choose from; superstarScreen below holds the tabs about one subject
 * of that area.
 */
export const superstarTabScreen = [
  tab('Individual', 'INDIVIDUAL', 'floatingMenuIndividual'),
  tab('Institutional', 'INSTITUTIONAL', 'floatingMenuInstitutional'),
  tab('FII', 'FII', 'floatingMenuFII'),
];
export type SuperstarTab = (typeof superstarTabScreen)[number]['name'];

/**
 * Two titles here also occur in marketTabScreen, but with country keys of their own that begin
 * with SUPERSTAR_. A country can thus hide them in one place only, and a title alone does not tell
 * which of the two screens is meant.
 */
export const superstarScreen = [
  tab('Portfolio', 'SUPERSTAR_PORTFOLIO', 'floatingMenuSuperstarPortfolio'),
  tab('Bulk & Block Deals', 'SUPERSTAR_BULK_AND_BLOCK_DEALS', 'floatingMenuSuperstarDeals'),
  tab('Insider Trades & SAST', 'SUPERSTAR_INSIDER_TRADES_AND_SAST', 'floatingMenuSuperstarSast'),
];
export type SuperstarInfoTab = (typeof superstarScreen)[number]['name'];

/**
 * The key WATCHLIST also filters the side menu's Watchlist entry, its tile on the home screen and
 * its row in marketListingScreen, so hiding it affects all of them.
 */
export const watchlistTabs = [
  tab('Your Watchlist', 'WATCHLIST', 'floatingMenuPortfolioWatchlist'),
  tab('Watchlist News', 'WATCHLIST_NEWS', 'floatingMenuNewsBySolvantra'),
];
export type WatchlistTab = (typeof watchlistTabs)[number]['name'];

/** Follows the tabs of the country's indices. */
export const marketListingScreen: TabItem[] = [
  withIcon(
    { name: 'Watchlist', countryKey: 'WATCHLIST', groupName: 'following' },
    'floatingMenuWatchlistMarket',
  ),
  withIcon(
    { name: 'Portfolio', countryKey: 'PORTFOLIO', groupName: 'portfolio' },
    'floatingMenuPortfolioMarket',
  ),
];

// The stock page, by kind of page

const STOCK_ICONS = {
  Overview: 'floatingMenuOverview',
  About: 'floatingMenuOverview',
  'F&O': 'floatingMenuFNO',
  'My Metrics': 'floatingMenuMyNotes',
  Peers: 'floatingMenuPeers',
  Fundamentals: 'floatingMenuFundamentals',
  Technicals: 'floatingMenuTechnicals',
  Shareholding: 'floatingMenuHoldings',
  Reports: 'floatingMenuReports',
  Deals: 'floatingMenuDeals',
  News: 'floatingMenuNews',
  Constituents: 'floatingMenuNews',
  Documents: 'floatingMenuDocuments',
  'Corporate Actions': 'floatingMenuCorporateActions',
} satisfies Record<string, IconKey>;

/**
 * Because satisfies checks the icon names without widening the object, this stays a union of the
 * exact titles. A new tab of the stock page must first get an icon there, or stockTab() does not
 * accept its name.
 */
export type StockTab = keyof typeof STOCK_ICONS;

/**
 * Looks the picture up by title, so a tab has the same one on every kind of page. The result is
 * typed with the whole StockTab union, not with the single title, so the lists below do not tell
 * by type which tabs they hold.
 */
const stockTab = (name: StockTab, countryKey: string) => tab(name, countryKey, STOCK_ICONS[name]);

/**
 * The fullest of the lists: it has every title of STOCK_ICONS but Constituents, which belongs to
 * an index.
 */
export const stockTabScreenDefault = [
  stockTab('Overview', 'OVERVIEW'),
  stockTab('F&O', 'FUTURES_AND_OPTIONS'),
  stockTab('My Metrics', 'MY_METRICS'),
  stockTab('Peers', 'PEERS'),
  stockTab('Fundamentals', 'FUNDAMENTALS'),
  stockTab('Technicals', 'TECHNICALS'),
  stockTab('Shareholding', 'SHAREHOLDING'),
  stockTab('Reports', 'REPORTS'),
  stockTab('Deals', 'DEALS'),
  stockTab('News', 'STOCK_NEWS'),
  stockTab('Documents', 'DOCUMENTS'),
  stockTab('Corporate Actions', 'CORPORATE_ACTIONS'),
  stockTab('About', 'STOCK_ABOUT'),
];

/**
 * News has a country key of its own for each kind of page: INDEX_NEWS here, STOCK_NEWS above and
 * ETF_NEWS below. F&O uses FUTURES_AND_OPTIONS, the same key as its entry in the side menu and its
 * tile on the home screen, so hiding it removes all of these.
 */
export const stockTabScreenIndex = [
  stockTab('Overview', 'OVERVIEW'),
  stockTab('F&O', 'FUTURES_AND_OPTIONS'),
  stockTab('Technicals', 'TECHNICALS'),
  stockTab('Constituents', 'STOCK_INDEX_CONSTITUENTS'),
  stockTab('News', 'INDEX_NEWS'),
];

export const stockTabScreenEtf = [
  stockTab('Overview', 'OVERVIEW'),
  stockTab('Technicals', 'TECHNICALS'),
  stockTab('News', 'ETF_NEWS'),
];

/**
 * Has no Overview, so code must not count on that tab being there. News is filtered by NEWS, the
 * key of the app's own News entry, and disappears together with it.
 */
export const stockTabScreenUnlisted = [
  stockTab('Fundamentals', 'FUNDAMENTALS'),
  stockTab('Reports', 'REPORTS'),
  stockTab('News', 'NEWS'),
];

/**
 * A single tab, so a country that hides AUTHOR_NEWS leaves the list empty.
 */
export const stockTabScreenUserType = [stockTab('News', 'AUTHOR_NEWS')];

// Pills inside a tab or a screen

const pill = <Title extends string>(name: Title, countryKey: string): TabItem<Title> => ({
  name,
  countryKey,
});

/**
 * Pills have no picture. 'Summary' is also a tab of portfolioTabScreen, where its country key is
 * PORTFOLIO_SUMMARY and not SUMMARY.
 */
export const portfolioSummaryTab = [
  pill('Summary', 'SUMMARY'),
  pill('Stock Analysis', 'STOCK_ANALYSIS'),
  pill('MF Analysis', 'MF_ANALYSIS'),
];
export type SummaryPill = (typeof portfolioSummaryTab)[number]['name'];

/**
 * Does for a summary section what withIcon does for a tab, but with two looked-up properties. As
 * there, spreading a section runs the getters and fixes the picture and the colour in the copy.
 */
const section = <Title extends string>(
  name: Title,
  countryKey: string,
  img: IconKey,
): SummarySection<Title> => ({
  name,
  countryKey,
  // The img inside the brackets is the parameter, not this property, so the getter does not call
  // itself.
  get img() {
    return icons[img];
  },
  // Read at each access for the same reason as the picture: the theme's colours may not be there
  // yet when the table is built. Every section gets the same colour.
  get color() {
    return newColors.ACCENT_BLUE_10;
  },
});

/**
 * The names are in capitals and have to be compared in that form. Stocks and mutual funds share a
 * picture, so only the name tells them apart.
 */
export const portfolioSummaryTabComponents = [
  section('CONSOLIDATED', 'PORTFOLIO_SUMM_CONSOLIDATED', 'userIcon'),
  section('STOCKS', 'PORTFOLIO_SUMM_STOCKS', 'stockAllocationLine'),
  section('MUTUAL FUNDS', 'PORTFOLIO_SUMM_MUTUAL_FUNDS', 'stockAllocationLine'),
];

/**
 * Named by the constants at the top, so the screen that picks what to show by pill can compare
 * with those instead of repeating the text.
 */
export const stockCorporationActions = [
  pill(SPLIT_TAB, 'STOCK_SPLIT'),
  pill(DIVIDEND_TAB, 'STOCK_DIVIDEND'),
  pill(BOARD_MEETING_TAB, 'STOCK_BOARD_MEETINGS'),
  pill(BONUS_TAB, 'STOCK_BONUS'),
  pill(RIGHTS_TAB, 'STOCK_RIGHTS'),
];
export type CorporateAction = (typeof stockCorporationActions)[number]['name'];

/**
 * The country keys are separate, so a country can offer one way of importing without the other.
 */
export const importPortfolioTabs = [
  pill(IMPORT_BY_EXCEL, 'IMPORT_PORTFOLIO_BY_EXCEL'),
  pill(IMPORT_BY_BROKER, 'IMPORT_PORTFOLIO_VIA_BROKER'),
];
/**
 * The union of 'Excel Import' and 'via Broker'. It follows the text of the constants, so rewording
 * one changes the type as well.
 */
export type ImportPill = (typeof importPortfolioTabs)[number]['name'];

/**
 * These pills divide one subject, so their country keys are separate from TECHNICALS, which
 * filters the whole tab on the stock page.
 */
export const stockTechnicalTab = [
  pill(TECHNICAL_TAB, 'STOCK_TECHNICALS_OPTION'),
  pill(DELIVERY_TAB, 'STOCK_DELIVERY_OPTION'),
];
export type TechnicalPill = (typeof stockTechnicalTab)[number]['name'];

/**
 * Written out in full because pill() sets neither an id nor the group fields. It is kept apart
 * from the list below, which has to come after the tabs of the country's indices. The annotation
 * makes the name a plain string, so no title type can be drawn from this table.
 */
export const screenerStockTabScreenConstantTabs: TabItem[] = [
  { id: 'all', groupType: '', groupName: '', countryKey: 'ALL', name: 'All' },
];

/** Follows the tabs of the country's indices. */
export const screenerStockTabScreenDynamicTabs: TabItem[] = [
  {
    id: 'my-stocks',
    groupType: 'user',
    groupName: 'all',
    countryKey: 'MY_STOCKS',
    name: 'My Stocks',
  },
];
