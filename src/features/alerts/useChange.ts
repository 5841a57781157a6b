import { useMemo, useRef, useState } from 'react';
import {
  type Ask,
  type Change as ChangeOnServer,
  type Loader,
  type LoadRequest,
  OnceOnly,
  sendChange,
} from '@/core/load';
import type { FetchErrorHandler, ResponseEnvelope } from '@/core/request/types';
import { useLatest } from '@/ui/host/session';

export interface Change<Body>
  extends LoadRequest,
    Pick<ChangeOnServer<Body>, 'subject' | 'loader'> {
  /** Not called once another user is signed in, or another country chosen. */
  onDone: (reply: ResponseEnvelope<Body>) => void;
  onFailure?: (message: string, status?: number) => void;
}

export interface Changes {
  isRunning: boolean;
  /** False when another change is on its way. */
  send: <Body>(change: Change<Body>) => boolean;
}

const TRY_AGAIN = 'Please try again';

/**
 * Changes on the server, one at a time: while one is on its way, another press does nothing. Why one
 * has failed is told by the host.
 */
export function useChange(host: () => FetchErrorHandler | null | undefined): Changes {
  const [isRunning, setRunning] = useState(false);
  const latestHost = useLatest(host);
  const once = useRef(new OnceOnly()).current;
  const send = useMemo(
    () =>
      <Body>({ onDone, onFailure, ...request }: Change<Body>) => {
        if (!once.take()) return false;
        setRunning(true);
        let said = '';
        const handler: FetchErrorHandler = {
          ...latestHost.current(),
          showToast: (message) => {
            said = message;
          },
        };
        sendChange<Body>({
          ...request,
          handler,
          onEnd: () => {
            once.release();
            setRunning(false);
          },
          onDone,
          onFailure: (message, status) => {
            onFailure?.(message, status);
            latestHost.current()?.showToast?.(said || message || TRY_AGAIN);
          },
        });
        return true;
      },
    [once, latestHost],
  );
  return { isRunning, send };
}

/** Lays a change over what was loaded. An answer on its way may not know of it, so another is asked for. */
export function applyChange<Value, Asked extends Ask<void, Value>>(
  loader: Loader<void, Value, Asked>,
  change: (value: Value) => Value,
): void {
  loader.patch(change);
  if (loader.getState().running || loader.value === undefined) loader.refresh();
}
