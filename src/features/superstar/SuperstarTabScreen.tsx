import { createRef } from 'react';
import { connect } from 'react-redux';
import { ToolbarStates } from '@/core/constants';
import { type CountryConfigProps, createCountryConfig } from '@/core/country';
import { whileSameAsker } from '@/core/load';
import { getSuperstarAlerts } from '@/core/services/superstar';
import { mapSession, type SessionProps } from '@/core/session';
import { superstarTabScreen } from '@/core/tabTables';
import { icons, wp } from '@/core/theme';
import type { SuperstarSegment, TabRouteParams } from '@/core/types';
import { type HostedTabProps, TabHost } from '@/ui/host';
import type { ScreenHost } from '@/ui/host/types';
import { type FloatingMenuAction, ImageButton } from '@/ui/widgets';
import IndividualScreen from './IndividualScreen';
import { SuperstarAlert, type SuperstarAlertHandle } from './SuperstarAlert';
import type { SuperstarInfoParams, SuperstarNavigation } from './types';

interface Props extends SessionProps, CountryConfigProps {
  navigation: SuperstarNavigation;
  route: { params?: TabRouteParams };
}

interface State {
  activeAlert: string;
  baseRef?: ScreenHost;
}

/** The best-known investors, by kind. */
class SuperstarTabScreen extends TabHost<Props, State> {
  override state: State = { activeAlert: '' };
  private readonly alerts = createRef<SuperstarAlertHandle>();
  private endFocus?: () => void;

  protected override readonly namespaces = {
    individual: 'Individual',
    institutional: 'Institutional',
    fii: 'FII',
  };

  override componentDidMount() {
    this.checkSuperstarAlerts();
    this.endFocus = this.props.navigation.addListener('focus', () => {
      this.refreshScreen();
      this.checkSuperstarAlerts();
    });
  }

  override componentWillUnmount() {
    this.endFocus?.();
  }

  private checkSuperstarAlerts() {
    const { baseURL, appToken, userState } = this.props;
    if (userState.isGuestUser) return;
    const take = whileSameAsker((activeAlert?: string) => {
      if (activeAlert !== undefined) this.setState({ activeAlert });
    });
    getSuperstarAlerts(baseURL, appToken, userState.token, take);
  }

  protected override getTabTable() {
    return superstarTabScreen;
  }

  protected override getTabOptions() {
    return { horizontalScroll: false, analyticsParams: noInvestor };
  }

  protected override getActions(): FloatingMenuAction[] {
    const icon = this.state.activeAlert ? icons.alertAdded : icons.alertAdd;
    return [{ name: '+Alert', icon, value: 'alert' }];
  }

  protected override handleActionPress({ value }: FloatingMenuAction) {
    if (value === 'alert') this.showAlertsDialog();
  }

  private showAlertsDialog = () => {
    if (this.props.userState.isGuestUser) this.state.baseRef?.showLogin?.();
    else this.alerts.current?.open();
  };

  private openSearch = () => this.props.navigation.navigate?.('SuperstarSearch');

  private gotoSuperstar = (investor: SuperstarInfoParams) =>
    this.props.navigation.navigate?.('SuperstarInfo', investor);

  protected override getToolbar() {
    return {
      title: 'Superstars',
      drawerMenu: true,
      toolbarState: ToolbarStates.WITH_SHORT_TITLE,
      children: (
        <>
          <ImageButton
            source={this.state.activeAlert ? icons.alertAdded : icons.alertAdd}
            mainContainer={{ marginRight: wp(4.27) }}
            accessibilityLabel="Set Alert"
            accessibilityHint="Opens bottom sheet to set superstar alerts"
            onPress={this.showAlertsDialog}
          />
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

  protected override drawTab(title: string, page: HostedTabProps) {
    return (
      <IndividualScreen
        {...page}
        segment={title.toLowerCase() as SuperstarSegment}
        gotoSuperstar={this.gotoSuperstar}
      />
    );
  }

  protected override drawSheets() {
    const { countryConfig, navigation } = this.props;
    return (
      <SuperstarAlert
        ref={this.alerts}
        countryConfig={countryConfig}
        navigation={navigation}
        baseRef={this.state.baseRef}
      />
    );
  }
}

const noInvestor = () => ({ superstarId: '', superstarName: '' });

export default createCountryConfig(connect(mapSession)(SuperstarTabScreen));
