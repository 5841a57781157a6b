// Unit tests run without a phone. What its libraries would ask of it is answered here.
// Untold where it runs, `useSelector` misses changes of the store below a connected screen.
Object.defineProperty(navigator, 'product', { value: 'ReactNative' });
jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('react-native-device-info', () =>
  jest.requireActual('react-native-device-info/jest/react-native-device-info-mock'),
);
jest.mock('@preeternal/react-native-cookie-manager', () => ({
  flush: async () => undefined,
  clearAllStores: async () => true,
}));
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
jest.mock('react-native-pdf', () => 'Pdf');
// Android draws the dialog by itself, its buttons included.
jest.mock('@react-native-community/datetimepicker', () => {
  const { createElement } = jest.requireActual('react');
  const { Platform, Pressable } = jest.requireActual('react-native');
  return ({
    value,
    onValueChange,
  }: {
    value: Date;
    onValueChange: (event: object, date: Date) => void;
  }) =>
    Platform.OS === 'android' &&
    createElement(Pressable, {
      accessibilityLabel: 'Done',
      onPress: () => onValueChange({}, value),
    });
});

// The outside services have a small stand-in each, for the browser build.
for (const mockName of [
  'analytics',
  'crash',
  'download',
  'notifications',
  'push',
  'remoteConfig',
  'signIn',
  'update',
]) {
  jest.mock(`@/platform/${mockName}`, () => jest.requireActual(`@/platform/${mockName}.web`));
}
