import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { CountryConfigProps } from '@/core/country';
import type { SessionProps } from '@/core/session';
import type { Id, RouteOpener, StockRouteParams } from '@/core/types';
import type { HostedTabProps } from '@/ui/host';

export type StockNavigation = RouteOpener &
  Pick<NavigationProp<ParamListBase>, 'goBack' | 'addListener'>;

/** The futures and options pages of one instrument, by kind. */
export type FnoWebviewUrls = Record<string, string | undefined>;

/** What names the page's stock: the page's title follows it. */
export interface TitledStock {
  get_full_name?: string | null;
  stockName?: string | null;
}

/** The stock page's own props, which all its tabs get too. */
export interface StockPageProps extends SessionProps, CountryConfigProps {
  navigation: StockNavigation;
  route: { params?: StockRouteParams };
  /** Whether all cards of the app are open. */
  expandAll: boolean;
}

/**
 * What the stock page hands each of its tabs. A tab draws nothing while it is not selected, and
 * loads when the page calls its load method: on its first selection, and again after a sign-in.
 */
export interface StockTabProps extends StockPageProps, Omit<HostedTabProps, 'ref'> {
  /** Empty when the route names none. */
  stockId: Id;
  stockCode: string;
  /** "equity", "index", "etf", "unlisted" or what else the opener called it, in lower case. */
  pageType: string;
  /** Set on an author's page. */
  userType?: string;
  updateToolbarTitle: (stock: TitledStock) => void;
  /** The F&O tab only. */
  webviewUrls?: FnoWebviewUrls;
}

/** What the overview tab gets besides: the ways to its neighbours, as far as the page has them. */
export interface StockOverviewTabProps extends StockTabProps {
  openFundamental?: () => void;
  openShareholding?: () => void;
  openTechnical?: () => void;
  openReports?: () => void;
  openAbout?: () => void;
}
