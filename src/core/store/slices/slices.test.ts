import type { RootState, StoreAction } from '..';
import { store, userDetailsCallback } from '..';
import {
  clearMarket,
  clearPortfolio,
  clearWatchlistAll,
  doGuestLogin,
  doUserLogin,
  doUserLogout,
  increasePinnacoveCounterWatchlist,
  priceFormat,
  resetPortfolioState,
  resetWatchlistState,
  setCountryCode,
  setScreenerTabStockGroupsByCountry,
  updatePortfolio,
  updateWatchlist,
} from '../actions';

const after = (...actions: StoreAction[]): RootState => {
  for (const action of actions) store.dispatch(action);
  return store.getState();
};

const fii = { type: 'fii' as const, tableData: [{ superstarId: 1 }], chartsData: [] };

it.each<[what: string, actions: StoreAction[], expected: object]>([
  [
    'a guest without a token of the server has none',
    [doUserLogin('key'), doGuestLogin()],
    { user: { token: null, isLoggedIn: false, isGuestUser: true } },
  ],
  [
    'a guest signs in by the token of the server',
    [{ type: 'USER_DETAILS', payload: { appToken: 'guest', email: 'a@b.in' } }, doGuestLogin()],
    { user: { token: 'guest', appToken: null, email: '' } },
  ],
  [
    'user details cover fields of the same name',
    [doUserLogin('key'), { type: 'USER_DETAILS', payload: { isLoggedIn: false, UID: '7' } }],
    { user: { token: 'key', isLoggedIn: false, UID: '7' } },
  ],
  [
    'a reply without a cookie clears it',
    [
      { type: 'UPDATE_COOKIE', payload: { cookie: 'c' } },
      { type: 'UPDATE_COOKIE', payload: {} },
    ],
    { user: { cookie: '' } },
  ],
  [
    'missing lists of the dashboard are stored as empty',
    [{ type: 'DASHBOARD_COMBINED_USER_STUFFS', payload: { watchlist: [[1, 'A', 2]] } }],
    { user: { portfolio: [], watchlist: [[1, 'A', 2]], activeWatchlist: {}, portfolioPnL: {} } },
  ],
  [
    'the home screen tells which stocks are watched, and forgets no list that is known',
    [
      { type: 'SET_ACTIVE_WATCHLIST', payload: { 7: [2] } },
      { type: 'DASHBOARD_COMBINED_USER_STUFFS', payload: { activeWatchlist: { 7: [], 9: [] } } },
    ],
    { watchlist: { activeWatchlist: { 7: [2], 9: [] } } },
  ],
  [
    'one investor tab leaves the others alone',
    [
      { type: 'LOAD_ALL_SUPERSTAR', payload: { all: [{}, {}], popular: [{}] } },
      { type: 'LOAD_SELECTED_SUPERSTAR', payload: fii },
    ],
    {
      superstar: {
        allSuperstars: [{}, {}],
        superstars: { individual: [], popular: [{}], fii: fii.tableData },
        superstarsCharts: { individual: null, fii: [] },
      },
    },
  ],
  [
    'market cards of a failed load are empty',
    [{ type: 'LOAD_INDICES_CARDS', payload: {} }],
    { market: { indices: {}, niftySensex: [] } },
  ],
])('%s', (_, actions, expected) => {
  expect(after({ type: 'USER_LOGOUT' }, ...actions)).toMatchObject(expected);
});

const own: StoreAction[] = [
  { type: 'LOAD_INDICES_CARDS', payload: { niftySensexData: [{ name: 'NIFTY' }] } },
  doUserLogin('key'),
  setCountryCode('USA'),
  updateWatchlist([[1, 'A', 2]]),
  increasePinnacoveCounterWatchlist(2),
  updatePortfolio([[1, 'P']]),
  priceFormat('K'),
];

it('signs out the user but keeps country, market and counters', () => {
  after(...own, doUserLogout(), clearPortfolio(), clearWatchlistAll());
  store.dispatch(clearMarket());
  expect(store.getState()).toMatchObject({
    user: { token: null, isLoggedIn: false, isGuestUser: false },
    watchlist: { watchlist: [], buyonPinnacoveCounterWatchlist: 2 },
    portfolio: { portfolio: [], priceFormat: 'K' },
    market: { niftySensex: [{ name: 'NIFTY' }] },
    userPreferences: { countryCode: 'USA' },
  });
});

it.each([
  ['signs in', doUserLogin('other')],
  ['stays as a guest', doGuestLogin()],
])('leaves nothing of a user to who %s after him', (_, next) => {
  const market = { id: 2, groupType: 'index' };
  const left = after(
    ...own,
    { type: 'USER_DETAILS', payload: { fullName: 'Asha', isSuperUser: true } },
    { type: 'DASHBOARD_COMBINED_USER_STUFFS', payload: { portfolioPnL: { val: 5 } } },
    { type: 'LOAD_PORTFOLIO', payload: [[1, 'P']] },
    setScreenerTabStockGroupsByCountry({ IND: [{ id: 1, groupType: 'user' }, market] }),
    next,
  );
  expect(left).toMatchObject({
    watchlist: { watchlist: [], activeWatchlist: {} },
    portfolio: { portfolio: [], isKnown: false, priceFormat: 'K' },
    app: { screenerTabStockGroupsByCountry: { IND: [market] } },
    user: { fullName: '', isSuperUser: false },
  });
  expect(left.user.portfolioPnL).toBeUndefined();
});

it('resets lists with their counters and formats for another country', () => {
  expect(after(...own, resetPortfolioState(), resetWatchlistState())).toMatchObject({
    watchlist: { watchlist: [], buyonPinnacoveCounterWatchlist: 0 },
    portfolio: { portfolio: [], priceFormat: 'default' },
    user: { token: 'key' },
  });
});

it('stores a copy of the lists that callers go on changing', () => {
  const watchlist: [number, string][] = [[1, 'A']];
  after(updateWatchlist(watchlist));
  watchlist.push([2, 'B']);
  expect(store.getState().watchlist.watchlist).toEqual([[1, 'A']]);
});

it('runs what waits for the user details once these have loaded', () => {
  const callback = jest.fn();
  after({ type: 'USER_DETAILS', payload: {} });
  userDetailsCallback(callback);
  expect(callback).toHaveBeenCalledTimes(1);
});
