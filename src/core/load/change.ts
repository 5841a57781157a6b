import { notify } from '@/core/notice';
import { callService, type RequestContent, type ServiceCaller } from '@/core/request/service';
import type { FailureCallback, FetchErrorHandler, ResponseEnvelope } from '@/core/request/types';
import { mapSession } from '@/core/session';
import { store } from '@/core/store';
import { currentAsker, isSameAsker } from './asker';
import { failureText, NETWORK_FAILED, renewAll, type Subject } from './Loader';

export interface Change<Body> extends RequestContent, Pick<ServiceCaller, 'stockCountry'> {
  /** What it changes, for the other screens that show it. */
  subject?: Subject;
  /** The one that `onDone` tells of the change. */
  loader?: object;
  /**
   * Of changes with the same one, each waits for the answer to the one before: the server keeps what
   * reaches it last. Those of one address unless given.
   */
  target?: string;
  /** Opens what a refusal asks for, such as the login sheet. Its toast is not used. */
  handler?: FetchErrorHandler | null;
  /** Whatever the outcome, and before it is told; with true, `onDone` follows. */
  onEnd?: (isDone: boolean) => void;
  /** Not called once another user is signed in, or another country chosen. */
  onDone?: (reply: ResponseEnvelope<Body>) => void;
  /**
   * For what has to be put right, on the same terms. Without a status no reply came: the server may
   * have made the change all the same.
   */
  onFailure?: FailureCallback;
  /** What the user is told of a failure in place of the server's words; nothing with an empty text. */
  explain?: (message: string, status?: number) => string;
}

/**
 * Tells why a change has failed that was made now, on whatever is open by then: a user who has moved
 * on, or chosen another country, believes that it was made. Nobody else is told.
 */
export function failureTeller(): (message?: string) => void {
  const { userToken } = currentAsker();
  return (message) => {
    if (currentAsker().userToken === userToken) notify(failureText(message));
  };
}

/** By the target of a change that is under way, those that wait for its answer. */
const lines = new Map<string, (() => void)[]>();
const listeners = new Set<() => void>();

const tellListeners = () => {
  for (const listener of [...listeners]) listener();
};

/** Nobody waits for the user before him. */
const lineOf = (target: string) => `${currentAsker().userToken} ${target}`;

function takeTurn(target: string, start: () => void): void {
  const line = lines.get(target);
  if (line) {
    line.push(start);
    return;
  }
  lines.set(target, []);
  tellListeners();
  start();
}

function endTurn(target: string): void {
  const next = lines.get(target)?.shift();
  if (next) {
    next();
    return;
  }
  lines.delete(target);
  tellListeners();
}

/**
 * Whether a change of one of these targets is on its way, whichever sheet has sent it: the one on
 * screen may have been opened since.
 */
export const isChanging = (...targets: string[]): boolean =>
  targets.some((target) => lines.has(lineOf(target)));

/** Tells when a target begins to change, and when the last answer has come. */
export function subscribeChanges(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/**
 * Changes something on the server on behalf of who is signed in. Why that has failed is told here,
 * once, in the server's words.
 */
export function sendChange<Body>(change: Change<Body>): void {
  const { subject, loader, handler, onEnd, onDone, onFailure, explain, ...rest } = change;
  const { target = rest.path, ...request } = rest;
  const asker = currentAsker();
  const line = lineOf(target);
  const isOwn = () => isSameAsker(asker, currentAsker());
  const tell = failureTeller();
  let isOver = false;
  let said = '';

  const end = (isDone: boolean, follow: () => void, isAnswered = true) => {
    // What the server has done stays done, even if telling it goes wrong.
    if (isOver) return;
    isOver = true;
    try {
      onEnd?.(isDone && isOwn());
      if (isOwn()) follow();
      // Without an answer nobody knows what the server has now.
      if (subject) renewAll(subject, isAnswered ? loader : undefined);
    } finally {
      endTurn(line);
    }
  };
  const fail: FailureCallback = (message, status, reply) => {
    if (isOver) return;
    const reason = failureText(message || said);
    const text = explain ? explain(reason, status) : reason;
    if (text) tell(text);
    end(false, () => onFailure?.(message, status, reply), status !== undefined);
  };

  takeTurn(line, () => {
    const { baseURL, appToken, userState } = mapSession(store.getState());
    // What had to wait may not go out on behalf of another user, or to another country.
    if (!baseURL || !isOwn()) {
      fail('');
      return;
    }
    callService<Body>({
      event: 'none',
      baseURL,
      appToken,
      userToken: userState.token,
      ...request,
      handler: {
        ...handler,
        showToast: (message) => {
          said = message;
        },
      },
      onSuccess: (reply) => end(true, () => onDone?.(reply)),
      onFailure: (message, status, reply) =>
        fail(status === undefined ? NETWORK_FAILED : message, status, reply),
    });
  });
}
