import { logEvent } from '@/platform/analytics';
import { crashLog } from '@/platform/crash';
import {
  cleanAnalyticParams,
  setCrashlyticsLog,
  setFirebaseAnalyticsEvent,
  setFirebaseAnalyticsScreenView,
} from './analytics';
import { slugify } from './slugify';

jest.mock('@/platform/analytics', () => ({ logEvent: jest.fn(), logScreenView: jest.fn() }));
jest.mock('@/platform/crash', () => ({ crashLog: { setAttribute: jest.fn(), line: jest.fn() } }));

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
  const logged = [logEvent, crashLog.setAttribute, crashLog.line].flatMap(
    (log) => jest.mocked<(...values: never[]) => void>(log).mock.calls,
  );
  expect(JSON.stringify(logged)).not.toMatch(/b.in|b_in|bin/);
});
