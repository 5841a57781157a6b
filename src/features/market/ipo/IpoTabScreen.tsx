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

interface Props {
  navigation: MarketNavigation;
  route: { params?: TabRouteParams & { filter?: string } };
}

/** Companies on their way to the exchange, and those that have just arrived: pages of the maker's. */
export default class IpoTabScreen extends TabHost<Props> {
  protected override readonly namespaces = {
    dashboard: DASHBOARD,
    screener: BEST_AND_WORST,
    recent_listed: RECENTLY_LISTED,
  };

  protected override getTabTable(): TabItem[] {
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

  private addressOf(title: string): string {
    const root = WEBVIEW_SERVER_URL + WEBVIEW_BASE_URL;
    if (title === RECENTLY_LISTED) return root + IPO_RECENLTY_LISTED_URL;
    const page = title === BEST_AND_WORST ? IPO_SCREENER_URL : IPO_DASHBOARD_URL;
    return addressAlong(root + page, this.props.route.params?.filter);
  }

  protected override drawTab(title: string, { toolbarStateHandler }: HostedTabProps) {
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
