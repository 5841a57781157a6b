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

/** What the user has changed, in the order of the server's answers. */
const changed: Membership[] = [];
let begun = 0;
let running = 0;
/** Counts the stocks of the lists anew: an answer may have missed a change, or have known of it. */
let recount: (() => void) | undefined;

const isSame = (a: Id, b: Id): boolean => String(a) === String(b);

function withMember(ids: number[], { watchlistId, isMember }: Membership): number[] {
  const rest = ids.filter((id) => !isSame(id, watchlistId));
  // A link tells a number as text.
  return isMember ? [...rest, (Number(watchlistId) || watchlistId) as number] : rest;
}

/** A stock that has left its last watchlist loses its key: a key means "in some watchlist". */
export function withMembership(map: ActiveWatchlistMap, change: Membership): ActiveWatchlistMap {
  const { [change.stockId]: ids = [], ...others } = map;
  const left = withMember(ids, change);
  return left.length ? { ...others, [change.stockId]: left } : others;
}

function keep(change: Membership): void {
  changed.push(change);
  const { activeWatchlist = {}, watchlist = [] } = store.getState().watchlist;
  store.dispatch(setActiveWatchlist(withMembership(activeWatchlist, change)));
  if (recount) return;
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
  { onEnd, onDone, ...rest }: Partial<Change<unknown>>,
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
    onDone,
  });
}

/** How often the user has changed what his watchlists hold. */
export const countMemberships = (): number => changed.length;

/**
 * For a question about the watchlists that is asked now: the server may answer it as of before a
 * change that is on its way, or as of after it.
 */
export function followMemberships(stockId: Id) {
  const known = changed.length;
  const asked = begun;
  const isStill = running === 0;
  return {
    /** The lists that hold the stock, by the answer and by what the user has changed since. */
    update: (told: number[]): number[] =>
      changed
        .slice(known)
        .filter((change) => isSame(change.stockId, stockId))
        .reduce(withMember, told),
    /** After the answer is stored. Asks again for the counts, if they may be others. */
    end: (askAgain: () => void): void => {
      if (isStill && asked === begun) recount = undefined;
      else {
        recount = askAgain;
        recountWhenStill();
      }
    },
  };
}
