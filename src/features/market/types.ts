import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { CountryConfigProps } from '@/core/country';
import type { SessionProps } from '@/core/session';
import type { RouteOpener, TabRouteParams } from '@/core/types';
import type { DefaultStockGroup } from '@/features/screener';
import type { HostedTabProps } from '@/ui/host';

export type MarketNavigation = RouteOpener &
  Pick<NavigationProp<ParamListBase>, 'goBack' | 'addListener'>;

/** What links to the markets may say besides the tab; each tab reads its own. */
export interface MarketRouteParams extends TabRouteParams {
  /** Sectors: the period, and the view to open. */
  timePeriod?: string;
  ctype?: string;
  /** Earnings calls. */
  activepill?: string;
  /** Events calendar and data downloader. */
  defaultStockGroup?: DefaultStockGroup;
  stockGroupLimit?: number;
}

/** The markets screen's own props, which all its tabs get too. */
export interface MarketPageProps extends SessionProps, CountryConfigProps {
  navigation: MarketNavigation;
  route: { params?: MarketRouteParams };
}

/** A tab draws nothing while it is not selected, and loads when the screen calls its load method. */
export interface MarketTabProps extends MarketPageProps, Omit<HostedTabProps, 'ref'> {}
