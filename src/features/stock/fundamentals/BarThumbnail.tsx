import { StyleSheet, View } from 'react-native';
import { hp, wp } from '@/core/theme';
import { getBarColor } from './fundamentalChart';
import type { FundamentalRow } from './fundamentalData';

/**
 * The same bars in small, drawn without a chart page: there is one on every line of a long list. Only
 * the gallery shows them.
 */
export function BarThumbnail({ bars, current }: { bars: FundamentalRow['bars']; current: string }) {
  const values = bars.map(({ value }) => value ?? 0);
  const top = Math.max(0, ...values);
  const bottom = Math.min(0, ...values);
  const part = (value: number) => `${(value / (top - bottom || 1)) * 100}%` as const;
  return (
    <View style={[styles.row, { width: wp(22), height: hp(5) }]}>
      {[...bars].reverse().map(({ period, value }) => (
        <View key={period} style={{ width: wp(3) }}>
          <View
            style={[
              styles.bar,
              {
                top: part(top - Math.max(0, value ?? 0)),
                height: part(Math.abs(value ?? 0)),
                backgroundColor: getBarColor(value, period === current),
              },
            ]}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  bar: { position: 'absolute', left: 0, right: 1 },
});
