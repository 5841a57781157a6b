// What analysts expect of a stock. Names and spellings are the server's.

/** One financial year. */
export interface ForcasterPeriod {
  qtr_end_date?: string;
  /** Its result has been reported. */
  is_past?: boolean;
  /** The newest of the reported ones. */
  is_current?: boolean;
  ACTUAL?: number | null;
  AVG?: number | null;
  HIGH?: number | null;
  LOW?: number | null;
}

export interface ForcasterInsightEntry {
  /** "POSITIVE", "NEGATIVE" or "NEUTRAL". */
  color?: string;
  st?: string;
}

export interface ForcasterInsight {
  ANNUAL?: {
    /** The last result beside the estimates. */
    performanceInsight?: ForcasterInsightEntry | null;
    /** The outlook. */
    forwardInsight?: ForcasterInsightEntry | null;
  } | null;
  /** Stands in for an entry without a text. */
  st?: string;
}

export interface ForcasterEstimate {
  params_name?: string;
  /** Earliest first. */
  ANNUAL?: ForcasterPeriod[] | null;
  INSIGHT?: ForcasterInsight | null;
}

interface AnalystCount {
  value?: number | string | null;
}

export interface ForcasterRecommendation {
  RECO_TEXT?: { value?: string | null } | null;
  AVG_RECO_TEXT?: string | null;
  NUMBER_OF_ANALYSTS?: number | null;
  STRONG_BUY?: AnalystCount | null;
  BUY?: AnalystCount | null;
  HOLD?: AnalystCount | null;
  SELL?: AnalystCount | null;
  STRONG_SELL?: AnalystCount | null;
  INSIGHT?: ForcasterInsight | null;
}

export interface ForcasterData {
  EPS?: ForcasterEstimate | null;
  /** The last one counts. */
  RECOMMENDATION?: ForcasterRecommendation[] | null;
  TARGET_PRICE?: ForcasterEstimate | null;
}

export type TargetPriceData = ForcasterEstimate & { currentPrice?: number | null };

export type ForcasterCard =
  | { forcasterType: 'EPS'; data: ForcasterEstimate }
  | { forcasterType: 'CONSENSUS_RECOMMENDATION'; data: ForcasterRecommendation }
  | { forcasterType: 'TARGET_PRICE'; data: TargetPriceData };
