import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { hp, themed } from '@/core/theme';
import { figure } from './chartOptions';

export interface SparklineData {
  /** Oldest first. */
  data?: readonly (number | null)[];
  color?: string;
}

// The path is drawn on a square of this size and stretched to the box.
const SIZE = 100;
/** Keeps the highest and the lowest point clear of the edges. */
const MARGIN = 12.5;

/** The line through the values, each in the middle of its share of the width; gaps stay gaps. */
export function sparklinePath(data: readonly unknown[]): string {
  const values = data.map(figure);
  const known = values.filter((value) => value !== null);
  const low = Math.min(...known);
  const span = Math.max(...known) - low;
  let drawing = false;
  return values
    .map((value, index) => {
      if (value === null) {
        drawing = false;
        return '';
      }
      const x = ((index + 0.5) / data.length) * SIZE;
      const share = span > 0 ? (value - low) / span : 0.5;
      const y = SIZE - MARGIN - share * (SIZE - 2 * MARGIN);
      const step = `${drawing ? 'L' : 'M'}${x.toFixed(2)} ${y.toFixed(2)}`;
      drawing = true;
      return step;
    })
    .join('');
}

/**
 * The trend of a price as one thin line. Lists show dozens of them: each is a small drawing and no
 * chart page.
 */
export const SparklineChart = memo(({ chartData }: { chartData?: SparklineData | null }) => (
  <View style={styles().box} pointerEvents="none">
    {Array.isArray(chartData?.data) && (
      <Svg width="100%" height="100%" viewBox={`0 0 ${SIZE} ${SIZE}`} preserveAspectRatio="none">
        <Path
          d={sparklinePath(chartData.data)}
          fill="none"
          stroke={chartData.color}
          strokeWidth={1}
          strokeLinejoin="round"
          vectorEffect="non-scaling-stroke"
        />
      </Svg>
    )}
  </View>
));

const styles = themed(() =>
  StyleSheet.create({
    // Fills the width that its row or column leaves.
    box: {
      flexGrow: 1,
      flexShrink: 1,
      height: hp(2.46),
      paddingLeft: 10,
      paddingBottom: 2,
      overflow: 'hidden',
    },
  }),
);
