import {
  AuthorizationStatus,
  getInitialNotification,
  getMessaging,
  getToken,
  hasPermission,
  onMessage,
  onNotificationOpenedApp,
  onTokenRefresh,
  requestPermission,
  setBackgroundMessageHandler,
} from '@react-native-firebase/messaging';
import { AppRegistry } from 'react-native';
import { attempt, attemptAsync } from './attempt';
import { firebaseApp } from './firebase';
import { isRestarted } from './restart';

export interface PushMessage {
  messageId?: string;
  notification?: { title?: string; body?: string; android?: { channelId?: string } };
  data?: Record<string, unknown>;
}

/** The name under which the messaging service looks for the task of a message in the background. */
const BACKGROUND_TASK = 'ReactNativeFirebaseMessagingHeadlessTask';

const service = () => getMessaging(firebaseApp());
const nothing = () => {};

export const push = {
  /** Whether the messaging service may show notifications. */
  hasPermission: (): Promise<boolean> =>
    attemptAsync(async () => (await hasPermission(service())) > AuthorizationStatus.DENIED, false),
  /** "Provisional" delivers quietly on iOS until the user decides. */
  requestPermission: (options: { provisional: boolean }): Promise<boolean> =>
    attemptAsync(
      async () => (await requestPermission(service(), options)) > AuthorizationStatus.DENIED,
      false,
    ),
  /** Rejects when the build or the phone has no messaging service. */
  getToken: async (): Promise<string> => getToken(service()),
  /** Each subscription returns its end. */
  onToken: (listener: (token: string) => void): (() => void) =>
    attempt(() => onTokenRefresh(service(), listener), nothing),
  /** Messages that arrive while the app is in the foreground. */
  onMessage: (listener: (message: PushMessage) => void): (() => void) =>
    attempt(() => onMessage(service(), listener as () => void), nothing),
  /** The user opened a notification while the app was in the background. */
  onOpened: (listener: (message: PushMessage) => void): (() => void) =>
    attempt(() => onNotificationOpenedApp(service(), listener as () => void), nothing),
  /** The notification that started the app, else null. It comes again when the app restarts itself. */
  getInitial: (): Promise<PushMessage | null> =>
    attemptAsync(async () => {
      const message = await getInitialNotification(service());
      return (await isRestarted) ? null : (message as PushMessage | null);
    }, null),
  setBackgroundHandler: (handler: (message: PushMessage) => Promise<void>): void =>
    attempt(
      () => setBackgroundMessageHandler(service(), (message) => handler(message as PushMessage)),
      undefined,
    ),
};

/** For the first file only: the system may start it without a screen to deliver a message. */
export function registerBackgroundTask(task: (message: PushMessage) => Promise<void>): void {
  AppRegistry.registerHeadlessTask(BACKGROUND_TASK, () => task as (data: unknown) => Promise<void>);
}
