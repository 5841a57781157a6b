/**
 * For what must not happen twice: a purchase, a sale, a creation, a deletion. Two touches can arrive
 * before a redraw, so it is taken at the press itself:
 *
 *     if (!this.once.take()) return;
 *     buy(order, { onSuccess: close, onFailure: this.once.release });
 *
 * After a success it stays taken until the form opens anew.
 */
export class OnceOnly {
  private isTaken = false;

  /** False for every press but the first. */
  take = (): boolean => {
    if (this.isTaken) return false;
    this.isTaken = true;
    return true;
  };

  release = (): void => {
    this.isTaken = false;
  };
}
