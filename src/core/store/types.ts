// The actions that change the store, and what each carries. An action's text is its own name.
import type { Theme } from '../constants';
import type {
  ActiveWatchlistMap,
  ColorTheme,
  FirebaseSettings,
  FontMode,
  HoldingsSorting,
  IndexQuote,
  MarketCardRows,
  PortfolioEntry,
  PortfolioPnL,
  ServerCacheData,
  ServerPopupItem,
  ServerRecord,
  StockGroupOption,
  SuperstarChart,
  SuperstarRow,
  SuperstarSegment,
  UserDashboard,
  UserInfo,
  WatchlistEntry,
} from '../types';

/**
 * Each text must equal its key in ActionPayloads, since StoreAction builds the type field from
 * those keys. A const without annotation keeps its literal type, so { type: USER_LOGIN, payload }
 * is checked against that one payload. A new action needs both a constant here and a key there.
 */
export const APP_TOKEN = 'APP_TOKEN';
export const UPDATE_FIREBASE_SETTINGS = 'UPDATE_FIREBASE_SETTINGS';
export const CLEAR_FIREBASE_SETTINGS = 'CLEAR_FIREBASE_SETTINGS';
export const ADD_MF_IN_PORTFOLIO_SUGGESTION = 'ADD_MF_IN_PORTFOLIO_SUGGESTION';
export const ADD_STOCKS_IN_PORTFOLIO_SUGGESTION = 'ADD_STOCKS_IN_PORTFOLIO_SUGGESTION';
export const SET_STATUS_BAR_WRAPPER_COLOR = 'SET_STATUS_BAR_WRAPPER_COLOR';
export const SET_SHOW_STOCK_BY_COUNTRY_SPECIFIC = 'SET_SHOW_STOCK_BY_COUNTRY_SPECIFIC';
export const UPDATE_SERVER_CACHE_DATA = 'UPDATE_SERVER_CACHE_DATA';
export const SET_SCREENER_TAB_STOCK_GROUPS = 'SET_SCREENER_TAB_STOCK_GROUPS';
export const SET_SCREENER_TAB_STOCK_GROUPS_BY_COUNTRY = 'SET_SCREENER_TAB_STOCK_GROUPS_BY_COUNTRY';
export const INCREASE_PINNACOVE_COUNTER_SCREENER = 'INCREASE_PINNACOVE_COUNTER_SCREENER';
export const SET_SELECTED_SCREENER_VIEW_TABLE_OR_CARD = 'SET_SELECTED_SCREENER_VIEW_TABLE_OR_CARD';
export const SET_TEST_URL = 'SET_TEST_URL';
export const SET_STOCK_COUNTRY = 'SET_STOCK_COUNTRY';

export const USER_LOGIN = 'USER_LOGIN';
export const GUEST_USER = 'GUEST_USER';
export const USER_DETAILS = 'USER_DETAILS';
export const USER_DASHBOARD = 'USER_DASHBOARD';
export const USER_LOGOUT = 'USER_LOGOUT';
export const RATING_MODAL_CLOSE = 'RATING_MODAL_CLOSE';
export const SHOW_RATING_MODAL = 'SHOW_RATING_MODAL';
export const UPDATE_SERVER_POPUP_STATUS = 'UPDATE_SERVER_POPUP_STATUS';
export const UPDATE_COOKIE = 'UPDATE_COOKIE';
export const DASHBOARD_COMBINED_USER_STUFFS = 'DASHBOARD_COMBINED_USER_STUFFS';
export const SAVE_HOLDINGS_SORTING_DETAILS = 'SAVE_HOLDINGS_SORTING_DETAILS';
export const RESET_USER_DETAILS = 'RESET_USER_DETAILS';

export const LOAD_WATCHLIST = 'LOAD_WATCHLIST';
export const UPDATE_WATCHLIST = 'UPDATE_WATCHLIST';
export const SET_ACTIVE_WATCHLIST = 'SET_ACTIVE_WATCHLIST';
export const SET_ACTIVE_WATCHLIST_BY_STOCK_ID = 'SET_ACTIVE_WATCHLIST_BY_STOCK_ID';
export const CLEAR_WATCHLIST = 'CLEAR_WATCHLIST';
export const CLEAR_ACTIVE_WATCHLIST = 'CLEAR_ACTIVE_WATCHLIST';
export const CLEAR_WATCHLIST_ALL = 'CLEAR_WATCHLIST_ALL';
export const INCREASE_PINNACOVE_COUNTER_WATCHLIST = 'INCREASE_PINNACOVE_COUNTER_WATCHLIST';
export const RESET_WATCHLIST_STATE = 'RESET_WATCHLIST_STATE';

export const LOAD_PORTFOLIO = 'LOAD_PORTFOLIO';
export const UPDATE_PORTFOLIO = 'UPDATE_PORTFOLIO';
export const CLEAR_PORTFOLIO = 'CLEAR_PORTFOLIO';
export const INCREASE_PINNACOVE_COUNTER_PORTFOLIO = 'INCREASE_PINNACOVE_COUNTER_PORTFOLIO';
export const PRICE_FORMAT = 'PRICE_FORMAT';
export const RESET_PORTFOLIO_STATE = 'RESET_PORTFOLIO_STATE';

export const LOAD_ALL_SUPERSTAR = 'LOAD_ALL_SUPERSTAR';
export const LOAD_SELECTED_SUPERSTAR = 'LOAD_SELECTED_SUPERSTAR';
export const CLEAR_SUPERSTAR = 'CLEAR_SUPERSTAR';
export const RESET_SUPERSTAR_STATE = 'RESET_SUPERSTAR_STATE';

export const LOAD_INDICES_CARDS = 'LOAD_INDICES_CARDS';
export const LOAD_USERS_CARDS = 'LOAD_USERS_CARDS';
export const CLEAR_MARKET = 'CLEAR_MARKET';
export const RESET_MARKET_STATE = 'RESET_MARKET_STATE';

export const SAVE_FONT_MODE = 'SAVE_FONT_MODE';
export const SAVE_COLOR_THEME = 'SAVE_COLOR_THEME';
export const SET_EXPAND = 'SET_EXPAND';
export const SET_MF_PURCHASE_TYPE = 'SET_MF_PURCHASE_TYPE';
export const SET_COUNTRY_CODE = 'SET_COUNTRY_CODE';

/**
 * Maps each action's text to what it carries. A payload type that admits undefined makes the
 * payload optional in StoreAction; any other makes it required. The map exists only at compile
 * time, so data from a server or from storage is not checked against it when the app runs.
 */
export interface ActionPayloads {
  /**
   * Undefined is admitted, so the payload may be left out altogether. AppState.appToken takes null
   * but not undefined, so a missing token has to become null before it is stored.
   */
  APP_TOKEN: string | null | undefined;
  UPDATE_FIREBASE_SETTINGS: FirebaseSettings;
  CLEAR_FIREBASE_SETTINGS: undefined;
  ADD_MF_IN_PORTFOLIO_SUGGESTION: boolean;
  ADD_STOCKS_IN_PORTFOLIO_SUGGESTION: boolean;
  SET_STATUS_BAR_WRAPPER_COLOR: string | undefined;
  /**
   * Wrapped in an object, unlike the plain booleans above.
   */
  SET_SHOW_STOCK_BY_COUNTRY_SPECIFIC: { showCountrySpecificResults: boolean };
  UPDATE_SERVER_CACHE_DATA: ServerCacheData;
  SET_SCREENER_TAB_STOCK_GROUPS: StockGroupOption[];
  SET_SCREENER_TAB_STOCK_GROUPS_BY_COUNTRY: Record<string, StockGroupOption[]>;
  INCREASE_PINNACOVE_COUNTER_SCREENER: number;
  SET_SELECTED_SCREENER_VIEW_TABLE_OR_CARD: boolean;
  /**
   * Null must be sent explicitly: { type: 'SET_TEST_URL', payload: null } compiles, while leaving
   * the payload out does not.
   */
  SET_TEST_URL: string | null;
  SET_STOCK_COUNTRY: string | null;

  USER_LOGIN: string;
  GUEST_USER: undefined;
  USER_DETAILS: UserInfo;
  USER_DASHBOARD: UserDashboard;
  USER_LOGOUT: undefined;
  RATING_MODAL_CLOSE: number;
  SHOW_RATING_MODAL: undefined;
  UPDATE_SERVER_POPUP_STATUS: ServerRecord;
  /**
   * The object is required even when it holds no cookie. UserState.cookie is a plain string, so a
   * missing or null one cannot be stored as it stands.
   */
  UPDATE_COOKIE: { cookie?: string | null };
  /**
   * Every part is optional, so a reply may bring only some of them. The four names and types match
   * optional fields of SessionUser.
   */
  DASHBOARD_COMBINED_USER_STUFFS: {
    portfolio?: PortfolioEntry[];
    watchlist?: WatchlistEntry[];
    activeWatchlist?: ActiveWatchlistMap;
    portfolioPnL?: PortfolioPnL;
  };
  SAVE_HOLDINGS_SORTING_DETAILS: HoldingsSorting;
  RESET_USER_DETAILS: undefined;

  LOAD_WATCHLIST: WatchlistEntry[];
  UPDATE_WATCHLIST: WatchlistEntry[];
  SET_ACTIVE_WATCHLIST: ActiveWatchlistMap;
  SET_ACTIVE_WATCHLIST_BY_STOCK_ID: ActiveWatchlistMap;
  CLEAR_WATCHLIST: undefined;
  CLEAR_ACTIVE_WATCHLIST: undefined;
  CLEAR_WATCHLIST_ALL: undefined;
  INCREASE_PINNACOVE_COUNTER_WATCHLIST: number;
  RESET_WATCHLIST_STATE: undefined;

  LOAD_PORTFOLIO: PortfolioEntry[];
  UPDATE_PORTFOLIO: PortfolioEntry[];
  CLEAR_PORTFOLIO: undefined;
  INCREASE_PINNACOVE_COUNTER_PORTFOLIO: number;
  PRICE_FORMAT: string;
  RESET_PORTFOLIO_STATE: undefined;

  /**
   * Both lists come in one action and have separate homes in SuperstarState: allSuperstars and the
   * popular key of superstars.
   */
  LOAD_ALL_SUPERSTAR: { all: SuperstarRow[]; popular: SuperstarRow[] };
  /**
   * The type is a key of both superstars and superstarsCharts, so the rows and the charts of one
   * segment arrive together.
   */
  LOAD_SELECTED_SUPERSTAR: {
    type: SuperstarSegment;
    tableData: SuperstarRow[];
    chartsData: SuperstarChart[];
  };
  CLEAR_SUPERSTAR: undefined;
  RESET_SUPERSTAR_STATE: undefined;

  /**
   * Either part may be missing, so a handler must not take an absent one for an empty list.
   */
  LOAD_INDICES_CARDS: { indicesData?: MarketCardRows; niftySensexData?: IndexQuote[] };
  /**
   * The rows have no declared shape; a reader has to narrow them before using a field.
   */
  LOAD_USERS_CARDS: unknown[];
  CLEAR_MARKET: undefined;
  RESET_MARKET_STATE: undefined;

  SAVE_FONT_MODE: FontMode;
  SAVE_COLOR_THEME: ColorTheme;
  SET_EXPAND: boolean;
  SET_MF_PURCHASE_TYPE: string[];
  SET_COUNTRY_CODE: string;
}

/**
 * Derived from the map, so a new key there widens this union by itself.
 */
export type ActionType = keyof ActionPayloads;

/** The action of one type, or of any type at all. */
export type StoreAction<T extends ActionType = ActionType> = {
  /**
   * Builds one object type per key, and the index by T at the end turns them into a union that can
   * be narrowed by type. USER_LOGIN carries a string, so its payload is required; USER_LOGOUT
   * carries undefined, so its payload is optional; APP_TOKEN is a union that includes undefined
   * and is optional too. The check relies on strict null checks, without which every payload would
   * become optional.
   */
  [K in T]: undefined extends ActionPayloads[K]
    ? { type: K; payload?: ActionPayloads[K] }
    : { type: K; payload: ActionPayloads[K] };
}[T];

// The slices

export interface AppPreferences {
  showPortfolioAddMFSuggestion: boolean;
  showPortfolioAddStocksSuggestion: boolean;
  statusBarWrapperColor?: string;
  showCountrySpecificResults: boolean;
}

export interface AppState {
  /**
   * Not optional, so clearing the settings must still leave a FirebaseSettings value here.
   */
  firebase: FirebaseSettings;
  appToken: string | null;
  preferences: AppPreferences;
  cachedServerData: ServerCacheData;
  /**
   * switchCountry sends an empty list for this before it sets the new country.
   */
  screenerTabStockGroups: StockGroupOption[];
  buyonPinnacoveCounterScreener: number;
  isTableViewSelected: boolean;
  /** A developer's server that takes the place of every host. */
  testUrl: string | null;
  activeStockCountry: string | null;
  screenerTabStockGroupsByCountry: Record<string, StockGroupOption[]>;
}

/** The server's user record is merged into the slice, and popups keep their closing times in it. */
export interface SessionUser extends ServerRecord {
  token: string | null;
  /** Not the application token: only the server's user record can set it, and guests sign in by it. */
  appToken: string | null;
  isLoggedIn: boolean;
  isGuestUser: boolean;
  fullName: string;
  email: string;
  profilePhoto: string;
  isSuperUser: boolean;
  /**
   * Never undefined by its type: after a change of country it is an empty object, which the test
   * of switchCountry expects.
   */
  dashboard: UserDashboard;
  ratingModalClosedTime: number | null;
  showRatingModal: boolean;
  popupList: ServerPopupItem[];
  holdingsSortingDetails: HoldingsSorting;
  /**
   * The fields from here on are optional, so readers must cope with undefined as well as with
   * empty values.
   */
  showRating?: boolean;
  userSessionExpired?: boolean;
  /**
   * The watchlist and portfolio slices have fields of the same names. A reset has to reach both
   * places, which is why switchCountry dispatches resetUserLists beside resetPortfolioState and
   * resetWatchlistState.
   */
  portfolio?: PortfolioEntry[];
  watchlist?: WatchlistEntry[];
  activeWatchlist?: ActiveWatchlistMap;
  portfolioPnL?: PortfolioPnL;
}

/**
 * Can be passed wherever a SessionUser is asked for; the reverse does not compile, because the
 * cookie is required here.
 */
export interface UserState extends SessionUser {
  /** The login cookie that the server last set. Replies change it often. */
  cookie: string;
}

export interface WatchlistState {
  watchlist: WatchlistEntry[];
  activeWatchlist: ActiveWatchlistMap;
  buyonPinnacoveCounterWatchlist: number;
}

export interface PortfolioState {
  portfolio: PortfolioEntry[];
  /** The server has told the list: an empty one then means that there are none. */
  isKnown?: boolean;
  /** Counts what the user has changed in it: an answer on its way may know nothing of that. */
  edits?: number;
  buyonPinnacoveCounterPortfolio: number;
  /** Key of the chosen price format of the country; "default" means automatic. */
  priceFormat: string;
}

export interface SuperstarState {
  allSuperstars: SuperstarRow[];
  /**
   * These lists are not nullable, so an empty one does not tell whether its segment has loaded;
   * the null in superstarsCharts does.
   */
  superstars: Record<SuperstarSegment | 'popular', SuperstarRow[]>;
  /** Null until that tab has loaded. */
  superstarsCharts: Record<SuperstarSegment, SuperstarChart[] | null>;
}

export interface MarketState {
  niftySensex: IndexQuote[];
  /** A record without rows after a load that returned none. */
  indices: Partial<MarketCardRows> | never[];
  userData: unknown[];
}

export interface UserPreferencesState {
  fontMode: FontMode;
  colorTheme: ColorTheme;
  defaultTheme: Theme;
  expandMode: boolean;
  mfPurchaseType: string[];
  /** Empty until the user has picked a region. */
  countryCode: string;
}

/**
 * The keys are the paths by which code reads the state, such as
 * getState().userPreferences.countryCode in switchCountry, so renaming one means changing each
 * such reader.
 */
export interface RootState {
  app: AppState;
  user: UserState;
  watchlist: WatchlistState;
  portfolio: PortfolioState;
  superstar: SuperstarState;
  market: MarketState;
  userPreferences: UserPreferencesState;
}
