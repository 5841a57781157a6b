/*
 * Draws the portfolio's course as a chart beside that of the market's index, over a range that the
 * user picks. The range lives in this card, and the chart's options are worked out anew from the
 * data, the range and the index's name. The index gets a legend only if it has a name.
 */
import { memo, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { CompareFactor, StockChart } from '@/ui/display';
import { useIsDark } from '@/ui/widgets';
import { CARD_WIDTH } from './AnalysisCard';
import type { NavAnalysisData } from './analyser';
import { chartTimeline, getNavChart, ONE_YEAR } from './navChart';

interface NavCardProps {
  data: NavAnalysisData;
  benchmarkIndex?: string;
}

/** How the whole portfolio has done against the market. */
export const NavCard = memo(({ data, benchmarkIndex }: NavCardProps) => {
  // `getNavChart` is not given this value; it serves only to have the options made again when the
  // theme changes.
  const isDark = useIsDark();
  // New data are shown over one year again.
  const [chosen, setChosen] = useState({ data, range: ONE_YEAR });
  // The choice is stored with the data it was made for, so it lapses in the very render that
  // brings other data, with no effect to reset it. The comparison is by identity: a caller that
  // passes a fresh object each time would undo the user's choice on every render.
  const range = chosen.data === data ? chosen.range : ONE_YEAR;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the theme gives the chart its colours
  const config = useMemo(
    () => getNavChart(data, range, benchmarkIndex),
    [data, range, benchmarkIndex, isDark],
  );
  // `range` is an index into `chartTimeline`, so the marked button and the drawn period come from
  // one number, and the label that comes with a press can be ignored.
  return (
    <View style={styles().card}>
      <View style={styles().heading}>
        <Text style={styles().title}>NAV Analysis</Text>
        <CompareFactor name="Portfolio" color={newColors.ACCENT_PINK} textStyle={styles().legend} />
        {!!benchmarkIndex && (
          <CompareFactor
            name={benchmarkIndex}
            color={newColors.GREYSCALE_100}
            textStyle={styles().legend}
          />
        )}
      </View>
      <StockChart
        chartConfig={config}
        chartTimeline={chartTimeline}
        initialSelectedTimeline={chartTimeline[range]}
        setChartRange={(_label, index) => setChosen({ data, range: index })}
      />
    </View>
  );
});

/**
 * The title's automatic right margin pushes the legends to the far end of the heading.
 */
const styles = themed(() =>
  StyleSheet.create({
    card: {
      width: CARD_WIDTH,
      borderRadius: wp(2.13),
      overflow: 'hidden',
      backgroundColor: newColors.GREYSCALE_0,
    },
    heading: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: wp(3.2),
      padding: wp(3.2),
    },
    title: {
      ...typographyStyles.medium[16],
      color: newColors.GREYSCALE_100,
      marginRight: 'auto',
    },
    legend: { color: newColors.GREYSCALE_100 },
  }),
);
