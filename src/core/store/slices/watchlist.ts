import { fieldSetter, sliceReducer } from '../sliceReducer';
import type { WatchlistState } from '../types';

const initialState: WatchlistState = {
  watchlist: [],
  activeWatchlist: {},
  buyonPinnacoveCounterWatchlist: 0,
};

const set = fieldSetter<WatchlistState>();
const forget = (state: WatchlistState): WatchlistState => ({
  ...state,
  watchlist: [],
  activeWatchlist: {},
});

export const watchlistReducer = sliceReducer(initialState, {
  LOAD_WATCHLIST: set('watchlist'),
  UPDATE_WATCHLIST: set('watchlist'),
  SET_ACTIVE_WATCHLIST: set('activeWatchlist'),
  SET_ACTIVE_WATCHLIST_BY_STOCK_ID: set('activeWatchlist'),
  // Tells which stocks are watched. In which lists is known where somebody has asked.
  DASHBOARD_COMBINED_USER_STUFFS: (state, { activeWatchlist }) => ({
    ...state,
    activeWatchlist: Object.fromEntries(
      Object.keys(activeWatchlist ?? {}).map((id) => [id, state.activeWatchlist?.[id] ?? []]),
    ),
  }),
  CLEAR_WATCHLIST: (state) => ({ ...state, watchlist: [] }),
  CLEAR_ACTIVE_WATCHLIST: (state) => ({ ...state, activeWatchlist: {} }),
  CLEAR_WATCHLIST_ALL: forget,
  // A guest has none, and whoever signs in next has others.
  GUEST_USER: forget,
  INCREASE_PINNACOVE_COUNTER_WATCHLIST: set('buyonPinnacoveCounterWatchlist'),
  RESET_WATCHLIST_STATE: () => initialState,
});
