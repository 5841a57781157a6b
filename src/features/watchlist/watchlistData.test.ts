/*
 * Checks how a stock table from the server becomes sorted card rows with pills, and how titles and
 * names are judged. One small table serves the sorting cases, with a missing value and a name
 * column that the card order leaves out.
 */
import { turnSort } from '@/ui/widgets';
import { findTitleFault, nameOf, type sortStocks, toStocks } from './watchlistData';

const column = (unique_name: string, name: string) => ({ unique_name, name });
const BODY = {
  tableHeaders: [
    column('stock_id', 'Id'),
    column('get_full_name', 'Stock Name'),
    column('currentPrice', 'Price'),
    column('day_changeP', 'Day Change %'),
    column('addedDate', 'Added on'),
  ],
  tableData: [
    [1, 'Meru Cement', 90, -1, '2024-01-01'],
    [2, 'Annarasa Foods', 100, null, '2024-01-02'],
    [3, 'Kave Textiles', 95, 3, '2024-01-03'],
  ],
  cardColumnOrder: ['currentPrice', 'day_changeP', 'addedDate'],
};
const BY_NAME = { by: 'Stock Name', isAscending: true };
const BY_CHANGE = { by: 'Day Change %', isAscending: false };

const ids = ({ rows }: { rows: ReturnType<typeof sortStocks> }) =>
  rows.map(({ obj }) => obj.stock_id);

// By name the order is Annarasa, Kave, Meru, so 2, 3, 1. The date gets no pill, yet stays readable
// in the row.
it('shows the columns of the cards, and sorts by those that are told in them', () => {
  const stocks = toStocks(BODY, BY_NAME);
  expect(ids(stocks)).toEqual([2, 3, 1]);
  expect(stocks.pills.map(({ name }) => name)).toEqual(['Stock Name', 'Price', 'Day Change %']);
  expect(stocks.rows[0].obj.addedDate).toBe('2024-01-02');
});

// Falling by change gives 3, then -1, with null last. Without that column the sort falls back to
// the first pill but keeps its direction: Meru, Kave, Annarasa.
it('keeps the order through a reload, and begins anew only where its column is gone', () => {
  const stocks = toStocks(BODY, BY_CHANGE);
  expect(ids(stocks)).toEqual([3, 1, 2]);
  // A folded card shows its first cells.
  expect(stocks.rows[0].array[0].name).toBe('Day Change %');
  const filtered = toStocks({ ...BODY, cardColumnOrder: ['currentPrice'] }, BY_CHANGE);
  expect(filtered.sort).toEqual({ by: 'Stock Name', isAscending: false });
  expect(ids(filtered)).toEqual([1, 3, 2]);
  expect(toStocks(null, BY_CHANGE)).toMatchObject({ rows: [], pills: [] });
});

it('turns the selected pill round, and begins another with the highest', () => {
  expect(turnSort(BY_CHANGE, 'Day Change %').isAscending).toBe(true);
  expect(turnSort(BY_NAME, 'Day Change %')).toEqual(BY_CHANGE);
});

// Lengths 3 and 30 are both still allowed, and a change of case alone is no new name.
it.each([
  ['ab', '*Enter watchlist name upto 30 characters.'],
  ['abc', ''],
  ['x'.repeat(30), ''],
  ['x'.repeat(31), '*Enter watchlist name upto 30 characters.'],
  ['core HOLDINGS', '*Enter different name.'],
])('judges the title %s', (title, fault) => {
  expect(findTitleFault(title, 'Core holdings')).toBe(fault);
});

it('finds a name by an id of either kind', () => {
  expect(nameOf('7', [[7, 'Core']])).toBe('Core');
  expect(nameOf(null, [[7, 'Core']])).toBe('');
});
