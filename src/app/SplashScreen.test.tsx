import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { colors } from '@/core/theme';
import { os } from '@/platform/device';
import { SplashScreen } from './SplashScreen';

test('gives the status bar its colour on Android, and takes it back in time', async () => {
  const colour = () => store.getState().app.preferences?.statusBarWrapperColor;
  await render(
    <Provider store={store}>
      <SplashScreen />
    </Provider>,
  );
  expect(colour()).toBe(os === 'android' ? colors.whiteTwo : undefined);
  await screen.unmount();
  expect(colour()).toBeUndefined();
});
