import { useSyncExternalStore } from 'react';
import { type RootState, store } from '@/core/store';

/** Follows one value of the store. `select` must give back the same value for the same state. */
export function useStoreValue<Value>(select: (state: RootState) => Value): Value {
  const read = () => select(store.getState());
  return useSyncExternalStore(store.subscribe, read, read);
}
