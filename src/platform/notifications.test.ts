/*
 * Checks that registration for push messages doesn't hang on a permission question. Both ways of
 * asking share `mockAsk`, which answers the first question after 10 ms and leaves a later one
 * pending for good.
 */
import { PermissionsAndroid, Platform } from 'react-native';

// Like a phone: while one question is on the screen, a second one gets no answer.
let mockIsAsking = false;
const mockAsk = () => {
  if (mockIsAsking) return new Promise<never>(() => {});
  mockIsAsking = true;
  return new Promise<never>((resolve) => setTimeout(resolve, 10));
};

jest.mock('expo-notifications', () => ({
  AndroidImportance: { NONE: 2 },
  setNotificationHandler: () => {},
  addNotificationResponseReceivedListener: () => {},
  getLastNotificationResponse: () => null,
  requestPermissionsAsync: mockAsk,
}));
jest.mock('./push', () => ({ push: { getToken: async () => 'token of this phone' } }));

const { notifications } = jest.requireActual('./notifications') as typeof import('./notifications');

test('a new phone registers for push messages while it asks whether the app may notify', async () => {
  jest.spyOn(PermissionsAndroid, 'request').mockImplementation(mockAsk);
  // On Android this question is already open when `configure` runs. If `configure` waited for a
  // question of its own there, `onRegister` would never be called and the test would time out.
  if (Platform.OS === 'android') {
    void notifications.requestAndroidPermission();
  }
  const token = await new Promise((onToken) =>
    notifications.configure({ onRegister: ({ token }) => onToken(token), onOpened: () => {} }),
  );
  expect(token).toBe('token of this phone');
});
