import { StyleSheet, View } from 'react-native';
import { progressBarStyles, wp } from '@/core/theme';

export interface ProgressBarProps {
  value?: number;
  /** True: `value` is a percentage of the screen's width; false: a width in points. */
  widthToPercent?: boolean;
  /** The server's colour word. */
  colorClass?: string;
}

/** A share as a coloured fill. */
export function ProgressBar({ value = 0, widthToPercent = true, colorClass }: ProgressBarProps) {
  const colour =
    colorClass === 'positive' || colorClass === 'negative'
      ? progressBarStyles[colorClass]
      : undefined;
  return (
    <View style={[progressBarStyles.progressBar, styles.track]}>
      <View
        style={[progressBarStyles.progress, colour, { width: widthToPercent ? wp(value) : value }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({ track: { marginBottom: 10 } });
