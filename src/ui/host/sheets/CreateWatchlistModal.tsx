import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { failureTeller, OnceOnly, whileSameAsker } from '@/core/load';
import { createNewWatchlist, pushPopStockFromWatchlist } from '@/core/services/lists';
import { store } from '@/core/store';
import { hp, themed } from '@/core/theme';
import type { SelectedStock } from '@/core/types';
import { followWatchlists } from '@/core/userLists';
import { withMembership } from '@/core/watchlists';
import { useLatest, useSession } from '../session';
import { stockIdOf } from '../stock';
import { useTimers } from '../timers';
import type { WatchlistCreatedPayload } from '../types';
import { SheetButton, TextField } from './controls';
import { HostSheet, type HostSheetHandle } from './HostSheet';

export interface CreateWatchlistModalHandle {
  /** Opens once the sheet that led here has slid away. */
  open(): void;
  closeDialog(): void;
}

interface CreateWatchlistModalProps {
  ref?: Ref<CreateWatchlistModalHandle>;
  stock?: SelectedStock;
  coverScreen?: boolean;
  onUpdate: (created: WatchlistCreatedPayload) => void;
  openWatchlist: () => void;
}

const SHEET_CHANGE_MS = 500;

/** Creates a watchlist, puts the stock into it and leads back to the add-to-watchlist sheet. */
export function CreateWatchlistModal(props: CreateWatchlistModalProps) {
  const { ref, stock = {}, coverScreen } = props;
  const { baseURL, appToken, userState } = useSession();
  const latest = useLatest(props);
  const timers = useTimers();
  const frame = useRef<HostSheetHandle>(null);
  const [watchlistName, setWatchlistName] = useState('');
  const [watchlistDescription, setWatchlistDescription] = useState('');
  const [isRefreshing, setRefreshing] = useState(false);
  const once = useRef(new OnceOnly()).current;
  /** The list that exists on the server while its stock is still missing. */
  const unfilled = useRef<{ id: number; name: string; description: string }>(undefined);

  /** Of the creation that was begun last. */
  const tellFailure = useRef(failureTeller());

  const closeDialog = () => {
    frame.current?.close();
    timers.later(() => latest.current.openWatchlist(), SHEET_CHANGE_MS);
  };

  useImperativeHandle(ref, () => ({
    open: () => {
      if (!isRefreshing) once.release();
      timers.later(() => frame.current?.open(), SHEET_CHANGE_MS);
    },
    closeDialog,
  }));

  const release = () => {
    setRefreshing(false);
    once.release();
  };

  const fail = (message?: string) => {
    release();
    tellFailure.current(message);
  };

  const addStock = (id: number, name: string) => {
    const stockId = stockIdOf(stock);
    if (!stockId) {
      fail();
      return;
    }
    const finish = whileSameAsker(() => {
      setWatchlistName('');
      setWatchlistDescription('');
      // The lists may have been loaded since, and changed elsewhere.
      const { watchlist = [], activeWatchlist = {} } = store.getState().watchlist;
      const isListed = watchlist.some(([listed]) => listed === id);
      latest.current.onUpdate({
        newWatchlist: isListed ? watchlist : [...watchlist, [id, name]],
        newActiveWatchlist: withMembership(activeWatchlist, {
          watchlistId: id,
          stockId,
          isMember: true,
        }),
      });
      // A sheet that is gone leads nowhere; the store has the new list all the same.
      if (frame.current?.isOpen()) closeDialog();
    });
    pushPopStockFromWatchlist(
      baseURL,
      appToken,
      userState.token,
      id,
      stockId,
      'push',
      (isDone, _status, message) => {
        if (!isDone) {
          fail(message);
          return;
        }
        unfilled.current = undefined;
        setRefreshing(false);
        finish();
      },
    );
  };

  const createWatchlist = () => {
    tellFailure.current = failureTeller();
    if (!baseURL) {
      fail();
      return;
    }
    if (!once.take()) return;
    setRefreshing(true);
    const name = watchlistName;
    const description = watchlistDescription;
    const waiting = unfilled.current;
    if (waiting && waiting.name === name && waiting.description === description) {
      addStock(waiting.id, name);
      return;
    }
    const fill = whileSameAsker((id: number) => {
      once.take();
      setRefreshing(true);
      unfilled.current = { id, name, description };
      addStock(id, name);
    });
    const follow = whileSameAsker(followWatchlists);
    createNewWatchlist(baseURL, appToken, userState.token, name, description, (id, message) => {
      follow({ made: id === -1 ? undefined : [id, name] });
      if (id === -1) {
        fail(message);
        return;
      }
      release();
      fill(id);
    });
  };

  return (
    <HostSheet
      ref={frame}
      height="55%"
      swipeArea={20}
      coverScreen={coverScreen}
      title="Create New Watchlist"
      onClosePress={closeDialog}
      isLoading={isRefreshing}
    >
      <TextField
        isRequired
        hasCounter
        label="Enter Watchlist Title"
        maxLength={60}
        value={watchlistName}
        onChangeText={(text) => {
          if (text.length <= 60) setWatchlistName(text);
        }}
      />
      <TextField
        hasCounter
        label="Enter Watchlist description (optional)"
        maxLength={255}
        value={watchlistDescription}
        onChangeText={setWatchlistDescription}
      />
      <SheetButton
        label="Create & Add Stock to Watchlist"
        isDisabled={!watchlistName}
        onPress={createWatchlist}
        style={styles().button}
      />
    </HostSheet>
  );
}

const styles = themed(() => StyleSheet.create({ button: { marginTop: hp(3.6) } }));
