import type { StockRouteParams } from '@/core/types';

/** A candle's length; the code is the server's own, not a duration. */
export interface Frequency {
  name: string;
  value: unknown;
}

export const DAILY = 24;

/** What can be chosen until the server has named its own, and how links call it. */
const FREQUENCIES: readonly (Frequency & { urlFreq: string })[] = [
  { name: 'Day', value: DAILY, urlFreq: '1day' },
  { name: '5 Min', value: 5, urlFreq: '5min' },
  { name: '10 Min', value: 10, urlFreq: '10min' },
  { name: '15 Min', value: 15, urlFreq: '15min' },
  { name: '30 Min', value: 30, urlFreq: '30min' },
  { name: '1 Hr', value: 60, urlFreq: '1hr' },
  { name: '2 Hr', value: 120, urlFreq: '2hr' },
  { name: '1 Week', value: 7, urlFreq: '1week' },
  { name: '1 Month', value: 31, urlFreq: '1month' },
];

/** The frequency that a link asks for, else the daily one. */
export function getLinkedFrequency(params: StockRouteParams | undefined): Frequency {
  const { name, value } =
    FREQUENCIES.find(({ urlFreq }) => urlFreq === params?.freq) ?? FREQUENCIES[0];
  return { name, value };
}

/** Codes may come as text. */
export const isSameFrequency = (a: unknown, b: unknown): boolean => Number(a) === Number(b);

/** The server may name them in one reply and not in the next. */
export const getOfferedFrequencies = (
  named: readonly Frequency[] = [],
  before: readonly Frequency[] = FREQUENCIES,
): readonly Frequency[] => (named.length > 0 ? named : before);
