import { useReducer, useState, useSyncExternalStore } from 'react';
import { Changes } from './Changes';
import { isChanging, subscribeChanges } from './change';

/** Changes of a component, which draws again when one begins and ends. */
export function useChange(): Changes {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const [changes] = useState(() => new Changes(redraw));
  return changes;
}

/** `isChanging` for what is drawn. */
export const useIsChanging = (...targets: string[]): boolean =>
  useSyncExternalStore(subscribeChanges, () => isChanging(...targets));
