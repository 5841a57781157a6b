// Every setting that a deployment supplies. The app's configuration reads the environment through
// this table once, when the bundler or a build starts; the app itself sees only the outcome.

export interface Settings {
  /** Scheme and host, without a closing slash. */
  apiPostHost: string;
  apiGetHost: string;
  imageHost: string;
  iconHost: string;
  /** Ends in "/". */
  webRoot: string;
  /** Ends in "/". */
  basketRoot: string;
  androidStoreUrl: string;
  iosStoreUrl: string;
  /** Sent with every request: 16 lowercase hexadecimal digits, the same on every phone. */
  deviceId: string;
  /** The app's own link scheme, without "://". */
  linkScheme: string;
  google?: { iosClientId: string };
  facebook?: { appId: string; clientToken: string };
  /** Empty: the second crash reporter stays off. */
  sentryDsn: string;
}

export const APP_ID = 'com.solvantra.app';

/** Google's sign-in returns to the app under its client id turned round. */
export const googleScheme = ({ iosClientId }: { iosClientId: string }): string =>
  iosClientId.split('.').reverse().join('.');

export const facebookScheme = ({ appId }: { appId: string }): string => `fb${appId}`;

/** What begins the links that the system leads to this app, in lower case. */
export const ownSchemes = ({ linkScheme, google, facebook }: Settings): string[] => [
  linkScheme,
  APP_ID,
  ...(google ? [googleScheme(google).toLowerCase()] : []),
  ...(facebook ? [facebookScheme(facebook)] : []),
];

/**
 * The domains of the deployment's encrypted hosts. The login cookie may hold for the whole site, not
 * for its "www." alone.
 */
export function ownDomains(settings: Settings): string[] {
  const { apiPostHost, apiGetHost, webRoot, imageHost, iconHost, basketRoot } = settings;
  const domains = [apiPostHost, apiGetHost, webRoot, imageHost, iconHost, basketRoot]
    .map((address) => new URL(address))
    // Neither IP addresses nor names like "localhost" are domains.
    .filter(({ protocol, hostname }) => protocol === 'https:' && /\.[a-z][^.]*$/.test(hostname))
    .map(({ hostname }) => hostname.replace(/^www\./, ''));
  return [...new Set(domains)];
}

type Environment = Record<string, string | undefined>;

interface Row {
  /** Value without the variable; a row without it may stay empty. */
  standard?: (practiceServer: string) => string;
  form: RegExp;
  /** How a right value looks, as it ends the sentence "NAME must be ...". */
  must: string;
}

const HOST = /^https?:\/\/[^\s/]+$/;
const ROOT = /^https?:\/\/\S+\/$/;
const PAGE = /^https?:\/\/\S+$/;
const host = 'scheme and host without a closing slash, such as https://api.example.com';
const root = 'a web address that ends in "/"';

export const settingsTable = {
  API_POST_HOST: { standard: (practice) => practice, form: HOST, must: host },
  API_GET_HOST: {
    // Another name for the same server, so that the app can tell its two hosts apart.
    standard: (practice) => practice.replace('localhost', '127.0.0.1'),
    form: HOST,
    must: host,
  },
  WEB_ROOT: { standard: (practice) => `${practice}/`, form: ROOT, must: root },
  IMAGE_HOST: { standard: (practice) => practice, form: HOST, must: host },
  ICON_HOST: { standard: (practice) => practice, form: HOST, must: host },
  BASKET_ROOT: { standard: (practice) => `${practice}/basket/`, form: ROOT, must: root },
  ANDROID_STORE_URL: {
    standard: (practice) => `${practice}/store/android`,
    form: PAGE,
    must: 'a web address',
  },
  IOS_STORE_URL: {
    standard: (practice) => `${practice}/store/ios`,
    form: PAGE,
    must: 'a web address',
  },
  DEVICE_ID: {
    standard: () => '5c1d20e8f0a3b697',
    form: /^[0-9a-f]{16}$/,
    must: '16 lowercase hexadecimal digits',
  },
  LINK_SCHEME: {
    standard: () => 'app',
    form: /^[a-z][a-z0-9+.-]*$/,
    must: 'a link scheme without "://", such as app',
  },
  FIREBASE_ANDROID_FILE: { form: /\.json$/, must: 'the path of a google-services.json' },
  FIREBASE_IOS_FILE: { form: /\.plist$/, must: 'the path of a GoogleService-Info.plist' },
  GOOGLE_IOS_CLIENT_ID: {
    form: /^[\w-]+\.apps\.googleusercontent\.com$/,
    must: 'a client id that ends in .apps.googleusercontent.com',
  },
  FACEBOOK_APP_ID: { form: /^\d+$/, must: 'the number of the Facebook app' },
  FACEBOOK_CLIENT_TOKEN: { form: /^[0-9a-f]+$/, must: 'the client token of the Facebook app' },
  SENTRY_DSN: {
    form: /^https?:\/\/\S+@\S+\/\d+$/,
    must: 'the address that Sentry gives a project',
  },
} satisfies Record<string, Row>;

export type SettingName = keyof typeof settingsTable;

/** These are of use only together. */
const groups: SettingName[][] = [
  ['FIREBASE_ANDROID_FILE', 'FIREBASE_IOS_FILE'],
  ['FACEBOOK_APP_ID', 'FACEBOOK_CLIENT_TOKEN'],
];

function practiceServer(environment: Environment): string {
  const port = environment.PRACTICE_PORT || '4700';
  if (!/^\d+$/.test(port) || Number(port) < 1 || Number(port) > 65535) {
    throw new Error(`The setting PRACTICE_PORT is "${port}"; it must be a port number.`);
  }
  return `http://localhost:${port}`;
}

/** Every value by name, as text. Throws one sentence that names each setting to mend. */
export function readEnvironment(environment: Environment): Record<SettingName, string> {
  const practice = practiceServer(environment);
  const names = Object.keys(settingsTable) as SettingName[];
  const problems: string[] = [];
  const values = {} as Record<SettingName, string>;
  for (const name of names) {
    const row: Row = settingsTable[name];
    const given = environment[name]?.trim();
    values[name] = given ?? row.standard?.(practice) ?? '';
    if (values[name] === '') {
      if (row.standard) problems.push(`The setting ${name} is missing; it must be ${row.must}.`);
    } else if (!row.form.test(values[name])) {
      problems.push(`The setting ${name} is "${values[name]}"; it must be ${row.must}.`);
    }
  }
  for (const group of groups) {
    const given = group.filter((name) => values[name] !== '');
    if (given.length === 0) continue;
    for (const name of group.filter((one) => values[one] === '')) {
      problems.push(`The setting ${name} is missing; ${given[0]} is of no use without it.`);
    }
  }
  if (problems.length > 0) {
    const error = new Error(problems.join('\n'));
    // The tools print it as well, and it would hide the sentences that matter.
    error.stack = undefined;
    throw error;
  }
  return values;
}

export function toSettings(values: Record<SettingName, string>): Settings {
  return {
    apiPostHost: values.API_POST_HOST,
    apiGetHost: values.API_GET_HOST,
    imageHost: values.IMAGE_HOST,
    iconHost: values.ICON_HOST,
    webRoot: values.WEB_ROOT,
    basketRoot: values.BASKET_ROOT,
    androidStoreUrl: values.ANDROID_STORE_URL,
    iosStoreUrl: values.IOS_STORE_URL,
    deviceId: values.DEVICE_ID,
    linkScheme: values.LINK_SCHEME,
    google: values.GOOGLE_IOS_CLIENT_ID ? { iosClientId: values.GOOGLE_IOS_CLIENT_ID } : undefined,
    facebook: values.FACEBOOK_APP_ID
      ? { appId: values.FACEBOOK_APP_ID, clientToken: values.FACEBOOK_CLIENT_TOKEN }
      : undefined,
    sentryDsn: values.SENTRY_DSN,
  };
}
