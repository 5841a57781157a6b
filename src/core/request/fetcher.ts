import { recordError, setCrashlyticsLog, setFirebaseAnalyticsEvent } from '@/core/analytics';
import { PART_URL } from '@/core/constants';
import { whileSameAsker } from '@/core/load/asker';
import { isOwnUrl } from '@/core/ownHost';
import { store } from '@/core/store';
import { updateCookie } from '@/core/store/actions';
import { type HttpResponse, sendHttp } from '@/platform/http';
import { getFetcherReqOptions, replaceDomainWithTestURL } from './buildRequest';
import { clearLateCookie } from './lateCookie';
import { readReply } from './reply';
import type {
  ExtraOptions,
  FailureCallback,
  FetchErrorHandler,
  RequestFields,
  ResponseEnvelope,
  Token,
} from './types';

/** The status as a number, since some endpoints send text; absent when the reply names none. */
export function statusOf(reply: ResponseEnvelope): number | undefined {
  const { status } = reply.head;
  return status === null || status === undefined ? undefined : Number(status);
}

/** After this a request counts as failed, so that nothing loads for ever. */
export const ANSWER_WITHIN_MS = 30_000;

/** The in-app pages sign in with the cookie that the server set last; without one, it is cleared. */
function keepCookie(response: HttpResponse): void {
  const cookie = response.header('set-cookie') ?? '';
  if (cookie !== (store.getState().user.cookie ?? '')) store.dispatch(updateCookie(cookie));
}

function answerFailure(
  handler: FetchErrorHandler,
  status: number | undefined,
  webviewUrl: string | null | undefined,
): void {
  if (status === 3) handler.showCountrySwitchDropdown?.();
  else if (status === 5 && webviewUrl) handler.showBottomSheetWebview?.({ webviewUrl });
  else if (status === 100) handler.showLogin?.();
  else if (status === 400) handler.showToast?.('Bad Request');
  else if (status === 403) handler.showToast?.('Authorisation Failed');
  else if (status === 500) handler.showToast?.('Server error - Please try again');
}

/** Runs a caller's callback on a road that has already failed: its own error is reported, too. */
function runGuarded(callback: () => void): void {
  try {
    callback();
  } catch (error) {
    recordError(error);
  }
}

/**
 * Sends one request to the server. Status 0 reaches `onSuccess`. Any other status first makes the
 * handler show its standard answer, then reaches `onFailure`; so does "failed" when no proper reply
 * came, or when a callback threw. Nothing is thrown to the caller.
 */
export function fetcher<Body = unknown>(
  url: string,
  method: string,
  fields: RequestFields | null | undefined,
  handler: FetchErrorHandler | null | undefined,
  appToken: Token,
  userToken: Token,
  onSuccess?: ((reply: ResponseEnvelope<Body>) => void) | null,
  onFailure?: FailureCallback | null,
  forcePostHost = false,
  signal: AbortSignal | null = null,
  extra: ExtraOptions = {},
): void {
  let address = url;
  // The cookie of a late answer would sign in again who has signed out, its refusal would make a guest
  // of who has signed in since, and its failure would tell the crash log what another user has asked.
  const clearLate = clearLateCookie(userToken);
  const keep = whileSameAsker(keepCookie, userToken);
  const refuse = whileSameAsker(answerFailure, userToken);
  const tell = whileSameAsker((text: string) => handler?.showToast?.(text), userToken);
  const log = whileSameAsker(setCrashlyticsLog, userToken);
  const limit = new AbortController();
  const end = () => {
    stopClock();
    limit.abort();
  };
  const timer = setTimeout(end, ANSWER_WITHIN_MS);
  signal?.addEventListener('abort', end);

  const stopClock = () => {
    clearTimeout(timer);
    signal?.removeEventListener('abort', end);
  };

  const send = async () => {
    const { options, url: routed } = getFetcherReqOptions(
      url,
      method,
      {},
      fields,
      appToken,
      userToken,
      forcePostHost,
      limit.signal,
      extra,
    );
    if (extra.onRedirect) options.redirect = 'manual';
    address = replaceDomainWithTestURL(routed);
    setFirebaseAnalyticsEvent(address, fields);
    const response = await sendHttp(address, options).catch((error: unknown) => {
      extra.onNoAnswer?.();
      throw error;
    });
    if (response.status >= 500) extra.onNoAnswer?.();
    if (response.leadsTo) {
      clearLate(response);
      stopClock();
      extra.onRedirect?.(response.leadsTo);
      return;
    }
    // Without the user's token a reply says nothing about his sign-in.
    if (isOwnUrl(url) && (userToken || !store.getState().user.isLoggedIn)) keep(response);
    const reading = readReply<Body>(response);
    clearLate(response, reading);
    const reply = await reading;
    stopClock();
    const status = statusOf(reply);
    if (status === 0) {
      const { token } = store.getState().user;
      onSuccess?.(reply);
      // A sign-in's own reply brings the cookie of whom it lets in, whoever was in until then. The
      // server may know the same user by the same key again.
      const { user } = store.getState();
      const { key } = (reply.body ?? {}) as { key?: unknown };
      if (user.isLoggedIn && (user.token !== token || key === token)) keepCookie(response);
      return;
    }
    if (handler) refuse(handler, status, reply.head.webviewUrl);
    onFailure?.(reply.head.statusDescription ?? '', status, reply);
  };

  send().catch((error: unknown) => {
    stopClock();
    // Asked before the callback, which may well end the signal of a request that failed by itself.
    const isCancelled = signal?.aborted;
    if (!isCancelled) runGuarded(() => tell('Network request failed'));
    runGuarded(() => onFailure?.('failed'));
    if (isCancelled) return;
    log(address.split(PART_URL)[1] ?? address, { ...fields, url: address });
    recordError(error);
  });
}
