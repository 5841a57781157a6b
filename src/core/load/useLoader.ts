import { useEffect, useState, useSyncExternalStore } from 'react';
import type { Ask, Loader, LoadState } from './Loader';

/** A loader for as long as the component stands: `useLoader(() => new Loader({ ... }))`. */
export function useLoader<Made extends { drop: () => void }>(make: () => Made): Made {
  const [loader] = useState(make);
  useEffect(() => loader.drop, [loader]);
  return loader;
}

/** How a loader stands; the component draws again when that changes. */
export const useLoadState = <Question, Value, Asked extends Ask<Question, Value>>(
  loader: Loader<Question, Value, Asked>,
): LoadState<Question, Value> => useSyncExternalStore(loader.subscribe, loader.getState);
