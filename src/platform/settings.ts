import Constants from 'expo-constants';
import { readEnvironment, type Settings, toSettings } from './settingsTable';

export type { Settings } from './settingsTable';

/** What the deployment supplied when the app was built. Unit tests run without a build. */
export const settings: Settings =
  (Constants.expoConfig?.extra?.settings as Settings | undefined) ??
  toSettings(readEnvironment({}));
