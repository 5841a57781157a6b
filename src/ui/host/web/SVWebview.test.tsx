import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { Ref } from 'react';
import { Provider } from 'react-redux';
import { connection } from '@/core/connection';
import { WEBVIEW_SERVER_URL } from '@/core/constants';
import { DeepLinkRouter } from '@/core/deepLinks';
import { getUserDetails } from '@/core/services/user';
import { store } from '@/core/store';
import { doGuestLogin, doUserLogin, updateCookie } from '@/core/store/actions';
import { SVWebview, type SVWebviewProps } from './SVWebview';

const mockStop = jest.fn();
const mockReload = jest.fn();
let mockAppState: (state: string) => void;
jest.mock('@/platform/appState', () => ({
  subscribeAppState: (listener: typeof mockAppState) => {
    mockAppState = listener;
    return () => {};
  },
}));
jest.mock('@/platform/device', () => ({
  ...jest.requireActual('@/platform/device'),
  os: 'android',
}));
jest.mock('@/platform/webView', () => {
  const { useImperativeHandle } = jest.requireActual('react');
  const { View } = jest.requireActual('react-native');
  return {
    WebView: ({ ref, ...props }: { ref: Ref<object> }) => {
      useImperativeHandle(ref, () => ({ stopLoading: mockStop, reload: mockReload }));
      return <View {...props} />;
    },
  };
});
jest.mock('@/core/services/user', () => ({ getUserDetails: jest.fn() }));

const PAGE = `${WEBVIEW_SERVER_URL}mapp/webview/ipo/`;
const OUTSIDE = 'https://elsewhere.example/';
const LOGIN = 'Log in or Sign up to Continue:';
const navigation = { push: jest.fn(), navigate: jest.fn() };

beforeEach(() => {
  jest.clearAllMocks();
  store.dispatch(doUserLogin('token'));
  store.dispatch(updateCookie('session=1'));
});

const show = (props: SVWebviewProps) =>
  render(
    <Provider store={store}>
      <SVWebview testID="page" navigation={navigation} {...props} />
    </Provider>,
  );
const source = () => screen.queryByTestId('page')?.props.source;
const post = (url: string, message: object) =>
  fireEvent(screen.getByTestId('page'), 'message', {
    nativeEvent: { url, data: JSON.stringify(message) },
  });

test('own pages get the login cookie, others do not', async () => {
  await show({ url: PAGE });
  expect(source()).toEqual({ uri: PAGE, headers: { countryCode: 'IND', Cookie: 'session=1' } });
  await show({ url: OUTSIDE });
  expect(source()).toEqual({ uri: OUTSIDE });
});

test('a renewed cookie, a call or a look at the notifications leaves the page alone', async () => {
  await show({ url: PAGE, ignoreAuthCheck: true });
  const before = source();
  await act(async () => {
    store.dispatch(updateCookie('session=2'));
    for (const state of ['inactive', 'active', 'background', 'active']) mockAppState(state);
  });
  expect(source()).toBe(before);
});

test.each<[string, (page: Record<string, (event?: object) => void>) => void, boolean]>([
  ['before it had come starts anew', () => {}, true],
  [
    'while it led on to the next one stays',
    (page) => [page.onLoadEnd(), page.onLoadStart()],
    false,
  ],
  [
    'for another app that it had led to stays',
    (page) => page.onShouldStartLoadWithRequest({ url: 'upi://pay' }),
    false,
  ],
])('a page that was left %s on the return', async (_when, happen, isNew) => {
  await show({ url: PAGE });
  const before = screen.getByTestId('page');
  await act(async () => {
    before.props.onLoadStart();
    happen(before.props);
    mockAppState('background');
    mockAppState('active');
  });
  expect(screen.getByTestId('page') === before).toBe(!isNew);
});

test('who has become a guest in a page goes on without the cookie of before', async () => {
  await show({ url: PAGE });
  await act(async () => void store.dispatch(doGuestLogin()));
  const next = `${WEBVIEW_SERVER_URL}mapp/webview/other/`;
  await act(async () => {
    screen.getByTestId('page').props.onShouldStartLoadWithRequest({ url: next });
  });
  expect(source()).toEqual({ uri: next, headers: { countryCode: 'IND' } });
});

test.each([
  ['starts anew with it', false],
  ['stays, if the user may have typed in it', true],
])('a page that was opened before the first cookie came %s', async (_outcome, isTouched) => {
  store.dispatch(updateCookie(''));
  await show({ url: PAGE });
  const before = screen.getByTestId('page');
  if (isTouched) await fireEvent(before, 'touchStart');
  await act(async () => {
    store.dispatch(updateCookie('session=1'));
  });
  expect(screen.getByTestId('page') === before).toBe(isTouched);
  expect(source().headers.Cookie).toBe('session=1');
});

test('a page that failed loads again with the connection, one that stands does not', async () => {
  await show({ url: PAGE });
  const reconnect = () => act(async () => [false, true].forEach(connection.set));
  await reconnect();
  expect(mockReload).not.toHaveBeenCalled();
  await fireEvent(screen.getByTestId('page'), 'error', {});
  await reconnect();
  await reconnect();
  expect(mockReload).toHaveBeenCalledTimes(1);
});

test('a page that the server does not bring is said to have failed, and can be tried again', async () => {
  await show({ url: PAGE });
  await render(screen.getByTestId('page').props.renderError());
  await fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  expect(mockReload).toHaveBeenCalledTimes(1);
});

test('an address that comes while the app is away loads on the return', async () => {
  jest.mocked(getUserDetails).mockImplementation((_base, _app, _user, callback) => {
    mockAppState('background');
    callback?.({}, 0);
  });
  await show({ url: PAGE, isAuthWebview: true });
  expect(source()).toBeUndefined();
  await act(async () => mockAppState('active'));
  expect(source()).toMatchObject({ uri: PAGE });
});

test('a user whom the server has signed out gets the login sheet in place of the page', async () => {
  jest.mocked(getUserDetails).mockImplementation((_base, _app, _user, callback, handler) => {
    handler?.showLogin?.();
    callback?.({}, 100);
  });
  await show({ url: PAGE, isAuthWebview: true });
  expect(source()).toBeUndefined();
  expect(screen.getByText(LOGIN)).toBeOnTheScreen();
  expect(store.getState().user.isGuestUser).toBe(true);
  expect(getUserDetails).toHaveBeenCalledTimes(1);
  await fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  expect(source()).toMatchObject({ uri: PAGE });
});

test('a page whose user could not be checked says so, and comes at the next try', async () => {
  const statuses = [500, 0];
  jest.mocked(getUserDetails).mockImplementation((_base, _app, _user, callback) => {
    callback?.({}, statuses.shift());
  });
  await show({ url: PAGE, isAuthWebview: true });
  expect(source()).toBeUndefined();
  await fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  expect(source()).toMatchObject({ uri: PAGE });
});

test('only own pages may ask for a sign-in; the host hears of every message', async () => {
  const onMessage = jest.fn();
  await show({ url: PAGE, onMessage });
  await post(OUTSIDE, { eventCode: 100 });
  expect(screen.queryByText(LOGIN)).toBeNull();
  await post(PAGE, { eventCode: 100 });
  expect(screen.getByText(LOGIN)).toBeOnTheScreen();
  expect(onMessage).toHaveBeenCalledTimes(2);
});

test('a link goes to its screen, a document to its viewer, the rest to a page of its own', async () => {
  const opened = jest.fn();
  DeepLinkRouter.addScheme(WEBVIEW_SERVER_URL);
  DeepLinkRouter.addRoute('/stock/::stockId(:int)/', opened);
  await show({ url: PAGE });
  const follow = (url: string) =>
    screen.getByTestId('page').props.onShouldStartLoadWithRequest({ url });

  expect(follow(`${WEBVIEW_SERVER_URL}stock/7/`)).toBe(false);
  expect(opened).toHaveBeenCalledWith(expect.objectContaining({ stockId: '7' }));
  expect(follow(`${OUTSIDE}report.pdf?a=1`)).toBe(false);
  expect(navigation.navigate.mock.calls).toEqual([
    ['PdfViewer', { title: '', url: `${OUTSIDE}report.pdf?a=1` }],
  ]);
  expect(follow(OUTSIDE)).toBe(false);
  expect(follow('javascript:alert(1)//')).toBe(false);
  expect(navigation.push.mock.calls).toEqual([['WebView', { url: OUTSIDE }]]);
});

test('a link leads on again after the page has gone back by itself', async () => {
  const next = `${WEBVIEW_SERVER_URL}mapp/webview/other/`;
  await show({ url: PAGE });
  const follow = () =>
    act(async () => {
      screen.getByTestId('page').props.onShouldStartLoadWithRequest({ url: next });
    });
  const reach = (url: string) =>
    act(async () => screen.getByTestId('page').props.onNavigationStateChange({ url }));
  await reach(PAGE);
  await follow();
  await reach(next);
  await reach(PAGE);
  await follow();
  expect(source().uri).toBe(next);
});
