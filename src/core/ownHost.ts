import { METHOD_GET_HOSTNAME, METHOD_POST_HOSTNAME, WEBVIEW_SERVER_URL } from './constants';
import { getCountryList } from './country';
import { store } from './store';

interface Origin {
  isSecure: boolean;
  host: string;
}

/** The host of a web address with its port; nothing for any other text. */
function originOf(address: unknown): Origin | undefined {
  if (typeof address !== 'string') return undefined;
  // By hand, as phones lack parts of the URL object. Browsers read a backslash as a slash.
  const parts = /^(https?):[\\/]{2}([^\\/?#]*)/i.exec(address.trim());
  if (!parts) return undefined;
  const isSecure = parts[1].toLowerCase() === 'https';
  const host = parts[2]
    .slice(parts[2].lastIndexOf('@') + 1)
    .toLowerCase()
    .replace(isSecure ? /:443$/ : /:80$/, '');
  return host ? { isSecure, host } : undefined;
}

/**
 * Whether an address is the maker's, so that it may see the login cookie and the tokens: the web
 * root, the API hosts, the sites of the countries and a developer's test server, and what lies
 * below them. An unencrypted address cannot show whose it is, unless the host is set up that way.
 */
export function isOwnUrl(url: unknown): boolean {
  const origin = originOf(url);
  if (!origin) return false;
  return [
    WEBVIEW_SERVER_URL,
    METHOD_POST_HOSTNAME,
    METHOD_GET_HOSTNAME,
    store.getState().app.testUrl,
    ...getCountryList().map((country) => country?.siteurl),
  ].some((address) => {
    const own = originOf(address);
    return (
      own !== undefined &&
      (origin.isSecure || !own.isSecure) &&
      (origin.host === own.host || origin.host.endsWith(`.${own.host}`))
    );
  });
}
