import { PART_URL, WEBVIEW_BASE_URL, WEBVIEW_SERVER_URL } from '@/core/constants';
import { pathOfAddress } from '@/core/ownHost';
import { replaceDomainWithTestURL } from '@/core/request';
import { store } from '@/core/store';
import { addQueryStringComponentToUrl, getServerWebviewUrl } from '@/core/utils';
import { os } from '@/platform/device';
import type { ShouldStartLoadRequest } from '@/platform/webView';

export type LoadRequest = Pick<ShouldStartLoadRequest, 'url'> &
  Partial<Pick<ShouldStartLoadRequest, 'navigationType' | 'isTopFrame'>>;

/** Android reports nothing but followed links; iOS reports every load and names its cause. */
export const isClick = ({ navigationType }: LoadRequest): boolean =>
  os === 'android' || navigationType === 'click';

/** Servers may read doubled slashes as one, and capital letters as small ones. */
const SERVICE_PATH = new RegExp(`/${PART_URL.replace('/', '/+')}\\d`, 'i');
/**
 * What hides from the app where the server is led: codes of signs that need none, a code within a
 * code, steps such as "..", and what follows a ";", which some servers leave out.
 */
const DISGUISED = /%(2[5ef]|3[\db]|5c|[46][1-9a-f]|[57][\da])|\/\.\.?(\/|$)|;/i;

/**
 * A document, or a page of the site that names one. Such a page is asked with the user's tokens
 * without a tap, so no service of the server may pass for one.
 */
export function checkURLIsPDF(url: string): boolean {
  const path = pathOfAddress(url);
  if (path.includes('.pdf')) return true;
  const [written] = url.split(/[?#]/);
  return path.includes('/pdf/') && !SERVICE_PATH.test(path) && !DISGUISED.test(written);
}

export const checkURLIsExcel = (url: string): boolean => pathOfAddress(url).includes('.xlsx');

export const checkURLIsAudio = (url: string): boolean => pathOfAddress(url).includes('/audio/');

/** A link to another app, such as "mailto:" and "tel:"; what runs or lies inside the page is none. */
export const isForSystem = (url: string): boolean =>
  url.includes('intent://') ||
  /^(?!(https?|javascript|data|file|blob|about):)[a-z][\w+.-]*:/i.test(url);

/** Whether the address is a page of the web root, or of a developer's test server in its place. */
export function isServerPage(url: string): boolean {
  const { testUrl } = store.getState().app;
  const countries = [getServerWebviewUrl(), getServerWebviewUrl(true)];
  const roots = [WEBVIEW_SERVER_URL, ...countries, testUrl && `${testUrl}/`];
  return roots.some((root) => root && url.startsWith(root));
}

/** Marks a server page's address so that it comes in the app's theme; light is what they are. */
export function addDarkThemeToUrl(url: string, theme: string): string {
  if (theme === 'light' || !isServerPage(url)) return url;
  const isMarked = url.includes('theme=dark') || url.includes('#theme-dark');
  const marked = isMarked ? url : addQueryStringComponentToUrl(url, 'theme=dark');
  return marked.includes('#theme-') ? marked : `${marked}#theme-${theme}`;
}

export type LoadDecision =
  /** The page loads in place. */
  | 'allow'
  /** The page stays as it is. */
  | 'refuse'
  /** The view moves on to this server page. */
  | { moveTo: string }
  /** The file is saved. */
  | 'download'
  /** The link is offered to the app's routes; with `andLoad` the page loads in place as well. */
  | { link: string; andLoad: boolean };

/** What becomes of an address that the page wants to open. */
export function decideLoad(
  request: LoadRequest,
  shownAddress: string,
  alwaysEvaluateDeeplinking: boolean,
): LoadDecision {
  const { url } = request;
  // A link to the page itself, with or without its marks, or to the root of the site.
  if (url && shownAddress.includes(url)) return os === 'ios' ? 'allow' : 'refuse';
  if (request.isTopFrame === false && !isClick(request)) return 'allow';
  if (checkURLIsExcel(url)) return 'download';
  if (checkURLIsPDF(url) || isForSystem(url)) return { link: url, andLoad: false };
  if (checkURLIsAudio(url)) return { link: url, andLoad: true };
  if (alwaysEvaluateDeeplinking) return { link: url, andLoad: false };
  if (!url.includes(WEBVIEW_BASE_URL)) {
    return isClick(request) || isServerPage(url) ? { link: url, andLoad: false } : 'allow';
  }
  // Asked for anew, the address would lack what a form sends along, and a way back would lead on.
  if (!isClick(request) && request.navigationType !== 'other') return 'allow';
  return { moveTo: replaceDomainWithTestURL(url) };
}
