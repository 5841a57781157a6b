import { fetcher } from '@/core/request';
import { USER_NOTIFICATION_SETTING } from '@/core/request/endpoints';
import type { SessionProps } from '@/core/session';
import { type NotificationChannel, notifications } from '@/platform/notifications';

/** The remote settings have names of their own for what the system calls id, name and description. */
export interface ChannelSettings extends Partial<NotificationChannel> {
  channelId?: string;
  channelName?: string;
  channelDescription?: string;
}

export function createNotificationChannels(channels?: ChannelSettings[] | null): void {
  for (const { channelId, channelName, channelDescription, ...channel } of channels ?? []) {
    const id = channel.id ?? channelId;
    if (!id) continue;
    void notifications.createChannel({
      name: channelName,
      description: channelDescription,
      ...channel,
      id,
    });
  }
}

export function deleteNotificationChannels(channelIds?: string[] | null): void {
  for (const id of channelIds ?? []) void notifications.deleteChannel(id);
}

/** Tells the server which kinds of notification the user has blocked in the system settings. */
export async function updateChannelsFromAndroidSettings({
  baseURL,
  appToken,
  userState,
}: Pick<SessionProps, 'baseURL' | 'appToken' | 'userState'>): Promise<void> {
  if (!baseURL) return;
  const permission = await notifications.checkPermissions();
  if (!permission) return;
  let body: object = { notificationPermission: false };
  if (permission.alert) {
    const ids = await notifications.listChannelIds();
    const blocked = await Promise.all(ids.map(notifications.isChannelBlocked));
    if (blocked.includes(null)) return;
    const fieldConfigs = ids.map((fieldName, at) => ({
      fieldName,
      configValue: !blocked[at],
      configType: 'mobile',
    }));
    body = { notificationPermission: true, fieldConfigs };
  }
  fetcher(baseURL + USER_NOTIFICATION_SETTING, 'POST', body, null, appToken, userState.token);
}
