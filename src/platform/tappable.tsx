import type { PressableProps } from 'react-native';

/** A pressable whose `hitSlop` also counts in a browser. */
export { Pressable as Tappable } from 'react-native';

/** Answers to the touch itself; `onPress` serves screen readers and keyboards. */
export const atTouch = (act: () => void): Pick<PressableProps, 'onPress' | 'onPressIn'> => ({
  onPressIn: act,
  onPress: act,
});
