import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { CountryConfigProps } from '@/core/country';
import type { SessionProps } from '@/core/session';
import type { RouteOpener, TabRouteParams } from '@/core/types';
import type { HostedTabProps } from '@/ui/host';

export type AlertsNavigation = RouteOpener &
  Pick<NavigationProp<ParamListBase>, 'goBack' | 'addListener'>;

export interface AlertsRouteParams extends TabRouteParams {
  /** The pill of the investors' tab: "SUPERSTAR_KEY" or "DEALS_KEY". */
  subTabName?: string;
  /** The pill of the price targets: "manage" or "triggered". */
  activetab?: string;
  countryCode?: string;
}

export interface AlertsPageProps extends SessionProps, CountryConfigProps {
  navigation: AlertsNavigation;
  route: { params?: AlertsRouteParams };
}

/** What the server's alerts need, as a tab and as a screen of their own. */
export type AlphaAlertsProps = Pick<
  AlertsTabProps,
  'navigation' | 'route' | 'userState' | 'isSelected' | 'baseRef' | 'toolbarStateHandler'
>;

/** What each tab gets. It draws nothing while it is not selected. */
export interface AlertsTabProps extends AlertsPageProps, HostedTabProps {}
