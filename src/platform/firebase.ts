import { getApp, getApps, initializeApp } from '@react-native-firebase/app';
import { attempt } from './attempt';
import { settings } from './settings';

/** Whether the phone's services run in this build: its own files or an earlier call set them up. */
export const hasFirebase = (): boolean => attempt(() => getApps().length > 0, false);

/** Sets the services up from the settings when the build's own files have not done it. */
export async function startFirebase(): Promise<void> {
  if (hasFirebase() || !settings.firebase) return;
  const { projectId } = settings.firebase;
  try {
    await initializeApp({
      ...settings.firebase,
      databaseURL: `https://${projectId}.firebaseio.com`,
      storageBucket: `${projectId}.appspot.com`,
    });
  } catch {
    // The app runs without analytics, push messages and new remote settings.
  }
}

/** Throws when the build has no such services. */
export const firebaseApp = () => getApp();
