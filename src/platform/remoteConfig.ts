import {
  fetchAndActivate,
  fetchConfig,
  getRemoteConfig,
  getString,
} from '@react-native-firebase/remote-config';
import { firebaseApp, hasFirebase } from './firebase';
import { practiceConfig } from './practiceConfig';

export interface RemoteConfig {
  /** Asks the service for the values; a cache expiry of 0 seconds passes by its cache. */
  fetch(cacheExpirySeconds: number): Promise<void>;
  /** Fetches and makes the fetched values the ones that `getString` reads. */
  fetchAndActivate(): Promise<void>;
  /** The empty text when the service has no such parameter. */
  getString(parameter: string): string;
}

const service: RemoteConfig = {
  fetch: async (cacheExpirySeconds) => {
    const config = getRemoteConfig(firebaseApp());
    // Set as a whole: the service hands out a copy of its settings.
    config.settings = {
      ...config.settings,
      minimumFetchIntervalMillis: cacheExpirySeconds * 1000,
    };
    await fetchConfig(config);
  },
  fetchAndActivate: async () => {
    await fetchAndActivate(getRemoteConfig(firebaseApp()));
  },
  getString: (parameter) => getString(getRemoteConfig(firebaseApp()), parameter),
};

/** A build without the service's files tries the practice server, so that it can be used too. */
export const remoteConfig: RemoteConfig = hasFirebase() ? service : practiceConfig;
