import type { StockGroupOption } from '@/core/types';
import type { StockGroupSelection } from '@/features/screener';

/** The whole market. */
export const ALL: StockGroupOption = {
  id: 'all/all/',
  name: 'All',
  displayname: 'All',
  groupUrl: 'all/all/',
};

/**
 * The universes after a tap, or nothing if it may not be taken. One universe always stays: where
 * only one may be chosen, the whole market follows any that is taken away.
 */
export function chooseUniverse(
  chosen: readonly StockGroupOption[],
  { name, value, option }: StockGroupSelection,
  limit: number,
): readonly StockGroupOption[] | undefined {
  const rest = chosen.filter(({ groupUrl }) => groupUrl !== value);
  const picked = option ?? { name, id: value, groupUrl: value };
  if (rest.length === chosen.length) return limit === 1 ? [picked] : [...chosen, picked];
  if (limit > 1) return rest;
  return value === ALL.groupUrl ? undefined : [ALL];
}
