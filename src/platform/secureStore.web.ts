import type { SecureTexts } from './secureStore';

// A browser has no Keychain. The browser build serves for trying the app out against the practice
// server; its secrets stay apart from the plain storage so that nothing lists them there.
export const SECRET_PREFIX = 'secure:';

export const secureStore: SecureTexts = {
  getItem: async (key) => localStorage.getItem(SECRET_PREFIX + key),
  setItem: async (key, value) => localStorage.setItem(SECRET_PREFIX + key, value),
  removeItem: async (key) => localStorage.removeItem(SECRET_PREFIX + key),
};
