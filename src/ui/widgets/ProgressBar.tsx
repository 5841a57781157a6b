import { StyleSheet, View } from 'react-native';
import { progressBarStyles, wp } from '@/core/theme';

export interface ProgressBarProps {
  value?: number | string;
  /**
   * True: `value` is a percentage of the screen's width; false: the width itself, in points or, as
   * the text "52%", a share of the bar.
   */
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
  const amount = Number.parseFloat(String(value)) || 0;
  const isShare = String(value).trim().endsWith('%');
  const width = widthToPercent ? wp(amount) : isShare ? (`${amount}%` as const) : amount;
  return (
    <View style={[progressBarStyles.progressBar, styles.track]}>
      <View style={[progressBarStyles.progress, colour, { width }]} />
    </View>
  );
}

const styles = StyleSheet.create({ track: { marginBottom: 10 } });
