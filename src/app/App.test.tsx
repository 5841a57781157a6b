import { store } from '@/core/store';
import { RATING_MODAL_CLOSE, USER_DETAILS } from '@/core/store/types';
import { App, getActiveRouteName, getNavigationParams } from './App';

// The drawer's animations need a phone.
jest.mock('./AppNavigator', () => ({ AppNavigator: () => null }));

const HOUR_MS = 3_600_000;

test.each([
  ['may not be asked', false, null, 'exit'],
  ['was never asked', true, null, 'rating'],
  ['was asked three hours ago', true, 3, 'rating'],
  ['was asked an hour ago', true, 1, 'exit'],
])('the back button at the root, for a user who %s', (_who, showRating, hoursAgo, answer) => {
  store.dispatch({ type: USER_DETAILS, payload: { showRating } });
  const closedAt = hoursAgo === null ? 0 : Date.now() - hoursAgo * HOUR_MS;
  store.dispatch({ type: RATING_MODAL_CLOSE, payload: closedAt });
  const app = new App({});
  const show = jest.fn();
  const showModal = jest.fn();
  Object.assign(app, { toastRef: { show }, ratingModal: { current: { showModal } } });

  expect(app.handleBackButton()).toBe(true);
  expect(showModal).toHaveBeenCalledTimes(answer === 'rating' ? 1 : 0);
  if (answer === 'exit') {
    expect(show).toHaveBeenCalledWith('Press back again to exit');
    expect(app.handleBackButton()).toBe(false);
  }
});

test('names the deepest visible route', () => {
  const state = {
    index: 0,
    routes: [
      {
        name: 'App',
        state: { index: 1, routes: [{ name: 'Home' }, { name: 'Stocks', params: { stockId: 7 } }] },
      },
    ],
  };
  expect(getActiveRouteName(state)).toBe('Stocks');
  expect(getNavigationParams(state)).toEqual({ stockId: 7 });
  expect(getActiveRouteName(undefined)).toBe('');
});
