/*
 * Runs the app's host component against a practice server, with buttons that open its sheets,
 * dialogs and messages. Session comes first: it loads the settings, stores them, signs in and only
 * then draws its children. Screen then reaches the host through a ref, so the buttons call it
 * directly instead of passing properties.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text } from 'react-native';
import { WEBVIEW_BASE_URL, WEBVIEW_SERVER_URL } from '@/core/constants';
import { setGlobalCountryConfig } from '@/core/country';
import { getFirebaseAppSettings } from '@/core/remoteSettings';
import { doLoginApi } from '@/core/services/user';
import { store } from '@/core/store';
import {
  doGuestLogin,
  doUserLogin,
  setAppToken,
  showRatingModal,
  updateFirebaseSettings,
} from '@/core/store/actions';
import { newColors } from '@/core/theme';
import type { SelectedStock } from '@/core/types';
import { BaseComponent, PriceFormatSelector, type ScreenHost, SVWebview } from '@/ui/host';
import type { GallerySection } from './Gallery';

const DEMO = { email: 'demo@solvantra.example', password: 'practice-1' };

/** Draws once the practice server has told its settings and, if asked, signed the demo user in. */
function Session({ isGuest, children }: { isGuest?: boolean; children: ReactNode }) {
  const [isReady, setReady] = useState(false);
  // The order matters: the settings carry the server address and token that the login needs, and
  // they enter the store before the country setup runs. A guest skips the login request and is
  // ready at once.
  useEffect(() => {
    void getFirebaseAppSettings((settings) => {
      const appToken = settings.auth?.SolvantraAppToken;
      store.dispatch(updateFirebaseSettings(settings));
      store.dispatch(setAppToken(appToken));
      setGlobalCountryConfig();
      if (isGuest) {
        store.dispatch(doGuestLogin());
        setReady(true);
        return;
      }
      doLoginApi(settings.version?.baseUrl, appToken, DEMO.email, DEMO.password, (body) => {
        store.dispatch(doUserLogin(body?.key ?? ''));
        setReady(true);
      });
    });
  }, [isGuest]);
  // Stays on the message until a callback has set the flag, so a server that never answers leaves
  // the hint on screen.
  return isReady ? children : <Text>Start the practice server to see this section.</Text>;
}

/**
 * Evaluated once, at import, from what the store holds at that moment; the fixed stock applies if
 * there is no popular one.
 */
const STOCK: SelectedStock = store.getState().app.firebase.popularStocksByCountry?.IND?.[0] ?? {
  stock_id: 1001,
  NSEcode: 'SOLVSTEEL',
  get_full_name: 'Solvantra Steel Ltd.',
  name: 'Solvantra Steel',
  country: 'IN',
};

function Screen({ isGuest, stock = STOCK }: { isGuest?: boolean; stock?: SelectedStock }) {
  const host = useRef<ScreenHost>(null);
  // The keys serve as button texts and as React keys. Optional calls make a press harmless while
  // the ref is empty. Rating goes through the store and not the ref.
  const actions: Record<string, () => void> = {
    'Stock actions': () => host.current?.showStockAddBottomSheet(),
    Alerts: () => host.current?.showAlerts(stock),
    Watchlist: () => host.current?.showWatchlist(stock),
    Portfolio: () => host.current?.showPortfolio(stock),
    'Sign in': () => host.current?.showLogin(),
    Rating: () => store.dispatch(showRatingModal()),
    Toast: () => host.current?.showToast('Network request failed'),
    Cover: () => {
      host.current?.showLoading();
      // The ref is read again when the timer fires, so leaving the sample within the two seconds
      // makes this do nothing.
      setTimeout(() => host.current?.stopLoading(), 2000);
    },
    'Web sheet': () =>
      host.current?.showBottomSheetWebview({
        webviewUrl: `${WEBVIEW_SERVER_URL}${WEBVIEW_BASE_URL}messages/`,
      }),
    Country: () => host.current?.showCountrySwitchDropdown(),
  };
  return (
    <Session isGuest={isGuest}>
      <BaseComponent ref={host} currStock={stock}>
        <ScrollView contentContainerStyle={styles.actions}>
          {Object.entries(actions).map(([name, onPress]) => (
            <Pressable key={name} accessibilityRole="button" onPress={onPress}>
              <Text style={[styles.action, { color: newColors.ACCENT_BLUE }]}>{name}</Text>
            </Pressable>
          ))}
        </ScrollView>
      </BaseComponent>
    </Session>
  );
}

/**
 * Inside Screen the name host means the ref, not this section.
 */
const host: GallerySection = {
  SignedIn: () => <Screen />,
  Guest: () => <Screen isGuest />,
  PriceFormat: () => (
    <Session>
      <PriceFormatSelector />
    </Session>
  ),
  WebPage: () => (
    <Session>
      <SVWebview url={`${WEBVIEW_SERVER_URL}${WEBVIEW_BASE_URL}messages/`} />
    </Session>
  ),
};
export default host;

/**
 * Declared last, yet ready in time, because Screen reads it at render and not at import.
 */
const styles = StyleSheet.create({
  actions: { padding: 16 },
  action: { fontSize: 17, paddingVertical: 12 },
});
