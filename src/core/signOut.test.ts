/*
 * Drives the real store through sign-ins and sign-outs and checks what is left of the user in
 * storage, cookies and crash log. Cookies and HTTP are mocks. The first two tests call `signOut`;
 * the table dispatches single actions instead, which reach the subscription that `signOut.ts`
 * makes on import. All share one store, so each test dispatches the sign-in state it starts from.
 */
import { clearCookies } from '@/platform/cookies';
import { crashLog } from '@/platform/crash';
import { sendHttp } from '@/platform/http';
import { keyValue } from '@/platform/keyValue';
import { setCrashlyticsLog, setFirebaseAnalyticsScreenView } from './analytics';
import { RecentPicks } from './RecentPicks';
import { getUserDetails } from './services/user';
import { signOut } from './signOut';
import { persistor, store } from './store';
import {
  doGuestLogin,
  doUserLogin,
  doUserLogout,
  setCountryCode,
  setScreenerTabStockGroupsByCountry,
  updatePortfolio,
} from './store/actions';

jest.mock('@/platform/cookies', () => ({ clearCookies: jest.fn() }));
jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));
afterEach(() => jest.restoreAllMocks());

it('forgets the user for good and keeps the country, however slow the storage is', async () => {
  store.dispatch(setCountryCode('USA'));
  store.dispatch(doUserLogin('key'));
  store.dispatch(updatePortfolio([[1, 'Mine']]));
  store.dispatch(setScreenerTabStockGroupsByCountry({ USA: [{ id: 1, name: 'Mine' }] }));
  await keyValue.setItem('recent_stock_search', '[1]');
  await persistor.flush();

  // Taken before the spy replaces it: read inside the mock, `keyValue.multiRemove` would be the
  // mock and call itself without end.
  const { multiRemove } = keyValue;
  jest.spyOn(keyValue, 'multiRemove').mockImplementation(async (keys) => {
    await new Promise((resolve) => setTimeout(resolve, 50));
    await multiRemove(keys);
  });
  void signOut();
  // The 100 ms outlast the removal's 50. Had `signOut` dispatched without waiting for
  // `clearAsync`, the store could save first and lose that record to the late removal.
  await new Promise((resolve) => setTimeout(resolve, 100));
  await persistor.flush();

  // redux-persist keeps one record in which each slice is JSON text of its own, hence the second
  // parse below.
  const saved = JSON.parse((await keyValue.getItem('solvantra')) ?? '{}');
  expect(JSON.parse(saved.userPreferences)).toMatchObject({ countryCode: 'USA' });
  expect(JSON.parse(saved.user)).toMatchObject({ token: null, isLoggedIn: false });
  expect(JSON.parse(saved.portfolio)).toMatchObject({ portfolio: [] });
  expect(JSON.parse(saved.app)).toHaveProperty('screenerTabStockGroupsByCountry', {});
  expect(await keyValue.getItem('recent_stock_search')).toBeNull();
  expect(clearCookies).toHaveBeenCalled();
});

it('leaves nothing of the user in the crash log, not even by a late reply', async () => {
  const told: Record<string, string> = {};
  jest.spyOn(crashLog, 'setUser').mockImplementation((id) => {
    told.user = id;
  });
  jest.spyOn(crashLog, 'setAttribute').mockImplementation((name, value) => {
    told[name] = value;
  });
  const reply = { head: { status: 0 }, body: { userInfo: { UID: 7 } } };
  jest.mocked(sendHttp).mockResolvedValue({
    status: 200,
    header: () => null,
    text: async () => JSON.stringify(reply),
    json: async () => reply,
  });
  const ask = async () => {
    getUserDetails('http://localhost:4700/mapp/v1/', 'app', 'key');
    await new Promise(setImmediate);
  };
  store.dispatch(doUserLogin('key'));
  await ask();
  setFirebaseAnalyticsScreenView('Stocks', { stockId: 7 });
  setCrashlyticsLog('note', { stock_id: 7 });
  expect(Object.values(told)).toEqual(['7', '7', 'stocks', '{"stockId":7}', '{"stock_id":7}']);

  await signOut();
  // Asks with the token of the user who has left, as a reply would that comes too late.
  await ask();
  expect(new Set(Object.values(told))).toEqual(new Set(['']));
});

// Each row gives the action before, the action under test and how often cookies and crash user are
// cleared. A guest who signs in gives 0, since `hasLeft` needs a user who is not signed in now.
it.each([
  ['an expired sign-in makes a guest of its user', doUserLogin('key'), doGuestLogin(), 1],
  ['an expired sign-in leads out of the app', doUserLogin('key'), doUserLogout(), 1],
  ['a guest goes to sign in', doGuestLogin(), doUserLogout(), 1],
  ['a guest has signed in', doGuestLogin(), doUserLogin('key'), 0],
])('clears what the phone keeps of people when %s', async (_, before, after, times) => {
  store.dispatch(before);
  await keyValue.setItem('recent_ipo_search', '[{"ipo_id":7}]');
  const recent = new RecentPicks('recent_ipo_search', () => {});
  await recent.load();
  jest.mocked(clearCookies).mockClear();
  const setUser = jest.spyOn(crashLog, 'setUser').mockClear();
  store.dispatch(after);
  expect(clearCookies).toHaveBeenCalledTimes(times);
  expect(setUser).toHaveBeenCalledTimes(times);

  // What a guest has looked for stays his.
  const left = before.type === 'GUEST_USER' ? [{ ipo_id: 7 }] : [];
  expect(recent.shown).toEqual(left);
  // The list in memory has to be right as soon as the dispatch returns; the stored one follows
  // later, as nobody awaits `clearRecentItems`.
  await new Promise(setImmediate);
  expect(JSON.parse((await keyValue.getItem('recent_ipo_search')) ?? '[]')).toEqual(left);
});
