import {
  NavigationContainer,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native';
import { Component, createRef, lazy, Suspense } from 'react';
import { LogBox, StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { recordError, serializeObject, setFirebaseAnalyticsScreenView } from '@/core/analytics';
import { connection } from '@/core/connection';
import { APP_VERSION, APP_VERSION_NAME } from '@/core/constants';
import { configureFirebase } from '@/core/remoteSettings';
import { store } from '@/core/store';
import { onBackPress } from '@/platform/backHandler';
import { startSecondReporter } from '@/platform/crash';
import { os } from '@/platform/device';
import { GestureRoot } from '@/platform/gestures';
import { orientation } from '@/platform/orientation';
import type { RatingModalHandle } from '@/ui/host/RatingModal';
import { CardFrame } from '@/ui/widgets/CardFrame';
import { SVRBSheet, type ToastHandle } from '@/ui/widgets/SVRBSheet';
import { Toast } from '@/ui/widgets/Toast';
import { AppContainer } from './AppContainer';
import { AppNavigator } from './AppNavigator';
import { NetworkListener } from './NetworkListener';
import { navigationRef } from './navigation';
import { OfflineNotice } from './OfflineNotice';
import { StartGate } from './StartGate';

const NoModal = () => <></>;

// Seldom wanted, and never at once. A browser that loses its connection at the start does without.
const RatingModal = lazy(() =>
  import('@/ui/host/RatingModal').then(
    (module) => ({ default: module.RatingModal }),
    () => ({ default: NoModal }),
  ),
);

const PAGE_TITLE = { formatter: () => 'Solvantra' };
const HOUR_MS = 3_600_000;

type AnyState = NavigationState | PartialState<NavigationState>;

// What the app writes to the console is for its developers only.
if (!__DEV__) {
  for (const level of ['log', 'info', 'debug', 'warn', 'error'] as const) console[level] = () => {};
}

function getActiveRoute(state: AnyState) {
  let route = state.routes[state.index ?? 0];
  while (route?.state) route = route.state.routes[route.state.index ?? 0];
  return route;
}

export const getActiveRouteName = (state?: AnyState): string =>
  (state && getActiveRoute(state)?.name) ?? '';

export const getNavigationParams = (state?: AnyState): object | undefined =>
  state && getActiveRoute(state)?.params;

export class App extends Component {
  /** Set by the first press on the back button that nothing else wanted; the next one leaves. */
  private canExit = false;
  private oldNavState?: AnyState;
  private networkListener?: NetworkListener;
  private endBackPresses?: () => void;
  private toastRef: ToastHandle = new SVRBSheet();
  private readonly ratingModal = createRef<RatingModalHandle>();

  override componentDidMount() {
    configureFirebase();
    this.networkListener = new NetworkListener(connection.set);
    LogBox.ignoreAllLogs(true);
    void orientation.lockToPortrait();
    this.endBackPresses = onBackPress(this.handleBackButton);
    if (os === 'android') {
      try {
        startSecondReporter({
          tracesSampleRate: 1,
          release: APP_VERSION_NAME,
          dist: String(APP_VERSION),
        });
      } catch {
        // The app does as well without it.
      }
    }
  }

  override componentWillUnmount() {
    this.networkListener?.unsubscribe();
    this.endBackPresses?.();
  }

  override componentDidCatch(error: unknown, info: object) {
    recordError(`${error}${serializeObject(info)}`);
  }

  handleNavigationStateChange = (state?: NavigationState) => {
    if (!state) return;
    const name = getActiveRouteName(state);
    if (name !== getActiveRouteName(this.oldNavState)) {
      setFirebaseAnalyticsScreenView(name, getNavigationParams(state));
      // It would lie over the screen that a link has opened, and the back button would close both.
      this.ratingModal.current?.dismiss();
    }
    this.oldNavState = state;
  };

  /** Asked last, once neither an open layer nor a navigator has used the press. */
  handleBackButton = (): boolean => {
    if (navigationRef.isReady() && navigationRef.canGoBack()) {
      navigationRef.goBack();
      return true;
    }
    if (this.canExit) return false;
    const { user, app } = store.getState();
    const closedAt = user.ratingModalClosedTime;
    // The setting counts hours, whatever its name says.
    const mayAskAgain =
      !closedAt ||
      Math.abs(Date.now() - closedAt) / HOUR_MS > (app.firebase.ratingShowOnceInDays ?? 2);
    const rating = this.ratingModal.current;
    if (rating && user.showRating === true && mayAskAgain) {
      rating.showModal();
      return true;
    }
    this.toastRef.show('Press back again to exit');
    this.canExit = true;
    return true;
  };

  setToast = (toast: ToastHandle | null) => {
    this.toastRef = toast ?? new SVRBSheet();
  };

  renderApp = () => (
    <AppContainer navigation={navigationRef}>
      <AppNavigator />
      <CardFrame>
        <OfflineNotice />
      </CardFrame>
      <CardFrame>
        <Suspense fallback={null}>
          <RatingModal ref={this.ratingModal} onBackPress={this.handleBackButton} />
        </Suspense>
      </CardFrame>
      <Toast ref={this.setToast} position="bottom" />
    </AppContainer>
  );

  override render() {
    return (
      <GestureRoot style={styles.fill}>
        <SafeAreaProvider>
          <NavigationContainer
            ref={navigationRef}
            onStateChange={this.handleNavigationStateChange}
            documentTitle={PAGE_TITLE}
          >
            <Provider store={store}>
              <StartGate>{this.renderApp}</StartGate>
            </Provider>
          </NavigationContainer>
        </SafeAreaProvider>
      </GestureRoot>
    );
  }
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
