import * as Application from 'expo-application';
import { startUpdate } from 'expo-in-app-updates';
import { Platform } from 'react-native';
import { attemptAsync } from './attempt';
import { sendHttp } from './http';
import { settings } from './settings';

export interface StoreVersion {
  needsUpdate: boolean;
  notes?: string;
  url: string;
}

/** Android: the store's own dialog over the app. Nothing happens when there is no newer version. */
export const InAppUpdate = {
  checkUpdate: (mode: 'immediate' | 'flexible'): Promise<void> =>
    attemptAsync(async () => {
      if (Platform.OS === 'android') await startUpdate(mode === 'immediate');
    }, undefined),
};

function isNewer(store: string, own: string): boolean {
  const [a, b] = [store, own].map((version) => version.split('.').map(Number));
  for (let i = 0; i < Math.max(a.length, b.length); i++) {
    const difference = (a[i] || 0) - (b[i] || 0);
    if (difference !== 0) return difference > 0;
  }
  return false;
}

/** iOS: compares this build with the version in the store. Null when the store gives no answer. */
export const checkStoreVersion = (): Promise<StoreVersion | null> =>
  attemptAsync(async () => {
    if (Platform.OS !== 'ios') return null;
    const id = encodeURIComponent(Application.applicationId ?? '');
    const response = await sendHttp(`https://itunes.apple.com/lookup?bundleId=${id}`);
    const { results } = (await response.json()) as {
      results: { version: string; releaseNotes?: string; trackViewUrl?: string }[];
    };
    const [found] = results;
    return {
      needsUpdate: isNewer(found.version, Application.nativeApplicationVersion ?? found.version),
      notes: found.releaseNotes,
      url: found.trackViewUrl ?? settings.iosStoreUrl,
    };
  }, null);
