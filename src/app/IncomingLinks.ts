import {
  DrawerActions,
  type NavigationContainerRefWithCurrent,
  type ParamListBase,
  StackActions,
} from '@react-navigation/native';
import { deepLinkingObj, setDeepLinkingObj, WEBVIEW_SERVER_URL } from '@/core/constants';
import { DeepLinkRouter } from '@/core/deepLinks';
import { isOwnUrl, readAddress } from '@/core/ownHost';
import { store } from '@/core/store';
import { doGuestLogin } from '@/core/store/actions';
import type { DeepLinkTarget, FirebaseSettings, RouteParams } from '@/core/types';
import { getServerWebviewUrl } from '@/core/utils';
import { getInitialUrl, openExternally } from '@/platform/links';
import { settings } from '@/platform/settings';
import { ownSchemes } from '@/platform/settingsTable';

type Navigation = NavigationContainerRefWithCurrent<ParamListBase>;

interface Host {
  navigation: Navigation;
  /** Runs work once there is a navigator, in the order in which it came. */
  waitForNavigation(work: () => void): void;
  /** Asks the user to change country and then runs the continuation. */
  askForCountry(next: () => void): void;
  /** The question would stay open over the screen of a newer link. */
  stopAsking(): void;
}

const GUEST_SIGN_IN_MS = 200;

/** The app's own links: its scheme in front of the web site's host. */
const OWN_LINKS = WEBVIEW_SERVER_URL.replace(/^https?:/, `${settings.linkScheme}:`);

/** Systems and browsers read scheme and host in any case. */
const withPlainStart = (url: string): string =>
  url.replace(/^[a-z][a-z\d+.-]*:(\/\/[^/?#]*)?/i, (start) => start.toLowerCase());

/** The system gives the app every address on the site's host, whatever its port. */
function isOnSiteHost(address: string): boolean {
  const [page, site] = [address, WEBVIEW_SERVER_URL].map(readAddress);
  return page?.hostname === site?.hostname && page?.protocol === site?.protocol;
}

/** Such a link would come straight back from the system. */
const isForThisApp = (address: string): boolean =>
  ownSchemes(settings).some((scheme) => address.startsWith(`${scheme}:`));

/** What tells two copies of one screen apart. */
const IDENTITY = ['namespace', 'page', 'stockId'];

/** Leads every address that reaches the app from outside to a screen, a web page or a browser. */
export class IncomingLinks {
  private handledInitialUrl: string | null = null;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly host: Host) {}

  stop(): void {
    clearTimeout(this.timer);
  }

  setupDeeplinking = (deepLinkingUrls: FirebaseSettings['deepLinkingUrls']): void => {
    for (const scheme of [WEBVIEW_SERVER_URL, OWN_LINKS]) {
      if (!DeepLinkRouter.schemes.includes(scheme)) DeepLinkRouter.addScheme(scheme);
    }
    const links = deepLinkingUrls?.links;
    if (!Array.isArray(links)) return;
    for (const { exp, screen, params } of links) {
      const fixed = params && typeof params === 'object' ? params : {};
      DeepLinkRouter.addRoute(exp, (match) =>
        this.handledeeplink({ screen, params: { ...fixed, ...match } }),
      );
    }
  };

  _handleUrl = (url?: string | null): void => {
    this.host.waitForNavigation(() => {
      if (DeepLinkRouter.routes.length === 0) {
        this.setupDeeplinking(store.getState().app.firebase.deepLinkingUrls);
      }
      const link = withPlainStart(url ?? '');
      if (!link || DeepLinkRouter.evaluateUrl(link)) return;
      const address = link.startsWith(OWN_LINKS)
        ? WEBVIEW_SERVER_URL + link.slice(OWN_LINKS.length)
        : link;
      if (isOwnUrl(address) || isOnSiteHost(address)) {
        this.handledeeplink({ screen: 'WebView', params: { url: address } });
      } else if (!isForThisApp(address)) {
        void openExternally(address).catch(() => undefined);
      }
    });
  };

  /** The address that launched the app stays the same for as long as the app runs. */
  _checkInitialUrl = async (): Promise<void> => {
    const url = await getInitialUrl().catch(() => null);
    if (url === this.handledInitialUrl) return;
    this.handledInitialUrl = url;
    this._handleUrl(url);
  };

  handledeeplink = (target: DeepLinkTarget): void => {
    const { isGuestUser, isLoggedIn } = store.getState().user;
    if (isGuestUser || isLoggedIn) {
      this.redirectToScreen(target);
      return;
    }
    store.dispatch(doGuestLogin());
    this.timer = setTimeout(() => this.redirectToScreen(target), GUEST_SIGN_IN_MS);
  };

  redirectToScreen = (target: DeepLinkTarget): void => {
    if (!target || typeof target !== 'object' || Object.keys(target).length === 0) return;
    if (!this.isInside()) {
      setDeepLinkingObj(target);
      return;
    }
    try {
      this.open(target);
    } catch {
      this.openPage(target.params);
    }
  };

  /** Opens the screen of a link that came too early, once the user is inside the app. */
  deliverParkedTarget = (): void => {
    if (Object.keys(deepLinkingObj).length === 0 || !this.isInside()) return;
    const { screen, params } = deepLinkingObj as DeepLinkTarget;
    setDeepLinkingObj({});
    this.inCountryOf(params, () => this.host.navigation.navigate(screen, params));
  };

  private isInside(): boolean {
    const { navigation } = this.host;
    return navigation.isReady() && navigation.getRootState()?.type === 'drawer';
  }

  private open({ screen, params }: DeepLinkTarget): void {
    const { navigation } = this.host;
    const stack = navigation.getRootState()?.routes[0].state;
    const isKnown = stack?.routeNames?.includes(screen) ?? false;
    if (!isKnown && params?.scheme === getServerWebviewUrl()) {
      this.openPage(params);
      return;
    }
    const push = () => {
      this.host.stopAsking();
      // The menu would stay open over the new screen.
      navigation.dispatch(DrawerActions.closeDrawer());
      if (this.isOnTop(screen, params) && navigation.canGoBack()) navigation.goBack();
      DeepLinkRouter.navigationPushFn(screen, params);
      // Without a screen that takes the link it was parked.
      this.deliverParkedTarget();
    };
    this.inCountryOf(params, push);
  }

  /** Goes on at once, or when the user has agreed to switch to the link's country. */
  private inCountryOf(params: RouteParams | undefined, goOn: () => void): void {
    const ownCountry = store.getState().userPreferences.countryCode;
    const linkCountry = String(params?.countryCode || ownCountry);
    if (linkCountry.toLowerCase() === ownCountry.toLowerCase()) {
      goOn();
      return;
    }
    this.host.askForCountry(() => {
      // What they show belongs to the country that the user has left.
      this.host.navigation.dispatch(StackActions.popToTop());
      goOn();
    });
  }

  /** Whether the visible screen shows what the link leads to, so that a new copy replaces it. */
  private isOnTop(screen: string, params: RouteParams = {}): boolean {
    const route = this.host.navigation.getCurrentRoute();
    if (route?.name !== screen) return false;
    const shown = (route.params ?? {}) as RouteParams;
    if (!IDENTITY.some((key) => key in shown)) return true;
    const isSame = (key: string) => Boolean(params[key]) && params[key] === shown[key];
    return (
      (isSame('namespace') || isSame('page')) && String(params.stockId) === String(shown.stockId)
    );
  }

  private openPage(params?: RouteParams): void {
    if (params?.url) this.host.navigation.navigate('WebView', { url: params.url });
  }
}
