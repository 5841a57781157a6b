/*
 * Fetches data about star investors from the server and turns its table-shaped replies into
 * records for the store or for a callback. loadSuperstar is a thunk: it asks for one segment, maps
 * the body according to that segment, dispatches the result and then calls its completion. Tables
 * come as headers plus rows, charts as rows whose first one names the columns, so both are mapped
 * by column name. Chart titles also depend on the country held in the store. The search, the alert
 * setting and the holdings in one stock bypass the store and answer through callbacks.
 */
import { GET_METHOD, POST_METHOD } from '@/core/constants';
import { country_config_map } from '@/core/country';
import { whileSameAsker } from '@/core/load/asker';
import { byLabel, toRecord } from '@/core/mapping';
import { addressBelow } from '@/core/pageAddress';
import {
  type FailureCallback,
  type FetchErrorHandler,
  fetcher,
  type RequestFields,
  type ResponseEnvelope,
  type Token,
} from '@/core/request';
import {
  GET_ACTIVE_SUPERSTAR_ALERTS_URL,
  GET_SUPERSTAR_LIST,
  HOLDING_LOOKUP_GLOBAL_URL,
  HOLDING_LOOKUP_URL,
  SET_SUPERSTAR_ALERTS,
} from '@/core/request/endpoints';
import { type BaseURL, service } from '@/core/request/service';
import type { AppThunk } from '@/core/store';
import { store } from '@/core/store';
import {
  CLEAR_SUPERSTAR,
  LOAD_ALL_SUPERSTAR,
  LOAD_SELECTED_SUPERSTAR,
  RESET_SUPERSTAR_STATE,
  type StoreAction,
} from '@/core/store/types';
import { newColors } from '@/core/theme';
import type {
  Id,
  ServerRecord,
  SuperstarChart,
  SuperstarRow,
  SuperstarSegment,
  TableColumn,
  TableRow,
} from '@/core/types';
import { mapStocksData } from './market';

type Rows = (TableRow | null)[];

/** A chart's points: the first row names the columns. */
type ChartTable = TableRow[];

interface SuperstarBody {
  tableHeaders?: TableColumn[];
  /** Groups of rows for all investors, plain rows for one kind. */
  tableData?: Rows | Record<string, Rows | undefined>;
  barChartData?: ChartTable;
  gainerLosersData?: ChartTable;
  sectorChartData?: ChartTable;
}

/**
 * Absent headers or rows count as empty, so a group the server leaves out gives an empty list.
 */
const toSuperstarRows = (headers: TableColumn[] = [], rows: Rows = []): SuperstarRow[] =>
  rows.map((row) => toRecord(headers, row, byLabel));

/**
 * Needs the grouped form of `tableData` and throws on plain rows or none, which happens before the
 * dispatch, so the store isn't overwritten with empty lists. `all` keeps the order individual,
 * institutional, FII and removes no duplicates.
 */
function mapSuperstarList({ tableHeaders, tableData }: SuperstarBody) {
  if (!tableData || Array.isArray(tableData)) throw new Error('The investor list has no groups');
  const group = (name: string) => toSuperstarRows(tableHeaders, tableData[name]);
  return {
    all: [...group('individualData'), ...group('institutionalData'), ...group('fiiData')],
    popular: group('popularData'),
  };
}

/**
 * The country's setting is read at each call, so a change of country shows in the next titles. An
 * empty setting also falls back to "quarter", so `word[0]` exists; "quarter" becomes "Quarter",
 * and the titles add "ly".
 */
function intervalWord(): string {
  const { app, userPreferences } = store.getState();
  const config = country_config_map({ ...app.firebase, countryCode: userPreferences.countryCode });
  const word = config?.SUPERSTAR_INTERVAL_TEXT || 'quarter';
  return word[0].toUpperCase() + word.slice(1);
}

/** The points of a chart, each field read from the column of that name. */
function chartPoints(
  [names, ...rows]: ChartTable,
  columns: Record<string, string>,
): ServerRecord[] {
  // Positions are looked up once for all rows. With names ['nsecode', 'curValue'] and columns {
  // value: 'curValue', name: 'nsecode' } the places are value 1 and name 0, so the row ['ABC', 5]
  // gives { value: 5, name: 'ABC' }. A missing column has position -1, which leaves its field
  // undefined.
  const places = Object.entries(columns).map(([field, column]) => [field, names.indexOf(column)]);
  return rows.map((row) =>
    Object.fromEntries(places.map(([field, at]) => [field, row[at as number]])),
  );
}

function mapSelectedSuperstarData(body: SuperstarBody) {
  const word = intervalWord();
  // `table` and `columns` only steer the mapping and are taken off before a chart is handed on.
  const definitions: (Omit<SuperstarChart, 'data'> & {
    table?: ChartTable;
    columns: Record<string, string>;
  })[] = [
    {
      id: '1',
      title: `Stocks With Highest ${word}ly Change(%)`,
      type: 'column',
      bottomLabel: '',
      legends: [{ color: newColors.ACCENT_BLUE, label: 'Top Holding Percentage' }],
      table: body.barChartData,
      columns: { value: 'curValue', name: 'nsecode', tooltipLabel: 'fullName' },
    },
    {
      id: '2',
      title: `Highest ${word}ly Net Worth Change(%)`,
      type: 'bar',
      bottomLabel: 'Change Percentage',
      legends: [
        { color: newColors.ACCENT_GREEN, label: 'Increase' },
        { color: newColors.ACCENT_BARBIE_PINK, label: 'Decrease' },
      ],
      table: body.gainerLosersData,
      columns: { value: 'value%', name: 'fullname' },
    },
    {
      id: '3',
      title: 'Preferred Sectors',
      type: 'pie',
      bottomLabel: '',
      legends: [],
      table: body.sectorChartData,
      columns: { Holding: 'curValue%', Type: 'sector' },
    },
  ];
  // A table needs a row beyond the names and at least one known column. Dropped charts leave a gap
  // in the ids: without `gainerLosersData` the list holds '1' and '3', so an id is not a position.
  const chartsData = definitions.flatMap(({ table, columns, ...chart }) =>
    // Without the names of its columns a chart would be empty.
    table && table.length > 1 && Object.values(columns).some((name) => table[0].includes(name))
      ? [{ ...chart, data: chartPoints(table, columns) }]
      : [],
  );
  // Grouped data gives an empty table here instead of an error, so the charts still get through.
  const rows = Array.isArray(body.tableData) ? body.tableData : [];
  return { tableData: toSuperstarRows(body.tableHeaders, rows), chartsData };
}

/**
 * Loads all investors for the search, or those of one tab with their charts. After a failure the
 * store keeps what it has, and `completion` gets the server's text, "failed" without any answer.
 */
export function loadSuperstar(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  segment: SuperstarSegment | 'all' = 'all',
  handler: FetchErrorHandler | null = null,
  completion: ((failure?: string) => void) | null = null,
): AppThunk {
  return (dispatch) => {
    // Without a base URL no request is sent, and `completion` runs at once, before the thunk
    // returns.
    if (!baseURL) {
      completion?.('failed');
      return;
    }
    fetcher<SuperstarBody>(
      `${baseURL}${GET_SUPERSTAR_LIST}?segment=${segment}`,
      GET_METHOD,
      null,
      handler,
      appToken,
      userToken,
      // Another country has other investors.
      whileSameAsker(({ body }) => {
        if (segment === 'all') {
          dispatch({ type: LOAD_ALL_SUPERSTAR, payload: mapSuperstarList(body) });
        } else {
          // One action type serves every tab, so the payload has to name the segment it belongs
          // to.
          const payload = { type: segment, ...mapSelectedSuperstarData(body) };
          dispatch({ type: LOAD_SELECTED_SUPERSTAR, payload });
        }
        // No argument means success. The failure path replaces an empty message, so a caller can
        // tell the two apart by testing the text.
        completion?.();
      }),
      (message) => completion?.(message || 'Please try again'),
    );
  };
}

export const clearSuperstar = (): StoreAction<'CLEAR_SUPERSTAR'> => ({ type: CLEAR_SUPERSTAR });

export const resetSuperstarState = (): StoreAction<'RESET_SUPERSTAR_STATE'> => ({
  type: RESET_SUPERSTAR_STATE,
});

export interface SuperstarSearchBody {
  searchData?: {
    label?: string;
    owner_id?: Id;
    superstarId?: Id;
    categoryName?: string;
    id?: Id;
  }[];
}

export function superstarSearch(
  url: string,
  method: string = GET_METHOD,
  fields: RequestFields | null,
  handler: FetchErrorHandler | null | undefined,
  appToken: Token,
  userToken: Token,
  onSuccess: (reply: ResponseEnvelope<SuperstarSearchBody>) => void,
  onFailure: FailureCallback,
  signal: AbortSignal | null = null,
): void {
  fetcher<SuperstarSearchBody>(
    url,
    method,
    fields,
    handler,
    appToken,
    userToken,
    onSuccess,
    onFailure,
    false,
    signal,
  );
}

/**
 * How often the user hears of what investors do: "daily", "weekly", "hourly", or "" for never.
 * Nothing after a failure.
 */
export const getSuperstarAlerts = service<
  [],
  { activeAlert?: string } | undefined,
  [activeAlert?: string]
>({
  path: GET_ACTIVE_SUPERSTAR_ALERTS_URL,
  event: 'none',
  // The list holds the callback's arguments: a missing body or field arrives as '', a failure as
  // undefined.
  result: ({ body }) => [body?.activeAlert ?? ''],
  failure: () => [],
});

export const setSuperstarAlerts = service<[alert: string], unknown, [message: string]>({
  path: SET_SUPERSTAR_ALERTS,
  method: POST_METHOD,
  fields: (alert) => ({ alert }),
  event: 'none',
  // An empty text can mean a failure or a success without a description.
  result: ({ head }) => [head.statusDescription ?? ''],
  failure: () => [''],
});

/** An investor's holdings in one stock, quarter by quarter. */
export const getSuperstarStockHolding = service<
  [superstarId: Id, stockId: Id],
  Parameters<typeof mapStocksData>[0],
  [holdings: ServerRecord[]]
>({
  path: HOLDING_LOOKUP_URL,
  fields: (superstarId, stockId) => ({ superstarId, stock_id: stockId }),
  result: ({ body }) => [mapStocksData(body)],
  // The outer list is the arguments, the inner one the holdings, so the callback gets an empty
  // list rather than undefined.
  failure: () => [[]],
});

/** The same outside India, asked on the web root in place of the API's base URL. */
export const getSuperstarStockHoldingGlobal = service<
  [holderId: Id, stockId: Id, category: string],
  ServerRecord,
  [reply: { holdings?: unknown } | never[]]
>({
  // The address takes the stock before the holder, the reverse of the parameters. Encoding keeps a
  // category such as "A & B" in one query value, as "A%20%26%20B".
  path: (holderId, stockId, category) =>
    `${addressBelow(`${HOLDING_LOOKUP_GLOBAL_URL}/`, stockId, holderId)}?query=${encodeURIComponent(category)}`,
  event: 'none',
  // The body is passed on unmapped, unlike the holdings of getSuperstarStockHolding.
  result: ({ body }) => [body],
  // An empty array has no `holdings`, so reading that field after a failure gives undefined.
  failure: () => [[]],
});
