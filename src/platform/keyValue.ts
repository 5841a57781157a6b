/*
 * Puts the storage calls into one queue: each method hands its call to `inOrder`, which starts it
 * only when the one before has settled. So a read that is called right after a write sees what was
 * written, even if nobody awaited the write.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';

/** Plain text storage on the device. Operations take effect in the order in which they are called. */
export interface KeyValue {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  getAllKeys(): Promise<readonly string[]>;
  multiGet(keys: readonly string[]): Promise<readonly [string, string | null][]>;
  multiRemove(keys: readonly string[]): Promise<void>;
}

let last: Promise<unknown> = Promise.resolve();

function inOrder<T>(action: () => Promise<T>): Promise<T> {
  const next = last.then(action, action);
  // The queue goes on from a copy that can't reject, so a failed call doesn't hold up the next
  // one. The caller still gets the failure through `next`.
  last = next.catch(() => undefined);
  return next;
}

export const keyValue: KeyValue = {
  getItem: (key) => inOrder(() => AsyncStorage.getItem(key)),
  setItem: (key, value) => inOrder(() => AsyncStorage.setItem(key, value)),
  removeItem: (key) => inOrder(() => AsyncStorage.removeItem(key)),
  getAllKeys: () => inOrder(() => AsyncStorage.getAllKeys()),
  multiGet: (keys) => inOrder(() => AsyncStorage.multiGet(keys)),
  multiRemove: (keys) => inOrder(() => AsyncStorage.multiRemove(keys)),
};
