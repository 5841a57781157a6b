import { memo, useMemo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { fontsize, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import {
  CHART_OPTIONS,
  HoldingColumnChartConfig,
  InsightComponent,
  SVChartView,
} from '@/ui/display';
import { SnapFlatList, useIsDark } from '@/ui/widgets';
import { Card, SectionHeading } from '../Section';
import { IN_VIEW } from '../technicals/useCardInView';
import type { HoldingPattern } from './shareholdingView';

interface HoldingPatternsProps {
  patterns: readonly HoldingPattern[];
  hasDots: boolean;
  /** Above the sentences about a category. */
  insightsTitle: string;
  /** Behind that title, pointing down to them. */
  hasInsightsArrow: boolean;
}

const PROMOTER = 'Promoter';

/** The colours of the categories as the charts' data call them; all others are blue. */
const categoryColors = themed((): Record<string, string | undefined> => {
  const { ACCENT_GREEN, ACCENT_ORANGE_1, ACCENT_PINK, ACCENT_PURPLE } = newColors;
  return {
    [PROMOTER]: ACCENT_GREEN,
    Insider: ACCENT_GREEN,
    'Insider Data': ACCENT_GREEN,
    FII: ACCENT_ORANGE_1,
    'Others Data': ACCENT_ORANGE_1,
    Public: ACCENT_PINK,
    MF: ACCENT_PURPLE,
    'Mutual Fund': ACCENT_PURPLE,
  };
});

/** How each category's share of the company has changed. */
export const HoldingPatterns = memo((props: HoldingPatternsProps) => {
  const { patterns, hasDots, ...insights } = props;
  const styles = themedStyles();
  return (
    <SnapFlatList
      data={patterns}
      itemWidth={wp(90)}
      gapBetweenItems={wp(3)}
      screenEdgeGap={wp(3)}
      LabelComponent={<SectionHeading title="Holding Pattern" icon={icons.sortByDual} />}
      labelContainerStyle={styles.heading}
      containerStyle={styles.list}
      hidePageIndicator={!hasDots}
      viewabilityConfig={IN_VIEW}
      keyExtractor={({ category }) => category}
      renderItem={({ item }) => <PatternCard pattern={item} {...insights} />}
    />
  );
});

interface PatternCardProps
  extends Pick<HoldingPatternsProps, 'insightsTitle' | 'hasInsightsArrow'> {
  pattern: HoldingPattern;
}

const PatternCard = memo(({ pattern, insightsTitle, hasInsightsArrow }: PatternCardProps) => {
  const { category, months, percents, pledges, insights } = pattern;
  const styles = themedStyles();
  const isDarkMode = useIsDark();
  const color = categoryColors()[category] ?? newColors.ACCENT_BLUE;
  const config = useMemo(
    () =>
      new HoldingColumnChartConfig({
        categories: months,
        series1: percents,
        series2: pledges,
        barColour: color,
        isDarkMode,
      }),
    [months, percents, pledges, color, isDarkMode],
  );
  return (
    <Card style={styles.card}>
      <Text style={styles.title}>{`${category} Holding`}</Text>
      <SVChartView style={styles.chart} config={config} options={CHART_OPTIONS} />
      <View style={styles.legend}>
        <LegendEntry color={color} name={category} />
        {category === PROMOTER && pledges.length > 0 && (
          <LegendEntry color={newColors.ACCENT_RED} name="Pledges" />
        )}
      </View>
      {insights.length > 0 && (
        <View style={styles.insights}>
          <Text style={styles.insightsTitle}>{insightsTitle}</Text>
          {hasInsightsArrow && <Image source={icons.arrowDown} style={styles.arrow} />}
        </View>
      )}
      {insights.map((insight, index) => (
        <InsightComponent key={index} insightType={insight.color} insightText={insight.text} />
      ))}
    </Card>
  );
});

function LegendEntry({ color, name }: { color: string; name: string }) {
  const styles = themedStyles();
  return (
    <View style={styles.entry}>
      <View style={[styles.square, { backgroundColor: color }]} />
      <Text style={styles.entryText}>{name}</Text>
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    list: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
    heading: { marginHorizontal: wp(3), marginBottom: 0, justifyContent: 'space-between' },
    card: { width: wp(89.6), marginVertical: 4, padding: wp(4.27) },
    title: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    // Larger labels take more of its height.
    chart: { height: Math.max(hp(28), fontsize[10] * 20), marginTop: hp(1), overflow: 'hidden' },
    legend: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'flex-end',
      columnGap: wp(4.27),
      marginTop: hp(0.5),
    },
    entry: { flexDirection: 'row', alignItems: 'center' },
    square: { width: wp(2.67), height: wp(2.67), borderRadius: 2, marginRight: wp(1.6) },
    entryText: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    insights: {
      flexDirection: 'row',
      alignItems: 'center',
      marginTop: hp(1.48),
      marginBottom: hp(1),
    },
    insightsTitle: {
      ...typographyStyles.medium[10],
      color: newColors.GREYSCALE_80,
      letterSpacing: 0.83,
      textTransform: 'uppercase',
    },
    arrow: { width: wp(2.67), height: wp(2.67), marginLeft: wp(1.07), resizeMode: 'contain' },
  }),
);
