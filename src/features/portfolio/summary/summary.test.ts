import { newColors } from '@/core/theme';
import { getAllocationChart, getNiftyColor, getPeriodChart } from './chartOptions';
import { writeChange, writeFigure } from './FiguresCard';
import { toAllocations } from './FundAnalysis';
import { toNavPoints } from './navChart';
import { isEmptyPart } from './Overview';
import { orderStatistics } from './StockAnalysis';

interface Drawn {
  xAxis: { categories: { x: string; color: string }[] }[];
  yAxis: { labels: { formatter: { source: string } }; [option: string]: unknown };
}

test('each bar has the colour of its change, the market its own', () => {
  const bars = [
    { NSEcode: 'UP', changeP: 0 },
    { BSEcode: '500001', changeP: '-2.46' },
    { NSEcode: 'NIFTY50', changeP: -2.46 },
    { NSEcode: 'UNKNOWN' },
  ];
  const { xAxis } = getPeriodChart(bars, false) as Drawn;
  expect(xAxis[0].categories).toEqual(['UP', '500001', 'NIFTY50', 'UNKNOWN']);
  expect(xAxis[1].categories.slice(0, 3)).toEqual([
    { x: '0%', color: newColors.ACCENT_GREEN },
    { x: '-2.5%', color: newColors.ACCENT_RED },
    { x: '-2.5%', color: getNiftyColor(false) },
  ]);
  expect(xAxis[1].categories[3].x).toBe('-');
});

test('the steps of an axis follow the country, or the format that the user chose', () => {
  const { yAxis } = getAllocationChart([], 'default', false) as Drawn;
  const { source } = yAxis.labels.formatter;
  const label = (value: number, options: object) =>
    new Function('escapeHtml', `return (${source})`)(String).call({ value, axis: { options } });
  const automatic = (code: string) => ({ ...yAxis, activeCountryCode: code });
  const steps = (values: number[], options: object) => values.map((value) => label(value, options));
  expect(steps([0, 5e4, 5e5, 5e7, 5e9], automatic('IND'))).toEqual([
    0,
    '50000 ',
    '500 K',
    '500 L',
    '500 Cr',
  ]);
  expect(steps([500, 5e3, 2.5e6, 5e9], automatic('USA'))).toEqual(['500 ', '5 K', '2.5 M', '5 B']);
  const lakhs = { customFormatterValue: 1e5, customFormatterLabel: 'L' };
  expect(steps([25e6, 5e4], lakhs)).toEqual(['250 L', '0.5 L']);
});

test('days without both values are left out of the comparison with the market', () => {
  const day = new Date(2026, 0, 5).getTime();
  const chart_data = [
    ['Date', '', 'Portfolio', '', 'Benchmark'],
    ['2026-01-05', '', 'NAV: 104.25 (0.4%)', '', 'NIFTY: 25,168.45 (0.2%)'],
    ['2026-01-06', '', '104.25', '', 'NIFTY: 182.45'],
    ['2026-01-07', '', 'NAV: 104.25'],
    ['never', '', 'NAV: 1', '', 'NIFTY: 1'],
  ];
  expect(toNavPoints({ navStatus: 0, chart_data })).toEqual({
    portfolio: [[day, 104.25]],
    benchmark: [[day, 25168.45]],
  });
  // Another status says that they are not the whole story yet.
  expect(toNavPoints({ navStatus: 1, chart_data }).portfolio).toEqual([]);
  expect(toNavPoints({}).portfolio).toEqual([]);
});

test('best ratings first if there are single stars, the unrated last', () => {
  const ratings = (...names: string[]) =>
    toAllocations(Object.fromEntries(names.map((name) => [name, {}]))).map((row) => row.rating);
  expect(ratings('unrated', '1', '5', '3')).toEqual(['5', '3', '1', 'unrated']);
  expect(ratings('4', 'unrated', '3')).toEqual(['3', '4', 'unrated']);
});

test('well-known measures first, others only among many', () => {
  const order = (...names: string[]) =>
    orderStatistics(Object.fromEntries(names.map((title) => [title, { title }]))).map(
      (it) => it.title,
    );
  expect(order('beta', 'priceToBook', 'alpha')).toEqual(['priceToBook']);
  expect(
    order('beta', 'priceToBook', 'dividendYield', 'profitGrowth', 'priceToEarnings', 'alpha'),
  ).toEqual(['profitGrowth', 'priceToEarnings', 'priceToBook', 'dividendYield', 'beta', 'alpha']);
  expect(orderStatistics(null)).toEqual([]);
  expect(orderStatistics({ priceToBook: null })).toEqual([]);
});

test('figures and changes as the cards write them', () => {
  expect([writeFigure(0), writeFigure(undefined)]).toEqual(['₹ -', '₹ -']);
  expect(writeChange(2.345)).toEqual({ text: '+2.3%', color: newColors.ACCENT_GREEN });
  expect(writeChange(-2.345)).toEqual({ text: '-2.3%', color: newColors.ACCENT_RED });
  expect(writeChange(undefined)).toEqual({ text: '%', color: newColors.ACCENT_RED });
});

test.each([
  [undefined, true],
  [{ summaryData: {} }, true],
  [{ summaryData: { totalInvestment: '0', currentValue: 5 } }, true],
  [{ summaryData: { currentValue: 5 } }, false],
  [{ summaryData: { totalInvestment: 10 } }, false],
])('%j holds nothing: %s', (part, isEmpty) => {
  expect(isEmptyPart(part)).toBe(isEmpty);
});
