import {
  type DrawerContentComponentProps,
  getDrawerStatusFromState,
} from '@react-navigation/drawer';
import {
  type DrawerNavigationState,
  type ParamListBase,
  StackActions,
} from '@react-navigation/native';
import { PureComponent, type ReactNode } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import {
  EMAIL_REGEX,
  FORGOT_PASSWORD_URL,
  GENERATE_FORGOT_PASSWORD_OTP_URL,
  POST_METHOD,
} from '@/core/constants';
import { type CountryConfigProps, createCountryConfig } from '@/core/country';
import { filterTabs } from '@/core/mapping';
import { fetcher } from '@/core/request';
import { doLogoutApi } from '@/core/services/user';
import { mapSession, type SessionProps } from '@/core/session';
import { signOut } from '@/core/signOut';
import type { RootState } from '@/core/store';
import { showRatingModal } from '@/core/store/actions';
import {
  CHANGE_PASSWORD,
  type DrawerMenuEntry,
  type DrawerMenuOption,
  drawerMenuList,
  LOGOUT,
  RATE_US,
  SELECT_DEFAULT_COUNTRY,
} from '@/core/tabTables';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { getServerWebviewUrl } from '@/core/utils';
import { os } from '@/platform/device';
import { openExternally } from '@/platform/links';
import { BlinkingCircle } from '@/ui/widgets/BlinkingCircle';
import { HeaderCountryList } from '@/ui/widgets/HeaderCountryList';
import { LoadingView } from '@/ui/widgets/LoadingView';
import { SVRBSheet, type ToastHandle } from '@/ui/widgets/SVRBSheet';
import { SVScrollView } from '@/ui/widgets/SVScrollView';
import { Toast } from '@/ui/widgets/Toast';
import { Chevron } from './Chevron';

interface OwnProps extends Pick<DrawerContentComponentProps, 'navigation'> {
  /** Scrolls with the rows, below them. */
  children?: ReactNode;
}
type Props = OwnProps &
  CountryConfigProps &
  SessionProps & { iosStorePage?: string; showRatingModal: () => void };

interface State {
  /** The name of the open group; at most one is open. */
  selectedOption: string;
  refreshing: boolean;
  showCountries: boolean;
}

const TOAST_MS = 3000;

/** The rows of the side menu and what each of them does. */
class DrawerMenuListView extends PureComponent<Props, State> {
  override state: State = { selectedOption: '', refreshing: false, showCountries: false };
  private toastRef: ToastHandle = new SVRBSheet();

  private readonly menu: DrawerMenuEntry[] = filterTabs(
    drawerMenuList,
    this.props.countryConfig,
  ).map((row) =>
    row.options ? { ...row, options: filterTabs(row.options, this.props.countryConfig) } : row,
  );

  gotoScreen = (row: DrawerMenuEntry | DrawerMenuOption) => {
    // A second touch meets the menu on its way out; it would mail another code for a password.
    const drawer = this.props.navigation.getState() as DrawerNavigationState<ParamListBase>;
    if (getDrawerStatusFromState(drawer) === 'closed') return;
    const label = 'option' in row ? row.option : row.name;
    if (label === LOGOUT) this.doLogout();
    else if (label === RATE_US) this.rateApp();
    else if (label === CHANGE_PASSWORD) this.changePassword();
    else if (label === SELECT_DEFAULT_COUNTRY) this.showCountries();
    else if (row.action) this.openRoute(row.action, 'extras' in row ? row.extras : undefined);
  };

  selectDropdown = (name: string) =>
    this.setState(({ selectedOption }) => ({
      selectedOption: selectedOption === name ? '' : name,
    }));

  showCountries = () => this.setState(({ showCountries }) => ({ showCountries: !showCountries }));

  doLogout = () => {
    const { baseURL, appToken, userState } = this.props;
    if (this.state.refreshing) return;
    if (!baseURL) {
      this.toastRef.show('Please try again', TOAST_MS);
      return;
    }
    this.setState({ refreshing: true });
    doLogoutApi(baseURL, appToken, userState.token, (reply) => {
      this.setState({ refreshing: false });
      if (!reply) {
        this.toastRef.show('Please try again', TOAST_MS);
        return;
      }
      void signOut(userState.token);
      this.props.navigation.closeDrawer();
    });
  };

  private rateApp() {
    const { navigation, iosStorePage } = this.props;
    navigation.closeDrawer();
    if (os === 'android') this.props.showRatingModal();
    else if (iosStorePage) {
      void openExternally(`${iosStorePage}?action=write-review`).catch(() => undefined);
    }
  }

  private changePassword() {
    const { baseURL, appToken, userState, navigation } = this.props;
    const { email } = userState;
    let url = getServerWebviewUrl() + FORGOT_PASSWORD_URL;
    if (email && EMAIL_REGEX.test(email)) {
      url += `?email=${encodeURIComponent(email)}`;
      const path = GENERATE_FORGOT_PASSWORD_OTP_URL;
      if (baseURL) {
        fetcher(baseURL + path, POST_METHOD, { email }, null, appToken, userState.token);
      }
    }
    navigation.navigate('App', { screen: 'WebView', params: { url } });
    navigation.closeDrawer();
  }

  /**
   * A route that the user has already opened takes the place of the visible screen. The home screen
   * lies below all others, so the way there leads back.
   */
  private openRoute(action: string, extras?: object) {
    const { navigation } = this.props;
    try {
      const stack = navigation.getState().routes[0].state;
      if (stack?.routes.some(({ name }) => name === action)) {
        const open = action === 'Home' ? StackActions.popTo : StackActions.replace;
        navigation.dispatch({ ...open(action, extras), target: stack.key });
      } else {
        navigation.navigate('App', { screen: action, params: extras });
      }
      this.setState({ selectedOption: '' });
      navigation.closeDrawer();
    } catch {
      // The menu stays open on the screen that the user came from.
    }
  }

  private isShown(row: DrawerMenuEntry): boolean {
    const { isLoggedIn, isSuperUser } = this.props.userState;
    if (row.name === RATE_US) return isLoggedIn;
    return row.action !== 'DevOptions' || isSuperUser === true;
  }

  private renderRow(row: DrawerMenuEntry) {
    const isOpen = row.options !== undefined && this.state.selectedOption === row.name;
    return (
      <View key={row.name} style={isOpen && styles().openGroup}>
        <Pressable
          style={styles().row}
          onPress={() => (row.options ? this.selectDropdown(row.name) : this.gotoScreen(row))}
          accessibilityRole="button"
          accessibilityLabel={row.name}
          aria-expanded={row.options && isOpen}
        >
          <Image source={row.icon} style={styles().icon} resizeMode="contain" />
          <Text style={styles().label}>{row.name}</Text>
          {row.isNewFeature && <BlinkingCircle />}
          <View style={styles().gap} />
          {row.options && <Chevron direction={isOpen ? 'up' : 'down'} />}
        </Pressable>
        {isOpen && row.options?.map((option) => this.renderOption(option))}
      </View>
    );
  }

  private renderOption(option: DrawerMenuOption) {
    if (option.hideForNonLoggedin && !this.props.userState.isLoggedIn) return null;
    if (option.showIOSOnly && os !== 'ios') return null;
    return (
      <View key={option.option}>
        <Pressable
          style={styles().option}
          onPress={() => this.gotoScreen(option)}
          accessibilityRole="button"
        >
          <Text style={styles().optionLabel}>{option.option}</Text>
        </Pressable>
        {option.option === SELECT_DEFAULT_COUNTRY && this.state.showCountries && (
          <HeaderCountryList />
        )}
      </View>
    );
  }

  private setToast = (toast: ToastHandle | null) => {
    this.toastRef = toast ?? new SVRBSheet();
  };

  override render() {
    return (
      <View style={styles().menu}>
        <SVScrollView showsVerticalScrollIndicator={false}>
          {this.menu.filter((row) => this.isShown(row)).map((row) => this.renderRow(row))}
          {this.props.children}
        </SVScrollView>
        <Toast ref={this.setToast} position="bottom" />
        {this.state.refreshing && <LoadingView />}
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    menu: { flex: 1 },
    openGroup: { backgroundColor: newColors.ACCENT_BLUE_0 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: wp(3),
      paddingVertical: 13,
      paddingHorizontal: wp(4.27),
    },
    icon: { width: wp(6.4), height: wp(6.4) },
    label: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    gap: { flex: 1 },
    option: { paddingVertical: 11, paddingLeft: wp(13.6), paddingRight: wp(4.27) },
    optionLabel: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
  }),
);

const mapState = (state: RootState) => ({
  ...mapSession(state),
  iosStorePage: state.app.firebase.appStoreUrlObj?.ios,
});

export const DrawerMenuList = createCountryConfig(
  connect(mapState, { showRatingModal })(DrawerMenuListView),
);
