import {
  type Choice,
  FINANCIALS,
  type FundamentalBody,
  getComparablePeriods,
  getPeriods,
  getRows,
  mapFundamentalData,
  RATIOS,
  RESULTS,
} from './fundamentalData';

const years = [2026, 2025, 2024, 2023];
const periods = years.map((year) => `Mar ${year}`);

const dump = (values: (number | null)[]) => ({
  consolidated: Object.fromEntries(
    periods.map((period, at) => [period, { profit: values[at], part: values[at], unnamed: 1 }]),
  ),
});

const references = [
  { paramUniqueName: 'profit', childrenUniqueNames: ['part', 'unnamed'] },
  { paramUniqueName: 'unnamed' },
];

const bodyOf = (values: (number | null)[], more: FundamentalBody = {}): FundamentalBody => ({
  resultsMetadata: {
    results: { annual: references },
    financials: { cashFlow: references, balanceSheet: references },
    ratios: { liquidity: references },
  },
  annualDataDump: dump(values),
  annualOrder: periods,
  parameterMetadata: { profit: { sstr: 'Profit' }, part: { sstr: 'Part' } },
  ...more,
});

const annual: Choice = { section: RESULTS, option: 'Annual', kind: 'consolidated' };

test.each([
  [[50, -100], 150],
  [[0, 5], -100],
  [[110.5, 100], 10.5],
  [[7, 0], undefined],
  [[null, 5], undefined],
  [[5, null], undefined],
])('the change of %j within a year is %p percent', (values, change) => {
  const rows = getRows(mapFundamentalData(bodyOf(values)), annual, periods[0]);
  expect(rows.map(({ label }) => label)).toEqual(['Profit']);
  expect(rows[0].change).toBe(change);
  expect(rows[0].children).toMatchObject([{ label: 'Part', change }]);
});

test('new figures bring their own changes, and an old period its own', () => {
  const choose = (values: number[], period: string) =>
    getRows(mapFundamentalData(bodyOf(values)), annual, period)[0];
  expect(choose([20, 10, 5, 4], 'Mar 2026').change).toBe(100);
  expect(choose([30, 10, 5, 4], 'Mar 2026').change).toBe(200);
  expect(choose([20, 10, 5, 4], 'Mar 2024')).toMatchObject({ value: 5, change: 25 });
  expect(choose([20, 10, 5, 4], 'Mar 2023').change).toBeUndefined();
  expect(choose([20, 10, 5, 4], 'Mar 2023').bars).toHaveLength(4);
});

test('what only annual reports tell is left out where they are missing', () => {
  const data = mapFundamentalData(bodyOf([1, 2, 3, 4], { isMissingAnnualReportParas: true }));
  const shown = (section: string, option: string) =>
    getPeriods(data, { ...annual, section, option }).map(({ label }) => label);
  expect(shown(RATIOS, 'Liquidity')).toEqual(['Mar 2025', 'Mar 2024']);
  expect(shown(FINANCIALS, 'Cash Flow')).toEqual(['Mar 2025', 'Mar 2024']);
  expect(shown(FINANCIALS, 'Balance Sheet')).toEqual(periods);
  expect(shown(RATIOS, 'Return')).toEqual([]);
});

test('periods on offer have another one a year earlier', () => {
  const data = mapFundamentalData(bodyOf([1, 2, 3, 4]));
  expect(data.defaultSelectedOption).toBe('Annual');
  const all = getPeriods(data, annual);
  expect(getComparablePeriods(all, annual)).toEqual(periods.slice(0, 3));
  expect(getComparablePeriods(all, { ...annual, option: 'Quarterly' })).toEqual([]);
});
