import type {
  Id,
  ScreenReference,
  ServerRecord,
  StockCardValues,
  StocksMetaData,
  TableCell,
  TableColumn,
  TableRow,
} from '../types';

/**
 * One record per row, each cell under its column's `unique_name`, an empty one included. Cells
 * without a column are dropped.
 */
export function mapHeadersData<Row extends ServerRecord = StockCardValues>(
  columns: (TableColumn | null | undefined)[] | null | undefined,
  rows: (TableRow | null | undefined)[] | null | undefined,
): Row[] {
  if (!columns || !rows) return [];
  return rows.map((row) => {
    const record: ServerRecord = {};
    row?.forEach((cell, at) => {
      const column = columns[at];
      if (column) record[column.unique_name ?? column.name ?? ''] = cell;
    });
    return record as Row;
  });
}

export interface MappedRow {
  /** The row's values by column. */
  arrToObj: StockCardValues;
  /** The row's cells by column: each a copy of its column with the value. */
  fullObj: Record<string, TableCell>;
}

/**
 * Values and cells of each row. Here an empty `unique_name` gives way to the column's `name`, and
 * cells beyond the last column share the empty key.
 */
export function mapArrToObj({
  tableHeader,
  tableData,
  stocksMetaData,
}: {
  tableHeader?: (TableColumn | null | undefined)[] | null;
  tableData?: (TableRow | null | undefined)[] | null;
  stocksMetaData?: StocksMetaData | null;
}): MappedRow[] {
  return (tableData ?? []).map((row) => {
    const arrToObj: StockCardValues = {};
    const fullObj: Record<string, TableCell> = {};
    row?.forEach((value, at) => {
      const column = tableHeader?.[at];
      const key = column?.unique_name || column?.name || '';
      arrToObj[key] = value;
      fullObj[key] = { ...column, value };
    });
    const stockMetaData = stocksMetaData?.[String(arrToObj.stock_id)];
    if (stockMetaData) arrToObj.stockMetaData = stockMetaData;
    return { arrToObj, fullObj };
  });
}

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
