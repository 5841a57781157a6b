/*
 * Two separators for layouts: Divider is a thin bottom border that the caller's style can
 * override, while ProgressDivider has no look of its own and shows only what
 * `ProgressDividerMainView` gives it.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { colors, themed, wp } from '@/core/theme';

export const Divider = ({ DividerMainView }: { DividerMainView?: StyleProp<ViewStyle> }) => (
  <View style={[styles().line, DividerMainView]} />
);

export const ProgressDivider = ({
  ProgressDividerMainView,
}: {
  ProgressDividerMainView?: StyleProp<ViewStyle>;
}) => (
  <View style={ProgressDividerMainView}>
    <View />
  </View>
);

const styles = themed(() =>
  StyleSheet.create({
    line: { borderBottomWidth: wp(0.2), borderBottomColor: colors.whiteTwo },
  }),
);
