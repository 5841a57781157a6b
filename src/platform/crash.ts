import {
  crash,
  getCrashlytics,
  log,
  recordError as record,
  setAttribute,
  setCrashlyticsCollectionEnabled,
  setUserId,
} from '@react-native-firebase/crashlytics';
import * as Sentry from '@sentry/react-native';
import type { ComponentType } from 'react';
import { attemptAsync } from './attempt';
import { firebaseApp } from './firebase';
import { settings } from './settings';

type Service = ReturnType<typeof getCrashlytics>;

function quietly(action: (service: Service) => unknown): void {
  void attemptAsync(async () => action(getCrashlytics(firebaseApp())), undefined);
}

// The first reporter. Its failures never reach the caller.
export const crashLog = {
  setCollection: (enabled: boolean) =>
    quietly((service) => setCrashlyticsCollectionEnabled(service, enabled)),
  setUser: (id: string) => quietly((service) => setUserId(service, id)),
  setAttribute: (name: string, value: string) =>
    quietly((service) => setAttribute(service, name, value)),
  line: (text: string) => quietly((service) => log(service, text)),
  /** An error that the app survived. */
  recordError: (error: Error) => quietly((service) => record(service, error)),
  /** Ends the app, to see a crash arrive at the service. */
  testCrash: () => quietly((service) => crash(service)),
};

export interface SecondReporterOptions {
  release: string;
  dist: string;
  tracesSampleRate: number;
}

/** Does nothing in a build without the reporter's address. */
export function startSecondReporter(options: SecondReporterOptions): void {
  if (settings.sentryDsn) Sentry.init({ dsn: settings.sentryDsn, ...options });
}

/** The second reporter's own frame around the root component. */
export function wrapRoot(Root: ComponentType): ComponentType {
  return Sentry.wrap(Root as ComponentType<Record<string, unknown>>) as ComponentType;
}
