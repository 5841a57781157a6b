/*
 * Draws the tabs of investors by kind on top of SuperstarHost, which takes its tab table, options,
 * toolbar and pages from the methods overridden here. Whenever the screen gains focus it refreshes
 * itself and loads the alerts again. A press on the search button or on an investor in a page ends
 * in a navigation call made by this class.
 */
import { connect } from 'react-redux';
import { ToolbarStates } from '@/core/constants';
import { createCountryConfig } from '@/core/country';
import { mapSession } from '@/core/session';
import { type SuperstarTab, superstarTabScreen } from '@/core/tabTables';
import { icons } from '@/core/theme';
import type { TabRouteParams } from '@/core/types';
import type { HostedTabProps } from '@/ui/host';
import { ImageButton } from '@/ui/widgets';
import IndividualScreen from './IndividualScreen';
import { SuperstarHost, type SuperstarHostProps } from './SuperstarHost';
import type { SuperstarInfoParams } from './types';

interface Props extends SuperstarHostProps {
  route: { params?: TabRouteParams };
}

/** The best-known investors, by kind. */
class SuperstarTabScreen extends SuperstarHost<SuperstarTab, Props> {
  private endRefresh?: () => void;

  protected override readonly namespaces = {
    individual: 'Individual',
    institutional: 'Institutional',
    fii: 'FII',
  } as const;

  override componentDidMount() {
    super.componentDidMount();
    // The call returns the function that removes the listener. It is kept so that unmounting can
    // end the subscription; otherwise a focus event could still refresh a screen that is gone.
    this.endRefresh = this.props.navigation.addListener('focus', () => {
      this.refreshScreen();
      this.activeAlert.load();
    });
  }

  override componentWillUnmount() {
    super.componentWillUnmount();
    this.endRefresh?.();
  }

  protected override getTabTable() {
    return superstarTabScreen;
  }

  protected override getTabOptions() {
    return { horizontalScroll: false, analyticsParams: noInvestor };
  }

  private openSearch = () => this.props.navigation.navigate?.('SuperstarSearch');

  /**
   * Held in a field, so that it stays bound to the instance and the pages receive the same
   * function at each draw.
   */
  private gotoSuperstar = (investor: SuperstarInfoParams) =>
    this.props.navigation.navigate?.('SuperstarInfo', investor);

  protected override getToolbar() {
    return {
      title: 'Superstars',
      drawerMenu: true,
      toolbarState: ToolbarStates.WITH_SHORT_TITLE,
      children: (
        <>
          {this.drawBell()}
          <ImageButton
            source={icons.search}
            accessibilityLabel="Search"
            accessibilityHint="Navigates to search Screen"
            onPress={this.openSearch}
          />
        </>
      ),
    };
  }

  protected override drawTab(title: SuperstarTab, page: HostedTabProps) {
    // The segment is the title in lower case: 'FII' becomes 'fii', the same spelling as the keys
    // of namespaces.
    return (
      <IndividualScreen
        {...page}
        segment={title.toLowerCase() as Lowercase<SuperstarTab>}
        gotoSuperstar={this.gotoSuperstar}
      />
    );
  }
}

const noInvestor = () => ({ superstarId: '', superstarName: '' });

export default createCountryConfig(connect(mapSession)(SuperstarTabScreen));
