/*
 * Checks how a universe's path is split into type and name, and how result rows become card data.
 */
import { getCtypeAndGroupname, mapScreenerData } from './screenerService';

// A dash anywhere in a `user` path selects the middle part, so `user/a/b-1/` gives `a`.
test.each([
  ['', '', ''],
  ['all', 'all', 'all'],
  ['all/all/', 'all', 'all'],
  ['index/a/b/', 'index', 'b'],
  ['exchange/a/b/', 'exchange', 'b'],
  ['user/a/b/', 'user', 'b'],
  ['user/a-1/b/', 'user', 'a-1'],
  ['user/a/b-1/', 'user', 'a'],
  ['sector/a/b/', 'sector', 'a'],
])('the path "%s" names the universe %s %s', (path, grouptype, groupname) => {
  expect(getCtypeAndGroupname(path)).toEqual({ grouptype, groupname });
});

test('a row’s figures follow the columns of its scores', () => {
  const figure = { unique_name: 'roe', name: 'ROE', unit: '%' };
  const { stocks } = mapScreenerData({
    tableHeaders: [{ unique_name: 'stock_id' }, { unique_name: 'm_color' }, figure],
    tableData: [
      [7, 'positive', 21.5],
      [8, 'negative', null],
    ],
    stocksMetaData: { 7: { flagData: [] } },
  });
  // `roe` follows `m_color` and so appears in `array` too. A null figure keeps its cell, which
  // holds the columns in line.
  expect(stocks).toEqual([
    {
      obj: { stock_id: 7, m_color: 'positive', roe: 21.5, stockMetaData: { flagData: [] } },
      array: [{ ...figure, value: 21.5 }],
    },
    {
      obj: { stock_id: 8, m_color: 'negative', roe: null },
      array: [{ ...figure, value: null }],
    },
  ]);
});
