import * as Notifications from 'expo-notifications';
import { PermissionsAndroid, Platform } from 'react-native';
import { attemptAsync } from './attempt';
import { push } from './push';

export interface NotificationChannel {
  id: string;
  name?: string;
  description?: string;
  /** As Android counts: from 0, blocked, to 5, urgent. */
  importance?: number;
  vibrate?: boolean;
}

export interface LocalNotification {
  channelId?: string;
  title: string;
  message: string;
  data: Record<string, unknown>;
}

/** A local notification that the user tapped; `finish` tells iOS that nothing new was loaded. */
export interface OpenedNotification {
  data: Record<string, unknown>;
  finish(): void;
}

const isAndroid = Platform.OS === 'android';

/** The library counts Android's degrees of importance from 2 on. */
const FIRST_IMPORTANCE = Notifications.AndroidImportance.NONE;
const STANDARD_IMPORTANCE = 3;

const isPush = ({ trigger }: Notifications.NotificationRequest): boolean =>
  trigger !== null && 'type' in trigger && trigger.type === 'push';

export const notifications = {
  /**
   * Shows notifications in the foreground too, asks for the permission to alert, set the badge and
   * sound, and reports the push token of the registration and every notification that is opened,
   * the one that started the app among them.
   */
  configure(handlers: {
    onRegister(registration: { token: string }): void;
    onOpened(notification: OpenedNotification): void;
  }): void {
    Notifications.setNotificationHandler({
      handleNotification: async ({ request }) => {
        // On iOS a push message passes here too, and the app shows a notification of its own for it.
        const isShown = !isPush(request);
        return {
          shouldShowBanner: isShown,
          shouldShowList: isShown,
          shouldPlaySound: isShown,
          shouldSetBadge: isShown,
        };
      },
    });
    const open = (response: Notifications.NotificationResponse | null) => {
      // A push that the messaging service showed is reported by that service.
      const request = response?.notification.request;
      if (!request || isPush(request)) return;
      handlers.onOpened({ data: request.content.data ?? {}, finish: () => {} });
    };
    Notifications.addNotificationResponseReceivedListener(open);
    void attemptAsync(async () => open(Notifications.getLastNotificationResponse()), undefined);
    void attemptAsync(async () => {
      // Android shows one question at a time, and may leave a second one without an answer for ever.
      if (!isAndroid) {
        await Notifications.requestPermissionsAsync({
          ios: { allowAlert: true, allowBadge: true, allowSound: true },
        });
      }
      // iOS gives the phone a token of its own; senders know it by that of the messaging service.
      handlers.onRegister({ token: await push.getToken() });
    }, undefined);
  },

  show: ({ channelId, title, message, data }: LocalNotification): Promise<void> =>
    attemptAsync(async () => {
      await Notifications.scheduleNotificationAsync({
        content: { title, body: message, data },
        trigger: isAndroid && channelId ? { channelId } : null,
      });
    }, undefined),

  /** Android 13 and later ask the user before an app may notify. */
  requestAndroidPermission: (): Promise<void> =>
    attemptAsync(async () => {
      await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.POST_NOTIFICATIONS);
    }, undefined),

  /** Null when the system gives no answer. */
  checkPermissions: (): Promise<{ alert: boolean } | null> =>
    attemptAsync(async () => {
      const { granted, ios } = await Notifications.getPermissionsAsync();
      return { alert: ios ? ios.allowsAlert === true : granted };
    }, null),

  setBadgeCount: (count: number): Promise<void> =>
    attemptAsync(async () => {
      await Notifications.setBadgeCountAsync(count);
    }, undefined),

  // Channels exist on Android only; elsewhere the list is empty.
  createChannel: ({ id, name, description, importance, vibrate }: NotificationChannel) =>
    attemptAsync(async () => {
      if (!isAndroid) return;
      await Notifications.setNotificationChannelAsync(id, {
        name: name ?? id,
        description,
        importance: FIRST_IMPORTANCE + (importance ?? STANDARD_IMPORTANCE),
        enableVibrate: vibrate,
      });
    }, undefined),

  deleteChannel: (id: string): Promise<void> =>
    attemptAsync(async () => {
      if (isAndroid) await Notifications.deleteNotificationChannelAsync(id);
    }, undefined),

  listChannelIds: (): Promise<string[]> =>
    attemptAsync(
      async () => (await Notifications.getNotificationChannelsAsync()).map(({ id }) => id),
      [],
    ),

  /** Null when the system gives no answer. */
  isChannelBlocked: (id: string): Promise<boolean | null> =>
    attemptAsync(async () => {
      const channel = await Notifications.getNotificationChannelAsync(id);
      return channel ? channel.importance === Notifications.AndroidImportance.NONE : null;
    }, null),
};
