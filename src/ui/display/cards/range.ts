import { getTextColor } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { normalizeNumberforRange } from '@/core/utils';

/** The theme's colour for a colour word. */
export const getChangeColor = getTextColor;

/** Where a price lies between its low and its high, from 0 to 1; nowhere when any is missing. */
export function placeInRange(low: unknown, high: unknown, price: unknown): number | undefined {
  const [bottom, top, value] = [low, high, price].map(toNumber);
  if (Number.isNaN(bottom + top + value)) return undefined;
  return normalizeNumberforRange([bottom, top], [0, 1])(value);
}
