import { readFigure } from '@/core/format/numbers';
import { mapHeadersData, readFigures, sortObjectList } from '@/core/mapping';
import type { Id, ServerRecord, StockCardValues, TableColumn, TableRow } from '@/core/types';
import type { SortOption } from '@/ui/widgets';

/** One stock that an investor holds, under the server's own column names. */
export interface SuperstarHoldingRow extends StockCardValues {
  full_name?: string;
  'Holders Name'?: string;
  'Holding Value (Rs.)'?: number;
  'Holding Percent'?: number;
  'Current Price (Rs.)'?: number;
  'Change from Previous Qtr'?: number | string | null;
  /** That of the holding, not of the investor. */
  superstarId?: Id;
}

/** Charts come as lists whose first row names the columns. */
type ChartRows = TableRow[];

export interface SuperstarPortfolioReply {
  tableHeaders?: TableColumn[];
  tableData?: TableRow[];
  chartData?: { increase?: ChartRows; decrease?: ChartRows } | null;
  netWorthData?: ChartRows | null;
  sectorChart?: ChartRows | null;
  /** Oldest first. */
  dateList?: [label: string, quarter: string][];
  quarterString?: string;
  totalStockHeld?: number;
  totalNetWorth?: number;
  /** A name that fits too many investors. */
  resultTruncated?: boolean;
  superstarData?: { name?: string } | null;
}

/** What the tab shows besides the holdings. */
export interface SuperstarPortfolio {
  increase: ChartRows;
  decrease: ChartRows;
  netWorth: ChartRows;
  sectors: ChartRows;
  /** Newest first. */
  dateList: [label: string, quarter: string][];
  quarterString: string;
  totalStockHeld?: number;
  totalNetWorth?: number;
  isTruncated: boolean;
  name?: string;
}

/** Names, periods and labels stand beside the figures. */
const points = (rows: ChartRows | null | undefined): ChartRows =>
  (rows?.slice(1) ?? []).map(([name, figure, ...more]) => [name, readFigure(figure), ...more]);

export function mapApiData(body: SuperstarPortfolioReply): SuperstarPortfolio & {
  rows: SuperstarHoldingRow[];
} {
  return {
    rows: mapHeadersData<SuperstarHoldingRow & ServerRecord>(body.tableHeaders, body.tableData).map(
      (row) => readFigures(row, 'Change from Previous Qtr'),
    ),
    increase: points(body.chartData?.increase),
    decrease: points(body.chartData?.decrease),
    netWorth: points(body.netWorthData),
    sectors: points(body.sectorChart),
    dateList: [...(body.dateList ?? [])].reverse(),
    quarterString: body.quarterString ?? '',
    totalStockHeld: body.totalStockHeld,
    totalNetWorth: body.totalNetWorth,
    isTruncated: body.resultTruncated === true,
    name: body.superstarData?.name,
  };
}

const CHANGE = '% Change';

export const sortingOptions: readonly (SortOption & { name: string; id: string })[] = [
  { name: 'Holding Value', id: 'Holding Value (Rs.)' },
  { name: 'Holding %', id: 'Holding Percent' },
  { name: CHANGE, id: 'Change from Previous Qtr' },
];

export interface HoldingSort {
  name: string;
  id: string;
  isAscending: boolean;
}

/** The changes, and among equal ones the larger holding first. */
export const FIRST_SORT: HoldingSort = { name: CHANGE, id: 'Holding Percent', isAscending: false };

/** Where a change stands that is no number: a new holding first, what nobody knows yet last. */
const MARKS: Record<string, number | undefined> = {
  NEW: 99999,
  New: 99999,
  'Below 1% First Time': -150,
  'Filing Awaited': -200,
  'Filing awaited for current qtr': -200,
};
const UNKNOWN = -300;

function changeOrder(change: unknown): number {
  if (change === null || change === undefined || change === '') return UNKNOWN;
  const number = Number(change);
  return Number.isNaN(number) ? (MARKS[String(change)] ?? UNKNOWN) : number;
}

export function sortHoldings(
  rows: readonly SuperstarHoldingRow[],
  { name, id, isAscending }: HoldingSort,
): readonly SuperstarHoldingRow[] {
  const sorted = sortObjectList(rows, id, isAscending);
  if (name !== CHANGE) return sorted;
  const direction = isAscending ? 1 : -1;
  return sorted
    .map((row) => ({ row, order: changeOrder(row['Change from Previous Qtr']) }))
    .sort((a, b) => (a.order - b.order) * direction)
    .map(({ row }) => row);
}
