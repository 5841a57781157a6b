import { useSyncExternalStore } from 'react';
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

/** Purchases, sales and their corrections, from whichever sheet of the app. */
export const trades = {
  /**
   * Counts them, whatever the outcome that came back. A list that is shown again knows by it that
   * the holdings are others now.
   */
  get count(): number {
    return count;
  },

  /** For what may have changed the holdings without a trade, such as an import by a page. */
  suspect(): void {
    count += 1;
  },

  /** Until the reply has come no other one may be sent, not even from a form that was opened anew. */
  isRunning,

  /** Tells when one has been sent and when its reply has come. */
  subscribe,

  send<Body>(change: Change<Body>): void {
    run(1);
    sendChange<Body>({
      ...change,
      onEnd: (isDone) => {
        count += 1;
        run(-1);
        change.onEnd?.(isDone);
      },
    });
  },
};

/**
 * For a list of what the user holds or has sold. One that was asked for while a trade was out is old
 * as soon as the reply to that trade has come.
 */
export class TradeFollower {
  private seen = 0;
  private wasTrading = false;

  /** To be called with each request for the list. */
  asked(): void {
    this.seen = count;
    this.wasTrading = isRunning();
  }

  get isOld(): boolean {
    return this.seen !== count;
  }

  /** Returns what ends it. */
  follow(reload: () => void): () => void {
    return subscribe(() => {
      if (this.wasTrading && !isRunning()) reload();
    });
  }
}

export const useIsTrading = (): boolean => useSyncExternalStore(subscribe, isRunning);
