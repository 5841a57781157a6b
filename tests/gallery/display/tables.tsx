/*
 * Supplies the table view with small tables that cover the cell types and with one large table for
 * timing. Rows are plain arrays, so a value belongs to the header at the same position, and
 * headers and rows must be built in the same order. Both sample tables therefore start with the
 * identity columns and append their own figures after them.
 */
import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { hp, newColors } from '@/core/theme';
import type { TableColumn, TableRow } from '@/core/types';
import { SVTableView } from '@/ui/display';
import { LONG } from './cards';

const navigation = { push: () => undefined, navigate: () => undefined };

/**
 * The order is a contract: cellRows and largeTable.data write these eight values by position.
 * Adding a column here means adding a value to both, or the later cells shift.
 */
const identity: TableColumn[] = [
  'stock_id',
  'get_full_name',
  'NSEcode',
  'BSEcode',
  'page_type',
  'd_color',
  'v_color',
  'm_color',
].map((unique_name) => ({ unique_name, name: unique_name }));

const score = { score: 7.6, sstr: 'good', color: 'positive' };

/** Every kind of cell: a usual value, zero, a negative one or a text, and nothing. */
const kinds: [type: string, ...values: unknown[]][] = [
  ['number', 1234567.891, 0, -12.5, null],
  ['%', 12.5, 0, '-3', undefined],
  ['price', 1234.9, 0, -99.5, null],
  ['quantity', 2500, 0, 'none', null],
  ['cagr', 12.345, 0, -4, 'null'],
  ['date', '2024-01-05', '-', 'soon', null],
  ['boolean', true, false, 'true', null],
  ['string', 'Automobiles', 0, LONG, null],
  ['priceunit', 12.345, 0, 'Rs. 5', null],
  ['priceformatter', 25_000_000, 0, -1500, null],
  ['rs', 25_000_000, 0, 250_000, 'abc'],
  ['rating', 5, 0, 2, 3],
  ['checklistimg', score, { score: 0 }, { score: 3, color: 'negative' }, null],
  ['checklistscore', score, { score: null }, { ...score, hidden: true }, null],
  ['hidden', 'never shown'],
];

/**
 * The prefix gives the number column the name c_number, which the first sample passes as isSort.
 */
const cellHeaders: TableColumn[] = [
  ...identity,
  ...kinds.map(([type]) => ({ unique_name: `c_${type}`, name: `Column of type ${type}`, type })),
];

const names = ['Vindhya Motors', LONG, 'Kaveri Steel', ''];

/**
 * Turns the kinds sideways: row 0 takes the first value of each kind, row 1 the second, and so on.
 * The number column thus reads 1234567.891, 0, −12.5, null. The hidden kind has one value, so its
 * later rows are undefined.
 */
const cellRows: TableRow[] = names.map((name, row) => [
  row,
  name,
  row === 2 ? '' : 'CODE',
  '500123',
  2,
  'positive',
  'neutral',
  'negative',
  ...kinds.map(([, ...values]) => values[row]),
]);

/**
 * The key 0 equals the stock_id of the first row, since row numbers serve as ids.
 */
const flags = {
  0: { flagData: [{ label: 'Strong Performer', color: 'positive' }, { label: 'Falling Comet' }] },
};

const TYPES = ['number', '%', 'price', 'string', 'date', 'rs'];

/**
 * Gives the same figure for the same position, so two runs can be compared. The blank is decided
 * before the type, which is why text and date columns have blanks too: row 20 is blank at column
 * 3, as 20 % 17 = 3. Figures stay within −1000 and 1000, so row 0, column 1 gives −529.84.
 */
function cellValue(type: string, row: number, column: number): unknown {
  const number = Math.sin(row * 7.13 + column * 3.7) * 1000;
  if (row % 17 === column) return null;
  if (type === 'string') return `Industry ${Math.round(number)}`;
  return type === 'date' ? '2025-03-14' : Math.round(number * 100) / 100;
}

/** A table as large as the largest screener. */
export const largeTable = {
  headers: [
    ...identity,
    ...Array.from({ length: 30 }, (_, column) => ({
      unique_name: `c${column}`,
      name: `Figure ${column} TTM`,
      type: TYPES[column % TYPES.length],
    })),
  ] as TableColumn[],
  data: Array.from(
    { length: 500 },
    (_, row): TableRow => [
      row,
      `Company ${row}`,
      `CODE${row}`,
      '',
      2,
      'positive',
      'neutral',
      'negative',
      ...Array.from({ length: 30 }, (_, column) =>
        cellValue(TYPES[column % TYPES.length], row, column),
      ),
    ],
  ),
};

/** The data arrives with a press, so that the time to the first picture can be taken. */
function LargeTable() {
  // Starts undefined, so the table first renders without data. The rows were already built at
  // import, which keeps that work out of the time measured from the press.
  const [data, setData] = useState<TableRow[]>();
  return (
    <View style={{ height: hp(90) }}>
      <Pressable accessibilityRole="button" onPress={() => setData(largeTable.data)}>
        <Text style={{ color: newColors.ACCENT_BLUE }}>Load 500 rows</Text>
      </Pressable>
      <SVTableView headers={largeTable.headers} data={data} isSort="c0" navigation={navigation} />
    </View>
  );
}

/**
 * The first two heights are one unit of 65 more than their rows: four rows get 325, two get 195.
 */
export const Tables = {
  'Every kind of cell': () => (
    <View style={{ height: 65 * 5 }}>
      <SVTableView
        headers={cellHeaders}
        data={cellRows}
        stocksMetaData={flags}
        isSort="c_number"
        navigation={navigation}
      />
    </View>
  ),
  'Table of funds': () => (
    <View style={{ height: 65 * 3 }}>
      <SVTableView
        headers={[
          { unique_name: 'fund', name: 'Fund', type: 'fund' },
          { unique_name: 'nav', name: 'NAV', type: 'number' },
          { unique_name: 'age', sstr: 'Age', unit: '%' },
        ]}
        data={[
          [{ name: 'Sahyadri Flexi Cap Fund - Direct - Growth', stock_id: 1 }, 45.6, 3],
          [{ name: LONG }, null, null],
        ]}
        makeStockHeaders={false}
        pageType="MF"
        navigation={navigation}
      />
    </View>
  ),
  'Table without rows': () => (
    <View style={{ height: 65 * 2 }}>
      <SVTableView
        headers={[
          { unique_name: 'fund', name: 'Fund', type: 'fund' },
          { unique_name: 'nav', name: 'NAV', type: 'number' },
        ]}
        data={[]}
        makeStockHeaders={false}
      />
      <SVTableView headers={cellHeaders} data={[]} />
    </View>
  ),
  'Large table': () => <LargeTable />,
};
