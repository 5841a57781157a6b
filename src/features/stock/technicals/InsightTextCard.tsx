/*
 * Draws a sentence in a rounded box. The fill comes last in the style list, so a background in the
 * caller's style can't replace the tint.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { wordColors } from '../colorWords';

interface InsightTextCardProps {
  text?: string;
  /** The server's colour word. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** One sentence of the server, on the tint of its colour word. */
export const InsightTextCard = memo(({ text, color, style }: InsightTextCardProps) => (
  <View style={[styles().box, style, { backgroundColor: wordColors('insight', color).fill }]}>
    <Text style={styles().text}>{text}</Text>
  </View>
));

/**
 * The line height follows the font size: 12 gives 18. The fallback to 0 covers a text style
 * without a size.
 */
const styles = themed(() => {
  const text = typographyStyles.regular[12];
  return StyleSheet.create({
    box: { borderRadius: 4, paddingHorizontal: wp(2.67), paddingVertical: wp(2.13) },
    text: { ...text, lineHeight: (text.fontSize ?? 0) * 1.5, color: newColors.GREYSCALE_100 },
  });
});
