import type { Ref } from 'react';
import { type WebViewProps as PhoneProps, WebView as PhoneWebView } from 'react-native-webview';
import type {
  ShouldStartLoadRequest,
  WebViewNavigation,
} from 'react-native-webview/lib/WebViewTypes';

export type { WebViewMessageEvent } from 'react-native-webview';
export type { ShouldStartLoadRequest, WebViewNavigation };

export interface WebViewHandle {
  stopLoading(): void;
  reload(): void;
  goBack(): void;
  injectJavaScript(script: string): void;
}

/** The props are those of the phones' web view; a page posts through `ReactNativeWebView`. */
export type WebViewProps = Omit<PhoneProps, 'ref'> & { ref?: Ref<WebViewHandle> };

export function WebView({ ref, ...props }: WebViewProps) {
  return <PhoneWebView<object> ref={ref as Ref<PhoneWebView<object>>} {...props} />;
}
