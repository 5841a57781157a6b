import { fetchConfig } from '@react-native-firebase/remote-config';
import { remoteConfig } from './remoteConfig';

// Unit tests run on the browser's stand-ins otherwise.
jest.unmock('./remoteConfig');
const mockApplied = jest.fn();
jest.mock('./firebase', () => ({ firebaseApp: jest.fn(), hasFirebase: () => true }));
jest.mock('@react-native-firebase/remote-config', () => ({
  fetchConfig: jest.fn(),
  // As the phones' library does it: what one reads is a copy, only setting the whole has an effect.
  getRemoteConfig: () => ({
    get settings() {
      return { minimumFetchIntervalMillis: 43_200_000, fetchTimeoutMillis: 60_000 };
    },
    set settings(value) {
      mockApplied(value);
    },
  }),
}));

test('settings come from the service, not from half a day ago', async () => {
  jest.mocked(fetchConfig).mockImplementation(async () => {
    expect(mockApplied).toHaveBeenCalledWith({
      minimumFetchIntervalMillis: 0,
      fetchTimeoutMillis: 60_000,
    });
  });
  await remoteConfig.fetch(0);
  expect(fetchConfig).toHaveBeenCalledTimes(1);
});
