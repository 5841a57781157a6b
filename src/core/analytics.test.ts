import { logEvent } from '@/platform/analytics';
import { crashLog } from '@/platform/crash';
import {
  cleanAnalyticParams,
  recordError,
  setCrashlyticsLog,
  setFirebaseAnalyticsEvent,
  setFirebaseAnalyticsScreenView,
} from './analytics';
import { slugify } from './slugify';

jest.mock('@/platform/analytics', () => ({ logEvent: jest.fn(), logScreenView: jest.fn() }));
jest.mock('@/platform/crash', () => ({
  crashLog: { setAttribute: jest.fn(), line: jest.fn(), recordError: jest.fn() },
}));

/** All that has left the phone, in one text. */
const logged = () =>
  [logEvent, crashLog.setAttribute, crashLog.line, crashLog.recordError]
    .flatMap((log) => jest.mocked<(...values: never[]) => void>(log).mock.calls)
    .flat()
    .map((value) => (typeof value === 'object' ? JSON.stringify(value) : String(value)))
    .join();

test('parameters lose what is private at every depth and absent values', () => {
  const body = { email: 'a', password: 'b', none: null, gone: undefined, deep: [{ otp: 1, a: 0 }] };
  expect(cleanAnalyticParams(body)).toEqual({ none: {}, deep: { 0: { a: 0 } } });
  const note = { stock_id: 1, data: { add_notes: 'Sell in May' } };
  expect(cleanAnalyticParams(note)).toEqual({ stock_id: 1, data: {} });
});

test.each([
  ['Stock Overview V4', 'stock_overview_v4'],
  ['F&O', 'f_and_o'],
  ['auth/login/', 'auth_login_'],
  ['-Crédit--Œuvre-Été-', 'credit_ouvre_ete'],
  [null, 'null'],
])('the slug of %s is %s', (value, slug) => {
  expect(slugify(value)).toBe(slug);
});

test('a screen without parameters leaves those of the last one', () => {
  setFirebaseAnalyticsScreenView('WebView');
  expect(jest.mocked(crashLog.setAttribute).mock.calls).toEqual([['screen', 'webview']]);
  setFirebaseAnalyticsScreenView('Stocks', { stockId: 1, otp: 5 });
  expect(logEvent).toHaveBeenCalledWith('stocks', { stockId: 1 });
  expect(crashLog.setAttribute).toHaveBeenLastCalledWith('screenParams', '{"stockId":1}');
});

test('an address is logged without its query, wherever it stands', () => {
  const url = 'https://own.example/password/?email=a%40b.in#a@b.in';
  const link = {
    url,
    path: '/password/?email=a@b.in',
    queryParam: 'email=a@b.in',
    countryCode: 'IND',
  };
  setFirebaseAnalyticsScreenView('WebView', link);
  expect(logEvent).toHaveBeenLastCalledWith('webview', {
    url: 'https://own.example/password/',
    path: '/password/',
    countryCode: 'IND',
  });
  setFirebaseAnalyticsEvent(url);
  setCrashlyticsLog(url, { url });
  expect(logged()).not.toMatch(/b.in|b_in|bin/);
});

test.each([
  'https://own.example/mapp/webview/accounts/password/reset/key/1-Secret/',
  '/Accounts//password/Secret',
  'accounts/password/Secret',
  'https://mail.example/to/https%253A%252F%252Fown.example%252F%61ccounts%252FSecret',
])('the code that a mailed link holds in its path is not logged: %s', (url) => {
  setFirebaseAnalyticsScreenView('WebView', { url });
  expect(logEvent).toHaveBeenLastCalledWith('webview', {
    url: expect.stringMatching(/accounts\/$/i),
  });
  setFirebaseAnalyticsEvent(url);
  setCrashlyticsLog(url, { url });
  recordError(`Error: No such page: ${url}`);
  expect(logged()).not.toMatch(/secret/i);
});
