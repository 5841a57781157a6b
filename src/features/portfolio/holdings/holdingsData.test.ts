/*
 * Checks how a question about holdings becomes request fields, and how the reply becomes sorted
 * rows with pills. The cases share one small table of three stocks, each picking the rows it
 * needs, and go through the real mapping and sorting code without mocks.
 */
import { findByCode, type HoldingsBody, toFields, toHoldings, turnSort } from './holdingsData';

const table = (...rows: unknown[][]): HoldingsBody => ({
  tableHeaders: [
    { unique_name: 'stock_id' },
    { unique_name: 'shortname' },
    { unique_name: 'get_full_name' },
    { unique_name: 'm_color' },
    { unique_name: 'qty', name: 'Qty' },
    { unique_name: 'day_change', name: 'Day P&L' },
  ],
  tableData: rows,
});

/**
 * Cells stand in the order of the headers above, so the day's changes are -5, 7 and, for MERU,
 * none.
 */
const STEEL = [1, 'STEEL', 'Solvantra Steel', 'positive', 10, -5];
const ANNA = [2, 'ANNA', 'Annarasa Foods', 'negative', 20, 7];
const MERU = [3, 'MERU', 'Meru Cement', '', 30, null];

const names = ({ rows }: ReturnType<typeof toHoldings>) => rows.map(({ obj }) => obj.shortname);

// A key such as 7 that is no known kind goes out as a portfolio's id. A `filterListId` of 0 must
// survive, so it may not be dropped as falsy.
it.each<[string, Parameters<typeof toFields>[0], object]>([
  ['all kinds', { type: 'filter', filter: ['all', 'All Accounts'] }, { portfolioType: '' }],
  ['funds', { type: 'filter', filter: ['MF', 'All MFs'] }, { portfolioType: 'MF' }],
  [
    'one portfolio',
    { type: 'filter', filter: [7, 'Long term', 'Bought to keep', true] },
    { portfolioIds: [7], portfolioType: ['stocks', 'MF'] },
  ],
  ['the server’s own way', { type: 'normal', filter: ['all', 'All Accounts'] }, {}],
  [
    'a table filter that was taken back',
    { type: 'filter', filter: ['Stocks', 'All Stocks'], filterListId: 0 },
    { portfolioType: 'stocks', filterListId: 0 },
  ],
])('asks for %s', (_name, question, fields) => expect(toFields(question)).toEqual(fields));

it('shows what stands behind the identity, sorted as the user did last', () => {
  const body = table(STEEL, ANNA, MERU);
  const first = toHoldings(body, false, { key: '', isAscending: false });
  // With no saved key the first pill, `shortname`, decides, here from Z to A.
  expect(names(first)).toEqual(['STEEL', 'MERU', 'ANNA']);
  expect(first.rows[0].array.map((cell) => cell.name)).toEqual(['Qty', 'Day P&L']);

  const saved = toHoldings(body, false, { key: 'day_change', isAscending: true });
  // -5 comes before 7, and the row without a value goes last.
  expect(names(saved)).toEqual(['STEEL', 'ANNA', 'MERU']);
  expect(saved.pills[0].sortKey).toBe('day_change');
  expect(turnSort(saved, saved.pills[0])).toEqual({ key: 'day_change', isAscending: false });
  // Pressing the selected pill turns its order round, while another pill starts with the highest
  // first.
  expect(turnSort(saved, saved.pills[1])).toEqual({ key: 'shortname', isAscending: false });
});

it('takes the pills of a filter’s table from its columns, and leaves the saved order alone', () => {
  const saved = { key: 'day_change', isAscending: true };
  const filtered = toHoldings({ ...table(STEEL, ANNA), isFilterData: true }, true, saved);
  expect(filtered.pills.map(({ name }) => name)).toEqual(['Stock Name', 'Qty', 'Day P&L']);
  // The saved `day_change` is passed over for the first column, but its ascending direction still
  // holds.
  expect(filtered.sort.key).toBe('get_full_name');
  expect(names(filtered)).toEqual(['ANNA', 'STEEL']);
  // Without rows there are no cells to make pills from, so the fixed pills serve.
  expect(toHoldings({ ...table(), isFilterData: true }, true, saved).rows).toEqual([]);
});

it.each([[null], [{}], [{ tableHeaders: [] }]])('takes %j for no holdings', (body) =>
  expect(toHoldings(body, false, { key: '', isAscending: false }).rows).toEqual([]),
);

it('finds holdings by either code', () => {
  const rows = [{ NSEcode: 'SOLV' }, { BSEcode: '500012' }, {}].map((obj) => ({ obj, array: [] }));
  // A phone's keyboard puts a space after a word that it suggests.
  expect(findByCode(rows, 'Solv ')).toEqual([rows[0]]);
  expect(findByCode(rows, '0001')).toEqual([rows[1]]);
  // Every text includes the empty one, so even the holding without codes stays.
  expect(findByCode(rows, '')).toHaveLength(3);
});
