import type { StoreVersion } from './update';

// A page in the browser is always the newest version.
export const InAppUpdate = {
  checkUpdate: async (_mode: 'immediate' | 'flexible'): Promise<void> => {},
};

export const checkStoreVersion = async (): Promise<StoreVersion | null> => null;
