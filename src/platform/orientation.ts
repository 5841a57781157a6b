/*
 * Locks the screen's direction or frees it. Failures are swallowed, so the promise doesn't tell a
 * caller whether the request was granted.
 */
import * as ScreenOrientation from 'expo-screen-orientation';

/** A display that refuses a lock keeps its direction. */
const lock = (to: ScreenOrientation.OrientationLock): Promise<void> =>
  ScreenOrientation.lockAsync(to).catch(() => undefined);

export const orientation = {
  lockToLandscape: () => lock(ScreenOrientation.OrientationLock.LANDSCAPE),
  lockToPortrait: () => lock(ScreenOrientation.OrientationLock.PORTRAIT_UP),
  unlockAll: () => ScreenOrientation.unlockAsync().catch(() => undefined),
};
