import { Loader } from '@/core/load';
import type { StockSearchResult } from '@/core/types';
import { searchStockByTerm } from './stockService';

/** Finds the stocks of the user's country by a text. */
export const stockSearch = (onChange: () => void) =>
  new Loader<string, StockSearchResult[]>({
    request: ({ question, session, signal, answer, fail }) =>
      searchStockByTerm(
        session.baseURL,
        session.appToken,
        session.userToken,
        question,
        'stock',
        (stocks, failed) => (failed ? fail() : answer(stocks)),
        false,
        signal,
      ),
    onChange,
  });
