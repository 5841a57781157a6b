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
 * long as in a plain block. That shows while a list scrolls. And it scrolls after a row that has
 * changed its place, which leads a reader to the other end of a list that is sorted by price.
 */
export const listContent = (ownStyle: StyleProp<ViewStyle>): ViewStyle => {
  const own = StyleSheet.flatten(ownStyle) ?? {};
  const isFlexible = FLEXIBLE.some((name) => name in own);
  return { overflowAnchor: 'none', ...(!isFlexible && { display: 'block' }) } as object;
};
