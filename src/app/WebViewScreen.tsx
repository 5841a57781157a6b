import { PureComponent } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { WEBVIEW_SERVER_URL } from '@/core/constants';
import { DeepLinkRouter } from '@/core/deepLinks';
import { isOwnUrl, pathOfAddress } from '@/core/ownHost';
import { colors, hp, icons, newColors, RFPercentage, themed, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { addQueryStringComponentToUrl } from '@/core/utils';
import { type AppStateStatus, subscribeAppState } from '@/platform/appState';
import { openExternally } from '@/platform/links';
import { orientation } from '@/platform/orientation';
import type { WebViewMessageEvent } from '@/platform/webView';
import { isClick, isForSystem, type LoadRequest } from '@/ui/host/web/loadRules';
import { SVWebview } from '@/ui/host/web/SVWebview';

export interface WebViewRouteParams {
  url?: string;
  /** False hides the top bar. */
  closable?: boolean | null;
  webviewHeading?: string;
  lockToLandscape?: boolean;
}

interface Props {
  navigation: RouteOpener & { goBack(): void; replace(route: string, params?: object): void };
  route: { params?: WebViewRouteParams };
}

const WEB_ROOT = WEBVIEW_SERVER_URL.slice(0, -1);

/** The maker's own pages are told that the app shows them. */
export const getFormattedURL = (url = ''): string =>
  url.startsWith(WEB_ROOT) && isOwnUrl(url)
    ? addQueryStringComponentToUrl(url, 'source=ziviza')
    : url;

const checkURLIsPDF = (url: string): boolean => pathOfAddress(url).includes('.pdf');

/** The app's full-screen browser. Links lead to the app's own screens where there is one. */
export default class WebViewScreen extends PureComponent<Props, { webURL: string }> {
  override state = { webURL: getFormattedURL(this.props.route.params?.url) };
  private readonly isDocument = checkURLIsPDF(this.props.route.params?.url ?? '');
  private prevAppState: 'background' | null = null;
  private loadEndCalled = false;
  private readonly reached = new Set<string>();
  private endAppStates?: () => void;

  override componentDidMount() {
    const { url } = this.props.route.params ?? {};
    // A document alone leaves no page to come back to.
    if (this.isDocument) this.props.navigation.replace('PdfViewer', { title: '', url });
    if (this.props.route.params?.lockToLandscape) void orientation.lockToLandscape();
    this.endAppStates = subscribeAppState(this.handleAppState);
  }

  override componentDidUpdate(previous: Props) {
    const url = this.props.route.params?.url;
    if (url !== previous.route.params?.url) this.setState({ webURL: getFormattedURL(url) });
  }

  override componentWillUnmount() {
    this.endAppStates?.();
    void orientation.lockToPortrait();
  }

  private handleAppState = (next: AppStateStatus) => {
    if (next === 'background') {
      this.prevAppState = next;
    } else if (next === 'active' && this.prevAppState === 'background') {
      this.setState({ webURL: getFormattedURL(this.props.route.params?.url) });
    }
  };

  closeWebView = () => {
    void orientation.unlockAll();
    this.props.navigation.goBack();
  };

  setURI = (url: string) => {
    if (checkURLIsPDF(url)) DeepLinkRouter.navigationPushFn('PdfViewer', { title: '', url });
    else if (DeepLinkRouter.evaluateUrl(url)) return;
    else if (isForSystem(url)) void openExternally(url).catch(() => undefined);
    else if (/^https?:/i.test(url)) this.setState({ webURL: getFormattedURL(url) });
  };

  private onRequest = (request: LoadRequest): boolean => {
    const { url } = request;
    const isOwnLoad = url === this.state.webURL || !isClick(request);
    if (isOwnLoad && !checkURLIsPDF(url) && !isForSystem(url)) return true;
    this.setURI(url);
    return false;
  };

  /** On a page that was reached by going back, the link that led on must do so again. */
  private onReach = (url: string) => {
    if (this.reached.has(url)) this.setState({ webURL: url });
    this.reached.add(url);
  };

  private onMessage = ({ nativeEvent }: WebViewMessageEvent) => {
    try {
      if (JSON.parse(nativeEvent.data)?.type === 'goBack') this.props.navigation.goBack();
    } catch {
      // Not a message of ours.
    }
  };

  /** An address that answers with a spreadsheet has nothing to show once the file is saved. */
  private onLoadEnd = () => {
    if (this.loadEndCalled) return;
    this.loadEndCalled = true;
    if (this.state.webURL.includes('xlsx')) this.closeWebView();
  };

  override render() {
    const { closable, webviewHeading } = this.props.route.params ?? {};
    return (
      <View style={styles().screen}>
        {closable !== false && (
          <Pressable
            style={styles().bar}
            onPress={this.closeWebView}
            accessibilityRole="button"
            accessibilityLabel={webviewHeading || 'Back'}
          >
            <Image source={icons.back} style={styles().arrow} resizeMode="contain" />
            <Text style={styles().heading} numberOfLines={1}>
              {webviewHeading || 'Back'}
            </Text>
          </Pressable>
        )}
        <SVWebview
          navigation={this.props.navigation}
          url={this.isDocument ? '' : this.state.webURL}
          onShouldStartLoadWithRequest={this.onRequest}
          setNavigationStateUrl={this.onReach}
          onMessage={this.onMessage}
          onLoadEnd={this.onLoadEnd}
          bounces={false}
          directionalLockEnabled
          showsHorizontalScrollIndicator={false}
          allowsBackForwardNavigationGestures
          sharedCookiesEnabled
        />
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_20 },
    bar: {
      minHeight: 50,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(4),
      gap: wp(3),
      backgroundColor: colors.primary_color,
    },
    arrow: { width: wp(5), height: hp(2.5), tintColor: '#ffffff' },
    heading: { flex: 1, fontSize: RFPercentage(2.4), color: '#ffffff' },
  }),
);
