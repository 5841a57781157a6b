import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { newColors } from '@/core/theme';

/** A spinner over the whole parent. Draw it after the content. */
export function LoadingView() {
  return (
    <View style={styles.cover} accessibilityRole="progressbar" accessibilityLabel="Loading">
      <ActivityIndicator size="large" color={newColors.ACCENT_BLUE} />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
