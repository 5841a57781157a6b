import * as SecureStore from 'expo-secure-store';

/** Keychain and Keystore. Key names hold letters, digits, ".", "-" and "_" only. */
export interface SecureTexts {
  /** Null when nothing is stored or the phone can no longer read it (restored from a backup). */
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

const options: SecureStore.SecureStoreOptions = {
  keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
};

export const secureStore: SecureTexts = {
  getItem: (key) => SecureStore.getItemAsync(key, options).catch(() => null),
  setItem: (key, value) => SecureStore.setItemAsync(key, value, options),
  removeItem: (key) => SecureStore.deleteItemAsync(key, options),
};
