import { callService } from '@/core/request/service';
import type { FailureCallback, FetchErrorHandler, ResponseEnvelope } from '@/core/request/types';
import { mapSession } from '@/core/session';
import { store } from '@/core/store';
import { whileSameAsker } from './asker';
import { type LoadRequest, NETWORK_FAILED, renewAll, type Subject } from './Loader';

export interface Change<Body> extends LoadRequest {
  /** What it changes, for the other screens that show it. */
  subject?: Subject;
  /** The one that `onDone` tells of the change. */
  loader?: object;
  handler?: FetchErrorHandler | null;
  /** Whatever the outcome, and before it is told. */
  onEnd?: () => void;
  onDone: (reply: ResponseEnvelope<Body>) => void;
  /** Without a status no reply came: the server may have made the change all the same. */
  onFailure: FailureCallback;
}

/**
 * Changes something on the server on behalf of who is signed in. Once somebody else is, or another
 * country is chosen, its outcome is nobody's business any more.
 */
export function sendChange<Body>(change: Change<Body>): void {
  const { subject, loader, onEnd, onDone, onFailure, ...request } = change;
  const { baseURL, appToken, userState } = mapSession(store.getState());
  let isOver = false;
  const finishWith = <Answer extends unknown[]>(callback: (...answer: Answer) => void) => {
    const apply = whileSameAsker(callback);
    return (...answer: Answer) => {
      // What the server has done stays done, even if telling it goes wrong.
      if (isOver) return;
      isOver = true;
      onEnd?.();
      apply(...answer);
      if (subject) renewAll(subject, loader);
    };
  };
  const fail = finishWith(onFailure);
  if (!baseURL) {
    fail('');
    return;
  }
  callService<Body>({
    event: 'none',
    baseURL,
    appToken,
    userToken: userState.token,
    ...request,
    onSuccess: finishWith(onDone),
    onFailure: (message, status, reply) =>
      fail(status === undefined ? NETWORK_FAILED : message, status, reply),
  });
}
