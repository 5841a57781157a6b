import { Image, StyleSheet } from 'react-native';
import { icons, newColors, themed, wp } from '@/core/theme';

const TURNS = { up: '-90deg', down: '90deg' };

/** Beside what opens and closes. */
export function Chevron({ direction }: { direction: keyof typeof TURNS }) {
  return (
    <Image
      source={icons.rightSmallChevron}
      style={[styles().chevron, { transform: [{ rotate: TURNS[direction] }] }]}
      resizeMode="contain"
    />
  );
}

const styles = themed(() =>
  StyleSheet.create({
    chevron: { width: wp(4), height: wp(4), tintColor: newColors.GREYSCALE_80 },
  }),
);
