import type { CountryConfigProps } from '@/core/country';
import type { Id, RouteOpener } from '@/core/types';
import type { HostedTabProps } from '@/ui/host';

/** What opens an investor's page. Without an id the server finds him by name. */
export interface SuperstarInfoParams {
  superstarId?: Id;
  /** The title until the server names the investor. */
  superstarName?: string;
  /** The name to look for; whenever there is one, it counts in place of the id. */
  superstarString?: string;
  namespace?: string;
  /** Leaves the holdings out, despite its name. */
  showOnlyPortfolio?: boolean;
  holdingId?: Id;
  ownerId?: Id;
  categoryName?: string;
  countryCode?: string;
}

export type SuperstarNavigation = RouteOpener & {
  goBack: () => void;
  openDrawer?: () => void;
  addListener: (event: 'focus' | 'blur', listener: () => void) => () => void;
};

/** What each tab of an investor's page gets. */
export interface SuperstarTabProps extends CountryConfigProps, Omit<HostedTabProps, 'ref'> {
  navigation: SuperstarNavigation;
  route: { params?: SuperstarInfoParams };
  updateToolbarTitle: (investor: { name: string }) => void;
}

/** Outside India the holdings of an investor are known by his number only, not by his name. */
export const canAskForHoldings = (
  { superstarId, ownerId }: SuperstarInfoParams,
  countryCode: string,
): boolean => countryCode.toLowerCase() === 'ind' || Number(superstarId) > 0 || Boolean(ownerId);

/** Who is meant: the name, if there is one, else the id. */
export const investorOf = ({ superstarString, superstarId }: SuperstarInfoParams = {}) =>
  superstarString ? { searchString: superstarString } : { superstarId: superstarId || -1 };
