// Action creators that need no server. What loads first and stores then is in `loaders`.
import type {
  ActiveWatchlistMap,
  ColorTheme,
  FirebaseSettings,
  FontMode,
  HoldingsSorting,
  PortfolioEntry,
  ServerRecord,
  StockGroupOption,
  WatchlistEntry,
} from '../types';
import * as types from './types';

type Action<T extends types.ActionType> = types.StoreAction<T>;

// App and preferences

export const setAppToken = (token: string | null | undefined): Action<'APP_TOKEN'> => ({
  type: types.APP_TOKEN,
  payload: token,
});

export const updateFirebaseSettings = (
  settings: FirebaseSettings,
): Action<'UPDATE_FIREBASE_SETTINGS'> => ({
  type: types.UPDATE_FIREBASE_SETTINGS,
  payload: settings,
});

export const clearFirebaseSettings = (): Action<'CLEAR_FIREBASE_SETTINGS'> => ({
  type: types.CLEAR_FIREBASE_SETTINGS,
});

export const showPortfolioAddMFSuggestion = (
  show: boolean,
): Action<'ADD_MF_IN_PORTFOLIO_SUGGESTION'> => ({
  type: types.ADD_MF_IN_PORTFOLIO_SUGGESTION,
  payload: show,
});

export const showPortfolioAddStocksSuggestion = (
  show: boolean,
): Action<'ADD_STOCKS_IN_PORTFOLIO_SUGGESTION'> => ({
  type: types.ADD_STOCKS_IN_PORTFOLIO_SUGGESTION,
  payload: show,
});

export const setStatusBarWrapperColor = (
  color: string,
): Action<'SET_STATUS_BAR_WRAPPER_COLOR'> => ({
  type: types.SET_STATUS_BAR_WRAPPER_COLOR,
  payload: color,
});

export const removeStatusBarWrapperColor = (): Action<'SET_STATUS_BAR_WRAPPER_COLOR'> => ({
  type: types.SET_STATUS_BAR_WRAPPER_COLOR,
});

export const saveFontMode = (fontMode: FontMode): Action<'SAVE_FONT_MODE'> => ({
  type: types.SAVE_FONT_MODE,
  payload: fontMode,
});

export const saveColorTheme = (colorTheme: ColorTheme): Action<'SAVE_COLOR_THEME'> => ({
  type: types.SAVE_COLOR_THEME,
  payload: colorTheme,
});

export const setScreenerTabStockGroups = (
  groups: StockGroupOption[],
): Action<'SET_SCREENER_TAB_STOCK_GROUPS'> => ({
  type: types.SET_SCREENER_TAB_STOCK_GROUPS,
  payload: groups,
});

export const setScreenerTabStockGroupsByCountry = (
  groupsByCountry: Record<string, StockGroupOption[]>,
): Action<'SET_SCREENER_TAB_STOCK_GROUPS_BY_COUNTRY'> => ({
  type: types.SET_SCREENER_TAB_STOCK_GROUPS_BY_COUNTRY,
  payload: groupsByCountry,
});

export const setCountrySpecificResults = (choice: {
  showCountrySpecificResults: boolean;
}): Action<'SET_SHOW_STOCK_BY_COUNTRY_SPECIFIC'> => ({
  type: types.SET_SHOW_STOCK_BY_COUNTRY_SPECIFIC,
  payload: choice,
});

export const setExpand = (expand: boolean): Action<'SET_EXPAND'> => ({
  type: types.SET_EXPAND,
  payload: expand,
});

/** True shows screener results as a table, false as cards. */
export const setSelectedScreenerView = (
  isTable: boolean,
): Action<'SET_SELECTED_SCREENER_VIEW_TABLE_OR_CARD'> => ({
  type: types.SET_SELECTED_SCREENER_VIEW_TABLE_OR_CARD,
  payload: isTable,
});

export const setMFPurchaseType = (planTypes: string[]): Action<'SET_MF_PURCHASE_TYPE'> => ({
  type: types.SET_MF_PURCHASE_TYPE,
  payload: planTypes,
});

export const setCountryCode = (code: string): Action<'SET_COUNTRY_CODE'> => ({
  type: types.SET_COUNTRY_CODE,
  payload: code,
});

export const setActiveStockCountry = (
  code: string | null | undefined,
): Action<'SET_STOCK_COUNTRY'> => ({
  type: types.SET_STOCK_COUNTRY,
  payload: code ?? null,
});

// Each of the three screens that offer to build a Pinnacove basket counts its own hints.

export const increasePinnacoveCounterScreener = (
  count: number,
): Action<'INCREASE_PINNACOVE_COUNTER_SCREENER'> => ({
  type: types.INCREASE_PINNACOVE_COUNTER_SCREENER,
  payload: count,
});

export const increasePinnacoveCounterWatchlist = (
  count: number,
): Action<'INCREASE_PINNACOVE_COUNTER_WATCHLIST'> => ({
  type: types.INCREASE_PINNACOVE_COUNTER_WATCHLIST,
  payload: count,
});

export const increasePinnacoveCounterPortfolio = (
  count: number,
): Action<'INCREASE_PINNACOVE_COUNTER_PORTFOLIO'> => ({
  type: types.INCREASE_PINNACOVE_COUNTER_PORTFOLIO,
  payload: count,
});

// User

export const doUserLogin = (token: string): Action<'USER_LOGIN'> => ({
  type: types.USER_LOGIN,
  payload: token,
});

export const doUserLogout = (): Action<'USER_LOGOUT'> => ({ type: types.USER_LOGOUT });

export const doGuestLogin = (): Action<'GUEST_USER'> => ({ type: types.GUEST_USER });

export const updateCookie = (cookie: string): Action<'UPDATE_COOKIE'> => ({
  type: types.UPDATE_COOKIE,
  payload: { cookie },
});

export const updateRatingModalClosedTime = (): Action<'RATING_MODAL_CLOSE'> => ({
  type: types.RATING_MODAL_CLOSE,
  payload: Date.now(),
});

export const updateServerPopupStatus = (
  closingTimes: ServerRecord,
): Action<'UPDATE_SERVER_POPUP_STATUS'> => ({
  type: types.UPDATE_SERVER_POPUP_STATUS,
  payload: closingTimes,
});

export const showRatingModal = (): Action<'SHOW_RATING_MODAL'> => ({
  type: types.SHOW_RATING_MODAL,
});

export const saveHoldingSortingDetails = (
  sorting: HoldingsSorting,
): Action<'SAVE_HOLDINGS_SORTING_DETAILS'> => ({
  type: types.SAVE_HOLDINGS_SORTING_DETAILS,
  payload: sorting,
});

export const resetUserDetails = (): Action<'RESET_USER_DETAILS'> => ({
  type: types.RESET_USER_DETAILS,
});

// Lists are copied: callers go on changing their own.

export const updateWatchlist = (watchlist: WatchlistEntry[]): Action<'UPDATE_WATCHLIST'> => ({
  type: types.UPDATE_WATCHLIST,
  payload: [...watchlist],
});

export const setActiveWatchlist = (
  activeWatchlist: ActiveWatchlistMap,
): Action<'SET_ACTIVE_WATCHLIST'> => ({
  type: types.SET_ACTIVE_WATCHLIST,
  payload: { ...activeWatchlist },
});

export const clearWatchlist = (): Action<'CLEAR_WATCHLIST'> => ({ type: types.CLEAR_WATCHLIST });

export const clearActiveWatchlist = (): Action<'CLEAR_ACTIVE_WATCHLIST'> => ({
  type: types.CLEAR_ACTIVE_WATCHLIST,
});

export const clearWatchlistAll = (): Action<'CLEAR_WATCHLIST_ALL'> => ({
  type: types.CLEAR_WATCHLIST_ALL,
});

export const resetWatchlistState = (): Action<'RESET_WATCHLIST_STATE'> => ({
  type: types.RESET_WATCHLIST_STATE,
});

export const updatePortfolio = (portfolio: PortfolioEntry[]): Action<'UPDATE_PORTFOLIO'> => ({
  type: types.UPDATE_PORTFOLIO,
  payload: [...portfolio],
});

export const clearPortfolio = (): Action<'CLEAR_PORTFOLIO'> => ({ type: types.CLEAR_PORTFOLIO });

export const priceFormat = (key: string): Action<'PRICE_FORMAT'> => ({
  type: types.PRICE_FORMAT,
  payload: key,
});

export const resetPortfolioState = (): Action<'RESET_PORTFOLIO_STATE'> => ({
  type: types.RESET_PORTFOLIO_STATE,
});

// Market

export const loadUsersCards = (cards: unknown[]): Action<'LOAD_USERS_CARDS'> => ({
  type: types.LOAD_USERS_CARDS,
  payload: cards,
});

/** Part of signing out, but market data is nobody's own: the slice keeps it. */
export const clearMarket = () => () => undefined;

export const resetMarketState = (): Action<'RESET_MARKET_STATE'> => ({
  type: types.RESET_MARKET_STATE,
});
