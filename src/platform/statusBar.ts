import { StatusBar } from 'react-native';

/**
 * Puts the look of the system's icons on top of those asked for before. The function that comes back
 * takes it away again.
 */
export function pushStatusBarStyle(barStyle: 'light-content' | 'dark-content'): () => void {
  const entry = StatusBar.pushStackEntry({ barStyle, animated: true });
  return () => StatusBar.popStackEntry(entry);
}
