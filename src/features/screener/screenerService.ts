import { POST_METHOD } from '@/core/constants';
import type { Change } from '@/core/load';
import { byNameOrLabel, mapHeadersData } from '@/core/mapping';
import { addressBelow } from '@/core/pageAddress';
import {
  ADD_SCREENER_BOOKMARK_URL,
  BOOKMARKED_SCREENER_URL,
  DELETE_CUSTOM_SCREENER,
  DELETE_SCREENER_BOOKMARK_URL,
  GET_ACTIVE_SCREENER_ALERTS_URL,
  MODIFY_SCREENER_ALERTS_URL,
  MY_SCREENERS_URL,
  SCREENER_BOOKMARK_STATUS_URL,
  SCREENERS_BY_TAG_URL_V2,
  SCREENERS_CATEGORY_LIST,
} from '@/core/request/endpoints';
import { service } from '@/core/request/service';
import type { Id, StockCardRow, TableCell, TableColumn, TableRow } from '@/core/types';
import type {
  ScreenerAlertRecord,
  ScreenerAlertSettings,
  ScreenerCategory,
  ScreenerInfo,
  ScreenerResultsBody,
  ScreenerResultsPage,
} from './types';

/** What a change says of itself; what becomes of it is said by who makes it. */
type ChangeRequest = Omit<Change<unknown>, 'onDone'>;

// Lists

export interface ScreenerListBody {
  data?: ScreenerInfo[];
  isNextPage?: boolean;
  thisPageNumber?: number;
  /** Lists of a category only. */
  categoryTitle?: string;
  categoryDesc?: string;
}

/** One page of a list; no fields at all after a failure. */
type ListResult = [page: ScreenerListBody];

const noPage = (): ListResult => [{}];

export const getMyScreeners = service<
  [pageNumber: number, perPageCount: number, colorTheme: string],
  ScreenerListBody,
  ListResult
>({
  path: MY_SCREENERS_URL,
  method: POST_METHOD,
  fields: (pageNumber, perPageCount, colorTheme) => ({ perPageCount, pageNumber, colorTheme }),
  result: ({ body }) => [body],
  failure: noPage,
});

export const getBookmarkedScreeners = service<
  [colorTheme: string | undefined, pageNumber: number | undefined],
  ScreenerListBody,
  ListResult
>({
  path: BOOKMARKED_SCREENER_URL,
  fields: (colorTheme, pageNumber) => ({
    ...(colorTheme && { colorTheme }),
    ...(pageNumber !== undefined && { pageNumber }),
  }),
  result: ({ body }) => [body],
  failure: noPage,
});

/** Without a search text it lists what the query data of a category name. */
export const getScreenersByTag = service<
  [
    searchString: string,
    queryData: object | undefined,
    pageNumber: number,
    perPageCount: number,
    colorTheme: string,
  ],
  ScreenerListBody,
  ListResult
>({
  path: SCREENERS_BY_TAG_URL_V2,
  fields: (searchString, queryData, pageNumber, perPageCount, colorTheme) => ({
    searchString,
    perPageCount,
    pageNumber,
    colorTheme,
    ...(!searchString && queryData),
  }),
  result: ({ body }) => [body],
  failure: noPage,
});

export const getScreenerCategoryList = service<
  [],
  { screener_listing?: ScreenerCategory[] },
  [categories: ScreenerCategory[], failed?: boolean]
>({
  path: SCREENERS_CATEGORY_LIST,
  result: ({ body }) => [body.screener_listing ?? []],
  failure: () => [[], true],
});

// Bookmarks

/** Undefined after a failure. */
export const getScreenerBookmarkStatus = service<
  [bookmarkId: Id],
  { tableHeaders?: TableColumn[]; tableData?: TableRow[] },
  [isBookmarked: boolean | undefined]
>({
  path: SCREENER_BOOKMARK_STATUS_URL,
  method: POST_METHOD,
  fields: (bookmarkId) => ({ bookmarkIds: [bookmarkId] }),
  result: ({ body }) => [
    Boolean(mapHeadersData(body.tableHeaders, body.tableData)[0]?.bookmarkStatus),
  ],
  failure: () => [undefined],
});

export const bookmarkChange = (action: 'add' | 'remove', bookmarkId: Id): ChangeRequest => ({
  path: action === 'add' ? ADD_SCREENER_BOOKMARK_URL : DELETE_SCREENER_BOOKMARK_URL,
  method: POST_METHOD,
  fields: { bookmarkId },
  target: `screener bookmark ${bookmarkId}`,
  subject: 'screenerBookmarks',
});

// Alerts

export interface AlertBody {
  alertHeaders?: TableColumn[];
  alertData?: TableRow;
}

export const toAlert = ({ alertHeaders, alertData }: AlertBody): ScreenerAlertRecord =>
  mapHeadersData<ScreenerAlertRecord>(alertHeaders, alertData?.length ? [alertData] : [])[0] ?? {};

interface AlertSettingsBody extends AlertBody {
  maxAllowedFreq?: string;
  allowedFreqList?: string[];
  allowedAlertCriteria?: string[];
  stockGroups?: ScreenerAlertSettings['stockGroups'];
  stockGroupsOrderList?: string[];
}

export const getScreenerAlerts = service<
  [screenerId: Id],
  AlertSettingsBody,
  [settings: ScreenerAlertSettings | undefined]
>({
  path: GET_ACTIVE_SCREENER_ALERTS_URL,
  method: POST_METHOD,
  fields: (screenerId) => ({ screenerId }),
  result: ({ body }) => [
    {
      alertsData: toAlert(body),
      maxAllowedFreq: body.maxAllowedFreq,
      allowedFreq: body.allowedFreqList,
      allowedAlertCriteria: body.allowedAlertCriteria,
      stockGroups: body.stockGroups,
      stockGroupOrderList: body.stockGroupsOrderList,
    },
  ],
  failure: () => [undefined],
});

/** The interval that ends an alert. */
export const DISABLE = 'Disable';

export interface AlertRequest {
  screenerId: Id;
  frequency: string;
  criteria: string;
  /** The path of its universe. */
  groupId: string;
}

export const alertTarget = (screenerId?: Id): string => `screener alert ${screenerId}`;

/** The reply holds the alert as it is set now, as an `AlertBody`. */
export function alertChange(alert: AlertRequest): ChangeRequest {
  const { screenerId, frequency, criteria, groupId } = alert;
  const { grouptype, groupname } = getCtypeAndGroupname(groupId);
  return {
    path: MODIFY_SCREENER_ALERTS_URL,
    method: POST_METHOD,
    fields: {
      screenerId,
      frequency: frequency === DISABLE ? '' : frequency,
      criteria,
      groupType: grouptype,
      groupName: groupname,
    },
    target: alertTarget(screenerId),
    subject: 'screenerAlerts',
  };
}

/**
 * A universe's path is its type, its name and its slug, each followed by a slash. Which of them the
 * server takes as the name depends on the type.
 */
export function getCtypeAndGroupname(groupUrl: string | null | undefined): {
  grouptype: string;
  groupname: string;
} {
  const parts = (groupUrl ?? '').split('/');
  const [grouptype] = parts;
  const slug = parts.at(-2) ?? '';
  const name = parts.at(-3) ?? '';
  if (grouptype === '' || grouptype === 'all') return { grouptype, groupname: grouptype };
  const goesBySlug =
    ['index', 'others', 'exchange'].includes(grouptype) ||
    (grouptype === 'user' && !groupUrl?.includes('-'));
  return { grouptype, groupname: goesBySlug ? slug : name };
}

// A screener of the user's own

export const screenerDeletion = (screenId: Id): ChangeRequest => ({
  path: addressBelow(DELETE_CUSTOM_SCREENER, screenId),
  method: POST_METHOD,
  // Its alert goes with it.
  subject: 'screenerAlerts',
});

// Results

/** The last column of a stock's identity and scores; the figures follow it. */
const LAST_IDENTITY_COLUMN = 'm_color';

/** Results for cards: each row's values by column, and the cells of its figures in order. */
export function mapScreenerData(body: ScreenerResultsBody): ScreenerResultsPage {
  const headers = body.tableHeaders ?? [];
  const keys = headers.map(byNameOrLabel);
  const firstFigure =
    headers.findIndex(({ unique_name }) => unique_name === LAST_IDENTITY_COLUMN) + 1;
  const stocks = (body.tableData ?? []).map((row): StockCardRow => {
    const obj: StockCardRow['obj'] = {};
    const array: TableCell[] = [];
    row?.forEach((value, at) => {
      obj[keys[at] ?? ''] = value;
      if (firstFigure > 0 && at >= firstFigure) array.push({ ...headers[at], value });
    });
    const stockMetaData = body.stocksMetaData?.[String(obj.stock_id)];
    if (stockMetaData) obj.stockMetaData = stockMetaData;
    return { obj, array };
  });
  return {
    stocks,
    screen: body.screen ?? {},
    isNextPage: body.isNextPage,
    order: body.order,
    sortBy: body.sortBy,
    description: body.description,
    title: body.title,
    pageNumber: body.thisPageNumber,
    pageCount: body.thisPageCount,
  };
}
