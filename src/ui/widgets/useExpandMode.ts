import type { RootState } from '@/core/store';
import { useStoreValue } from './useStoreValue';

const expandModeOf = ({ userPreferences }: RootState) => Boolean(userPreferences.expandMode);

/** Whether the user has opened all cards of the app. */
export const useExpandMode = (): boolean => useStoreValue(expandModeOf);
