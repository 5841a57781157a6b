/*
 * Turns market data into chart configurations and draws them in cards: a heatmap of a group's
 * members, and stacked bars that count the members by how far they moved. Both configurations are
 * memoised on their data, so a redraw with the same data gives the chart the same object. The data
 * for the bars is shaped by a plain function, which can be tested without drawing.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { hp, newColors, themed, wp } from '@/core/theme';
import { ChartCard, HeatmapChartConfig, type HeatmapItem, StackBarChartConfig } from '@/ui/display';
import { Header } from './Header';

/**
 * Made once, outside the component, so the chart gets the same object at each draw.
 */
const HEATMAP = { heatmap: true, treemap: true };

/** The members of a group as tiles, the gainers apart from the losers. */
export const SectorStocksHeatmapChart = memo(
  ({ chartData }: { chartData?: readonly HeatmapItem[] }) => (
    <ChartCard
      containerStyle={styles().card}
      chartStyle={styles().heatmap}
      chartConfig={useMemo(() => new HeatmapChartConfig(chartData), [chartData])}
      chartMoreOptions={HEATMAP}
    />
  ),
);

/** How many members moved by how much, for each period. */
export type DistributionGraph = Record<
  string,
  { distribution?: { range: string; value: number }[] } | undefined
>;

/**
 * A function, so the theme's colours are read when the chart is made. The keys must equal the
 * server's texts to the letter; a range that is not here has no colour.
 */
const rangeColors = (): Record<string, string | undefined> => ({
  '< -5%': newColors.ACCENT_RED_60,
  '-2 to -5%': newColors.ACCENT_RED_50,
  '0 to -2%': newColors.ACCENT_RED_35,
  '0 to 2%': newColors.ACCENT_GREEN_30,
  '2 to 5%': newColors.ACCENT_GREEN_70,
  '> 5%': '#00a25b',
});

/** "day_changeP" as "Day Change %" */
function labelOf(column: string): string {
  // A column without the ending keeps its text but for the first letter, which becomes a capital.
  const label = column.replace('_changeP', ' Change %');
  return label.charAt(0).toUpperCase() + label.slice(1);
}

/**
 * Makes one category of each period and one series of each range. The first period that has any
 * ranges sets which there are and their order. Every series has a place for every period, with
 * null where the range is absent: if only the second of three periods has 3 for "0 to 2%", its
 * data is [null, 3, null].
 */
export function gainersLosersChart(graph: DistributionGraph) {
  // Values and keys of an object come in the same order, so a place in the data matches the label
  // in the same place.
  const periods = Object.values(graph).map((period) => period?.distribution ?? []);
  const ranges = periods.find((distribution) => distribution.length > 0) ?? [];
  return {
    categories: Object.keys(graph).map(labelOf),
    series: ranges.map(({ range }, index) => ({
      name: range,
      index,
      color: rangeColors()[range],
      data: periods.map(
        (distribution) => distribution.find((entry) => entry.range === range)?.value ?? null,
      ),
    })),
  };
}

export const GainersLosersChartSection = memo(
  ({ chartData }: { chartData?: DistributionGraph }) => {
    // Missing or empty data gives no configuration, and the section is then its heading alone.
    const config = useMemo(
      () =>
        chartData && Object.keys(chartData).length > 0
          ? new StackBarChartConfig(gainersLosersChart(chartData))
          : undefined,
      [chartData],
    );
    return (
      <View style={styles().section}>
        <Header heading="Gainers vs Losers" />
        {config && (
          <ChartCard
            containerStyle={styles().sectionCard}
            chartStyle={styles().bars}
            chartConfig={config}
          />
        )}
      </View>
    );
  },
);

/**
 * The two cards share one look and differ in their margins.
 */
const styles = themed(() => {
  const card = {
    padding: wp(2.13),
    borderRadius: wp(2.13),
    backgroundColor: newColors.GREYSCALE_0,
    boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.15)',
  };
  return StyleSheet.create({
    card: { ...card, marginHorizontal: wp(3) },
    heatmap: { height: hp(36.96) },
    section: { marginHorizontal: wp(3), marginTop: hp(2.96) },
    sectionCard: { ...card, marginTop: hp(1.48) },
    bars: { height: hp(49.26) },
  });
});
