import { useMemo, useRef, useState } from 'react';
import { type LoadRequest, OnceOnly, sendChange } from '@/core/load';
import type { FetchErrorHandler, ResponseEnvelope } from '@/core/request/types';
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
        let said = '';
        sendChange<Body>({
          ...request,
          onEnd: () => {
            once.release();
            setRunning(false);
          },
          handler: {
            ...latestHost.current(),
            showToast: (message) => {
              said = message;
            },
          },
          onDone,
          onFailure: (message) => {
            onFailure?.();
            latestHost.current()?.showToast?.(said || message || TRY_AGAIN);
          },
        });
      },
    [once, latestHost],
  );
  return { isRunning, send };
}
