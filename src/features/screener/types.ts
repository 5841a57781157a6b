import type {
  Id,
  RouteOpener,
  ServerRecord,
  StockCardRow,
  StockGroupOption,
  StockTablePayload,
} from '@/core/types';

// Universes and filters

/** The universes on offer, by category. */
export interface StockGroupCatalog {
  stockGroupOptions: Record<string, StockGroupOption[]>;
  stockGroupOrder: string[];
}

/** A universe as the server's screener records name it. */
export interface DefaultStockGroup {
  ctype?: string;
  groupname?: string;
  slugname?: string;
  displayname?: string;
  id?: Id;
}

/** As another screen or a link names it. The address is its `value`, or how that begins. */
export type WantedUniverse = DefaultStockGroup & StockGroupOption;

/** One tap in a universe picker, told to the screen that holds the choice. */
export interface StockGroupSelection {
  /** The kind of list that is being picked from. */
  key?: string;
  name?: string;
  value?: string;
  /** Missing when a pill was tapped: the entry is to go. */
  option?: StockGroupOption;
}

export interface FilterOption {
  /** Sent as `filterListId`; 0 stands for no filter. */
  id: number;
  label: string;
}

export interface FilterCategory {
  id: Id;
  name: string;
  options?: FilterOption[];
}

// Screeners

export interface ScreenerInfo extends ServerRecord {
  screenId?: Id;
  title?: string;
  description?: string;
  query?: string;
  iconURL?: string;
  /** It runs on its default universe only. */
  onlyAll?: boolean;
  bookmarkId?: Id;
  isBookmarkable?: boolean;
  /** Anything but true: it cannot be opened in the user's country. */
  country_supported?: boolean;
  defaultStockGroup?: DefaultStockGroup | null;
  backtestReturns?: number | string;
  backtestDuration?: string;
  backtestStockGroup?: string;
  benchmarkReturns?: number | string;
  /** A notice above the results. */
  screen_limit_insight?: string;
}

/** A category of the server's, as the screeners' home shows it. Its further fields go with it. */
export interface ScreenerCategory extends ServerRecord {
  id: string;
  title?: string;
  description?: string;
  icon?: { light?: string; dark?: string };
  /** "accordion": it opens in place and shows its children. */
  viewType?: string;
  children?: ScreenerSubcategory[];
  showNewIcon?: boolean;
  queryData?: Record<string, unknown>;
}

export interface ScreenerSubcategory {
  id: string;
  title?: string;
  description?: string;
  queryData?: Record<string, unknown>;
}

/** What the route of a screener's results takes, and what is kept of a screener once opened. */
export interface ScreenerStocksParams extends ServerRecord {
  screenId?: Id;
  screener?: string;
  description?: ScreenerInfo;
  onlyAll?: boolean;
  bookmarkId?: Id;
  isBookmarkable?: boolean;
  /** The category that the screener was opened from. */
  id?: string;
  /** Links: the universe to open first. */
  namespace?: string | null;
  /** Set on links. */
  scheme?: string;
  countryCode?: string;
}

export interface ScreenerResultsPage {
  stocks: StockCardRow[];
  screen: ScreenerInfo;
  isNextPage?: boolean;
  order?: string;
  sortBy?: string;
  description?: string;
  title?: string;
  pageNumber?: number;
  pageCount?: number;
}

export interface ScreenerResultsBody extends StockTablePayload {
  screen?: ScreenerInfo;
}

// Alerts

/** A universe of an alert; the third entry, where there is one, tells whether it is fixed. */
export type AlertGroup = [id: string, title: string, isFixed?: boolean];

export interface ScreenerAlertRecord extends ServerRecord {
  screenId?: Id;
  /** Empty when no alert is set. */
  currentFreq?: string;
  alertCriteria?: string;
  groupSelectorList?: AlertGroup[];
}

export interface ScreenerAlertSettings {
  alertsData: ScreenerAlertRecord;
  maxAllowedFreq?: string;
  allowedFreq?: string[];
  allowedAlertCriteria?: string[];
  stockGroups?: Record<string, AlertGroup[]>;
  stockGroupOrderList?: string[];
}

// Navigation

export interface BackOpener extends RouteOpener {
  /** Back to a screen that lies below, or on to a new one. */
  popTo?: (route: string, params?: object) => void;
  isFocused?: () => boolean;
}

export interface ScreenerNavigation extends BackOpener {
  goBack: () => void;
  openDrawer?: () => void;
  addListener: (event: 'focus' | 'blur', listener: () => void) => () => void;
}
