import { POST_METHOD } from '@/core/constants';
import { type Ask, Loader, type LoaderOptions } from '@/core/load';
import { PORTFOLIO_ANALYSER_URL } from '@/core/request/endpoints';
import { trades } from '@/core/trades';

/** What holdings are worth together. Fields are missing where the user holds none of the kind. */
export interface PortfolioSummaryFigures {
  currentValue?: number;
  totalInvestment?: number | string;
  dayChangeValue?: number;
  dayChangePercent?: number;
  unrealizedGainValue?: number;
  unrealizedGainPercent?: number;
  gainers?: number;
  losers?: number;
}

export interface NavAnalysisData {
  /** 0 when the chart's data are there. */
  navStatus?: number;
  chart_data?: unknown[][];
}

export interface AnalysisBar {
  NSEcode?: string;
  BSEcode?: string;
  changeP?: number | string;
}

export interface AnalysisInsight {
  color?: string;
  lt?: string;
}

/** What a holding is worth. */
export interface AllocationStock {
  NSEcode?: string;
  BSEcode?: string;
  currentValue?: number;
}

/** One measure of the portfolio beside that of the market's index. */
export interface PortfolioStatistic {
  title?: string;
  portfolio?: number;
  nifty50?: number;
  insights?: AnalysisInsight[];
}

/** One period, or one measure, with what moved most in it. */
export interface AnalysisPeriod {
  chartData?: AnalysisBar[];
  frequencyDist?: { gainers?: number; losers?: number };
  insights?: AnalysisInsight[];
}

export interface AnalysisCardItem {
  periodName: string;
  data: AnalysisPeriod;
}

export interface GainersLosers {
  day?: AnalysisPeriod;
  week?: AnalysisPeriod;
  month?: AnalysisPeriod;
}

export const toPeriodCards = (periods: GainersLosers | null | undefined): AnalysisCardItem[] =>
  (['day', 'week', 'month'] as const).map((periodName) => ({
    periodName,
    data: periods?.[periodName] ?? {},
  }));

/** The exchange code of a holding: that of the main exchange whenever the record names one. */
export const codeOf = (holding: { NSEcode?: string; BSEcode?: string }): string =>
  ('NSEcode' in holding ? holding.NSEcode : holding.BSEcode) ?? '';

/** One request serves all views of the summary; a single field says what it is about. */
export const analyserLoader = <Body, Value>(
  fields: { summaryType: 'consolidated' } | { portfolioType: 'stocks' | 'mf' },
  read: (body: Body) => Value,
  options: Omit<LoaderOptions<void, Value, Ask<void, Value>>, 'request'>,
) =>
  new Loader<void, Value>({
    ...options,
    request: ({ server }) =>
      server<Body>({ path: PORTFOLIO_ANALYSER_URL, method: POST_METHOD, fields }, ({ body }) =>
        read(body),
      ),
    changes: () => trades.count,
    dropsOld: true,
    isOfToday: true,
  });
