import { setGlobalCountryConfig } from '@/core/country';
import { store } from '@/core/store';
import { setCountryCode } from '@/core/store/actions';
import { getBarChartConfigs } from './charts';
import { FIRST_SORT, mapApiData, type SuperstarHoldingRow, sortHoldings } from './holdings';

const changes = ['Filing Awaited', -3, undefined, 'NEW', 12.5, 'Below 1% First Time', 'soon'];
const rows: SuperstarHoldingRow[] = changes.map((change, at) => ({
  stock_id: at,
  'Holding Percent': at,
  'Change from Previous Qtr': change,
}));
const order = (isAscending: boolean, name = '% Change', id = 'Change from Previous Qtr') =>
  sortHoldings(rows, { name, id, isAscending }).map((row) => row['Change from Previous Qtr']);

test('changes in words have their place among the numbers', () => {
  const newestFirst = ['NEW', 12.5, -3, 'Below 1% First Time', 'Filing Awaited'];
  expect(order(false).slice(0, 5)).toEqual(newestFirst);
  expect(order(true).slice(2)).toEqual([...newestFirst].reverse());
  expect(sortHoldings(rows, FIRST_SORT).slice(-2)).toEqual([rows[6], rows[2]]);
  expect(order(false, 'Holding %', 'Holding Percent')).toEqual([...changes].reverse());
});

test('a reply without charts or a list of quarters is read all the same', () => {
  expect(mapApiData({ tableHeaders: [], tableData: [], chartData: null })).toMatchObject({
    rows: [],
    increase: [],
    sectors: [],
    dateList: [],
    isTruncated: false,
  });
});

test.each([
  ['IND', 1234.5, '1,234.50'],
  ['IND', -12.5, '-12.50'],
  ['USA', 1234.5, '1234.50'],
  ['IND', 'NA', 'NA'],
])('in %s a change of %s stands above its column as %s', (country, value, text) => {
  store.dispatch(setCountryCode(country));
  setGlobalCountryConfig();
  const { xAxis, series } = getBarChartConfigs('increase', [['M&M <b>', value]], false) as {
    xAxis: { categories: unknown[] }[];
    series: { data: { y: unknown }[] }[];
  };
  expect(xAxis[1].categories).toEqual([expect.objectContaining({ x: text })]);
  // A chart that is given a text for a column draws nothing at all.
  expect(series[0].data[0].y).not.toEqual(expect.any(String));
});
