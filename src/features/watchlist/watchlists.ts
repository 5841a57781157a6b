import { ListLoader, type LoaderOptions } from '@/core/load';
import { GET_ALL_WATCHLIST_WITH_COUNT_URL } from '@/core/request/endpoints';
import type { Id } from '@/core/types';

export interface WatchlistSummary {
  watchlistId: Id;
  watchlistName?: string;
  watchlistDesc?: string;
  watchlistCount?: number;
  /** How many of its stocks rose today, and how many fell. */
  gainersCount?: number;
  losersCount?: number;
}

/** A new title and a deletion of one list keep their order. */
export const watchlistTarget = (watchlistId: Id): string => `watchlist ${watchlistId}`;

type Options = Pick<LoaderOptions<void, unknown>, 'host' | 'onChange' | 'isOfToday'>;

export const makeWatchlistsLoader = (options: Options = {}) =>
  new ListLoader<void, WatchlistSummary>({
    ...options,
    subject: 'watchlists',
    request: ({ server, session, answer }) => {
      // Answered, so that they are asked for as soon as he signs in, on whichever screen.
      if (session.isGuestUser) answer({ rows: [] });
      else
        server<{ watchlistsV2?: WatchlistSummary[] } | null>(
          { path: GET_ALL_WATCHLIST_WITH_COUNT_URL },
          ({ body }) => ({ rows: body?.watchlistsV2 ?? [] }),
        );
    },
  });
