import type { Page } from '@/core/load';
import { byNameOrLabel, toCardRows } from '@/core/mapping';
import type {
  Id,
  StockCardRow,
  StockTablePayload,
  TableColumn,
  WatchlistEntry,
} from '@/core/types';
import { type RowSort, sortDataByKey } from '@/ui/widgets';

export interface WatchedStocks {
  pills: TableColumn[];
  sort: RowSort;
}

const NAME = 'get_full_name';
/** The card tells these under the stock's name. */
const TOLD_APART = ['addedPrice', 'addedDate'];

/** Sorted copies: the sorted column comes first, so that a folded card shows it. */
export const sortStocks = (
  rows: readonly StockCardRow[],
  { by, isAscending }: RowSort,
): StockCardRow[] =>
  sortDataByKey([...rows], isAscending ? 'lowest_first' : 'highest_first', by).map((row) => ({
    ...row,
    array: [
      ...row.array.filter(({ name }) => name === by),
      ...row.array.filter(({ name }) => name !== by),
    ],
  }));

/** `chosen` is how the user sorts; a table without that column begins with its first one. */
export function toStocks(
  body: StockTablePayload | null,
  chosen: RowSort,
): Page<StockCardRow, WatchedStocks> {
  const { tableHeaders = [], cardColumnOrder = [] } = body ?? {};
  const keys = cardColumnOrder.includes(NAME) ? cardColumnOrder : [NAME, ...cardColumnOrder];
  const pills = tableHeaders.filter((column) => {
    const key = byNameOrLabel(column);
    return keys.includes(key) && !TOLD_APART.includes(key);
  });
  const isThere = pills.some(({ name }) => name === chosen.by);
  const sort = { ...chosen, by: (isThere ? chosen.by : pills[0]?.name) ?? '' };
  return { rows: sortStocks(toCardRows(body ?? {}, keys), sort), pills, sort };
}

/** Ids come as numbers from lists and as texts from links. */
export const nameOf = (id: Id | null, watchlists: readonly WatchlistEntry[]): string =>
  watchlists.find(([own]) => String(own) === String(id))?.[1] ?? '';

/** What keeps a new title from being saved; nothing if it is fine. */
export function findTitleFault(title: string, present: string): string {
  if (title.length < 3 || title.length > 30) return '*Enter watchlist name upto 30 characters.';
  return title.toLowerCase() === present.toLowerCase() ? '*Enter different name.' : '';
}
