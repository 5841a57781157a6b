import { clearCookies } from '@/platform/cookies';
import { forgetCrashUser } from './analytics';
import type { Token } from './request/types';
import { clearAsync, clearRecentItems } from './storage';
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
 *
 * An answer that ends the sign-in of a certain user names his token: who has signed in since stays.
 */
export async function signOut(userToken?: Token): Promise<void> {
  const { isLoggedIn, token } = store.getState().user;
  if (userToken && isLoggedIn && token !== userToken) return;
  await clearAsync();
  store.dispatch(doUserLogout());
  store.dispatch(clearPortfolio());
  store.dispatch(clearWatchlistAll());
  store.dispatch(clearMarket());
  // The universes chosen for screeners may be portfolios and watchlists of his.
  store.dispatch(setScreenerTabStockGroupsByCountry({}));
}

let last = store.getState().user;

// People also leave without a sign-out: the server may let their sign-in expire.
store.subscribe(() => {
  const { isLoggedIn, isGuestUser } = last;
  const { user } = store.getState();
  last = user;
  const hasLeft = !user.isLoggedIn && (isLoggedIn || (isGuestUser && !user.isGuestUser));
  if (!hasLeft) return;
  // Replies that come from now on are late, and clear the cookies again.
  void clearCookies();
  forgetCrashUser();
  // What a guest has looked for stays his when he signs in.
  if (isLoggedIn) void clearRecentItems();
});
