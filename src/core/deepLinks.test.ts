import { deepLinkingObj } from './constants';
import { DeepLinkRouter, type LinkMatch } from './deepLinks';
import { store } from './store';
import type { CountryRecord } from './types';

const ROOT = 'https://www.maker.com/';
const countryList = [{ code: 'IND' }, { code: 'USA' }] as CountryRecord[];

beforeEach(() => {
  store.dispatch({ type: 'UPDATE_FIREBASE_SETTINGS', payload: { countryList } });
  DeepLinkRouter.resetRoutes();
  DeepLinkRouter.resetSchemes();
  DeepLinkRouter.addScheme(ROOT);
});

function follow(expression: string, path: string): LinkMatch | undefined {
  let found: LinkMatch | undefined;
  DeepLinkRouter.addRoute(expression, (match) => {
    found = match;
  });
  expect(DeepLinkRouter.evaluateUrl(ROOT + path.slice(1))).toBe(found !== undefined);
  return found;
}

const STOCK = '/stock/::stockId(:int)/::stockCode/::namespace/';

it.each<[expression: string, path: string, values: object]>([
  [
    STOCK,
    '/stock/1234/TCS/overview/',
    { stockId: '1234', stockCode: 'TCS', namespace: 'overview', countryCode: 'IND' },
  ],
  [STOCK, '/USA/stock/1234/TCS/overview/', { stockId: '1234', countryCode: 'USA' }],
  ['/news/::slug/', '/market/news/abc/', { slug: 'abc', path: '/news/abc/' }],
  [
    '/screener/?::queryParam',
    '/screener/?id=5&name=Top+gainers#theme-dark',
    { queryParam: 'id=5&name=Top gainers', id: '5', name: 'Top gainers' },
  ],
  ['/mf/::id(:int)/::queryParam', '/mf/55/?tab=a&tab=b&x', { id: '55', tab: ['a', 'b'] }],
  ['/x/?::queryParam', '/x/?a=b=c&name=Larsen+%26+Toubro', { a: 'b', name: 'Larsen & Toubro' }],
  ['/x/?::queryParam', '/x/?countryCode=USA&off=50%25', { countryCode: 'USA', off: '50%' }],
  ['/news/', '/news/', { path: '/news/', url: `${ROOT}news/` }],
  ['/news/', '/IND/news/', { countryCode: 'IND' }],
  ['/stock/::id/', '/IND/stock/12/34/', { id: '12/34' }],
  ['/a/::x/::id(:int)', '/a/b/12', { x: 'b', id: '12' }],
  ['/stock/::slug(:str)/', '/stock/ab1/', { slug: 'ab1' }],
  ['/p/::ref', '/p/?id=5&b=2', { ref: '5b' }],
  ['/x/::q(:int)/', '/x//', { q: '' }],
  ['/(stock|share)/::id/', '/share/7/', { id: '7' }],
  ['/::x(:int)', '/', { x: '' }],
])('%s takes %s', (expression, path, values) => {
  expect(follow(expression, path)).toMatchObject({ scheme: ROOT, ...values });
});

it.each([
  ['/news/', '/news'],
  ['/stock/::id/', '/stock/12/34/'],
  ['/a/::x/::id(:int)', '/a/b/12/34'],
  ['/stock/::slug(:str)/', '/stock/tcs-ltd/'],
  ['/x/::q', '/x/100%'],
  ['/broken(/::q', '/broken(/1'],
])('%s leaves %s', (expression, path) => {
  expect(follow(expression, path)).toBeUndefined();
});

it('gives a link to the first route that takes it, and none that is not the app’s', () => {
  const first = jest.fn();
  const second = jest.fn();
  DeepLinkRouter.addRoute('/stock/::slug/', first);
  DeepLinkRouter.addRoute('/stock/tcs/', second);
  expect(DeepLinkRouter.evaluateUrl(`${ROOT}stock/tcs/`)).toBe(true);
  expect(DeepLinkRouter.evaluateUrl('https://other.com/stock/tcs/')).toBe(false);
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([1, 0]);
});

it('keeps a target until there is a navigation, and opens the next ones on top', () => {
  DeepLinkRouter.navigationPushFn('Stocks', { stockId: 1 });
  expect(deepLinkingObj).toEqual({ screen: 'Stocks', params: { stockId: 1 } });
  const push = jest.fn();
  const navigate = jest.fn();
  DeepLinkRouter.setNavigationPushObj({ navigate });
  DeepLinkRouter.navigationPushFn('News');
  DeepLinkRouter.setNavigationPushObj({ navigate, push });
  DeepLinkRouter.navigationPushFn('Stocks', { stockId: 2 });
  expect(navigate).toHaveBeenCalledWith('News', undefined);
  expect(push).toHaveBeenCalledWith('Stocks', { stockId: 2 });
});
