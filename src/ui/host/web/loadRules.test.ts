import { WEBVIEW_SERVER_URL } from '@/core/constants';
import { addDarkThemeToUrl, checkURLIsPDF, decideLoad, type LoadRequest } from './loadRules';

let mockOs = 'android';
jest.mock('@/platform/device', () =>
  Object.defineProperty({}, 'os', { get: () => mockOs, enumerable: true }),
);

const ROOT = WEBVIEW_SERVER_URL;
const PAGE = `${ROOT}mapp/webview/ipo/`;
const SHOWN = `${PAGE}?theme=dark#theme-dark`;
const OTHER_PAGE = `${ROOT}mapp/webview/other/`;
const OUTSIDE = 'https://elsewhere.example/a';

const link = (url: string, andLoad = false) => ({ link: url, andLoad });

test.each<[string, LoadRequest, 'android' | 'ios', unknown]>([
  ['the page itself', { url: PAGE }, 'android', 'refuse'],
  ['the page itself', { url: PAGE }, 'ios', 'allow'],
  ['the root of the site', { url: ROOT }, 'android', 'refuse'],
  ['another server page', { url: OTHER_PAGE }, 'android', { moveTo: OTHER_PAGE }],
  ['a form of a server page', { url: OTHER_PAGE, navigationType: 'formsubmit' }, 'ios', 'allow'],
  [
    'the way back to a server page',
    { url: OTHER_PAGE, navigationType: 'backforward' },
    'ios',
    'allow',
  ],
  [
    'a server page that a script opens',
    { url: OTHER_PAGE, navigationType: 'other' },
    'ios',
    { moveTo: OTHER_PAGE },
  ],
  ['a spreadsheet', { url: `${ROOT}files/a.xlsx?x=1` }, 'android', 'download'],
  ['a document', { url: `${OUTSIDE}.pdf?x=1` }, 'android', link(`${OUTSIDE}.pdf?x=1`)],
  ['a recording', { url: `${ROOT}audio/1/` }, 'ios', link(`${ROOT}audio/1/`, true)],
  ['an outside link', { url: OUTSIDE }, 'android', link(OUTSIDE)],
  ['a phone number', { url: 'tel:1', navigationType: 'other' }, 'ios', link('tel:1')],
  ['what a frame starts with', { url: 'about:blank', navigationType: 'other' }, 'ios', 'allow'],
  ['an outside link', { url: OUTSIDE, navigationType: 'click' }, 'ios', link(OUTSIDE)],
  ['an outside frame', { url: OUTSIDE, navigationType: 'other' }, 'ios', 'allow'],
  [
    'a frame with a server page',
    { url: OTHER_PAGE, navigationType: 'other', isTopFrame: false },
    'ios',
    'allow',
  ],
  [
    'a way on to the web site',
    { url: `${ROOT}stock/1/`, navigationType: 'other' },
    'ios',
    link(`${ROOT}stock/1/`),
  ],
])('%s (%j) on %s', (_name, request, system, decision) => {
  mockOs = system;
  expect(decideLoad(request, SHOWN, false)).toEqual(decision);
});

test.each([
  ['research/pdf/7/?page=2', true],
  ['files/report.pdf#page=2', true],
  ['accounts/logout/#/pdf/', false],
  ['accounts/logout/?next=/pdf/', false],
  ['accounts/logout/?/pdf/', false],
  ['pdf/../accounts/logout/', false],
  ['pdf/%2e%2E/accounts/logout/', false],
  ['pdf/..%2Faccounts/logout/', false],
  ['mapp/v1/auth/logout/pdf/', false],
  ['m%61pp/v1/auth/logout/pdf/', false],
  ['m%2561pp/v1/auth/logout/pdf/', false],
  ['mapp//v1/auth/logout/pdf/', false],
  ['/mapp/v1/auth/logout/pdf/', false],
  ['MAPP/V1/auth/logout/pdf/', false],
  ['mapp\\v1/auth/logout/pdf/', false],
  ['mapp/./v1/auth/logout/pdf/', false],
  ['mapp/a//../v1/auth/logout/pdf/', false],
  ['mapp;a/v1/auth/logout/pdf/', false],
  ['mapp/v1/auth/logout/a.p\tdf', false],
  ['research//pdf/7/', true],
  ['research/pdf/annual%20report/', true],
])('whether %s is a document shows in its path alone: %p', (address, isDocument) => {
  expect(checkURLIsPDF(ROOT + address)).toBe(isDocument);
});

test('every link leaves a view that hands all of them on', () => {
  mockOs = 'ios';
  expect(decideLoad({ url: OTHER_PAGE }, SHOWN, true)).toEqual(link(OTHER_PAGE));
});

test.each([
  [`${ROOT}x/`, `${ROOT}x/?theme=dark#theme-dark`],
  [`${ROOT}x/?a=1`, `${ROOT}x/?a=1&theme=dark#theme-dark`],
  [`${ROOT}x`, `${ROOT}x/?theme=dark#theme-dark`],
  [`${ROOT}x/?theme=dark#theme-dark`, `${ROOT}x/?theme=dark#theme-dark`],
  [`https://elsewhere.example/?to=${ROOT}`, `https://elsewhere.example/?to=${ROOT}`],
])('in the dark %s loads as %s', (url, marked) => {
  expect(addDarkThemeToUrl(url, 'dark')).toBe(marked);
  expect(addDarkThemeToUrl(url, 'light')).toBe(url);
});
