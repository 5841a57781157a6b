import { toNumber } from '@/core/format/numbers';
import { type Page, pageAfter } from '@/core/load';
import { getSortedSortingOptions, keysBehindIdentity, toCardRows } from '@/core/mapping';
import type { ResponseEnvelope } from '@/core/request/types';
import type {
  Id,
  PortfolioEntry,
  StockCardRow,
  StockTablePayload,
  TableColumn,
} from '@/core/types';
import type { FinancialPeriod } from './periods';

/** A kind of holdings, marked as "type", or one of the user's portfolios. */
export type TransactionCategory = readonly [key: Id, label: string, kind?: unknown, more?: unknown];

export const ALL_PORTFOLIOS: TransactionCategory = ['', 'All Portfolios'];
const ALL_MFS = 'All MFs';

/** In a portfolio, which has a number for its key, that word is the user's own description. */
export const isKind = ([key, , kind]: TransactionCategory): boolean =>
  kind === 'type' && Number.isNaN(toNumber(key));

export interface SalesQuestion {
  category: TransactionCategory;
  period: FinancialPeriod;
  /** Instead of the above: one stock that the user has searched for. */
  stockId?: Id;
}

export interface SalesTotals {
  totalTraded?: number | null;
  netProfitAbs?: number | null;
  netProfitPercent?: number | null;
}

export interface Sales extends SalesTotals {
  columns: TableColumn[];
}

export interface SalesBody extends StockTablePayload, SalesTotals {}

export function toFields(
  { category, period, stockId }: SalesQuestion,
  pageNumber: number | undefined,
): object {
  if (stockId !== undefined) return { stock_id: stockId, pageNumber: pageNumber ?? 0 };
  const { startDate, endDate } = period;
  const [key, label] = category;
  // A portfolio may bear that name, too.
  const isAll = label === ALL_PORTFOLIOS[1] && (!key || isKind(category));
  const isPortfolio = !isAll && !isKind(category);
  return {
    startDate,
    endDate,
    ...(!isAll && { portfolioType: isPortfolio ? ['stocks', 'MF'] : key }),
    ...(isPortfolio && { portfolioIds: [key] }),
    ...(pageNumber !== undefined && { pageNumber }),
  };
}

const NAME = 'get_full_name';

export function toSales(
  { head, body }: ResponseEnvelope<SalesBody | null>,
  pageNumber: number,
): Page<StockCardRow, Sales> {
  const { totalTraded, netProfitAbs, netProfitPercent, ...table } = body ?? {};
  const keys = keysBehindIdentity(table.tableHeaders);
  return {
    rows: toCardRows(table, keys.includes(NAME) ? keys : [NAME, ...keys]),
    next: head.isNextPage ? pageAfter(pageNumber) : undefined,
    totalTraded,
    netProfitAbs,
    netProfitPercent,
    columns: table.tableHeaders ?? [],
  };
}

const SORTABLE = ['qty', 'close_date', 'open_date', 'openprice', 'closeprice'];

/** What the sales can be sorted by, the selected column first. */
export function toSortOptions(columns: TableColumn[], selected: string): TableColumn[] {
  const shown = keysBehindIdentity(columns);
  const options = columns.filter(
    ({ unique_name = '' }) =>
      unique_name === NAME || (SORTABLE.includes(unique_name) && shown.includes(unique_name)),
  );
  return getSortedSortingOptions(selected, options);
}

/** A fund has no page that its code could open. */
export const isFundList = ([, label]: TransactionCategory): boolean => label === ALL_MFS;

/** What the server says of a sale that was corrected. */
export interface CorrectedSale {
  buyDate?: string;
  sellDate?: string;
  buyPrice?: number;
  sellPrice?: number;
  qty?: number;
}

/** The sales with one of them as it was corrected, in its values and in its cells. */
export const withCorrection = (
  rows: StockCardRow[],
  saleId: unknown,
  sale: CorrectedSale,
): StockCardRow[] => {
  const columns: [key: string, value: unknown][] = [
    ['open_date', sale.buyDate],
    ['close_date', sale.sellDate],
    ['openprice', sale.buyPrice],
    ['closeprice', sale.sellPrice],
    ['qty', sale.qty],
  ];
  const changes = new Map(columns.filter(([, value]) => value !== undefined));
  return rows.map((row) => {
    if (row.obj.id !== saleId) return row;
    const array = row.array.map((cell) => {
      const key = cell.unique_name ?? '';
      return changes.has(key) ? { ...cell, value: changes.get(key) } : cell;
    });
    return { obj: { ...row.obj, ...Object.fromEntries(changes) }, array };
  });
};

/**
 * The portfolio of a sale. The row tells its name and id; two portfolios may share a name, and a
 * correction must not move the sale from one to the other.
 */
export function portfolioOf(
  { portfolio: name, portfolio_id: own }: StockCardRow['obj'],
  portfolios: readonly PortfolioEntry[],
): unknown {
  const named = portfolios.filter((entry) => entry[1] === name).map(([id]) => id);
  return named.find((id) => String(id) === String(own)) ?? named.at(-1) ?? own;
}
