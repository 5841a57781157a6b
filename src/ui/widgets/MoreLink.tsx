import { Image, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';

/** After a text that leads on. */
export function LinkChevron() {
  return <Image source={icons.rightVSmallChevron} style={styles().chevron} />;
}

export interface MoreLinkProps {
  label: string;
  /** For a label that says too little on its own. */
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

export function MoreLink({ label, accessibilityLabel = label, style, onPress }: MoreLinkProps) {
  return (
    <Tappable
      style={({ pressed }) => [styles().link, pressed && styles().pressed, style]}
      hitSlop={12}
      accessibilityRole="link"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
    >
      <Text style={styles().label}>{label}</Text>
      <LinkChevron />
    </Tappable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    link: { flexDirection: 'row', alignItems: 'center' },
    pressed: { opacity: 0.6 },
    label: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    chevron: {
      width: wp(2.67),
      height: wp(2.67),
      marginLeft: wp(1.07),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
  }),
);
