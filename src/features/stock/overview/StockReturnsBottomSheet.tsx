/*
 * Shows a sheet with a table of the stock's price moves, one row for each period from a day to ten
 * years. `RETURN_PERIODS` holds field names, not figures; `getReturns` uses them to pick values
 * out of the stock record and the period figures, and works out how far the price stands from each
 * low and high. `ReturnsTable` calls it while rendering, so the rows follow the props. A parent
 * opens the sheet through the ref, and the sheet's own frame closes it.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { colorBySign, numberWithCommas, priceInOwnCurrency, priceWithCommas } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { getTextGrowth, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { BottomSheet, SheetFrame, type SheetHandle, SVScrollView } from '@/ui/widgets';
import type { OverviewStock, PeriodFigures } from './overviewData';

/**
 * Apart from `period`, the texts here are keys to look up in a record.
 */
interface ReturnPeriod {
  /**
   * Stands in the first column and is the React key of the row, so no two periods may share it.
   */
  period: string;
  change: string;
  changeP: string;
  low: string;
  high: string;
  /** The stock's own record holds the change. */
  isShort?: boolean;
}

/**
 * Builds the keys for a period whose change is on the stock record: 'day' gives `day_change`,
 * `day_changeP`, `dayLow` and `dayHigh`.
 */
const short = (period: string, key: string): ReturnPeriod => ({
  period,
  change: `${key}_change`,
  changeP: `${key}_changeP`,
  low: `${key}Low`,
  high: `${key}High`,
  isShort: true,
});

/**
 * Longer periods follow another naming scheme, with the number of years in the percent key: 3 and
 * 'threeYear' give `threeYearChange`, `changeP_3yr`, `threeYearLow` and `threeYearHigh`. `isShort`
 * stays unset, which sends the lookup to the period figures.
 */
const long = (years: number, key: string): ReturnPeriod => ({
  period: `${years} Year`,
  change: `${key}Change`,
  changeP: `changeP_${years}yr`,
  low: `${key}Low`,
  high: `${key}High`,
});

/** Each period with the fields of the reply that tell of it. */
const RETURN_PERIODS: readonly ReturnPeriod[] = [
  short('1 Day', 'day'),
  short('1 Week', 'week'),
  short('1 Month', 'month'),
  short('1 Year', 'year'),
  // The server's own spelling.
  { ...long(2, 'twoYear'), low: 'twoYearLwo' },
  long(3, 'threeYear'),
  long(5, 'fiveYear'),
  long(10, 'tenYear'),
];

type Figure = number | null | undefined;

export interface PeriodReturnRow {
  period: string;
  priceChange: Figure;
  priceChangeP: Figure;
  periodLow: Figure;
  /** How far the last price stands from the low, and from the high. */
  periodLowChangeP: Figure;
  periodHigh: Figure;
  periodHighChangeP: Figure;
}

/**
 * Gives the distance as a percentage of the reference: a price of 120 is 20 above a low of 100 and
 * -20 from a high of 150. Dividing by a reference of zero gives no finite number, so the result is
 * null and the cell leaves the percentage out.
 */
function calculateChangeP(price: number, reference: Figure): Figure {
  const change = ((toNumber(price) - toNumber(reference)) / toNumber(reference)) * 100;
  return Number.isFinite(change) ? change : null;
}

export function getReturns(stock: OverviewStock, data: PeriodFigures): PeriodReturnRow[] {
  const price = stock.current_p;
  // Without a price, or with a price of 0, there is nothing to compare, and the table shows its
  // headings alone.
  if (!price) return [];
  return RETURN_PERIODS.map(({ period, change, changeP, low, high, isShort }) => {
    // Only the two change fields switch between the records. The low and the high come from `data`
    // for short periods too.
    const changes = isShort ? stock : data;
    const periodLow = data[low] as Figure;
    const periodHigh = data[high] as Figure;
    return {
      period,
      priceChange: changes[change] as Figure,
      priceChangeP: changes[changeP] as Figure,
      periodLow,
      periodLowChangeP: calculateChangeP(price, periodLow),
      periodHigh,
      periodHighChangeP: calculateChangeP(price, periodHigh),
    };
  });
}

interface StockReturnsBottomSheetProps {
  ref?: Ref<Pick<SheetHandle, 'open'>>;
  stock: OverviewStock;
  data: PeriodFigures;
}

/** How the price has moved over eight periods. */
export function StockReturnsBottomSheet({ ref, stock, data }: StockReturnsBottomSheetProps) {
  const sheet = useRef<SheetHandle>(null);
  // The parent gets `open` and nothing else of the sheet. The empty dependency list is enough
  // because `sheet.current` is read at the time of the call, not when the handle is made.
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.open() }), []);
  return (
    <BottomSheet ref={sheet} height="85%">
      <SheetFrame onClose={() => sheet.current?.close()}>
        <ReturnsTable stock={stock} data={data} />
      </SheetFrame>
    </BottomSheet>
  );
}

/**
 * The outer view scrolls the whole content down, the inner one moves the table sideways, with the
 * headings inside it so that they stay above their columns.
 */
function ReturnsTable({ stock, data }: Pick<StockReturnsBottomSheetProps, 'stock' | 'data'>) {
  const styles = themedStyles();
  return (
    <SVScrollView>
      <Text style={styles.price}>{`LTP: ${priceInOwnCurrency(stock.current_p) ?? ''}`}</Text>
      <ScrollView horizontal persistentScrollbar>
        <View>
          <View style={styles.row}>
            {['Period', 'Period change', 'Period low', 'Period high'].map((title, index) => (
              <Text key={title} style={[styles.cell, index === 0 && styles.period, styles.title]}>
                {title}
              </Text>
            ))}
          </View>
          {getReturns(stock, data).map((row) => (
            <View key={row.period} style={styles.row}>
              <Text style={[styles.cell, styles.period]}>{row.period}</Text>
              <FigureCell value={row.priceChange} percent={row.priceChangeP} />
              <FigureCell value={row.periodLow} percent={row.periodLowChangeP} />
              <FigureCell value={row.periodHigh} percent={row.periodHighChangeP} />
            </View>
          ))}
        </View>
      </ScrollView>
    </SVScrollView>
  );
}

/**
 * A value of 0 is shown as a dash, just like a missing one. `Boolean` is needed around the
 * percentage because a bare 0 before `&&` would be drawn as text.
 */
function FigureCell({ value, percent }: { value: Figure; percent: Figure }) {
  return (
    <Text style={themedStyles().cell}>
      {value ? priceWithCommas(value) : '-'}
      {Boolean(percent) && (
        <Text style={{ color: colorBySign(percent) }}>
          {` (${numberWithCommas(percent, false, true)}%)`}
        </Text>
      )}
    </Text>
  );
}

/**
 * `period` overrides the width in `cell` only because it comes later in the style array. Cells
 * have fixed widths, scaled by the text growth, so that separate rows line up as columns: one of
 * `wp(20)` and three of `wp(30)`.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    price: {
      ...typographyStyles.semiBold[16],
      color: newColors.GREYSCALE_100,
      marginHorizontal: wp(4.27),
      marginBottom: hp(1),
    },
    row: {
      flexDirection: 'row',
      borderBottomWidth: 1,
      borderBottomColor: newColors.ACCENT_BLUE_10,
    },
    cell: {
      ...typographyStyles.regular[13],
      // The last column begins on the screen and ends beyond it: that shows that there is more.
      width: wp(30) * getTextGrowth(),
      paddingVertical: hp(1.6),
      paddingHorizontal: wp(2.13),
      color: newColors.GREYSCALE_100,
      textAlign: 'right',
    },
    period: { width: wp(20) * getTextGrowth() },
    title: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_80 },
  }),
);
