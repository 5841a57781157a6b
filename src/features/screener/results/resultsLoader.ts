import { POST_METHOD } from '@/core/constants';
import { ListLoader, type Page, pageAfter } from '@/core/load';
import { SCREENER_STOCKS_URL, SCREENER_WATCHLIST_STOCKS_URL } from '@/core/request/endpoints';
import type { FetchErrorHandler } from '@/core/request/types';
import type { Id, StockCardRow, TableColumn, TableRow } from '@/core/types';
import { turnsUp } from '@/ui/widgets';
import { mapScreenerData } from '../screenerService';
import type { ScreenerInfo, ScreenerResultsBody } from '../types';

export interface Sorting {
  /** The `unique_name` of a column. */
  by: string;
  order: 'ASC' | 'DESC';
}

export interface ResultsQuestion {
  filterId: number;
  /** The screener's own order unless given. */
  sorting?: Sorting;
}

/** A stock for its card, and the same cells for the table. */
export interface ResultRow extends StockCardRow {
  cells: TableRow;
}

interface Results {
  columns: TableColumn[];
  screen: ScreenerInfo;
  sorting?: Sorting;
}

/** The next page goes on in the order of the one before, whoever has chosen that. */
interface NextPage {
  pageNumber: number;
  sorting?: Sorting;
}

export type ResultsLoader = ListLoader<ResultsQuestion, ResultRow, Results, NextPage>;

/** A universe that the screener runs on. */
export interface Universe {
  pk: Id;
  groupType?: string;
  groupName?: string;
  isMyScreener?: boolean;
}

interface ResultsOptions {
  getUniverse: () => Universe;
  host: () => FetchErrorHandler | null | undefined;
  onAnswer: (screen: ScreenerInfo) => void;
}

const PAGE_SIZE = 20;

const toPage = (body: ScreenerResultsBody, asked: number): Page<ResultRow, Results, NextPage> => {
  const { stocks, screen, isNextPage, pageNumber, sortBy, order } = mapScreenerData(body);
  const sorting: Sorting | undefined = sortBy
    ? { by: sortBy, order: order === 'DESC' ? 'DESC' : 'ASC' }
    : undefined;
  return {
    rows: stocks.map((stock, at) => ({ ...stock, cells: body.tableData?.[at] ?? [] })),
    columns: body.tableHeaders ?? [],
    screen,
    sorting,
    next: isNextPage ? { pageNumber: pageAfter(asked, { own: pageNumber }), sorting } : undefined,
  };
};

export const makeResultsLoader = ({ getUniverse, host, onAnswer }: ResultsOptions): ResultsLoader =>
  new ListLoader({
    host,
    idOf: ({ obj }) => obj.stock_id,
    isOfToday: true,
    onAnswer: ({ screen }) => onAnswer(screen),
    request: ({ question, next, session, handler, server, answer }) => {
      const { pk, groupType = '', groupName = '', isMyScreener } = getUniverse();
      const isOwn = groupType === 'user' || isMyScreener;
      if (isOwn && session.isGuestUser) {
        // Nobody's lists hold nothing, and nobody has made a screener.
        handler.showLogin?.();
        answer({ rows: [], columns: [], screen: {} });
        return;
      }
      const pageNumber = next?.pageNumber ?? 0;
      const { by = null, order = null } = next?.sorting ?? question.sorting ?? {};
      server<ScreenerResultsBody>(
        {
          path: isOwn ? SCREENER_WATCHLIST_STOCKS_URL : SCREENER_STOCKS_URL,
          method: POST_METHOD,
          fields: {
            screenpk: pk,
            groupType,
            groupName,
            perPageCount: PAGE_SIZE,
            pageNumber,
            filterListId: question.filterId || null,
            sortBy: by,
            order,
          },
        },
        ({ body }) => toPage(body, pageNumber),
      );
    },
  });

/** The order after a press on a pill or on the head of a column. */
export const nextSorting = (now: Sorting | undefined, by: string): Sorting => ({
  by,
  order: turnsUp(by, now?.by, now?.order === 'ASC') ? 'ASC' : 'DESC',
});
