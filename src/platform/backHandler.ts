import { BackHandler } from 'react-native';

/**
 * Asks the handler at each press of the back button. Handlers that came later are asked first; one
 * that answers true has used the press up. Returns the end of the subscription.
 */
export function onBackPress(handler: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', handler);
  return () => subscription.remove();
}

export const exitApp = (): void => BackHandler.exitApp();
