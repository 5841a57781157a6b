/*
 * Runs switchCountry against the real store and key-value storage, with only the restart replaced
 * by a mock. Each test starts in IND with one watchlist, switches, and then moves fake time past
 * the 500 ms that switchCountry waits. The store is checked at once, because its resets are
 * synchronous, while the callback, the global country settings and the restart are checked after
 * the wait.
 */
import { keyValue } from '@/platform/keyValue';
import { restartApp } from '@/platform/restart';
import { countryCurrencyConfig } from './country';
import { store } from './store';
import { setCountryCode, updateWatchlist } from './store/actions';
import { switchCountry } from './switchCountry';

// Jest hoists this above the imports, so switchCountry already gets the mock.
jest.mock('@/platform/restart', () => ({ restartApp: jest.fn() }));

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  // The store is shared by all tests, so the country must return to IND; otherwise a switch to USA
  // could end early as no change.
  store.dispatch(setCountryCode('IND'));
  store.dispatch(updateWatchlist([[1, 'Banks', 3]]));
});
afterEach(() => jest.useRealTimers());

it('forgets the old country and goes on with what the user wanted', async () => {
  // The IPO key is the control: it must survive the switch.
  for (const key of ['recent_stock_search', 'recent_screeners', 'recent_ipo_search']) {
    await keyValue.setItem(key, '[1]');
  }
  const goOn = jest.fn();
  switchCountry('USA', goOn);
  expect(store.getState().userPreferences.countryCode).toBe('USA');
  expect(store.getState().watchlist.watchlist).toEqual([]);
  expect(goOn).not.toHaveBeenCalled();
  // The async variant also lets promises settle, which the restart needs because it awaits
  // persistor.flush().
  await jest.advanceTimersByTimeAsync(500);
  expect(goOn).toHaveBeenCalledTimes(1);
  expect(countryCurrencyConfig.countryCode).toBe('USA');
  expect(restartApp).not.toHaveBeenCalled();
  expect(await keyValue.getItem('recent_stock_search')).toBeNull();
  expect(await keyValue.getItem('recent_screeners')).toBeNull();
  expect(await keyValue.getItem('recent_ipo_search')).toBe('[1]');
});

it('shows no amount of the old country under the currency of the new one', () => {
  store.dispatch({ type: 'USER_DASHBOARD', payload: { portfolioOverview: { value: 5 } } });
  store.dispatch({
    type: 'DASHBOARD_COMBINED_USER_STUFFS',
    payload: { portfolio: [[1, 'P']], portfolioPnL: { val: 5 } },
  });
  // Listeners run after each dispatch, but only the last one sets USA, so exactly one snapshot is
  // expected. Setting the country earlier would add snapshots that still hold old amounts.
  const seen: object[] = [];
  const end = store.subscribe(() => {
    const { user, watchlist, userPreferences } = store.getState();
    if (userPreferences.countryCode === 'USA') {
      seen.push([user.dashboard, user.portfolio, user.portfolioPnL, watchlist.watchlist]);
    }
  });
  switchCountry('USA');
  end();
  expect(seen).toEqual([[{}, [], {}, []]]);
});

it('starts the app anew when nothing waits, once for the last choice', async () => {
  switchCountry('USA');
  // Clears the timer of the first choice, hence one restart.
  switchCountry('THA');
  await jest.advanceTimersByTimeAsync(600);
  expect(restartApp).toHaveBeenCalledTimes(1);
  expect(countryCurrencyConfig.countryCode).toBe('THA');
});

it('leaves everything for the current country', async () => {
  // Returns before any dispatch or timer, so the watchlist stays.
  switchCountry('IND');
  await jest.advanceTimersByTimeAsync(600);
  expect(store.getState().watchlist.watchlist).toHaveLength(1);
  expect(restartApp).not.toHaveBeenCalled();
});
