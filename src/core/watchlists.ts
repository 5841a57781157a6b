import { type Change, sendChange } from '@/core/load';
import { pushPopStockFromWatchlist } from '@/core/services/lists';
import { store } from '@/core/store';
import { setActiveWatchlist, updateWatchlist } from '@/core/store/actions';
import type { ActiveWatchlistMap, Id, WatchlistEntry } from '@/core/types';

/** Whether a stock is in a watchlist. */
interface Membership {
  watchlistId: Id;
  stockId: Id;
  isMember: boolean;
}

let begun = 0;
let done = 0;
let running = 0;
/** Counts the stocks of the lists anew: an answer may have missed a change, or have known of it. */
let recount: (() => void) | undefined;

const isSame = (a: Id, b: Id): boolean => String(a) === String(b);

function withMember(ids: number[], watchlistId: Id, isMember: boolean): number[] {
  const rest = ids.filter((id) => !isSame(id, watchlistId));
  // A link tells a number as text.
  return isMember ? [...rest, (Number(watchlistId) || watchlistId) as number] : rest;
}

/** A stock that has left its last watchlist loses its key: a key means "in some watchlist". */
export function withMembership(
  map: ActiveWatchlistMap,
  { watchlistId, stockId, isMember }: Membership,
): ActiveWatchlistMap {
  const { [stockId]: ids = [], ...others } = map;
  const left = withMember(ids, watchlistId, isMember);
  return left.length ? { ...others, [stockId]: left } : others;
}

function keep(change: Membership): void {
  done += 1;
  const { activeWatchlist = {}, watchlist = [] } = store.getState().watchlist;
  store.dispatch(setActiveWatchlist(withMembership(activeWatchlist, change)));
  const count = (entry: WatchlistEntry): WatchlistEntry => {
    const [id, name, stocks = 0] = entry;
    return isSame(id, change.watchlistId) ? [id, name, stocks + (change.isMember ? 1 : -1)] : entry;
  };
  store.dispatch(updateWatchlist(watchlist.map(count)));
}

function recountWhenStill(): void {
  if (running > 0) return;
  const ask = recount;
  recount = undefined;
  ask?.();
}

export const membershipTarget = (watchlistId: Id, stockId: Id): string =>
  ['watchlist', watchlistId, stockId].join();

/** Puts a stock into a watchlist, or takes it out, on the server and then in the store. */
export function changeMembership(
  change: Membership,
  { onEnd, ...rest }: Partial<Change<unknown>>,
): void {
  const { watchlistId, stockId, isMember } = change;
  begun += 1;
  running += 1;
  sendChange({
    ...pushPopStockFromWatchlist.request(watchlistId, stockId, isMember ? 'push' : 'pop'),
    target: membershipTarget(watchlistId, stockId),
    subject: 'watchlists',
    ...rest,
    onEnd: (isDone) => {
      running -= 1;
      if (isDone) keep(change);
      onEnd?.(isDone);
      recountWhenStill();
    },
  });
}

/** How often the user has changed what his watchlists hold. */
export const countMemberships = (): number => done;

/**
 * For a question about the watchlists that is asked now: the server may answer it as of before a
 * change that is on its way, or as of after it.
 */
export function followMemberships(stockId: Id) {
  const asked = begun;
  const wasStill = running === 0;
  const holdersNow = () => store.getState().watchlist.activeWatchlist?.[stockId] ?? [];
  let holders = holdersNow();
  const changes = new Map<number, boolean>();
  const stop = store.subscribe(() => {
    const before = holders;
    holders = holdersNow();
    if (holders === before) return;
    for (const id of before) if (!holders.includes(id)) changes.set(id, false);
    for (const id of holders) if (!before.includes(id)) changes.set(id, true);
  });
  return {
    stop,
    /** The lists that hold the stock, by the answer and by what has changed since it was asked for. */
    update: (told: number[]): number[] =>
      [...changes].reduce((ids, [id, isMember]) => withMember(ids, id, isMember), told),
    /** Once the answer is stored. Asks again if the counts may be others by now. */
    checkCounts: (askAgain: () => void): void => {
      recount = wasStill && asked === begun ? undefined : askAgain;
      recountWhenStill();
    },
  };
}
