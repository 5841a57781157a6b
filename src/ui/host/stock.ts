import type { Id, SelectedStock } from '@/core/types';

/** The first of the named fields that holds a text, for names that any of several may carry. */
export function firstNonEmpty(record: SelectedStock, keys: (keyof SelectedStock)[]): string {
  for (const key of keys) {
    const value = record[key];
    if (value) return String(value);
  }
  return '';
}

export const stockIdOf = (stock: SelectedStock): Id | undefined =>
  stock.stock_id || stock.pk || undefined;
