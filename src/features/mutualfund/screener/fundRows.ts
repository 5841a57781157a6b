import { ListLoader, type Page, pageAfter } from '@/core/load';
import { MF_SCREENER_CATEGORIES_LIST_API_URL } from '@/core/request/endpoints';
import type { FetchErrorHandler } from '@/core/request/types';
import type { StockTablePayload, TableColumn, TableRow } from '@/core/types';
import type { FundFilters } from './filters';

export interface FundOrder {
  /** A column's key; none for the server's own choice. */
  orderBy?: string;
  order?: string;
}

export interface FundQuestion
  extends Pick<FundFilters, 'selectedSubcategory' | 'activeFundType'>,
    FundOrder {
  /** Which columns. */
  parameterName?: string;
}

/** The server goes on in the order that it chose for the first page. */
interface NextPage extends FundOrder {
  pageNumber: number;
  perPageCount: number;
}

interface FundTable extends FundOrder {
  tableHeaders?: TableColumn[];
}

export type FundPage = Page<TableRow, FundTable, NextPage>;
export type FundRows = ListLoader<FundQuestion, TableRow, FundTable, NextPage>;

const FIRST_PAGE: NextPage = { pageNumber: 0, perPageCount: 25 };

/** The first cell names the fund. */
function fundOf([cell]: TableRow): unknown {
  const { stock_id, pk } = (cell ?? {}) as Record<string, unknown>;
  return stock_id ?? pk;
}

export const makeFundRows = (host: () => FetchErrorHandler | undefined): FundRows => {
  const rows: FundRows = new ListLoader({
    request: ({ question, next, server }) => {
      const { pageNumber, perPageCount } = next ?? FIRST_PAGE;
      // A first page in place of another one, as after a pull, names a direction in any case.
      const isAnew = !next && rows.value !== undefined;
      const { orderBy = null, order = isAnew ? 'DESC' : null } = next ?? question;
      server<StockTablePayload & FundOrder>(
        {
          path: MF_SCREENER_CATEGORIES_LIST_API_URL,
          method: 'POST',
          fields: {
            subcategoriesList: question.selectedSubcategory,
            fundTypeList: question.activeFundType,
            parameterName: question.parameterName,
            perPageCount,
            pageNumber,
            orderBy,
            order,
          },
        },
        ({ head, body }) => {
          const applied = { orderBy: body.orderBy, order: body.order };
          return {
            rows: body.tableData ?? [],
            // Those of the first page hold for all.
            ...(next === undefined && { tableHeaders: body.tableHeaders }),
            ...applied,
            next: head.isNextPage
              ? {
                  ...applied,
                  pageNumber: pageAfter(pageNumber, { own: head.pageNumber }),
                  perPageCount: head.perPageCount ?? perPageCount,
                }
              : undefined,
          };
        },
      );
    },
    idOf: fundOf,
    host,
  });
  return rows;
};

/** The order that the table's mark tells: the one on its way, else that of the rows in view. */
export function shownOrder(rows: FundRows): FundOrder {
  const { question, value, running } = rows.getState();
  const isAsked = question?.orderBy && (running === 'load' || !value?.orderBy);
  return isAsked ? question : { orderBy: value?.orderBy, order: value?.order };
}
