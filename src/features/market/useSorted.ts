import { useMemo, useRef } from 'react';

/**
 * The rows in the chosen order. Each sorting starts from the one before, so rows that are equal now
 * keep the order they had; new rows start anew.
 */
export function useSorted<Row, Sort>(
  rows: readonly Row[] | undefined,
  sort: Sort,
  sortRows: (rows: readonly Row[], sort: Sort) => readonly Row[],
): readonly Row[] | undefined {
  const last = useRef({ rows, sorted: rows });
  return useMemo(() => {
    const before = last.current.rows === rows ? last.current.sorted : rows;
    last.current = { rows, sorted: before && sortRows(before, sort) };
    return last.current.sorted;
  }, [rows, sort, sortRows]);
}
