// What the shareholding tab shows, made of the two forms in which servers tell it: by quarter in the
// home market, by month elsewhere.
import { countryCurrencyConfig } from '@/core/country';
import { roundNumber, truncateNumWithoutRounding } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import type { Id, ServerRecord, StockIdentity } from '@/core/types';
import type { ShareholdingSummaryRow, StockShareholdingData } from '../stockMappers';
import { getQuarterLabel, getQuarterValue, type QuarterOption } from './quarters';

/** One holder in the period shown. */
export interface Holder {
  name: string;
  percent: unknown;
  pledgedPercent?: unknown;
  /** Present when the holder's history can be asked for. */
  historyId?: Id;
  ownerId?: Id;
  category?: string;
}

export interface HolderCategory {
  title: string;
  holders: Holder[];
}

/** How the share of one category has changed, as columns of a chart. */
export interface HoldingPattern {
  category: string;
  months: string[];
  percents: (number | null)[];
  /** Empty when the category has pledged nothing. */
  pledges: (number | null)[];
  insights: { text: string; color?: string }[];
}

export interface ShareholdingView {
  stock: StockIdentity;
  summary: ShareholdingSummaryRow[];
  dates: QuarterOption[];
  /** The period that all figures are about. */
  quarter: string;
  quarterName: string;
  patterns: HoldingPattern[];
  hasPatternDots: boolean;
  categories: HolderCategory[];
  /** The rows behind the charts, newest first, with those that no chart shows. */
  history: ServerRecord;
}

/** Month, percent, something that no screen shows, and the pledged percent if there are pledges. */
type ChartRow = readonly unknown[];

const listOf = (value: unknown): ChartRow[] =>
  Array.isArray(value) ? value.filter((row) => Array.isArray(row)) : [];

/** The first row may name the columns. */
const withoutHeader = (value: unknown): ChartRow[] => {
  const rows = listOf(value);
  return rows[0]?.[0] === 'Quarter' ? rows.slice(1) : rows;
};

/** "Mar 2024" as it stands under a column. */
function toAxisLabel(month: unknown): string {
  const [name, year] = typeof month === 'string' ? month.split(' ') : [];
  return year ? `${name.toUpperCase()} ' ${year.slice(2)}` : '';
}

/** As other figures of the user's country: cut to one decimal in India, rounded to two elsewhere. */
function toColumn(value: unknown): number | null {
  const number = toNumber(value);
  if (Number.isNaN(number)) return null;
  const isIndia = countryCurrencyConfig.countryCode.toUpperCase() === 'IND';
  return isIndia ? truncateNumWithoutRounding(number, 1) : roundNumber(number, 2);
}

const toPattern = (
  category: string,
  columns: ChartRow[],
  hasPledges: boolean,
  insights: unknown,
): HoldingPattern => ({
  category,
  months: columns.map(([month]) => toAxisLabel(month)),
  percents: columns.map(([, percent]) => toColumn(percent)),
  pledges: hasPledges
    ? columns.map((row) => {
        const pledged = toNumber(row[3]);
        return Number.isNaN(pledged) ? null : pledged;
      })
    : [],
  insights: listOf(insights).map(([, text, color]) => ({
    text: String(text ?? ''),
    color: typeof color === 'string' ? color : undefined,
  })),
});

/** Those of which any holder is known. */
const toCategories = (
  { detailedHolding }: StockShareholdingData,
  toHolder: (row: ServerRecord) => Holder,
): HolderCategory[] =>
  detailedHolding
    .filter(({ holdingData }) => holdingData?.length > 0)
    .map(({ title, holdingData }) => ({ title, holders: holdingData.map(toHolder) }));

const MAX_COLUMNS = 5;

/** These are parts of others. */
const WITHOUT_CHART = ['DII', 'Institutional'];

export function viewOfQuarter(data: StockShareholdingData): ShareholdingView {
  const { stock, summary, chart = {}, insights = {}, quarterString = '', dateList = [] } = data;
  const shown = dateList.find((option) => getQuarterValue(option) === quarterString);
  const history = Object.fromEntries(
    Object.entries(chart ?? {}).map(([name, rows]) => [name, [...withoutHeader(rows)].reverse()]),
  );
  const charted = Object.entries(history).filter(
    ([name, rows]) => rows.length > 0 && !WITHOUT_CHART.includes(name),
  );
  return {
    stock,
    summary,
    dates: dateList,
    quarter: quarterString,
    quarterName: shown ? getQuarterLabel(shown) : '',
    patterns: charted.map(([name, rows]) =>
      toPattern(
        name,
        // The oldest quarter has no column.
        rows.slice(0, Math.min(MAX_COLUMNS, rows.length - 1)),
        (rows.at(-1)?.length ?? 0) > 3,
        insights?.[name],
      ),
    ),
    hasPatternDots: Boolean(Object.values(history)[1]?.length),
    categories: toCategories(data, (row) => ({
      name: String(row.holding_name ?? ''),
      percent: row.holding_percent,
      pledgedPercent: row.shares_pledged_percentage,
      historyId: row.holdingId as Id | undefined,
      ownerId: row.owner_id as Id | undefined,
      category: row.catName as string | undefined,
    })),
    history,
  };
}

/** `month` is the one that was asked for; without one the server has chosen the first of its list. */
export function viewOfMonth(data: StockShareholdingData, month: string): ShareholdingView {
  const { stock, summary, chart = {}, insights = {}, dateList = [] } = data;
  const quarterName = month || (dateList[0] ? getQuarterLabel(dateList[0]) : '');
  const charted = Object.entries(chart).map(([name, rows]) => [name, withoutHeader(rows)] as const);
  return {
    stock,
    summary,
    dates: dateList,
    quarter: quarterName,
    quarterName,
    patterns: charted
      .filter(([name, rows]) => rows.length > 0 && name !== 'DII')
      .map(([name, [first, ...rows]]) => toPattern(name, rows, first.length > 3, insights?.[name])),
    hasPatternDots: Boolean(charted[1]?.[1].length),
    categories: toCategories(data, (row) => ({
      name: String(row.name ?? ''),
      percent: row.holdP,
      historyId: row.sh_id as Id | undefined,
      ownerId: row.owner_id as Id | undefined,
      category: row.catName as string | undefined,
    })),
    history: {},
  };
}
