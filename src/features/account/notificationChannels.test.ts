import { Platform } from 'react-native';

const mockSetChannel = jest.fn();
jest.mock('expo-notifications', () => ({
  AndroidImportance: { NONE: 2 },
  setNotificationChannelAsync: mockSetChannel,
}));
jest.mock('@/platform/notifications', () => jest.requireActual('@/platform/notifications'));

test('a channel reaches Android under its id, however the settings call it', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const { createNotificationChannels } = require('./notificationChannels');
  createNotificationChannels([
    { channelId: 'deals', channelName: 'Deals', channelDescription: 'Big trades', importance: 4 },
    { id: 'news', name: 'News', vibrate: true },
    { channelName: 'Nameless' },
  ]);
  await new Promise(setImmediate);
  expect(mockSetChannel.mock.calls).toEqual([
    ['deals', { name: 'Deals', description: 'Big trades', importance: 6 }],
    ['news', { name: 'News', importance: 5, enableVibrate: true }],
  ]);
});
