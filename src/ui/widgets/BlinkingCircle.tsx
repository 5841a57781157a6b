import { memo } from 'react';
import { Image, type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { wp } from '@/core/theme';

/** Marks what is new in the app. */
export const BlinkingCircle = memo(({ circleStyle }: { circleStyle?: StyleProp<ImageStyle> }) => (
  <Image
    source={require('@/assets/imgs/blinking-green-circle.webp')}
    style={[styles.circle, { marginRight: wp(2) }, circleStyle]}
    accessibilityLabel="New"
  />
));

const styles = StyleSheet.create({ circle: { width: 14, height: 14, resizeMode: 'contain' } });
