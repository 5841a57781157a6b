import {
  DATA_DOWNLOAD_EXCEL_PORTFOLIO_URL,
  DATA_DOWNLOAD_EXCEL_SCREENER_URL,
  DATA_DOWNLOAD_EXCEL_URL,
  DATA_DOWNLOAD_EXCEL_WATCHLIST_URL,
  GET_STOCK_GROUP_AND_PARAMETER_LIST_PORTFOLIO_URL,
  GET_STOCK_GROUP_AND_PARAMETER_LIST_SCREENER_URL,
  GET_STOCK_GROUP_AND_PARAMETER_LIST_URL,
  GET_STOCK_GROUP_AND_PARAMETER_LIST_WATCHLIST_URL,
} from '@/core/request/endpoints';
import { type BaseURL, callService } from '@/core/request/service';
import type { FailureCallback, FetchErrorHandler, Token } from '@/core/request/types';
import type { Id, ServerRecord, StockGroupOption } from '@/core/types';
import type { StockGroupCatalog, WantedUniverse } from '../types';

// What is downloaded, as the route's `key` names it.
export const SCREENER_DATADOWNLOAD_URL = 'SCREENER_DATADOWNLOAD_URL';
export const PORTFOLIO_DATADOWNLOAD_URL = 'PORTFOLIO_DATADOWNLOAD_URL';
export const WATCHLIST_DATADOWNLOAD_URL = 'WATCHLIST_DATADOWNLOAD_URL';

interface Paths {
  options: string;
  file: string;
}

const ANY_STOCKS: Paths = {
  options: GET_STOCK_GROUP_AND_PARAMETER_LIST_URL,
  file: DATA_DOWNLOAD_EXCEL_URL,
};

const PATHS: Record<string, Paths | undefined> = {
  [SCREENER_DATADOWNLOAD_URL]: {
    options: GET_STOCK_GROUP_AND_PARAMETER_LIST_SCREENER_URL,
    file: DATA_DOWNLOAD_EXCEL_SCREENER_URL,
  },
  [PORTFOLIO_DATADOWNLOAD_URL]: {
    options: GET_STOCK_GROUP_AND_PARAMETER_LIST_PORTFOLIO_URL,
    file: DATA_DOWNLOAD_EXCEL_PORTFOLIO_URL,
  },
  [WATCHLIST_DATADOWNLOAD_URL]: {
    options: GET_STOCK_GROUP_AND_PARAMETER_LIST_WATCHLIST_URL,
    file: DATA_DOWNLOAD_EXCEL_WATCHLIST_URL,
  },
};

export const pathsOf = (key = ''): Paths => PATHS[key] ?? ANY_STOCKS;

/** The parameters of the route "DataDownloader". */
export interface DataDownloaderParams {
  /** The screener whose results are downloaded. */
  screenerId?: Id;
  /** Chosen when the screen opens. */
  defaultStockGroup?: WantedUniverse;
  /** The universe is fixed. */
  noStockGroupOptions?: boolean;
  /** Most universes and most parameter lists that may be chosen. */
  stockGroupLimit?: number;
  parameterLimit?: number;
  key?: string;
  toolbarTitle?: string;
}

interface OptionGroup {
  label: string;
  list?: StockGroupOption[];
}

/** Groups by key, and their order. */
export interface OptionGroupSet extends ServerRecord {
  order?: string[];
}

export interface DataDownloaderOptions {
  stock_group_option?: OptionGroupSet;
  parameter_option?: OptionGroupSet;
}

export const groupOf = (set: OptionGroupSet | undefined, key: string): OptionGroup | undefined =>
  set?.[key] as OptionGroup | undefined;

/** The groups as the picker takes them, by their labels. */
export function toCatalog(set: OptionGroupSet | undefined): StockGroupCatalog {
  const groups = (set?.order ?? []).flatMap((key) => groupOf(set, key) ?? []);
  return {
    stockGroupOptions: Object.fromEntries(
      groups.map(({ label, list = [] }) => [
        label,
        list.map((entry) => ({ ...entry, groupUrl: entry.value, id: entry.value })),
      ]),
    ),
    stockGroupOrder: groups.map(({ label }) => label),
  };
}

interface OptionsRequest {
  baseURL: BaseURL;
  appToken: Token;
  token: Token;
  /** Appended to the address, with its question mark. */
  query?: string;
  key?: string;
  ref?: FetchErrorHandler | null;
  cb?: (options: DataDownloaderOptions) => void;
  onFailure?: FailureCallback;
}

/** The universes and parameter lists that can be chosen for a download. */
export function getStockGroupAndParameterListApi(request: OptionsRequest): void {
  const { baseURL, appToken, token, query = '', key, ref, cb, onFailure } = request;
  callService<DataDownloaderOptions>({
    baseURL,
    appToken,
    userToken: token,
    path: pathsOf(key).options + query,
    event: 'url',
    handler: ref,
    onSuccess: ({ body }) => cb?.({ ...body }),
    onFailure,
  });
}
