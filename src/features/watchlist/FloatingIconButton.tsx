import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  Pressable,
  type StyleProp,
  StyleSheet,
} from 'react-native';
import { newColors, themed, wp } from '@/core/theme';

interface FloatingIconButtonProps {
  label: string;
  iconSource: ImageSourcePropType;
  imageStyles?: StyleProp<ImageStyle>;
  right?: number;
  bottom?: number;
  onPress: () => void;
}

/** A round button over a list. */
export default function FloatingIconButton(props: FloatingIconButtonProps) {
  const { label, iconSource, imageStyles, right = wp(6.4), bottom = wp(6.4), onPress } = props;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      style={({ pressed }) => [styles().button, { right, bottom }, pressed && styles().pressed]}
      onPress={onPress}
    >
      <Image source={iconSource} style={[styles().icon, imageStyles]} />
    </Pressable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    button: {
      position: 'absolute',
      width: wp(13.87),
      height: wp(13.87),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: wp(6.94),
      backgroundColor: newColors.ACCENT_BLUE,
      boxShadow: '0px 2px 6px rgba(0, 0, 0, 0.25)',
    },
    pressed: { backgroundColor: newColors.ACCENT_NAVY_BLUE },
    icon: { width: wp(6.4), height: wp(6.4), resizeMode: 'contain' },
  }),
);
