import { METHOD_POST_HOSTNAME } from '@/core/constants';
import { store } from '@/core/store';
import { doUserLogin, setActiveStockCountry } from '@/core/store/actions';
import { clearCookies } from '@/platform/cookies';
import { sendHttp } from '@/platform/http';
import { signInWithFacebook } from '@/platform/signIn';
import { getStockAlert } from './alerts';
import {
  addNewPortfolio,
  createNewWatchlist,
  getPortfolioListApi,
  getWatchlistApi,
  pushPopStockFromWatchlist,
} from './lists';
import { getStocksCardData, getTrendingNews, mapStocksData } from './market';
import { getSuperstarStockHoldingGlobal, loadSuperstar } from './superstar';
import {
  doFacebookLogin,
  doLoginApi,
  doLogoutApi,
  doSignUpOtpVerification,
  getDashboardCombinedUserStuffs,
  getServerCacheData,
  getUserDetails,
  sendOTPLogin,
  validateOTPLogin,
} from './user';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));
jest.mock('@/platform/cookies', () => ({ clearCookies: jest.fn() }));
jest.mock('@/platform/signIn', () => ({ signInWithFacebook: jest.fn() }));

const BASE = `${METHOD_POST_HOSTNAME}/mapp/v1/`;
const ACCESS = [BASE, 'app', 'user'] as const;

beforeEach(() => jest.mocked(sendHttp).mockReset());

function answer(body: unknown, head: object = {}, headers: Record<string, string> = {}): void {
  jest.mocked(sendHttp).mockResolvedValueOnce({
    status: 200,
    header: (name) => headers[name] ?? null,
    text: async () => '',
    json: async () => ({ head: { status: 0, ...head }, body }),
  });
}

const refuse = () => answer({}, { status: 1, statusDescription: 'No' });
const fail = () => jest.mocked(sendHttp).mockRejectedValueOnce(new Error('No connection'));

/** What the service hands its callback. */
async function outcome(call: (callback: (...result: unknown[]) => void) => void) {
  const callback = jest.fn();
  call(callback);
  await new Promise(setImmediate);
  expect(callback.mock.calls.length).toBeLessThan(2);
  return callback.mock.calls[0];
}

/** Path and fields of the last request. */
function sent() {
  const [url, options] = jest.mocked(sendHttp).mock.lastCall ?? [];
  return [url?.replace(/^.*?\/mapp\/v1\//, ''), options?.body && JSON.parse(options.body)];
}

describe('a failed load differs from an empty list', () => {
  test.each<[string, (callback: (...result: unknown[]) => void) => void, unknown[], unknown[]]>([
    ['portfolios', (done) => getPortfolioListApi(...ACCESS, done), [[]], [[], true]],
    ['watchlists', (done) => getWatchlistApi(...ACCESS, 7, done), [[], []], [[], [], true]],
    ['news', (done) => getTrendingNews(...ACCESS, 1, 1, null, done), [{}], [{}, true]],
  ])('%s', async (_, call, empty, failed) => {
    answer({});
    expect(await outcome(call)).toEqual(empty);
    refuse();
    expect(await outcome(call)).toEqual(failed);
    fail();
    expect(await outcome(call)).toEqual(failed);
  });

  test('what is no list counts as a failure, for it would be kept', async () => {
    answer({ portfolioList: { x: ['bad'] } });
    expect(await outcome((done) => getPortfolioListApi(...ACCESS, done))).toEqual([[], true]);
    answer({ watchlists: 'none' });
    expect(await outcome((done) => getWatchlistApi(...ACCESS, 7, done))).toEqual([[], [], true]);
    answer({ watchlists: 'none' });
    const all = await outcome((done) => getDashboardCombinedUserStuffs(...ACCESS, done));
    expect(all).toEqual([expect.anything(), true]);
  });

  test('the combined lists', async () => {
    answer({ stock_id_List: [101, 202], portfolioList: [[1, 'Mine']] });
    const call = (done: (...result: unknown[]) => void) =>
      getDashboardCombinedUserStuffs(...ACCESS, done);
    const lists = { portfolio: [], watchlist: [], activeWatchlist: {} };
    expect(await outcome(call)).toEqual([
      {
        ...lists,
        portfolio: [[1, 'Mine']],
        activeWatchlist: { 101: [], 202: [] },
        portfolioPnL: {},
      },
    ]);
    refuse();
    expect(await outcome(call)).toEqual([lists, true]);
  });
});

test('without a base URL nothing is sent and nothing comes back', async () => {
  expect(await outcome((done) => getPortfolioListApi('', 'app', 'user', done))).toBeUndefined();
  expect(await outcome((done) => sendOTPLogin(null, 'app', 'a@b.in', done))).toBeUndefined();
  expect(sendHttp).not.toHaveBeenCalled();
});

test('changes of the lists tell what the server said', async () => {
  answer({ portfolioId: 3, portfolioName: 'New' });
  const add = (done: (...result: unknown[]) => void) =>
    addNewPortfolio(...ACCESS, 'New', '', null, {}, done);
  expect(await outcome(add)).toEqual([true, { portfolioId: 3, portfolioName: 'New' }]);
  expect(sent()).toEqual([
    'portfolio/add/',
    { name: 'New', description: '', autoAdjustBonus: null },
  ]);
  refuse();
  expect(await outcome(add)).toEqual([false, 'No']);

  answer({}, { statusDescription: 'Removed' });
  const pop = await outcome((done) => pushPopStockFromWatchlist(...ACCESS, 5, 7, '', done));
  expect(pop).toEqual([true, 0, 'Removed']);
  expect(sent()).toEqual(['watchlist/pop/', { watchlistId: 5, stock_id: 7 }]);
  fail();
  const created = await outcome((done) => createNewWatchlist(...ACCESS, 'New', '', done));
  expect(created).toEqual([-1, 'failed', undefined]);
});

test('a sign-out has succeeded also when the server knows of an earlier one', async () => {
  const signOut = (done: (...result: unknown[]) => void) => doLogoutApi(...ACCESS, done);
  answer({}, { status: 100 });
  expect(await outcome(signOut)).toEqual([expect.objectContaining({ head: { status: 100 } })]);
  refuse();
  expect(await outcome(signOut)).toEqual([null]);
});

describe('signing in', () => {
  test('the check of a sign-up answers once, whatever happens', async () => {
    const check = (done: (...result: unknown[]) => void) =>
      doSignUpOtpVerification(BASE, 'app', 'a@b.in', 123456, done);
    answer({ key: 'token' });
    expect(await outcome(check)).toEqual([{ key: 'token' }]);
    expect(sent()).toEqual(['signup-validate-otp/', { email: 'a@b.in', otp: '123456' }]);
    answer({ otp_response: 'Wrong code' }, { status: 1 });
    expect(await outcome(check)).toEqual([{ otp_response: 'Wrong code' }]);
    fail();
    expect(await outcome(check)).toEqual([false, 'No connection']);
  });

  test('a refused one-time code comes with the reason', async () => {
    refuse();
    const result = await outcome((done) => validateOTPLogin(BASE, 'app', 'a@b.in', '1', done));
    expect(result).toEqual([false, 'No']);
  });

  test('only a token of the provider reaches the server, and a missing one is told', async () => {
    jest.mocked(signInWithFacebook).mockResolvedValueOnce(null);
    const onToken = jest.fn();
    expect(await outcome((done) => doFacebookLogin(BASE, 'app', onToken, done))).toEqual(['']);
    jest.mocked(signInWithFacebook).mockResolvedValueOnce({ accessToken: '' });
    const empty = await outcome((done) => doFacebookLogin(BASE, 'app', done, onToken));
    expect(empty).toEqual([undefined]);
    expect(sendHttp).not.toHaveBeenCalled();
    jest.mocked(signInWithFacebook).mockResolvedValueOnce({ accessToken: 'theirs' });
    answer({ key: 'ours' });
    expect(await outcome((done) => doFacebookLogin(BASE, 'app', done, onToken))).toEqual(['ours']);
    expect(sent()).toEqual(['auth/facebook/', { access_token: 'theirs' }]);
  });

  test('an answer that comes after that of a newer sign-in counts as refused', async () => {
    const [first, second] = [jest.fn(), jest.fn()];
    jest.mocked(clearCookies).mockClear();
    answer({ key: 'first' });
    doLoginApi(BASE, 'app', 'a@b.in', 'secret', first);
    answer({ key: 'second' });
    await outcome((done) =>
      validateOTPLogin(BASE, 'app', 'c@d.in', '1', second.mockImplementation(done)),
    );
    expect(first.mock.calls).toEqual([[null]]);
    expect(second.mock.calls).toEqual([[{ key: 'second' }]]);
    expect(clearCookies).toHaveBeenCalledTimes(1);
  });

  test('an expired sign-in opens the login and names its status', async () => {
    const showLogin = jest.fn();
    store.dispatch(doUserLogin('user'));
    answer({}, { status: 100 });
    const result = await outcome((done) => getUserDetails(...ACCESS, done, { showLogin }));
    expect(result).toEqual([{}, 100]);
    expect(showLogin).toHaveBeenCalled();
  });
});

test('the server cache holds until the reply expires, and follows the country of the stock', async () => {
  store.dispatch(setActiveStockCountry('USA'));
  const load = (done: (...result: unknown[]) => void) => getServerCacheData(...ACCESS, done);
  const body = { cachedServerData: { codeVersion: 'V1', data: {} } };
  answer(body, {}, { expires: 'Wed, 21 Oct 2026 07:28:00 GMT' });
  expect(await outcome(load)).toEqual([{ ...body.cachedServerData, expires: 1792567680000 }, 0]);
  const [url, options] = jest.mocked(sendHttp).mock.lastCall!;
  expect(url).toMatch(/\/USA\/mapp\/v1\/server-cache-values\/$/);
  expect(options).toMatchObject({ method: 'GET', headers: { KEY: 'user', countryCode: 'USA' } });
  answer(body);
  expect(await outcome(load)).toEqual([{ ...body.cachedServerData, expires: null }, 0]);
  refuse();
  expect(await outcome(load)).toEqual([{}, 1]);
  answer(null);
  expect(await outcome(load)).toEqual([{}, null]);
  store.dispatch(setActiveStockCountry(null));
});

describe('market cards', () => {
  const card = (groupName: string, screenId: number) => ({
    groupName,
    screen: { screenId },
    tableHeaders: [{ unique_name: 'stock_id' }, { unique_name: '', name: 'Price' }],
    tableData: [[7, 101.5, 'surplus'], null],
  });
  const load = (done: (...result: unknown[]) => void) =>
    getStocksCardData(...ACCESS, 'indicesdata/v3', done);

  test('a row holds one screener, the broad indices first and no gap', async () => {
    const screenerCards = {
      NIFTY50: [card('NIFTY50', 1), card('NIFTY50', 2)],
      Mine: [card('Mine', 1)],
      NIFTY500: [card('NIFTY500', 1), card('NIFTY500', 2), card('NIFTY500', 3)],
      BSE200: [null, card('BSE200', 2)],
    };
    answer({ screenerCards });
    const [{ indicesData, niftySensexData }] = (await outcome(load)) as [
      { indicesData: { stockList: { groupName?: string }[][]; pkList: number[] } } & {
        niftySensexData: unknown[];
      },
    ];
    const groups = indicesData.stockList.map((row) => row.map((one) => one.groupName));
    expect(groups).toEqual([
      ['NIFTY500', 'NIFTY50', 'Mine'],
      ['NIFTY500', 'BSE200', 'NIFTY50'],
      [undefined],
    ]);
    expect(indicesData.stockList[2]).toEqual([{ type: 'fiiDii' }]);
    expect(indicesData.stockList[0][0]).toMatchObject({
      stocks: [{ stock_id: 7, Price: 101.5 }],
    });
    expect(indicesData.pkList).toEqual([1, 2]);
    expect(niftySensexData).toEqual([]);
  });

  test('the server may name another place and order, and a body without cards is a failure', async () => {
    const groupNamesList = ['Yours', 'Mine'];
    const screenerCards = { Mine: [card('Mine', 1)], Yours: [card('Yours', 1)] };
    answer({ screenerCards, groupNamesList, fiiDiiCard: { insertAt: 0 } });
    const [{ indicesData }] = (await outcome(load)) as [{ indicesData: { stockList: unknown } }];
    expect(indicesData.stockList).toMatchObject([
      [{ type: 'fiiDii' }],
      [{ groupName: 'Yours' }, { groupName: 'Mine' }],
    ]);
    answer(null);
    expect(await outcome(load)).toEqual([{}]);
  });

  test('a table is read up to the row that is none', () => {
    const tableHeaders = [{ name: 'a' }];
    const tableData = [[1], null, 5, [2]] as never;
    expect(mapStocksData({ tableHeaders, tableData })).toEqual([{ a: 1 }, {}]);
    expect(mapStocksData(null)).toEqual([]);
  });
});

describe('investors', () => {
  const tableHeaders = [{ unique_name: 'x', name: 'Superstar name' }];
  const load = (segment: 'all' | 'fii') =>
    outcome((done) => store.dispatch(loadSuperstar(...ACCESS, segment, null, done)));

  test('all of them join in one list, and a tab gets its charts', async () => {
    answer({ tableHeaders, tableData: { fiiData: [['B']], individualData: [['A']] } });
    expect(await load('all')).toEqual([]);
    answer({
      tableHeaders,
      tableData: [['B']],
      barChartData: [
        ['fullName', 'curValue', 'nsecode'],
        ['Alfa Ltd', 5, 'ALFA'],
      ],
      gainerLosersData: [['fullname', 'value%']],
    });
    await load('fii');
    const { allSuperstars, superstars, superstarsCharts } = store.getState().superstar;
    expect(allSuperstars).toEqual([{ 'Superstar name': 'A' }, { 'Superstar name': 'B' }]);
    expect(superstars).toMatchObject({ popular: [], fii: [{ 'Superstar name': 'B' }] });
    expect(superstarsCharts.fii).toMatchObject([
      {
        id: '1',
        title: 'Stocks With Highest Quarterly Change(%)',
        data: [{ value: 5, name: 'ALFA', tooltipLabel: 'Alfa Ltd' }],
      },
    ]);
  });

  test('a failed load ends the loading state and keeps the lists', async () => {
    const before = store.getState().superstar;
    fail();
    expect(await load('fii')).toEqual(['failed']);
    answer({ tableHeaders });
    expect(await load('all')).toEqual(['failed']);
    expect(store.getState().superstar).toBe(before);
  });

  test('a category with signs of its own arrives whole', async () => {
    answer({ holdings: [] });
    const call = (done: (...result: unknown[]) => void) =>
      getSuperstarStockHoldingGlobal(...ACCESS, 9, 7, 'Banks & Funds #1', done);
    expect(await outcome(call)).toEqual([{ holdings: [] }]);
    expect(sent()[0]).toBe('equity/holding-owner-lookup/7/9/?query=Banks%20%26%20Funds%20%231');
  });
});

test('alerts without a table are a failure', async () => {
  const load = (done: (...result: unknown[]) => void) =>
    getStockAlert(...ACCESS, 'sma', 0, 20, done);
  answer({ tableHeaders: [{ unique_name: 'stock_id' }], tableData: [[7]], isNextPage: true });
  expect(await outcome(load)).toEqual([{ stock: [{ stock_id: 7 }], isNextPage: true }]);
  expect(sent()[1]).toEqual({ alertType: 'sma', pageNumber: 0, perPageCount: 20 });
  answer({ tableData: [] });
  expect(await outcome(load)).toEqual([false, 'Please try again']);
});
