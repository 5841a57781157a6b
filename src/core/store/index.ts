import { applyMiddleware, combineReducers, legacy_createStore as createStore } from 'redux';
import { type PersistConfig, persistReducer, persistStore } from 'redux-persist';
import { type ThunkDispatch, thunk } from 'redux-thunk';
import { preferencesPersistence, rootPersistence } from './persistence';
import type { SliceReducer } from './sliceReducer';
import { appReducer } from './slices/app';
import { marketReducer } from './slices/market';
import { portfolioReducer } from './slices/portfolio';
import { superstarReducer } from './slices/superstar';
import { userReducer } from './slices/user';
import { userPreferencesReducer } from './slices/userPreferences';
import { watchlistReducer } from './slices/watchlist';
import type { RootState, StoreAction } from './types';

export type * from './types';
export { SVUserInfo, userDetailsCallback } from './userInfo';

export type AppDispatch = ThunkDispatch<RootState, undefined, StoreAction>;

/** What an action creator returns that dispatches later. */
export type AppThunk<R = void> = (dispatch: AppDispatch, getState: () => RootState) => R;

// The library's type adds its own bookkeeping field to the state, which nobody here reads.
const persisted = persistReducer as unknown as <S>(
  config: PersistConfig<S>,
  reducer: SliceReducer<S>,
) => SliceReducer<S>;

const rootReducer: SliceReducer<RootState> = combineReducers({
  app: appReducer,
  user: userReducer,
  watchlist: watchlistReducer,
  portfolio: portfolioReducer,
  superstar: superstarReducer,
  market: marketReducer,
  userPreferences: persisted(preferencesPersistence, userPreferencesReducer),
});

export const store = createStore(
  persisted(rootPersistence, rootReducer),
  applyMiddleware<AppDispatch>(thunk),
);

let markRestored: () => void;

/**
 * Settled when the saved state is back. What is dispatched at start must wait for it, or the saved
 * state would cover it.
 */
export const restored = new Promise<void>((resolve) => {
  markRestored = resolve;
});

export const persistor = persistStore(store, null, () => markRestored());
