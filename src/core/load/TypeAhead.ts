interface TypeAheadOptions {
  /** Shorter texts ask nothing. */
  least: number;
  /** How long the user pauses before a text is asked for; at every key unless given. */
  waitMs?: number;
  /** Whether an answer is on its way: a text that replaces one already asked for does not wait. */
  isRunning?: () => boolean;
  ask: (text: string) => void;
  /** The text is too short: what was found and what is running belong to another one. */
  clear: () => void;
}

/** Searches while the user types. The loader behind it hears the newest answer only. */
export class TypeAhead {
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly options: TypeAheadOptions) {}

  type = (text: string): void => {
    const { least, waitMs, isRunning, ask, clear } = this.options;
    clearTimeout(this.timer);
    if (text.length < least) clear();
    else if (waitMs && !isRunning?.()) this.timer = setTimeout(() => ask(text), waitMs);
    else ask(text);
  };

  drop = (): void => clearTimeout(this.timer);
}
