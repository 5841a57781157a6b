/*
 * Checks how an overview reply is mapped, which pills it offers, how carousel pages are cut, how
 * the exchange codes are written and how the returns are worked out. The bodies are small and hold
 * just the fields that a case needs, so they also show what the mapper does with absent ones.
 */
import { formCarouselDataList, mapStockOverviewData } from './overviewData';
import { getCodeLine } from './StockDetails';
import { getReturns } from './StockReturnsBottomSheet';

const headers = (...names: string[]) => names.map((unique_name) => ({ unique_name }));
/**
 * Headings and values are matched by position, so the two lists must keep the same order.
 */
const stockOf = (page_type: string) => ({
  stockHeaders: headers('page_type', 'current_p'),
  stockData: [page_type, 100],
});

test('the reply becomes what the sections read', () => {
  // Leaves out `weaknesses` and adds a category, a fourth value and a `note` that the mapper has
  // to cope with.
  const overview = mapStockOverviewData({
    ...stockOf('Equity'),
    SWOTData: {
      tableHeaders: headers('title', 'screen_id'),
      tableData: { strengths: [['Low debt', 102]], threats: [], others: [['Hidden', 1]] },
    },
    summaryData: [
      ['Type', 'Holding', 'holdingId'],
      ['Mutual Funds', 12.5, '7-1', 'extra'],
    ],
    shBarChartData: {
      MF: [
        ['Month', 'MF'],
        ['Mar', 11],
        ['Jun', 12.5],
      ],
      note: 'no list',
    },
  });
  // `toMatchObject` compares only the fields named here. `asm` is an empty object and
  // `fundamental` has no pages because the body holds neither.
  expect(overview).toMatchObject({
    stock: { page_type: 'Equity', current_p: 100, asm: {} },
    shareholding: [{ Type: 'Mutual Funds', Holding: 12.5, holdingId: '7-1' }],
    fundamental: [],
    hasFundamentalPage: false,
  });
  // An empty list is kept, a category that was not sent stays absent, and `others` is dropped
  // because it is not among `SWOT_KEYS`.
  expect(overview.swot).toEqual({
    strengths: [{ title: 'Low debt', screen_id: 102 }],
    threats: [],
  });
  // The row of headings is gone, the months are turned round, and the entry that is no list has
  // been left out.
  expect(overview.shBarChartData).toEqual({
    MF: [
      ['Jun', 12.5],
      ['Mar', 11],
    ],
  });
});

test('a reply without a stock is none', () => {
  expect(() => mapStockOverviewData({})).toThrow();
  // A row of values without its headings cannot be read either.
  expect(() => mapStockOverviewData({ stockData: [1] })).toThrow();
});

test.each([
  ['Equity', true, true, ['Summary', 'Forecaster', 'Stock Report']],
  ['ETF', false, true, ['Summary', 'Stock Report']],
  ['Equity', false, false, []],
  ['Index', true, true, []],
])('pills of an %s with forecasts %s and a report %s', (type, ce_available, report, pills) => {
  const body = { ...stockOf(type), ce_available, report_available: report };
  expect(mapStockOverviewData(body).pills).toEqual(pills);
});

test('a carousel gets three values a page', () => {
  expect(formCarouselDataList([1, 2, 3, 4, 5, 6, 7])).toEqual([[1, 2, 3], [4, 5, 6], [7]]);
  // Null is passed on purpose: a default parameter stands in for undefined only.
  expect(formCarouselDataList(null)).toEqual([]);
});

// With NSE as the default both exchanges are named; with BSE as the default the NSE code stands
// without a name.
test.each([
  [{ default_exchange: 'NSE', NSEcode: 'ABC', BSEcode: '500' }, 'IND', 'NSE : ABC | BSE : 500'],
  [{ default_exchange: 'BSE', NSEcode: '', BSEcode: '500' }, 'IND', 'BSE : 500'],
  [{ default_exchange: 'BSE', NSEcode: 'ABC', BSEcode: '500' }, 'IND', 'ABC | BSE : 500'],
  [{ default_exchange: 'NYSE', NSEcode: 'ABC' }, 'USA', 'NYSE : ABC'],
  [{}, 'IND', ''],
])('the codes of %j in %s', (stock, country, line) => {
  expect(getCodeLine(stock, country)).toBe(line);
});

test('returns over eight periods, each beside its low and high', () => {
  const stock = { current_p: 120, day_change: 0, year_change: 20, year_changeP: 20 };
  const rows = getReturns(stock, { yearLow: 100, yearHigh: 150, twoYearLwo: 60 });
  expect(rows).toHaveLength(8);
  // From a price of 120: (120 - 100) / 100 is 20 percent, and (120 - 150) / 150 is -20 percent.
  expect(rows[3]).toEqual({
    period: '1 Year',
    priceChange: 20,
    priceChangeP: 20,
    periodLow: 100,
    periodLowChangeP: 20,
    periodHigh: 150,
    periodHighChangeP: -20,
  });
  // The low is found under the key `twoYearLwo`; the high is missing, so its distance is null.
  expect(rows[4]).toMatchObject({ period: '2 Year', periodLow: 60, periodHighChangeP: null });
  expect(getReturns({ current_p: 0 }, {})).toEqual([]);
});
