/*
 * Checks the order of stock rows after a sort by a column or by exchange code, and the direction
 * that a press on a sort pill gives. Rows are built from plain cells and compared by their ids
 * joined with spaces, so an expected order reads as a short text such as "a d e c b".
 */
import type { StockCardRow } from '@/core/types';
import { alphabeticalSort, sortDataByKey, turnsUp } from './sortRows';

/**
 * Each cell becomes a pair of label and value, which the sort searches by label. `obj` is spread
 * last, so it can add fields to the record.
 */
const row = (id: string, cells: Record<string, unknown>, obj = {}): StockCardRow => ({
  obj: { NSEcode: id, ...obj },
  array: Object.entries(cells).map(([name, value]) => ({ name, value })),
});
const ids = (rows: StockCardRow[]) => rows.map(({ obj }) => obj.NSEcode).join(' ');

describe('sortDataByKey', () => {
  // Each case holds its title, the rows, the column, the options, and the ids expected with the
  // highest first and then the lowest first. Shares are worked out from both counts: "9/11" is 9 /
  // 20 = 0.45, "4/3" is 4 / 7 or about 0.57, and "5/0" is 1, while "0/0" has no share and counts
  // as missing.
  const cases: [string, StockCardRow[], string, object | undefined, string, string][] = [
    [
      'numbers by value, words and then missing ones last both ways, zero as a value',
      [
        row('a', { Qty: 12 }),
        row('b', { Qty: null }),
        row('c', { Qty: '-' }),
        row('d', { Qty: 9 }),
        row('e', { Qty: 0 }),
      ],
      'Qty',
      undefined,
      'a d e c b',
      'e d a c b',
    ],
    [
      'numbers that come as text by their value, before words',
      [
        row('a', { Qty: '9' }),
        row('b', { Qty: 'Nil' }),
        row('c', { Qty: '1,204.5' }),
        row('d', { Qty: 100 }),
        row('e', { Qty: 'all' }),
      ],
      'Qty',
      undefined,
      'c d a b e',
      'a d c e b',
    ],
    [
      'the risen and the fallen by their share, a day without either last both ways',
      [
        row('a', { 'Advance/Decline': '9/11' }),
        row('b', { 'Advance/Decline': '0/0' }),
        row('c', { 'Advance/Decline': '4/3' }),
        row('d', { 'Advance/Decline': '31/20' }),
        row('e', { 'Advance/Decline': '5/0' }),
      ],
      'Advance/Decline',
      undefined,
      'e d c a b',
      'a c d e b',
    ],
    [
      'texts without regard to case',
      [row('a', { Name: 'beta' }), row('b', { Name: 'Alpha' }), row('c', { Name: 'Gamma' })],
      'Name',
      undefined,
      'c a b',
      'b a c',
    ],
    [
      'dates, an unreadable one last both ways',
      [
        row('a', { 'Added on': '2024-01-05' }),
        row('b', { 'Added on': 'soon' }),
        row('c', { 'Added on': '2023-12-31T10:00:00Z' }),
      ],
      'Added on',
      undefined,
      'a c b',
      'c a b',
    ],
    [
      'a value inside the cell',
      [
        row('a', { 'High Low': { changePercent: 1.5 } }),
        row('b', { 'High Low': {} }),
        row('c', { 'High Low': { changePercent: -3 } }),
      ],
      'High Low',
      { valueKey: 'value.changePercent' },
      'a c b',
      'c a b',
    ],
    [
      'by the label, also where a row lacks an earlier cell',
      [row('a', { PE: 3 }), row('b', { Year: 9, PE: 5 }), row('c', { Year: 1, PE: 4 })],
      'PE',
      undefined,
      'b c a',
      'a c b',
    ],
    [
      'a field of the record where no cell has the label',
      [row('a', {}, { full: 'Zeta' }), row('b', {}), row('c', {}, { full: 'Eta' })],
      'Name',
      { objKey: 'full' },
      'a c b',
      'c a b',
    ],
  ];
  it.each(cases)('sorts %s', (_what, rows, column, options, highestFirst, lowestFirst) => {
    // The sort works in place, so each direction gets a copy of its own and starts from the order
    // of the case.
    expect(ids(sortDataByKey([...rows], 'highest_first', column, options))).toBe(highestFirst);
    expect(ids(sortDataByKey([...rows], 'lowest_first', column, options))).toBe(lowestFirst);
  });
});

it('turns round with each press on the same pill, and begins anew with another', () => {
  const presses = ['Date', 'Date', 'Price', 'Price', 'Date'];
  // Starts with Date selected and descending. The first press on Date turns it to ascending and
  // the second back; Price is new, so it descends, and ascends when pressed again; Date then
  // counts as new and descends.
  let [selected, isAscending] = ['Date', false];
  const directions = presses.map((pressed) => {
    isAscending = turnsUp(pressed, selected, isAscending);
    selected = pressed;
    return isAscending;
  });
  expect(directions).toEqual([true, false, false, true, false]);
});

it('sorts by exchange code, rows without one last', () => {
  const rows = [row('M', {}), row('', {}), row('B', {}), row('Z', {})];
  // The row without a code ends the list in both orders, and joined it leaves just the space at
  // the end of the text.
  expect(ids(alphabeticalSort([...rows], 'A'))).toBe('B M Z ');
  expect(ids(alphabeticalSort([...rows], 'D'))).toBe('Z M B ');
});
