/*
 * Follows the dashboard's pill through changes of tab and through a visit to another screen, with
 * a navigation that only records its blur listeners.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import FnOTabScreen from './FnOTabScreen';

jest.mock('@/platform/pager');

/**
 * Holds the blur listeners of the tab screen and the dashboard alike, so a test can play the
 * user's leaving by calling them all.
 */
const leaving = new Set<() => void>();
const navigation = {
  addListener: (event: string, listener: () => void) => {
    if (event === 'blur') leaving.add(listener);
    return () => leaving.delete(listener);
  },
};
const choose = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));

test('keeps the chosen dashboard until the user comes back to its tab from another screen', async () => {
  await render(
    <Provider store={store}>
      <FnOTabScreen navigation={navigation as never} route={{ params: { mtype: 'futures' } }} />
    </Provider>,
  );
  expect(screen.getByRole('tab', { name: 'Futures' })).toBeSelected();
  await choose('Options');
  await choose('Futures Heatmap');
  await choose('Dashboard');
  expect(screen.getByRole('tab', { name: 'Options' })).toBeSelected();

  await act(async () => {
    for (const leave of leaving) leave();
  });
  // Leaving alone changes nothing on show; the route's "futures" returns only after another tab
  // has been chosen and this one again.
  expect(screen.getByRole('tab', { name: 'Options' })).toBeSelected();
  await choose('Futures Heatmap');
  await choose('Dashboard');
  expect(screen.getByRole('tab', { name: 'Futures' })).toBeSelected();
});
