import { FCM_TOKEN } from '@/core/constants';
import { device, os } from '@/platform/device';
import { keyValue } from '@/platform/keyValue';
import { notifications, type OpenedNotification } from '@/platform/notifications';
import { type PushMessage, push } from '@/platform/push';

type UrlHandler = (url: string) => void;
type TokenHandler = (token: string) => void;

/** From this version on Android itself asks the user whether an app may notify. */
const ANDROID_ASKS_FROM = 33;

const textOf = (value: unknown): string | undefined =>
  typeof value === 'string' ? value : undefined;

/** Joins the push messages and the phone's own notifications to the app. One per run. */
export class NotificationListener {
  /** Of the push message that was followed last. */
  private openedId?: string;

  constructor(
    private readonly onUrl: UrlHandler,
    private readonly onToken?: TokenHandler,
  ) {
    this.init();
    this.configure();
  }

  init(): void {
    void this.checkNotificationPermission();
    this.onFcmTokenChange();
    this.backgroundState();
    this.foregroundState();
    push.onOpened(this.openPush);
    void push.getInitial().then(this.openPush);
  }

  async checkNotificationPermission(): Promise<void> {
    if (os === 'android' && device.androidApiLevel() >= ANDROID_ASKS_FROM) {
      await notifications.requestAndroidPermission();
    } else if (!(await push.hasPermission())) {
      await this.promptForNotificationPermission();
    }
  }

  async promptForNotificationPermission(): Promise<void> {
    await push.requestPermission({ provisional: true });
  }

  onFcmTokenChange(): void {
    push.onToken(this.takeToken);
  }

  /** A message in the background shows itself; the app does nothing with it. */
  backgroundState(): void {
    push.setBackgroundHandler(async () => {});
  }

  foregroundState(): void {
    push.onMessage((message) => this.showNotification(message));
  }

  configure(): void {
    notifications.configure({
      onRegister: ({ token }) => this.takeToken(token),
      onOpened: this.openLocal,
    });
  }

  showNotification({ notification, data }: PushMessage): void {
    void notifications.show({
      channelId: notification?.android?.channelId,
      title: notification?.title || 'Solvantra Updates',
      message: notification?.body ?? '',
      data: data ?? {},
    });
  }

  /** Other code reads the stored text as it is, so it stays JSON text. */
  private takeToken = (token: string): void => {
    if (!token) return;
    void keyValue.setItem(FCM_TOKEN, JSON.stringify(token)).catch(() => undefined);
    this.onToken?.(token);
  };

  private openPush = (message: PushMessage | null): void => {
    // An iPhone tells twice of the message that starts the app: as opened, and as the first one.
    if (!message || (message.messageId && message.messageId === this.openedId)) return;
    this.openedId = message.messageId;
    const url = textOf(message.data?.screenRedirectUrl);
    if (url) this.onUrl(url);
  };

  private openLocal = ({ data, finish }: OpenedNotification): void => {
    this.onUrl(textOf(data.externalUrl) || textOf(data.screenRedirectUrl) || '');
    finish();
  };
}
