/*
 * Lays out a small mark and an upper-case name side by side. The mark is a coloured square when
 * `color` is set and a picture of the same size otherwise, so names line up whichever mark is
 * used.
 */
import {
  type ColorValue,
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';

interface CompareFactorProps {
  /** A swatch of this colour; without one the picture stands in its place. */
  color?: ColorValue;
  /**
   * Has no effect while `color` is set. Without either of them the bundled portfolio icon is
   * drawn, so the place of the mark does not stay empty.
   */
  img?: ImageSourcePropType;
  name?: string;
  /**
   * Comes after the row's own style and therefore wins over it, as `textStyle` does for the name.
   */
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** One entry of a chart's legend. */
export function CompareFactor({ color, img, name, containerStyle, textStyle }: CompareFactorProps) {
  return (
    <View style={[styles().row, containerStyle]}>
      {color ? (
        <View style={[styles().swatch, { backgroundColor: color }]} />
      ) : (
        <Image
          source={img ?? require('@/assets/icons/portfolio/portfolioIcon.png')}
          style={styles().picture}
        />
      )}
      <Text style={[styles().name, textStyle]}>{name}</Text>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center' },
    swatch: { width: wp(3.2), height: wp(3.2), borderRadius: 2 },
    picture: { width: wp(3.2), height: wp(3.2), resizeMode: 'contain' },
    name: {
      ...typographyStyles.medium[10],
      marginLeft: wp(1.6),
      letterSpacing: 0.83,
      textTransform: 'uppercase',
      color: newColors.GREYSCALE_80,
    },
  }),
);
