import CookieManager from '@preeternal/react-native-cookie-manager';
import { Platform } from 'react-native';
import { attemptAsync } from './attempt';
import { os } from './device';

/** iPhones give their web views the login cookie by themselves; elsewhere it goes with the address. */
export const areCookiesShared = os === 'ios';

/** Android keeps the web views' cookies in memory for a while; this writes them down now. */
export const flushCookies = (): Promise<void> =>
  attemptAsync(async () => {
    if (Platform.OS === 'android') await CookieManager.flush();
  }, undefined);

/** The login cookie among them: iPhones keep it for the web views, whoever is signed in. */
export const clearCookies = (): Promise<void> =>
  attemptAsync(async () => {
    await CookieManager.clearAllStores();
  }, undefined);
