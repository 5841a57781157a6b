import { getApp, getApps } from '@react-native-firebase/app';
import { attempt } from './attempt';

/** Whether the phone's services run in this build. They start by themselves from its own files. */
export const hasFirebase = (): boolean => attempt(() => getApps().length > 0, false);

/** Throws when the build has no such services. */
export const firebaseApp = () => getApp();
