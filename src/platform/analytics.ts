/*
 * Sends events and screen views to Firebase Analytics without waiting for the result.
 */
import { getAnalytics, logEvent as log } from '@react-native-firebase/analytics';
import { attemptAsync } from './attempt';
import { firebaseApp } from './firebase';

/** Failures are of no interest to anyone who logs. */
export function logEvent(name: string, params?: Record<string, unknown>): void {
  // firebaseApp() is called inside the action, so that its failure is swallowed too.
  void attemptAsync(async () => log(getAnalytics(firebaseApp()), name, params), undefined);
}

export function logScreenView(screen: string): void {
  logEvent('screen_view', { screen_name: screen, screen_class: screen });
}
