import { useDispatch } from 'react-redux';
import { WATCHLIST_DELETE_URL } from '@/core/request/endpoints';
import type { AppDispatch } from '@/core/store';
import { getActiveWatchlist } from '@/core/store/loaders';
import type { Id } from '@/core/types';
import { followWatchlists } from '@/core/userLists';
import { DeleteOnce } from '@/ui/host';
import { useSession } from '@/ui/host/session';
import { DeleteConfirmation } from '@/ui/widgets';
import { watchlistTarget } from './watchlists';

interface WatchlistDeleteProps {
  watchlistId: Id | null;
  closeBottomSheet: () => void;
  onWatchlistDeleteSuccess: () => void;
}

/** The question before a watchlist goes, and its deletion. */
export default function WatchlistDelete({
  watchlistId,
  closeBottomSheet,
  onWatchlistDeleteSuccess,
}: WatchlistDeleteProps) {
  const { baseURL, appToken, userState } = useSession();
  const dispatch = useDispatch<AppDispatch>();
  /** Other screens follow these copies; a deletion without a reply may have been made. */
  const reloadLists = (ended?: Id | null) => {
    followWatchlists({ ended });
    dispatch(getActiveWatchlist(baseURL, appToken, userState.token));
  };
  // A link may have named none.
  if (!watchlistId) {
    return (
      <DeleteConfirmation
        deletingWhat="Watchlist"
        onConfirmPress={closeBottomSheet}
        onCancelPress={closeBottomSheet}
      />
    );
  }
  return (
    <DeleteOnce
      deletingWhat="Watchlist"
      canRetry
      path={WATCHLIST_DELETE_URL}
      fields={{ watchlistId }}
      target={watchlistTarget(watchlistId)}
      subject="watchlists"
      onCancel={closeBottomSheet}
      onDone={() => {
        reloadLists(watchlistId);
        onWatchlistDeleteSuccess();
      }}
      onFailure={() => reloadLists()}
    />
  );
}
