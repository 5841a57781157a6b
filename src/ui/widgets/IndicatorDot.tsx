import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { newColors, themed, wp } from '@/core/theme';

export interface IndicatorDotProps {
  isActive?: boolean;
  activeIndicatorStyle?: StyleProp<ViewStyle>;
  inactiveIndicatorStyle?: StyleProp<ViewStyle>;
}

/** One page dot of a carousel. A given style replaces the dot's own. */
export function IndicatorDot(props: IndicatorDotProps) {
  const styles = themedStyles();
  return (
    <View
      style={
        props.isActive
          ? (props.activeIndicatorStyle ?? styles.active)
          : (props.inactiveIndicatorStyle ?? styles.inactive)
      }
    />
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    active: {
      width: wp(2.343),
      height: wp(2.343),
      borderRadius: wp(2.343),
      margin: 2,
      backgroundColor: newColors.ACCENT_BLUE,
    },
    inactive: {
      width: wp(1.463),
      height: wp(1.463),
      borderRadius: wp(1.463),
      margin: 3,
      backgroundColor: newColors.GREYSCALE_70,
      opacity: 0.75,
    },
  }),
);
