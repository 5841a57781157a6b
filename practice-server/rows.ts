// The table shapes that many replies share.
import { moodOfChange, scoresOf } from './market/facts.ts';
import { changeP, type Instrument, quote } from './market/market.ts';
import { type Column, columns } from './route.ts';

/** The address that opens an instrument's page in the app. */
export const pageOf = (one: Instrument, origin: string, tab = 'overview'): string => {
  if (one.kind === 'Mutual Funds') return `${origin}/mutual-fund/${one.id}/fund/`;
  const kind = {
    Equity: 'stock',
    ETF: 'etf',
    Index: 'index',
    Unlisted: 'unlisted',
    Private: 'stock',
  }[one.kind];
  return `${origin}/${kind}/${one.id}/${one.nse || one.bse || 'na'}/${tab}/`;
};

const hasScores = (one: Instrument): boolean => one.kind === 'Equity';

export const scoreCells = (one: Instrument) => {
  if (!hasScores(one))
    return { d_value: null, v_value: null, m_value: null, d_color: '', v_color: '', m_color: '' };
  const scores = scoresOf(one);
  return {
    d_value: scores.d,
    v_value: scores.v,
    m_value: scores.m,
    d_color: scores.dColor,
    v_color: scores.vColor,
    m_color: scores.mColor,
  };
};

/** The columns that say which stock a row is about. They come first and end with m_color. */
export const IDENTITY: Column[] = columns(
  'stock_id|Stock id|hidden',
  'get_full_name|Stock Name',
  'full_name|Stock name|hidden',
  'NSEcode|NSE code|hidden',
  'BSEcode|BSE code|hidden',
  'ISIN|ISIN|hidden',
  'page_type|Page type|hidden',
  'country|Country|hidden',
  'd_value|Durability|hidden',
  'v_value|Valuation|hidden',
  'm_value|Momentum|hidden',
  'd_color|Durability colour|hidden',
  'v_color|Valuation colour|hidden',
  'm_color|Momentum colour|hidden',
);

export const identity = (one: Instrument): Record<string, unknown> => ({
  stock_id: one.id,
  get_full_name: one.name,
  full_name: one.name,
  NSEcode: one.nse,
  BSEcode: one.bse,
  ISIN: one.isin,
  page_type: one.kind,
  country: one.country.short,
  ...scoreCells(one),
});

/** Rows as lists in the order of the columns. A cell without a value is null, never missing. */
export const table = (tableHeaders: Column[], records: readonly Record<string, unknown>[]) => ({
  tableHeaders,
  tableData: records.map((record) =>
    tableHeaders.map((column) => record[column.unique_name] ?? null),
  ),
});

/**
 * A table about stocks: identity first, then the columns of the list. Cards show every column behind
 * the identity, so what else a row says about itself goes before it.
 */
export const stockTable = <T>(
  extra: Column[],
  list: readonly T[],
  stockOf: (item: T) => Instrument,
  cells: (item: T) => Record<string, unknown>,
  about: Column[] = [],
) =>
  table(
    [...about, ...IDENTITY, ...extra],
    list.map((item) => ({ ...identity(stockOf(item)), ...cells(item) })),
  );

/** One record as headers and a single row. */
export const single = (record: Record<string, unknown>) => ({
  stockHeaders: Object.keys(record).map((name) => ({ unique_name: name, name })),
  stockData: Object.values(record),
});

/** At most two short remarks on a stock, each leading to its page. */
export const flags = (one: Instrument, origin: string) => {
  const month = changeP(one, 'month') ?? 0;
  const year = changeP(one, 'year') ?? 0;
  return [
    {
      label: month >= 0 ? 'Gaining this month' : 'Falling this month',
      color: moodOfChange(month),
      urlWithDomain: pageOf(one, origin, 'technicals'),
    },
    {
      label: year >= 0 ? 'Above last year' : 'Below last year',
      color: moodOfChange(year),
      urlWithDomain: pageOf(one, origin),
    },
  ];
};

export const flagsById = (stocks: readonly Instrument[], origin: string) =>
  Object.fromEntries(stocks.map((one) => [one.id, { flagData: flags(one, origin) }]));

const clockOf = (closes: string): string => {
  const hour = Number(closes.slice(0, 2));
  return `${((hour + 11) % 12) + 1}:${closes.slice(3)} ${hour < 12 ? 'AM' : 'PM'}`;
};

export const closingTime = (one: Instrument): string => clockOf(one.country.closes);

export const priceCells = (one: Instrument) => {
  const now = quote(one);
  return {
    currentPrice: now.price,
    day_change: now.change,
    day_changeP: now.changeP,
    week_changeP: changeP(one, 'week'),
    month_changeP: changeP(one, 'month'),
    qtr_changeP: changeP(one, 'quarter'),
    year_changeP: changeP(one, 'year'),
    vol_day: now.volume,
  };
};
