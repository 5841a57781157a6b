import { useSyncExternalStore } from 'react';
import { connection } from '@/core/connection';
import { type Change, sendChange } from '@/core/load';

let count = 0;
let running = 0;
const listeners = new Set<() => void>();

function run(change: number): void {
  running += change;
  for (const listener of [...listeners]) listener();
}

const isRunning = () => running > 0;

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** The server may have booked it all the same: who just tries again may buy or sell twice. */
const UNANSWERED = 'No answer came. Check your portfolio before you try again';

/** The status of a server that has failed, perhaps after it had booked the trade. */
const BROKEN = 500;

/** Purchases, sales and their corrections, from whichever sheet of the app. */
export const trades = {
  /**
   * Counts them, but for those that the server has refused. A list that is shown again knows by it
   * that the holdings are others now, or may be.
   */
  get count(): number {
    return count;
  },

  /** For what may have changed the holdings without a trade, such as an import by a page. */
  suspect(): void {
    count += 1;
    run(0);
  },

  /** Until the reply has come no other one may be sent, not even from a form that was opened anew. */
  isRunning,

  /** Tells when one has been sent and when its reply has come. */
  subscribe,

  send<Body>(change: Change<Body>): void {
    run(1);
    const { isConnected } = connection;
    let isRefused = false;
    sendChange<Body>({
      ...change,
      explain: (reason, status) => {
        isRefused = status !== undefined && status !== BROKEN;
        const text = status === undefined && isConnected ? UNANSWERED : reason;
        return change.explain ? change.explain(text, status) : text;
      },
      onEnd: (isDone) => {
        if (!isRefused) count += 1;
        run(-1);
        change.onEnd?.(isDone);
      },
    });
  },
};

/**
 * For what is shown of the user's holdings or sales: reloads it after trades that were made elsewhere,
 * and as soon as there is a connection again after one that was lost with it. The loader counts the
 * trades as its `changes`. Returns what ends it.
 */
export function followTrades(loader: { isOld: boolean }, reload: () => void): () => void {
  const follow = async () => {
    // A screen reloads by itself after its own trade, in answer to the reply.
    await null;
    if (connection.isConnected && !isRunning() && loader.isOld) reload();
  };
  const ends = [subscribe(follow), connection.subscribe(follow)];
  return () => {
    for (const end of ends) end();
  };
}

export const useIsTrading = (): boolean => useSyncExternalStore(subscribe, isRunning);
