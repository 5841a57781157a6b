import type { StockCardRow } from '@/core/types';
import { type RowSort, sortDataByKey } from '@/ui/widgets';

/** Without an order of the user's own they stay as the server sends them. */
export const inOrder = (rows: StockCardRow[], sort: RowSort | undefined): StockCardRow[] =>
  sort
    ? sortDataByKey([...rows], sort.isAscending ? 'lowest_first' : 'highest_first', sort.by)
    : rows;

/**
 * The rows of an answer in the order of those on screen, each of them once, and after them those that
 * are new: nothing comes between a finger and the card that it is about to press.
 */
export function keepOrder(
  answer: readonly StockCardRow[],
  shown: readonly StockCardRow[],
  id = 'id',
): StockCardRow[] {
  const rows = new Map<unknown, StockCardRow>(answer.map((row) => [row.obj[id] ?? row, row]));
  const known = shown.flatMap(({ obj }) => rows.get(obj[id]) ?? []);
  return [...new Set([...known, ...rows.values()])];
}
