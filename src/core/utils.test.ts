/*
 * Checks the shared helpers for addresses, numbers, versions, links, push tokens and sessions,
 * mostly as tables of input and expected result. The helpers that depend on the user read the real
 * store, so their tests dispatch the state they need before calling them. Where a platform service
 * or the link router would decide the outcome, a spy stands in for single calls or for the length
 * of a test.
 */
import { device, os } from '@/platform/device';
import { keyValue } from '@/platform/keyValue';
import { push } from '@/platform/push';
import { WEBVIEW_SERVER_URL } from './constants';
import { glNumberToLocalesString } from './country';
import { DeepLinkRouter } from './deepLinks';
import { formatQuantity, getOrdinalNumForDate, truncateNumWithoutRounding } from './format';
import { mapSession } from './session';
import { store } from './store';
import { setActiveStockCountry, setCountryCode, updateCookie } from './store/actions';
import type { CountryRecord } from './types';
import {
  addQueryStringComponentToUrl,
  buildUrlQueryString,
  getFcmToken,
  getForceUpdateVersion,
  getServerWebviewUrl,
  handleUrl,
  isValidEmail,
  memoize,
  normalizeNumberforRange,
  removeQueryStringFromUrl,
} from './utils';

// A root is kept when it contains the country code, else the code is appended. The comparison
// heeds case: "usa" in a host name does not count, so that root still gets "USA/". An empty
// country falls back to IND, and GBR, whose configuration is empty, builds on the default root.
it.each([
  ['IND', null, false, undefined, WEBVIEW_SERVER_URL],
  ['', 'USA', false, undefined, WEBVIEW_SERVER_URL],
  ['IND', 'USA', true, undefined, `${WEBVIEW_SERVER_URL}USA/`],
  ['USA', 'IND', true, undefined, WEBVIEW_SERVER_URL],
  ['USA', null, true, 'https://usa.maker.com/', 'https://usa.maker.com/USA/'],
  ['USA', null, true, 'https://maker.com/USA/', 'https://maker.com/USA/'],
  ['USA', 'GBR', true, 'https://maker.com/USA/', `${WEBVIEW_SERVER_URL}GBR/`],
  ['GBR', 'USA', true, 'https://maker.com/USA/', 'https://maker.com/USA/'],
])(
  'finds the web root: user %p, stock %p, asked for the stock %p, root of the USA %p',
  (country, stock, useStock, root, expected) => {
    store.dispatch(setCountryCode(country));
    store.dispatch(setActiveStockCountry(stock));
    store.dispatch({
      type: 'UPDATE_FIREBASE_SETTINGS',
      payload: {
        countryList: [{ code: 'IND' }, { code: 'USA' }, { code: 'GBR' }] as CountryRecord[],
        countryWiseScreenMap: { IND: {}, USA: { WEBVIEW_SERVER_URL: root }, GBR: {} },
      },
    });
    expect(getServerWebviewUrl(useStock)).toBe(expected);
  },
);

it('adds to addresses and takes their query away', () => {
  // What follows "#" is split off first and put back at the end. So "page?x=1#faq/?y=2" is
  // extended as "page?x=1", and the question mark behind "#" plays no part.
  const added = ['page/?x=1', 'page/', 'page', '', 'page/#faq', 'page?x=1#faq/?y=2'].map((url) =>
    addQueryStringComponentToUrl(url, 'a=1'),
  );
  expect(added).toEqual([
    'page/?x=1&a=1',
    'page/?a=1',
    'page/?a=1',
    '',
    'page/?a=1#faq',
    'page?x=1&a=1#faq/?y=2',
  ]);
  // Without an equals sign "?a" does not count as a query and stays; otherwise the cut is at the
  // first question mark.
  expect(['p/?a=1?b', 'p/?a', 'p/'].map(removeQueryStringFromUrl)).toEqual(['p/', 'p/?a', 'p/']);
});

// The calls in this table run while Jest collects the tests, before the dispatches of the test
// above. A case that needs a certain state in the store cannot be added here.
it.each<[unknown, unknown]>([
  [
    buildUrlQueryString({ ids: [1, 'a b'], q: 'x&y', none: null, on: false }),
    'ids=1&ids=a%20b&q=x%26y&on=false',
  ],
  [buildUrlQueryString(), ''],
  [glNumberToLocalesString(25_000_000), '2.5 Cr'],
  [glNumberToLocalesString(250_000), '2.5 Lac'],
  [glNumberToLocalesString(99_999), '99,999'],
  [glNumberToLocalesString(2_500_000_000, 'USA'), '2.5 B'],
  [glNumberToLocalesString(1000, 'USA'), '1 K'],
  [glNumberToLocalesString(0), 0],
  [formatQuantity('-1234567.25'), '-12,34,567.25'],
  [formatQuantity('N/A'), 'N/A'],
  [truncateNumWithoutRounding(-1.999, 2), -1.99],
  [truncateNumWithoutRounding(1e-7, 2), 0],
  [truncateNumWithoutRounding(5, 2), 5],
  [
    [1, 2, 3, 4, 11, 12, 13, 21, 22, 30].map(getOrdinalNumForDate).join(),
    '1st,2nd,3rd,4th,11th,12th,13th,21st,22nd,30th',
  ],
])('writes %p', (written, expected) => {
  // toBe also compares the type: zero comes back as the number 0, not as text.
  expect(written).toBe(expected);
});

it('finds the least build for the version of the system', () => {
  // The keys and the version follow the system the tests run on, so the same expectations hold for
  // both.
  const [own, others, version] =
    os === 'ios'
      ? (['minIOSAppVersions', 'minAndroidAppVersions', device.systemVersion()] as const)
      : (['minAndroidAppVersions', 'minIOSAppVersions', device.androidApiLevel()] as const);
  expect(getForceUpdateVersion({ [own]: { [version]: 70 } })).toBe(70);
  // Settings that leave out this version give undefined, while settings without a table for this
  // system give 0.
  expect(getForceUpdateVersion({ [own]: { '1.0': 70 } })).toBeUndefined();
  expect(getForceUpdateVersion({ [others]: { [version]: 200 } })).toBe(0);
});

// Places outside the range are clamped: 9 in 10 to 20 gives -0.1 and becomes 0, 21 gives 1.1 and
// becomes 1. A range without width would divide by zero, so its place is fixed at 1.
it.each([
  [[10, 20], 15, 0.5],
  [[10, 10.5], 10, 0],
  [[10, 10.5], 10.25, 0.5],
  [[10, 20], 9, 0],
  [[10, 20], 21, 1],
  [[10, 10], 10, 1],
])('places in the range %p the value %p at %p', (range, value, place) => {
  expect(normalizeNumberforRange(range as [number, number], [0, 1])(value)).toBeCloseTo(place);
});

it('remembers the last call only', () => {
  const compute = jest.fn((list: number[], isDark?: boolean) => [list.length, isDark]);
  const remembered = memoize(compute);
  const list = [1];
  const first = remembered(list);
  // Arguments are compared by identity, so a list changed in place still gets the old result.
  list.push(2);
  expect(remembered(list)).toBe(first);
  // An explicit undefined makes two arguments instead of one, which counts as another call and
  // displaces the remembered one. The next call with the list alone therefore computes again and
  // now sees both elements.
  expect(remembered(list, undefined)).not.toBe(first);
  expect(remembered(list)).toEqual([2, undefined]);
  expect(compute).toHaveBeenCalledTimes(3);
});

it.each([
  ['first.last@mail.example.com', true],
  ['"first last"@example.com', true],
  ['a@[10.0.0.1]', true],
  ['first..last@example.com', false],
  ['.first@example.com', false],
  ['a b@example.com', false],
  ['a@example.c', false],
  ['a@example', false],
])('knows whether %s is an e-mail address', (text, expected) => {
  expect(isValidEmail(text)).toBe(expected);
});

it('opens as a web page what no link route takes', () => {
  const navigate = jest.fn();
  const evaluate = jest.spyOn(DeepLinkRouter, 'evaluateUrl');
  // Holds for one call, like the error below; later calls reach the real router. The order of the
  // links matters, therefore. The null link uses up no reply, as it is turned away before the
  // router is asked.
  evaluate.mockReturnValueOnce(true);
  handleUrl('https://a.b/taken', { navigate });
  evaluate.mockImplementationOnce(() => {
    throw new Error('no screen');
  });
  handleUrl('https://a.b/broken', { navigate });
  handleUrl(null, { navigate });
  handleUrl('https://a.b/other', { navigate });
  handleUrl('https://a.b/other', null);
  handleUrl('https://a.b/late', { navigate, isFocused: () => false });
  // The link whose route throws opens no web page either, and the one from a screen out of focus
  // returns before any routing.
  expect(navigate.mock.calls).toEqual([['WebView', { url: 'https://a.b/other' }]]);
});

it('asks for a push token only when none is stored', async () => {
  const ask = jest.spyOn(push, 'getToken').mockResolvedValue('new');
  expect(await getFcmToken()).toBe('new');
  // Stored as JSON, quotes included, since getFcmToken parses what it reads; the bare word would
  // make it reject.
  await keyValue.setItem('fcmToken', '"stored"');
  expect(await getFcmToken()).toBe('stored');
  ask.mockRestore();
});

it('hands out the same session until something in it changes', () => {
  const session = mapSession(store.getState());
  store.dispatch(updateCookie('renewed'));
  // Identity matters here, not equal content: a renewed cookie must not look like a new session.
  expect(mapSession(store.getState())).toBe(session);
  store.dispatch({ type: 'USER_LOGIN', payload: 'key' });
  expect(mapSession(store.getState())).toMatchObject({ userState: { token: 'key' } });
  expect(mapSession(store.getState()).userState).not.toHaveProperty('cookie');
});
