import { useLayoutEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import { mapSession, type SessionProps } from '@/core/session';
import type { AppThunk } from '@/core/store';
import { doGuestLogin } from '@/core/store/actions';

export const useSession = (): SessionProps => useSelector(mapSession);

/** The newest value for answers that arrive after the drawing they were asked from. */
export function useLatest<Value>(value: Value): { readonly current: Value } {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}

/** For a user whose sign-in was refused. A guest stays one: starting over would drop the token. */
export const becomeGuest = (): AppThunk => (dispatch, getState) => {
  if (!getState().user.isGuestUser) dispatch(doGuestLogin());
};
