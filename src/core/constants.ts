import { Platform } from 'react-native';
import { os } from '@/platform/device';
import { settings } from '@/platform/settings';
import { wp } from './theme/sizes';
import type { DeepLinkTarget } from './types';

const isAndroid = os === 'android';

// The build

export const BETA_RELEASE = 'BETA';
export const NORMAL_RELEASE = 'RELEASE';
export const RELEASE_TYPE = NORMAL_RELEASE;

export const APP_VERSION = isAndroid ? 201 : 72;
export const APP_VERSION_NAME = isAndroid ? '5.05.02' : '5.04.01';

// Hosts and fixed paths

/** The base URL of the remote settings begins with this host. */
export const METHOD_POST_HOSTNAME = settings.apiPostHost;
export const METHOD_GET_HOSTNAME = settings.apiGetHost;
export const WEBVIEW_SERVER_URL = settings.webRoot;
export const PART_URL = 'mapp/v';
export const WEBVIEW_BASE_URL = 'mapp/webview/';
export const FORGOT_PASSWORD_URL = 'mapp/webview/accounts/password/reset/';
export const GENERATE_FORGOT_PASSWORD_OTP_URL = 'forgot-password/otp/';
export const ICON_CDN = `${settings.iconHost}/appasserts/icons/`;
export const ANDROID_RATE_URL = settings.androidStoreUrl;
export const SCREENER_PINNACOVE_LINK = `${settings.basketRoot}create-basket/from/screener/`;
export const SUPERSTAR_PINNACOVE_LINK = `${settings.basketRoot}create-basket/from/superstar/`;
export const WATCHLIST_PINNACOVE_LINK = `${settings.basketRoot}create-basket/from/watchlist/`;
export const MF_PINNACOVE_LINK = `${settings.basketRoot}create-basket/from/mf/`;

export const GET_METHOD = 'GET';
export const POST_METHOD = 'POST';

// Storage keys

export const RECENT_STOCK_SEARCH = 'recent_stock_search';
export const RECENT_MUTUAL_FUND_SEARCH = 'recent_mutual_fund_search';
export const RECENT_FNO_STOCK_SEARCH = 'recent_fno_stock_search';
export const RECENT_IPO_SEARCH = 'recent_ipo_search';
export const RECENT_SCREENERS = 'recent_screeners';
export const FCM_TOKEN = 'fcmToken';
export const FONT_MODE = 'fontMode';
export const COLOR_THEME = 'colorTheme';

// Instruments

export const pageType = {
  PT_EQTY: 2,
  PT_ETF: 10,
  PT_MF: 12,
  PT_PRIVATE: 20,
  PT_INDEX: 24,
} as const;

export const PT_UNLISTED = 32;

export const pageTypeChoices: Readonly<Record<string, number>> = {
  Equity: pageType.PT_EQTY,
  ETF: pageType.PT_ETF,
  MF: pageType.PT_MF,
  Private: pageType.PT_PRIVATE,
  Index: pageType.PT_INDEX,
  Unlisted: PT_UNLISTED,
};

/** From the largest header to none. A screen that passes no state gets the large title. */
export const ToolbarStates = {
  WITH_LARGE_TITLE: null,
  WITH_SHORT_TITLE: 2,
  NOT_VISIBLE: 3,
} as const;
export type ToolbarState = (typeof ToolbarStates)[keyof typeof ToolbarStates];

// News cards

/** The first spelling is the one of the remote settings. */
export const NewsCardTypes = {
  CORPORATE_ANNOUNCEMENT: 'bseAnnounecements',
  EXTERNAL_NEWS: 'externalNews',
  SOLVANTRA_NEWS: 'solvantraNews',
  RESEARCH_REPORTS: 'researchReports',
  RAPID_RESULTS: 'rapidResults',
  DEFAULT: 'default',
} as const;
export type NewsCardType = (typeof NewsCardTypes)[keyof typeof NewsCardTypes];

export const NewsHeaderTypes = {
  PUBLISH_DATE_AND_SOURCE: 10,
  PUBLISH_DATE_AND_SOURCE_WITH_TAG: 20,
  WITH_SOLVANTRA_LOGO: 30,
  REPORT: 40,
} as const;

export const NewsTitleTypes = { ONE_LINE_TITLE: 10, TWO_LINE_TITLE: 20 } as const;

export const NewsDescriptionTypes = { DESCRIPTION: 10, INSIGHT: 20 } as const;

/** A stored server cache counts only while it carries this code version. */
export const SERVER_CACHE_CONSTANTS = {
  ENDPOINT: 'server-cache-values/',
  CODEVERSION: 'V1',
} as const;

// Look

export const Theme = { Dark: 'dark', Light: 'light' } as const;
export type Theme = (typeof Theme)[keyof typeof Theme];
export const DEFAULT_THEME: Theme = Theme.Light;

/** Lets the last rows of a screen clear the round quick-menu button. */
export const PADDING_BOTTOM_FOR_FLOATING_MENU = wp(26.67);

/** Android 12 draws native animations of the quick menu and the splash screen wrongly. */
export const USE_NATIVE_DRIVER = !(
  Platform.OS === 'android' && Platform.constants.Release === '12'
);

/** Brands, in lower case, on whose devices headers change state without a layout animation. */
export const ANIMATION_DISABLED_DEVICES: readonly string[] = ['oneplus', 'oppo', 'realme'];

/** One see-through pixel, for a picture slot that must show nothing. */
export const PIXEL_IMG = {
  uri: 'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAAC0lEQVR4nGNgAAIAAAUAAXpeqz8AAAAASUVORK5CYII=',
};

// Texts and patterns

export const LOGIN_SIGNUP = 'This feature requires you to Login/Sign Up';

export const EMAIL_REGEX =
  /^(?:[^<>()[\]\\.,;:\s@"]+(?:\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(?:\[\d{1,3}\.\d{1,3}\.\d{1,3}\.\d{1,3}\]|(?:[a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/;

export const MONTHS_SHORT = [
  'Jan',
  'Feb',
  'Mar',
  'Apr',
  'May',
  'Jun',
  'Jul',
  'Aug',
  'Sep',
  'Oct',
  'Nov',
  'Dec',
] as const;

export const MONTHS_FULL = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
] as const;

// Held for the life of the process

/** A link's target that waits for navigation to be ready; empty when none waits. */
export let deepLinkingObj: Partial<DeepLinkTarget> = {};

export function setDeepLinkingObj(target: Partial<DeepLinkTarget>): Partial<DeepLinkTarget> {
  deepLinkingObj = target;
  return deepLinkingObj;
}

export let navigationState: unknown = null;

export function setNavigationState(state: unknown): unknown {
  navigationState = state;
  return navigationState;
}
