import { mapArrToObj } from '@/core/mapping';
import type { StockCardRow, StockTablePayload } from '@/core/types';

/** A table's rows as cards take them. The columns named as hidden identify a row and are no cells. */
export const toCardRows = (
  { tableHeaders, tableData, stocksMetaData }: StockTablePayload,
  hidden: readonly string[] = [],
): StockCardRow[] =>
  mapArrToObj({ tableHeader: tableHeaders, tableData, stocksMetaData }).map(
    ({ arrToObj, fullObj }) => ({
      obj: arrToObj,
      array: Object.keys(fullObj)
        .filter((key) => !hidden.includes(key))
        .map((key) => fullObj[key]),
    }),
  );
