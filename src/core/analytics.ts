import { logEvent, logScreenView } from '@/platform/analytics';
import { crashLog } from '@/platform/crash';
import { eventNameOf, withoutHost } from './request/eventNames';
import { slugify } from './slugify';

/**
 * Fields of requests and routes that neither analytics nor the crash log may have: passwords, codes
 * and tokens, what tells who the user is, and what he notes for himself. The capital letters are
 * those of the feedback form.
 */
const PRIVATE = new Set([
  'password',
  'password1',
  'password2',
  'otp',
  'access_token',
  'id_token',
  'FCMtoken',
  'email',
  'Name',
  'Email',
  'Phone',
  'Message',
  'deviceId',
  'deviceName',
  'ipAddress',
  'add_notes',
  // The whole query of a link.
  'queryParam',
]);

/** A character's code in an address, perhaps coded again by those who handed the address on. */
const CODED = /%(?:25)*([2-7][\da-f])/gi;

/**
 * The query of a page may tell who the user is, such as "?email=" does, and the path of a mailed link
 * holds the code that lets its reader into the account.
 */
function withoutSecrets(text: string): string {
  const address = text.replace(/(^\/|:\/\/)([^\s?#]*)[?#]\S*/g, '$1$2');
  const plain = address.replace(CODED, (_, code) => String.fromCharCode(Number.parseInt(code, 16)));
  const at = plain.search(/accounts[/\\;]/i);
  return at < 0 ? address : `${plain.slice(0, at)}accounts/`;
}

const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** The parameters as analytics may have them: nothing private, no absent values, null as {}. */
export function cleanAnalyticParams(params: unknown): Record<string, unknown> {
  const clean: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(params ?? {})) {
    if (value === undefined || PRIVATE.has(name)) continue;
    if (typeof value === 'string') clean[name] = withoutSecrets(value);
    else clean[name] = value === null || isRecord(value) ? cleanAnalyticParams(value) : value;
  }
  return clean;
}

/** The JSON text of a value for the crash log, without private fields at any depth. */
export function serializeObject(value: unknown): string {
  try {
    const clean = (name: string, field: unknown) => {
      if (PRIVATE.has(name)) return undefined;
      return typeof field === 'string' ? withoutSecrets(field) : field;
    };
    return JSON.stringify(value, clean) ?? '';
  } catch {
    // A value that holds itself has no such text.
    return '';
  }
}

/** Counts a request under the name of its path. */
export function setFirebaseAnalyticsEvent(url: string, params?: unknown): void {
  logEvent(
    eventNameOf(withoutSecrets(url)),
    isRecord(params) ? cleanAnalyticParams(params) : undefined,
  );
}

/** Counts a route or tab that the user has reached, and notes it for the next crash report. */
export function setFirebaseAnalyticsScreenView(name: string, params?: unknown): void {
  const screen = slugify(withoutHost(withoutSecrets(name)));
  logScreenView(screen);
  crashLog.setAttribute('screen', screen);
  if (!params) return;
  const clean = cleanAnalyticParams(params);
  logEvent(screen, clean);
  crashLog.setAttribute('screenParams', serializeObject(clean));
}

export function setCrashlyticsLog(name: string, params: unknown): void {
  crashLog.setAttribute('crashParams', serializeObject(params));
  crashLog.line(slugify(withoutSecrets(name).replace(/[?#].*/s, '')));
}

/** Who uses the app, for the crash log. */
export function setCrashUser(id: string): void {
  crashLog.setUser(id);
  crashLog.setAttribute('UserId', id);
}

/** The crash log keeps all it has been told: without this, the next user's crashes are told as his. */
export function forgetCrashUser(): void {
  setCrashUser('');
  for (const name of ['screen', 'screenParams', 'crashParams']) crashLog.setAttribute(name, '');
}

/** Reports an error that the app survived. */
export function recordError(message: unknown): void {
  crashLog.recordError(new Error(withoutSecrets(String(message))));
}
