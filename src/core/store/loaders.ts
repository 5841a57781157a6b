// Action creators that ask the server first and store its answer when it comes. Where a request
// failed, the user's own lists stay as they were: an empty list would read as "you have none". An
// answer for somebody else than the present user, or for another country, is dropped whole.
import { SERVER_CACHE_CONSTANTS } from '../constants';
import { whileSameAsker } from '../load/asker';
import type { FetchErrorHandler } from '../request/types';
import { getPortfolioListApi, getWatchlistActiveStock, getWatchlistApi } from '../services/lists';
import { getStocksCardData, type IndicesCards } from '../services/market';
import {
  type CombinedUserStuff,
  getDashboardCombinedUserStuffs,
  getServerCacheData,
  getUserDashboard,
  getUserDetails,
} from '../services/user';
import type { ActiveWatchlistMap, Id, ServerCacheData, WatchlistEntry } from '../types';
import { followMemberships } from '../watchlists';
import { type AppThunk, store } from '.';
import * as types from './types';

type Text = string | null | undefined;

const isEmpty = (record: object | null | undefined): boolean =>
  !record || Object.keys(record).length === 0;

export const updateServerCacheData =
  (
    baseURL: Text,
    appToken: Text,
    userToken: Text,
    callback: (cache: ServerCacheData) => void = () => {},
  ): AppThunk =>
  (dispatch) => {
    const save = whileSameAsker((cache: ServerCacheData) => {
      dispatch({ type: types.UPDATE_SERVER_CACHE_DATA, payload: cache });
    }, userToken);
    getServerCacheData(baseURL, appToken, userToken, (cache) => {
      // A page may wait for it before it shows anything, whoever is signed in by now.
      callback(cache);
      save(cache);
    });
  };

/** The handler shows the login sheet or a toast for the reply's status. */
export const loadUserDetails =
  (baseURL: Text, appToken: Text, userToken: Text, handler?: FetchErrorHandler | null): AppThunk =>
  (dispatch) =>
    getUserDetails(
      baseURL,
      appToken,
      userToken,
      whileSameAsker((userInfo) => {
        if (!isEmpty(userInfo)) dispatch({ type: types.USER_DETAILS, payload: userInfo });
      }, userToken),
      handler,
    );

export const loadUserDashboard =
  (baseURL: Text, appToken: Text, userToken: Text, onDone?: () => void): AppThunk =>
  (dispatch) =>
    getUserDashboard(
      baseURL,
      appToken,
      userToken,
      whileSameAsker((dashboard) => {
        if (!isEmpty(dashboard)) dispatch({ type: types.USER_DASHBOARD, payload: dashboard });
        onDone?.();
      }, userToken),
    );

/**
 * Which stocks are watched, by an answer that knows nothing of what the user has changed since
 * `asked`. In which lists they are, it does not tell.
 */
function updateWatched(
  told: ActiveWatchlistMap,
  asked: ActiveWatchlistMap = {},
  held: ActiveWatchlistMap = {},
): ActiveWatchlistMap {
  const kept = Object.keys(told).filter((id) => id in held || !(id in asked));
  const added = Object.keys(held).filter((id) => !(id in asked));
  return Object.fromEntries([...kept, ...added].map((id) => [id, held[id] ?? []]));
}

/** Counts the requests for the user's lists: an answer that a newer one will follow may be outdated. */
let listsAsked = 0;

export const loadDashboardCombinedUserStuffs =
  (baseURL: Text, appToken: Text, userToken: Text, onDone?: (failed?: boolean) => void): AppThunk =>
  (dispatch, getState) => {
    const asked = getState().watchlist.activeWatchlist;
    const { edits } = getState().portfolio;
    listsAsked += 1;
    const turn = listsAsked;
    const keep = (lists: CombinedUserStuff) => {
      const held = getState().watchlist.activeWatchlist;
      const activeWatchlist = updateWatched(lists.activeWatchlist, asked, held);
      const payload = { ...lists, activeWatchlist };
      dispatch({ type: types.DASHBOARD_COMBINED_USER_STUFFS, payload });
      // The answer may know nothing of a portfolio that was made since.
      if (getState().portfolio.edits === edits) {
        dispatch({ type: types.LOAD_PORTFOLIO, payload: lists.portfolio });
      }
    };
    getDashboardCombinedUserStuffs(
      baseURL,
      appToken,
      userToken,
      whileSameAsker((lists, failed) => {
        if (turn !== listsAsked) return;
        if (!failed) keep(lists);
        onDone?.(failed);
      }, userToken),
    );
  };

export const loadWatchlist =
  (baseURL: Text, appToken: Text, userToken: Text, stockId?: Id | null): AppThunk =>
  (dispatch) =>
    getWatchlistApi(
      baseURL,
      appToken,
      userToken,
      stockId,
      whileSameAsker((watchlists, _, failed) => {
        if (!failed) dispatch({ type: types.LOAD_WATCHLIST, payload: watchlists });
      }, userToken),
    );

export const getActiveWatchlist =
  (baseURL: Text, appToken: Text, userToken: Text): AppThunk =>
  (dispatch, getState) => {
    const asked = getState().watchlist.activeWatchlist;
    getWatchlistActiveStock(
      baseURL,
      appToken,
      userToken,
      whileSameAsker((told, failed) => {
        if (failed) return;
        const payload = updateWatched(told, asked, getState().watchlist.activeWatchlist);
        dispatch({ type: types.SET_ACTIVE_WATCHLIST, payload });
      }, userToken),
    );
  };

/**
 * Asks which watchlists hold the stock, and hands on the map that says so. Only the stock's own
 * entry changes: the map that the caller holds may be older than the store's. What the user has
 * added and removed since it was asked lies over the answer.
 */
export const getActiveWatchlistByStockId =
  (
    baseURL: Text,
    appToken: Text,
    userToken: Text,
    stockId: Id,
    _activeWatchlist?: ActiveWatchlistMap | null,
    callback?: (activeWatchlist: ActiveWatchlistMap, stockId: Id, failed?: boolean) => void,
  ): AppThunk =>
  (dispatch, getState) => {
    // The service would neither ask nor answer.
    if (!baseURL) return;
    const since = followMemberships(stockId);
    const askAgain = () =>
      dispatch(getActiveWatchlistByStockId(baseURL, appToken, userToken, stockId));
    const answer = whileSameAsker(
      (watchlists: WatchlistEntry[], told: number[], failed?: boolean) => {
        const updated = { ...getState().watchlist.activeWatchlist };
        if (!failed) {
          const holders = since.update(told);
          if (holders.length > 0) updated[stockId] = holders;
          else delete updated[stockId];
          dispatch({ type: types.SET_ACTIVE_WATCHLIST_BY_STOCK_ID, payload: updated });
          dispatch({ type: types.LOAD_WATCHLIST, payload: watchlists });
          since.checkCounts(whileSameAsker(askAgain, userToken));
        }
        callback?.(updated, stockId, failed);
      },
      userToken,
    );
    getWatchlistApi(baseURL, appToken, userToken, stockId, (...reply) => {
      since.stop();
      answer(...reply);
    });
  };

export const loadPortfolio =
  (baseURL: Text, appToken: Text, userToken: Text, onDone?: (failed?: boolean) => void): AppThunk =>
  (dispatch, getState) => {
    const { edits } = getState().portfolio;
    getPortfolioListApi(
      baseURL,
      appToken,
      userToken,
      whileSameAsker((portfolios, failed) => {
        if (!failed && getState().portfolio.edits !== edits) {
          // The answer may bring back what the user has deleted since, and lack what he has made.
          dispatch(loadPortfolio(baseURL, appToken, userToken, onDone));
          return;
        }
        if (!failed) dispatch({ type: types.LOAD_PORTFOLIO, payload: portfolios });
        onDone?.(failed);
      }, userToken),
    );
  };

export const loadIndicesCards =
  (
    baseURL: Text,
    appToken: Text,
    userToken: Text,
    kind: string,
    callback: (cards: IndicesCards) => void = () => {},
  ): AppThunk =>
  (dispatch) =>
    getStocksCardData(
      baseURL,
      appToken,
      userToken,
      kind,
      whileSameAsker((cards) => {
        callback(cards);
        if (cards.indicesData) dispatch({ type: types.LOAD_INDICES_CARDS, payload: cards });
      }, userToken),
    );

/**
 * Hands over a value that the server lets the app keep, from the store while it is valid and else
 * after a reload. When the reload failed, the callback gets a record without fields.
 */
export function getCachedValueFromStore(
  key: string | null | undefined,
  callback: (value: unknown) => void,
): void {
  if (!key) {
    callback(null);
    return;
  }
  const { app, user } = store.getState();
  const { data, codeVersion, expires } = app.cachedServerData ?? {};
  if (codeVersion === SERVER_CACHE_CONSTANTS.CODEVERSION && expires && expires > Date.now()) {
    callback(data?.[key]);
    return;
  }
  store.dispatch(
    updateServerCacheData(
      app.firebase.version?.baseUrl,
      app.appToken,
      user.token,
      (cache: ServerCacheData) => callback(cache.data ? cache.data[key] : cache),
    ),
  );
}
