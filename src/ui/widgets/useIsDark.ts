import { Theme } from '@/core/constants';
import type { RootState } from '@/core/store';
import { getTheme } from '@/core/theme';
import { useStoreValue } from './useStoreValue';

const isDark = ({ userPreferences: { colorTheme, defaultTheme } }: RootState) =>
  getTheme(colorTheme, defaultTheme) === Theme.Dark;

/** Whether the user has chosen the dark theme. */
export const useIsDark = (): boolean => useStoreValue(isDark);
