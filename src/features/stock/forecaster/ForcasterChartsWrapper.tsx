import { memo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { CompareFactor } from '@/ui/display';
import { useIsDark } from '@/ui/widgets';
import { getConsensus, getInsightConclusionAndColor } from './conclusions';
import { PriceEstimateForcaster } from './PriceEstimateForcaster';
import { RecommendationsForcaster } from './RecommendationsForcaster';
import { getNextTarget, TargetForcaster } from './TargetForcaster';
import type { ForcasterCard } from './types';

/** A card's chart, its legend and the server's verdict. */
export const ForcasterChartsWrapper = memo(({ item }: { item: ForcasterCard }) => (
  <View style={themedStyles().body}>
    <View style={themedStyles().chart}>
      <ForcasterChart item={item} />
    </View>
    <Legend item={item} />
    <Insight item={item} />
  </View>
));

function ForcasterChart({ item }: { item: ForcasterCard }) {
  switch (item.forcasterType) {
    case 'EPS':
      return <PriceEstimateForcaster item={item.data} />;
    case 'CONSENSUS_RECOMMENDATION':
      return <RecommendationsForcaster item={item.data} />;
    case 'TARGET_PRICE':
      return <TargetForcaster item={item.data} />;
  }
}

function Legend({ item }: { item: ForcasterCard }) {
  if (item.forcasterType === 'CONSENSUS_RECOMMENDATION') return null;
  const isTarget = item.forcasterType === 'TARGET_PRICE';
  if (isTarget && !getNextTarget(item.data)) return null;
  return (
    <View style={themedStyles().legend}>
      <CompareFactor
        color={newColors.ACCENT_BLUE}
        name={`Current ${isTarget ? 'Price' : item.data.params_name}`}
      />
      <CompareFactor
        color={isTarget ? newColors.ACCENT_VIOLET : newColors.ACCENT_PINK}
        name="Avg. Estimate"
      />
    </View>
  );
}

function Insight({ item }: { item: ForcasterCard }) {
  const styles = themedStyles();
  const isDarkMode = useIsDark();
  const { INSIGHT } = item.data;
  const entry =
    item.forcasterType === 'EPS'
      ? INSIGHT?.ANNUAL?.performanceInsight
      : INSIGHT?.ANNUAL?.forwardInsight;
  const text = entry?.st || INSIGHT?.st;
  if (!text) return null;

  const isAdvice = item.forcasterType === 'CONSENSUS_RECOMMENDATION';
  const { label, iconColor, bgColor } = getInsightConclusionAndColor(
    isAdvice ? getConsensus(item.data) : entry?.color,
  );
  const isInline = label === 'INLINE';
  const color = isDarkMode ? newColors.WHITE : newColors.GREYSCALE_100;
  return (
    <View style={[styles.insight, { backgroundColor: bgColor }]}>
      {!isAdvice && (
        <View style={styles.chip}>
          <Image
            source={isInline ? icons.arrowYellow : icons.longArrow}
            style={[
              styles.arrow,
              { tintColor: iconColor },
              !isInline && label !== 'MISS' && styles.upward,
            ]}
          />
          <Text style={[styles.chipLabel, { color }]}>{label}</Text>
        </View>
      )}
      <Text style={[styles.verdict, { color }]}>{text}</Text>
    </View>
  );
}

const themedStyles = themed(() => {
  const verdict = typographyStyles.regular[11];
  return StyleSheet.create({
    body: { flex: 1 },
    chart: { paddingHorizontal: wp(3), paddingTop: hp(1.97), flexGrow: 1 },
    legend: { flexDirection: 'row', justifyContent: 'space-evenly', marginVertical: hp(1.48) },
    insight: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(3),
      paddingVertical: hp(1.23),
    },
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      backgroundColor: newColors.GREYSCALE_0,
      borderRadius: wp(1.07),
      paddingHorizontal: wp(1.6),
      paddingVertical: wp(0.8),
      marginRight: wp(2.13),
    },
    arrow: { width: wp(2.67), height: wp(2.67), marginRight: wp(1.07), resizeMode: 'contain' },
    upward: { transform: [{ rotate: '180deg' }] },
    chipLabel: typographyStyles.bold[10],
    verdict: { ...verdict, flex: 1, lineHeight: (verdict.fontSize ?? 0) * 1.6 },
  });
});
