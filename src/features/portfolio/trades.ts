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

/** Purchases, sales and their corrections. */
export const trades = {
  /**
   * Counts them, whatever the outcome that came back. A list that is shown again knows by it that
   * the holdings are others now.
   */
  get count(): number {
    return count;
  },

  note: (): void => {
    count += 1;
  },

  /** Until the reply has come no other one may be sent, not even from a form that was opened anew. */
  isRunning,

  send<Body>(change: Change<Body>): void {
    run(1);
    sendChange<Body>({
      ...change,
      onEnd: () => {
        trades.note();
        run(-1);
        change.onEnd?.();
      },
    });
  },
};

export const useIsTrading = (): boolean => useSyncExternalStore(subscribe, isRunning);
