import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type {
  ShouldStartLoadRequest,
  WebViewHandle,
  WebViewMessageEvent,
  WebViewNavigation,
  WebViewProps,
} from './webView';

export type {
  ShouldStartLoadRequest,
  WebViewHandle,
  WebViewMessageEvent,
  WebViewNavigation,
  WebViewProps,
} from './webView';

/**
 * What a page tells this frame beside its own text messages. A browser lets nobody look into a page
 * of another host, so the practice server's pages report these things themselves.
 */
type PageReport =
  | { frame: 'loaded'; url: string; title: string }
  | { frame: 'link'; url: string }
  | { frame: 'scroll'; x: number; y: number; height: number; contentHeight: number };

const isReport = (data: unknown): data is PageReport =>
  typeof data === 'object' && data !== null && 'frame' in data;

/** A frame sends no headers of ours; the login cookie reaches pages of this computer this way. */
function shareCookie(uri: string, headers: Record<string, string> | undefined): void {
  const cookie = headers?.Cookie;
  if (!cookie || new URL(uri, window.location.href).hostname !== window.location.hostname) return;
  const [pair] = cookie.split(';');
  // biome-ignore lint/suspicious/noDocumentCookie: the cookie must be there before the page loads
  document.cookie = `${pair};path=/`;
}

/** The page's channel, as the phones' web views give it to every page. */
const CHANNEL =
  'window.ReactNativeWebView={postMessage:function(text){parent.postMessage(text,"*")}};' +
  'addEventListener("message",function(e){' +
  'if(e.source===parent&&e.data&&e.data.run)(0,eval)(e.data.run)});';

const withStart = (page: string, startScript: string): string =>
  `<script>${CHANNEL}${startScript}</script>${page}`;

/** A download replaces no page, so the frame never reports its end. */
const isDownload = (url: string): boolean => /\.(xlsx|csv)(\W|$)/i.test(url);
const DOWNLOAD_START_MS = 1000;

/** An isolated frame with the behaviour of a phone's web view as far as a browser allows it. */
export function WebView(props: WebViewProps) {
  const { ref, source, style, containerStyle } = props;
  const startScript = props.injectedJavaScriptBeforeContentLoaded ?? '';
  const uri = source && 'uri' in source ? source.uri : '';
  const html = source && 'html' in source ? source.html : undefined;

  const frame = useRef<HTMLIFrameElement>(null);
  const latest = useRef(props);
  latest.current = props;
  const [shown, setShown] = useState(uri);
  const [loading, setLoading] = useState(true);
  const [hasFailed, setHasFailed] = useState(false);
  const [version, setVersion] = useState(0);
  const current = useRef(uri);

  const navigation = (url: string, isLoading: boolean, title = ''): WebViewNavigation => ({
    url,
    title,
    loading: isLoading,
    canGoBack: false,
    canGoForward: false,
    lockIdentifier: 0,
    navigationType: 'click',
  });
  const run = (script: string) => frame.current?.contentWindow?.postMessage({ run: script }, '*');

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new address is what starts a load
  useEffect(() => {
    // As on phones, the address that the page has reached by itself is not loaded again.
    if (uri !== current.current) {
      current.current = uri;
      setLoading(!isDownload(uri));
      // The page has gone back from there. A new frame would forget the way back.
      if (uri === shown && frame.current) frame.current.src = uri;
      else setShown(uri);
    }
    if (!isDownload(uri)) return;
    const timer = setTimeout(onLoad, DOWNLOAD_START_MS);
    return () => clearTimeout(timer);
  }, [uri]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: reads the latest props when asked
  useEffect(() => {
    const onReport = (report: PageReport) => {
      const { onNavigationStateChange, onShouldStartLoadWithRequest, onScroll } = latest.current;
      if (report.frame === 'loaded') {
        current.current = report.url;
        onNavigationStateChange?.(navigation(report.url, false, report.title));
      } else if (report.frame === 'link') {
        const request: ShouldStartLoadRequest = {
          ...navigation(report.url, true),
          isTopFrame: true,
        };
        if (onShouldStartLoadWithRequest?.(request) !== false) {
          setShown(report.url);
          setVersion((before) => before + 1);
        }
      } else {
        const nativeEvent = {
          contentOffset: { x: report.x, y: report.y },
          contentSize: { width: 0, height: report.contentHeight },
          layoutMeasurement: { width: 0, height: report.height },
          contentInset: { top: 0, left: 0, bottom: 0, right: 0 },
          zoomScale: 1,
        };
        onScroll?.({ nativeEvent } as Parameters<NonNullable<typeof onScroll>>[0]);
      }
    };
    const onPost = ({ source: sender, data }: MessageEvent) => {
      if (!frame.current || sender !== frame.current.contentWindow) return;
      if (isReport(data)) onReport(data);
      else if (typeof data === 'string') {
        const nativeEvent = { ...navigation(current.current, false), data };
        latest.current.onMessage?.({ nativeEvent } as unknown as WebViewMessageEvent);
      }
    };
    window.addEventListener('message', onPost);
    return () => window.removeEventListener('message', onPost);
  }, []);

  useImperativeHandle(
    ref,
    (): WebViewHandle => ({
      stopLoading: () => setLoading(false),
      reload: () => setVersion((before) => before + 1),
      goBack: () => run('history.back()'),
      injectJavaScript: run,
    }),
  );

  const onLoad = () => {
    setLoading(false);
    const event = { nativeEvent: navigation(current.current, false) };
    // The browser's own page on a failure counts as loaded.
    const isOffline = html === undefined && !navigator.onLine;
    setHasFailed(isOffline);
    if (isOffline) {
      props.onError?.(event as unknown as Parameters<NonNullable<typeof props.onError>>[0]);
    }
    if (props.injectedJavaScript) run(props.injectedJavaScript);
    props.onLoad?.(event as Parameters<NonNullable<typeof props.onLoad>>[0]);
    props.onLoadEnd?.(event as Parameters<NonNullable<typeof props.onLoadEnd>>[0]);
  };

  if (shown) shareCookie(shown, (source as { headers?: Record<string, string> }).headers);
  return (
    <View style={[styles.fill, containerStyle, style]}>
      {(shown !== '' || html !== undefined) && (
        <iframe
          key={version}
          ref={frame}
          title="Page"
          src={html === undefined ? shown : undefined}
          srcDoc={html === undefined ? undefined : withStart(html, startScript)}
          sandbox={
            html === undefined
              ? 'allow-scripts allow-forms allow-downloads allow-same-origin'
              : 'allow-scripts'
          }
          onLoad={onLoad}
          style={{ border: 0, flex: 1, width: '100%', height: '100%' }}
        />
      )}
      {hasFailed && (
        <View style={StyleSheet.absoluteFill}>{props.renderError?.(undefined, 0, '')}</View>
      )}
      {loading && props.startInLoadingState && (
        <View style={StyleSheet.absoluteFill}>{props.renderLoading?.()}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1, overflow: 'hidden' } });
