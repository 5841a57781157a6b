import { setFirebaseAnalyticsEvent } from '@/core/analytics';
import { GET_METHOD, POST_METHOD } from '@/core/constants';
import { mapHeadersData } from '@/core/mapping';
import { addressBelow } from '@/core/pageAddress';
import type { ExtraOptions, FailureCallback, FetchErrorHandler, Token } from '@/core/request';
import {
  BROKER_NEWSFEED_URL,
  CANDLESTICK_DESCRIPTION_URL,
  CORPORATE_ANNOUNCEMENTS_NEWSFEED_URL,
  FINUSER_NEWSFEED_URL,
  GET_STOCK_BULK_BLOCK_DEALS_URL,
  GET_STOCK_INSIDER_TRADES_DEALS_URL,
  RESEARCH_REPORTS_BY_STOCK_URL,
  SEARCH_ALL_API_URL,
  SEARCH_API_URL,
  SEARCH_API_URL_V2,
  STOCK_ADD_EDIT_NOTES,
  STOCK_ADD_EDIT_PARAMETER,
  STOCK_CORP_ACTIONS_URL,
  STOCK_FUNDAMENTAL_URL,
  STOCK_GET_NOTES,
  STOCK_HOLDING_HISTORY_URL,
  STOCK_MY_METRICS_URL_V2,
  STOCK_NEWSFEED_URL,
  STOCK_OHLC_CHART_URL,
  STOCK_SEARCH_ALL_PARAMETER,
  STOCK_SHAREHOLDING_URL,
  STOCK_TECHNICAL_ANALYSIS_V2_URL,
} from '@/core/request/endpoints';
import { type BaseURL, callService, type RequestContent, service } from '@/core/request/service';
import type { PagingStamp } from '@/core/services/market';
import type { Id, ServerRecord, StockSearchResult, TableColumn, TableRow } from '@/core/types';
import {
  type FundamentalBody,
  mapFundamentalData,
  type StockFundamentalData,
} from './fundamentals/fundamentalData';
import {
  type GlobalShareholdingBody,
  type HoldingHistoryRow,
  mapCorporateActionData,
  mapStockChartData,
  mapStockReportData,
  mapStockShareholdingData,
  mapStockShareholdingDataGlobal,
  mapStockTechnicalData,
  mapTableData,
  type StockDealsBody,
  type StockDealsData,
  type StockNewsPage,
  type StockPriceChartBody,
  type StockPriceChartData,
  type StockReportsBody,
  type StockReportsPage,
  type StockShareholdingBody,
  type StockShareholdingData,
  type StockTechnicalBody,
  type StockTechnicalData,
} from './stockMappers';

export { mapStockShareholdingData, mapStockShareholdingDataGlobal };

/** Requests about a stock go to the server of the stock's country, whatever the user's own is. */
const OF_STOCK: ExtraOptions = { useStockCountry: true };

/** What a callback gets after a failure: a record without any field. */
const noData = (): [Record<string, never>] => [{}];

// Search

interface SearchBody {
  searchData?: StockSearchResult[];
  mfHeaders?: TableColumn[];
  mfData?: (TableRow | null)[];
}

/** "mf" finds funds, "all" finds both. */
export type SearchType = 'stock' | 'mf' | 'all';

type SearchTypeChoice = SearchType | '' | null | undefined;

const toSearchResults = (body: SearchBody, searchType: SearchType): StockSearchResult[] => [
  ...(searchType === 'mf' ? [] : (body.searchData ?? [])),
  ...(searchType === 'stock' ? [] : mapHeadersData(body.mfHeaders, body.mfData)),
];

export function searchStockByTerm(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  term: string,
  searchType: SearchTypeChoice,
  callback: (results: StockSearchResult[], failed?: boolean) => void = () => {},
  allCountries = false,
  signal?: AbortSignal,
): void {
  const type = searchType || 'stock';
  callService<SearchBody>({
    baseURL,
    appToken,
    userToken,
    signal,
    path: type === 'mf' ? SEARCH_API_URL : SEARCH_ALL_API_URL,
    method: POST_METHOD,
    fields: { searchType: type, term, all_country_results: allCountries },
    onSuccess: ({ body }) => callback(toSearchResults(body, type)),
    onFailure: () => callback([], true),
  });
}

/** The search of sheets that pick a stock. */
export const searchStockByTermV2 = service<
  [term: string, searchType: SearchTypeChoice],
  SearchBody,
  [results: StockSearchResult[]]
>({
  path: SEARCH_API_URL_V2,
  method: POST_METHOD,
  fields: (term, searchType) => ({ searchType: searchType || 'stock', term }),
  result: ({ body }) => [body.searchData ?? []],
  failure: () => [[]],
});

// Events and deals

/**
 * The one request about a stock that belongs to the user's own country, wherever the stock is listed.
 * After a failure the callback gets the server's message, or "failed".
 */
export const getCorporateActions = service<
  [stockId: Id],
  ServerRecord,
  [actions: ServerRecord | string]
>({
  path: STOCK_CORP_ACTIONS_URL,
  fields: (stockId) => ({ stock_id: stockId }),
  event: 'none',
  result: ({ body }) => [body],
  failure: (message) => [message],
});

/** Insider trades for "sast", bulk and block deals for anything else. */
export const getStockDeals = service<
  [stockId: Id, dealType: string],
  StockDealsBody,
  [deals: Partial<StockDealsData>]
>({
  path: (_stockId, dealType) =>
    dealType === 'sast' ? GET_STOCK_INSIDER_TRADES_DEALS_URL : GET_STOCK_BULK_BLOCK_DEALS_URL,
  fields: (stockId) => ({ stock_id: stockId }),
  extra: OF_STOCK,
  result: ({ body }) => [mapCorporateActionData(body)],
  failure: noData,
});

// The user's own metrics and notes

export const METRICS_TABS = {
  MY_METRICS_TAB: 'MY_METRICS_TAB',
  EDIT_METRICS_TAB: 'EDIT_METRICS_TAB',
  MY_NOTES_SCREEN: 'MY_NOTES_SCREEN',
} as const;
export type MetricsTab = keyof typeof METRICS_TABS;

const metricsPaths: Record<MetricsTab, string> = {
  MY_METRICS_TAB: STOCK_MY_METRICS_URL_V2,
  EDIT_METRICS_TAB: STOCK_SEARCH_ALL_PARAMETER,
  MY_NOTES_SCREEN: STOCK_GET_NOTES,
};

/** The reply's body and, for the metrics, how many of them the user may choose. */
export function getMetricsParamData(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  stockId: Id,
  tab: MetricsTab,
  callback: (body: ServerRecord, limit?: number | null) => void = () => {},
  handler?: FetchErrorHandler | null,
  onFailure?: FailureCallback,
  stockCountry?: string,
): void {
  const isForAnyStock = tab === METRICS_TABS.EDIT_METRICS_TAB;
  const fields = { stock_id: stockId };
  const path = metricsPaths[tab];
  // The event tells the stock, also where the request doesn't.
  if (baseURL) setFirebaseAnalyticsEvent(baseURL + path, fields);
  callService<ServerRecord | null>({
    event: 'none',
    baseURL,
    appToken,
    userToken,
    path,
    method: isForAnyStock ? GET_METHOD : POST_METHOD,
    fields: isForAnyStock ? undefined : fields,
    handler,
    extra: OF_STOCK,
    stockCountry,
    onSuccess: (reply) => {
      const body = reply.body ?? {};
      if (tab === METRICS_TABS.MY_METRICS_TAB) {
        callback(body, (body.max_add_param_limit as number | undefined) || null);
      } else {
        callback(body);
      }
    },
    onFailure,
  });
}

export const noteChange = (stock_id: Id, add_notes: string): RequestContent => ({
  path: STOCK_ADD_EDIT_NOTES,
  method: POST_METHOD,
  fields: { field: 'note', stock_id, data: { add_notes } },
  event: 'fields',
  extra: OF_STOCK,
});

export const metricsChange = (list: ServerRecord): RequestContent => ({
  path: STOCK_ADD_EDIT_PARAMETER,
  method: POST_METHOD,
  fields: list,
  event: 'fields',
  extra: OF_STOCK,
});

// News and reports

export interface StockNewsRequest {
  baseURL: BaseURL;
  appToken: Token;
  token: Token;
  stockCountry?: string;
  /** The author's id for an author's feed. */
  stockId?: Id;
  pageNumber: number;
  pageCount: number;
  /** "News", "Reports", or anything else for announcements. */
  type: string;
  qsTime?: PagingStamp;
  /** "index" for the news of an index, which `stockCode` names. */
  pageType?: string;
  stockCode?: string;
  authorId?: Id;
}

function newsPath({ type, authorId }: StockNewsRequest): string {
  if (type === 'News') return authorId ? FINUSER_NEWSFEED_URL : STOCK_NEWSFEED_URL;
  return type === 'Reports' ? BROKER_NEWSFEED_URL : CORPORATE_ANNOUNCEMENTS_NEWSFEED_URL;
}

interface NewsBody {
  newsList?: ServerRecord[];
  qsTime?: PagingStamp;
}

export function getStockNews(
  request: StockNewsRequest,
  callback: (page: StockNewsPage, failed?: boolean) => void = () => {},
): void {
  const { baseURL, appToken, token, stockId, pageNumber, pageCount, qsTime } = request;
  callService<NewsBody>({
    baseURL,
    appToken,
    userToken: token,
    stockCountry: request.stockCountry,
    path: newsPath(request),
    fields: {
      stock_id: stockId ?? '',
      perPageCount: pageCount,
      pageNumber,
      qsTime: qsTime || Date.now(),
      ...(request.pageType === 'index' && {
        stockGroupType: 'index',
        stockGroupId: request.stockCode ?? '',
      }),
    },
    extra: OF_STOCK,
    onSuccess: ({ head, body }) =>
      callback({
        news: body.newsList,
        qsTime: body.qsTime,
        isNextPage: head.isNextPage,
        pageNumber: head.thisPageNumber,
      }),
    onFailure: () => callback({}, true),
  });
}

export const getStockReports = service<
  [stockId: Id, pageNumber: number, perPageCount: number],
  StockReportsBody,
  [page: Partial<StockReportsPage>]
>({
  path: RESEARCH_REPORTS_BY_STOCK_URL,
  fields: (stockId, pageNumber, perPageCount) => ({
    stock_id: String(stockId),
    pageNumber,
    perPageCount,
  }),
  extra: OF_STOCK,
  result: ({ body }) => [mapStockReportData(body)],
  failure: noData,
});

// Technicals and prices

const DAILY = 24;

export const getStockTechnical = service<
  [stockId: Id, frequency: Id | null | undefined],
  StockTechnicalBody,
  [technicals: Partial<StockTechnicalData>]
>({
  path: (stockId, frequency) =>
    addressBelow(STOCK_TECHNICAL_ANALYSIS_V2_URL, stockId, frequency || DAILY),
  event: 'url',
  extra: OF_STOCK,
  result: ({ body }) => [mapStockTechnicalData(body)],
  failure: noData,
});

export const getStockChartData = service<
  [stockId: Id],
  StockPriceChartBody,
  [chart: Partial<StockPriceChartData>]
>({
  path: STOCK_OHLC_CHART_URL,
  fields: (stockId) => ({ stock_id: stockId }),
  extra: OF_STOCK,
  result: ({ body }) => [mapStockChartData(body)],
  failure: noData,
});

/** What a candlestick pattern means. After a failure the callback is not called. */
export function getTechnicalCandlestickInfo(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  descriptorId: Id | null | undefined,
  describeName: string,
  callback: (description: ServerRecord) => void = () => {},
): void {
  callService<{ response: ServerRecord }>({
    baseURL,
    appToken,
    userToken,
    path: CANDLESTICK_DESCRIPTION_URL,
    fields: { descriptorId: descriptorId ?? '', describeName },
    extra: OF_STOCK,
    onSuccess: ({ body }) => callback(body.response),
  });
}

// Shareholding

/** In place of the figures, after a failure. */
const FAILED = -1;

export const getStockShareHolding = service<
  [stockId: Id, quarterString: string],
  StockShareholdingBody,
  [shareholding: StockShareholdingData | typeof FAILED]
>({
  path: STOCK_SHAREHOLDING_URL,
  fields: (stockId, quarterString) => ({ stock_id: stockId, quarterString }),
  extra: OF_STOCK,
  result: ({ body }) => [mapStockShareholdingData(body)],
  failure: () => [FAILED],
});

/** For countries that name a path of their own (`SHARE_HOLDING_URL`). */
export const getStockShareHoldingGlobal = service<
  [stockCode: string, path: string, monthString: string],
  GlobalShareholdingBody,
  [shareholding: StockShareholdingData | typeof FAILED]
>({
  path: (_stockCode, path) => path,
  fields: (stockCode, _path, monthString) => ({ stockCode, monthString }),
  extra: OF_STOCK,
  result: ({ body }) => [mapStockShareholdingDataGlobal(body)],
  failure: () => [FAILED],
});

/** A list, or a record without fields after a failure. */
export const getStockShareHoldingHistory = service<
  [holdingId: Id],
  { tableHeaders?: TableColumn[]; tableData?: TableRow[] },
  [history: HoldingHistoryRow[] | Record<string, never>]
>({
  path: STOCK_HOLDING_HISTORY_URL,
  method: POST_METHOD,
  fields: (holdingId) => ({ holdingId }),
  extra: OF_STOCK,
  result: ({ body }) => [mapTableData<HoldingHistoryRow>(body.tableHeaders, body.tableData)],
  failure: noData,
});

/** What a company has reported. */
export const getFundamentalData = service<
  [stockId: Id],
  FundamentalBody,
  [fundamentals: Partial<StockFundamentalData>]
>({
  path: STOCK_FUNDAMENTAL_URL,
  fields: (stockId) => ({ stock_id: stockId }),
  extra: OF_STOCK,
  result: ({ body }) => [mapFundamentalData(body)],
  failure: noData,
});
