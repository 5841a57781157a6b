// The reported figures of a company as the server sends them, and as a table of one period. Only the
// gallery shows them.
import { roundNumber } from '@/core/format';
import { toNumber } from '@/core/format/numbers';

type Values = Record<string, number | null | undefined>;

/** One group of companies' figures in each period, by the period's label. */
type PeriodDump = Record<string, Values | undefined>;

interface DataDump {
  /** With its subsidiaries. */
  consolidated?: PeriodDump | null;
  standalone?: PeriodDump | null;
}

interface LineInsight {
  longtext?: string;
  color?: string;
}

interface LineMetadata {
  /** Its label; a line without one is not shown. */
  sstr?: string;
  /** Its explanation. */
  detail?: string;
}

interface LineReference {
  paramUniqueName: string;
  childrenUniqueNames?: string[] | null;
}

export interface FundamentalBody {
  resultsMetadata?: Record<string, Record<string, LineReference[]> | undefined> | null;
  quarterlyDataDump?: DataDump | null;
  annualDataDump?: DataDump | null;
  parameterInsights?: Record<string, unknown> | null;
  parameterMetadata?: Record<string, LineMetadata | undefined> | null;
  quarterlyOrder?: string[] | null;
  annualOrder?: string[] | null;
  preferConsolidated?: boolean;
  isMissingAnnualReportParas?: boolean;
}

export interface FundamentalLine {
  unique_name: string;
  insight?: LineInsight;
  data?: LineMetadata;
  value?: number | null;
  children: FundamentalLine[];
}

/** All periods have the same lines in the same order. */
export interface FundamentalPeriod {
  label: string;
  lines: FundamentalLine[];
}

export type Kind = 'consolidated' | 'standalone';

/** Newest period first. */
export type FundamentalOption = Record<Kind, FundamentalPeriod[]>;

export interface StockFundamentalData {
  /** By section and option, such as "financials" and "cashFlow". */
  sections: Record<string, Record<string, FundamentalOption | undefined> | undefined>;
  preferConsolidated: boolean;
  /** The newest and the oldest period lack what annual reports tell. */
  isMissingAnnualReportParas: boolean;
  defaultSelectedOption: 'Quarterly' | 'Annual';
  /** Which kinds have any periods. */
  quarterly: Record<Kind, boolean>;
  annual: Record<Kind, boolean>;
}

const hasPeriods = (dump: DataDump | null | undefined): Record<Kind, boolean> => ({
  consolidated: Object.keys(dump?.consolidated ?? {}).length > 0,
  standalone: Object.keys(dump?.standalone ?? {}).length > 0,
});

function getQuarterAnnualData(
  body: FundamentalBody,
  references: readonly LineReference[],
  isQuarterly: boolean,
): FundamentalOption {
  const dump = isQuarterly ? body.quarterlyDataDump : body.annualDataDump;
  const order = (isQuarterly ? body.quarterlyOrder : body.annualOrder) ?? [];
  const insights = body.parameterInsights ?? {};
  const periodsOf = (kind: Kind): FundamentalPeriod[] => {
    const insightsOfKind = insights[kind] as Record<string, LineInsight | undefined> | undefined;
    return order.flatMap((label) => {
      const values = dump?.[kind]?.[label];
      if (!values) return [];
      const toLine = (unique_name: string, insight: LineInsight | undefined): FundamentalLine => ({
        unique_name,
        insight,
        data: body.parameterMetadata?.[unique_name],
        value: values[unique_name],
        children: [],
      });
      const lines = references.map(({ paramUniqueName, childrenUniqueNames }) => ({
        ...toLine(paramUniqueName, insightsOfKind?.[paramUniqueName]),
        // Their insights stand beside the two kinds.
        children: (childrenUniqueNames ?? []).map((name) =>
          toLine(name, insights[name] as LineInsight | undefined),
        ),
      }));
      return [{ label, lines }];
    });
  };
  return { consolidated: periodsOf('consolidated'), standalone: periodsOf('standalone') };
}

export function mapFundamentalData(body: FundamentalBody): StockFundamentalData {
  const quarterly = hasPeriods(body.quarterlyDataDump);
  const sections = Object.entries(body.resultsMetadata ?? {}).map(([section, options]) => [
    section,
    Object.fromEntries(
      Object.entries(options ?? {}).map(([option, references]) => [
        option,
        getQuarterAnnualData(body, references, option === 'quarterly'),
      ]),
    ),
  ]);
  return {
    sections: Object.fromEntries(sections),
    preferConsolidated: Boolean(body.preferConsolidated),
    isMissingAnnualReportParas: Boolean(body.isMissingAnnualReportParas),
    defaultSelectedOption: quarterly.consolidated || quarterly.standalone ? 'Quarterly' : 'Annual',
    quarterly,
    annual: hasPeriods(body.annualDataDump),
  };
}

// What the view makes of it

export const RESULTS = 'Results';
export const FINANCIALS = 'Financials';
export const RATIOS = 'Ratios';

/** The sections with their options, and where the server keeps the figures. */
export const sections: Record<string, { key: string; options: Record<string, string> }> = {
  [RESULTS]: { key: 'results', options: { Quarterly: 'quarterly', Annual: 'annual' } },
  [FINANCIALS]: {
    key: 'financials',
    options: { 'Cash Flow': 'cashFlow', 'Balance Sheet': 'balanceSheet' },
  },
  [RATIOS]: {
    key: 'ratios',
    options: {
      Liquidity: 'liquidity',
      Profitability: 'profitability',
      Valuation: 'valuation',
      'Cash Flow': 'cashFlow',
      Return: 'return',
    },
  },
};

export interface Choice {
  section: string;
  option: string;
  kind: Kind;
}

/** All periods of a choice, with those that are only there to compare with. */
const getAllPeriods = (data: StockFundamentalData, { section, option, kind }: Choice) => {
  const { key, options } = sections[section];
  return data.sections[key]?.[options[option]]?.[kind] ?? [];
};

/** The periods to show, newest first. */
export function getPeriods(data: StockFundamentalData, choice: Choice): FundamentalPeriod[] {
  const { section, option } = choice;
  const periods = getAllPeriods(data, choice);
  const needsReport = section === RATIOS || (section === FINANCIALS && option === 'Cash Flow');
  return data.isMissingAnnualReportParas && needsReport ? periods.slice(1, -1) : periods;
}

/** Those that have another one a year earlier. */
export const getComparablePeriods = (
  periods: readonly FundamentalPeriod[],
  { section, option }: Choice,
): string[] =>
  periods
    .slice(0, section === RESULTS && option === 'Quarterly' ? -4 : -1)
    .map(({ label }) => label);

/** One line of the table, with what its chart needs. */
export interface FundamentalRow {
  name: string;
  label: string;
  detail?: string;
  insight?: LineInsight;
  value?: number | null;
  /** In percent within a year; missing when it cannot be told. */
  change?: number;
  /** Newest first. */
  bars: { period: string; value: number | null }[];
  children: FundamentalRow[];
}

const BARS = 5;

function getYearChange(now: unknown, before: unknown): number | undefined {
  const [value, earlier] = [toNumber(now), toNumber(before)];
  const change = ((value - earlier) / Math.abs(earlier)) * 100;
  return Number.isFinite(change) ? roundNumber(change) : undefined;
}

/** "Sep 2025" for "Sep 2026". */
function getYearBefore(label: string): string {
  const [name, year] = label.split(' ');
  return `${name} ${Number(year) - 1}`;
}

/** The lines of one period. */
export function getRows(
  data: StockFundamentalData,
  choice: Choice,
  label: string,
): FundamentalRow[] {
  const all = getAllPeriods(data, choice);
  const shown = getPeriods(data, choice).slice(0, BARS);
  const linesOf = (period: string) => all.find((one) => one.label === period)?.lines ?? [];
  const before = linesOf(getYearBefore(label));

  const toRow = (
    line: FundamentalLine,
    earlier: FundamentalLine | undefined,
    bars: (FundamentalLine | undefined)[],
  ): FundamentalRow => ({
    name: line.unique_name,
    label: line.data?.sstr ?? '',
    detail: line.data?.detail,
    insight: line.insight,
    value: line.value,
    change: getYearChange(line.value, earlier?.value),
    bars: bars.map((bar, index) => {
      const value = toNumber(bar?.value);
      return { period: shown[index].label, value: Number.isNaN(value) ? null : roundNumber(value) };
    }),
    children: line.children
      .map((child, at) =>
        toRow(
          child,
          earlier?.children[at],
          bars.map((bar) => bar?.children[at]),
        ),
      )
      .filter((row) => row.label),
  });
  return linesOf(label)
    .map((line, at) =>
      toRow(
        line,
        before[at],
        shown.map(({ lines }) => lines[at]),
      ),
    )
    .filter((row) => row.label);
}
