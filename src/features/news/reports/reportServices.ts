import { mapHeadersData } from '@/core/mapping';
import {
  REPORTS_BY_BROKER_URL,
  REPORTS_BY_TYPE_URL,
  RESEARCH_REPORT_BROKER_LIST_URL,
} from '@/core/request/endpoints';
import { service } from '@/core/request/service';
import type { StockIdentity, TableColumn, TableRow } from '@/core/types';

/** One broker's report on a stock, or on something without a price, such as a sector. */
export interface ResearchReport extends StockIdentity {
  /** "Equity" and "Unlisted" have a stock page. */
  page_type?: string;
  brokerName?: string | null;
  recoDate?: string | null;
  /** "Buy", "Sell", "Hold" or another word. */
  recoType?: string | number | null;
  recoPrice?: number | null;
  currentPrice?: number | null;
  targetPrice?: number | null;
  upsidePercent?: number | null;
  /** Shown in place of the percentage. */
  upsideText?: string | null;
  upsideColor?: string | null;
  /** In percent of the price on the day of the report. */
  changeSinceReco?: number | null;
  /** Against the broker's previous report on the stock. */
  recoUpgrade?: boolean | null;
  recoDowngrade?: boolean | null;
  priceUpgrade?: boolean | null;
  priceDowngrade?: boolean | null;
  pdfURL?: string | null;
  /** Read where there is no document. */
  externalHTMLURL?: string | null;
  reportTitle?: string | null;
  reportDescription?: string | null;
  d_color?: string;
  v_color?: string;
  m_color?: string;
}

/** A first row of headings, then the name of a stock and its number of reports. */
export type ChartRows = [name: string, count: string | number][];

/** By their titles, in order. */
export type ReportCharts = Record<string, ChartRows>;

export interface ResearchReportPage {
  reports: ResearchReport[];
  charts: ReportCharts;
  /** Counted from 0. */
  pageNumber?: number;
  isNextPage: boolean;
}

interface ReportsBody {
  tableHeaders?: TableColumn[];
  tableData?: (TableRow | null)[];
  chartData?: { mostBuys?: ChartRows; mostSells?: ChartRows; mostReports?: ChartRows } | null;
  pageNumber?: number;
  isNextPage?: boolean;
}

export function mapResearchReportData(body: ReportsBody): ResearchReportPage {
  const { mostBuys, mostSells, mostReports } = body.chartData ?? {};
  return {
    reports: mapHeadersData<ResearchReport>(body.tableHeaders, body.tableData),
    charts: {
      ...(mostBuys && { 'Most Buys': mostBuys }),
      ...(mostSells && { 'Most Sells': mostSells }),
      ...(mostReports && { 'Most Reports': mostReports }),
    },
    pageNumber: body.pageNumber,
    isNextPage: body.isNextPage ?? false,
  };
}

/** The type is named in lower case. */
export const getResearchReportsByType = service<
  [rtype: string, pageNumber: number, perPageCount: number],
  ReportsBody,
  [page: Pick<ResearchReportPage, 'reports' | 'charts'> & Partial<ResearchReportPage>]
>({
  path: REPORTS_BY_TYPE_URL,
  fields: (rtype, pageNumber, perPageCount) => ({ rtype, pageNumber, perPageCount }),
  result: ({ body }) => [mapResearchReportData(body)],
  failure: () => [{ reports: [], charts: {} }],
});

export const getResearchReportByBroker = service<
  [brokerName: string, pageNumber: number, perPageCount: number],
  ReportsBody,
  [page: Partial<ResearchReportPage>]
>({
  path: REPORTS_BY_BROKER_URL,
  fields: (brokerName, pageNumber, perPageCount) => ({ brokerName, pageNumber, perPageCount }),
  result: ({ body }) => [mapResearchReportData(body)],
  failure: () => [{}],
});

export const getBrokerSearchList = service<
  [],
  { brokerListData?: string[] },
  [brokers: string[] | undefined]
>({
  path: RESEARCH_REPORT_BROKER_LIST_URL,
  result: ({ body }) => [body.brokerListData],
  failure: () => [[]],
});
