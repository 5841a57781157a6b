/*
 * Hosts the tabs on futures and options: the dashboard is a component of its own, while each other
 * tab is one web page. For those, `drawTab` asks `getUrl` for an address, which `getPage` begins
 * with the tab's path and the link's choices. The route's parameters feed both kinds of tab.
 */
import { connect } from 'react-redux';
import { WEBVIEW_BASE_URL } from '@/core/constants';
import { type CountryConfigProps, createCountryConfig } from '@/core/country';
import { addressAlong } from '@/core/pageAddress';
import {
  FNO_PARTICIPANTS_WISE_OI_URL,
  FUTURES_HEATMAP_URL,
  FUTURES_SCREENER_URL,
  OPTIONS_SCREENER_URL,
} from '@/core/request/endpoints';
import { mapSession, type SessionProps } from '@/core/session';
import {
  DASHBOARD,
  type FnOTab,
  FUTURES_HEATMAP,
  FUTURES_OPTIONS_PARTICIPANTS,
  FUTURES_SCREENERS,
  fnOTabScreen,
  OPTIONS_CHAINS,
} from '@/core/tabTables';
import type { TabRouteParams } from '@/core/types';
import { addQueryStringComponentToUrl, getServerWebviewUrl } from '@/core/utils';
import { FnOWebviewComponent, type HostedTabProps, TabHost } from '@/ui/host';
import { SearchButton } from '../SearchButton';
import type { MarketNavigation } from '../types';
import { FnODashboardScreen } from './FnODashboardScreen';

/** What a link may choose on the server's pages. */
export interface FnORouteParams extends TabRouteParams {
  filterType?: string;
  builtup?: string;
  field?: string;
  reqFilter?: string;
  expiryDateStr?: string;
  pageType?: string;
  /** The dashboard's pill: "futures" or "options". */
  mtype?: string;
}

interface Props extends SessionProps, CountryConfigProps {
  navigation: MarketNavigation;
  route: { params?: FnORouteParams };
}

/** The tabs that are one page each. */
type PageTab = Exclude<FnOTab, typeof DASHBOARD>;

/** The server's pages on futures and options. */
class FnOTabScreen extends TabHost<FnOTab, Props> {
  /**
   * Pairs the names on the left with the tabs; `as const` keeps the exact tab titles as types
   * instead of widening them.
   */
  protected override readonly namespaces = {
    'fno-dashboard': DASHBOARD,
    'options-screener': OPTIONS_CHAINS,
    'futures-heatmap': FUTURES_HEATMAP,
    'futures-screener': FUTURES_SCREENERS,
    'fno-participants-oi': FUTURES_OPTIONS_PARTICIPANTS,
  } as const;

  private endBlur?: () => void;

  override componentDidMount() {
    // Whoever comes back finds each tab as the route has it.
    this.endBlur = this.props.navigation.addListener('blur', () => {
      // Forgets all tabs at once, and does so on leaving, so the record is already empty when the
      // user returns.
      this.isApiCalled = {};
    });
  }

  override componentWillUnmount() {
    // The listener belongs to the navigation object, which can outlive this screen, so it has to
    // be taken off here.
    this.endBlur?.();
  }

  protected override getTabTable() {
    return fnOTabScreen;
  }

  protected override getTabOptions() {
    return { horizontalScroll: false };
  }

  private openSearch = () => this.props.navigation.push?.('FnOSearch');

  protected override getToolbar() {
    return {
      title: 'Futures and Options',
      drawerMenu: true,
      children: (
        <SearchButton accessibilityHint="Navigates to search screen" onPress={this.openSearch} />
      ),
    };
  }

  /** The page's path, and what the link chooses on it. */
  private getPage(title: PageTab): [path: string, ...choices: (string | undefined)[]] {
    const params = this.props.route.params ?? {};
    // These defaults step in only for undefined; an empty string from a link is passed on as it
    // is. `reqFilter` has no default and may stay undefined.
    const { filterType = 'oi-gainers', builtup = 'all', field = 'price', reqFilter } = params;
    // The order within each list matters, as the choices follow the path in that order: a heatmap
    // without parameters gets "all" and then "price".
    switch (title) {
      case OPTIONS_CHAINS:
        return [OPTIONS_SCREENER_URL, filterType];
      case FUTURES_HEATMAP:
        return [FUTURES_HEATMAP_URL, builtup, field];
      case FUTURES_SCREENERS:
        return [FUTURES_SCREENER_URL, filterType];
      case FUTURES_OPTIONS_PARTICIPANTS:
        return [FNO_PARTICIPANTS_WISE_OI_URL, reqFilter];
    }
  }

  private getUrl(title: PageTab): string {
    const { expiryDateStr, pageType } = this.props.route.params ?? {};
    const [path, ...choices] = this.getPage(title);
    const root = getServerWebviewUrl() + WEBVIEW_BASE_URL;
    // The expiry date and page type come after the tab's own choices, whichever tab it is.
    const url = addressAlong(root + path, ...choices, expiryDateStr, pageType);
    // The theme is a query parameter, so it is added once the path is complete.
    return this.props.isDarkMode ? addQueryStringComponentToUrl(url, 'theme=dark') : url;
  }

  /**
   * `ref` is split off because the dashboard takes none; only the web pages receive it.
   */
  protected override drawTab(title: FnOTab, { ref, ...page }: HostedTabProps) {
    const { navigation, route } = this.props;
    // Returning here also narrows `title` to a `PageTab`, the only kind that `getUrl` accepts.
    if (title === DASHBOARD) {
      return <FnODashboardScreen {...page} navigation={navigation} route={route} />;
    }
    // A tab that is not selected gets null for its address, so its page is first named when the
    // user turns to it.
    return (
      <FnOWebviewComponent
        ref={ref}
        url={page.isSelected ? this.getUrl(title) : null}
        navigation={navigation}
        toolbarStateHandler={page.toolbarStateHandler}
      />
    );
  }
}

export default createCountryConfig(connect(mapSession)(FnOTabScreen));
