import { clearAsync } from './storage';
import { store } from './store';
import {
  clearMarket,
  clearPortfolio,
  clearWatchlistAll,
  doUserLogout,
  setScreenerTabStockGroupsByCountry,
} from './store/actions';

/**
 * Forgets the user and what is his, not the country and the look. The storage comes first: it holds
 * the saved store too, and what the store saves after these actions must stay.
 */
export async function signOut(): Promise<void> {
  await clearAsync();
  store.dispatch(doUserLogout());
  store.dispatch(clearPortfolio());
  store.dispatch(clearWatchlistAll());
  store.dispatch(clearMarket());
  // The universes chosen for screeners may be portfolios and watchlists of his.
  store.dispatch(setScreenerTabStockGroupsByCountry({}));
}
