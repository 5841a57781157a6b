import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { CountryConfigProps } from '@/core/country';
import type { SessionProps } from '@/core/session';
import type { RouteOpener, ServerRecord, TabRouteParams } from '@/core/types';
import type { HostedTabProps } from '@/ui/host';

export type MarketNavigation = RouteOpener &
  Pick<NavigationProp<ParamListBase>, 'goBack' | 'addListener'>;

/** The markets screen's own props, which all its tabs get too. */
export interface MarketPageProps extends SessionProps, CountryConfigProps {
  navigation: MarketNavigation;
  /** Several tabs read parameters of their own from it. */
  route: { params?: TabRouteParams & ServerRecord };
}

/** A tab draws nothing while it is not selected, and loads when the screen calls its load method. */
export interface MarketTabProps extends MarketPageProps, Omit<HostedTabProps, 'ref'> {}
