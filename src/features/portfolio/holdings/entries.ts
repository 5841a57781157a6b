import type { Page } from '@/core/load';
import { keysBehindIdentity, toCardRows } from '@/core/mapping';
import type { StockCardRow, StockTablePayload, TableRow } from '@/core/types';

interface Gain {
  gain?: number | null;
  changeP?: number | null;
}

/** The day's gain and the unrealised one. */
export type GainCode = 'DG' | 'URG';

export interface EntriesBody extends StockTablePayload {
  /** Spelt with a small letter by this one service. */
  tabledata?: TableRow[] | null;
  gainData?: Partial<Record<GainCode, Gain | null>> | null;
  currentPrice?: number | null;
}

export interface EntryTotals {
  gains: Partial<Record<GainCode, Gain | null>>;
  currentPrice?: number | null;
}

/** The single purchases of one stock. */
export function toEntries(body: EntriesBody | null): Page<StockCardRow, EntryTotals> {
  const { tableHeaders, tabledata, gainData, currentPrice } = body ?? {};
  const table = { tableHeaders, tableData: tabledata ?? [] };
  return {
    rows: toCardRows(table, keysBehindIdentity(tableHeaders)),
    gains: gainData ?? {},
    currentPrice,
  };
}

const twoParts = (date: Date) => `${date.getHours()}:${date.getMinutes()}`;

/** When a price was made, with the hour and minute as plain numbers. */
export function timeOf(moment: unknown): string {
  const date = new Date(typeof moment === 'string' || typeof moment === 'number' ? moment : '');
  return Number.isNaN(date.getTime()) ? '-' : twoParts(date);
}
