import { WEBVIEW_BASE_URL } from '@/core/constants';
import { PORTFOLIO_REPORT_PDF_DOWNLOAD, PORTFOLIO_REPORT_WEBVIEW } from '@/core/request/endpoints';
import { buildUrlQueryString, getServerWebviewUrl } from '@/core/utils';
import type { HoldingsFilter } from '../holdings/holdingsData';

export type ReportQuery = Record<string, string | number | readonly (string | number)[]>;

/** The report's page, for the portfolios that a link may name. */
export function reportPageUrl(query?: ReportQuery): string {
  const page = getServerWebviewUrl() + WEBVIEW_BASE_URL + PORTFOLIO_REPORT_WEBVIEW;
  if (!query) return page;
  const fields = Object.entries(query).map(([name, value]) => [name, String(value)]);
  return `${page}?${buildUrlQueryString(Object.fromEntries(fields), encodeURIComponent)}`;
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** The same report as a document, for the portfolios that the page shows. */
export function reportPdfUrl(baseURL: string, pageUrl: string): string {
  const [, named = ''] = pageUrl.match(/[?&]portfolioIds=([^&#]*)/) ?? [];
  const ids = named ? decode(named).split(',') : ['all'];
  const portfolios = encodeURIComponent(JSON.stringify(ids));
  return `${baseURL}${PORTFOLIO_REPORT_PDF_DOWNLOAD}?portfolio_pks=${portfolios}`;
}

/** What the spreadsheet holds: one portfolio, or holdings of a kind from all of them. */
export function exportFields([key, label]: HoldingsFilter) {
  const isPortfolio = String(key).trim() !== '' && !Number.isNaN(Number(key));
  return {
    portfolioIds: JSON.stringify(isPortfolio ? [key] : []),
    instrumentList: JSON.stringify(isPortfolio ? [] : [label]),
  };
}
