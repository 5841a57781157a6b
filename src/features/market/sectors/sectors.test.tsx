/*
 * Tests the hook, the helpers and the pages of the sectors against a fake server: replies holds
 * what an address answers, asked lists what was requested, and pass lets time go by. Only sending
 * and the app's state are replaced; the loaders, hooks and components between them are the real
 * ones. Pages are opened by helpers and then told to load through a ref, as their owners would do.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { type ComponentType, createRef } from 'react';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { asked, pass, replies, serve } from '@/core/testServer';
import type { CountryRecord, StockCardRow, TableCell } from '@/core/types';
import type { subscribeAppState } from '@/platform/appState';
import { sendHttp } from '@/platform/http';
import type { MarketTabProps } from '../types';
import { Constituents, type ConstituentsHandle } from './Constituents';
import { gainersLosersChart } from './charts';
import SectorDetailScreen from './SectorDetailScreen';
import { advanceDeclineRatio } from './SectorDetailsSection';
import SectorsScreen from './SectorsScreen';
import { useFilterAndSortableList } from './useFilterAndSortableList';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));

/**
 * Filled when something subscribes to the app's state, so a page must be drawn before a test calls
 * it.
 */
let tellAppState: Parameters<typeof subscribeAppState>[0];

jest.mock('@/platform/appState', () => ({
  subscribeAppState: (listener: typeof tellAppState) => {
    tellAppState = listener;
  },
}));

/**
 * Eleven minutes in the background stand for the night. The last pass lets the answers arrive that
 * the return has asked for.
 */
async function passNight() {
  tellAppState('background');
  await pass(11 * 60_000);
  await act(() => tellAppState('active'));
  await pass();
}

beforeEach(() => serve());
// Gives the real clock back, so that no faked one reaches the next test.
afterEach(() => jest.useRealTimers());

/**
 * The unique_name matters just for cells that are treated by their kind; the others repeat their
 * name.
 */
const cell = (name: string, value: unknown, unique_name = name): TableCell => ({
  name,
  value,
  unique_name,
});
/**
 * The four cells cover different cases: a PE that may be missing, a Debt of 0, a price made of two
 * numbers, and a chart whose 777 is not shown as text.
 */
const card = (get_full_name: string, pe: unknown, low: number, changePercent: number) => ({
  obj: { get_full_name },
  array: [
    cell('PE', pe),
    cell('Debt', 0),
    cell('Day High Low', { low, changePercent }, 'getpriceAnalysisMobileJson'),
    cell('Chart', { data: [777] }, 'sparkline3Mdata'),
  ],
});

test('cards are sorted from the highest down, then up, and searched in what they show', async () => {
  const rows: StockCardRow[] = [
    card('beta Bank', 12, 310, 2),
    card('Alpha Steel', null, 520, 4),
    card('Gamma Bank', 12, 98, -3),
    card('Delta Foods', 40, 64, 1),
  ];
  const { result, rerender } = await renderHook(
    (list: StockCardRow[]) => useFilterAndSortableList(list, 'PE'),
    { initialProps: rows },
  );
  // Shortens the list to first letters, so "DbGA" reads Delta, beta, Gamma, Alpha.
  const shown = () => result.current.listData?.map(({ obj }) => obj.get_full_name?.[0]).join('');
  const press = (name: string) => act(async () => result.current.onSortOptionPress({ name }));
  // The wait of 600 ms outlasts the delay between typing and filtering.
  const type = async (text: string) => {
    await act(async () => result.current.onFilterTextChange(text));
    await pass(600);
  };

  // By PE: 40, then the two with 12 in the order they came, and the missing one last.
  expect(shown()).toBe('DbGA');
  await press('PE');
  // Turned round, the 12s come before 40, but the card without a PE stays last and does not move
  // to the front.
  expect(shown()).toBe('bGDA');
  await press('Day High Low');
  // A new column starts from the highest again. The order follows changePercent, 4, 2, 1 and -3;
  // by the low price Gamma with 98 would stand before Delta with 64.
  expect(shown()).toBe('AbDG');
  await press('Name');
  // The small b of beta stands between D and A, so case does not count in the order of names.
  expect(shown()).toBe('GDbA');
  // Equal ones keep the order that they had by name.
  await press('PE');
  expect(shown()).toBe('DGbA');

  // The search ignores case as well, and leaves the sort as it is.
  await type('BANK');
  expect(shown()).toBe('Gb');
  // The first press sorts the names downwards, the second turns them round, and the search holds
  // through both.
  await press('Name');
  await press('Name');
  expect(shown()).toBe('bG');
  // Found in Delta's low price, so the search looks into cells and not just at names.
  await type('64');
  expect(shown()).toBe('D');
  // The numbers of a chart, a missing value and an object turned to text are not seen on a card,
  // so they must find nothing.
  for (const hidden of ['777', 'null', '[object']) {
    await type(hidden);
    expect(shown()).toBe('');
  }
  // Found in 520, 310 and 40. Each card also has a Debt of 0, yet Gamma is not found, so that 0
  // does not count as a match.
  await type('0');
  expect(shown()).toBe('AbD');

  // The same rows in a new array count as another list: the text is emptied and the sort goes back
  // to PE from the highest down.
  await rerender([...rows]);
  expect(result.current.filterText).toBe('');
  expect(shown()).toBe('DbGA');
});

// The cases cover a plain quotient, a division by zero, a missing count, counts as text, text that
// is no number, and no counts at all.
test.each([
  [{ advance: 30, decline: 10 }, '3'],
  [{ advance: 5, decline: 0 }, '5/0'],
  [{ decline: 7 }, '0'],
  [{ advance: '9', decline: '12' }, '0.75'],
  [{ advance: '-', decline: '-' }, '-'],
  [{}, '-'],
])('of %j the ratio is %s', (overview, ratio) => {
  // The cast lets through the counts given as text, which the type does not allow.
  expect(advanceDeclineRatio(overview as never)).toBe(ratio);
});

// The day is empty and comes first, so the ranges have to be taken from the week; the month lacks
// one of them and gets null there.
test('each range of changes is a part of every bar', () => {
  const { categories, series } = gainersLosersChart({
    day_changeP: { distribution: [] },
    week_changeP: {
      distribution: [
        { range: '0 to 2%', value: 3 },
        { range: '> 5%', value: 1 },
      ],
    },
    month_changeP: { distribution: [{ range: '> 5%', value: 4 }] },
  });
  expect(categories).toEqual(['Day Change %', 'Week Change %', 'Month Change %']);
  expect(series.map(({ name, data }) => [name, data])).toEqual([
    ['0 to 2%', [null, 3, null]],
    ['> 5%', [null, 1, 4]],
  ]);
});

/**
 * Draws the list but asks for nothing; the test does that through the ref that it gets back.
 */
async function open(country = '') {
  const tab = createRef<ConstituentsHandle>();
  await render(
    <Provider store={store}>
      <Constituents
        ref={tab}
        id="INDUS50"
        sectorType="index"
        country={country}
        navigation={{}}
        countryConfig={{}}
        host={() => null}
      />
    </Provider>,
  );
  return tab;
}

test('a foreign index comes from its own country, with prices in its currency', async () => {
  // Serves anew with a country list, from which the symbol for the prices is taken.
  serve({ countryList: [{ code: 'USA', symbol: '$' }] as CountryRecord[] });
  const tableHeaders = [{ unique_name: 'currentPrice', name: 'LTP' }];
  const tableData = [{ stock_id: 1, stockName: 'Oakriver', currentPrice: 548.9 }];
  replies['index-constituents/INDUS50/'] = { body: { tableHeaders, tableData } };
  const tab = await open('USA');
  await act(async () => tab.current?.getSectorData());
  await pass();
  expect(screen.getByText('$548.9')).toBeOnTheScreen();
  // The second argument of the last request holds its options, and the country has to be among the
  // headers.
  const [, options] = jest.mocked(sendHttp).mock.lastCall ?? [];
  expect(options?.headers).toMatchObject({ countryCode: 'USA' });
});

test('the first stock stands open, in whatever order they come', async () => {
  // Four columns are needed, because a closed card shows three. The Debt of a stock then tells
  // whether its card is open.
  const names = ['LTP', 'PE', 'ROE', 'Debt'];
  const tableHeaders = names.map((name) => ({ unique_name: name, name }));
  const tableData = [
    { stock_id: 1, stockName: 'Oakriver', LTP: 50, PE: 8, ROE: 12, Debt: 301 },
    { stock_id: 2, stockName: 'Elmfield', LTP: 40, PE: 9, ROE: 15, Debt: 302 },
  ];
  replies['index-constituents/INDUS50/'] = { body: { tableHeaders, tableData } };
  const tab = await open();
  await act(async () => tab.current?.getSectorData());
  await pass();
  // The fourth figure of a stock shows when it is open.
  expect(screen.getByText('301')).toBeOnTheScreen();
  expect(screen.queryByText('302')).toBeNull();
  // By PE Elmfield leads with 9 against 8, so it becomes the first card and opens, and Oakriver
  // closes.
  await fireEvent.press(screen.getByRole('button', { name: 'PE' }));
  await pass();
  expect(screen.getByText('302')).toBeOnTheScreen();
  expect(screen.queryByText('301')).toBeNull();

  // Changes the row that the reply still holds, so the next request gets 312. Elmfield must still
  // be first after it, or its Debt would not show.
  tableData[1].Debt = 312;
  await passNight();
  expect(screen.getByText('312')).toBeOnTheScreen();

  await fireEvent.press(screen.getByRole('button', { name: 'Search in this list' }));
  expect(screen.getByPlaceholderText('Search for stock')).toBeOnTheScreen();
});

// The title is made of the kind and the name in the link, and the empty list of requests shows
// that nothing was asked of the server.
test('a group of an unknown kind keeps the name of its link, and has no sections', async () => {
  const params = { sectorType: 'theme', pk: 3, get_full_name: 'Green Energy' };
  const Page = SectorDetailScreen as ComponentType<{ navigation: object; route: object }>;
  await render(
    <Provider store={store}>
      <Page navigation={{}} route={{ params }} />
    </Provider>,
  );
  await pass();
  expect(screen.getByText('Theme / Green Energy')).toBeOnTheScreen();
  expect(screen.queryByText('Gainers vs Losers')).toBeNull();
  expect(asked).toEqual([]);
});

test('an index is asked for by its code, then by its number; a filter holds until it is ended', async () => {
  // The id of 9 in the first answer is what the later requests go by.
  const body = { marketOverview: { id: 9 }, tableHeaders: [], tableData: [] };
  replies['index-constituents/INDUS50/'] = { body };
  replies['index-constituents/9/'] = { body };
  const tab = await open();
  // Without an argument the last choice is kept: filter 7 holds through the third call, 0 ends it,
  // and the fifth call finds it still ended.
  for (const choice of [
    undefined,
    { filterListId: 7 },
    undefined,
    { filterListId: 0 },
    undefined,
  ]) {
    await act(async () => tab.current?.getSectorData(choice));
    await pass();
  }
  const filtered = { ctype: 'index', input_code: 9, filterListId: 7 };
  // The second part of the path is the code or number: "index-constituents/INDUS50/" gives
  // "INDUS50".
  expect(asked.map(({ path, fields }) => [path.split('/')[1], fields])).toEqual([
    ['INDUS50', {}],
    ['9', filtered],
    ['9', filtered],
    ['9', {}],
    ['9', {}],
  ]);
});

/**
 * The route is empty, so no link sets a period or a view: the screen starts with "day" and the
 * dashboard. The cast stands for the props that these tests do not need.
 */
async function openSectors() {
  const tab = createRef<SectorsScreen>();
  const props = {
    baseRef: null,
    navigation: {},
    route: {},
    countryConfig: {},
    isSelected: true,
    onSelectedFilter: () => {},
  } as unknown as MarketTabProps & { onSelectedFilter: () => void };
  await render(
    <Provider store={store}>
      <SectorsScreen ref={tab} {...props} />
    </Provider>,
  );
  await act(async () => tab.current?.getData());
  await pass();
}

test('figures keep the name of their own period until those of another one are there', async () => {
  const body = { sector: { tableHeaders: [], tableData: [] } };
  replies['market/sector-industry-index/dashboard/v2/day/'] = { body };
  // The week's answer takes five seconds, which leaves time to look at the screen between the
  // choice and the new figures.
  replies['market/sector-industry-index/dashboard/v2/week/'] = { body, ms: 5000 };
  await openSectors();
  await fireEvent.press(screen.getByRole('button', { name: '% Day Change' }));
  await fireEvent.press(screen.getByRole('radio', { name: '% Week Change' }));
  await pass();
  // The button follows the choice at once, while the text of the block still names the period of
  // the figures shown.
  expect(screen.getByRole('button', { name: '% Week Change' })).toBeOnTheScreen();
  expect(screen.getByText('% Day Change')).toBeOnTheScreen();
  await pass(5000);
  expect(screen.getByText('% Week Change')).toBeOnTheScreen();
  expect(screen.queryByText('% Day Change')).toBeNull();
});

test('a night brings the day’s changes, and leaves the search as it was until another list', async () => {
  const tableHeaders = [{ unique_name: 'day', name: 'Day Change' }];
  // Both blocks hold a member named Power, which "bank" does not match, so its presence tells
  // whether the search is in force. The first figure differs for each block and each day.
  const block = (name: string, day: number) => ({
    tableHeaders,
    tableData: [
      { stock_column: { pk: 1, get_full_name: name }, day },
      { stock_column: { pk: 2, get_full_name: 'Power' }, day: 7 },
    ],
  });
  const path = 'market/sector-industry-index/dashboard/v2/day/';
  replies[path] = { body: { sector: block('Banks', 11), industry: block('Private Banks', 12) } };
  await openSectors();
  await fireEvent.press(screen.getByRole('tab', { name: 'sectors' }));
  await fireEvent.press(screen.getByRole('button', { name: 'Search in this list' }));
  // The space at the end is gone from the box when it is read after the night.
  await fireEvent.changeText(screen.getByPlaceholderText('Search for sectors'), 'bank ');
  await pass(600);

  // Set before the night, so that the renewal finds the new figures: 11 becomes 21, and 12 becomes
  // 22.
  replies[path] = { body: { sector: block('Banks', 21), industry: block('Private Banks', 22) } };
  await passNight();
  expect(screen.getByText('21')).toBeOnTheScreen();
  expect(screen.getByDisplayValue('bank')).toBeOnTheScreen();
  expect(screen.queryByText('Power')).toBeNull();

  // Another block is another list: the search is cleared, and Power shows again beside the new
  // figure.
  await fireEvent.press(screen.getByRole('tab', { name: 'industries' }));
  expect(screen.getByText('22')).toBeOnTheScreen();
  expect(screen.getByText('Power')).toBeOnTheScreen();
});
