/*
 * Draws the card for one period of gainers and losers: a bar chart with its legend, the counts
 * and, when opened, the insights. The card keeps no state about being open; the parent passes the
 * flag and the function that flips it. The line of counts and the card's width are shared with the
 * other cards of the summary.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { toNumber } from '@/core/format/numbers';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { BarChartWithIndicator, CompareFactor, InsightComponent } from '@/ui/display';
import { useIsDark } from '@/ui/widgets';
import type { AnalysisCardItem, AnalysisInsight } from './analyser';
import { CardAction, CardActions } from './CardActions';
import { getNiftyColor, getPeriodChart } from './chartOptions';

/**
 * An unknown count is written as a dash and takes the plural, as if it were 2: null gives `-
 * Gainers`, while 1 gives `1 Gainer`.
 */
const inWords = (count: number | null | undefined, word: string): string =>
  `${count ?? '-'} ${(count ?? 2) > 1 ? `${word}s` : word}`;

/** How many holdings have gained and how many have lost, in words and as a bar. */
export function GainerLoserLine({
  gainers,
  losers,
}: {
  gainers?: number | null;
  losers?: number | null;
}) {
  // The words above the bar use the counts as they came, so that an unknown one stays a dash. The
  // bar needs numbers, since they serve as flex weights: 3 up and 1 down colour three quarters of
  // it green. Without a sum above zero there is nothing to divide and no bar is drawn.
  const [up, down] = [gainers, losers].map(toNumber);
  return (
    <View style={styles().counts}>
      <View style={styles().words}>
        <Text style={[styles().count, { color: newColors.ACCENT_GREEN }]}>
          {inWords(gainers, 'Gainer')}
        </Text>
        <Text style={[styles().count, { color: newColors.ACCENT_RED }]}>
          {inWords(losers, 'Loser')}
        </Text>
      </View>
      {up + down > 0 && (
        <View style={styles().bar}>
          <View style={{ flex: up, backgroundColor: newColors.ACCENT_GREEN }} />
          <View style={{ flex: down, backgroundColor: newColors.ACCENT_RED }} />
        </View>
      )}
    </View>
  );
}

export function Insights({ insights }: { insights: readonly AnalysisInsight[] | undefined }) {
  // Anything but a list draws nothing, which covers a missing value and one of another shape.
  if (!Array.isArray(insights)) return null;
  return insights.map(({ color = '', lt = '' }: AnalysisInsight, at: number) => (
    <InsightComponent key={at} insightType={color} insightText={lt} />
  ));
}

interface AnalysisBarChartAndInsightsProps {
  ele: AnalysisCardItem;
  /**
   * Held by the parent, so that several cards can open and close together.
   */
  showInsights: boolean;
  toggleInsightVisibility: () => void;
  handleViewAllGainerLoserAction: () => void;
  /** The market's index, where the chart has a bar for it. */
  benchmarkIndex?: string;
}

/**
 * Both layouts of the foot, open and closed, use these texts, so a button reads the same in
 * either.
 */
const VIEW_INSIGHTS = 'View Insights';
const VIEW_ALL = 'All Gainers & Losers';

/**
 * Rounded down to a whole number. The carousel takes it as the width of an item, so a card drawn
 * at another width would no longer match the step by which the list snaps.
 */
export const CARD_WIDTH = Math.floor(wp(89.6));

/** What has gained and lost most over one period. */
export const AnalysisBarChartAndInsights = memo((props: AnalysisBarChartAndInsightsProps) => {
  const { ele, showInsights, benchmarkIndex } = props;
  // `ele.data` itself has to be there, but each of these three may be missing: the chart then gets
  // an empty list for its options, and the counts or insights are left out.
  const { chartData, frequencyDist, insights } = ele.data;
  const isDark = useIsDark();
  // The empty list is made inside the callback. As a default outside it would be a new array on
  // each render and the options would be rebuilt every time.
  const config = useMemo(() => getPeriodChart(chartData ?? [], isDark), [chartData, isDark]);
  return (
    <View style={styles().card}>
      <BarChartWithIndicator
        ChartLabel={`${ele.periodName}'s Analysis (in %)`}
        ChartData={chartData}
        config={config}
        ChartMainView={{ width: CARD_WIDTH, height: hp(40) }}
      />
      <View style={styles().legend}>
        <CompareFactor name="Portfolio" />
        {!!benchmarkIndex && <CompareFactor name={benchmarkIndex} color={getNiftyColor(isDark)} />}
      </View>
      {frequencyDist && <GainerLoserLine {...frequencyDist} />}
      {showInsights ? (
        <>
          <View style={styles().insights}>
            <CardAction
              text={VIEW_INSIGHTS}
              textStyle={styles().capitals}
              iconStyle={styles().up}
              onPress={props.toggleInsightVisibility}
            />
            <Insights insights={insights} />
          </View>
          <View style={styles().viewAll}>
            <CardAction text={VIEW_ALL} onPress={props.handleViewAllGainerLoserAction} />
          </View>
        </>
      ) : (
        <CardActions
          leftActionBtnText={VIEW_INSIGHTS}
          leftActionIconStyle={styles().down}
          handleLeftAction={props.toggleInsightVisibility}
          rightActionBtnText={VIEW_ALL}
          handleRightAction={props.handleViewAllGainerLoserAction}
        />
      )}
    </View>
  );
});

/**
 * `up` and `down` turn the same right-pointing chevron: by -90 degrees it points up on the open
 * card, by 90 degrees down on the closed one.
 */
const styles = themed(() =>
  StyleSheet.create({
    card: {
      width: CARD_WIDTH,
      borderRadius: wp(2.13),
      overflow: 'hidden',
      backgroundColor: newColors.GREYSCALE_0,
    },
    legend: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'flex-end',
      columnGap: wp(4.27),
      padding: wp(3.2),
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: newColors.GREYSCALE_50_15,
    },
    counts: { paddingHorizontal: wp(4.27), paddingBottom: wp(4.27) },
    words: { flexDirection: 'row', justifyContent: 'space-between', gap: wp(4.27) },
    count: { ...typographyStyles.medium[16], flexShrink: 1 },
    bar: {
      flexDirection: 'row',
      height: 4,
      marginTop: wp(1.6),
      borderRadius: 2,
      overflow: 'hidden',
    },
    insights: { padding: wp(3.2), backgroundColor: newColors.ACCENT_BLUE_02 },
    capitals: { textTransform: 'uppercase' },
    up: { transform: [{ rotate: '-90deg' }] },
    down: { transform: [{ rotate: '90deg' }] },
    viewAll: { alignItems: 'center' },
  }),
);
