import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import type { StockIdentity, StockRouteParams } from '@/core/types';
import { BetaAnalysis } from './BetaAnalysis';
import { getDeliveryPage } from './deliveryPage';
import { MomentumItem } from './MomentumItem';
import { SmaEma } from './SmaEma';

const known = { stock_id: 7, BSEcode: '500', get_full_name: 'Asha & Rao' };

test.each<[StockIdentity | undefined, StockRouteParams | undefined, string | undefined]>([
  [known, { stockId: 1 }, '7/500/asha__and__rao/'],
  [{ stock_id: 7 }, { stockId: 1, stockCode: 'A/B', stockName: 'C' }, '1/A%2FB/c/'],
  [undefined, { stockId: 1, stockCode: '..', stockName: 'C' }, '1/'],
  [undefined, { stockId: '%2e%2e', stockCode: 'A' }, undefined],
  [undefined, undefined, undefined],
])('deliveries of %j, opened with %j', (stock, params, path) => {
  const page = getDeliveryPage(stock, params);
  if (path) expect(page?.endsWith(`/equity/delivery-analysis-webview/${path}`)).toBe(true);
  else expect(page).toBeUndefined();
});

const show = (element: React.ReactElement) => render(<Provider store={store}>{element}</Provider>);
const counts = () => screen.queryAllByText(/^\d+\/\d+$/).map(({ children }) => children.join(''));
const names = () => screen.queryAllByText(/^A\d$/).map(({ children }) => children.join(''));

test('the averages are counted and listed for the kind that is chosen', async () => {
  const readings = [1, 2, 3].map((number) => ({ name: `A${number}`, value: number }));
  await show(
    <SmaEma
      title="SMA/EMA"
      data={{
        ma_signal: {
          sma_bullish: '5',
          sma_bearish: 2,
          sma_total: 7,
          ema_bullish: 5,
          ema_bearish: 2,
          ema_total: 0,
        },
        sma_parameters: readings,
      }}
    />,
  );
  expect(counts()).toEqual(['5/7', '2/7']);
  // Row by row: the first half stands on the left.
  expect(names()).toEqual(['A1', 'A3', 'A2']);
  await fireEvent.press(screen.getByRole('radio', { name: 'EMA' }));
  expect(counts()).toEqual([]);
  expect(screen.queryByText(/^Bullish v\/s/)).toBeNull();
  expect(names()).toEqual([]);
});

test.each([
  [{ bullish: 3 }, ['3/3']],
  [{ bullish: 0, bearish: 0 }, []],
  [{ color: 'neutral' }, []],
])('oscillators that say %j', async (oscillator_signal, shown) => {
  await show(<SmaEma title="Oscillator Trend" data={{ oscillator_signal }} hideSwitch />);
  expect(counts()).toEqual(shown);
  expect(screen.queryByRole('radio')).toBeNull();
});

test.each([
  ['1.99', 1.99],
  ['-0.25', -0.25],
  ['12.3', 12.34],
])('an indicator reads %s, as precisely as the averages do', async (shown, value) => {
  await show(<MomentumItem data={{ name: 'Day SMA50', value }} />);
  expect(screen.getByText(shown)).toBeOnTheScreen();
});

test('a beta that nobody knows gets no tile, and 0 does', async () => {
  const values = [1.234, '0.8', 0, null, '', 'n/a', undefined];
  await show(
    <BetaAnalysis data={values.map((data, index) => ({ label: `${index + 1} Year`, data }))} />,
  );
  expect(screen.getAllByText(/Year/).map(({ children }) => children.join(''))).toEqual([
    '1 Year',
    '2 Years',
    '3 Years',
  ]);
  expect(screen.getAllByText(/^\d\.\d\d$/).map(({ children }) => children.join(''))).toEqual([
    '1.23',
    '0.80',
    '0.00',
  ]);
});
