/*
 * Draws a chart at a small fixed height, with `option` as the engine-wide options under `config`.
 * Because of `memo`, a parent's render reaches it only when one of the two objects is a new
 * reference.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { hp, themed } from '@/core/theme';
import { SVChartView } from './SVChartView';

interface ChartThumbnailProps {
  config?: object;
  option?: object;
}

/** A tiny chart that lets touches through to what lies under it. */
export const ChartThumbnail = memo(({ config, option }: ChartThumbnailProps) => (
  <View style={styles().box} pointerEvents="none">
    <SVChartView style={styles().chart} config={config} options={option} />
  </View>
));

const styles = themed(() =>
  StyleSheet.create({
    box: { flex: 1, height: hp(2.46) },
    chart: { height: hp(2.46), overflow: 'hidden' },
  }),
);
