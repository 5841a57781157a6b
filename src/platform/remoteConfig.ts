import {
  fetchAndActivate,
  fetchConfig,
  getRemoteConfig,
  getString,
} from '@react-native-firebase/remote-config';
import { firebaseApp } from './firebase';

export interface RemoteConfig {
  /** Asks the service for the values; a cache expiry of 0 seconds passes by its cache. */
  fetch(cacheExpirySeconds: number): Promise<void>;
  /** Fetches and makes the fetched values the ones that `getString` reads. */
  fetchAndActivate(): Promise<void>;
  /** The empty text when the service has no such parameter. */
  getString(parameter: string): string;
}

export const remoteConfig: RemoteConfig = {
  fetch: async (cacheExpirySeconds) => {
    const service = getRemoteConfig(firebaseApp());
    // Set as a whole: the service hands out a copy of its settings.
    service.settings = {
      ...service.settings,
      minimumFetchIntervalMillis: cacheExpirySeconds * 1000,
    };
    await fetchConfig(service);
  },
  fetchAndActivate: async () => {
    await fetchAndActivate(getRemoteConfig(firebaseApp()));
  },
  getString: (parameter) => getString(getRemoteConfig(firebaseApp()), parameter),
};
