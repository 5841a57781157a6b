/*
 * Draws a centred row of dots and marks the one whose zero-based index equals the position; a
 * position beyond the last dot marks none.
 */
import { StyleSheet, View } from 'react-native';
import { hp } from '@/core/theme';
import { IndicatorDot } from '@/ui/widgets';

export function PageDots({ count, position }: { count: number; position: number }) {
  return (
    <View style={[styles.dots, { marginTop: hp(1) }]}>
      {Array.from({ length: count }, (_, index) => (
        <IndicatorDot key={index} isActive={index === position} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  dots: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});
