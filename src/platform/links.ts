import * as Linking from 'expo-linking';
import { isRestarted } from './restart';

/** The address that opened the app, else null. The system repeats it when the app restarts itself. */
export const getInitialUrl = async (): Promise<string | null> =>
  (await isRestarted) ? null : Linking.getInitialURL();

/** Addresses that the system hands to the running app. Returns the end of the reports. */
export function subscribeUrls(listener: (url: string) => void): () => void {
  const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
  return () => subscription.remove();
}

/** Whether some app on the phone opens such an address. */
export const canOpenExternally = (url: string): Promise<boolean> =>
  Linking.canOpenURL(url).catch(() => false);

/** Hands the address to the system's browser or to the app that owns it. Rejects when none does. */
export async function openExternally(url: string): Promise<void> {
  await Linking.openURL(url);
}

/** This app's page in the system settings. */
export const openSystemSettings = (): Promise<void> => Linking.openSettings();
