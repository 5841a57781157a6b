import { memo, useMemo } from 'react';
import { Text } from 'react-native';
import { CHART_OPTIONS, SVChartView } from '@/ui/display';
import { useIsDark } from '@/ui/widgets';
import { getEstimateChartConfig } from './estimateChart';
import { forcasterStyles } from './styles';
import type { ForcasterEstimate } from './types';

/** Earnings beside what the analysts expected and expect. */
export const PriceEstimateForcaster = memo(({ item }: { item: ForcasterEstimate }) => {
  const isDarkMode = useIsDark();
  const config = useMemo(() => getEstimateChartConfig(item.ANNUAL, isDarkMode), [item, isDarkMode]);
  const styles = forcasterStyles();
  return (
    <>
      <Text style={styles.title} accessibilityRole="header">
        {item.params_name}
      </Text>
      <SVChartView style={styles.estimateChart} config={config} options={CHART_OPTIONS} more />
    </>
  );
});
