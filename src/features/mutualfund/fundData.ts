import { useLayoutEffect } from 'react';
import { toNumber } from '@/core/format/numbers';
import { Loader } from '@/core/load';
import { addressBelow } from '@/core/pageAddress';
import {
  MF_CHART_API_URL,
  MF_DETAILS_API_URL,
  MF_HOLDINGS_API_URL,
  MF_MORE_FROM_AMC_API_URL,
  MF_SIMILAR_FUND,
} from '@/core/request/endpoints';
import type { FetchErrorHandler, ResponseEnvelope } from '@/core/request/types';
import type { Id, StockTablePayload } from '@/core/types';
import type { AmcFundsData, FundHoldingsData, FundOverviewBody } from './fundTypes';
import type { FundNavHistory } from './sipCalculation';

type Host = () => FetchErrorHandler | null | undefined;

export interface SimilarFundsQuestion {
  category: string;
  plan: 'Direct' | 'Regular';
}

/**
 * Without what the server does not know of a fund: it writes 0 there as well, which may come as text.
 * Rows stay as they are.
 */
function known<Value>(value: Value): Value {
  if (toNumber(value) === 0) return 0 as Value;
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
  const parts = Object.entries(value).filter(([, part]) => (part ?? undefined) !== undefined);
  return Object.fromEntries(parts.map(([key, part]) => [key, known(part)])) as Value;
}

/** A reply without anything in it is no answer. */
export function bodyOf<Body>({ body }: ResponseEnvelope<Body>): Body {
  if (!body) throw new Error('The reply is empty');
  return known(body);
}

const ofFund = <Body>(path: string, host: Host) =>
  new Loader<Id | undefined, Body>({
    request: ({ question: pk, server }) =>
      server<Body>({ path, fields: pk ? { pk: String(pk) } : undefined }, bodyOf),
    host,
  });

/**
 * Everything about the fund that a page shows. It belongs to the page, not to the tabs: these come
 * and go with each selection, and what they need is asked for once.
 */
export const makeFundData = (host: Host) => ({
  overview: ofFund<FundOverviewBody>(MF_DETAILS_API_URL, host),
  holdings: ofFund<FundHoldingsData>(MF_HOLDINGS_API_URL, host),
  amcFunds: ofFund<AmcFundsData>(MF_MORE_FROM_AMC_API_URL, host),
  /** The price of every day, for the chart and for all calculations. */
  history: new Loader<Id | undefined, FundNavHistory>({
    request: ({ question: pk, server }) =>
      server<FundNavHistory>({ path: addressBelow(MF_CHART_API_URL, pk) }, bodyOf),
    host,
  }),
  similarFunds: new Loader<SimilarFundsQuestion, StockTablePayload>({
    request: ({ question, server }) =>
      server<StockTablePayload>({ path: MF_SIMILAR_FUND, fields: { ...question } }, bodyOf),
    host,
  }),
});

export type FundData = ReturnType<typeof makeFundData>;

export function dropFundData(data: FundData): void {
  for (const loader of Object.values(data)) loader.drop();
}

/**
 * Asks for what a tab shows, unless it is there. What another fund had goes before the tab is drawn
 * with the new one. Without a question nothing is asked.
 */
export function useFundData<Question, Value>(
  loader: Loader<Question, Value>,
  question: Question | undefined,
): void {
  const key = JSON.stringify(question);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for the question
  useLayoutEffect(() => {
    if (JSON.stringify(loader.question) !== key) loader.clear();
    if (question !== undefined && loader.value === undefined) loader.load(question);
  }, [loader, key]);
}
