import type { Page } from '@/core/load';
import { keysBehindIdentity, readFigures, toCardRows } from '@/core/mapping';
import type { Id, PortfolioEntry, StockCardRow, StockTablePayload } from '@/core/types';
import { type SortOption, sortDataByKey, turnsUp } from '@/ui/widgets';

/** A kind of holdings by its key, or a portfolio by its id, with the name that the screen shows. */
export type HoldingsFilter = readonly [key: Id, label: string] | PortfolioEntry;

export const ALL_ACCOUNTS: HoldingsFilter = ['all', 'All Accounts'];
export const ALL_STOCKS: HoldingsFilter = ['Stocks', 'All Stocks'];
export const ALL_MFS: HoldingsFilter = ['MF', 'All MFs'];

/** What the server is told of the kinds; any other key is a portfolio's id. */
const KINDS: Record<string, string | undefined> = { all: '', Stocks: 'stocks', MF: 'MF' };

export const isPortfolio = ([key]: HoldingsFilter): boolean => KINDS[key] === undefined;

export interface HoldingsQuestion {
  filter: HoldingsFilter;
  /** Anything but "filter" asks for all holdings in the server's own way. */
  type: string;
  /** Of the table filters; 0 stands for one that was taken back. */
  filterListId?: Id;
}

export function toFields({ filter, type, filterListId }: HoldingsQuestion): object {
  const [key] = filter;
  const kind = isPortfolio(filter)
    ? { portfolioIds: [key], portfolioType: ['stocks', 'MF'] }
    : { portfolioType: KINDS[key] };
  return { ...(type === 'filter' && kind), ...(filterListId !== undefined && { filterListId }) };
}

export interface HoldingsTotals {
  totalCurrentValue?: number;
  totalInvestedAmt?: number;
  totalUnrealizedGain?: number;
  totalUnrealizedGainP?: number;
  totalDayGain?: number;
  totalDayGainP?: number;
  gainers?: number;
  losers?: number;
}

export interface HoldingsBody extends StockTablePayload {
  /** The rows are the table of a filter, with columns of its own. */
  isFilterData?: boolean;
  gainData?: HoldingsTotals | null;
}

export interface SortPill extends SortOption {
  name: string;
  sortKey: string;
}

export interface HoldingsSort {
  key: string;
  isAscending: boolean;
}

export interface Holdings {
  gainData: HoldingsTotals;
  /** The selected one first. */
  pills: SortPill[];
  sort: HoldingsSort;
}

const PILLS: SortPill[] = [
  { name: 'Short Name', sortKey: 'shortname' },
  { name: 'Day P&L', sortKey: 'day_change' },
  { name: 'Day P&L%', sortKey: 'day_changeP' },
  { name: 'Unrealized P&L(%)', sortKey: 'unrealized_gainP' },
  { name: 'Unrealized P&L', sortKey: 'unrealized_gain' },
  { name: 'Total Investment', sortKey: 'total_invested' },
  { name: 'Current Value', sortKey: 'current_value' },
];

/** The user thinks of it as the stock's name. */
export const pillName = ({ name }: SortPill): string =>
  name === 'Short Name' ? 'Stock Name' : name;

const withFirst = (pills: readonly SortPill[], key: string): SortPill[] => [
  ...pills.filter(({ sortKey }) => sortKey === key),
  ...pills.filter(({ sortKey }) => sortKey !== key),
];

/** A sorted copy. A column without cells is sorted by the rows' own values. */
export const sortHoldings = (
  rows: readonly StockCardRow[],
  { key, isAscending }: HoldingsSort,
  columnName = key,
): StockCardRow[] =>
  sortDataByKey([...rows], isAscending ? 'lowest_first' : 'highest_first', columnName, {
    objKey: key,
  });

const pillsOfColumns = (rows: readonly StockCardRow[]): SortPill[] =>
  rows[0].array.map((cell) => {
    const sortKey = cell.unique_name || cell.name || '';
    return { ...cell, name: cell.name ?? sortKey, sortKey };
  });

/** `saved` is how the user has sorted his holdings last; a filter's table begins with its own order. */
export function toHoldings(
  body: HoldingsBody | null,
  hasTableFilter: boolean,
  saved: HoldingsSort,
): Page<StockCardRow, Holdings> {
  // Who holds nothing may get no table at all.
  const { isFilterData, gainData, ...table } = body ?? {};
  const rows = toCardRows(table, keysBehindIdentity(table.tableHeaders));
  if (isFilterData) {
    for (const { obj, array } of rows) {
      const value = obj.get_full_name;
      array.unshift({ unique_name: 'get_full_name', type: 'string', name: 'Stock Name', value });
    }
  }
  const pills = hasTableFilter && rows.length > 0 ? pillsOfColumns(rows) : PILLS;
  const key = (!isFilterData && saved.key) || pills[0].sortKey;
  const sort = { key, isAscending: saved.isAscending };
  return {
    rows: sortHoldings(rows, sort),
    gainData: readFigures(gainData ?? {}, 'totalCurrentValue'),
    pills: withFirst(pills, key),
    sort,
  };
}

/** The order after a press on a pill. */
export function turnSort({ sort }: Holdings, pill: SortPill): HoldingsSort {
  const { sortKey: key } = pill;
  return { key, isAscending: turnsUp(key, sort.key, sort.isAscending) };
}

export const withSort = <Value extends Holdings>(value: Value, sort: HoldingsSort): Value => ({
  ...value,
  sort,
  pills: withFirst(value.pills, sort.key),
});

/** The rows whose exchange code holds the text. */
export function findByCode(rows: readonly StockCardRow[], text: string): StockCardRow[] {
  const wanted = text.trim().toLowerCase();
  return rows.filter(({ obj }) =>
    [obj.NSEcode, obj.BSEcode].some((code) =>
      String(code ?? '')
        .toLowerCase()
        .includes(wanted),
    ),
  );
}
