// The stock universes that a user has chosen for his screeners.
import type { StockGroupOption, WatchlistEntry } from './types';

/** The name under which a universe is shown. */
export const labelOf = ({ name, displayname }: StockGroupOption): string =>
  name || displayname || '';

const ALL_WATCHLISTS = 'all-watchlist-stocks';

export const isOneWatchlist = ({ id, groupType, groupName }: StockGroupOption): boolean =>
  groupType === 'user' &&
  /following/i.test(groupName ?? '') &&
  String(id).toLowerCase() !== ALL_WATCHLISTS;

export const isOfPortfolio = ({ groupType, groupName }: StockGroupOption): boolean =>
  groupType === 'user' && /portfolio/i.test(groupName ?? '');

/** A watchlist that was chosen counts as long as the user has one of its name; unknown lists end none. */
export const withoutGone = (
  chosen: readonly StockGroupOption[],
  watchlists: readonly WatchlistEntry[] | undefined,
): readonly StockGroupOption[] =>
  chosen.filter(
    (option) =>
      !watchlists ||
      !isOneWatchlist(option) ||
      watchlists.some(([, title]) => title === labelOf(option)),
  );

/** Of the universes chosen in each country those that the test lets pass. */
export const filterChosen = (
  byCountry: Record<string, StockGroupOption[]> | undefined,
  stays: (universe: StockGroupOption) => boolean,
): Record<string, StockGroupOption[]> =>
  Object.fromEntries(
    Object.entries(byCountry ?? {}).map(([country, chosen]) => [country, chosen.filter(stays)]),
  );
