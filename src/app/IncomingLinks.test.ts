import { deepLinkingObj, setDeepLinkingObj } from '@/core/constants';
import { DeepLinkRouter } from '@/core/deepLinks';
import { store } from '@/core/store';
import { doGuestLogin, doUserLogout, setCountryCode } from '@/core/store/actions';
import { getInitialUrl, openExternally } from '@/platform/links';
import { IncomingLinks } from './IncomingLinks';

jest.mock('@/platform/links', () => ({
  getInitialUrl: jest.fn(async () => null),
  openExternally: jest.fn(async () => undefined),
}));

const ROOT = 'http://localhost:4700/';
const LINKS = {
  links: [
    {
      exp: '/stock/::stockId(:int)/::namespace/',
      screen: 'Stocks',
      params: { pageType: 'Equity' },
    },
    { exp: '/news/', screen: 'News' },
  ],
};

/** The navigation as the links see it, with one screen in view. */
function start(visible = 'Home', params?: object, root = 'drawer') {
  const navigation = {
    isReady: () => true,
    canGoBack: () => true,
    goBack: jest.fn(),
    dispatch: jest.fn(),
    navigate: jest.fn(),
    getCurrentRoute: () => ({ name: visible, params }),
    getRootState: () => ({
      type: root,
      routes: [{ state: { routeNames: ['Home', 'Stocks', 'News', 'WebView'] } }],
    }),
  };
  const push = jest.fn();
  const askForCountry = jest.fn();
  const stopAsking = jest.fn();
  DeepLinkRouter.setNavigationPushObj({ push });
  const links = new IncomingLinks({
    navigation: navigation as never,
    waitForNavigation: (work) => work(),
    askForCountry,
    stopAsking,
  });
  links.setupDeeplinking(LINKS);
  return { links, navigation, push, askForCountry, stopAsking };
}

beforeEach(() => {
  jest.clearAllMocks();
  DeepLinkRouter.resetRoutes();
  setDeepLinkingObj({});
  store.dispatch(setCountryCode('IND'));
  store.dispatch(doGuestLogin());
});

test.each([
  ['a known link', `${ROOT}stock/7/overview/`, 'Stocks', { stockId: '7', pageType: 'Equity' }],
  ['the same of the own scheme', 'app://localhost:4700/news/', 'News', {}],
  ['another page of the site', `${ROOT}about/`, 'WebView', { url: `${ROOT}about/` }],
  ['one of the own scheme', 'app://localhost:4700/a/', 'WebView', { url: `${ROOT}a/` }],
  ['one in capitals', 'APP://LOCALHOST:4700/News/', 'WebView', { url: `${ROOT}News/` }],
  ['the site at another port', 'http://localhost:9/a', 'WebView', { url: 'http://localhost:9/a' }],
])('leads %s to a screen', (_what, url, screen, params) => {
  const { links, push } = start();
  links._handleUrl(url);
  expect(push).toHaveBeenCalledWith(screen, expect.objectContaining(params));
  expect(openExternally).not.toHaveBeenCalled();
});

test('leaves other sites to the browser, also those that only mention ours', () => {
  const { links, push } = start();
  links._handleUrl(`https://elsewhere.example/?next=${ROOT}`);
  expect(openExternally).toHaveBeenCalledTimes(1);
  links._handleUrl('');
  expect(openExternally).toHaveBeenCalledTimes(1);
  expect(push).not.toHaveBeenCalled();
});

test.each(['app://elsewhere.example/', 'app:x', 'APP://x', 'com.solvantra.app://x'])(
  'does not hand out %s, which the system would bring back',
  (url) => {
    const { links, push } = start();
    links._handleUrl(url);
    expect(openExternally).not.toHaveBeenCalled();
    expect(push).not.toHaveBeenCalled();
  },
);

test.each([
  ['the same stock and tab', { stockId: '7', namespace: 'overview' }, 1],
  ['another stock', { stockId: '8', namespace: 'overview' }, 0],
  ['another tab', { stockId: '7', namespace: 'deals' }, 0],
  ['nothing of its own', {}, 1],
])('replaces a stock page that shows %s', (_what, shown, timesBack) => {
  const { links, navigation, push } = start('Stocks', shown);
  links._handleUrl(`${ROOT}stock/7/overview/`);
  expect(navigation.goBack).toHaveBeenCalledTimes(timesBack);
  expect(push).toHaveBeenCalledTimes(1);
});

test('asks first when the link belongs to another country, until another link comes', () => {
  const { links, navigation, push, askForCountry, stopAsking } = start('Stocks', { stockId: 8 });
  store.dispatch(setCountryCode('USA'));
  links._handleUrl(`${ROOT}stock/7/overview/`);
  expect(push).not.toHaveBeenCalled();
  expect(stopAsking).not.toHaveBeenCalled();
  askForCountry.mock.calls[0][0]();
  const leaving = expect.objectContaining({ type: 'POP_TO_TOP' });
  expect(navigation.dispatch).toHaveBeenCalledWith(leaving);
  expect(push).toHaveBeenCalledWith('Stocks', expect.anything());
  stopAsking.mockClear();
  navigation.dispatch.mockClear();
  store.dispatch(setCountryCode('IND'));
  links._handleUrl(`${ROOT}news/`);
  expect(stopAsking).toHaveBeenCalledTimes(1);
  expect(navigation.dispatch).not.toHaveBeenCalledWith(leaving);
});

test('keeps a link until its user is inside the app', () => {
  jest.useFakeTimers();
  store.dispatch(doUserLogout());
  const outside = start('Region', undefined, 'stack');
  outside.links._handleUrl(`${ROOT}news/`);
  expect(store.getState().user.isGuestUser).toBe(true);
  jest.runAllTimers();
  outside.links.deliverParkedTarget();
  expect(deepLinkingObj).toMatchObject({ screen: 'News' });

  const inside = start();
  inside.links.deliverParkedTarget();
  expect(inside.navigation.navigate).toHaveBeenCalledWith('News', expect.anything());
  expect(deepLinkingObj).toEqual({});

  // The region that he has picked on the way may be another one than the link's.
  setDeepLinkingObj({ screen: 'News', params: { countryCode: 'USA' } });
  inside.links.deliverParkedTarget();
  expect(inside.navigation.navigate).toHaveBeenCalledTimes(1);
  inside.askForCountry.mock.calls[0][0]();
  expect(inside.navigation.navigate).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});

test('follows the address that launched the app only once', async () => {
  jest.mocked(getInitialUrl).mockResolvedValue(`${ROOT}news/`);
  const { links, push } = start();
  await links._checkInitialUrl();
  await links._checkInitialUrl();
  expect(push).toHaveBeenCalledTimes(1);
});
