import { useEffect, useState } from 'react';

/** One-shot timers that end with the component owning them. */
export class Timers {
  private readonly pending = new Set<ReturnType<typeof setTimeout>>();

  later(run: () => void, delay: number): void {
    const timer = setTimeout(() => {
      this.pending.delete(timer);
      run();
    }, delay);
    this.pending.add(timer);
  }

  clear(): void {
    for (const timer of this.pending) clearTimeout(timer);
    this.pending.clear();
  }
}

export function useTimers(): Timers {
  const [timers] = useState(() => new Timers());
  useEffect(() => () => timers.clear(), [timers]);
  return timers;
}
