import type { StyleProp, ViewStyle } from 'react-native';

/** How a list lays out the rows below each other, beside what its owner says. Phones need nothing. */
export const listContent = (_ownStyle: StyleProp<ViewStyle>): ViewStyle | undefined => undefined;
