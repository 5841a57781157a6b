import { createRef, type ReactNode } from 'react';
import type { CountryConfigProps } from '@/core/country';
import { Loader } from '@/core/load';
import { getSuperstarAlerts } from '@/core/services/superstar';
import type { SessionProps } from '@/core/session';
import { icons, wp } from '@/core/theme';
import { TabHost } from '@/ui/host';
import { type FloatingMenuAction, ImageButton } from '@/ui/widgets';
import { SuperstarAlert, type SuperstarAlertHandle } from './SuperstarAlert';
import type { SuperstarNavigation } from './types';

export interface SuperstarHostProps extends SessionProps, CountryConfigProps {
  navigation: SuperstarNavigation;
}

/** A screen about investors. Its bell shows whether the user hears of what they do, and changes it. */
export abstract class SuperstarHost<
  Title extends string,
  Props extends SuperstarHostProps,
  State extends object = object,
> extends TabHost<Title, Props, State> {
  private readonly sheet = createRef<SuperstarAlertHandle>();
  protected readonly activeAlert = new Loader<void, string>({
    request: ({ session, answer, service }) => {
      if (session.isGuestUser) answer('');
      else service(getSuperstarAlerts, [], (frequency) => frequency ?? '');
    },
    onChange: () => this.forceUpdate(),
    subject: 'emailAlerts',
  });

  override componentDidMount() {
    this.activeAlert.load();
  }

  override componentWillUnmount() {
    this.activeAlert.drop();
  }

  private get alertState() {
    const isOn = Boolean(this.activeAlert.value);
    return { isOn, icon: isOn ? icons.alertAdded : icons.alertAdd };
  }

  private showAlertsDialog = () => {
    if (this.props.userState.isGuestUser) this.state.baseRef?.showLogin?.();
    else this.sheet.current?.open();
  };

  protected override getActions(): FloatingMenuAction[] {
    return [{ name: '+Alert', value: 'alert', ...this.alertState }];
  }

  protected override handleActionPress(action: FloatingMenuAction) {
    if (action.value === 'alert') this.showAlertsDialog();
    else super.handleActionPress(action);
  }

  protected drawBell(): ReactNode {
    const { isOn, icon } = this.alertState;
    return (
      <ImageButton
        source={icon}
        isOn={isOn}
        mainContainer={{ marginRight: wp(4.27) }}
        accessibilityLabel="Set Alert"
        accessibilityHint="Opens bottom sheet to set superstar alerts"
        onPress={this.showAlertsDialog}
      />
    );
  }

  protected override drawSheets() {
    const { countryConfig, navigation } = this.props;
    return (
      <SuperstarAlert
        ref={this.sheet}
        countryConfig={countryConfig}
        navigation={navigation}
        baseRef={this.state.baseRef}
      />
    );
  }
}
