import { sendHttp } from '@/platform/http';
import { push } from '@/platform/push';
import { completeSignIn } from './completeSignIn';
import { store } from './store';
import { doGuestLogin, updateFirebaseSettings, updatePortfolio } from './store/actions';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const requests = () =>
  jest.mocked(sendHttp).mock.calls.map(([url, options]) => ({
    path: url.split('/v1/')[1],
    key: options?.headers?.KEY,
    pushToken: options?.body && JSON.parse(options.body).FCMtoken,
  }));
const settle = () => new Promise((resolve) => setTimeout(resolve, 20));

beforeEach(() => {
  jest.restoreAllMocks();
  jest.mocked(sendHttp).mockReset().mockRejectedValue(new Error('Network request failed'));
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'http://localhost:4700/v1/' } }));
  store.dispatch(doGuestLogin());
});

test('the user is in at once, whatever becomes of the requests that follow', async () => {
  jest.spyOn(push, 'getToken').mockResolvedValue('phone');
  store.dispatch(completeSignIn('key', true));
  expect(store.getState().user).toMatchObject({
    token: 'key',
    isLoggedIn: true,
    isGuestUser: false,
  });
  await settle();
  expect(requests()).toEqual([
    { path: 'userinfo/', key: 'key', pushToken: undefined },
    { path: 'auth/basicinfo/', key: 'key', pushToken: 'phone' },
  ]);
});

test('who only confirms who he is keeps his lists', () => {
  store.dispatch(completeSignIn('key', false));
  store.dispatch(updatePortfolio([[1, 'Mine']]));
  store.dispatch(completeSignIn('key', false));
  expect(store.getState().portfolio.portfolio).toEqual([[1, 'Mine']]);
  store.dispatch(completeSignIn('other', false));
  expect(store.getState().portfolio.portfolio).toEqual([]);
});

test('a phone without push messages signs in all the same', async () => {
  jest.spyOn(push, 'getToken').mockRejectedValue(new Error('no service'));
  store.dispatch(completeSignIn('key', false));
  await settle();
  expect(store.getState().user.isLoggedIn).toBe(true);
  expect(requests()).toEqual([]);
});
