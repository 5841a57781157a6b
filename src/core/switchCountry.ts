import { restartApp } from '@/platform/restart';
import { RECENT_SCREENERS, RECENT_STOCK_SEARCH } from './constants';
import { setGlobalCountryConfig } from './country';
import { resetSuperstarState } from './services/superstar';
import { persistor, store } from './store';
import {
  resetMarketState,
  resetPortfolioState,
  resetUserDashboard,
  resetUserLists,
  resetWatchlistState,
  setCountryCode,
  setScreenerTabStockGroups,
} from './store/actions';
import { removeRecentStockSearch } from './utils';

const SETTLE_MS = 500;

let pending: ReturnType<typeof setTimeout> | undefined;

/**
 * Takes the app to another country and forgets what belongs to the old one. Then `onSwitched` goes
 * on in the new country; without it the app starts anew. The current country changes nothing.
 */
export function switchCountry(code: string, onSwitched?: () => void): void {
  if (code === store.getState().userPreferences.countryCode) return;
  // The country comes last: what follows it then finds nothing of the old one.
  for (const action of [
    resetUserDashboard(),
    resetUserLists(),
    resetMarketState(),
    resetPortfolioState(),
    resetWatchlistState(),
    resetSuperstarState(),
    setScreenerTabStockGroups([]),
    setCountryCode(code),
  ]) {
    store.dispatch(action);
  }
  void removeRecentStockSearch(RECENT_STOCK_SEARCH);
  void removeRecentStockSearch(RECENT_SCREENERS);
  // A second choice within that time replaces the first. The sheet may be gone by then.
  clearTimeout(pending);
  pending = setTimeout(async () => {
    setGlobalCountryConfig();
    if (onSwitched) {
      onSwitched();
      return;
    }
    await persistor.flush();
    restartApp();
  }, SETTLE_MS);
}
