import {
  filterTabs,
  formatSectorsDashboardData,
  getSortedSortingOptions,
  mapArrToObj,
  mapHeadersData,
  mapSectorsStockHeaderData,
  sortObjectList,
} from '.';

describe('tables', () => {
  it('keys cells by their column and drops those without one', () => {
    const columns = [{ unique_name: 'a' }, null, { name: 'C' }, { unique_name: '', name: 'D' }];
    expect(mapHeadersData(columns, [[1, 2, 3, 4, 5], null, [6]])).toEqual([
      { a: 1, C: 3, '': 4 },
      {},
      { a: 6 },
    ]);
    expect(mapHeadersData(undefined, [[1]])).toEqual([]);
  });

  it('gives values, cells and the extras of the stock', () => {
    const [row] = mapArrToObj({
      tableHeader: [{ unique_name: 'stock_id' }, { unique_name: '', name: 'Price', unit: '%' }],
      tableData: [[123, 5, 'x', 'y']],
      stocksMetaData: { 123: { flagData: [{ label: 'New' }] } },
    });
    expect(row.arrToObj).toEqual({
      stock_id: 123,
      Price: 5,
      '': 'y',
      stockMetaData: { flagData: [{ label: 'New' }] },
    });
    expect(row.fullObj.Price).toEqual({ unique_name: '', name: 'Price', unit: '%', value: 5 });
    expect(mapArrToObj({})).toEqual([]);
  });
});

describe('sectors', () => {
  it('makes a block of each kind that is there', () => {
    const columns = [
      { unique_name: 'stock_column' },
      { unique_name: 'day_changeP', name: 'Day' },
      { unique_name: 'pe', name: 'PE' },
    ];
    const index = { pk: 9, stockName: 'NIFTY 50', NSEcode: 'NIFTY' };
    const row = { stock_column: index, day_changeP: 1.5, pe: { value: 20, color: 'positive' } };
    const blocks = formatSectorsDashboardData({
      index: { tableHeaders: columns, tableData: [{ ...row, companies_count: 50 }] },
    });
    expect(blocks.map((block) => block.sectorName)).toEqual(['indices']);
    expect(blocks[0].table).toEqual([
      {
        obj: {
          ...index,
          get_full_name: 'NIFTY 50',
          extraInfo: '50 COMPANIES',
          stock_id: 9,
          page_type: 'Index',
          sectorType: 'index',
        },
        array: [
          { unique_name: 'day_changeP', name: 'Day', type: 'number', unit: '%', value: 1.5 },
          { unique_name: 'pe', name: 'PE', value: 20, color: 'positive' },
        ],
      },
    ]);
    expect(formatSectorsDashboardData({})).toEqual([]);
  });

  it('shows the first three price ranges of a stock and offers them for sorting', () => {
    const analysis = 'getpriceAnalysisMobileJson';
    const columns = ['stockName', 'stock_id', 'currentPrice', analysis, 'sparkline3Mdata'].map(
      (unique_name) => ({ unique_name }),
    );
    const { data, sortingOptions } = mapSectorsStockHeaderData(columns, [
      {
        stockName: 'Tata',
        stock_id: 1,
        pageType: 'Equity',
        currentPrice: 10,
        [analysis]: { week: { name: 'Week' }, quarter: { name: 'Quarter', low: 8 } },
        sparkline3Mdata: [[3, 2]],
      },
      { stock_id: 2, [analysis]: null, sparkline3Mdata: [] },
    ]);
    expect(data[0].array.map((cell) => cell.name)).toEqual([
      undefined,
      'Quarter High Low',
      'Week High Low',
      undefined,
    ]);
    expect(data[0].array[1].value).toEqual({
      name: 'Quarter High Low',
      low: 8,
      currentPrice: 10,
    });
    expect(data[0].obj).toMatchObject({ get_full_name: 'Tata', page_type: 'Equity' });
    expect(data[1].array).toHaveLength(2);
    expect(sortingOptions.map((option) => option.name ?? option.unique_name)).toEqual([
      'stockName',
      'currentPrice',
      'Quarter High Low',
      'Week High Low',
    ]);
  });
});

describe('sorting', () => {
  it.each([
    ['missing values last', [5, null, 3, undefined, ''], [3, 5, null, undefined, '']],
    ['0 as the number it is', [5, 0, -3, null], [-3, 0, 5, null]],
    ['numeric texts as numbers', ['10', '9', 2], [2, '9', '10']],
    ['texts after numbers', [5, 'N/A', 3, 'b', 'a'], [3, 5, 'a', 'b', 'N/A']],
  ])('sorts %s', (_, values, ascending) => {
    const rows = values.map((v) => ({ v }));
    expect(sortObjectList(rows, 'v', true).map(({ v }) => v)).toEqual(ascending);
    expect(rows.map(({ v }) => v)).toEqual(values);
  });

  it('keeps missing values and texts behind the numbers when it sorts downwards', () => {
    const rows = [null, 0, 'N/A', 5, 3].map((v) => ({ v }));
    expect(sortObjectList(rows, 'v', false).map(({ v }) => v)).toEqual([5, 3, 0, 'N/A', null]);
  });

  it('offers the selected option first and leaves out what cannot be sorted', () => {
    const [name, price, volume] = [
      { name: 'Name' },
      { name: 'Price', sortable: true },
      { name: 'Vol', sortable: false },
    ];
    expect(getSortedSortingOptions('Price', [name, price, volume])).toEqual([price, name]);
    expect(getSortedSortingOptions(null, [name, price])).toEqual([name, price]);
    expect(getSortedSortingOptions('Price', undefined)).toEqual([]);
  });
});

it('shows the tabs whose flag is absent or true', () => {
  const tabs = ['ON', 'OFF', 'TEXT', 'ZERO', 'ABSENT', undefined].map((countryKey) => ({
    name: String(countryKey),
    countryKey,
    showTab: undefined as boolean | undefined,
  }));
  const names = (shown: typeof tabs) => shown.map((tab) => tab.name);
  const config = { ON: true, OFF: false, TEXT: 'true', ZERO: 0 };
  expect(names(filterTabs(tabs, config))).toEqual(['ON', 'ABSENT', 'undefined']);
  expect(filterTabs(tabs, config).every((tab) => tab.showTab)).toBe(true);
  expect(tabs.some((tab) => tab.showTab)).toBe(false);
  expect(filterTabs(tabs, undefined)).toHaveLength(6);
});
