// What the server says about one fund. Names are its own; any field may be missing.
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { Id, RouteOpener, StockTablePayload, TableColumn } from '@/core/types';
import type { HostedTabProps } from '@/ui/host';
import type { FundData } from './fundData';

/** "positive", "negative" or "neutral". */
export type ColorWord = string;

export type Figure = number | string | null;

export interface FundPeriod {
  high?: Figure;
  low?: Figure;
  /** Return in percent, from one year on per year. */
  abs?: Figure;
  abs_insight?: { insight?: string; color?: ColorWord };
  /** The fund's place in its category: 0 is the best, 100 the last. */
  category_rank_value?: Figure;
}

export interface FundDetails {
  pk?: Id;
  name?: string;
  full_legal_name?: string;
  FSCBI_RTACode?: string;
  isin?: string;
  category?: string;
  /** What similar funds are asked for with. */
  categoryParam?: string;
  category_description?: string;
  /** The fund house. */
  amcname?: string;
  currentPrice?: Figure;
  day_change?: Figure;
  day_changeP?: Figure;
  updated?: string;
  risk_str?: string;
  /** Stars, 1 to 5. */
  morning_star?: Figure;
  isDirect?: boolean;
  /** The same fund sold the other way, direct or through a distributor. */
  togglePlanpk?: Id;
  plans?: { pk?: Id; name?: string }[];
  /** Keys of `periods_dict`, from one month to the whole history. */
  periods?: string[];
  periods_dict?: Record<string, FundPeriod | undefined>;
}

export interface ChecklistSection {
  title?: string;
  insight?: string;
  insightcolor?: ColorWord;
  pos?: number;
  total?: number;
  /** Explains the section. */
  stinsight?: string;
  /** The checks stand under the section's own key. */
  details?: Record<string, { question?: string; color?: ColorWord }[] | undefined>;
}

export interface FundChecklist {
  /** 0 to 100. */
  posnum?: number;
  totalnum?: number;
  insight?: string;
  insightcolor?: ColorWord;
  items_dict?: Record<string, ChecklistSection>;
}

export interface FundManagerEntry {
  name?: string;
  /** Years. */
  tenure?: number | null;
  startDate?: string | null;
}

export interface SchemeInfo {
  [field: string]: unknown;
  minimumSip?: Figure;
  minInitialPurchase?: Figure;
  minAdditionalPurchase?: Figure;
  netExpenseRatio?: Figure;
  avgNetExpenseRatio?: number | null;
  fundCompany?: string;
  website?: string;
  inception?: string;
  ISIN?: string;
  manager?: FundManagerEntry[];
  aum?: Figure;
  benchmark?: string;
  /** HTML, or a zero that stands for none. */
  exitLoads?: Figure;
  schemeObjective?: Figure;
}

export interface RatioHeader {
  name?: string;
  unique_name?: string;
  des?: string;
}

export interface RatioValue {
  val?: Figure;
  color?: ColorWord;
  categoryAvg?: number | null;
}

/** Values by the `unique_name` of their headers, and a sentence on all of them. */
export interface RatioBlock {
  overallScoreInsight?: string;
  color?: ColorWord;
  [ratio: string]: RatioValue | string | undefined;
}

export interface SimilarFundEntry {
  id?: Id;
  name?: string;
  annualReturn?: Figure;
  unit?: string;
}

export interface FundOverviewBody {
  mfDetailsData?: FundDetails;
  mfChecklistData?: FundChecklist;
  schemeInfo?: SchemeInfo;
  schemeInfoHeaders?: TableColumn[];
  similarFund?: SimilarFundEntry[];
  analysisData?: { returnRatios?: RatioBlock; riskRatios?: RatioBlock };
  returnRatiosHeaders?: RatioHeader[];
  riskRatiosHeaders?: RatioHeader[];
}

/** `name` and its share of the fund in percent. */
export interface AllocationRow {
  name?: string;
  value?: Figure;
}

/** `stockHeaders` names the columns that identify a holding and are no figures of the card. */
export type HoldingsTable = StockTablePayload & { stockHeaders?: TableColumn[] };

export interface FundHoldingsData {
  holdingBySector?: AllocationRow[];
  holdingByMarketCap?: AllocationRow[];
  holdingByAssets?: AllocationRow[];
  holdingByCreditQuality?: AllocationRow[];
  equityHoldings?: HoldingsTable;
  debtHoldings?: HoldingsTable;
  otherHoldings?: HoldingsTable;
}

export interface AmcFund {
  [field: string]: unknown;
  displayname?: string;
  pk?: Id;
  ISIN?: string;
  morning_star?: Figure;
}

export interface AmcFundsData {
  /** The rows of each card. */
  amc_fund_headers?: TableColumn[];
  amc_funds_list?: AmcFund[];
}

export type FundNavigation = RouteOpener &
  Pick<NavigationProp<ParamListBase>, 'goBack' | 'isFocused'>;

/** What each tab of a fund's page gets. It is mounted only while it is selected. */
export interface FundTabProps extends Pick<HostedTabProps, 'baseRef' | 'toolbarStateHandler'> {
  data: FundOverviewBody;
  /** What the page has asked for, and asks for. */
  loaders: FundData;
  navigation: FundNavigation;
}
