import { type Change, sendChange } from '@/core/load';

let count = 0;

/**
 * Counts what was bought, sold, corrected and undone, whatever the outcome that came back. A list
 * that is shown again knows by it that the holdings are others now.
 */
export const trades = {
  get count(): number {
    return count;
  },

  note: (): void => {
    count += 1;
  },

  /** One purchase, sale or correction. */
  send: <Body>(change: Change<Body>): void =>
    sendChange<Body>({
      ...change,
      onEnd: () => {
        trades.note();
        change.onEnd?.();
      },
    }),
};
