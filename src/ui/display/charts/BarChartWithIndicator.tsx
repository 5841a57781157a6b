import {
  ActivityIndicator,
  type ColorValue,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { SVChartView } from './SVChartView';
import { CHART_OPTIONS } from './templates';

interface BarChartWithIndicatorProps {
  /** The chart is drawn when this list has an entry; its data may as well stand in `config`. */
  ChartData?: readonly unknown[];
  config?: object;
  ChartLabel?: string;
  ChartLabelTextStyle?: StyleProp<TextStyle>;
  EnableLoader?: boolean;
  LoadingProgress?: boolean;
  LoaderColor?: ColorValue;
  ChartMainView?: StyleProp<ViewStyle>;
  ChartLoadingMainView?: StyleProp<ViewStyle>;
  chartContainerStyle?: StyleProp<ViewStyle>;
  /** Properties of the chart view. */
  [other: string]: unknown;
}

/** A titled chart, or a spinner while its data is on the way. */
export function BarChartWithIndicator(props: BarChartWithIndicatorProps) {
  const { ChartData, ChartLabel, LoaderColor } = props;
  if (Array.isArray(ChartData) && ChartData.length > 0) {
    return (
      <View style={[styles().container, props.chartContainerStyle]}>
        {!!ChartLabel && (
          <Text style={[styles().label, props.ChartLabelTextStyle]}>{ChartLabel}</Text>
        )}
        <SVChartView
          options={CHART_OPTIONS}
          {...props}
          style={[styles().chart, props.ChartMainView]}
        />
      </View>
    );
  }
  if (props.EnableLoader && props.LoadingProgress) {
    return (
      <View style={[styles().loading, props.ChartLoadingMainView]}>
        <ActivityIndicator size="large" color={LoaderColor} />
        <Text style={styles().loadingText}>Loading....</Text>
      </View>
    );
  }
  return null;
}

const styles = themed(() => {
  const title = typographyStyles.medium[18];
  return StyleSheet.create({
    container: { overflow: 'hidden' },
    label: {
      ...title,
      color: newColors.GREYSCALE_100,
      textTransform: 'capitalize',
      // On a small screen large text would run into its next line.
      lineHeight: Math.max(hp(3), (title.fontSize ?? 0) * 1.2),
      marginHorizontal: wp(3.2),
      marginVertical: hp(1.97),
    },
    chart: { height: hp(40), width: wp(93), overflow: 'hidden' },
    loading: { alignItems: 'center', justifyContent: 'center' },
    loadingText: { color: newColors.GREYSCALE_100 },
  });
});
