import { setFirebaseAnalyticsEvent } from '@/core/analytics';
import { GET_METHOD, POST_METHOD } from '@/core/constants';
import { readFigures } from '@/core/mapping';
import { addressBelow } from '@/core/pageAddress';
import { type ResponseEnvelope, sendDirect, type Token } from '@/core/request';
import {
  ACTIVE_STOCK_ALERTS_URL,
  ADD_STOCK_ALERT_URL,
  DELETE_STOCK_ALERT_URL,
  GET_STOCK_PRICE_ALERT,
  SET_STOCK_PRICE_ALERT,
} from '@/core/request/endpoints';
import { type BaseURL, type RequestContent, service } from '@/core/request/service';
import type { Id } from '@/core/types';

export interface ActiveStockAlerts {
  price?: { Day?: Id; Week?: Id; Month?: Id };
  /** Multiples without the "x" that goes out with them. */
  volume?: { Week?: Id[]; Month?: Id[] };
  sma?: Id[];
  research_report?: boolean;
}

export interface PriceTargetAlert {
  risesAboveprice?: number;
  abovePriceToggleActive?: boolean;
  abovePercentage?: number;
  fallsBelowprice?: number;
  belowPriceToggleActive?: boolean;
  belowPercentage?: number;
  day_low?: number;
  day_high?: number;
  currentPrice?: number;
}

/** One row of the target prices: the price to save, and the action when it is switched off. */
export interface PriceTargetUpdate {
  risesAbove?: string;
  fallsBelow?: string;
  action?: 'resetmax' | 'resetmin';
  stockpk: Id;
}

export interface StockAlertSpec {
  alertType: 'price' | 'volume' | 'sma' | 'research_report';
  alertPeriod: string;
  threshold: string;
}

/** The code of the country where a stock is listed, which keeps its alerts. */
type Country = string | undefined;

/** Adds or deletes one alert. */
export const stockAlertChange = (
  country: Country,
  mode: 'add' | 'delete',
  stock_id: Id,
  { alertType, alertPeriod, threshold }: StockAlertSpec,
): RequestContent => ({
  path: mode === 'add' ? ADD_STOCK_ALERT_URL : DELETE_STOCK_ALERT_URL,
  method: POST_METHOD,
  fields: { stock_id, alertType, alertPeriod, threshold },
  event: 'fields',
  extra: { country },
});

export const getActiveStockAlerts = service<
  [country: Country, stockId: Id],
  ActiveStockAlerts | undefined,
  [alerts: ActiveStockAlerts]
>({
  path: ACTIVE_STOCK_ALERTS_URL,
  method: POST_METHOD,
  fields: (_country, stock_id) => ({ stock_id }),
  extra: (country) => ({ country }),
  result: ({ body }) => [body ?? {}],
  failure: () => [{}],
});

/** Some servers send the status as text. */
const isGood = (head: Partial<ResponseEnvelope['head']> | undefined): boolean =>
  String(head?.status) === '0';

const PRICES = [
  'risesAboveprice',
  'fallsBelowprice',
  'day_low',
  'day_high',
  'currentPrice',
] as const;

/** The target prices are read past the request layer's standard handling of replies. */
export function getPriceTargetAlerts(
  baseURL: BaseURL,
  appToken: Token,
  userToken: Token,
  country: Country,
  stockId: Id,
  callback: (alert: PriceTargetAlert, failed?: boolean) => void,
): void {
  if (!baseURL) return;
  const url = addressBelow(baseURL + GET_STOCK_PRICE_ALERT, stockId);
  setFirebaseAnalyticsEvent(url, {});
  sendDirect<PriceTargetAlert>(url, GET_METHOD, {}, appToken, userToken, { country })
    .then(({ reply }): Partial<ResponseEnvelope<PriceTargetAlert>> => reply ?? {})
    .catch((): Partial<ResponseEnvelope<PriceTargetAlert>> => ({}))
    .then(({ head, body }) =>
      isGood(head) ? callback(readFigures(body ?? {}, ...PRICES)) : callback({}, true),
    );
}

/** Saves one target price, or switches it off. */
export const priceTargetChange = (country: Country, update: PriceTargetUpdate): RequestContent => ({
  path: SET_STOCK_PRICE_ALERT,
  method: POST_METHOD,
  fields: { ...update },
  event: 'fields',
  extra: { country },
});
