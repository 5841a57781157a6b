import { useEffect, useMemo, useState } from 'react';
import type { Running } from '@/core/load';
import type { StockCardRow, TableCell } from '@/core/types';
import { sortDataByKey, turnsUp } from '@/ui/widgets';
import { useSorted } from '../useSorted';

const QUIET_MS = 500;

export interface ListSort {
  /** The column's label; empty for the order of the server. */
  name: string;
  /** From the lowest up; a column starts with the highest. */
  reverse: boolean;
}

/** The name stands beside the cells. */
const NAMES = ['Name', 'Stock Name'];

const isRange = ({ unique_name = '' }: TableCell) =>
  unique_name.includes('getpriceAnalysisMobileJson');

function sortCards(rows: readonly StockCardRow[], { name, reverse }: ListSort) {
  if (!name) return rows;
  return sortDataByKey([...rows], reverse ? 'lowest_first' : 'highest_first', name, {
    objKey: NAMES.includes(name) ? 'get_full_name' : '',
    valueKey: name.includes('High Low') ? 'value.changePercent' : 'value',
  });
}

type Searched = (value: unknown) => boolean;

function cellHas(cell: TableCell, has: Searched): boolean {
  const { unique_name = '', value } = cell;
  if (!value || unique_name.includes('sparkline')) return false;
  if (typeof value !== 'object') return has(value);
  const record = value as Record<string, unknown>;
  if (isRange(cell)) return [record.high, record.low, record.changePercent].some(has);
  return Object.values(record).some(has);
}

/** The rows that hold the text, in their name or in any value that they show. */
export function filterCards(rows: readonly StockCardRow[], text: string): readonly StockCardRow[] {
  const wanted = text.trim().toLowerCase();
  if (!wanted) return rows;
  const has: Searched = (value) => !!value && String(value).toLowerCase().includes(wanted);
  return rows.filter(
    ({ obj, array }) => has(obj.get_full_name) || array.some((cell) => cellHas(cell, has)),
  );
}

interface ListState {
  list: readonly StockCardRow[] | undefined;
  sort: ListSort;
  filterText: string;
}

export interface Renewable<Row> {
  /** The rows in whose place these have come without having been asked for by the user. */
  renewed?: readonly Row[];
}

/** For the loader of such lists: tells a renewal from a list that the user has asked for. */
export const markRenewed = <Value extends Renewable<Row> & { rows: Row[] }, Row>(
  answer: Value,
  running: Running,
  shown: Value | undefined,
): Value => ({ ...answer, renewed: running === 'renew' ? shown?.rows : undefined });

/**
 * A list of cards that the user searches and sorts. Another list starts anew, with the order that it
 * comes with, unless it only brings newer figures in place of the one before, `renewed`.
 */
export function useFilterAndSortableList(
  list: readonly StockCardRow[] | undefined,
  initialSelectedSort = '',
  renewed?: readonly StockCardRow[],
) {
  const start = (): ListState => ({
    list,
    sort: { name: initialSelectedSort, reverse: false },
    filterText: '',
  });
  const [state, setState] = useState(start);
  const [quietText, setQuietText] = useState('');
  let shown = state;
  if (state.list !== list) {
    const isRenewal = renewed !== undefined && state.list === renewed;
    shown = isRenewal ? { ...state, list } : start();
    setState(shown);
    if (!isRenewal) setQuietText('');
  }

  useEffect(() => {
    const timer = setTimeout(() => setQuietText(shown.filterText), QUIET_MS);
    return () => clearTimeout(timer);
  }, [shown.filterText]);

  const sorted = useSorted(list, shown.sort, sortCards);
  return {
    listData: useMemo(() => sorted && filterCards(sorted, quietText), [sorted, quietText]),
    selectedSortOption: shown.sort,
    onSortOptionPress: ({ name = '' }: { name?: string }) =>
      setState(({ sort, ...rest }) => ({
        ...rest,
        sort: { name, reverse: turnsUp(name, sort.name, sort.reverse) },
      })),
    filterText: shown.filterText,
    onFilterTextChange: (filterText: string) => setState((before) => ({ ...before, filterText })),
  };
}
