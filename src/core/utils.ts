import { device, os } from '@/platform/device';
import { keyValue } from '@/platform/keyValue';
import { push } from '@/platform/push';
import { EMAIL_REGEX, FCM_TOKEN, RECENT_STOCK_SEARCH, WEBVIEW_SERVER_URL } from './constants';
import { country_config_map } from './country';
import { DeepLinkRouter } from './deepLinks';
import { RECENT_ITEMS, storeObjectListInAsync } from './storage';
import { store } from './store';
import { icons } from './theme';
import type {
  CountryScreenConfig,
  Id,
  Picture,
  RouteOpener,
  StockSearchResult,
  VersionSettings,
} from './types';

// The user's country and app version

/** The configuration of the user's country; nothing before the remote settings have loaded. */
export function getCountryConfigValues(): CountryScreenConfig | undefined {
  const { app, userPreferences } = store.getState();
  const { countryList, countryWiseScreenMap } = app.firebase;
  return country_config_map({
    countryCode: userPreferences.countryCode,
    countryList,
    countryWiseScreenMap,
  });
}

/** The web root of the user's country or, for a page about a stock, of the stock's. */
export function getServerWebviewUrl(useStockCountry = false): string {
  const { app, userPreferences } = store.getState();
  const countryCode =
    (useStockCountry && app.activeStockCountry) || userPreferences.countryCode || 'IND';
  if (countryCode.toUpperCase() === 'IND') return WEBVIEW_SERVER_URL;
  const config = country_config_map({ ...app.firebase, countryCode });
  const root = config?.WEBVIEW_SERVER_URL || WEBVIEW_SERVER_URL;
  return root.includes(countryCode) ? root : `${root}${countryCode}/`;
}

/**
 * The lowest build that may run on this version of the system. Nothing when the settings do not
 * name the version, 0 when they name none at all.
 */
export function getForceUpdateVersion(version: VersionSettings | null = {}): number | undefined {
  const isAndroid = os === 'android';
  const builds = isAndroid ? version?.minAndroidAppVersions : version?.minIOSAppVersions;
  return builds ? builds[isAndroid ? device.androidApiLevel() : device.systemVersion()] : 0;
}

// Addresses

export const detectQueryString = (url: string): boolean => /\?.+=/s.test(url);

export const removeQueryStringFromUrl = (url: string): string =>
  detectQueryString(url) ? url.slice(0, url.indexOf('?')) : url;

/** Adds a field such as "theme=dark" to an address. */
export function addQueryStringComponentToUrl(url: string, component?: string | null): string {
  if (!url || !component) return url;
  // Behind the name of a part it would never reach the server.
  const part = url.indexOf('#');
  if (part >= 0) {
    return addQueryStringComponentToUrl(url.slice(0, part), component) + url.slice(part);
  }
  if (detectQueryString(url)) return `${url}&${component}`;
  return url.endsWith('/') ? `${url}?${component}` : `${url}/?${component}`;
}

/** The fields as a query, a list once per element; what has no value is left out. */
export function buildUrlQueryString(
  fields: object = {},
  encode: (text: string) => string = encodeURIComponent,
): string {
  return Object.entries(fields)
    .flatMap(([name, value]) => [value].flat().map((one) => [name, one]))
    .filter(([, value]) => value !== null && value !== undefined)
    .map((pair) => pair.map((part) => encode(String(part))).join('='))
    .join('&');
}

// Links

/** Opens a link in the app: on the screen that it leads to, else as a web page. */
export function handleUrl(url: unknown, navigation?: RouteOpener | null): void {
  // A second tap reaches a card before the screen that the first one opens covers it.
  if (navigation?.isFocused?.() === false) return;
  try {
    if (typeof url === 'string' && !DeepLinkRouter.evaluateUrl(url)) {
      navigation?.navigate?.('WebView', { url });
    }
  } catch {
    // A link of the server's that leads nowhere is no reason to stop.
  }
}

/** Opens the Pinnacove page for a screener, a watchlist, an investor or a fund. */
export function handlePinnacovePress(
  link: string,
  navigation: RouteOpener | null | undefined,
  path: Id,
): void {
  navigation?.navigate?.('WebView', { url: `${link}${path}` });
}

// Device

/** The stored push token, else a new one. Rejects when the phone has no messaging service. */
export async function getFcmToken(): Promise<string> {
  const stored = await keyValue.getItem(FCM_TOKEN);
  return (stored && JSON.parse(stored)) || push.getToken();
}

// Recent searches

const searchId = ({ stock_id, ipo_id, url }: StockSearchResult): string =>
  String(stock_id ?? ipo_id ?? url ?? '');

/**
 * Keeps a chosen search result, unless the list on screen has it: then the promise is rejected with
 * the message "duplicate stock".
 */
export async function handleStorageOfRecentStockSearch(
  item: StockSearchResult,
  shownItems: StockSearchResult[] | null | undefined,
  key: string = RECENT_STOCK_SEARCH,
): Promise<void> {
  const id = searchId(item);
  if (id && shownItems?.slice(0, RECENT_ITEMS).some((shown) => searchId(shown) === id)) {
    throw new Error('duplicate stock');
  }
  void storeObjectListInAsync(key, item);
}

export const removeRecentStockSearch = (key: string): Promise<void> =>
  keyValue.removeItem(key).catch(() => undefined);

// The rest

/** The function with a memory for its last call: the same arguments get the same result. */
export function memoize<Arguments extends unknown[], Result>(
  compute: (...values: Arguments) => Result,
): (...values: Arguments) => Result {
  let last: { values: Arguments; result: Result } | undefined;
  return (...values) => {
    const isSame =
      last?.values.length === values.length &&
      values.every((value, at) => Object.is(value, last?.values[at]));
    if (!last || !isSame) last = { values, result: compute(...values) };
    return last.result;
  };
}

/** Where a value lies between two ends, as a place between two others; never outside of them. */
export function normalizeNumberforRange(
  [inputLow, inputHigh]: [number, number],
  [outputLow, outputHigh]: [number, number],
): (value: number) => number {
  const width = inputHigh - inputLow;
  return (value) => {
    const share = width > 0 ? (value - inputLow) / width : 1;
    return outputLow + Math.min(Math.max(share, 0), 1) * (outputHigh - outputLow);
  };
}

/** The first argument, the theme, changes nothing: one pair of pictures serves light and dark. */
export const getWatchlistIcon = (_isDarkMode?: boolean, isAdded = true): Picture =>
  isAdded ? icons.watchlistAdded : icons.watchlistAdd;

export const isValidEmail = (text: string): boolean => EMAIL_REGEX.test(text);
export const validateEmail = isValidEmail;
