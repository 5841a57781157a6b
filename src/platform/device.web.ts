/** A browser on an Apple phone shows the app as it is there, every other one as on Android. */
export const os: 'android' | 'ios' = /iPhone|iPad|iPod/.test(navigator.userAgent)
  ? 'ios'
  : 'android';

const ANDROID_API_LEVEL = 34;
const isIos = os === 'ios';

export const device = {
  model: (): string => 'Browser',
  brand: (): string => 'Browser',
  systemVersion: (): string => (isIos ? '17.2' : '14'),
  androidApiLevel: (): number => (isIos ? 0 : ANDROID_API_LEVEL),
  isNotchedIphone: (): boolean => false,
  canDrawHidden: (): boolean => true,
  uniqueId: async (): Promise<string> => 'browser',
  name: async (): Promise<string> => 'Browser',
  apiLevel: async (): Promise<number> => (isIos ? -1 : ANDROID_API_LEVEL),
  ipAddress: async (): Promise<string> => '127.0.0.1',
  userAgent: async (): Promise<string> => navigator.userAgent,
};
