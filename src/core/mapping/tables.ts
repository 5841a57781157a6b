import { readFigure } from '../format/numbers';
import type {
  Id,
  ScreenReference,
  ServerRecord,
  StockCardRow,
  StockCardValues,
  StocksMetaData,
  StockTablePayload,
  TableCell,
  TableColumn,
  TableRow,
} from '../types';

type Columns = (TableColumn | null | undefined)[];
type Row = TableRow | null | undefined;

// Replies differ in what their cells go by.
const byUniqueName = ({ unique_name, name }: TableColumn): string => unique_name ?? name ?? '';
/** An empty `unique_name` gives way to the column's label. */
export const byNameOrLabel = ({ unique_name, name }: TableColumn): string =>
  unique_name || name || '';
export const byLabel = ({ name }: TableColumn): string => name ?? '';

/** A row's cells by column. Cells without a column are dropped. */
export function toRecord(
  columns: Columns,
  row: Row,
  keyOf: (column: TableColumn) => string,
): ServerRecord {
  const record: ServerRecord = {};
  row?.forEach((cell, at) => {
    const column = columns[at];
    if (column) record[keyOf(column)] = cell;
  });
  return record;
}

/** One record per row, each cell under its column's `unique_name`, an empty one included. */
export const mapHeadersData = <Mapped extends ServerRecord = StockCardValues>(
  columns: Columns | null | undefined,
  rows: Row[] | null | undefined,
): Mapped[] =>
  columns && rows ? rows.map((row) => toRecord(columns, row, byUniqueName) as Mapped) : [];

/** The record with these fields as numbers, whichever way the server has written them. */
export function readFigures<Fields extends object>(
  record: Fields,
  ...names: (keyof Fields)[]
): Fields {
  const figures = names
    .filter((name) => name in record)
    .map((name) => [name, readFigure(record[name])]);
  return { ...record, ...Object.fromEntries(figures) };
}

export interface MappedRow {
  /** The row's values by column. */
  arrToObj: StockCardValues;
  /** The row's cells by column: each a copy of its column with the value. */
  fullObj: Record<string, TableCell>;
}

/** Values and cells of each row. Cells beyond the last column share the empty key. */
export function mapArrToObj({
  tableHeader,
  tableData,
  stocksMetaData,
  cellKeys,
}: {
  tableHeader?: Columns | null;
  tableData?: Row[] | null;
  stocksMetaData?: StocksMetaData | null;
  /** The cells that are wanted, all unless given: in a long table each copy counts. */
  cellKeys?: readonly string[];
}): MappedRow[] {
  const keys = (tableHeader ?? []).map((column) => (column ? byNameOrLabel(column) : ''));
  const isWanted = keys.map((key) => cellKeys?.includes(key) ?? true);
  return (tableData ?? []).map((row) => {
    const arrToObj: StockCardValues = {};
    const fullObj: Record<string, TableCell> = {};
    row?.forEach((value, at) => {
      const key = keys[at] ?? '';
      arrToObj[key] = value;
      if (isWanted[at] ?? true) fullObj[key] = { ...tableHeader?.[at], value };
    });
    const stockMetaData = stocksMetaData?.[String(arrToObj.stock_id)];
    if (stockMetaData) arrToObj.stockMetaData = stockMetaData;
    return { arrToObj, fullObj };
  });
}

/** The columns that say which stock a row is about, and its score, end with this one. */
const LAST_OF_IDENTITY = 'm_color';

/** The keys of what cards show of a table: the columns behind the stock's identity. */
export function keysBehindIdentity(columns: TableColumn[] | null | undefined): string[] {
  const keys = (columns ?? []).map(byNameOrLabel);
  return keys.slice(keys.indexOf(LAST_OF_IDENTITY) + 1);
}

/** The rows of a table as cards, whose cells are those of the named columns in that order. */
export const toCardRows = (
  { tableHeaders, tableData, stocksMetaData }: StockTablePayload,
  cellKeys: readonly string[],
): StockCardRow[] =>
  mapArrToObj({ tableHeader: tableHeaders, tableData, stocksMetaData, cellKeys }).map(
    ({ arrToObj, fullObj }) => ({
      obj: arrToObj,
      array: cellKeys.flatMap<TableCell>((key) => fullObj[key] ?? []),
    }),
  );

/** A screener as the server's tables refer to it. */
export function parseScreenData(
  screen: { screenId?: Id; description?: string; title?: string; name?: string } | null | undefined,
): ScreenReference {
  return {
    pk: screen?.screenId,
    description: screen?.description,
    title: screen?.title,
    name: screen?.name,
  };
}

/** What a column is called and how its cells are meant. */
export const parseTableColumns = ({ unique_name, name, type, unit }: TableColumn): TableColumn => ({
  unique_name,
  name,
  type,
  unit,
});
