/*
 * Draws the price chart card of a stock: highest and lowest price of a period, the details of a
 * point, the chart and a link to the interactive one. The period is the user's pick or else the
 * default of the data, and it selects the rows, the labels and the chart configuration together.
 * Details travel the other way, as messages from the chart. Derived values are memoized, so that a
 * message does not build the chart configuration anew.
 */
import { memo, useCallback, useMemo, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { glNumberInLocale } from '@/core/country';
import { isSmallPrice } from '@/core/format';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { StockChart } from '@/ui/display';
import { DarkThemeTintIcon, useIsDark } from '@/ui/widgets';
import {
  chartTimeline,
  getHighLowValue,
  getSelectedTimelineIndex,
  getStockChartConfig,
  isWithinDays,
  type PointDetails,
  toPoints,
} from './priceChartConfig';
import type { PriceRow, StockPriceChartData } from './stockMappers';

export interface StockOverviewChartProps {
  /** Without a timeline there is nothing to draw. */
  chart: Partial<StockPriceChartData>;
  /** The server's interactive chart. */
  advanceChartUrl?: string;
  navigation?: RouteOpener;
}

/**
 * One shared array, because a new `[]` in each drawing would change the inputs of the memos below
 * and rebuild the chart every time.
 */
const NO_ROWS: PriceRow[] = [];

/** The price and volume of a stock over the timeline that the user picks. */
export const StockOverviewChart = memo((props: StockOverviewChartProps) => {
  const { chart, advanceChartUrl, navigation } = props;
  const { eod = NO_ROWS, live = NO_ROWS, defaultTimeline, stockPriceChangePData } = chart;
  const styles = themedStyles();
  const isDarkMode = useIsDark();
  /** None until the user picks one: the first drawing shows whole days whatever the timeline. */
  const [picked, setPicked] = useState<number>();
  // Filled by the chart's messages. Until the first one the date, price and volume are empty, and
  // each message replaces the one before as a whole.
  const [details, setDetails] = useState<PointDetails>({});
  // `??` and not `||`, since index 0 is a valid pick. As the default is not copied into state, a
  // reload with another default still takes effect until the user picks.
  const timeline = picked ?? getSelectedTimelineIndex(defaultTimeline);
  // Live rows need both a pick and a period that counts as days. A default of such a period is
  // drawn from `eod` until the user taps it.
  const rows = picked !== undefined && isWithinDays(picked) ? live : eod;

  const points = useMemo(() => toPoints(rows), [rows]);
  // Taken from the whole days even while live rows are drawn.
  const highLow = useMemo(() => getHighLowValue(eod, timeline), [eod, timeline]);
  // The theme is an input as well, so switching it rebuilds the configuration.
  const config = useMemo(
    () => getStockChartConfig(points, timeline, stockPriceChangePData, isDarkMode),
    [points, timeline, stockPriceChangePData, isDarkMode],
  );
  // Keeps its identity between drawings, as does `onMessage`, so the chart gets the same functions
  // after each message.
  const setChartTimeline = useCallback((_label: string, index: number) => setPicked(index), []);
  const onMessage = useCallback((message: unknown) => setDetails(message as PointDetails), []);

  // Stands after all hooks, because their number must not change when the data arrives later.
  if (!defaultTimeline) return null;
  // Serves the High and Low labels and the mark in the chart, which therefore cannot name
  // different periods.
  const label = chartTimeline[timeline];
  return (
    <View style={styles.card}>
      <Text style={styles.date}>{details.datestr}</Text>
      <View style={styles.details}>
        <Detail label={`${label} High`} value={price(highLow.high)} style={styles.high} />
        <Detail label={`${label} Low`} value={price(highLow.low)} style={styles.low} />
        <Detail label="Price" value={price(details.ltp)} isOptional />
        <Detail label="Day Volume" value={details.volume} isOptional />
      </View>
      <StockChart
        chartConfig={config}
        chartTimeline={chartTimeline}
        initialSelectedTimeline={label}
        setChartRange={setChartTimeline}
        onMessage={onMessage}
      />
      {Boolean(advanceChartUrl) && (
        <Pressable
          style={({ pressed }) => [styles.advanced, pressed && styles.pressed]}
          accessibilityRole="button"
          accessibilityLabel="Interactive advanced chart"
          onPress={() =>
            navigation?.navigate?.('WebView', {
              url: advanceChartUrl,
              lockToLandscape: true,
              closable: false,
            })
          }
        >
          <Text style={styles.advancedLabel}>Interactive advanced chart</Text>
          <DarkThemeTintIcon
            source={icons.rightSmallChevron}
            iconTintColor={newColors.WHITE}
            style={styles.chevron}
          />
        </Pressable>
      )}
    </View>
  );
});

/** A price of 0 is a price that nobody knows. */
const price = (value: number | null | undefined): string | undefined =>
  value ? glNumberInLocale(value, 1, isSmallPrice(value) ? 2 : 1) : undefined;

interface DetailProps {
  label: string;
  value: string | undefined;
  style?: object;
  /** Without a value the column stays empty. */
  isOptional?: boolean;
}

function Detail({ label, value, style, isOptional }: DetailProps) {
  const styles = themedStyles();
  // High and Low keep their label when the price is unknown. Price and Day Volume hide theirs, but
  // the column still takes its place, so the others do not shift when a message comes.
  const isShown = !isOptional || Boolean(value);
  return (
    <View style={styles.detail}>
      <Text style={styles.label} numberOfLines={1}>
        {isShown && label}
      </Text>
      <Text style={[styles.value, style]} numberOfLines={1}>
        {value}
      </Text>
    </View>
  );
}

/**
 * The minimum heights of date and value hold their lines open while the texts are empty; without
 * them the chart would jump at the first message.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    card: {
      backgroundColor: newColors.GREYSCALE_0,
      borderRadius: wp(2.13),
      paddingTop: wp(3.2),
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.12)',
    },
    date: {
      ...typographyStyles.regular[10],
      minHeight: wp(4.27),
      color: newColors.GREYSCALE_80,
      textAlign: 'right',
      paddingHorizontal: wp(3.2),
    },
    // Four to a line as long as the figures leave room for that.
    details: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      rowGap: wp(1.6),
      paddingHorizontal: wp(3.2),
      marginVertical: wp(1.6),
    },
    detail: { flexGrow: 1, minWidth: '25%', paddingRight: wp(2) },
    label: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    value: {
      ...typographyStyles.semiBold[13],
      minHeight: wp(5.33),
      color: newColors.GREYSCALE_100,
    },
    high: { color: newColors.ACCENT_GREEN },
    low: { color: newColors.ACCENT_RED_60 },
    advanced: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 44,
      borderTopWidth: 1,
      borderTopColor: newColors.ACCENT_BLUE_10,
    },
    pressed: { backgroundColor: newColors.ACCENT_BLUE_0 },
    advancedLabel: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    chevron: { width: wp(3.2), height: wp(3.2), marginLeft: wp(1.07), resizeMode: 'contain' },
  }),
);
