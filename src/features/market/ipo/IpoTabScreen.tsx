import { WEBVIEW_BASE_URL, WEBVIEW_SERVER_URL } from '@/core/constants';
import { addressAlong } from '@/core/pageAddress';
import {
  IPO_DASHBOARD_URL,
  IPO_RECENLTY_LISTED_URL,
  IPO_SCREENER_URL,
} from '@/core/request/endpoints';
import { icons } from '@/core/theme';
import type { TabItem, TabRouteParams } from '@/core/types';
import { type HostedTabProps, SVWebview, TabHost } from '@/ui/host';
import { SearchButton } from '../SearchButton';
import type { MarketNavigation } from '../types';

const DASHBOARD = 'Dashboard';
const BEST_AND_WORST = 'Best and Worst';
const RECENTLY_LISTED = 'Recently Listed';

type Title = typeof DASHBOARD | typeof BEST_AND_WORST | typeof RECENTLY_LISTED;

interface Props {
  navigation: MarketNavigation;
  route: { params?: TabRouteParams & { filter?: string } };
}

/** Companies on their way to the exchange, and those that have just arrived: pages of the maker's. */
export default class IpoTabScreen extends TabHost<Title, Props> {
  protected override readonly namespaces = {
    dashboard: DASHBOARD,
    screener: BEST_AND_WORST,
    recent_listed: RECENTLY_LISTED,
  } as const;

  protected override getTabTable(): TabItem<Title>[] {
    return [
      { name: DASHBOARD, icon: icons.floatingMenuOverview },
      { name: BEST_AND_WORST, icon: icons.floatingMenuFNO },
      { name: RECENTLY_LISTED, icon: icons.floatingMenuTechnicals },
    ];
  }

  protected override getTabOptions() {
    const { selectedTabTitle } = this;
    return {
      horizontalScroll: false,
      analyticsParams: () => ({
        screenName: this.getTabTitles().indexOf(selectedTabTitle),
        selectedTabTitle,
      }),
    };
  }

  openSearch = () => this.props.navigation.push?.('IpoSearch', {});

  protected override getToolbar() {
    return {
      title: 'IPO',
      drawerMenu: true,
      children: <SearchButton onPress={this.openSearch} />,
    };
  }

  private addressOf(title: Title): string {
    const root = WEBVIEW_SERVER_URL + WEBVIEW_BASE_URL;
    const filter = this.props.route.params?.filter;
    switch (title) {
      case DASHBOARD:
        return addressAlong(root + IPO_DASHBOARD_URL, filter);
      case BEST_AND_WORST:
        return addressAlong(root + IPO_SCREENER_URL, filter);
      case RECENTLY_LISTED:
        return root + IPO_RECENLTY_LISTED_URL;
    }
  }

  protected override drawTab(title: Title, { toolbarStateHandler }: HostedTabProps) {
    return (
      <SVWebview
        url={this.addressOf(title)}
        navigation={this.props.navigation}
        onScroll={toolbarStateHandler}
        alwaysEvaluateDeeplinking
      />
    );
  }
}
