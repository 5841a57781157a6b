import { toNumber } from '@/core/format/numbers';
import type { StocksMetaData, TableColumn, TableRow } from '@/core/types';

/** One row by column key; a stock's identity stands in one record under "stock". */
export type TableRowRecord = Record<string, unknown>;

export interface TableContent {
  rows: TableRowRecord[];
  columns: TableColumn[];
}

export const STOCK_COLUMN: TableColumn = {
  type: 'STOCKNAMECOL',
  name: 'Stock',
  unique_name: 'stock',
  sortable: false,
};

const keyOf = ({ unique_name, name }: TableColumn): string => unique_name || name || '';

// The columns that tell which stock a row is about and how it scores; the last of them is `m_color`.
const IDENTITY = new Set(
  `stock_id pk NSEcode BSEcode ISIN isin get_full_name full_name shortname name page_type country
  slugname d_value v_value m_value d_color v_color m_color`.split(/\s+/),
);

/** How many columns at the start make up the stock's identity. */
function identityLength(headers: readonly TableColumn[]): number {
  const last = headers.findIndex(({ unique_name }) => unique_name === 'm_color');
  if (last >= 0) return last + 1;
  const next = headers.findIndex((header) => !IDENTITY.has(keyOf(header)));
  return next < 0 ? headers.length : next;
}

const toRecord = (
  headers: readonly TableColumn[],
  row: TableRow,
  from: number,
  to: number,
): TableRowRecord => {
  const record: TableRowRecord = {};
  for (let at = from; at < to; at += 1) record[keyOf(headers[at])] = row[at];
  return record;
};

/** Rows and columns of a server table, in a stock table with the identity in one column. */
export function convertTableDataArrtoObj(
  headers: readonly TableColumn[] | null | undefined,
  data: readonly TableRow[] | null | undefined,
  makeStockHeaders = true,
  stocksMetaData: StocksMetaData | null = {},
): TableContent {
  const all = headers ?? [];
  const lines = data ?? [];
  const identity = makeStockHeaders ? identityLength(all) : 0;
  if (identity === 0) {
    return { rows: lines.map((row) => toRecord(all, row, 0, all.length)), columns: [...all] };
  }
  if (lines.length === 0) return { rows: [], columns: [] };
  return {
    rows: lines.map((row) => {
      const stock = toRecord(all, row, 0, identity);
      stock.insightData = stocksMetaData?.[String(stock.stock_id)]?.flagData;
      const record = toRecord(all, row, identity, all.length);
      record.stock = stock;
      return record;
    }),
    columns: [STOCK_COLUMN, ...all.slice(identity)],
  };
}

/** What a cell sorts by: of a record its value, else its name, else its score. */
function sortValue(cell: unknown): number | string | undefined {
  const value =
    typeof cell === 'object' && cell !== null
      ? (({ value, name, score }: TableRowRecord) => value || name || (score ?? value))(
          cell as TableRowRecord,
        )
      : cell;
  if (!value && value !== 0) return undefined;
  const number = toNumber(value);
  return Number.isNaN(number) ? String(value) : number;
}

function compare(a: number | string, b: number | string): number {
  // Numbers stand before texts.
  if (typeof a !== typeof b) return typeof a === 'number' ? -1 : 1;
  if (a === b) return 0;
  return a < b ? -1 : 1;
}

/** The rows in a column's order; rows without a value come last in both directions. */
export function localSortColumn(
  column: TableColumn,
  rows: readonly TableRowRecord[],
  ascending: boolean,
): TableRowRecord[] {
  const key = keyOf(column);
  if (!key) return [...rows];
  return rows
    .map((row) => ({ row, value: sortValue(row[key]) }))
    .sort((a, b) => {
      if (a.value === undefined || b.value === undefined) {
        return Number(a.value === undefined) - Number(b.value === undefined);
      }
      return ascending ? compare(a.value, b.value) : compare(b.value, a.value);
    })
    .map(({ row }) => row);
}
