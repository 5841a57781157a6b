import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Provider } from 'react-redux';
import { countryCurrencyConfig } from '@/core/country';
import { store } from '@/core/store';
import { updateFirebaseSettings } from '@/core/store/actions';
import type { StockShareholdingData } from '../stockMappers';
import {
  getStockShareHoldingGlobal,
  getStockShareHoldingHistory,
  getStockTechnical,
} from '../stockService';
import type { StockTabProps } from '../types';
import { chartDataToModalData } from './categoryHistory';
import { DetailedHolding } from './DetailedHolding';
import { ShareHoldingSummarySection } from './ShareHoldingSummarySection';
import { StockHoldingHistoryBSheet } from './StockHoldingHistoryBSheet';
import StockShareHoldingGlobalScreen from './StockShareHoldingGlobalScreen';
import { viewOfMonth, viewOfQuarter } from './shareholdingView';

jest.mock('../stockService', () => ({
  getStockShareHoldingGlobal: { ask: jest.fn() },
  getStockShareHoldingHistory: { ask: jest.fn() },
  getStockTechnical: { ask: jest.fn() },
}));

store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'https://api.example.com/' } }));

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
  },
);

test('a history shows its rows by quarter, and only the answer to the latest question', async () => {
  const ask = jest.mocked(getStockShareHoldingHistory.ask);
  const sheet = createRef<StockHoldingHistoryBSheet>();
  await render(
    <StockHoldingHistoryBSheet ref={sheet} type="stock" holdingId={1} stock={{ NSEcode: 'ABC' }} />,
  );
  await act(async () => sheet.current?.openDialog());
  await act(async () => sheet.current?.openDialog());
  const answers = ask.mock.calls.map(([, , answer]) => answer as (rows: object[]) => void);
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

const data = (more: Partial<StockShareholdingData>): StockShareholdingData => ({
  stock: {},
  summary: [],
  detailedHolding: [],
  ...more,
});
const YEARS = [2019, 2020, 2021, 2022, 2023, 2024];

test('quarters are charted from the newest on, five at most and never the oldest', () => {
  const chart = {
    Promoter: [['Quarter'], ...YEARS.map((year) => [`Mar ${year}`, `${year - 1970}.68`, 0, 1.5])],
    DII: [['Quarter'], ['Mar 2024', 3]],
    FII: [
      ['Mar 2023', 2],
      ['Total', null],
      ['2024', 7],
    ],
    MF: [['Quarter']],
  };
  const dateList = [['March 2024', 'q24'] as const];
  const view = viewOfQuarter(data({ chart, dateList, quarterString: 'q24' }));
  expect(view.quarterName).toBe('March 2024');
  expect(view.patterns).toMatchObject([
    {
      category: 'Promoter',
      months: ["MAR ' 24", "MAR ' 23", "MAR ' 22", "MAR ' 21", "MAR ' 20"],
      percents: [54.6, 53.6, 52.6, 51.6, 50.6],
      pledges: [1.5, 1.5, 1.5, 1.5, 1.5],
    },
    { category: 'FII', months: ['', ''], percents: [7, null], pledges: [] },
  ]);
  // The history lists what the charts leave out, too.
  expect(chartDataToModalData({ chart: view.history, obj: { Type: 'Promoter' } })).toHaveLength(6);
  expect(chartDataToModalData({ chart: view.history, obj: { Type: 'DII' } })).toHaveLength(1);
});

test('months are charted in their order, without the row that names the columns', () => {
  countryCurrencyConfig.countryCode = 'DEU';
  const chart = {
    Insider: [['Month'], ['Jan 2024', 41.457], ['Feb 2024', 42]],
    Institutional: [],
  };
  const insights = { Insider: [['x', 'Fewer', 'negative'], ['x']] };
  const view = viewOfMonth(data({ chart, insights, dateList: ['Feb 2024', 'Jan 2024'] }), '');
  countryCurrencyConfig.countryCode = 'IND';
  expect(view).toMatchObject({ quarterName: 'Feb 2024', hasPatternDots: false });
  expect(view.patterns).toMatchObject([
    {
      months: ["JAN ' 24", "FEB ' 24"],
      percents: [41.46, 42],
      insights: [{ text: 'Fewer', color: 'negative' }, { text: '' }],
    },
  ]);
});

test('a reply without charts and sentences is one without them', () => {
  const bare = data({ chart: undefined, insights: undefined });
  expect(viewOfQuarter(bare).patterns).toEqual([]);
  expect(viewOfMonth(bare, 'Jan 2024').patterns).toEqual([]);
});

test('owners are asked for by the code of a stock that was opened by its id', async () => {
  const tab = createRef<StockShareHoldingGlobalScreen>();
  const props: Partial<StockTabProps> = {
    stockId: 7,
    stockCode: '',
    countryConfig: { SHARE_HOLDING_URL: 'owners/' },
  };
  await render(
    <Provider store={store}>
      <StockShareHoldingGlobalScreen ref={tab} {...(props as StockTabProps)} />
    </Provider>,
  );
  jest
    .mocked(getStockTechnical.ask)
    .mockImplementation((_caller, _args, answer) => answer({ stock: { BSEcode: '500' } }));
  await act(async () => tab.current?.getData());
  expect(jest.mocked(getStockTechnical.ask).mock.calls[0][1][0]).toBe(7);
  const { calls } = jest.mocked(getStockShareHoldingGlobal.ask).mock;
  expect(calls.map(([, args]) => args)).toEqual([['500', 'owners/', '']]);
});

test('under a new month its own figures stand, or none', async () => {
  const tab = createRef<StockShareHoldingGlobalScreen>();
  const props: Partial<StockTabProps> = {
    stockCode: '500',
    isSelected: true,
    countryConfig: {},
    updateToolbarTitle: jest.fn(),
  };
  await render(
    <Provider store={store}>
      <StockShareHoldingGlobalScreen ref={tab} {...(props as StockTabProps)} />
    </Provider>,
  );
  const answer = (month: string, Holding: number) => {
    const { calls } = jest.mocked(getStockShareHoldingGlobal.ask).mock;
    const summary = [{ Type: 'Insider', Holding }];
    const dateList = ['Mar 2024', 'Feb 2024'];
    return act(async () => calls.at(-1)?.[2](data({ summary, dateList, quarterString: month })));
  };
  const isMarked = (name: string) => screen.getByRole('button', { name, selected: true });
  await act(async () => tab.current?.getData());
  await answer('Mar 2024', 51);
  expect(screen.getByText('51.00%')).toBeTruthy();
  await fireEvent.press(screen.getByText('Feb 2024'));
  expect(isMarked('Feb 2024')).toBeTruthy();
  expect(screen.queryByText('51.00%')).toBeNull();
  await answer('Feb 2024', 49);
  expect(screen.getByText('49.00%')).toBeTruthy();
});

test('of each category the three largest holders are listed, and lead to their pages', async () => {
  const push = jest.fn();
  const names = ['two', 'nine', 'four', 'twelve', 'one'];
  const percents = [2, 9, 4, 12.345, 1];
  const holdingData = names.map((holding_name, index) => ({
    holding_name,
    holding_percent: percents[index],
    shares_pledged_percentage: index === 1 ? 3.5 : 0,
  }));
  const detailedHolding = [
    { title: 'FII', holdingData },
    { title: 'MF', holdingData: [] },
  ];
  const { categories } = viewOfQuarter(data({ detailedHolding }));
  await render(
    <Provider store={store}>
      <DetailedHolding
        detailedHolding={categories}
        quarterName=""
        showHistory={jest.fn()}
        navigation={{ push }}
      />
    </Provider>,
  );
  const links = screen.getAllByRole('link');
  expect(links).toHaveLength(3);
  expect(links[0]).toHaveAccessibleName('Twelve');
  expect(links[1]).toHaveAccessibleName('Nine Pledged: 3.5%');
  expect(links[2]).toHaveAccessibleName('Four');
  expect(screen.getByText('12.35%')).toBeOnTheScreen();
  expect(screen.getAllByText(/^Pledged/)).toHaveLength(1);
  expect(screen.queryByText('MF')).toBeNull();
  await fireEvent.press(links[1]);
  expect(push).toHaveBeenCalledWith(
    'SuperstarInfo',
    expect.objectContaining({ superstarId: -1, superstarString: 'nine', superstarName: 'nine' }),
  );
});
