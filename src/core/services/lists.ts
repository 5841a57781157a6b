import { POST_METHOD } from '@/core/constants';
import type { ExtraOptions, Token } from '@/core/request';
import {
  ADD_PORTFOLIO_URL,
  CREATE_WATCHLIST_URL,
  GET_ACTIVE_WATCHLIST_URL,
  GET_ALL_WATCHLIST_WITH_COUNT_URL,
  GET_PORTFOLIO_LIST_URL,
  POP_FROM_WATCHLIST_URL,
  PORTFOLIO_ADD_HOLDING_URL,
  PORTFOLIO_HOLDINGS_SELLFIFO_FORM_URL,
  PUSH_TO_WATCHLIST_URL,
} from '@/core/request/endpoints';
import {
  type BaseURL,
  callService,
  listOf,
  type RequestContent,
  service,
} from '@/core/request/service';
import type { ActiveWatchlistMap, Id, PortfolioEntry, WatchlistEntry } from '@/core/types';
import { toActiveWatchlist } from './user';

// A list function's callback gets `failed` after a failure: its empty list then means nothing.

// Portfolios

export const getPortfolioListApi = service<
  [],
  { portfolioList?: PortfolioEntry[] },
  [portfolios: PortfolioEntry[], failed?: boolean]
>({
  path: GET_PORTFOLIO_LIST_URL,
  result: ({ body }) => [listOf(body.portfolioList)],
  failure: () => [[], true],
});

export interface PortfolioCreatedPayload {
  portfolioId: number;
  portfolioName: string;
}

/** After a failure the second value is the server's message. */
export const addNewPortfolio = service<
  [
    name: string,
    description: string,
    autoAdjustBonus: boolean | null,
    requestOptions: ExtraOptions | undefined,
  ],
  PortfolioCreatedPayload,
  [created: true, portfolio: PortfolioCreatedPayload] | [created: false, message: string]
>({
  path: ADD_PORTFOLIO_URL,
  method: POST_METHOD,
  fields: (name, description, autoAdjustBonus) => ({ name, description, autoAdjustBonus }),
  extra: (_name, _description, _autoAdjustBonus, requestOptions) => requestOptions,
  result: ({ body }) => [true, body],
  failure: (message) => [false, message],
});

export interface HoldingAddedPayload {
  msg?: string;
}

/** The reply holds a `HoldingAddedPayload`, if anything. */
export const purchaseChange = (
  portfolioId: Id,
  stockId: Id,
  transactionDate: string,
  quantity: string,
  price: string,
): RequestContent => ({
  path: PORTFOLIO_ADD_HOLDING_URL,
  method: POST_METHOD,
  fields: { portfolioId, stock_id: stockId, transactionDate, qty: quantity, price, notes: '' },
  event: 'fields',
});

export interface SellFifoFormData {
  /** The portfolios that hold the stock, with the quantity to sell from. */
  sellFIFOData: [portfolioId: number, portfolioName: string, quantity: number][];
}

export function getSellFifoFormData(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  stockId: Id,
  callback: (form: SellFifoFormData) => void = () => {},
  onFailure: (message: string) => void = () => {},
): void {
  callService<SellFifoFormData>({
    baseURL,
    appToken,
    userToken,
    path: PORTFOLIO_HOLDINGS_SELLFIFO_FORM_URL,
    method: POST_METHOD,
    fields: { stock_id: stockId },
    onSuccess: ({ body }) => callback(body),
    onFailure: (message) => onFailure(message),
  });
}

// Watchlists

/** All watchlists, and the ids of those that hold the stock. */
export const getWatchlistApi = service<
  [stockId: Id | null | undefined],
  { watchlists?: WatchlistEntry[]; activeInWatchlist?: number[] },
  [watchlists: WatchlistEntry[], activeInWatchlist: number[], failed?: boolean]
>({
  path: GET_ALL_WATCHLIST_WITH_COUNT_URL,
  method: POST_METHOD,
  fields: (stockId) => ({ stock_id: stockId ?? undefined }),
  result: ({ body }) => [listOf(body.watchlists), listOf(body.activeInWatchlist)],
  failure: () => [[], [], true],
});

/** Adds the stock for the action "push" and removes it for any other. */
export const pushPopStockFromWatchlist = service<
  [watchlistId: Id, stockId: Id, action: string],
  unknown,
  [done: boolean, status: number | undefined, message: string | undefined]
>({
  path: (_watchlistId, _stockId, action) =>
    action === 'push' ? PUSH_TO_WATCHLIST_URL : POP_FROM_WATCHLIST_URL,
  method: POST_METHOD,
  fields: (watchlistId, stockId) => ({ watchlistId, stock_id: stockId }),
  result: ({ head }) => [true, 0, head.statusDescription],
  failure: (message, status) => [false, status, message],
});

/** The id of the new watchlist, or -1. */
export const createNewWatchlist = service<
  [title: string, description: string],
  { watchlistId: number },
  [watchlistId: number, message: string | undefined, status: number | undefined]
>({
  path: CREATE_WATCHLIST_URL,
  method: POST_METHOD,
  fields: (watchlistTitle, watchlistDesc) => ({ watchlistTitle, watchlistDesc }),
  result: ({ head, body }) => [body.watchlistId, head.statusDescription, 0],
  failure: (message, status) => [-1, message, status],
});

/** Which stocks are in some watchlist. */
export const getWatchlistActiveStock = service<
  [],
  { stock_id_List?: Id[] },
  [activeWatchlist: ActiveWatchlistMap, failed?: boolean]
>({
  path: GET_ACTIVE_WATCHLIST_URL,
  result: ({ body }) => [toActiveWatchlist(body.stock_id_List)],
  failure: () => [{}, true],
});
