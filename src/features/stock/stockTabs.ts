import { pageType as pageTypes } from '@/core/constants';
import {
  type StockTab,
  stockTabScreenDefault,
  stockTabScreenEtf,
  stockTabScreenIndex,
  stockTabScreenUnlisted,
  stockTabScreenUserType,
} from '@/core/tabTables';
import type { CountryScreenConfig, Id, StockRouteParams, TabItem } from '@/core/types';

/**
 * What decides about the tabs of a stock page: "index", "etf" or "unlisted"; all others are treated
 * as "equity".
 */
export function getPageKind(pageType: Id | null | undefined): string {
  if (!pageType) return 'equity';
  if (typeof pageType === 'string') return pageType.toLowerCase();
  if (pageType === pageTypes.PT_INDEX) return 'index';
  return pageType === pageTypes.PT_ETF ? 'etf' : 'equity';
}

/** Some countries have their own title for a tab. */
export type StockTitle = StockTab | 'Insider' | 'Ownership';

/** The tab that a link or another screen names. */
const tabNamespaceObj: Record<string, StockTitle | undefined> = {
  overview: 'Overview',
  documents: 'Documents',
  peers: 'Peers',
  fundamentals: 'Fundamentals',
  technicals: 'Technicals',
  shareholding: 'Shareholding',
  deals: 'Deals',
  reports: 'Reports',
  news: 'News',
  'corporate-actions': 'Corporate Actions',
  'my-metrics': 'My Metrics',
  'futures-options': 'F&O',
  constituents: 'Constituents',
  about: 'About',
  insider: 'Insider',
};

/** Tabs whose content is moved sideways itself. */
export const tabsWithoutSwipe: readonly StockTitle[] = [
  'Overview',
  'F&O',
  'Peers',
  'Technicals',
  'Shareholding',
  'Ownership',
  'Documents',
];

const FNO_KEY = 'FUTURES_AND_OPTIONS';

const tables: Record<string, TabItem<StockTitle>[] | undefined> = {
  index: stockTabScreenIndex,
  etf: stockTabScreenEtf,
  unlisted: stockTabScreenUnlisted,
};

function renamed(
  tab: TabItem<StockTitle>,
  countryConfig: CountryScreenConfig,
): TabItem<StockTitle> {
  if (tab.countryKey === 'DEALS' && countryConfig.STOCK_BULK_AND_BLOCK_DEALS === false) {
    return { ...tab, name: 'Insider' };
  }
  if (tab.countryKey === 'SHAREHOLDING' && countryConfig.SHAREHOLDING_GLOBAL_CHANGES) {
    return { ...tab, name: 'Ownership' };
  }
  return tab;
}

/** The tabs of a page. `hasFno`: the server has pages about the stock's derivatives. */
export function getStockTabs(
  kind: string,
  userType: string | undefined,
  countryConfig: CountryScreenConfig,
  hasFno: boolean,
): TabItem<StockTitle>[] {
  if (userType) return stockTabScreenUserType;
  const table = tables[kind] ?? stockTabScreenDefault.map((tab) => renamed(tab, countryConfig));
  return hasFno ? table : table.filter((tab) => tab.countryKey !== FNO_KEY);
}

/** Whether a page of this kind may have a tab about derivatives at all. */
export const mayHaveFno = (
  kind: string,
  userType: string | undefined,
  countryConfig: CountryScreenConfig,
): boolean =>
  Boolean(countryConfig.FUTURES_AND_OPTIONS) &&
  getStockTabs(kind, userType, countryConfig, true).some((tab) => tab.countryKey === FNO_KEY);

/** A link may call a tab by the name that it has on another country's pages. */
const otherTitles: { [Title in StockTitle]?: StockTitle } = {
  Shareholding: 'Ownership',
  Deals: 'Insider',
  Insider: 'Deals',
};

/** What the tab that a link names is called among these. */
export function getNamedTab(
  titles: readonly StockTitle[],
  namespace: string | null | undefined,
): StockTitle | undefined {
  const title = tabNamespaceObj[namespace ?? ''];
  return title && !titles.includes(title) ? (otherTitles[title] ?? title) : title;
}

/** The place of the tab to open with: the one that the route names, else the route's position. */
export function getOpeningTab(titles: readonly StockTitle[], params: StockRouteParams): number {
  const named = getNamedTab(titles, params.namespace || 'overview');
  const index = named ? titles.indexOf(named) : -1;
  if (index > 0) return index;
  const { tab } = params;
  return typeof tab === 'number' && titles[tab] ? tab : 0;
}
