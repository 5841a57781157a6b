/*
 * Checks that the onboarding screen sets its status bar colour in the real store when mounted in
 * front, and gives it up on blur and on unmounting.
 */
import { render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { newColors } from '@/core/theme';
import OnboardingScreen from './OnboardingScreen';

test('colours the status bar at its first showing, as long as it is in front', async () => {
  // Keeps the screen's listeners by event name, so the test can fire focus and blur itself.
  const listeners: Record<string, () => void> = {};
  const navigation = {
    addListener: (event: string, listener: () => void) => {
      listeners[event] = listener;
      return () => {};
    },
    // Makes mounting alone colour the bar, with no focus event.
    isFocused: () => true,
  };
  const colour = () => store.getState().app.preferences?.statusBarWrapperColor;
  await render(
    <Provider store={store}>
      <OnboardingScreen navigation={navigation as never} route={{} as never} />
    </Provider>,
  );
  expect(colour()).toBe(newColors.ACCENT_BLUE_0);
  listeners.blur();
  expect(colour()).toBeFalsy();
  listeners.focus();
  expect(colour()).toBe(newColors.ACCENT_BLUE_0);
  await screen.unmount();
  expect(colour()).toBeFalsy();
});
