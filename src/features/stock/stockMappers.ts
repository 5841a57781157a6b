// Replies about one stock as its tabs read them. A reply that lacks a part without which a tab makes
// no sense is an error here, so that the service counts it as failed instead of showing it as empty.
import { readFigure, toNumber } from '@/core/format/numbers';
import { mapHeadersData, readFigures } from '@/core/mapping';
import type { PagingStamp } from '@/core/services/market';
import type { Id, ServerRecord, StockIdentity, TableColumn, TableRow } from '@/core/types';
import type { QuarterOption } from './shareholding/quarters';

type Columns = (TableColumn | null)[];
type Rows = TableRow[];

interface TableBody {
  tableHeaders?: Columns;
  tableData?: Rows;
}

/** The one stock that a reply is about, as a table of a single row. */
interface StockBody {
  stockHeaders?: Columns;
  stockData?: TableRow | null;
}

/** One record per row, each cell under its column's `unique_name`, else `name`. */
export function mapTableData<Row extends ServerRecord = ServerRecord>(
  columns: Columns | null | undefined,
  rows: Rows | null | undefined,
): Row[] {
  if (!rows || (!columns && rows.length > 0)) throw new Error('The reply has no table');
  return mapHeadersData<Row>(columns ?? [], rows);
}

const stockOf = ({ stockHeaders, stockData }: StockBody): StockIdentity =>
  stockData ? (mapTableData<StockIdentity>(stockHeaders, [stockData])[0] ?? {}) : {};

// Deals

export interface StockDealsData {
  stock: StockIdentity;
  /** Keyed by the server's columns: `date` of a bulk or block deal, `report_date` of a trade. */
  table: ServerRecord[];
  insight: string[];
}

export interface StockDealsBody extends TableBody, StockBody {
  insight?: string[] | null;
}

export const mapCorporateActionData = (body: StockDealsBody): StockDealsData => ({
  stock: stockOf(body),
  table: body.tableData ? mapHeadersData<ServerRecord>(body.tableHeaders, body.tableData) : [],
  insight: body.insight || [],
});

// News

/** One page of the news, reports or announcements about a stock. */
export interface StockNewsPage {
  news?: ServerRecord[];
  /** To be sent back when asking for the next page. */
  qsTime?: PagingStamp;
  isNextPage?: boolean;
  pageNumber?: number;
}

// Technicals

export interface InsightText {
  shorttext?: string;
  longtext?: string;
}

/** One scored parameter; its further fields are the server's. */
export interface MomentumItemData extends ServerRecord {
  name?: string;
  value?: number | string | null;
  /** "positive", "negative" or "neutral". */
  color?: string;
  /** The insight in short, and the explanation behind it. */
  st?: string;
  lt?: string;
}

interface Parameter extends ServerRecord {
  insight?: InsightText | null;
}

export interface PivotLevel extends ServerRecord {
  name?: string;
  value?: number | null;
  color?: string;
}

/** One average or oscillator. */
export interface IndicatorReading extends ServerRecord {
  name?: string;
  value?: number | string | null;
  color?: string;
}

/** How much the stock moved with the market in one period. */
export interface BetaEntry extends ServerRecord {
  label?: string;
  data?: number | string | null;
  color?: string;
}

export interface CandlestickPattern extends ServerRecord {
  name?: string;
  description?: string;
  significance?: string;
  /** Explains the pattern, outside the app. */
  videourl?: string;
}

/** A sentence about a group of indicators. */
export interface TechnicalInsight extends ServerRecord {
  longtext?: string;
  color?: string;
}

/** How the price moved within one period up to today. */
export interface PricePeriod extends ServerRecord {
  name?: string;
  change?: number | null;
  changePercent?: number | null;
  low?: number | null;
  high?: number | null;
}

export interface StockTechnicalData {
  availableFrequency: { name: string; value: unknown }[];
  priceAnalysis: PricePeriod[];
  movingAverages: {
    ma_signal?: ServerRecord;
    sma_parameters?: IndicatorReading[];
    ema_parameters?: IndicatorReading[];
  };
  volume: { data: ServerRecord[]; insight?: string; insightColor?: string; url?: string };
  stock: StockIdentity & {
    currentPrice?: number;
    dayLow?: number;
    dayHigh?: number;
    dayChange?: number;
    dayChangeP?: number;
    startPrice?: number;
  };
  candlesticks: { bullish: CandlestickPattern[]; bearish: CandlestickPattern[] };
  pivotData: Record<string, PivotLevel | null>;
  technical: MomentumItemData[];
  momentum: MomentumItemData;
  priceInsight?: TechnicalInsight[];
  technicalsInsight?: TechnicalInsight[];
  betaInsight?: TechnicalInsight[];
  pivotInsight?: TechnicalInsight[];
  betaValues: BetaEntry[];
  /** Whether the frequency can be chosen. */
  minutesTechnicals?: boolean;
  lastModified?: string;
  oscillatorData: { oscillator_signal?: ServerRecord; oscillator_parameter?: IndicatorReading[] };
}

interface TechnicalParameters extends ServerRecord {
  available_frequency?: ServerRecord | null;
  price_analysis?: PricePeriod[] | null;
  ma_signal: ServerRecord;
  sma_parameters?: ServerRecord[];
  ema_parameters?: ServerRecord[];
  oscillator_signal: ServerRecord;
  oscillator_parameter?: ServerRecord[];
  volume_analysis?: (TableBody & { insight?: string; insightColor?: string; url?: string }) | null;
  candlesticks_active?: { bullish_candlestick?: unknown; bearish_candlestick?: unknown } | null;
  pivot_level?: Record<string, PivotLevel | null> | null;
  momentum?: Parameter | null;
  price_insight?: TechnicalInsight[];
  technicals_insight?: TechnicalInsight[];
  beta_insight?: TechnicalInsight[];
  pivot_insight?: TechnicalInsight[];
  beta_analysis?: BetaEntry[] | null;
  minutes_technicals?: boolean;
  last_modified?: string;
  current_price?: number;
  day_low?: number;
  day_high?: number;
  day_change?: number;
  day_changeP?: number;
  startPrice?: number;
  page_type?: string;
  NSEcode?: string;
  BSEcode?: string;
  get_full_name?: string;
  stock_id?: Id;
}

export interface StockTechnicalBody {
  /** Keys of `parameters` in the order to show them. */
  technicals_orders?: string[];
  parameters: TechnicalParameters;
}

const listOf = (value: unknown): ServerRecord[] => (Array.isArray(value) ? value : []);

/** The named parts that hold anything; the others are left out. */
function filledParts<Parts extends Record<string, object | undefined>>(parts: Parts) {
  const filled = Object.entries(parts).filter(([, part]) => part && Object.keys(part).length > 0);
  return Object.fromEntries(filled) as Partial<Parts>;
}

const withInsight = (parameter: Parameter): MomentumItemData => ({
  ...parameter,
  st: parameter.insight?.shorttext,
  lt: parameter.insight?.longtext,
});

const roundPivot = (level: PivotLevel | null): PivotLevel | null => {
  if (!level) return null;
  const value = toNumber(level.value);
  return value ? { ...level, value: Number(value.toFixed(2)) } : level;
};

export function mapStockTechnicalData(body: StockTechnicalBody): StockTechnicalData {
  const { parameters } = body;
  if (!parameters.ma_signal || !parameters.oscillator_signal) {
    throw new Error('The reply has no signals');
  }
  const volume = parameters.volume_analysis ?? {};
  const hasVolumes = volume.tableHeaders?.length && volume.tableData?.length;
  return {
    availableFrequency: Object.entries(parameters.available_frequency ?? {}).map(
      ([name, value]) => ({ name, value }),
    ),
    priceAnalysis: (parameters.price_analysis || []).map((period) =>
      readFigures(period, 'change', 'changePercent', 'low', 'high'),
    ),
    movingAverages: filledParts({
      ma_signal: parameters.ma_signal,
      sma_parameters: listOf(parameters.sma_parameters),
      ema_parameters: listOf(parameters.ema_parameters),
    }),
    volume: {
      data: hasVolumes ? mapTableData(volume.tableHeaders, volume.tableData) : [],
      insight: volume.insight,
      insightColor: volume.insightColor,
      url: volume.url,
    },
    stock: {
      currentPrice: readFigure(parameters.current_price),
      dayLow: readFigure(parameters.day_low),
      dayHigh: readFigure(parameters.day_high),
      dayChange: readFigure(parameters.day_change),
      dayChangeP: readFigure(parameters.day_changeP),
      startPrice: parameters.startPrice,
      page_type: parameters.page_type,
      NSEcode: parameters.NSEcode,
      BSEcode: parameters.BSEcode,
      get_full_name: parameters.get_full_name,
      stock_id: parameters.stock_id,
    },
    candlesticks: {
      bullish: listOf(parameters.candlesticks_active?.bullish_candlestick),
      bearish: listOf(parameters.candlesticks_active?.bearish_candlestick),
    },
    pivotData: Object.fromEntries(
      Object.entries(parameters.pivot_level ?? {}).map(([key, level]) => [key, roundPivot(level)]),
    ),
    technical: (body.technicals_orders ?? [])
      .map((key) => parameters[key] as Parameter | null | undefined)
      .filter((parameter) => parameter != null)
      .map(withInsight),
    momentum: parameters.momentum ? withInsight(parameters.momentum) : {},
    priceInsight: parameters.price_insight,
    technicalsInsight: parameters.technicals_insight,
    betaInsight: parameters.beta_insight,
    pivotInsight: parameters.pivot_insight,
    betaValues: parameters.beta_analysis || [],
    minutesTechnicals: parameters.minutes_technicals,
    lastModified: parameters.last_modified,
    oscillatorData: filledParts({
      oscillator_signal: parameters.oscillator_signal,
      oscillator_parameter: listOf(parameters.oscillator_parameter),
    }),
  };
}

// Shareholding

export interface ShareholdingSummaryRow extends ServerRecord {
  /** The holder category. */
  Type?: string;
  /** In percent. */
  Holding?: number;
  /** Present when the category's history can be asked for. */
  holdingId?: Id;
}

export interface StockShareholdingData {
  insights?: ServerRecord;
  /** Rows per holder category. */
  chart?: ServerRecord;
  /** The period that the reply covers. */
  quarterString?: string;
  summary: ShareholdingSummaryRow[];
  /** Newest first. */
  dateList?: QuarterOption[];
  stock: StockIdentity;
  detailedHolding: { title: string; holdingData: ServerRecord[] }[];
}

interface HoldingCategory {
  key: string;
  title: string;
}

export interface StockShareholdingBody extends StockBody, ServerRecord {
  insights?: ServerRecord;
  chartData?: ServerRecord;
  quarterString?: string;
  /** The first row names the columns. */
  summaryData?: TableRow[] | null;
  dateList: QuarterOption[];
  /** The body holds a table under each category's key. */
  categoryList: HoldingCategory[];
}

export interface GlobalShareholdingBody extends StockBody {
  shInsights?: { MF?: unknown; promoter?: unknown; Institutional?: unknown } | null;
  InsiderData?: unknown;
  FundCompanyData?: unknown;
  MutualFundData?: unknown;
  quarterString?: string;
  shSummaryData?: TableRow[] | null;
  dateList?: QuarterOption[];
  categoryList: HoldingCategory[];
  shTableData: Record<string, ServerRecord[]>;
}

/** The first row names the three columns that count. */
export function mapShareholdingSummary(
  rows: TableRow[] | null | undefined,
): ShareholdingSummaryRow[] {
  const [names, ...holders] = rows ?? [];
  if (!names) return [];
  return holders.map((row) =>
    Object.fromEntries(row.slice(0, 3).map((cell, at) => [String(names[at]), cell])),
  );
}

/** The reply of the user's home market. */
export const mapStockShareholdingData = (body: StockShareholdingBody): StockShareholdingData => ({
  insights: body.insights,
  chart: body.chartData,
  quarterString: body.quarterString,
  summary: mapShareholdingSummary(body.summaryData),
  dateList: [...body.dateList].reverse(),
  stock: stockOf(body),
  detailedHolding: body.categoryList.map(({ key, title }) => {
    // A company without holders of a kind may have no table for them.
    const table = body[key] as TableBody | undefined;
    return { title, holdingData: table ? mapTableData(table.tableHeaders, table.tableData) : [] };
  }),
});

/** The reply of all other markets. */
export const mapStockShareholdingDataGlobal = (
  body: GlobalShareholdingBody,
): StockShareholdingData => ({
  insights: {
    'Mutual Fund': body.shInsights?.MF ?? [],
    Insider: body.shInsights?.promoter ?? [],
    Institutional: body.shInsights?.Institutional ?? [],
  },
  chart: {
    Insider: body.InsiderData ?? [],
    Institutional: body.FundCompanyData ?? [],
    'Mutual Fund': body.MutualFundData ?? [],
  },
  quarterString: body.quarterString,
  summary: (body.shSummaryData ?? [])
    .slice(1)
    .map(([Type, Holding]) => ({ Type, Holding }) as ShareholdingSummaryRow),
  dateList: body.dateList,
  stock: stockOf(body),
  detailedHolding: body.categoryList.map(({ key, title }) => ({
    title,
    holdingData: body.shTableData[key],
  })),
});

/** Keys stand in column order: from the fifth on pledged percent, pledged count, locked percent, locked count. */
export interface HoldingHistoryRow extends ServerRecord {
  Quarter?: string;
  "Holder's name"?: string;
  'Total no. shares held'?: number;
  'Percent Holding'?: number;
}

// Research reports

/** What brokers say about a stock, summed up. */
export interface BrokerSummaryData extends ServerRecord {
  broker_avg_target?: number;
  broker_average_upside?: number;
  broker_buy_1Y?: number;
  broker_sell_1Y?: number;
  broker_hold_1Y?: number;
  /** A date; without it there is no summary. */
  broker_last_update?: string;
}

export interface StockReportsPage {
  reports: ServerRecord[];
  stock?: StockIdentity;
  /** By `unique_name`. */
  insights: Record<string, ServerRecord>;
  isNextPage?: boolean;
  pageNumber?: number;
  brokerSummaryData?: BrokerSummaryData;
}

export interface StockReportsBody extends TableBody, StockBody {
  insights?: { unique_name: string }[] | null;
  isNextPage?: boolean;
  pageNumber?: number;
  brokerSummaryData?: BrokerSummaryData;
}

export const mapStockReportData = (body: StockReportsBody): StockReportsPage => ({
  reports: mapTableData(body.tableHeaders, body.tableData),
  stock: body.stockHeaders && body.stockData ? stockOf(body) : undefined,
  insights: Object.fromEntries(
    (Array.isArray(body.insights) ? body.insights : []).map((one) => [one.unique_name, one]),
  ),
  isNextPage: body.isNextPage,
  pageNumber: body.pageNumber,
  brokerSummaryData: body.brokerSummaryData,
});

// Price chart

/** One day, or one moment of the last days. */
export interface PriceRow extends ServerRecord {
  date: string;
  last_price?: number | null;
  volume?: number | null;
  high_price?: number | null;
  low_price?: number | null;
}

export interface StockPriceChartData {
  /** By day, newest first. */
  eod: PriceRow[];
  /** Within the last days, newest first. */
  live: PriceRow[];
  /** The label of the timeline to open with. */
  defaultTimeline?: string;
  /** The stock's change in percent for each timeline. */
  stockPriceChangePData: Record<string, number | null | undefined>;
}

export interface StockPriceChartBody {
  eodHeaders?: Columns;
  eodDataLastWeek?: Rows;
  eodData?: Rows;
  liveHeaders?: Columns;
  liveData?: Rows;
  defaultTimeline?: string;
  stockPriceChangePData?: Record<string, number | null>;
}

const toPriceRows = (headers: Columns | undefined, rows: Rows): PriceRow[] =>
  mapTableData<PriceRow>(headers, rows).map((row) =>
    readFigures(row, 'last_price', 'volume', 'high_price', 'low_price'),
  );

export function mapStockChartData(body: StockPriceChartBody): StockPriceChartData {
  const changes = body.stockPriceChangePData ?? {};
  return {
    eod: toPriceRows(body.eodHeaders, [...(body.eodDataLastWeek ?? []), ...(body.eodData ?? [])]),
    live: toPriceRows(body.liveHeaders, body.liveData ?? []),
    defaultTimeline: body.defaultTimeline,
    stockPriceChangePData: readFigures(changes, ...Object.keys(changes)),
  };
}
