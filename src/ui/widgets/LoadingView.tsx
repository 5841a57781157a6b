import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { newColors } from '@/core/theme';

interface LoadingViewProps {
  /** Where what is there already stays in reach. */
  letsTouchesThrough?: boolean;
}

/** A spinner over the whole parent. Draw it after the content. */
export function LoadingView({ letsTouchesThrough }: LoadingViewProps) {
  return (
    <View
      style={styles.cover}
      pointerEvents={letsTouchesThrough ? 'none' : undefined}
      accessibilityRole="progressbar"
      accessibilityLabel="Loading"
    >
      <ActivityIndicator size="large" color={newColors.ACCENT_BLUE} />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
