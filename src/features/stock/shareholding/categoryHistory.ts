import type { ServerRecord } from '@/core/types';
import type { ShareholdingSummaryRow } from '../stockMappers';

/** What a holder category held in one period, as received. */
export interface CategoryHistoryRow {
  month?: string;
  holdingPercent?: number | string;
}

/** Categories that the chart data calls by another name than the summary. */
export const HOLDING_TYPE_MAP: Readonly<Record<string, string | undefined>> = {
  'Mutual Funds': 'MF',
  'Other Institutions': 'Others',
};

/** The rows of a summary row's category: of pairs of month and percent. */
export function chartDataToModalData({
  chart = {},
  obj = {},
}: {
  chart?: ServerRecord;
  obj?: ShareholdingSummaryRow;
}): CategoryHistoryRow[] {
  const type = obj.Type ?? '';
  const rows = chart[HOLDING_TYPE_MAP[type] ?? type];
  if (!Array.isArray(rows)) return [];
  return rows.map(([month, holdingPercent]) => ({ month, holdingPercent }));
}

/** Chart data as it arrives names its columns first and ends with the newest month. */
export const newestFirst = (chart: ServerRecord | null | undefined): ServerRecord =>
  Object.fromEntries(
    Object.entries(chart ?? {})
      .filter(([, rows]) => Array.isArray(rows))
      .map(([key, rows]) => [key, (rows as unknown[]).slice(1).reverse()]),
  );
