import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { fetcher } from '@/core/request';
import { store } from '@/core/store';
import {
  doUserLogin,
  setActiveWatchlist,
  showRatingModal,
  updateFirebaseSettings,
  updatePortfolio,
} from '@/core/store/actions';
import { sendHttp } from '@/platform/http';
import { BaseComponent } from './BaseComponent';
import type { ScreenHost } from './types';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const API = 'http://localhost:4700/v1/';
const host = createRef<ScreenHost>();

const answer = (status: number, ms = 0) =>
  jest.mocked(sendHttp).mockImplementationOnce(async () => {
    await new Promise((resolve) => setTimeout(resolve, ms));
    return {
      status: 200,
      header: () => null,
      text: async () => '',
      json: async () => ({ head: { status }, body: {} }),
    };
  });
const pass = (ms: number) => act(async () => void (await jest.advanceTimersByTimeAsync(ms)));
const request = async (handler = host.current) => {
  const { token } = store.getState().user;
  await act(async () => fetcher(`${API}x/`, 'GET', {}, handler, 'app', token));
  await pass(300);
};

beforeEach(async () => {
  jest.useFakeTimers();
  jest.mocked(sendHttp).mockReset().mockRejectedValue(new Error('offline'));
  store.dispatch(updateFirebaseSettings({ version: { baseUrl: API } }));
  store.dispatch(doUserLogin('token'));
  await render(
    <Provider store={store}>
      <BaseComponent ref={host} currStock={{ stock_id: 7, name: 'Steel' }} />
    </Provider>,
  );
});
afterEach(() => jest.advanceTimersByTimeAsync(100));

test('refused and failed requests get their standard answers', async () => {
  answer(403);
  await request();
  expect(screen.getByText('Authorisation Failed')).toBeOnTheScreen();
  await request();
  expect(screen.getByText('Network request failed')).toBeOnTheScreen();
  answer(3);
  await request();
  expect(screen.getByText('Please Switch country to do the action')).toBeOnTheScreen();
});

test('a refused sign-in asks for a new one and leaves a guest without lists, whose token stays', async () => {
  store.dispatch(updatePortfolio([[1, 'Mine']]));
  store.dispatch(setActiveWatchlist({ 7: [1] }));
  answer(100);
  await request();
  expect(screen.getByText('Log in or Sign up to Continue:')).toBeOnTheScreen();
  expect(store.getState().portfolio.portfolio).toEqual([]);
  expect(store.getState().watchlist.activeWatchlist).toEqual({});
  const guest = store.getState().user;
  expect(guest.isGuestUser).toBe(true);
  answer(100);
  await request();
  expect(store.getState().user).toBe(guest);
});

test.each([
  ['signs the user out and clears what is his', null, []],
  ['leaves alone who has signed in since', 'next', [[1, 'Mine']]],
])('the server confirms that a sign-in has ended: %s', async (_, next, portfolio) => {
  answer(100);
  answer(100, 1000);
  await request();
  if (next) await act(async () => store.dispatch(doUserLogin(next)));
  store.dispatch(updatePortfolio([[1, 'Mine']]));
  await pass(1000);
  expect(store.getState().user).toMatchObject({
    token: next,
    isLoggedIn: Boolean(next),
    isGuestUser: false,
  });
  expect(store.getState().portfolio.portfolio).toEqual(portfolio);
});

test('a copy of the host with a toast of its own still answers for it', async () => {
  const showToast = jest.fn();
  const copy = { ...(host.current as ScreenHost), showToast };
  answer(400);
  await request(copy);
  expect(showToast).toHaveBeenCalledWith('Bad Request');
  answer(100);
  await request(copy);
  expect(screen.getByText('Log in or Sign up to Continue:')).toBeOnTheScreen();
});

const giveTwoStars = async () => {
  await act(async () => store.dispatch(showRatingModal()));
  await pass(600);
  await fireEvent.press(screen.getByLabelText('2 stars'));
};

test('what one user has typed about the app is not there for the next', async () => {
  await giveTwoStars();
  await fireEvent.changeText(screen.getByLabelText('Add comments'), 'Too slow');
  await fireEvent.press(screen.getByAccessibilityHint('Close the rating popup'));
  await pass(2000);
  await act(async () => store.dispatch(doUserLogin('next')));
  await giveTwoStars();
  expect(screen.getByLabelText('Add comments').props.value).toBe('');
});

test('the rating popup follows the store, and few stars ask for words', async () => {
  await giveTwoStars();
  await fireEvent.changeText(screen.getByLabelText('Add comments'), 'Too slow');

  // A lost connection ends the wait and keeps the words.
  await fireEvent.press(screen.getByLabelText('SUBMIT FEEDBACK'));
  await pass(0);
  expect(screen.getByText('Please try again')).toBeOnTheScreen();

  // The words arrive, the stars only at the second try.
  jest.mocked(sendHttp).mockClear();
  for (const status of [0, 1, 0]) answer(status);
  for (const _ of [1, 2]) {
    await fireEvent.press(screen.getByLabelText('SUBMIT FEEDBACK'));
    await pass(600);
  }
  const bodies = jest
    .mocked(sendHttp)
    .mock.calls.map(([, options]) => JSON.parse(options?.body ?? ''));
  expect(bodies).toMatchObject([
    { Subject: 'App Feedback', Message: 'Too slow' },
    { rating: 2, rating_status: '' },
    { rating: 2, rating_status: '' },
  ]);
  expect(screen.queryByText('Help Us Improve')).toBeNull();
  expect(store.getState().user.showRatingModal).toBe(false);
});

test.each([
  ['none', '', undefined],
  ['some that the server refuses', 'Too slow', 'Too slow'],
])('stars are saved whatever becomes of the words: %s', async (_, words, kept) => {
  await giveTwoStars();
  await fireEvent.changeText(screen.getByLabelText('Add comments'), words);
  for (const status of [1, 0]) answer(status);
  await fireEvent.press(screen.getByLabelText('SUBMIT FEEDBACK'));
  await pass(600);
  expect(jest.mocked(sendHttp).mock.lastCall?.[1]?.body).toContain('"rating":2');
  expect(screen.queryByLabelText('Add comments')?.props.value).toBe(kept);
});

test('five stars are saved once', async () => {
  await act(async () => store.dispatch(showRatingModal()));
  await pass(600);
  await fireEvent.press(screen.getByLabelText('5 stars'));
  const button = screen.getByLabelText('RATE SOLVANTRA');
  for (const _ of [1, 2]) await fireEvent.press(button);
  await pass(0);
  expect(sendHttp).toHaveBeenCalledTimes(1);
});
