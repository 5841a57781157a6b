/*
 * Draws one chart inside a container view, passing the option object to SVChartView over the
 * shared CHART_OPTIONS. The entries of `chartMoreOptions` are spread last, so a `style`, `config`
 * or `options` among them replaces the one set before.
 */
import { memo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { SVChartView } from './SVChartView';
import { CHART_OPTIONS } from './templates';

interface ChartCardProps {
  containerStyle?: StyleProp<ViewStyle>;
  chartStyle?: StyleProp<ViewStyle>;
  chartConfig?: object;
  /** Switches of the chart view, such as `heatmap` and `treemap`. */
  chartMoreOptions?: Record<string, unknown>;
}

export const ChartCard = memo(
  ({ containerStyle, chartStyle, chartConfig, chartMoreOptions }: ChartCardProps) => (
    <View style={containerStyle}>
      <SVChartView
        style={chartStyle}
        config={chartConfig}
        options={CHART_OPTIONS}
        {...chartMoreOptions}
      />
    </View>
  ),
);
