import {
  APP_VERSION,
  GET_METHOD,
  METHOD_GET_HOSTNAME,
  METHOD_POST_HOSTNAME,
  POST_METHOD,
  WEBVIEW_SERVER_URL,
} from '@/core/constants';
import { getCountryList } from '@/core/country';
import { isOwnUrl } from '@/core/ownHost';
import { store } from '@/core/store';
import type { CountryRecord } from '@/core/types';
import { os } from '@/platform/device';
import { settings } from '@/platform/settings';
import type { BuiltRequest, ExtraOptions, RequestFields, RequestOptions, Token } from './types';

const HOME_COUNTRY = 'IND';
/** These identify the app and the user, so only the maker's own hosts may see them. */
const CREDENTIAL_HEADERS = ['SolvantraAppToken', 'KEY'];

let countries: Map<string, CountryRecord> | undefined;

/**
 * The countries by code. The first list that arrives holds until the app ends, so that a reload of
 * the settings never splits a session between two servers.
 */
function countryRecord(code: string): CountryRecord | undefined {
  if (!countries) {
    const list = getCountryList();
    if (list.length > 0) countries = new Map(list.map((record) => [record.code, record]));
  }
  return countries?.get(code);
}

const standardHeaders = (appToken: Token): Record<string, string> => ({
  'Content-Type': 'application/json',
  deviceid: settings.deviceId,
  requestCode: `SVm${APP_VERSION}${os}`,
  SolvantraAppToken: appToken ?? '',
});

/** Hands over new options with the standard headers, for a caller that sends its request itself. */
export function getFetchOptions(
  appToken: Token,
  userToken: Token,
  callback: (options: RequestOptions) => void,
): void {
  const headers = standardHeaders(appToken);
  if (userToken !== null && userToken !== undefined) headers.KEY = userToken;
  callback({ method: POST_METHOD, headers });
}

export function objectToQueryString(fields: RequestFields = {}): string {
  const pairs = Object.entries(fields).map(
    ([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`,
  );
  return `?${pairs.join('&')}`;
}

/** Puts another host in place of the address's own. An address on any other host stays as it is. */
function replaceHost(url: string, host: string, replacement: string): string {
  const rest = url.slice(host.length);
  return url.startsWith(host) && /^([/?#]|$)/.test(rest) ? replacement + rest : url;
}

function routeToCountry(url: string, host: string, code: string): string {
  const site = countryRecord(code)?.siteurl;
  if (site) return replaceHost(url, host, site);
  const countryHost = `${host}/${code}`;
  if (code.toUpperCase() === HOME_COUNTRY || url.startsWith(`${countryHost}/`)) return url;
  return replaceHost(url, host, countryHost);
}

/** Everything that the HTTP client needs for a request to the server, without sending it. */
export function getFetcherReqOptions(
  url: string,
  method: string,
  prepared: Partial<RequestOptions>,
  fields: RequestFields | null | undefined,
  appToken: Token,
  userToken: Token,
  forcePostHost = false,
  signal: AbortSignal | null = null,
  extra: ExtraOptions = {},
): BuiltRequest {
  const { app, userPreferences } = store.getState();
  const country =
    extra.country ||
    (extra.useStockCountry && app.activeStockCountry) ||
    userPreferences.countryCode ||
    HOME_COUNTRY;
  const isGet = method === GET_METHOD;

  const options: RequestOptions = {
    method: isGet ? GET_METHOD : POST_METHOD,
    ...prepared,
    headers: prepared.headers ? { ...prepared.headers } : standardHeaders(appToken),
  };
  if (signal) options.signal = signal;
  if (userToken) options.headers.KEY = userToken;
  if (country !== HOME_COUNTRY) options.headers.countryCode = country;
  if (!isOwnUrl(url)) for (const name of CREDENTIAL_HEADERS) delete options.headers[name];

  let address = url;
  if (fields && Object.keys(fields).length > 0) {
    if (isGet) address += objectToQueryString(fields);
    else options.body = JSON.stringify(fields);
  }
  if (forcePostHost) {
    address = replaceHost(address, METHOD_GET_HOSTNAME, METHOD_POST_HOSTNAME);
  } else if (isGet) {
    address = replaceHost(address, METHOD_POST_HOSTNAME, METHOD_GET_HOSTNAME);
  }
  const host = isGet ? METHOD_GET_HOSTNAME : METHOD_POST_HOSTNAME;
  return { url: routeToCountry(address, host, country), options };
}

/** Sends an address of the maker to the developer's test server while one is set. */
export function replaceDomainWithTestURL(url: string): string;
export function replaceDomainWithTestURL(url?: string | null): string | null | undefined;
export function replaceDomainWithTestURL(url?: string | null): string | null | undefined {
  const { app, userPreferences } = store.getState();
  const { testUrl } = app;
  if (!testUrl || !url) return url;
  const code = userPreferences.countryCode || HOME_COUNTRY;
  const site = getCountryList().find((record) => record.code === code)?.siteurl;
  const hosts = [
    METHOD_GET_HOSTNAME,
    METHOD_POST_HOSTNAME,
    site,
    WEBVIEW_SERVER_URL.replace(/\/$/, ''),
  ];
  for (const host of hosts) {
    const replaced: string = host ? replaceHost(url, host, testUrl) : url;
    if (replaced !== url) return replaced;
  }
  return url;
}
