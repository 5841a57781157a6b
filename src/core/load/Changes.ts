import { type Change, sendChange } from './change';
import type { Ask, Loader } from './Loader';

interface FormChange<Body> extends Change<Body> {
  /** Its form closes after a success, and takes no other change. One that is opened anew is another. */
  isLast?: boolean;
}

/**
 * What a screen or a form changes on the server, one change at a time: while one is on its way,
 * another press does nothing. Two presses can arrive before a redraw.
 */
export class Changes {
  /** For the mark on screen. */
  isRunning = false;
  private isClosing = false;

  constructor(private readonly onChange: () => void) {}

  /** False when another change is on its way. */
  send = <Body>({ isLast = false, ...change }: FormChange<Body>): boolean => {
    if (this.isRunning || this.isClosing) return false;
    this.isRunning = true;
    this.onChange();
    sendChange<Body>({
      ...change,
      onEnd: (isDone) => {
        this.isRunning = false;
        this.isClosing = isLast && isDone;
        this.onChange();
        change.onEnd?.(isDone);
      },
    });
    return true;
  };
}

/** Lays a change over what was loaded. An answer on its way may not know of it, so another is asked for. */
export function applyChange<Question, Value, Asked extends Ask<Question, Value>>(
  loader: Loader<Question, Value, Asked>,
  change: (value: Value) => Value,
): void {
  loader.patch(change);
  if (loader.getState().running || loader.value === undefined) loader.refresh();
}
