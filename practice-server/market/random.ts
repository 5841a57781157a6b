// Everything invented here comes from numbers that repeat: the same text always starts the same row.

export type Random = () => number;

/** A repeatable row of numbers from 0 up to 1. */
export const randomFrom = (seed: string): Random => {
  let state = 2166136261;
  for (let i = 0; i < seed.length; i++) {
    state = Math.imul(state ^ seed.charCodeAt(i), 16777619);
  }
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
};

/** Close enough to a normal distribution for prices, and four times as fast as an exact one. */
export const bell = (random: Random): number =>
  (random() + random() + random() + random() - 2) * 1.7320508;

export const between = (random: Random, low: number, high: number): number =>
  low + random() * (high - low);

export const pick = <T>(random: Random, list: readonly T[]): T =>
  list[Math.floor(random() * list.length)] as T;

export const round = (value: number, digits = 2): number => {
  const factor = 10 ** digits;
  return Math.round(value * factor) / factor || 0;
};
