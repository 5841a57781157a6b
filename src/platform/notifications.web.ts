/*
 * Shows and asks nothing in the browser. Only the channels are remembered, in a map that is empty
 * again after the page reloads.
 */
import type { LocalNotification, NotificationChannel, OpenedNotification } from './notifications';

const channels = new Map<string, NotificationChannel>();

export const notifications = {
  // Calls neither handler, so nothing may wait here for a token.
  configure(_handlers: {
    onRegister(registration: { token: string }): void;
    onOpened(notification: OpenedNotification): void;
  }): void {},
  show: async (_notification: LocalNotification): Promise<void> => {},
  requestAndroidPermission: async (): Promise<void> => {},
  checkPermissions: async (): Promise<{ alert: boolean } | null> => ({ alert: true }),
  setBadgeCount: async (_count: number): Promise<void> => {},
  createChannel: async (channel: NotificationChannel): Promise<void> => {
    // A channel with a known id replaces the earlier one and keeps its place in the list.
    channels.set(channel.id, channel);
  },
  deleteChannel: async (id: string): Promise<void> => {
    channels.delete(id);
  },
  listChannelIds: async (): Promise<string[]> => [...channels.keys()],
  isChannelBlocked: async (_id: string): Promise<boolean | null> => false,
};
