import { memo, useMemo } from 'react';
import { Text } from 'react-native';
import { toNumber } from '@/core/format/numbers';
import { fontsize, newColors } from '@/core/theme';
import { CHART_OPTIONS, pageFunction, RecommendationsChartConfig, SVChartView } from '@/ui/display';
import { useIsDark } from '@/ui/widgets';
import { getConsensus, getRecommendationColor } from './conclusions';
import { forcasterStyles } from './styles';
import type { ForcasterRecommendation } from './types';

/** A column for each level of advice that any analyst gives. */
export function getRecommendationChartConfig(
  item: ForcasterRecommendation,
  isDarkMode: boolean,
): RecommendationsChartConfig {
  const levels = [
    { name: 'Strong Sell', count: item.STRONG_SELL?.value },
    { name: 'Sell', count: item.SELL?.value },
    { name: 'Hold', count: item.HOLD?.value },
    { name: 'Buy', count: item.BUY?.value },
    { name: 'Strong Buy', count: item.STRONG_BUY?.value },
  ]
    .filter(({ count }) => toNumber(count) > 0)
    .map((level) => ({ ...level, color: getRecommendationColor(level.name.toUpperCase()) }));

  const config = new RecommendationsChartConfig({ isDarkMode });
  const [counts, names] = config.xAxis;
  counts.categories = levels.map(({ count, color }) => ({ x: count, color }));
  counts.labels = {
    ...(counts.labels as object),
    formatter: pageFunction(`function () {
      var label = this.value;
      return '<span style="color:' + escapeHtml(label.color) + '">' + escapeHtml(label.x) + '</span>';
    }`),
  };
  names.categories = levels.map(({ name }) => name);
  config.plotOptions.series = { animation: false };
  config.series = [
    {
      name: 'Recommendations',
      data: levels.map(({ name, count, color }, x) => ({
        x,
        y: count,
        name,
        color,
        custom: {
          labelColor: isDarkMode ? newColors.GREYSCALE_60 : newColors.GREYSCALE_80,
          labelSize: fontsize[11],
          valueSize: fontsize[13],
        },
      })),
    },
  ];
  return config;
}

/** How many analysts advise what, and what they advise on the whole. */
export const RecommendationsForcaster = memo(({ item }: { item: ForcasterRecommendation }) => {
  const isDarkMode = useIsDark();
  const config = useMemo(() => getRecommendationChartConfig(item, isDarkMode), [item, isDarkMode]);
  const styles = forcasterStyles();
  const consensus = getConsensus(item);
  return (
    <>
      <Text style={styles.title} accessibilityRole="header">
        CONSENSUS RECOMMENDATION
      </Text>
      <Text
        style={styles.analysts}
      >{`${item.NUMBER_OF_ANALYSTS ?? ''} Analyst Recommendations`}</Text>
      <Text
        style={[
          styles.consensus,
          { color: getRecommendationColor(consensus) ?? newColors.GREYSCALE_100 },
        ]}
      >
        {consensus}
      </Text>
      <SVChartView
        style={styles.recommendationChart}
        config={config}
        options={CHART_OPTIONS}
        more
      />
    </>
  );
});
