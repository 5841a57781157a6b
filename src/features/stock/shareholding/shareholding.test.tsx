import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { getStockShareHoldingHistory } from '../stockService';
import { chartDataToModalData } from './categoryHistory';
import { ShareHoldingSummarySection } from './ShareHoldingSummarySection';
import { StockHoldingHistoryBSheet } from './StockHoldingHistoryBSheet';

jest.mock('../stockService', () => ({ getStockShareHoldingHistory: jest.fn() }));

// iOS lays a sheet that opens before the last one has gone into another window.
afterEach(() => new Promise((done) => setTimeout(done, 60)));

test('a category finds its history under the name that the chart data use', () => {
  const chart = { MF: [['Jun', 12]], Promoter: 'no list' };
  expect(chartDataToModalData({ chart, obj: { Type: 'Mutual Funds' } })).toEqual([
    { month: 'Jun', holdingPercent: 12 },
  ]);
  expect(chartDataToModalData({ chart, obj: { Type: 'Promoter' } })).toEqual([]);
  expect(chartDataToModalData({})).toEqual([]);
});

const quarters = [1, 2, 3, 4].map((number) => [`Q${number}`, `value-${number}`] as const);

test.each([
  ['value-1', ['Q1', 'Q2']],
  ['value-2', ['Q1', 'Q2']],
  ['value-4', ['Q1', 'Q4']],
  ['elsewhere', ['Q1']],
])(
  'with %s chosen the newest quarters and the chosen one are at hand',
  async (quarter, offered) => {
    const onQuarterChange = jest.fn();
    await render(
      <Provider store={store}>
        <ShareHoldingSummarySection
          summary={[{ Type: 'Promoter', Holding: 45.678 }]}
          dates={quarters}
          quarter={quarter}
          onQuarterChange={onQuarterChange}
          countryConfig={{}}
        />
      </Provider>,
    );
    expect(screen.getAllByText(/^Q\d$/).map(({ children }) => children.join(''))).toEqual(offered);
    expect(screen.getByText('45.68%')).toBeOnTheScreen();

    await fireEvent.press(screen.getByText('Show More'));
    await fireEvent.press(screen.getByRole('radio', { name: 'Q3' }));
    expect(onQuarterChange).toHaveBeenCalledWith(quarters[2]);
    expect(screen.getAllByText('Q3').length).toBeGreaterThan(0);
  },
);

test('a history shows its rows by quarter, and only the answer to the latest question', async () => {
  const ask = jest.mocked(getStockShareHoldingHistory);
  const sheet = createRef<StockHoldingHistoryBSheet>();
  await render(
    <StockHoldingHistoryBSheet ref={sheet} type="stock" holdingId={1} stock={{ NSEcode: 'ABC' }} />,
  );
  await act(async () => sheet.current?.openDialog());
  await act(async () => sheet.current?.openDialog());
  const answers = ask.mock.calls.map((call) => call.at(-1) as (rows: object[]) => void);
  const row = (Quarter: string, name: string, share: number) => ({
    Quarter,
    'Month Year': `Month of ${Quarter}`,
    "Holder's name": name,
    'Total no. shares held': 1200,
    'Percent Holding': share,
  });
  await act(async () => answers[0]([row('Q9', 'late answer', 1)]));
  expect(screen.queryByText('Late Answer')).toBeNull();

  await act(async () =>
    answers[1]([row('Q2', 'asha rao', 12.3456), row('Q1', 'asha rao', 0), row('Q2', 'b. nair', 3)]),
  );
  expect(screen.getAllByText(/^Month of/)).toHaveLength(2);
  expect(screen.getByText(/^12\.35% /)).toHaveTextContent('12.35%  (1,200)');
  expect(screen.getByText(/^- % /)).toBeOnTheScreen();
  expect(screen.queryByText('Pledged')).toBeNull();
});
