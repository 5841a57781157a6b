import type { Id, SelectedStock } from '@/core/types';

/** Funds in holdings and watchlists have neither a code nor a short name. */
const FULL_NAMES = ['get_full_name', 'full_name'] as const;

/**
 * The first of the named fields that holds a text, for names that any of several may carry, and the
 * full name where none of them does.
 */
export function firstNonEmpty(record: SelectedStock, keys: (keyof SelectedStock)[]): string {
  for (const key of [...keys, ...FULL_NAMES]) {
    const value = record[key];
    if (value) return String(value);
  }
  return '';
}

export const stockIdOf = (stock: SelectedStock): Id | undefined =>
  stock.stock_id || stock.pk || undefined;
