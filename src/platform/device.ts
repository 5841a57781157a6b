import { Platform } from 'react-native';
import DeviceInfo from 'react-native-device-info';

/** The system that the app runs on. The browser build counts as one of the two as well. */
export const os: 'android' | 'ios' = Platform.OS === 'ios' ? 'ios' : 'android';

export const device = {
  model: (): string => DeviceInfo.getModel(),
  brand: (): string => DeviceInfo.getBrand(),
  /** Such as "13" on Android, "17.2" on iOS. */
  systemVersion: (): string => DeviceInfo.getSystemVersion(),
  /** 0 on iOS. */
  androidApiLevel: (): number => (Platform.OS === 'android' ? Number(Platform.Version) : 0),
  /** An iPhone whose display has a cut-out. */
  isNotchedIphone: (): boolean => Platform.OS === 'ios' && DeviceInfo.hasNotch(),
  /** Android builds the views of hidden screens as well, and attaches them anew when they appear. */
  canDrawHidden: (): boolean => Platform.OS !== 'android',
  uniqueId: (): Promise<string> => DeviceInfo.getUniqueId(),
  name: (): Promise<string> => DeviceInfo.getDeviceName(),
  apiLevel: (): Promise<number> => DeviceInfo.getApiLevel(),
  ipAddress: (): Promise<string> => DeviceInfo.getIpAddress(),
  /** What the phone's own web view calls itself. */
  userAgent: (): Promise<string> => DeviceInfo.getUserAgent(),
};
