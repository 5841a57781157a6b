import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** Styles that only a flexible box obeys. */
const FLEXIBLE: readonly (keyof ViewStyle)[] = [
  'alignItems',
  'columnGap',
  'flex',
  'flexDirection',
  'flexGrow',
  'flexWrap',
  'gap',
  'justifyContent',
  'rowGap',
];

/**
 * A browser arranges all rows of a flexible box anew when one is added, which takes four times as
 * long as in a plain block. That shows while a list scrolls.
 */
export const listContent = (ownStyle: StyleProp<ViewStyle>): ViewStyle | undefined => {
  const own = StyleSheet.flatten(ownStyle) ?? {};
  return FLEXIBLE.some((name) => name in own) ? undefined : ({ display: 'block' } as object);
};
