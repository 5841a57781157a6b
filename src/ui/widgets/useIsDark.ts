import { useSyncExternalStore } from 'react';
import { Theme } from '@/core/constants';
import { store } from '@/core/store';
import { getTheme } from '@/core/theme';

function isDark(): boolean {
  const { colorTheme, defaultTheme } = store.getState().userPreferences;
  return getTheme(colorTheme, defaultTheme) === Theme.Dark;
}

/** Whether the user has chosen the dark theme. */
export const useIsDark = (): boolean => useSyncExternalStore(store.subscribe, isDark, isDark);
