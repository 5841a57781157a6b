import { POST_METHOD } from '@/core/constants';
import { byNameOrLabel, parseScreenData, toRecord } from '@/core/mapping';
import type { ResponseEnvelope, Token } from '@/core/request';
import {
  GET_MARKET_DATA_URL,
  GET_STOCK_BULK_BLOCK_DEALS_URL,
  GET_STOCK_INSIDER_TRADES_DEALS_URL,
  NEWS_BY_SOLVANTRA_URL,
  RAPID_RESULTS_URL,
  TRENDING_NEWS_URL,
} from '@/core/request/endpoints';
import { type BaseURL, callService, service } from '@/core/request/service';
import type {
  FiiDiiCard,
  IndexQuote,
  MarketCard,
  MarketCardRows,
  ServerRecord,
  StockIdentity,
  TableColumn,
  TableRow,
} from '@/core/types';

// Tables

interface TableBody {
  tableHeaders?: TableColumn[];
  tableData?: (TableRow | null)[];
}

/** The rows of a table reply by column, up to the first that cannot be read. */
export function mapStocksData<Row extends ServerRecord = ServerRecord>(
  body: TableBody | null | undefined,
): Row[] {
  const headers = body?.tableHeaders ?? [];
  const rows: ServerRecord[] = [];
  try {
    for (const row of body?.tableData ?? []) rows.push(toRecord(headers, row, byNameOrLabel));
  } catch {
    // The rows read so far are whole.
  }
  return rows as Row[];
}

// Market cards

interface ServerCard extends TableBody {
  cardName?: string;
  fullName?: string;
  groupName?: string;
  groupType?: string;
  screen: Parameters<typeof parseScreenData>[0];
}

interface MarketDataBody extends ServerRecord {
  groupNamesList?: string[];
  screenerCards?: Record<string, ServerCard[]>;
  niftySensexData?: IndexQuote[];
  fiiDiiCard?: ServerRecord & { insertAt?: number };
}

const USER_CARDS = 'userdata';
const LEADING_GROUPS = ['NIFTY500', 'BSE200', 'NIFTY50'];
const FII_DII_PLACE = 2;

function toMarketCard(card: ServerCard): MarketCard {
  const headers = card.tableHeaders ?? [];
  return {
    cardName: card.cardName,
    fullName: card.fullName,
    groupName: card.groupName,
    groupType: card.groupType,
    screen: parseScreenData(card.screen),
    columns: Object.fromEntries(headers.entries()),
    stocks: (card.tableData ?? []).map((row) => toRecord(headers, row, byNameOrLabel)),
  };
}

/** The card of a screener; where the server names none, the one in its place. */
const cardOf = (cards: MarketCard[], { screen }: MarketCard, place: number) =>
  screen.pk === undefined ? cards[place] : cards.find((card) => card.screen.pk === screen.pk);

/** One row per screener of the first group: its card of each group, the broad indices first. */
function orderDataForList(groups: [name: string, cards: MarketCard[]][]): MarketCardRows {
  const [, first] = groups[0] ?? ['', []];
  const place = ([name]: [string, MarketCard[]]) => {
    const at = LEADING_GROUPS.indexOf(name);
    return at < 0 ? LEADING_GROUPS.length : at;
  };
  const ordered = [...groups].sort((a, b) => place(a) - place(b));
  return {
    stockList: first.map((card, at) =>
      ordered.flatMap(([, cards]) => cardOf(cards, card, at) ?? []),
    ),
    pkList: first.map((card) => card.screen.pk),
  };
}

export function mapStocksCardList(body: MarketDataBody, kind: string): MarketCardRows {
  // The user's own cards may stand in the body itself.
  const isBare = kind === USER_CARDS && Object.keys(body.screenerCards ?? {}).length === 0;
  const cards = (isBare ? body : (body.screenerCards ?? {})) as Record<string, ServerCard[]>;
  const names = body.groupNamesList?.length
    ? body.groupNamesList
    : Object.keys(cards).filter((name) => name !== 'groupNamesList' && Array.isArray(cards[name]));
  const rows = orderDataForList(names.map((name) => [name, (cards[name] ?? []).map(toMarketCard)]));
  if (rows.stockList.length > 0) {
    const { insertAt = FII_DII_PLACE, ...card } = body.fiiDiiCard ?? {};
    const fiiDii: FiiDiiCard = { ...card, type: 'fiiDii' };
    rows.stockList.splice(insertAt, 0, [fiiDii]);
  }
  return rows;
}

/** Both fields are missing after a failure. */
export interface IndicesCards {
  indicesData?: MarketCardRows;
  niftySensexData?: IndexQuote[];
}

/** The cards of the markets tab: "userdata" for the user's own lists, else "indicesdata/v3". */
export function getStocksCardData(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  kind: typeof USER_CARDS,
  callback?: (cards: Partial<MarketCardRows>) => void,
): void;
export function getStocksCardData(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  kind: string,
  callback?: (cards: IndicesCards) => void,
): void;
export function getStocksCardData(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  kind: string,
  callback: (cards: Partial<MarketCardRows> & IndicesCards) => void = () => {},
): void {
  callService<MarketDataBody>({
    baseURL,
    appToken,
    userToken,
    path: `${GET_MARKET_DATA_URL}${kind}/`,
    method: POST_METHOD,
    onSuccess: ({ body }) => {
      const rows = mapStocksCardList(body, kind);
      const niftySensexData = body.niftySensexData ?? [];
      callback(kind === USER_CARDS ? rows : { indicesData: rows, niftySensexData });
    },
    onFailure: () => callback({}),
  });
}

// Deals

interface DealRow extends StockIdentity {
  d_color?: string;
  v_color?: string;
  m_color?: string;
}

export interface BulkDealRow extends DealRow {
  date?: string;
  client_name?: string;
  exchange?: string;
  get_deal_type_display?: string;
  /** "Buy" or "Sell". */
  get_action_display?: string;
  quantity?: number;
  price?: number;
  traded_percent?: number;
}

export interface InsiderTradeRow extends DealRow {
  report_date?: string;
  actor?: string;
  actor_category_text?: string;
  transaction_type_text?: string;
  get_sast_type_display?: string;
  mode?: string;
  holding_change?: number;
  holdingP_change?: number;
  average_price?: number;
  transaction_value?: number;
}

export const getMarketBulkDeals = service<[], TableBody, [deals: BulkDealRow[]]>({
  path: GET_STOCK_BULK_BLOCK_DEALS_URL,
  result: ({ body }) => [mapStocksData(body)],
  failure: () => [[]],
});

export const getMarketInsiderTradesDeals = service<[], TableBody, [trades: InsiderTradeRow[]]>({
  path: GET_STOCK_INSIDER_TRADES_DEALS_URL,
  method: POST_METHOD,
  result: ({ body }) => [mapStocksData(body)],
  failure: () => [[]],
});

// News feeds

/** The stamp that a feed's reply names, for the request of its next page. */
export type PagingStamp = string | number | null | undefined;

/** One page of a feed; no fields at all after a failure. */
export interface NewsFeedPage {
  news?: ServerRecord[];
  qsTime?: PagingStamp;
  currentPage?: number;
  isNextPage?: boolean;
  /** Trending news only: what to ask for next. */
  nextPage?: number;
  nextLevel?: number;
}

export interface NewsFeedBody {
  newsList?: ServerRecord[];
  qsTime?: PagingStamp;
  nextPage?: number;
  nextLevel?: number;
}

type NewsFeedResult = [page: NewsFeedPage, failed?: boolean];

export const toNewsFeedPage = ({ head, body }: ResponseEnvelope<NewsFeedBody>): NewsFeedPage => ({
  news: body.newsList,
  qsTime: body.qsTime,
  currentPage: head.thisPageNumber,
  isNextPage: head.isNextPage,
});

const noFeedPage = (): NewsFeedResult => [{}, true];

export const getTrendingNews = service<
  [pageNumber: number, level: number, qsTime: PagingStamp],
  NewsFeedBody,
  NewsFeedResult
>({
  path: TRENDING_NEWS_URL,
  fields: (pageNumber, level, qsTime) => ({ level, pageNumber, qsTime: qsTime || '' }),
  result: ({ head, body }) => [
    {
      news: body.newsList,
      qsTime: body.qsTime,
      nextPage: body.nextPage,
      nextLevel: body.nextLevel,
      isNextPage: head.isNextPage,
    },
  ],
  failure: noFeedPage,
});

const pagedFeed = (path: string) =>
  service<[pageNumber: number, qsTime: PagingStamp], NewsFeedBody, NewsFeedResult>({
    path,
    fields: (pageNumber, qsTime) => ({ pageNumber, qsTime: qsTime || '' }),
    result: (reply) => [toNewsFeedPage(reply)],
    failure: noFeedPage,
  });

export const getNewsBySolvantra = pagedFeed(NEWS_BY_SOLVANTRA_URL);
export const getRapidResults = pagedFeed(RAPID_RESULTS_URL);

/** The calls of one stock or, without one, of all; the path says which list. */
export const getEarningscalls = service<
  [path: string, stock: StockIdentity | null, pageNumber: number, qsTime: PagingStamp],
  NewsFeedBody,
  NewsFeedResult
>({
  path: (path) => path,
  method: POST_METHOD,
  fields: (_path, stock, pageNumber, qsTime) => ({
    pageNumber,
    qsTime: qsTime || '',
    stock_id: stock?.stock_id ?? '',
  }),
  result: (reply) => [toNewsFeedPage(reply)],
  failure: noFeedPage,
});
