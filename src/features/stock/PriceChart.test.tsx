/*
 * Checks that the period marked on the chart card is also the one its High and Low are labelled
 * with.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { StockOverviewChart } from './PriceChart';

const card = (defaultTimeline: string) => (
  <Provider store={store}>
    <StockOverviewChart chart={{ eod: [], live: [], defaultTimeline }} />
  </Provider>
);

const expectPeriod = (label: string) => {
  expect(screen.getByRole('button', { name: label, selected: true })).toBeTruthy();
  expect(screen.getByText(`${label} High`)).toBeTruthy();
};

// Until a period is picked, a new default moves the mark from 3M to 1Y. After 1M is picked, the
// default 6M no longer has any effect.
test('the marked period is the one drawn, also after a reload', async () => {
  const { rerender } = await render(card('3M'));
  expectPeriod('3M');
  await rerender(card('1Y'));
  expectPeriod('1Y');
  await fireEvent.press(screen.getByRole('button', { name: '1M' }));
  expectPeriod('1M');
  await rerender(card('6M'));
  expectPeriod('1M');
});
