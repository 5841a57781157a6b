import type { NavigationContainerRefWithCurrent, ParamListBase } from '@react-navigation/native';
import { createRef, PureComponent, type ReactNode } from 'react';
import { Alert, StatusBar, StyleSheet, View } from 'react-native';
import { type Edges, SafeAreaView } from 'react-native-safe-area-context';
import { connect } from 'react-redux';
import { APP_VERSION } from '@/core/constants';
import { setGlobalCountryConfig } from '@/core/country';
import { DeepLinkRouter } from '@/core/deepLinks';
import { getFirebaseAppSettings } from '@/core/remoteSettings';
import { uploadUserInfo } from '@/core/services/user';
import { mapSession, type SessionProps } from '@/core/session';
import type { RootState } from '@/core/store';
import { setAppToken, updateFirebaseSettings } from '@/core/store/actions';
import { basicRegular, newColors } from '@/core/theme';
import type { FirebaseSettings } from '@/core/types';
import { getForceUpdateVersion } from '@/core/utils';
import {
  createNotificationChannels,
  deleteNotificationChannels,
  updateChannelsFromAndroidSettings,
} from '@/features/account/notificationChannels';
import { type AppStateStatus, subscribeAppState } from '@/platform/appState';
import { os } from '@/platform/device';
import { canOpenExternally, openExternally, subscribeUrls } from '@/platform/links';
import { notifications } from '@/platform/notifications';
import { checkStoreVersion, InAppUpdate } from '@/platform/update';
import { CardFrame } from '@/ui/widgets/CardFrame';
import { CountrySwitchRbSheet } from '@/ui/widgets/CountrySwitchRbSheet';
import { ReloadSettingsContext } from '@/ui/widgets/ReloadSettingsContext';
import { SVRBSheet, type ToastHandle } from '@/ui/widgets/SVRBSheet';
import { Notice, Toast } from '@/ui/widgets/Toast';
import { GlobalText } from './GlobalText';
import { IncomingLinks } from './IncomingLinks';
import { NotificationListener } from './NotificationListener';

/**
 * Android draws apps under its navigation buttons, too, where nothing can be read or pressed; on an
 * iPhone the screens reach down to the bottom edge.
 */
const EDGES: Edges | undefined = os === 'android' ? undefined : ['top'];
const START_UP_MS = 1800;
const NAVIGATION_POLL_MS = 300;
const SETTINGS_RELOAD_MS = 86_400_000;
const SETTINGS_RETRY_MS = 2000;
const EXPAND_TOAST_MS = 2000;

interface Props extends SessionProps {
  /** The lowest build that may run on this system; 0 when the settings name none. */
  forceUpdateVersion: number;
  deepLinkingUrls: FirebaseSettings['deepLinkingUrls'];
  statusBarColor?: string;
  expandAll: boolean;
  navigation: NavigationContainerRefWithCurrent<ParamListBase>;
  children: ReactNode;
  updateFirebaseSettings: typeof updateFirebaseSettings;
  setAppToken: typeof setAppToken;
}

/** Starts everything that runs as long as the app does, and stays around the navigator. */
class AppContainerView extends PureComponent<Props> {
  private appState: AppStateStatus | null = null;
  private initialFirebaseConfigLoaded = false;
  private isNavigationReady = false;
  private readonly callbacks: (() => void)[] = [];
  private toastRef: ToastHandle = new SVRBSheet();
  private startTimer?: ReturnType<typeof setTimeout>;
  private retryTimer?: ReturnType<typeof setTimeout>;
  private isClosed = false;
  private navigationPoll?: ReturnType<typeof setInterval>;
  private callFirebaseRemoteConfig?: ReturnType<typeof setInterval>;
  private subscriptions: (() => void)[] = [];
  private readonly countrySwitchOptions = createRef<CountrySwitchRbSheet>();
  notificationListener?: NotificationListener;

  private readonly links = new IncomingLinks({
    navigation: this.props.navigation,
    waitForNavigation: (work) => this.waitForNavigation(work),
    askForCountry: (next) => this.countrySwitchOptions.current?.open(next),
    stopAsking: () => this.countrySwitchOptions.current?.close(),
  });

  override componentDidMount() {
    this.startTimer = setTimeout(this.init, START_UP_MS);
    setGlobalCountryConfig();
    this.checkNavigationReady();
    this.notificationListener = new NotificationListener(
      this.links._handleUrl,
      this._handleFcmTokenChange,
    );
    void notifications.setBadgeCount(0);
    this.callFirebaseRemoteConfig = setInterval(this.getFirebaseData, SETTINGS_RELOAD_MS);
    // Entering the app changes the navigator a moment after the store.
    this.subscriptions.push(
      this.props.navigation.addListener('state', this.links.deliverParkedTarget),
    );
  }

  override componentDidUpdate(previous: Props) {
    const { expandAll } = this.props;
    if (expandAll !== previous.expandAll) {
      const text = expandAll ? 'All cards expanded' : 'All cards minimized';
      this.toastRef.show(text, EXPAND_TOAST_MS);
    }
    this.links.deliverParkedTarget();
  }

  override componentWillUnmount() {
    void notifications.setBadgeCount(0);
    this.isClosed = true;
    clearTimeout(this.startTimer);
    clearTimeout(this.retryTimer);
    clearInterval(this.navigationPoll);
    clearInterval(this.callFirebaseRemoteConfig);
    this.links.stop();
    for (const end of this.subscriptions) end();
  }

  init = (): void => {
    GlobalText.applyFontFamily(String(basicRegular.fontFamily));
    const { forceUpdateVersion, deepLinkingUrls } = this.props;
    if (APP_VERSION > forceUpdateVersion) {
      this.loadData();
      this.subscriptions.push(
        subscribeAppState(this._handleAppStateChange),
        subscribeUrls(this.links._handleUrl),
      );
      void this.links._checkInitialUrl();
      if (deepLinkingUrls && Object.keys(deepLinkingUrls).length > 0) {
        this.links.setupDeeplinking(deepLinkingUrls);
      }
    }
    if (os === 'android') this.checkInAppUpdate();
    else void this.checkIosUpdate();
  };

  /**
   * Runs the work at once when there is a navigator, else in turn as soon as there is one. A new
   * installation also waits for its first settings, which tell where links lead.
   */
  waitForNavigation(work: () => void): void {
    if (this.isNavigationReady) work();
    else this.callbacks.push(work);
  }

  private checkNavigationReady(): void {
    this.navigationPoll = setInterval(() => {
      if (!this.props.navigation.isReady() || !this.props.baseURL) return;
      clearInterval(this.navigationPoll);
      this.isNavigationReady = true;
      for (let next = this.callbacks.shift(); next; next = this.callbacks.shift()) next();
    }, NAVIGATION_POLL_MS);
  }

  loadData(): void {
    void this.getFirebaseData();
    if (os === 'android' && this.props.userState.isLoggedIn) {
      void updateChannelsFromAndroidSettings(this.props);
    }
  }

  getFirebaseData = async (): Promise<void> => {
    await getFirebaseAppSettings(this.takeSettings);
    // A new installation can do nothing without settings, so it does not wait for the next day.
    if (!this.initialFirebaseConfigLoaded && !this.props.baseURL && !this.isClosed) {
      clearTimeout(this.retryTimer);
      this.retryTimer = setTimeout(this.getFirebaseData, SETTINGS_RETRY_MS);
    }
  };

  private takeSettings = (settings: FirebaseSettings): void => {
    this.props.updateFirebaseSettings(settings);
    setGlobalCountryConfig();
    if (this.initialFirebaseConfigLoaded) return;
    this.initialFirebaseConfigLoaded = true;

    const appToken = settings.auth?.SolvantraAppToken;
    if (appToken && !this.props.userState.token) this.props.setAppToken(appToken);
    DeepLinkRouter.resetRoutes();
    this.links.setupDeeplinking(settings.deepLinkingUrls);
    if (os === 'android') {
      const { createChannels, deleteChannels } = settings.androidNotificationChannels ?? {};
      createNotificationChannels(createChannels);
      deleteNotificationChannels(deleteChannels);
    }
  };

  checkInAppUpdate(): void {
    const isTooOld = APP_VERSION < this.props.forceUpdateVersion;
    void InAppUpdate.checkUpdate(isTooOld ? 'immediate' : 'flexible');
  }

  async checkIosUpdate(): Promise<void> {
    const found = await checkStoreVersion();
    if (!found?.needsUpdate) return;
    Alert.alert('New App Update', found.notes || 'New app update is available to download.', [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Update', onPress: () => void this.openAppStore(found.url) },
    ]);
  }

  async openAppStore(url: string): Promise<void> {
    if (await canOpenExternally(url)) await openExternally(url).catch(() => undefined);
  }

  _handleAppStateChange = (next: AppStateStatus): void => {
    if (this.appState?.includes('inactive') && next === 'active') {
      void this.links._checkInitialUrl();
      if (os === 'android') this.checkInAppUpdate();
    }
    this.appState = next;
  };

  _handleFcmTokenChange = (pushToken: string): void => {
    const { baseURL, appToken, userState } = this.props;
    if (appToken && userState.token && pushToken) {
      void uploadUserInfo(baseURL, appToken, userState.token, pushToken);
    }
  };

  private setToast = (toast: ToastHandle | null): void => {
    this.toastRef = toast ?? new SVRBSheet();
  };

  override render() {
    const backgroundColor = this.props.statusBarColor || String(newColors.GREYSCALE_0);
    return (
      <SafeAreaView edges={EDGES} style={[styles.fill, { backgroundColor }]}>
        <View style={styles.fill}>
          <StatusBar barStyle={this.props.isDarkMode ? 'light-content' : 'dark-content'} />
          <CardFrame>
            <CountrySwitchRbSheet ref={this.countrySwitchOptions} />
          </CardFrame>
          <ReloadSettingsContext.Provider value={this.getFirebaseData}>
            {this.props.children}
          </ReloadSettingsContext.Provider>
          <Toast ref={this.setToast} position="bottom" />
          {/* Below the toast of a screen, which may tell of something else. */}
          <Notice position="top" offset={84} />
        </View>
      </SafeAreaView>
    );
  }
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

const mapState = (state: RootState) => ({
  ...mapSession(state),
  forceUpdateVersion: getForceUpdateVersion(state.app.firebase.version) ?? 0,
  deepLinkingUrls: state.app.firebase.deepLinkingUrls,
  statusBarColor: state.app.preferences?.statusBarWrapperColor,
  expandAll: state.userPreferences.expandMode,
});

export const AppContainer = connect(mapState, { updateFirebaseSettings, setAppToken })(
  AppContainerView,
);
