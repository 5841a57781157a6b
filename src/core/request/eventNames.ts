import { slugify } from '@/core/slugify';
import * as endpoints from './endpoints';

// These log under the name of an older path, or under their own address.
const UNNAMED: string[] = [
  endpoints.SEARCH_ALL_API_URL,
  endpoints.SUPERSTAR_SEARCH,
  endpoints.HOLDING_LOOKUP_GLOBAL_URL,
  endpoints.STOCK_FUNDAMENTAL_WEBVIEW_URL,
  endpoints.GET_STOCK_INSIDER_TRADES_DEALS_URL,
  endpoints.STOCK_MY_METRICS_URL_V2,
  endpoints.GET_MY_ALERTS_URL,
  endpoints.WATCHLIST_STOCK_LIST_URL,
  endpoints.SECTORS_DASHBOARD_URL,
];

// Paths of earlier releases. They keep the event of a newer version under its old name.
const EARLIER_PATHS = [
  'dashboard/combined-user-stuffs/',
  'earnings-call/',
  'screeners/list/tags/',
  'stock/insider-trading-sast-stock/',
  'stock/technical-analysis/',
  'stock/getStockMetricParameterList/',
  'alert/my-alerts/',
  'portfolio/holdings/',
  'portfolio/summary/',
  'portfolio/analysis/',
  'portfolio/analyser/',
  'watchlist/display/',
  'watchlist/tabledata/',
  'ipo-upcoming-loader/',
  ...['day', 'week', 'month', 'qtr', 'half-yr', 'full-yr', 'three-yr', 'five-yr', 'ten-yr'].map(
    (period) => `market/sector-industry-index/dashboard/${period}/`,
  ),
];

/** "mutual-fund/getMFEoD/" reads "Mutual Fund Get Mf Eo D". */
function readableName(path: string): string {
  return path
    .replace(/([a-z0-9])([A-Z])/g, '$1 $2')
    .replace(/([A-Z])([A-Z][a-z])/g, '$1 $2')
    .split(/[\s/_-]+/)
    .filter(Boolean)
    .map((word) => word[0].toUpperCase() + word.slice(1).toLowerCase())
    .join(' ');
}

/** The readable name of each request path, under which analytics counts it. */
export const urlNameConstants: Readonly<Record<string, string>> = Object.fromEntries(
  [...Object.values(endpoints).filter((path) => !UNNAMED.includes(path)), ...EARLIER_PATHS].map(
    (path) => [path, readableName(path)],
  ),
);

const eventNames = new Map(
  Object.entries(urlNameConstants).map(([path, name]) => [slugify(path), slugify(name)]),
);

// Of two names that match at the same place the first one here wins: the shorter, which keeps a new
// version of a path under its old name. The form of a sale is an event of its own.
const SALE_FORM = slugify(endpoints.PORTFOLIO_HOLDINGS_SELLFIFO_FORM_URL);
const knownPaths = new RegExp(
  [...eventNames.keys()]
    .sort((a, b) => Number(b === SALE_FORM) - Number(a === SALE_FORM) || a.length - b.length)
    .join('|'),
);

/** The address without scheme, host and query. */
export function withoutHost(url: string): string {
  return url.replace(/[?#].*/s, '').replace(/^.*\/\/[^/]+/, '');
}

/** The analytics event of a request, named after its path whatever the host, country and query. */
export function eventNameOf(url: string): string {
  const slug = slugify(withoutHost(url)).replace(/^_+/, '');
  const known = slug.match(knownPaths);
  return (known && eventNames.get(known[0])) || slug;
}
