import { readFigure } from '@/core/format/numbers';
import type { StockCardRow } from '@/core/types';

/**
 * Whether rows ascend after a press on a sort pill: the selected one turns their order round, another
 * begins with the highest values.
 */
export const turnsUp = (pressed: unknown, selected: unknown, isAscending: boolean): boolean =>
  pressed === selected && !isAscending;

/** How a user has sorted rows. */
export interface RowSort {
  /** The name of a column. */
  by: string;
  isAscending: boolean;
}

export const turnSort = (sort: RowSort, pressed: string): RowSort => ({
  by: pressed,
  isAscending: turnsUp(pressed, sort.by, sort.isAscending),
});

export interface SortDataOptions {
  /** Field of a row's `obj` to sort by when the row has no such cell. */
  objKey?: string;
  /** Dotted path to the value inside the cell. */
  valueKey?: string;
}

type SortKey = number | string | undefined;

const DATE_COLUMNS = ['Added on', 'Sell Date', 'Buy Date', 'Open Date'];

const isMissing = (value: unknown) =>
  value === undefined || value === null || value === '' || Number.isNaN(value);

/** "9/11": so many have risen, and so many fallen. */
const COUNTS = /^\s*(\d+)\s*\/\s*(\d+)\s*$/;

function toKey(value: unknown): SortKey {
  if (isMissing(value)) return undefined;
  const counts = typeof value === 'string' && COUNTS.exec(value);
  if (counts) {
    const [risen, fallen] = counts.slice(1).map(Number);
    return risen + fallen > 0 ? risen / (risen + fallen) : undefined;
  }
  const key = readFigure(value);
  return typeof key === 'number' ? key : String(key).toLowerCase();
}

function follow(value: unknown, path: string): unknown {
  return path
    .split('.')
    .reduce<unknown>((at, step) => (at as Record<string, unknown> | undefined)?.[step], value);
}

/** Missing values come last in either direction, and words after numbers. */
function compareKeys(a: SortKey, b: SortKey, direction: number): number {
  if (a === undefined || b === undefined) return Number(a === undefined) - Number(b === undefined);
  if (typeof a === 'string' && typeof b === 'string')
    return a === b ? 0 : (a < b ? -1 : 1) * direction;
  const difference = Number(a) - Number(b);
  return Number.isNaN(difference) ? (typeof a === 'number' ? -1 : 1) : difference * direction;
}

function sortByKey(
  rows: StockCardRow[],
  keyOf: (row: StockCardRow) => SortKey,
  isAscending: boolean,
): StockCardRow[] {
  const keys = new Map(rows.map((row) => [row, keyOf(row)]));
  return rows.sort((a, b) => compareKeys(keys.get(a), keys.get(b), isAscending ? 1 : -1));
}

/** Sorts stock rows in place by the cell with this label; "highest_first" is descending. */
export function sortDataByKey(
  rows: StockCardRow[],
  direction: string,
  columnName: string,
  { objKey = '', valueKey = 'value' }: SortDataOptions = {},
): StockCardRow[] {
  if (rows.length === 0) return [];
  const keyOf = (row: StockCardRow): SortKey => {
    // A row may lack a cell that others have, so those after it stand elsewhere.
    const cell = row.array?.find(({ name }) => name === columnName);
    if (DATE_COLUMNS.includes(columnName)) {
      return isMissing(cell?.value)
        ? undefined
        : toKey(new Date(cell?.value as string | number).getTime());
    }
    return toKey(cell ? follow(cell, valueKey) : row.obj?.[objKey]);
  };
  return sortByKey(rows, keyOf, direction !== 'highest_first');
}

/** Sorts stock rows in place by exchange code, "A" ascending, with case. */
export function alphabeticalSort(rows: StockCardRow[], order: string): StockCardRow[] {
  if (rows.length === 0) return [];
  return sortByKey(rows, (row) => row.obj?.NSEcode || undefined, order === 'A');
}
