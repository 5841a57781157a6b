import { useMemo, useRef, useState } from 'react';
import { type LoadRequest, OnceOnly, whileSameAsker } from '@/core/load';
import { callService } from '@/core/request/service';
import type { FetchErrorHandler, ResponseEnvelope } from '@/core/request/types';
import { mapSession } from '@/core/session';
import { store } from '@/core/store';
import { useLatest } from '@/ui/host/session';

export interface Change<Body> extends LoadRequest {
  /** Not called once another user is signed in, or another country chosen. */
  onDone: (reply: ResponseEnvelope<Body>) => void;
  onFailure?: () => void;
}

const TRY_AGAIN = 'Please try again';

/**
 * Changes on the server, one at a time: while one is on its way, another press does nothing. Why one
 * has failed is told by the host.
 */
export function useChange(host: () => FetchErrorHandler | null | undefined) {
  const [isRunning, setRunning] = useState(false);
  const latestHost = useLatest(host);
  const once = useRef(new OnceOnly()).current;
  const send = useMemo(
    () =>
      <Body>({ onDone, onFailure, ...request }: Change<Body>) => {
        if (!once.take()) return;
        setRunning(true);
        const { baseURL, appToken, userState } = mapSession(store.getState());
        const finishWith = <Answer extends unknown[]>(callback: (...answer: Answer) => void) => {
          const apply = whileSameAsker(callback);
          return (...answer: Answer) => {
            once.release();
            setRunning(false);
            apply(...answer);
          };
        };
        let said = '';
        const fail = finishWith((message: string) => {
          onFailure?.();
          latestHost.current()?.showToast?.(said || message || TRY_AGAIN);
        });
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
          handler: {
            ...latestHost.current(),
            showToast: (message) => {
              said = message;
            },
          },
          onSuccess: finishWith(onDone),
          onFailure: fail,
        });
      },
    [once, latestHost],
  );
  return { isRunning, send };
}
