/*
 * Lists the user's watchlists in two groups, those that hold the stock and those that do not, and
 * flips the membership of a list when its row is tapped. Opening the sheet loads the memberships,
 * but the rows are drawn from the `activeWatchlist` prop, so a change shows once the parent passes
 * a new map. Replies may come after the sheet has been given another stock, so the callbacks
 * compare their own stock id with the one in the latest props before they touch the sheet.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { connection } from '@/core/connection';
import { isChanging, useIsChanging } from '@/core/load';
import type { AppDispatch } from '@/core/store';
import { getActiveWatchlistByStockId } from '@/core/store/loaders';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { ActiveWatchlistMap, SelectedStock, WatchlistEntry } from '@/core/types';
import { changeMembership, membershipTarget } from '@/core/watchlists';
import { RetryLine } from '@/ui/widgets';
import { useLatest, useSession } from '../session';
import { firstNonEmpty, stockIdOf } from '../stock';
import { SheetButton } from './controls';
import { HostSheet, type HostSheetHandle } from './HostSheet';

export interface WatchlistModalHandle {
  /**
   * Asks for the memberships anew and slides up without waiting for them.
   */
  open(): void;
  closeDialog(): void;
  /** Confirms a creation, if need be once the sheet is open again. */
  showWatchlistAdded(): void;
}

interface WatchlistModalProps {
  ref?: Ref<WatchlistModalHandle>;
  stock?: SelectedStock;
  /**
   * Each entry has an id, a name and a count of stocks; a missing count is shown as 0.
   */
  watchlist: WatchlistEntry[];
  /**
   * The ids of the watchlists that hold a stock, by stock id. A stock without an entry counts as
   * being in none.
   */
  activeWatchlist: ActiveWatchlistMap;
  createWatchList: () => void;
}

/** Puts one stock into the user's watchlists and takes it out; each tap is saved at once. */
export function WatchlistModal(props: WatchlistModalProps) {
  const { ref, stock = {}, watchlist, activeWatchlist } = props;
  const session = useSession();
  const dispatch = useDispatch<AppDispatch>();
  const latest = useLatest(props);
  const frame = useRef<HostSheetHandle>(null);
  // Set at the first opening and not reset, so a watchlist created before this sheet was ever used
  // brings no toast here.
  const wasOpened = useRef(false);
  /** What became of the question which watchlists there are; nothing before its answer. */
  const [asked, setAsked] = useState<'answered' | 'failed'>();

  const { baseURL, appToken, userState } = session;
  const stockId = stockIdOf(stock);
  // One key for each pairing of a watchlist with this stock; the loading state and the check on a
  // tap both rely on the same keys.
  const targets = stockId ? watchlist.map(([id]) => membershipTarget(id, stockId)) : [];
  const isRunning = useIsChanging(...targets);

  /** The sheet may have been opened for another stock since. */
  const isShown = () => stockId === stockIdOf(latest.current.stock ?? {});

  // Also runs after an unanswered change, when the sheet may already show another stock. The
  // memberships are still loaded then, but `asked` is left alone. Clearing it hides the retry line
  // and the hint until the new answer is in.
  const load = () => {
    if (!stockId) return;
    if (isShown()) setAsked(undefined);
    dispatch(
      getActiveWatchlistByStockId(
        baseURL,
        appToken,
        userState.token,
        stockId,
        activeWatchlist,
        (_map, _id, failed) => {
          // Only success or failure is noted here; the map in the reply is not used, since the
          // rows come from the props.
          if (isShown()) setAsked(failed ? 'failed' : 'answered');
        },
      ),
    );
  };

  useImperativeHandle(ref, () => ({
    open: () => {
      load();
      wasOpened.current = true;
      frame.current?.open();
    },
    closeDialog: () => frame.current?.close(),
    showWatchlistAdded: () => {
      if (wasOpened.current) frame.current?.showToastWhenOpen('Added to watchlist');
    },
  }));

  // `isMember` is the state wanted after the tap, the opposite of the present one. If the map has
  // [1, 2] for this stock, tapping list 2 gives false and removes it, and tapping list 3 gives
  // true and adds it. With no entry in the map the result is true.
  const addRemoveStock = ([watchlistId, name]: WatchlistEntry) => {
    // Asked again at the tap, because the rendered `isRunning` may lag behind. A change under way
    // in one list holds back taps on the others as well.
    if (!stockId || isChanging(...targets)) return;
    const isMember = !activeWatchlist[stockId]?.includes(watchlistId);
    changeMembership(
      { watchlistId, stockId, isMember },
      {
        onDone: () => {
          if (isShown()) {
            frame.current?.showToast(`${isMember ? 'Added to' : 'Removed from'} ${name}`);
          }
        },
        // If the sheet has moved on to another stock, the bare reason would seem to concern that
        // one, so the message names the stock and the list. As no status means no answer, it then
        // says "may not have been".
        explain: (reason, status) => {
          if (isShown()) return reason;
          const outcome = status === undefined ? 'may not have been' : 'was not';
          const change = isMember ? 'added to' : 'removed from';
          return `${headingName(stock)} ${outcome} ${change} ${name}`;
        },
        onFailure: (_message, status) => {
          // Without an answer it may have been done: another tap would be refused.
          if (status === undefined) load();
        },
      },
    );
  };

  const openCreateWatchlistModal = () => {
    frame.current?.close();
    props.createWatchList();
  };

  // Falls back to an empty list both without a stock id and without an entry in the map.
  const holding = (stockId && activeWatchlist[stockId]) || [];
  const shown = stockId ? watchlist : [];
  // Both groups use the same test, so a watchlist lands in exactly one: lists 1, 2 and 3 with [2]
  // held give [2] and [1, 3]. A group without entries is drawn without its heading.
  const sections = [
    {
      heading: `${headingName(stock)} Already in`,
      entries: shown.filter(([id]) => holding.includes(id)),
      isHolding: true,
    },
    {
      heading: `add ${headingName(stock)} to other watchilists`,
      entries: shown.filter(([id]) => !holding.includes(id)),
      isHolding: false,
    },
  ];

  // The order differs from `headingName`: with neither a full name nor a code, the title prefers
  // `shortname` and the headings prefer `name`.
  const titleName = firstNonEmpty(stock, [
    'get_full_name',
    'NSEcode',
    'BSEcode',
    'shortname',
    // A fund in a table has nothing else.
    'name',
  ]);
  return (
    <HostSheet
      ref={frame}
      isDraggable
      height="85%"
      title={`Add/Remove ${titleName} from Watchlist`}
      titleLines={3}
      onClosePress={false}
      isLoading={isRunning}
      footer={
        <View style={styles().bottomRow}>
          <SheetButton isOutlined label="+ New Watchlist" onPress={openCreateWatchlistModal} />
          <SheetButton label="DONE" hitSlop={13} onPress={() => frame.current?.close()} />
        </View>
      }
    >
      {sections.map(({ heading, entries, isHolding }) =>
        entries.length ? (
          <View key={heading} style={styles().section}>
            <Text style={styles().heading}>{heading}</Text>
            {entries.map((entry) => (
              <WatchlistRow
                key={entry[0]}
                name={entry[1]}
                count={entry[2] ?? 0}
                isHolding={isHolding}
                onPress={() => addRemoveStock(entry)}
              />
            ))}
          </View>
        ) : null,
      )}
      {asked === 'failed' && (
        <RetryLine message={connection.isConnected ? 'Please try again' : ''} onRetry={load} />
      )}
      {asked === 'answered' && shown.length === 0 && (
        <Text style={styles().hint}>Start a new watchlist to follow this stock.</Text>
      )}
    </HostSheet>
  );
}

/**
 * Used in the headings and in the messages for a stock that is no longer shown.
 */
const headingName = (stock: SelectedStock) =>
  firstNonEmpty(stock, ['get_full_name', 'NSEcode', 'BSEcode', 'name', 'shortname']);

interface WatchlistRowProps {
  name: string;
  count: number;
  isHolding: boolean;
  onPress: () => void;
}

/**
 * The whole row is the button. "Remove" and "+ADD" are plain text inside it, so the accessibility
 * label spells out the action, the list and the count.
 */
function WatchlistRow({ name, count, isHolding, onPress }: WatchlistRowProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${isHolding ? 'Remove from' : 'Add to'} ${name}, ${count} stocks`}
      onPress={onPress}
      style={({ pressed }) => [styles().row, pressed && styles().pressed]}
    >
      <View style={styles().rowText}>
        <Text style={styles().name} numberOfLines={2}>
          {name}
        </Text>
        <Text style={styles().count}>{count} STOCKS</Text>
      </View>
      <Text style={[styles().action, isHolding && styles().remove]}>
        {isHolding ? 'Remove' : '+ADD'}
      </Text>
    </Pressable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    section: { marginTop: hp(2), gap: hp(1) },
    heading: {
      ...typographyStyles.medium[12],
      color: newColors.GREYSCALE_80,
      textTransform: 'uppercase',
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 56,
      paddingHorizontal: wp(3.2),
      paddingVertical: hp(1.2),
      borderRadius: wp(1.07),
      backgroundColor: newColors.GREYSCALE_20,
    },
    pressed: { opacity: 0.7 },
    rowText: { flex: 1, marginRight: wp(4) },
    name: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    count: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80, marginTop: 2 },
    action: {
      ...typographyStyles.semiBold[12],
      color: newColors.ACCENT_BLUE,
      textTransform: 'uppercase',
    },
    remove: { color: newColors.ACCENT_RED },
    hint: {
      ...typographyStyles.regular[14],
      marginTop: hp(4),
      textAlign: 'center',
      color: newColors.GREYSCALE_80,
    },
    bottomRow: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      gap: hp(1),
      paddingHorizontal: wp(4.27),
      paddingVertical: hp(1.2),
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: newColors.GREYSCALE_70,
      backgroundColor: colors.white,
    },
  }),
);
