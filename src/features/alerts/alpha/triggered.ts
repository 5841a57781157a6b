import type { Id } from '@/core/types';

export interface Stock {
  fullname: string;
  stock_id?: Id;
  pagetype?: string;
  stockcode?: string;
}

export interface FiredBody {
  /** Dates as they are shown, in order. */
  lastChangeSeenList?: string[];
  alertsTriggered?: Record<string, RawAlert[] | undefined>;
  triggeredAlertStocks?: Record<string, Partial<Stock> | undefined>;
}

interface RawAlert {
  alertTitle?: string;
  /** "entry" tells of stocks that came in, anything else of those that left. */
  alertCriteria?: string;
  entrypks?: Id[];
  exitpks?: Id[];
}

export interface FiredAlert {
  title: string;
  /** By name. */
  stocks: Stock[];
}

export interface FiredAlerts {
  days: { label: string; alerts: FiredAlert[] }[];
}

/** The alerts of each day. Stocks that the server says nothing about are left out. */
export function firedAlerts(body: FiredBody | null | undefined): FiredAlerts {
  const toAlert = ({ alertTitle, alertCriteria, entrypks, exitpks }: RawAlert) => {
    const keys = (alertCriteria === 'entry' ? entrypks : exitpks) ?? [];
    const stocks = keys.flatMap((key) => {
      const stock = body?.triggeredAlertStocks?.[key];
      return stock?.fullname ? [stock as Stock] : [];
    });
    return {
      title: alertTitle ?? '',
      stocks: stocks.sort((a, b) => a.fullname.localeCompare(b.fullname)),
    };
  };
  return {
    days: (body?.lastChangeSeenList ?? []).map((label) => ({
      label,
      alerts: (body?.alertsTriggered?.[label] ?? []).map(toAlert),
    })),
  };
}

/** Many stocks go side by side, a few one below the other. */
export function rowsOfChips<Item>(items: readonly Item[]): Item[][] {
  const columns = items.length > 5 ? 5 : Math.max(Math.floor(items.length / 2), 1);
  return Array.from({ length: Math.ceil(items.length / columns) }, (_, row) =>
    items.slice(row * columns, (row + 1) * columns),
  );
}
