import { METHOD_GET_HOSTNAME, METHOD_POST_HOSTNAME, WEBVIEW_SERVER_URL } from './constants';
import { getCountryList } from './country';
import { store } from './store';

/** A web address taken apart as browsers do it; nothing for any other text. */
export function readAddress(address: unknown): URL | undefined {
  // To some systems a backslash ends the host, to others the host stands behind it; and some leave out
  // a tab or a line's end amid an address, others don't.
  if (typeof address !== 'string' || /^[^?#]*(\\|[\t\n\r]\S)/.test(address)) return undefined;
  try {
    const url = new URL(address);
    return /^https?:$/.test(url.protocol) ? url : undefined;
  } catch {
    return undefined;
  }
}

/** The path alone, since anybody can write anything into the query and behind the "#". */
export const pathOfAddress = (address: unknown): string => readAddress(address)?.pathname ?? '';

/**
 * Whether an address is the maker's, so that it may see the login cookie and the tokens: the web
 * roots, the API hosts, the sites of the countries and a developer's test server, and what lies
 * below them. An unencrypted address cannot show whose it is, unless the host is set up that way.
 */
export function isOwnUrl(address: unknown): boolean {
  const url = readAddress(address);
  if (!url) return false;
  const { firebase, testUrl } = store.getState().app;
  return [
    WEBVIEW_SERVER_URL,
    METHOD_POST_HOSTNAME,
    METHOD_GET_HOSTNAME,
    firebase.version?.baseUrl,
    testUrl,
    ...getCountryList().map((country) => country?.siteurl),
    ...Object.values(firebase.countryWiseScreenMap ?? {}).map((map) => map?.WEBVIEW_SERVER_URL),
  ].some((one) => {
    const own = readAddress(one);
    return (
      own !== undefined &&
      (url.protocol === 'https:' || own.protocol === 'http:') &&
      (url.host === own.host || url.host.endsWith(`.${own.host}`))
    );
  });
}
