/*
 * Keeps the entries in `localStorage`, which works synchronously: each call is done before its
 * promise is returned, so the order holds without a queue.
 */
import type { KeyValue } from './keyValue';
import { SECRET_PREFIX } from './secureStore.web';

/**
 * Secrets lie in the same storage. Unfiltered, they would go too when a caller removes all listed
 * keys.
 */
const ownKeys = () => Object.keys(localStorage).filter((key) => !key.startsWith(SECRET_PREFIX));

export const keyValue: KeyValue = {
  getItem: async (key) => localStorage.getItem(key),
  setItem: async (key, value) => localStorage.setItem(key, value),
  removeItem: async (key) => localStorage.removeItem(key),
  getAllKeys: async () => ownKeys(),
  multiGet: async (keys) => keys.map((key) => [key, localStorage.getItem(key)]),
  multiRemove: async (keys) => {
    for (const key of keys) localStorage.removeItem(key);
  },
};
