/**
 * Lets one press through, and the next only after `release`: for a download, say, a form that is sent
 * once, or a screen that opens after a wait. What goes through `useChange` doesn't need it. Two touches
 * can arrive before a redraw, so it is taken at the press itself:
 *
 *     if (!this.once.take()) return;
 *     download(file, { onEnd: this.once.release });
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
