import type { ActiveWatchlistMap } from '../../types';
import { fieldSetter, sliceReducer } from '../sliceReducer';
import type { WatchlistState } from '../types';

const initialState: WatchlistState = {
  watchlist: [],
  activeWatchlist: {},
  buyonPinnacoveCounterWatchlist: 0,
};

const set = fieldSetter<WatchlistState>();

const isSameMap = (a: ActiveWatchlistMap, b: ActiveWatchlistMap): boolean => {
  const ids = Object.keys(a);
  return (
    ids.length === Object.keys(b).length &&
    ids.every((id) => a[id].length === b[id]?.length && a[id].every((list) => b[id].includes(list)))
  );
};

/** An answer that tells nothing new leaves the same map: whoever follows it draws again otherwise. */
const setActive = (state: WatchlistState, activeWatchlist: ActiveWatchlistMap): WatchlistState =>
  isSameMap(activeWatchlist, state.activeWatchlist ?? {}) ? state : { ...state, activeWatchlist };

const forget = (state: WatchlistState): WatchlistState => ({
  ...state,
  watchlist: [],
  activeWatchlist: {},
});

export const watchlistReducer = sliceReducer(initialState, {
  LOAD_WATCHLIST: set('watchlist'),
  UPDATE_WATCHLIST: set('watchlist'),
  SET_ACTIVE_WATCHLIST: setActive,
  SET_ACTIVE_WATCHLIST_BY_STOCK_ID: setActive,
  // Tells which stocks are watched. In which lists is known where somebody has asked.
  DASHBOARD_COMBINED_USER_STUFFS: (state, { activeWatchlist }) =>
    setActive(
      state,
      Object.fromEntries(
        Object.keys(activeWatchlist ?? {}).map((id) => [id, state.activeWatchlist?.[id] ?? []]),
      ),
    ),
  CLEAR_WATCHLIST: (state) => ({ ...state, watchlist: [] }),
  CLEAR_ACTIVE_WATCHLIST: (state) => ({ ...state, activeWatchlist: {} }),
  CLEAR_WATCHLIST_ALL: forget,
  // A guest has none, and whoever signs in has others.
  GUEST_USER: forget,
  USER_LOGIN: forget,
  INCREASE_PINNACOVE_COUNTER_WATCHLIST: set('buyonPinnacoveCounterWatchlist'),
  RESET_WATCHLIST_STATE: () => initialState,
});
