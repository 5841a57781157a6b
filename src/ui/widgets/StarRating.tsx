import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { newColors } from '@/core/theme';

export interface StarRatingProps {
  /** Number of lit stars; nothing is lit without it. */
  rating?: number | null;
  /** Without it the stars only show a rating. */
  onRate?: (rating: number) => void;
  count?: number;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

const STAR = 'M12 1.8l3.1 6.6 7.1.9-5.2 5 1.3 7.1-6.3-3.5-6.3 3.5L7 14.3l-5.2-5 7.1-.9z';

/** A row of stars that shows a rating or asks for one. */
export function StarRating({ rating, onRate, count = 5, size = 32, style }: StarRatingProps) {
  const lit = rating ?? 0;
  const stars = Array.from({ length: count }, (_, index) => index + 1);
  const draw = (star: number) => (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Path d={STAR} fill={star <= lit ? newColors.ACCENT_YELLOW : newColors.GREYSCALE_70} />
    </Svg>
  );
  if (!onRate) {
    return (
      <View style={[styles.row, style]} accessible accessibilityLabel={`${lit} of ${count} stars`}>
        {stars.map((star) => (
          <View key={star}>{draw(star)}</View>
        ))}
      </View>
    );
  }
  return (
    <View style={[styles.row, style]} accessibilityRole="radiogroup">
      {stars.map((star) => (
        <Pressable
          key={star}
          style={styles.star}
          accessibilityRole="radio"
          aria-checked={star === lit}
          accessibilityLabel={star === 1 ? '1 star' : `${star} stars`}
          onPress={() => onRate(star)}
        >
          {draw(star)}
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  star: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
