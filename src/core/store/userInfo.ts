/** Whether the user's details have loaded since the app started; signing out does not reset it. */
export const SVUserInfo = { userInfoLoaded: false };

/** Runs the callback when the details are there; a callback that comes earlier is not kept. */
export function userDetailsCallback(callback?: (() => void) | null): void {
  if (SVUserInfo.userInfoLoaded && typeof callback === 'function') {
    callback();
  }
}
