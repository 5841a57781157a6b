import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { connection } from '@/core/connection';
import { DeepLinkRouter } from '@/core/deepLinks';
import type { LoadFailure } from '@/core/load';
import { isOwnUrl } from '@/core/ownHost';
import { replaceDomainWithTestURL, type Token } from '@/core/request';
import { getUserDetails } from '@/core/services/user';
import type { AppDispatch, RootState } from '@/core/store';
import { getTheme, themed } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { subscribeAppState } from '@/platform/appState';
import { areCookiesShared, flushCookies } from '@/platform/cookies';
import { openExternally } from '@/platform/links';
import {
  WebView,
  type WebViewHandle,
  type WebViewMessageEvent,
  type WebViewProps,
} from '@/platform/webView';
import { LoadFailureView, LoadingView, Toast } from '@/ui/widgets';
import { LoginModal, type LoginModalHandle } from '../LoginModal';
import { becomeGuest, useLatest, useSession } from '../session';
import type { ToastHandle } from '../types';
import { fileOpener, SVFileDownload } from './fileDownload';
import {
  addDarkThemeToUrl,
  checkURLIsPDF,
  decideLoad,
  isForSystem,
  type LoadRequest,
} from './loadRules';
import { answerPageMessage } from './pageMessages';

type PassedOn = Omit<WebViewProps, 'ref' | 'source' | 'onLoadEnd' | 'onShouldStartLoadWithRequest'>;

export interface SVWebviewProps extends PassedOn {
  url?: string | null;
  navigation?: RouteOpener;
  /** Ask the server first whether a signed-in user is still signed in. */
  isAuthWebview?: boolean;
  /** Show the page whatever that question brings. */
  ignoreAuthCheck?: boolean;
  /** Every link leaves the view. */
  alwaysEvaluateDeeplinking?: boolean;
  /** Hears of every load request first; the view's own rules still hold. */
  extraOnShouldStartLoadWithRequest?: (request: LoadRequest) => void;
  /** Takes the place of the view's own rules. */
  onShouldStartLoadWithRequest?: (request: LoadRequest) => boolean;
  setNavigationStateUrl?: (url: string) => void;
  onLoadEnd?: () => void;
  /** The tokens that go with spreadsheet downloads, where these are not the user's own. */
  appToken?: Token;
  userState?: { token?: Token };
}

/** Runs in every page: tells it that the app shows it, and lets it show its way back. */
const START_SCRIPT = `
  if (typeof window.mobileAppCallback === 'function') window.mobileAppCallback();
  document.querySelectorAll('.mapp-back-button').forEach(function (button) {
    button.classList.remove('hidden');
  });
  true;
`;

const TOAST_MS = 2000;

/** A phone names no reason that a user could read. */
const failureNow = (): LoadFailure => ({
  during: 'load',
  why: connection.isConnected ? 'refused' : 'offline',
  message: 'Please try again',
});

/** A web page inside a screen, chiefly one of the server's own. */
export function SVWebview(props: SVWebviewProps) {
  const {
    url,
    navigation,
    isAuthWebview,
    ignoreAuthCheck,
    alwaysEvaluateDeeplinking = false,
    extraOnShouldStartLoadWithRequest,
    onShouldStartLoadWithRequest,
    setNavigationStateUrl,
    onLoadEnd,
    onMessage,
    onError,
    style,
    appToken: downloadAppToken,
    userState: downloadUser,
    ...passedOn
  } = props;
  const session = useSession();
  const dispatch = useDispatch<AppDispatch>();
  const theme = useSelector(({ userPreferences }: RootState) =>
    getTheme(userPreferences.colorTheme, userPreferences.defaultTheme),
  );
  const cookie = useSelector((state: RootState) => state.user.cookie);
  const web = useRef<WebViewHandle>(null);
  const login = useRef<LoginModalHandle>(null);
  const toast = useRef<ToastHandle>(null);
  const [address, setAddress] = useState('');
  /** Counts the sign-ins made here: the page then starts anew, with the new cookie. */
  const [signIns, setSignIns] = useState(0);
  const isInBackground = useRef(false);
  const waitingAddress = useRef<string>(undefined);
  const isLoading = useRef(false);
  const hasPage = useRef(false);
  /** The view was left before it had any page to show. */
  const isUnfinished = useRef(false);
  /** Counts the returns to such a view: it then starts anew. */
  const [returns, setReturns] = useState(0);
  const reached = useRef('');
  const loaded = useRef(new Set<string>());

  useEffect(() => DeepLinkRouter.setNavigationPushObj(navigation));

  const stopLoading = useCallback(() => {
    isLoading.current = false;
    web.current?.stopLoading();
  }, []);

  useEffect(
    () =>
      subscribeAppState((state) => {
        // "inactive", as during a call, must not touch the page.
        if (state === 'background') {
          isInBackground.current = true;
          if (!isLoading.current) return;
          isUnfinished.current = !hasPage.current;
          stopLoading();
        } else if (state === 'active') {
          isInBackground.current = false;
          // An iPhone says nothing of a stopped load: the page would seem to come for ever.
          if (isUnfinished.current) setReturns((count) => count + 1);
          isUnfinished.current = false;
          if (waitingAddress.current) setAddress(replaceDomainWithTestURL(waitingAddress.current));
          waitingAddress.current = undefined;
        }
      }),
    [stopLoading],
  );

  /** Why it isn't known whether the user is still signed in. */
  const [failure, setFailure] = useState<LoadFailure>();
  const hasFailed = useRef(false);

  const openPdf = (pdfUrl: string) =>
    navigation?.navigate?.('PdfViewer', { title: '', url: pdfUrl });

  const showPage = (page: string) => {
    if (checkURLIsPDF(page)) openPdf(page);
    else if (isInBackground.current) waitingAddress.current = page;
    else setAddress(replaceDomainWithTestURL(page));
  };

  const loadAddress = () => {
    setFailure(undefined);
    if (!url) {
      setAddress('');
      return;
    }
    const { baseURL, appToken, userState } = session;
    if (!isAuthWebview || !userState.isLoggedIn) {
      showPage(url);
      return;
    }
    const handleNonLoggedInUsers = () => {
      dispatch(becomeGuest());
      stopLoading();
      login.current?.open();
    };
    getUserDetails(
      baseURL,
      appToken,
      userState.token,
      (_user, status) => {
        // The host may have asked for another page in the meantime.
        if (latestUrl.current !== url) return;
        if (status === 0 || ignoreAuthCheck) showPage(url);
        else {
          // Who closes the login sheet is a guest by now, and gets the page as guests do.
          hasFailed.current = true;
          setFailure(failureNow());
        }
      },
      { showLogin: handleNonLoggedInUsers },
    );
  };

  const latestUrl = useLatest(url);
  const latestLoad = useLatest(loadAddress);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new address is what starts a load
  useEffect(() => latestLoad.current(), [url, signIns]);

  // What failed to load starts again with the connection.
  useEffect(
    () =>
      connection.subscribe((isConnected) => {
        if (!isConnected || !hasFailed.current) return;
        hasFailed.current = false;
        if (web.current) web.current.reload();
        else latestLoad.current();
      }),
    [latestLoad],
  );

  const marked = address && addDarkThemeToUrl(address, theme);
  // Each new page needs the latest cookies.
  useEffect(() => {
    loaded.current.add(marked);
    void flushCookies();
  }, [marked]);

  const { countryCode, userState } = session;
  // A renewed cookie alone must not load the page again: what the user has typed would be lost.
  const latestCookie = useRef({ cookie, token: userState.token });
  if (cookie || latestCookie.current.token !== userState.token) {
    latestCookie.current = { cookie, token: userState.token };
  }
  const hasCookie = Boolean(latestCookie.current.cookie);
  // The first one starts the page anew, unless the user may have typed in it by then.
  const touched = useRef<number>(undefined);
  const startsWithCookie = useRef(hasCookie);
  if (touched.current !== signIns) startsWithCookie.current = hasCookie;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the first cookie counts, see above
  const source = useMemo(() => {
    if (areCookiesShared || !isOwnUrl(marked)) return { uri: marked };
    const headers: Record<string, string> = { countryCode: countryCode || 'IND' };
    if (latestCookie.current.cookie) headers.Cookie = latestCookie.current.cookie;
    return { uri: marked, headers };
  }, [marked, signIns, hasCookie]);

  /** Leads a link out of the page: to a screen of the app, another page or another app. */
  const setURI = (link: string) => {
    if (checkURLIsPDF(link)) {
      stopLoading();
      openPdf(link);
    } else if (!DeepLinkRouter.evaluateUrl(link)) {
      if (isForSystem(link)) void openExternally(link).catch(() => {});
      else if (/^https?:/i.test(link)) navigation?.push?.('WebView', { url: link });
    }
  };

  const onRequest = (request: LoadRequest): boolean => {
    extraOnShouldStartLoadWithRequest?.(request);
    if (onShouldStartLoadWithRequest) return onShouldStartLoadWithRequest(request);
    const decision = decideLoad(request, marked, alwaysEvaluateDeeplinking);
    if (decision === 'allow') return true;
    if (decision === 'refuse') return false;
    if (decision === 'download') {
      const open = fileOpener();
      void SVFileDownload(
        request.url,
        'GET',
        {},
        downloadAppToken ?? session.appToken,
        downloadUser?.token ?? session.userState.token,
        ({ data }) => open(data),
        () => {},
      );
      return false;
    }
    if ('moveTo' in decision) {
      // The new address loads with its marks and headers, so the bare one need not.
      setAddress(decision.moveTo);
      return false;
    }
    setURI(decision.link);
    return decision.andLoad;
  };

  const onNavigationStateChange = ({ url: next }: { url?: string }) => {
    if (!next || next === reached.current) return;
    reached.current = next;
    // A page's own way back: from there the link that was followed must lead on again.
    if (loaded.current.has(next)) setAddress(next);
    if (checkURLIsPDF(next)) {
      stopLoading();
      openPdf(next);
    }
    setNavigationStateUrl?.(next);
  };

  const onPageMessage = (event: WebViewMessageEvent) => {
    onMessage?.(event);
    // Pages of other sites may talk to the host, but not save files or ask for a sign-in.
    if (!isOwnUrl(event.nativeEvent.url)) return;
    answerPageMessage(event.nativeEvent.data, {
      showToast: (text) => toast.current?.show(text, TOAST_MS),
      showLogin: () => login.current?.open(),
    });
  };

  // The same address with a cookie is no reason for a web view to load it again.
  const key = `${signIns} ${startsWithCookie.current} ${returns}`;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new view has none
  useEffect(() => {
    hasPage.current = false;
  }, [key]);

  const afterSignIn = useCallback(() => setSignIns((count) => count + 1), []);

  return (
    <View style={styles().container}>
      {failure && <LoadFailureView failure={failure} onRetry={loadAddress} />}
      {marked && !failure ? (
        <WebView
          key={key}
          originWhitelist={['*']}
          javaScriptEnabled
          sharedCookiesEnabled
          nestedScrollEnabled
          scrollEnabled
          scalesPageToFit
          decelerationRate="fast"
          automaticallyAdjustContentInsets
          setSupportMultipleWindows={false}
          startInLoadingState
          renderLoading={() => <LoadingView />}
          renderError={() => (
            <LoadFailureView failure={failureNow()} onRetry={() => web.current?.reload()} />
          )}
          onError={(event) => {
            hasFailed.current = true;
            onError?.(event);
          }}
          injectedJavaScript={START_SCRIPT}
          {...passedOn}
          ref={web}
          source={source}
          style={[styles().web, style, styles().transparent]}
          onLoadStart={(event) => {
            isLoading.current = true;
            hasFailed.current = false;
            passedOn.onLoadStart?.(event);
          }}
          onLoadEnd={() => {
            isLoading.current = false;
            hasPage.current = !hasFailed.current;
            onLoadEnd?.();
          }}
          onTouchStart={(event) => {
            touched.current = signIns;
            passedOn.onTouchStart?.(event);
          }}
          onMessage={onPageMessage}
          onShouldStartLoadWithRequest={(request) => {
            const isAllowed = onRequest(request);
            // Begun anew, a load that has led out of the page would lead there again.
            if (!isAllowed) isLoading.current = false;
            return isAllowed;
          }}
          onNavigationStateChange={(state) => {
            passedOn.onNavigationStateChange?.(state);
            onNavigationStateChange(state);
          }}
        />
      ) : null}
      <LoginModal ref={login} refreshScreen={afterSignIn} />
      <Toast ref={toast} position="top" />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    container: { flex: 1 },
    web: { flex: 1 },
    transparent: { backgroundColor: 'transparent' },
  }),
);
