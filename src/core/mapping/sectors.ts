// The sector endpoints send their rows as records in place of lists.
import { newColors } from '../theme';
import type {
  Id,
  ServerRecord,
  StockCardRow,
  StockCardValues,
  StocksMetaData,
  TableCell,
  TableColumn,
} from '../types';

const KINDS = [
  ['sector', 'sectors'],
  ['industry', 'industries'],
  ['index', 'indices'],
] as const;

export type SectorKind = (typeof KINDS)[number][0];

interface SectorTable extends ServerRecord {
  tableHeaders?: TableColumn[];
  tableData?: ServerRecord[];
}

export interface SectorBlock extends SectorTable {
  /** Names the block's tab. */
  sectorName: string;
  table: StockCardRow[];
}

const isRecord = (value: unknown): value is ServerRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Changes in percent come without their type and unit. */
const withUnit = (cell: TableCell): TableCell =>
  cell.unique_name?.includes('_changeP') ? { ...cell, type: 'number', unit: '%' } : cell;

/** One block per kind that the sectors dashboard has. */
export function formatSectorsDashboardData(
  body: Partial<Record<SectorKind, SectorTable | null>> | null = {},
): SectorBlock[] {
  return KINDS.flatMap(([kind, sectorName]) => {
    const block = body?.[kind];
    if (!block) return [];
    const table = mapSectorsHeaderData(block.tableHeaders, block.tableData, { sectorType: kind });
    return [{ ...block, sectorName, table }];
  });
}

/** Sectors, industries or indices as cards. */
export function mapSectorsHeaderData(
  columns: TableColumn[] | null | undefined,
  rows: ServerRecord[] | null | undefined,
  extraFields: StockCardValues = {},
): StockCardRow[] {
  if (!Array.isArray(columns) || !Array.isArray(rows)) return [];
  const shown = columns.filter((column) => column.unique_name !== 'stock_column');
  return rows.map((row) => {
    const { companies_count: count } = row;
    const stock = (row.stock_column ?? {}) as StockCardValues & { stockName?: string };
    const isIndex = !!(stock.NSEcode || stock.BSEcode);
    return {
      array: shown.map((column) => {
        const value = row[column.unique_name ?? ''];
        if (value === null) return withUnit({ ...column });
        return withUnit({ ...column, ...(isRecord(value) ? value : { value }) });
      }),
      obj: {
        ...stock,
        get_full_name: stock.get_full_name || stock.stockName,
        // An unknown count must not read as none.
        extraInfo: count || count === 0 ? `${count} COMPANIES` : undefined,
        ...(isIndex && { stock_id: stock.pk, page_type: 'Index' }),
        ...extraFields,
      },
    };
  });
}

const PRICE_ANALYSIS = 'getpriceAnalysisMobileJson';
const SPARKLINE = 'sparkline';

const IDENTITY = [
  'stock_id',
  'page_type',
  'd_value',
  'v_value',
  'm_value',
  'd_color',
  'v_color',
  'm_color',
];

const PERIODS = ['day', 'month', 'year', 'quarter', 'halfYear', 'week'];
const SHOWN_PERIODS = 3;

/** The highs and lows of the first periods that the stock has. */
function priceRangeCells(column: TableColumn, row: ServerRecord): TableCell[] {
  const analysis = row[column.unique_name ?? ''];
  if (!isRecord(analysis)) return [];
  return PERIODS.map((period) => analysis[period])
    .filter(isRecord)
    .slice(0, SHOWN_PERIODS)
    .map((period) => {
      const name = `${period.name} High Low`;
      return { ...column, name, value: { ...period, currentPrice: row.currentPrice, name } };
    });
}

function sparklineCell(column: TableColumn, row: ServerRecord): TableCell {
  const value = row[column.unique_name ?? ''];
  if (!Array.isArray(value) || value.length === 0) return { ...column, value };
  const data: number[] = Array.isArray(value[0]) ? value[0] : [];
  const hasFallen = data[0] > data[data.length - 1];
  const color = hasFallen ? newColors.ACCENT_RED : newColors.ACCENT_GREEN;
  return { ...column, value: { data, color } };
}

/** The stocks of a sector or index as cards, and what they can be sorted by. */
export function mapSectorsStockHeaderData(
  columns: TableColumn[] | null | undefined,
  rows: ServerRecord[] | null | undefined,
  stocksMetaData: StocksMetaData | null = {},
): { data: StockCardRow[]; sortingOptions: TableColumn[] } {
  if (!Array.isArray(columns) || !Array.isArray(rows)) return { data: [], sortingOptions: [] };
  const nameOf = (column: TableColumn) => column.unique_name ?? '';
  const sortingOptions = columns.filter(
    (column) =>
      ![...IDENTITY, PRICE_ANALYSIS].includes(nameOf(column)) &&
      !nameOf(column).includes(SPARKLINE),
  );
  const shown = columns.filter((column) => !['stockName', ...IDENTITY].includes(nameOf(column)));

  const data = rows.map((row, at): StockCardRow => {
    const array = shown.flatMap<TableCell>((column) => {
      if (nameOf(column).includes(PRICE_ANALYSIS)) {
        const cells = priceRangeCells(column, row);
        if (at === 0) {
          sortingOptions.push(
            ...cells.map(({ unique_name, unit, name }) => ({ unique_name, unit, name })),
          );
        }
        return cells;
      }
      return nameOf(column).includes(SPARKLINE)
        ? sparklineCell(column, row)
        : { ...column, value: row[nameOf(column)] };
    });
    const stockMetaData = stocksMetaData?.[String(row.stock_id)];
    return {
      array: array.map(withUnit),
      obj: {
        ...row,
        get_full_name: row.stockName as string,
        stock_id: row.stock_id as Id,
        page_type: row.pageType as Id,
        // The cells hold both in the form that cards draw.
        sparkline3Mdata: null,
        getpriceAnalysisMobileJson: null,
        ...(stockMetaData && { stockMetaData }),
      },
    };
  });
  return { data, sortingOptions };
}
