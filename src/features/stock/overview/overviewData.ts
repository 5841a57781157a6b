/*
 * Describes the overview reply of a stock and turns it into the shape that the sections read.
 * `mapStockOverviewData` is the way in: it joins headings and rows into records, cuts the insight
 * lists into carousel pages, fills in defaults for a number of absent parts and decides which
 * pills to offer. The stock record comes first, because the choice of pills depends on its page
 * type. The mapping builds a new object and keeps no state between calls.
 */
import { mapHeadersData } from '@/core/mapping';
import type { Id, ServerRecord, StockIdentity, TableColumn, TableRow } from '@/core/types';
import type { ForcasterData } from '../forecaster/types';
import { newestFirst } from '../shareholding/categoryHistory';
import {
  type BrokerSummaryData,
  type MomentumItemData,
  mapShareholdingSummary,
  mapTableData,
  type ShareholdingSummaryRow,
} from '../stockMappers';

/** A tag that the exchange has put on the stock, and the page about it. */
export interface AsmData {
  st?: string;
  url?: string;
  color?: string;
}

export interface OverviewStock extends StockIdentity {
  /** "Equity", "ETF", "Index" ... */
  page_type?: string;
  default_exchange?: string;
  industry_name?: string;
  price_insight?: string;
  price_insight_color?: string;
  current_p?: number | null;
  vol_day?: number | null;
  /**
   * The change fields from here to `year_changeP` are also read through keys put together at run
   * time in the returns sheet, so a search for the full name does not find that use.
   */
  day_change?: number | null;
  day_changeP?: number | null;
  week_change?: number | null;
  week_changeP?: number | null;
  month_change?: number | null;
  month_changeP?: number | null;
  year_change?: number | null;
  year_changeP?: number | null;
  d_value?: number | null;
  d_insight?: string;
  d_color?: string;
  v_value?: number | null;
  v_insight?: string;
  v_color?: string;
  m_value?: number | null;
  m_insight?: string;
  m_color?: string;
  JQX_classification_text?: string;
  JQX_classification_color?: string;
  /**
   * The mapper sets this to an empty object when the reply has no tag, so its fields can be read
   * without a check.
   */
  asm?: AsmData;
}

/** The lows, highs and changes of the longer periods. */
export interface PeriodFigures extends ServerRecord {
  volume_exchange_postfix?: string;
}

/**
 * The fields typed `unknown` are not looked into by the sheet of points, which hands them on to
 * the screener route as they come.
 */
export interface SwotItem extends ServerRecord {
  title?: string;
  screen_id?: Id;
  description?: unknown;
  onlyAll?: unknown;
  bookmarkId?: unknown;
  isBookmarkable?: unknown;
}

/**
 * The mapper goes through the keys in this order and ignores categories outside the list. `as
 * const` is what lets `SwotKey` be derived from it.
 */
export const SWOT_KEYS = ['strengths', 'weaknesses', 'opportunities', 'threats'] as const;
export type SwotKey = (typeof SWOT_KEYS)[number];
/**
 * A missing key means that the reply had no list for that category; an empty list means that it
 * had one without points.
 */
export type Swot = Partial<Record<SwotKey, SwotItem[]>>;

export interface SectorIndustry {
  industryName?: string;
  industryPk?: Id;
}

export interface BuySellZoneData {
  buy_sell_value?: unknown;
  color?: string;
  insight?: string;
  buy_sell_webview_url?: string;
}

export interface InvestmentChecklist {
  total?: number | null;
  positivesNum?: number | null;
  insight?: string;
  /** "positive", "negative" or another word, in any letter case. */
  insightColor?: string;
  webviewUrl?: string;
}

export interface ManualInsight {
  shorttext?: string;
  url?: string;
}

/**
 * Nothing in the reply is certain to be there, and many parts may be null as well; the mapper is
 * where that is dealt with.
 */
export interface StockOverviewBody {
  stockHeaders?: TableColumn[];
  stockData?: TableRow;
  datav2?: PeriodFigures | null;
  lastUpdated?: string | null;
  sectorIndustryData?: SectorIndustry | null;
  asmData?: AsmData | null;
  /**
   * One list of headings serves the rows of every category.
   */
  SWOTData?: { tableHeaders?: TableColumn[]; tableData?: Record<string, TableRow[]> } | null;
  summaryData?: TableRow[] | null;
  shBarChartData?: ServerRecord | null;
  fundamentalData?: MomentumItemData[] | null;
  technicalData?: MomentumItemData[] | null;
  buySellData?: BuySellZoneData | null;
  investmentChecklist?: InvestmentChecklist | null;
  forcasterData?: ForcasterData | null;
  brokerSummaryData?: BrokerSummaryData | null;
  manualInsight?: ManualInsight | null;
  hasFundamentalPage?: boolean;
  advanceChartUrl?: string | null;
  forecasterurl?: string | null;
  forecasterWhatIsUrl?: string | null;
  corporateInfo?: { isAvailable?: boolean; companyInfo?: string } | null;
  ce_available?: boolean;
  report_available?: boolean;
}

/** The overview reply as the tab's sections read it. */
export interface StockOverview
  extends Pick<
    StockOverviewBody,
    | 'lastUpdated'
    | 'sectorIndustryData'
    | 'investmentChecklist'
    | 'forcasterData'
    | 'brokerSummaryData'
    | 'manualInsight'
  > {
  stock: OverviewStock;
  datav2: PeriodFigures;
  swot: Swot;
  shareholding: ShareholdingSummaryRow[];
  /** Each holder category's share by month, newest first. */
  shBarChartData: ServerRecord;
  /**
   * Pages of up to three items each, not a flat list.
   */
  fundamental: MomentumItemData[][];
  technical: MomentumItemData[][];
  buySell: BuySellZoneData;
  stockAboutData: StockOverviewBody['corporateInfo'];
  hasFundamentalPage: boolean;
  advanceChartUrl: string;
  forecasterurl: string;
  forecasterWhatIsUrl: string;
  pills: OverviewPill[];
}

/**
 * The order here is the order in which the pills are offered.
 */
export const overviewPills = ['Summary', 'Forecaster', 'Stock Report'] as const;
export type OverviewPill = (typeof overviewPills)[number];

/** From the route's `activepill` to the pill. */
export const pillByRouteName: Readonly<Record<string, OverviewPill | undefined>> = {
  overview: 'Summary',
  forecaster: 'Forecaster',
  stockReport: 'Stock Report',
};

/**
 * The fallback comes before `String`, which would otherwise turn null into the word "null".
 */
export const lowerCase = (text: unknown): string => String(text ?? '').toLowerCase();

function getRenderPills(
  { ce_available, report_available }: StockOverviewBody,
  stock: OverviewStock,
): OverviewPill[] {
  // An index gets no pills, whatever the two flags say.
  if (lowerCase(stock.page_type) === 'index') return [];
  // The record type makes the compiler ask for an entry when a pill is added. The summary is
  // offered along with either of the others: an ETF with a report but no forecasts gets 'Summary'
  // and 'Stock Report'.
  const isOffered: Record<OverviewPill, boolean | undefined> = {
    Summary: ce_available || report_available,
    Forecaster: ce_available,
    'Stock Report': report_available,
  };
  return overviewPills.filter((pill) => isOffered[pill]);
}

/** Consecutive pages of a carousel; the last one holds what is left. */
export function formCarouselDataList<Item>(data: readonly Item[] | null = [], n = 3): Item[][] {
  // Empty entries go before the pages are counted, so they leave no gaps. The test is for
  // truthiness, so a 0 would go too.
  const items = (data ?? []).filter(Boolean);
  // Seven items in threes make Math.ceil(7 / 3) = 3 pages, cut at 0, 3 and 6; `slice` stops at the
  // end, so the last page holds one. No items give no pages. `n` must be above zero.
  return Array.from({ length: Math.ceil(items.length / n) }, (_, page) =>
    items.slice(page * n, (page + 1) * n),
  );
}

/** A reply without a stock is an error. */
export function mapStockOverviewData(body: StockOverviewBody): StockOverview {
  const { stockHeaders, stockData, SWOTData } = body;
  // The mapper of tables wants a list of rows, so the single row is wrapped. A missing row stays
  // undefined instead of becoming a list with nothing in it, and the call or the destructuring
  // then throws.
  const [record] = mapTableData<OverviewStock>(stockHeaders, stockData && [stockData]);
  // `asm` comes after the spread, so it wins over a column of the same name.
  const stock = { ...record, asm: body.asmData ?? {} };
  // Returns a list with one pair of key and points, or an empty list. `flatMap` removes that outer
  // list, which leaves the pairs for `Object.fromEntries` and no trace of the categories that were
  // not sent.
  const pointsOf = (key: SwotKey) => {
    const rows = SWOTData?.tableData?.[key];
    return rows ? [[key, mapHeadersData<SwotItem>(SWOTData?.tableHeaders, rows)]] : [];
  };
  // Parts copied without a fallback, such as `lastUpdated` and `forcasterData`, can still be null
  // or undefined, and their sections must allow for that. The others get an empty object, an empty
  // text or false where the reply has nothing.
  return {
    stock,
    datav2: body.datav2 ?? {},
    lastUpdated: body.lastUpdated,
    sectorIndustryData: body.sectorIndustryData,
    swot: Object.fromEntries(SWOT_KEYS.flatMap(pointsOf)),
    shareholding: mapShareholdingSummary(body.summaryData),
    shBarChartData: newestFirst(body.shBarChartData),
    fundamental: formCarouselDataList(body.fundamentalData),
    technical: formCarouselDataList(body.technicalData),
    buySell: body.buySellData ?? {},
    investmentChecklist: body.investmentChecklist,
    forcasterData: body.forcasterData,
    brokerSummaryData: body.brokerSummaryData,
    manualInsight: body.manualInsight,
    stockAboutData: body.corporateInfo,
    hasFundamentalPage: Boolean(body.hasFundamentalPage),
    advanceChartUrl: body.advanceChartUrl ?? '',
    forecasterurl: body.forecasterurl ?? '',
    forecasterWhatIsUrl: body.forecasterWhatIsUrl ?? '',
    pills: getRenderPills(body, stock),
  };
}
