import { toNumber, writeFixed } from '@/core/format/numbers';
import type { ColorWord } from './fundTypes';

/** A value as the server sends it. It writes 0 for a figure of a fund that nobody knows. */
export function shown(value: unknown, suffix = ''): string {
  if (!value || typeof value === 'object' || Number.isNaN(value)) return '-';
  return `${value}${suffix}`;
}

/** The same with two decimals. */
export function rounded(value: unknown, suffix = ''): string {
  const number = toNumber(value);
  return Number.isFinite(number) && number !== 0 ? `${writeFixed(number)}${suffix}` : '-';
}

/** For figures that the device works out: 0 is a result like any other. */
export function signWord(value: unknown): ColorWord | undefined {
  const number = toNumber(value);
  if (Number.isNaN(number)) return undefined;
  if (number === 0) return 'neutral';
  return number > 0 ? 'positive' : 'negative';
}

export const isLoss = (value: unknown): boolean => toNumber(value) < 0;

const FLAT = 0.5;

/** A change of up to half a percent counts as none. */
export function changeWord(value: unknown): ColorWord {
  const number = toNumber(value);
  if (number > FLAT) return 'positive';
  return number < -FLAT ? 'negative' : 'neutral';
}

/** Of one to five stars; a fund without any is not judged. */
export function ratingWord(stars: unknown): ColorWord {
  const number = toNumber(stars);
  if (number === 5) return 'positive';
  return number > 0 && number <= 2 ? 'negative' : 'neutral';
}
