/*
 * Shows today's price with its day range on a panel, then a swipeable card for each past period
 * with that period's change and range. The range bars come from one helper that takes the current
 * price from the stock, so the same price is placed against different lows and highs. The arrow
 * and colour of a change come from a pill shared by the panel and the cards. The list reports the
 * card in view to the dots beneath it.
 */
import { memo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { getCountryConfigByCode } from '@/core/country';
import { APIDataFormatter, type Shown } from '@/core/format';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { HighLowIndicator } from '@/ui/display';
import { SnapFlatList } from '@/ui/widgets';
import { Card, SectionHeading } from '../Section';
import type { PricePeriod, StockTechnicalData, TechnicalInsight } from '../stockMappers';
import { InsightCards } from './InsightCards';
import { PageDots } from './PageDots';
import { useCardInView } from './useCardInView';

export interface PriceChangeCardListProps {
  /** One entry per look-back period. */
  data: readonly PricePeriod[];
  /**
   * Today's figures. Its currentPrice is also the point marked on the range of each period.
   */
  stock: StockTechnicalData['stock'];
  /** Where it is listed: another page may be on top when this is drawn. */
  country: string;
  /**
   * Drawn on today's panel, not on the period cards.
   */
  priceInsight?: readonly TechnicalInsight[];
}

/**
 * Kept outside the component so that the range bars get the same function on each render.
 */
const formatLow = (value: number) => APIDataFormatter('low', value);
const formatHigh = (value: number) => APIDataFormatter('high', value);

/** Today's price, and where it stands within each of the past periods. */
export const PriceChangeCardList = memo((props: PriceChangeCardListProps) => {
  const { data, stock, country, priceInsight } = props;
  const styles = themedStyles();
  const { position, tracking } = useCardInView();
  // Tests the type and not the truth of the value, so a price of 0 still counts as one.
  const hasPrice = typeof stock.currentPrice === 'number';
  // Without a price the symbol is dropped, so it doesn't stand in front of whatever the formatter
  // writes for a missing value. The country is looked up only when there is a price.
  const currency = (hasPrice && getCountryConfigByCode(country).symbol) || '';
  // Only the low and the high differ from call to call: the day's for the panel, the period's for
  // a card. Either may be missing and is passed on as it is.
  const range = (low?: number | null, high?: number | null) => (
    <HighLowIndicator
      low={low}
      high={high}
      current={stock.currentPrice}
      lowFormatter={formatLow}
      highFormatter={formatHigh}
      containerStyle={styles.range}
      isPriceChange
      hideChangePercent
    />
  );
  return (
    <View>
      <View style={styles.inset}>
        <SectionHeading isSemiBold title="Price Change Analysis" />
        <View style={styles.current}>
          <ChangePill
            change={stock.dayChange}
            text={`${currency}${APIDataFormatter('currentPrice', stock.currentPrice)}`}
            percent={` ${APIDataFormatter('dayChangeP', stock.dayChangeP)}`}
          />
          <Text style={styles.label}>Current Price</Text>
          {range(stock.dayLow, stock.dayHigh)}
          <InsightCards insights={priceInsight} />
        </View>
      </View>
      <SnapFlatList
        data={data}
        itemWidth={wp(85)}
        gapBetweenItems={wp(3)}
        screenEdgeGap={wp(3)}
        maxToRenderPerBatch={1}
        hideListLabel
        containerStyle={styles.list}
        {...tracking}
        renderItem={({ item }) => (
          <Card style={styles.period}>
            <View style={styles.titleRow}>
              <Text style={styles.title}>{item.name ? `Over ${item.name}` : ''}</Text>
              <ChangePill
                change={item.change}
                text={APIDataFormatter('change', item.change)}
                percent={APIDataFormatter('changePercent', item.changePercent)}
              />
            </View>
            {range(item.low, item.high)}
          </Card>
        )}
      />
      <PageDots count={data.length} position={position} />
    </View>
  );
});

interface ChangePillProps {
  /** Unknown, it has neither arrow nor colour. */
  change?: number | null;
  /**
   * What stands in front of the brackets. It needn't be the change itself: the panel passes the
   * current price, a period card its change.
   */
  text: Shown;
  percent: Shown;
}

/**
 * The sign of the change sets arrow and colour, whatever the text says. A change of 12.5 gives
 * green and the turned arrow, one of -3 gives red and the arrow as drawn.
 */
function ChangePill({ change, text, percent }: ChangePillProps) {
  const styles = themedStyles();
  // Null and undefined both fail this test. The percentage then gets no colour of its own and
  // takes that of the surrounding text.
  const isKnown = typeof change === 'number';
  const isGain = isKnown && change > 0;
  const color = isGain ? newColors.ACCENT_GREEN : newColors.ACCENT_RED;
  return (
    <View style={styles.pill}>
      {isKnown && (
        <Image
          source={icons.longArrow}
          style={[styles.arrow, { tintColor: color }, isGain && styles.upward]}
        />
      )}
      <Text style={styles.pillText}>
        {text} <Text style={isKnown && { color }}>({percent})</Text>
      </Text>
    </View>
  );
}

/**
 * The period width has to equal the itemWidth of the list, wp(85) in both places. One arrow image
 * serves both directions, a gain turning it by 180 degrees.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    inset: { marginHorizontal: wp(3) },
    current: {
      backgroundColor: newColors.GREYSCALE_0,
      borderRadius: wp(2.13),
      padding: wp(4.27),
      marginBottom: hp(1.48),
    },
    label: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: hp(0.5) },
    range: { marginTop: hp(5) },
    list: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
    period: { width: wp(85), marginVertical: 4, padding: wp(4.27) },
    titleRow: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'space-between',
      columnGap: wp(2.13),
    },
    title: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    pill: { flexDirection: 'row', alignItems: 'center' },
    arrow: { width: wp(3.2), height: wp(4.27), marginRight: wp(1.07), resizeMode: 'contain' },
    upward: { transform: [{ rotate: '180deg' }] },
    pillText: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
  }),
);
