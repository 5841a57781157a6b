import { WEBVIEW_BASE_URL } from '@/core/constants';
import { CREATE_CUSTOM_SCREENER_WEBVIEW } from '@/core/request/endpoints';
import type { RouteOpener } from '@/core/types';
import { getServerWebviewUrl } from '@/core/utils';

/** The server's page on which users put a screener together. */
export const openCreateScreener = (navigation: RouteOpener): void =>
  navigation.navigate?.('WebView', {
    url: getServerWebviewUrl() + WEBVIEW_BASE_URL + CREATE_CUSTOM_SCREENER_WEBVIEW,
    webviewHeading: 'Create Screener',
  });
