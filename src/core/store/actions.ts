// Action creators that need no server. What loads first and stores then is in `loaders`.
import type { ActiveWatchlistMap, PortfolioEntry, WatchlistEntry } from '../types';
import * as types from './types';

type Action<T extends types.ActionType> = types.StoreAction<T>;

/** Creates actions of a type that carry what the creator is given. */
const carrying =
  <T extends types.ActionType>(type: T) =>
  (payload: types.ActionPayloads[T]): Action<T> =>
    ({ type, payload }) as Action<T>;

/** Creates actions whose type says it all. */
const bare =
  <T extends types.ActionType>(type: T) =>
  (): Action<T> =>
    ({ type }) as Action<T>;

// App and preferences

export const setAppToken = carrying(types.APP_TOKEN);
export const updateFirebaseSettings = carrying(types.UPDATE_FIREBASE_SETTINGS);
export const clearFirebaseSettings = bare(types.CLEAR_FIREBASE_SETTINGS);
export const showPortfolioAddMFSuggestion = carrying(types.ADD_MF_IN_PORTFOLIO_SUGGESTION);
export const showPortfolioAddStocksSuggestion = carrying(types.ADD_STOCKS_IN_PORTFOLIO_SUGGESTION);
export const setStatusBarWrapperColor = carrying(types.SET_STATUS_BAR_WRAPPER_COLOR);
export const removeStatusBarWrapperColor = bare(types.SET_STATUS_BAR_WRAPPER_COLOR);
export const saveFontMode = carrying(types.SAVE_FONT_MODE);
export const saveColorTheme = carrying(types.SAVE_COLOR_THEME);
export const setScreenerTabStockGroups = carrying(types.SET_SCREENER_TAB_STOCK_GROUPS);
export const setScreenerTabStockGroupsByCountry = carrying(
  types.SET_SCREENER_TAB_STOCK_GROUPS_BY_COUNTRY,
);
export const setCountrySpecificResults = carrying(types.SET_SHOW_STOCK_BY_COUNTRY_SPECIFIC);
export const setExpand = carrying(types.SET_EXPAND);
/** True shows screener results as a table, false as cards. */
export const setSelectedScreenerView = carrying(types.SET_SELECTED_SCREENER_VIEW_TABLE_OR_CARD);
export const setMFPurchaseType = carrying(types.SET_MF_PURCHASE_TYPE);
export const setCountryCode = carrying(types.SET_COUNTRY_CODE);

export const setActiveStockCountry = (
  code: string | null | undefined,
): Action<'SET_STOCK_COUNTRY'> => ({ type: types.SET_STOCK_COUNTRY, payload: code ?? null });

// How often a hint to build a Pinnacove basket was shown beside a screener's stocks, a watchlist or an
// investor's portfolio. The store keeps the three counts, but no screen shows such a hint.
export const increasePinnacoveCounterScreener = carrying(types.INCREASE_PINNACOVE_COUNTER_SCREENER);
export const increasePinnacoveCounterWatchlist = carrying(
  types.INCREASE_PINNACOVE_COUNTER_WATCHLIST,
);
export const increasePinnacoveCounterPortfolio = carrying(
  types.INCREASE_PINNACOVE_COUNTER_PORTFOLIO,
);

// User

export const doUserLogin = carrying(types.USER_LOGIN);
export const doUserLogout = bare(types.USER_LOGOUT);
export const doGuestLogin = bare(types.GUEST_USER);
export const updateServerPopupStatus = carrying(types.UPDATE_SERVER_POPUP_STATUS);
export const showRatingModal = bare(types.SHOW_RATING_MODAL);
export const saveHoldingSortingDetails = carrying(types.SAVE_HOLDINGS_SORTING_DETAILS);
/** The home screen with its amounts, and the lists that came with them. */
export const resetUserDashboard = (): Action<'USER_DASHBOARD'> => ({
  type: types.USER_DASHBOARD,
  payload: {},
});
export const resetUserLists = (): Action<'DASHBOARD_COMBINED_USER_STUFFS'> => ({
  type: types.DASHBOARD_COMBINED_USER_STUFFS,
  payload: {},
});
export const resetUserDetails = bare(types.RESET_USER_DETAILS);

export const updateCookie = (cookie: string): Action<'UPDATE_COOKIE'> => ({
  type: types.UPDATE_COOKIE,
  payload: { cookie },
});

export const updateRatingModalClosedTime = (): Action<'RATING_MODAL_CLOSE'> => ({
  type: types.RATING_MODAL_CLOSE,
  payload: Date.now(),
});

// Watchlists and portfolios. Lists are copied: callers go on changing their own.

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

export const clearWatchlist = bare(types.CLEAR_WATCHLIST);
export const clearActiveWatchlist = bare(types.CLEAR_ACTIVE_WATCHLIST);
export const clearWatchlistAll = bare(types.CLEAR_WATCHLIST_ALL);
export const resetWatchlistState = bare(types.RESET_WATCHLIST_STATE);

export const updatePortfolio = (portfolio: PortfolioEntry[]): Action<'UPDATE_PORTFOLIO'> => ({
  type: types.UPDATE_PORTFOLIO,
  payload: [...portfolio],
});

export const clearPortfolio = bare(types.CLEAR_PORTFOLIO);
export const priceFormat = carrying(types.PRICE_FORMAT);
export const resetPortfolioState = bare(types.RESET_PORTFOLIO_STATE);

// Market

export const loadUsersCards = carrying(types.LOAD_USERS_CARDS);
/** Part of signing out, but market data is nobody's own: the slice keeps it. */
export const clearMarket = () => () => undefined;
export const resetMarketState = bare(types.RESET_MARKET_STATE);
