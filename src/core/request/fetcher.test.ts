import { METHOD_GET_HOSTNAME, METHOD_POST_HOSTNAME, WEBVIEW_SERVER_URL } from '@/core/constants';
import { store } from '@/core/store';
import {
  doGuestLogin,
  doUserLogin,
  setActiveStockCountry,
  setCountryCode,
  updateCookie,
} from '@/core/store/actions';
import { SET_TEST_URL, UPDATE_FIREBASE_SETTINGS } from '@/core/store/types';
import type { CountryRecord } from '@/core/types';
import { logEvent } from '@/platform/analytics';
import { clearCookies } from '@/platform/cookies';
import { crashLog } from '@/platform/crash';
import { os } from '@/platform/device';
import { type HttpResponse, sendHttp } from '@/platform/http';
import {
  type ExtraOptions,
  fetcher,
  getFetcherReqOptions,
  getFetchOptions,
  replaceDomainWithTestURL,
  sendDirect,
} from '.';
import { ANSWER_WITHIN_MS } from './fetcher';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));
jest.mock('@/platform/analytics', () => ({ logEvent: jest.fn() }));
jest.mock('@/platform/cookies', () => ({ clearCookies: jest.fn() }));
jest.mock('@/platform/crash', () => ({
  crashLog: { setAttribute: jest.fn(), line: jest.fn(), recordError: jest.fn() },
}));

const SITE = 'https://site.example.org';
const countryList = [
  { code: 'IND', siteurl: '' },
  { code: 'USA', siteurl: '' },
  { code: 'UAE', siteurl: SITE },
] as CountryRecord[];

const BASE = `${METHOD_POST_HOSTNAME}/mapp/v1/`;
const OVERVIEW = `${BASE}stock/overview-v4/`;

beforeEach(() => {
  jest.clearAllMocks();
  store.dispatch({ type: UPDATE_FIREBASE_SETTINGS, payload: { countryList } });
  store.dispatch({ type: SET_TEST_URL, payload: null });
  store.dispatch(setCountryCode('IND'));
  store.dispatch(setActiveStockCountry(null));
});

describe('the request built', () => {
  const build = (
    method: string,
    { url = OVERVIEW, force = false, extra = {} as ExtraOptions } = {},
  ) => getFetcherReqOptions(url, method, {}, { stock_id: 42 }, 'app', 'user', force, null, extra);

  test.each([
    ['GET', '', METHOD_GET_HOSTNAME, undefined],
    ['GET', 'USA', `${METHOD_GET_HOSTNAME}/USA`, 'USA'],
    ['GET', 'UAE', SITE, 'UAE'],
    ['GET', 'ind', METHOD_GET_HOSTNAME, 'ind'],
    ['POST', 'IND', METHOD_POST_HOSTNAME, undefined],
    ['POST', 'USA', `${METHOD_POST_HOSTNAME}/USA`, 'USA'],
    ['POST', 'UAE', SITE, 'UAE'],
  ])('%s for the country "%s" goes to %s', (method, country, host, header) => {
    store.dispatch(setCountryCode(country));
    const { url, options } = build(method);
    const path = '/mapp/v1/stock/overview-v4/';
    expect(url).toBe(host + path + (method === 'GET' ? '?stock_id=42' : ''));
    expect(options.body).toBe(method === 'GET' ? undefined : '{"stock_id":42}');
    expect(options.headers).toMatchObject({ SolvantraAppToken: 'app', KEY: 'user' });
    expect(options.headers.requestCode).toBe(os === 'ios' ? 'SVm72ios' : 'SVm201android');
    expect(options.headers.countryCode).toBe(header);
  });

  test('a GET forced onto the POST host keeps the country in its header only', () => {
    store.dispatch(setCountryCode('USA'));
    const { url, options } = build('GET', { force: true });
    expect(url).toBe(`${OVERVIEW}?stock_id=42`);
    expect(options.headers.countryCode).toBe('USA');
  });

  test('the country of the stock on screen goes before the own one when asked for', () => {
    store.dispatch(setCountryCode('UAE'));
    store.dispatch(setActiveStockCountry('USA'));
    expect(build('POST').url).toContain(SITE);
    expect(build('POST', { extra: { useStockCountry: true } }).url).toBe(
      `${METHOD_POST_HOSTNAME}/USA/mapp/v1/stock/overview-v4/`,
    );
  });

  test('an address that already carries its country gets no second segment', () => {
    store.dispatch(setCountryCode('USA'));
    const { url } = build('GET', { url: `${METHOD_POST_HOSTNAME}/USA/mapp/v1/report/` });
    expect(url).toBe(`${METHOD_GET_HOSTNAME}/USA/mapp/v1/report/?stock_id=42`);
  });

  test('nobody but the maker gets to see a token', () => {
    const foreign = `https://files.example.net/?from=${METHOD_POST_HOSTNAME}`;
    const { options } = build('POST', { url: foreign });
    expect(options.headers).not.toHaveProperty('KEY');
    expect(options.headers).not.toHaveProperty('SolvantraAppToken');

    getFetchOptions('app', 'user', (prepared) => {
      const request = getFetcherReqOptions(foreign, 'POST', prepared, null, 'app', 'user');
      expect(Object.values(request.options.headers)).not.toContain('user');
      expect(Object.values(request.options.headers)).not.toContain('app');
    });
  });

  test('empty fields send no body, and values are escaped in a query', () => {
    const request = (method: string, fields: object) =>
      getFetcherReqOptions(BASE, method, {}, fields, 'app', null);
    expect(request('POST', {}).options).not.toHaveProperty('body');
    expect(request('POST', {}).options.headers).not.toHaveProperty('KEY');
    expect(request('GET', { a: 'x&y', list: [1, 2], on: true }).url).toMatch(
      /\?a=x%26y&list=1%2C2&on=true$/,
    );
  });
});

test.each([
  [`${METHOD_GET_HOSTNAME}/USA/mapp/v1/`, 'http://test:1/USA/mapp/v1/'],
  [`${WEBVIEW_SERVER_URL}page/`, 'http://test:1/page/'],
  [`${SITE}/page/`, 'http://test:1/page/'],
  ['https://files.example.net/page/', 'https://files.example.net/page/'],
])('with a test server %s becomes %s', (url, expected) => {
  store.dispatch(setCountryCode('UAE'));
  expect(replaceDomainWithTestURL(url)).toBe(url);
  store.dispatch({ type: SET_TEST_URL, payload: 'http://test:1' });
  expect(replaceDomainWithTestURL(url)).toBe(expected);
});

describe('the reply', () => {
  const handler = {
    showLogin: jest.fn(),
    showToast: jest.fn(),
    showCountrySwitchDropdown: jest.fn(),
    showBottomSheetWebview: jest.fn(),
  };
  const onSuccess = jest.fn();
  const onFailure = jest.fn();

  beforeEach(() => store.dispatch(doUserLogin('user')));

  const answer = (head: object | null, cookie: string | null = null, body = {}) => {
    const text = head ? JSON.stringify({ head, body }) : '<html>';
    jest.mocked(sendHttp).mockResolvedValueOnce({
      status: 200,
      header: () => cookie,
      text: async () => text,
      json: async () => JSON.parse(text),
    });
  };
  const send = async (url = OVERVIEW, signal?: AbortSignal) => {
    const fields = { email: 'a@b.in', password: 'secret', more: { stock_id: 42, otp: '123456' } };
    fetcher(url, 'POST', fields, handler, 'app', 'user', onSuccess, onFailure, false, signal);
    await new Promise(setImmediate);
  };

  test.each([0, '0'])('status %p is a success', async (status) => {
    answer({ status });
    await send();
    expect(onSuccess).toHaveBeenCalledWith({ head: { status }, body: {} });
    expect(onFailure).not.toHaveBeenCalled();
  });

  test.each<[number | string, keyof typeof handler | null, unknown[]]>([
    [3, 'showCountrySwitchDropdown', []],
    [5, 'showBottomSheetWebview', [{ webviewUrl: 'page' }]],
    ['100', 'showLogin', []],
    [400, 'showToast', ['Bad Request']],
    [403, 'showToast', ['Authorisation Failed']],
    [500, 'showToast', ['Server error - Please try again']],
    [7, null, []],
  ])('status %p is answered by %s', async (status, operation, args) => {
    answer({ status, statusDescription: 'why', webviewUrl: 'page' });
    await send();
    for (const [name, called] of Object.entries(handler)) {
      if (name === operation) expect(called).toHaveBeenCalledWith(...args);
      else expect(called).not.toHaveBeenCalled();
    }
    expect(onFailure).toHaveBeenCalledWith('why', Number(status), expect.anything());
    expect(onSuccess).not.toHaveBeenCalled();
  });

  test.each([{ status: 100 }, null])('%j is not told to who has signed in since', async (head) => {
    answer(head);
    const late = send();
    store.dispatch(doUserLogin('another'));
    await late;
    expect(onFailure).toHaveBeenCalledTimes(1);
    expect(handler.showLogin).not.toHaveBeenCalled();
    expect(handler.showToast).not.toHaveBeenCalled();
  });

  test('a page in place of a reply is a failed request, reported without what is private', async () => {
    answer(null);
    await send();
    expect(onFailure.mock.calls).toEqual([['failed']]);
    expect(handler.showToast).toHaveBeenCalledWith('Network request failed');
    expect(crashLog.line).toHaveBeenCalledWith('1_stock_overview_v4_');
    expect(crashLog.recordError).toHaveBeenCalledTimes(1);
    const reported = JSON.stringify([
      jest.mocked(crashLog.setAttribute).mock.calls,
      jest.mocked(logEvent).mock.calls,
    ]);
    expect(reported).toContain('stock_id');
    expect(reported).not.toMatch(/secret|123456|a@b\.in/);
  });

  test('an answer that leads elsewhere is told and not followed', async () => {
    const onRedirect = jest.fn();
    const redirect = { status: 302, leadsTo: 'https://elsewhere.example/' } as HttpResponse;
    jest.mocked(sendHttp).mockResolvedValueOnce(redirect);
    const extra = { onRedirect };
    fetcher(BASE, 'GET', null, handler, 'app', 'user', onSuccess, onFailure, false, null, extra);
    await new Promise(setImmediate);
    expect(jest.mocked(sendHttp).mock.calls[0][1]).toMatchObject({ redirect: 'manual' });
    expect(onRedirect.mock.calls).toEqual([['https://elsewhere.example/']]);
    expect(onSuccess).not.toHaveBeenCalled();
    expect(onFailure).not.toHaveBeenCalled();
  });

  test('only a server that was not reached, or is in trouble, has given no answer', async () => {
    const onNoAnswer = jest.fn();
    const ask = async () => {
      const extra = { onNoAnswer };
      fetcher(BASE, 'GET', null, null, 'app', 'user', null, onFailure, false, null, extra);
      await new Promise(setImmediate);
    };
    answer(null);
    await ask();
    expect(onNoAnswer).not.toHaveBeenCalled();
    jest.mocked(sendHttp).mockRejectedValueOnce(new Error('Network request failed'));
    await ask();
    expect(onNoAnswer).toHaveBeenCalledTimes(1);
    jest.mocked(sendHttp).mockResolvedValueOnce({ status: 503 } as HttpResponse);
    await ask();
    expect(onNoAnswer).toHaveBeenCalledTimes(2);
    expect(onFailure.mock.calls).toEqual([['failed'], ['failed'], ['failed']]);
  });

  test('a cancelled request tells its caller and nobody else', async () => {
    const search = new AbortController();
    // Phones do not say in the error that the request was cancelled.
    jest.mocked(sendHttp).mockImplementationOnce(async () => {
      search.abort();
      throw new Error('Network request failed');
    });
    await send(OVERVIEW, search.signal);
    expect(onFailure.mock.calls).toEqual([['failed']]);
    expect(handler.showToast).not.toHaveBeenCalled();
    expect(crashLog.recordError).not.toHaveBeenCalled();
  });

  test('a request that nobody answers fails in the end', async () => {
    jest.useFakeTimers();
    jest.mocked(sendHttp).mockImplementationOnce(
      (_url, options) =>
        new Promise((_, reject) => {
          options?.signal?.addEventListener('abort', () => reject(new Error('ended')));
        }),
    );
    fetcher(OVERVIEW, 'GET', null, handler, 'app', 'user', onSuccess, onFailure);
    await jest.advanceTimersByTimeAsync(ANSWER_WITHIN_MS - 1);
    expect(onFailure).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    jest.useRealTimers();
    expect(onFailure.mock.calls).toEqual([['failed']]);
  });

  test('a request past the standard handling ends in time, too', async () => {
    jest.useFakeTimers();
    jest.mocked(sendHttp).mockImplementationOnce(
      (_url, options) =>
        new Promise((_resolve, reject) => {
          options?.signal?.addEventListener('abort', () => reject(new Error('ended')));
        }),
    );
    const ended = expect(sendDirect(OVERVIEW, 'GET', null, 'app', 'user')).rejects.toThrow('ended');
    await jest.advanceTimersByTimeAsync(ANSWER_WITHIN_MS);
    jest.useRealTimers();
    await ended;
  });

  describe('the login cookie', () => {
    const signInAs = (token: string | null) =>
      store.dispatch(token ? doUserLogin(token) : doGuestLogin());
    /**
     * The store's cookie after a reply. `asked` is in when the request goes out, with `token`, and
     * `answered` when the reply comes, which may let in somebody itself.
     */
    const receive = async (
      asked: string | null,
      token: string | null,
      answered: string | null,
      cookie: string | null,
      letIn?: string,
    ) => {
      signInAs(asked);
      store.dispatch(updateCookie('held'));
      answer({ status: 0 }, cookie, { key: letIn });
      const onReply = () => letIn && store.dispatch(doUserLogin(letIn));
      fetcher(OVERVIEW, 'POST', null, null, 'app', token, onReply);
      if (answered !== asked) signInAs(answered);
      await new Promise(setImmediate);
      return store.getState().user.cookie;
    };

    test.each([
      ['his own reply', 'A', 'A', 'A', 'new', 'new', 0],
      ['his own reply without one', 'A', 'A', 'A', null, '', 0],
      ['a reply without his token', 'A', null, 'A', 'new', 'held', 0],
      ['a reply without token and cookie', 'A', null, 'A', null, 'held', 0],
      ["a guest's reply", null, null, null, 'new', 'new', 0],
      ["a guest's reply without one", null, null, null, null, '', 0],
      ["a guest's reply that a sign-in overtook", null, null, 'A', 'new', 'held', 0],
      ['a late reply after a sign-out', 'A', 'A', null, 'new', '', 1],
      ['a late reply without token', 'A', null, null, 'new', '', 1],
      ['a late reply without one', 'A', 'A', null, null, '', 1],
      ['a late reply to somebody else', 'A', 'A', 'B', 'new', 'held', 1],
      ['a late reply without one to somebody else', 'A', 'A', 'B', null, 'held', 0],
    ])(
      'is kept, renewed or cleared by %s',
      async (_what, asked, token, answered, cookie, kept, timesCleared) => {
        expect(await receive(asked, token, answered, cookie)).toBe(kept);
        expect(clearCookies).toHaveBeenCalledTimes(timesCleared);
      },
    );

    test.each([
      ['a guest', null, null, 'new', 'new'],
      ['somebody whose own has expired', 'A', 'A', 'new', 'new'],
      ['somebody whose own has expired, without a cookie', 'A', 'A', null, ''],
      ['somebody who was signed out meanwhile', 'A', null, 'new', 'new'],
      ['the same user with the same key', 'B', 'B', 'new', 'new'],
    ])('is that of a sign-in by %s', async (_who, asked, answered, cookie, kept) => {
      expect(await receive(asked, null, answered, cookie, 'B')).toBe(kept);
    });

    test('is not that of a sign-in that another has overtaken', async () => {
      expect(await receive(null, null, 'B', 'new')).toBe('held');
    });

    test('of a late direct reply is forgotten by the phone, too', async () => {
      signInAs('A');
      answer({ status: 0 }, 'new');
      const late = sendDirect(OVERVIEW, 'GET', null, 'app', 'A');
      signInAs(null);
      await late;
      expect(clearCookies).toHaveBeenCalledTimes(1);
    });

    test.each([
      ['lets him in', { status: 0 }, { key: 'B' }, 0],
      ['refuses him', { status: 1 }, {}, 1],
      ['is no proper one', null, {}, 1],
    ])(
      'stays with the phone if a sign-in, before which another was signed out, %s',
      async (_how, head, body, timesCleared) => {
        const ways = [
          () => fetcher(OVERVIEW, 'POST', null, null, 'app', null),
          () => void sendDirect(OVERVIEW, 'POST', null, 'app', null).catch(() => {}),
        ];
        for (const signIn of ways) {
          jest.mocked(clearCookies).mockClear();
          signInAs('A');
          answer(head, 'new', body);
          signIn();
          signInAs(null);
          await new Promise(setImmediate);
          expect(clearCookies).toHaveBeenCalledTimes(timesCleared);
        }
      },
    );

    test('of a late answer that leads elsewhere is forgotten by the phone', async () => {
      signInAs('A');
      const redirect = { status: 302, leadsTo: 'https://elsewhere.example/' } as HttpResponse;
      jest.mocked(sendHttp).mockResolvedValueOnce(redirect);
      const extra = { onRedirect: jest.fn() };
      fetcher(OVERVIEW, 'GET', null, null, 'app', 'A', null, null, false, null, extra);
      signInAs(null);
      await new Promise(setImmediate);
      expect(clearCookies).toHaveBeenCalledTimes(1);
    });

    test('comes from the maker alone', async () => {
      store.dispatch(updateCookie('held'));
      answer({ status: 0 }, 'evil');
      await send('https://files.example.net/');
      expect(store.getState().user.cookie).toBe('held');
    });
  });
});
