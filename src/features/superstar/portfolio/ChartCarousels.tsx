/*
 * Draws two rows of swipeable chart cards from one portfolio answer: sectors with net worth, and
 * the largest changes in holdings. Both components first work out which cards have data, then hand
 * that list of keys to a SnapFlatList, whose renderItem picks the matching chart config from
 * charts.ts. They keep no state and are memoized on the portfolio object, so an answer has to
 * arrive as a new object to be drawn; one changed in place would go unnoticed.
 */
import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { countryCurrencyConfig } from '@/core/country';
import { formatNumberToCurrency } from '@/core/format';
import { fontsize, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { fontScale } from '@/platform/screen';
import { CHART_OPTIONS, SVChartView } from '@/ui/display';
import { SnapFlatList, useIsDark } from '@/ui/widgets';
import { getBarChartConfigs, getLineChartConfigs, getPieChartConfig } from './charts';
import type { SuperstarPortfolio } from './holdings';

interface CarouselProps {
  portfolio: SuperstarPortfolio;
}

const GAP = wp(3);

function Figure({ label, value }: { label: string; value: string }) {
  return (
    <View style={styles().figure}>
      <Text style={styles().label}>{label}</Text>
      <Text style={styles().value}>{value}</Text>
    </View>
  );
}

/** What the investor holds by sector, and what it has been worth. Drawn anew for another answer only. */
export const OverviewCharts = memo(({ portfolio }: CarouselProps) => {
  const isDark = useIsDark();
  const { netWorth, sectors, totalNetWorth, totalStockHeld } = portfolio;
  const { currency } = countryCurrencyConfig;
  // The history card needs a first row with something in it. An empty netWorth, or one whose first
  // row is empty, leaves the sectors card alone.
  const hasHistory = Array.isArray(netWorth[0]) && netWorth[0].length > 0;
  const cards = hasHistory ? (['sectors', 'worth'] as const) : (['sectors'] as const);
  // A single card takes 94 of the width; with two, each takes 88, which leaves room for the edge
  // of the neighbour to show that there is more to swipe to.
  const width = Math.floor(wp(hasHistory ? 88 : 94));
  // Compared with undefined and null by name, so that a net worth of 0 is still formatted as a
  // figure and does not turn into a dash.
  const worth =
    totalNetWorth === undefined || totalNetWorth === null
      ? '-'
      : String(formatNumberToCurrency(totalNetWorth, true, false, true, false, true));
  return (
    <SnapFlatList
      data={cards}
      itemWidth={width}
      gapBetweenItems={GAP}
      screenEdgeGap={GAP}
      hideListLabel
      hidePageIndicator
      initialNumToRender={1}
      containerStyle={styles().carousel}
      extraData={portfolio}
      renderItem={({ item }) => (
        <View style={[styles().card, { width }]}>
          <Text style={styles().title}>
            {item === 'sectors'
              ? 'Sector Wise Breakup Of Holdings'
              : `Net Worth History (${currency})`}
          </Text>
          {item === 'sectors' && (
            <View style={styles().figures}>
              <Figure label={`Net Worth(${currency})`} value={worth} />
              <Figure label="# Co. holdings" value={String(totalStockHeld ?? '-')} />
            </View>
          )}
          <SVChartView
            style={styles().chart}
            options={CHART_OPTIONS}
            config={
              item === 'sectors'
                ? getPieChartConfig(sectors, isDark)
                : getLineChartConfigs(netWorth, isDark)
            }
          />
        </View>
      )}
    />
  );
});

const KINDS = ['increase', 'decrease'] as const;

/** What was bought and sold most in the quarter. */
export const ChangeCharts = memo(({ portfolio }: CarouselProps) => {
  // The hook stands before the early return below, because React needs the same hooks in the same
  // order at each render, even when there is nothing to draw.
  const isDark = useIsDark();
  // A kind without rows gets no card: with three increases and no decreases the list is
  // ['increase'], and with neither the component draws nothing.
  const kinds = KINDS.filter((kind) => portfolio[kind].length > 0);
  if (kinds.length === 0) return null;
  return (
    <SnapFlatList
      data={kinds}
      itemWidth={wp(92)}
      gapBetweenItems={9}
      screenEdgeGap={GAP}
      hideListLabel
      hidePageIndicator
      extraData={portfolio}
      renderItem={({ item }) => (
        <View style={[styles().card, { width: Math.floor(wp(89.6)) }]}>
          <Text style={styles().title}>
            {`% ${item === 'increase' ? 'Increase' : 'Decrease'} in Holding`}
          </Text>
          <SVChartView
            style={styles().chart}
            options={CHART_OPTIONS}
            config={getBarChartConfigs(item, portfolio[item], isDark)}
          />
        </View>
      )}
    />
  );
});

/**
 * The least width of a figure grows with the system's text size: were fontsize[16] 16, a font
 * scale of 1 would give 16 * 1 * 7 = 112 and a scale of 2 would give 224, at which point two
 * figures may no longer fit in one row and wrap.
 */
const styles = themed(() =>
  StyleSheet.create({
    carousel: { marginTop: 28 },
    card: {
      overflow: 'hidden',
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
    },
    title: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100, padding: wp(4.27) },
    figures: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: wp(4.27) },
    // Where larger text leaves no room for both, one stands below the other.
    figure: {
      flexGrow: 1,
      flexShrink: 1,
      flexBasis: fontsize[16] * fontScale() * 7,
      maxWidth: '100%',
    },
    label: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80 },
    value: { ...typographyStyles.semiBold[16], color: newColors.GREYSCALE_100 },
    chart: { height: hp(35.5) },
  }),
);
