/*
 * Renders one empty view, a hairline high, whose colour comes from the themed styles read at each
 * render.
 */
import { StyleSheet, View } from 'react-native';
import { newColors, themed } from '@/core/theme';

/** Between the rows of a list. */
export const Divider = () => <View style={styles().line} />;

const styles = themed(() =>
  StyleSheet.create({
    line: { height: StyleSheet.hairlineWidth, backgroundColor: newColors.GREYSCALE_100_2 },
  }),
);
