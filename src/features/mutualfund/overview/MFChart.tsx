import { memo, useMemo, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { getTextColor, roundNumber } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import type { LoadState } from '@/core/load';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { StockChart } from '@/ui/display';
import { LoadingView, RetryLine, useIsDark } from '@/ui/widgets';
import { shown } from '../figures';
import type { ColorWord, FundDetails, FundPeriod } from '../fundTypes';
import { type FundNavHistory, navPoints } from '../sipCalculation';
import { FIVE_YEARS, getNavChartConfig, isYearly, pointsIn, rangeLabels } from './navChart';

interface MFChartProps {
  mfDetailsData: FundDetails;
  history: LoadState<unknown, FundNavHistory>;
  onRetry: () => void;
}

/** The fund's price over a range that the user picks, and what came of it. */
export const MFChart = memo(({ mfDetailsData, history, onRetry }: MFChartProps) => {
  const [range, setRange] = useState(FIVE_YEARS);
  const isDark = useIsDark();
  const { value } = history;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the theme gives the chart its colours
  const config = useMemo(
    () =>
      navPoints(value).length > 0 ? getNavChartConfig(pointsIn(value, range), range) : undefined,
    [value, range, isDark],
  );
  const { pk, periods, periods_dict } = mfDetailsData;
  const period = periods?.[range];
  return (
    <View style={styles().card}>
      {config ? (
        <StockChart
          key={pk}
          mfStockChart
          chartConfig={config}
          chartTimeline={rangeLabels}
          initialSelectedTimeline={rangeLabels[range]}
          setChartRange={(_label, index) => setRange(index)}
        />
      ) : (
        <View style={styles().noChart}>
          <WithoutChart history={history} onRetry={onRetry} />
        </View>
      )}
      {period && <Statistics period={periods_dict?.[period]} isYearly={isYearly(range)} />}
    </View>
  );
});

function WithoutChart({ history, onRetry }: Pick<MFChartProps, 'history' | 'onRetry'>) {
  if (history.running) return <LoadingView />;
  const { failure } = history;
  if (!failure) return <Text style={styles().none}>No data available</Text>;
  return <RetryLine message={failure.message || 'Please try again'} onRetry={onRetry} />;
}

const ARROWS = { positive: 'arrowGreen', negative: 'triangleRed' } as const;

export const arrowOf = (word?: ColorWord) =>
  icons[ARROWS[word as keyof typeof ARROWS] ?? 'arrowYellow'];

/** Of a hundred funds of the category, counted from the nearer end. */
export function percentileOf(rank: FundPeriod['category_rank_value']): {
  text: string;
  word?: ColorWord;
} {
  const value = toNumber(rank);
  if (Number.isNaN(value)) return { text: '-' };
  const whole = Math.trunc(value);
  const word = whole < 33 ? 'positive' : whole > 66 ? 'negative' : 'neutral';
  return { text: String(roundNumber(value < 50 ? value : 100 - value, 2)), word };
}

function Statistics({ period, isYearly: perYear }: { period?: FundPeriod; isYearly: boolean }) {
  const { high, low, abs, abs_insight, category_rank_value } = period ?? {};
  const word = abs_insight?.color;
  const percentile = percentileOf(category_rank_value);
  return (
    <View style={styles().statistics}>
      <Statistic label="High" value={shown(high)} />
      <Statistic label="Low" value={shown(low)} />
      <Statistic
        label={perYear ? 'Ann. returns' : 'Abs. Returns'}
        value={shown(abs, '%')}
        color={getTextColor(word)}
        arrow={arrowOf(word)}
      />
      <Statistic label="Percentile" value={percentile.text} color={getTextColor(percentile.word)} />
    </View>
  );
}

interface StatisticProps {
  label: string;
  value: string;
  color?: string;
  arrow?: ReturnType<typeof arrowOf>;
}

function Statistic({ label, value, color = newColors.GREYSCALE_100, arrow }: StatisticProps) {
  return (
    <View>
      <Text style={styles().label}>{label}</Text>
      <View style={styles().row}>
        {arrow && value !== '-' && (
          <Image source={arrow} style={[styles().arrow, { tintColor: color }]} />
        )}
        <Text style={[styles().value, { color }]}>{value}</Text>
      </View>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    card: { backgroundColor: newColors.GREYSCALE_0, paddingTop: wp(3.2), paddingBottom: wp(4) },
    noChart: { minHeight: hp(34), justifyContent: 'center' },
    none: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_80, textAlign: 'center' },
    // Large text takes a second row.
    statistics: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      paddingHorizontal: wp(4),
      marginTop: wp(3.2),
      columnGap: wp(4),
      rowGap: wp(2),
    },
    row: { flexDirection: 'row', alignItems: 'center', marginTop: wp(1.07) },
    arrow: { width: wp(3.2), height: wp(3.2), marginRight: wp(1.07), resizeMode: 'contain' },
    label: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    value: { ...typographyStyles.medium[14], flexShrink: 1 },
  }),
);
