import type { Id } from '@/core/types';
import { useStoreValue } from './useStoreValue';

/** Whether a stock is in one of the user's watchlists. Only the rows that change are drawn again. */
export const useIsWatched = (stockId: Id | undefined): boolean =>
  useStoreValue(({ watchlist }) => String(stockId) in (watchlist.activeWatchlist ?? {}));
