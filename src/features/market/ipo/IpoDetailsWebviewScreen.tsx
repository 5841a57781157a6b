/*
 * Shows the web page of one IPO beneath a toolbar with a back button and a search button. The
 * route's key and slug complete the page's address, and scrolling the page updates the toolbar
 * through state inherited from the base class.
 */
import { WEBVIEW_BASE_URL, WEBVIEW_SERVER_URL } from '@/core/constants';
import { addressAlong } from '@/core/pageAddress';
import { IPO_DETAILS_URL } from '@/core/request/endpoints';
import type { Id } from '@/core/types';
import { BaseComponent, SVWebview } from '@/ui/host';
import { SVPureComponent, Toolbar } from '@/ui/widgets';
import { SearchButton } from '../SearchButton';
import type { MarketNavigation } from '../types';

interface Props {
  navigation: MarketNavigation;
  route: { params?: { pk?: Id; slugName?: string } };
}

/** The maker's page about one company's way to the exchange. */
export default class IpoDetailsWebviewScreen extends SVPureComponent<Props> {
  /**
   * An arrow function in a field keeps `this` and stays the same function between renders, so the
   * button gets no new prop each time.
   */
  openSearch = () => this.props.navigation.push?.('IpoSearch');

  override render() {
    const { navigation, route } = this.props;
    // A route without parameters gives undefined for both, and the address is still built.
    const { pk, slugName } = route.params ?? {};
    return (
      <BaseComponent navigation={navigation}>
        <Toolbar
          hideBottomBorder
          backButton
          title="IPO Details"
          navigation={navigation}
          toolbarState={this.state.toolbarState}
        >
          <SearchButton onPress={this.openSearch} />
        </Toolbar>
        <SVWebview
          url={addressAlong(WEBVIEW_SERVER_URL + WEBVIEW_BASE_URL + IPO_DETAILS_URL, pk, slugName)}
          navigation={navigation}
          onScroll={this.handleToolbarStateOnScroll}
          alwaysEvaluateDeeplinking
        />
      </BaseComponent>
    );
  }
}
