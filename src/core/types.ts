// Records that travel between areas. Names and spellings are the server's.
import type { ImageSourcePropType } from 'react-native';

/** A record as the server sends it: only the named fields are known, others may come along. */
export interface ServerRecord {
  [field: string]: unknown;
}

/** Ids arrive as numbers from tables and as texts from links and record keys. */
export type Id = number | string;

// Tables

export interface TableColumn extends ServerRecord {
  /** Key of the column's cells in mapped records; `name` stands in where it is missing. */
  unique_name?: string;
  name?: string;
  /** "number", "string", "hidden" (never drawn), "iconCol" ... */
  type?: string;
  /** "%", "boolean", "value_label" ... */
  unit?: string;
  color?: string;
  sortable?: boolean;
  sorting?: boolean;
}

export interface TableCell extends TableColumn {
  value?: unknown;
  /** The number behind a value that the app has written as text. */
  amount?: unknown;
  dayChange?: unknown;
}

export type TableRow = unknown[];

export interface StockFlag {
  label?: string;
  /** "positive" shows green, "negative" red, anything else orange. */
  color?: string;
  urlWithDomain?: string;
}

export interface StockMetaData extends ServerRecord {
  flagData?: StockFlag[];
}

export type StocksMetaData = Record<string, StockMetaData>;

export interface StockTablePayload extends ServerRecord {
  tableHeaders?: TableColumn[];
  tableData?: TableRow[];
  stocksMetaData?: StocksMetaData;
  isNextPage?: boolean;
  thisPageNumber?: number;
  thisPageCount?: number;
  order?: string;
  sortBy?: string;
  title?: string;
  description?: string;
  cardColumnOrder?: string[];
}

/** What identifies a stock in any list row, deal, holding or search result. */
export interface StockIdentity extends ServerRecord {
  stock_id?: Id;
  /** The identity on rows without `stock_id`. */
  pk?: Id;
  NSEcode?: string;
  BSEcode?: string;
  ISIN?: string;
  isin?: string;
  get_full_name?: string;
  full_name?: string;
  name?: string;
  shortname?: string;
  /** The `countryShortCode` of the stock's country. */
  country?: string;
  page_type?: Id;
}

/** The stock that a screen hands to the per-stock sheets; no fields at all means no stock. */
export type SelectedStock = StockIdentity;

export interface StockCardValues extends StockIdentity {
  d_color?: string;
  v_color?: string;
  m_color?: string;
  extraInfo?: string;
  sectorType?: string;
  stockMetaData?: StockMetaData;
}

/** One stock for cards, grids and sorters: its values by column, and its cells in display order. */
export interface StockCardRow {
  obj: StockCardValues;
  array: TableCell[];
}

// Stock page and search

export interface StockRouteParams extends ServerRecord {
  stockId?: Id;
  stockName?: string;
  stockCode?: string;
  pageType?: Id;
  /** The tab to open first. */
  namespace?: string | null;
  tab?: number;
  /** Set on an author's page, which has news only. */
  userType?: string;
  countryCode?: string;
  activepill?: string;
  subTabName?: string;
  freq?: string;
  postType?: string;
  authorId?: Id;
  seriesDate?: string;
  builtupStr?: string;
}

export interface StockSearchResult extends StockIdentity {
  /** Rows of the IPO search carry this in place of `stock_id`. */
  ipo_id?: Id;
  /** The page that the result leads to; what identifies it where there is no id. */
  url?: string;
  pageType?: Id;
  countryCode?: string;
  /** A fund's full name. */
  completename?: string;
  dayChangeP?: number;
}

// Tabs and links

/** A bundled picture or the address of one. */
export type Picture = ImageSourcePropType;

/** An entry that a country may hide: by a flag of its configuration that is not exactly true. */
export interface CountryFiltered {
  countryKey?: string;
  /** Set by the country filter. */
  showTab?: boolean;
}

export interface TabItem<Title extends string = string> extends CountryFiltered {
  name: Title;
  icon?: Picture;
  id?: string;
  groupName?: string;
  groupType?: string;
}

export interface TabRouteParams {
  /** The tab's slug. */
  namespace?: string | null;
  tab?: number;
  subTabName?: string;
}

export type RouteParams = ServerRecord;

/** Where a link leads: a route and its parameters. */
export interface DeepLinkTarget {
  screen: string;
  params?: RouteParams;
}

/** One route of the remote settings' link table. */
export interface DeepLinkRoute {
  exp: string;
  screen: string;
  params?: RouteParams | null;
}

/** The part of a navigation object that links and cards need. */
export interface RouteOpener {
  push?(screen: string, params?: object): void;
  /** With `pop` back to the screen of that name, if there is one below. */
  navigate?(screen: string, params?: object, options?: { pop?: boolean }): void;
  /** Whether its own screen is the one in front. */
  isFocused?(): boolean;
}

// The user's lists

/** Watchlist id, name and number of stocks; a list just created has no count yet. */
export type WatchlistEntry = [id: number, name: string, stockCount?: number];

/** From stock id to the watchlists that hold it. A key that is present means: in some watchlist. */
export type ActiveWatchlistMap = Record<string, number[]>;

/** Portfolio id, name, description and the auto-adjust-for-bonus flag. */
export type PortfolioEntry = [
  id: number,
  name: string,
  description?: string | null,
  autoAdjustBonus?: boolean | null,
];

export interface PortfolioPnL {
  orgValue?: number;
  val?: number;
  oneDayGain?: number;
  oneDayGainP?: number;
  unrealizedGain?: number;
  unrealizedGainP?: number;
}

/** A set of stocks that lists and screeners can be limited to. */
export interface StockGroupOption {
  id?: Id;
  name?: string;
  displayname?: string;
  groupType?: string;
  groupName?: string;
  /** Type, name and slug, each followed by a slash; this is what the server is sent. */
  groupUrl?: string;
  value?: string;
}

// User and home

export interface ServerPopupItem {
  image?: string;
  title?: string;
  message?: string;
  buttonText?: string;
  buttonLink?: string;
  /** The user field that keeps the time at which this popup was closed. */
  reduxKey?: string;
  hoursBetweenShow?: number;
}

export interface UserInfo extends ServerRecord {
  UID?: string;
  email?: string;
  fullName?: string;
  profilePhoto?: string;
  isSuperUser?: boolean;
  popupList?: ServerPopupItem[];
  showRating?: boolean;
  userSessionExpired?: boolean;
}

/** Body of the home dashboard call; its cards type the fields they read. */
export interface UserDashboard extends ServerRecord {
  dashboardPopupList?: ServerPopupItem[];
}

// Markets and investors

export interface IndexQuote extends StockIdentity {
  currentPrice?: number;
  dayChange?: number;
  dayChangeP?: number;
  lastUpdatedWithtz?: string;
  /** A contract for difference. */
  isCfd?: boolean;
  pageType?: Id;
}

export interface ScreenReference {
  pk?: Id;
  description?: string;
  title?: string;
  name?: string;
}

export interface MarketCard {
  cardName?: string;
  fullName?: string;
  groupName?: string;
  groupType?: string;
  screen: ScreenReference;
  columns: Record<string, TableColumn>;
  stocks: StockCardValues[];
}

export interface FiiDiiCard extends ServerRecord {
  type: 'fiiDii';
  cardTitle?: string;
  fii_date?: string;
  /** Written as it is shown. */
  fii_val?: number | string;
  dii_val?: number | string;
  fii_color?: string;
  dii_color?: string;
  fii_width?: number | string;
  dii_width?: number | string;
}

export interface MarketCardRows {
  /** A row holds one screener's cards, one per stock group. */
  stockList: (MarketCard | FiiDiiCard)[][];
  pkList: (Id | undefined)[];
}

/** Keyed by the column labels of the investor lists. */
export interface SuperstarRow extends ServerRecord {
  superstarId?: Id;
  'Superstar name'?: string;
  'net worth'?: number;
  'Companies Held'?: number;
}

export type SuperstarSegment = 'individual' | 'institutional' | 'fii';

export interface SuperstarChart {
  id: string;
  title: string;
  type: 'column' | 'bar' | 'pie';
  data: ServerRecord[];
  bottomLabel: string;
  legends: { color: string; label: string }[];
}

// Remote settings

export interface CountryRecord {
  /** The country's key everywhere in the app; "IND" is India. */
  code: string;
  name: string;
  /** The code under which stock records name their country. */
  countryShortCode: string;
  currency: string;
  symbol: string;
  locale: string;
  /** The unit of financial figures, such as "Rs Cr.". */
  currLabel?: string;
  /** The country's own server host, which takes the place of the common one. */
  siteurl: string;
  iconUrl: string;
}

export interface PriceFormatType {
  /** Suffix shown after the amount; "default" means automatic. */
  key: string;
  /** Amounts from here on are divided by this. */
  value: number;
  decimal?: number;
  display?: string;
}

/**
 * How a country's screens differ. Most keys are visibility flags, read through the country filter:
 * absent or exactly true shows an entry. The keys below are read directly, and an absent switch is
 * off.
 */
export interface CountryScreenConfig extends ServerRecord {
  BENCHMARK_INDEX?: string;
  BUY_ON_PINNACOVE?: boolean;
  CURRENCY_DISCLAIMER?: string;
  DEFAULT_SCREENER_SG?: string;
  FILTER_MY_METRICS_DEFAULT?: {
    stockId?: Id;
    stockName?: string;
    pageType?: Id;
    stockCode?: string;
  };
  HOLDINGS_CATEGORY_LIST?: [code: string, label: string][];
  TRANSACTION_CATEGORY_LIST?: [code: string, label: string][];
  INDICES_LIST?: { name: string; groupName: string; groupType: string }[];
  LAUNCH_SCREEN_CONTENTS?: string[];
  PORTFOLIO_CHART_LEGENDS?: string[];
  PORTFOLIO_MODAL_TEXT?: string;
  PRICE_FORMAT_TYPES?: PriceFormatType[];
  QUARTER_STRING?: string;
  SHARE_HOLDING_FILTER_CATEGORY?: string;
  SHARE_HOLDING_URL?: string;
  STOCK_BETA_ANALYSIS?: string;
  SUPERSTAR_INTERVAL_TEXT?: string;
  WEBVIEW_SERVER_URL?: string;
}

export interface VersionSettings {
  /** Base of every API call, ending in "/". */
  baseUrl?: string;
  /** From OS version to the lowest build that may run without a forced update. */
  minAndroidAppVersions?: Record<string, number>;
  minIOSAppVersions?: Record<string, number>;
}

export interface FaqUrls {
  BuySellZone?: string;
  StockSwotAnalysis?: string;
  StockChecklist?: string;
}

/** The remote settings as last loaded: empty before the first load, and any field may be missing. */
export interface FirebaseSettings {
  auth?: { SolvantraAppToken?: string; GoogleSignIn?: string };
  version?: VersionSettings;
  deepLinkingUrls?: { links?: DeepLinkRoute[] };
  /** Counted in hours, whatever the name says. */
  ratingShowOnceInDays?: number;
  appStoreUrlObj?: { android?: string; ios?: string };
  androidNotificationChannels?: { createChannels?: ServerRecord[]; deleteChannels?: string[] };
  termsPrivacyUrl?: { 'terms-url'?: string; 'privacy-url'?: string };
  newsPostTypeNumberDict?: Record<string, number[]>;
  popularStocksByCountry?: Record<string, StockSearchResult[] | null>;
  countryList?: CountryRecord[];
  countryWiseScreenMap?: Record<string, CountryScreenConfig | null>;
  PDFRequestHeaders?: Record<string, Record<string, string>>;
  storagePath?: { path?: string };
  FaqUrlsGlobal?: Record<string, FaqUrls>;
  tableTopFilterMapping?: Record<string, ServerRecord[]>;
  oAuthLoginflags?: { googleLogin?: boolean; facebookLogin?: boolean; appleLogin?: boolean };
  mutualFundsCategories?: ServerRecord[];
}

/** Values that the server asks the app to keep for a while. */
export interface ServerCacheData {
  data?: ServerRecord;
  codeVersion?: string;
  /** Time in milliseconds, or null when the reply named none. */
  expires?: number | null;
}

// Choices of look

export interface FontMode {
  mode?: string;
  scale?: number;
}

export interface ColorTheme {
  /** "light" or "dark". */
  mode?: string;
}

export interface HoldingsSorting {
  /** True for ascending. */
  order: boolean;
  pillName: string;
}
