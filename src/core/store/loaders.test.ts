/*
 * Runs the loaders against the real store and services, with `sendHttp` alone replaced. Most tests
 * follow one pattern: set a reply, dispatch a loader, change the store while the request is under
 * way, then await `answered` and look at the state. That works because the code after a dispatch
 * runs before the reply's promise is handled. What is checked is mainly which late, failed or
 * outdated answers are kept out, and how the others are merged with the user's own changes.
 */
import { sendHttp } from '@/platform/http';
import { store } from '.';
import { doGuestLogin, doUserLogin, updatePortfolio, updateWatchlist } from './actions';
import {
  getActiveWatchlist,
  getActiveWatchlistByStockId,
  getCachedValueFromStore,
  loadDashboardCombinedUserStuffs,
  loadIndicesCards,
  loadPortfolio,
  loadUserDashboard,
  loadUserDetails,
  loadWatchlist,
} from './loaders';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));

const BASE = 'https://api.example.com/mapp/v1/';

/**
 * Sets the reply for the calls of `sendHttp` from now on, whatever their address; a promise handed
 * out earlier keeps its own reply. HTTP says 200 even for a failure, which shows in `head.status`
 * alone: 0 is success.
 */
function answer(status: number, body: object = {}): void {
  const reply = { head: { status, statusDescription: 'text' }, body };
  jest.mocked(sendHttp).mockResolvedValue({
    status: 200,
    // The date lies far ahead, as `getCachedValueFromStore` uses a stored cache only while its
    // `expires` is later than now.
    header: (name) => (name.toLowerCase() === 'expires' ? 'Fri, 01 Jan 2100 00:00:00 GMT' : null),
    text: async () => JSON.stringify(reply),
    json: async () => reply,
  });
}

/** The answer has come, and what it sets off is done. */
const answered = () => new Promise(setImmediate);

// The store outlives each test, and some end with another user or a guest. The token set here must
// be the one given to the loaders, or `whileSameAsker` would drop their answers.
beforeEach(() => {
  store.dispatch({ type: 'USER_LOGOUT' });
  store.dispatch(doUserLogin('user'));
  store.dispatch(updatePortfolio([[1, 'Own']]));
  store.dispatch(updateWatchlist([[2, 'Mine', 3]]));
  store.dispatch({ type: 'SET_ACTIVE_WATCHLIST', payload: { 11: [2] } });
});

it('keeps the lists of the user when a request fails', async () => {
  const callback = jest.fn();
  const before = store.getState();
  answer(500);
  store.dispatch(loadPortfolio(BASE, 'app', 'user'));
  store.dispatch(loadWatchlist(BASE, 'app', 'user'));
  store.dispatch(getActiveWatchlist(BASE, 'app', 'user'));
  store.dispatch(loadDashboardCombinedUserStuffs(BASE, 'app', 'user'));
  store.dispatch(loadUserDetails(BASE, 'app', 'user'));
  store.dispatch(getActiveWatchlistByStockId(BASE, 'app', 'user', 11, { 11: [2] }, callback));
  store.dispatch(loadUserDashboard(BASE, 'app', 'user', callback));
  await answered();
  expect(store.getState()).toEqual(before);
  // Both callbacks still run, so that a waiting screen can go on: the first is told of the failure
  // by `true`, the second gets no argument.
  expect(callback.mock.calls).toEqual([[{ 11: [2] }, 11, true], []]);
});

it('stores which watchlists hold a stock, and forgets a stock that is in none', async () => {
  const callback = jest.fn();
  const load = async (body: object) => {
    answer(0, body);
    const { activeWatchlist } = store.getState().watchlist;
    store.dispatch(getActiveWatchlistByStockId(BASE, 'app', 'user', 12, activeWatchlist, callback));
    await answered();
    return store.getState().watchlist;
  };
  const watchlists = [[2, 'Mine', 4]];
  expect(await load({ watchlists, activeInWatchlist: [2] })).toMatchObject({
    watchlist: watchlists,
    activeWatchlist: { 11: [2], 12: [2] },
  });
  // Without `activeInWatchlist` no list holds stock 12, so its entry is deleted, not left as an
  // empty list.
  expect((await load({ watchlists })).activeWatchlist).toEqual({ 11: [2] });
  expect(callback.mock.calls).toEqual([
    [{ 11: [2], 12: [2] }, 12],
    [{ 11: [2] }, 12],
  ]);
});

it('does not undo what the user has changed since it asked', async () => {
  const mark = (activeWatchlist: object) =>
    store.dispatch({ type: 'SET_ACTIVE_WATCHLIST', payload: activeWatchlist } as never);
  mark({ 11: [2] });
  answer(0, { watchlists: [], activeInWatchlist: [2, 5] });
  store.dispatch(getActiveWatchlistByStockId(BASE, 'app', 'user', 11, { 11: [2] }));
  mark({ 11: [2, 3], 12: [4] });
  mark({ 11: [3], 12: [4] });
  await answered();
  const known = store.getState().watchlist.activeWatchlist;
  // The answer says [2, 5]. Since the request the user has added 3 and removed 2, which leaves 5
  // from the answer and 3 from him. Stock 12 was not asked about and keeps its entry.
  expect(known).toEqual({ 11: [5, 3], 12: [4] });
  // Whoever follows the map sees no change where there is none.
  answer(0, { watchlists: [], activeInWatchlist: [3, 5] });
  store.dispatch(getActiveWatchlistByStockId(BASE, 'app', 'user', 11));
  await answered();
  // `toBe` asks for the same object: [3, 5] names the same lists as [5, 3], so the map must not be
  // replaced.
  expect(store.getState().watchlist.activeWatchlist).toBe(known);

  answer(0, { stock_id_List: [11, 12, 13] });
  for (const load of [getActiveWatchlist, loadDashboardCombinedUserStuffs]) {
    mark({ 11: [2], 12: [4] });
    store.dispatch(load(BASE, 'app', 'user'));
    mark({ 11: [2], 14: [4] });
    await answered();
    // Stock 11 is still held and keeps its lists. 12 was known when asked and is gone now, so the
    // user has removed it. 13 is news from the server, which does not say in which lists it is,
    // hence the empty one. 14 was added after the request.
    expect(store.getState().watchlist.activeWatchlist).toEqual({ 11: [2], 13: [], 14: [4] });
  }
});

it('takes the portfolios of the home screen for all there are, unless one was made since', async () => {
  answer(0, { portfolioList: [[5, 'Hers']] });
  const load = () => store.dispatch(loadDashboardCombinedUserStuffs(BASE, 'app', 'user'));
  load();
  store.dispatch(updatePortfolio([[6, 'New']]));
  await answered();
  // The edit came after `edits` was read, so the portfolios of the answer are left out and the
  // list does not yet count as known.
  expect(store.getState().portfolio).toMatchObject({ portfolio: [[6, 'New']], isKnown: false });
  load();
  await answered();
  expect(store.getState().portfolio).toMatchObject({ portfolio: [[5, 'Hers']], isKnown: true });
});

it('asks again for portfolios that the user has changed since', async () => {
  answer(0, { portfolioList: [[5, 'Deleted']] });
  store.dispatch(loadPortfolio(BASE, 'app', 'user'));
  store.dispatch(updatePortfolio([]));
  answer(0, { portfolioList: [] });
  await answered();
  // The first answer is dropped because `edits` has moved on, and `loadPortfolio` dispatches
  // itself again. The second finds no further edit and is stored.
  expect(store.getState().portfolio).toMatchObject({ portfolio: [], isKnown: true });
});

it('keeps the newest lists, in whichever order the answers come', async () => {
  const load = () => store.dispatch(loadDashboardCombinedUserStuffs(BASE, 'app', 'user'));
  answer(0, { watchlists: [[1, 'Old']] });
  const late = await sendHttp(BASE, {} as never);
  const { promise, resolve } = Promise.withResolvers<typeof late>();
  // Holds back the reply to the next call only; the second load gets the default one. When `late`
  // arrives, its `turn` is behind `listsAsked` and it is ignored.
  jest.mocked(sendHttp).mockReturnValueOnce(promise);
  load();
  answer(0, { watchlists: [[1, 'New']] });
  load();
  await answered();
  resolve(late);
  await answered();
  expect(store.getState().user.watchlist).toEqual([[1, 'New']]);
});

it('learns where a stock is watched, although the list of all watched stocks came first', async () => {
  answer(0, { watchlists: [], activeInWatchlist: [2] });
  store.dispatch(getActiveWatchlistByStockId(BASE, 'app', 'user', 12));
  // An empty list means watched, but not where. It must not pass for a change by the user that
  // outweighs the answer.
  store.dispatch({ type: 'SET_ACTIVE_WATCHLIST', payload: { 11: [2], 12: [] } });
  await answered();
  expect(store.getState().watchlist.activeWatchlist).toEqual({ 11: [2], 12: [2] });
});

it('keeps the market quotes of an earlier load when a new one fails', async () => {
  const callback = jest.fn();
  store.dispatch({ type: 'LOAD_INDICES_CARDS', payload: { niftySensexData: [{ pk: 1 }] } });
  answer(1);
  store.dispatch(loadIndicesCards(BASE, 'app', 'user', 'indicesdata/v3', callback));
  await answered();
  expect(callback).toHaveBeenLastCalledWith({});
  expect(store.getState().market.niftySensex).toEqual([{ pk: 1 }]);
});

it('asks the server for a cached value only when the stored ones have run out', async () => {
  store.dispatch({ type: 'UPDATE_FIREBASE_SETTINGS', payload: { version: { baseUrl: BASE } } });
  const callback = jest.fn();
  const look = async () => {
    getCachedValueFromStore('fnoSupportedStocks', callback);
    await answered();
    return callback.mock.lastCall?.[0];
  };
  const data = { fnoSupportedStocks: { 7: 'page' } };

  answer(1);
  // A failed reload gives a cache without `data`, which is handed over whole and not as undefined.
  expect(await look()).toEqual({});
  answer(0, { cachedServerData: { data, codeVersion: 'V1' } });
  expect(await look()).toEqual({ 7: 'page' });
  jest.mocked(sendHttp).mockClear();
  expect(await look()).toEqual({ 7: 'page' });
  expect(sendHttp).not.toHaveBeenCalled();
  getCachedValueFromStore('', callback);
  expect(callback).toHaveBeenLastCalledWith(null);
});

it('hands over a cached value whoever is signed in by then, and stores it for who asked', async () => {
  store.dispatch({ type: 'UPDATE_FIREBASE_SETTINGS', payload: { version: { baseUrl: BASE } } });
  store.dispatch({ type: 'UPDATE_SERVER_CACHE_DATA', payload: {} });
  const callback = jest.fn();
  answer(0, { cachedServerData: { data: { fnoSupportedStocks: { 7: 'page' } } } });
  getCachedValueFromStore('fnoSupportedStocks', callback);
  // The value is handed over outside `whileSameAsker` and saved inside it, so the new user stops
  // only the saving.
  store.dispatch(doUserLogin('another'));
  await answered();
  expect(callback.mock.calls).toEqual([[{ 7: 'page' }]]);
  expect(store.getState().app.cachedServerData).toEqual({});
});

it('stores nothing for a user who has signed out meanwhile', async () => {
  const callback = jest.fn();
  answer(0, { userInfo: { fullName: 'Asha' }, portfolioList: [[5, 'Hers']], watchlists: [] });
  store.dispatch(loadUserDetails(BASE, 'app', 'user'));
  store.dispatch(loadUserDashboard(BASE, 'app', 'user', callback));
  store.dispatch(loadPortfolio(BASE, 'app', 'user'));
  store.dispatch(doGuestLogin());
  // Taken after the change to a guest, so that a difference could only come from the late answers.
  const before = store.getState();
  await answered();
  expect(store.getState()).toEqual(before);
  expect(callback).not.toHaveBeenCalled();
});
