/*
 * Draws up to two strips above the results: the backtest against its benchmark, and the server's
 * notice. They are independent, and with neither present nothing is drawn.
 */
import { StyleSheet, Text, View } from 'react-native';
import { toNumber } from '@/core/format/numbers';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { ScreenerInfo } from '../types';

/** How the screener would have done, and what the server has to say about its results. */
export function ResultNotices({ screen }: { screen: ScreenerInfo }) {
  const { backtestReturns, backtestDuration, backtestStockGroup, benchmarkReturns } = screen;
  // NaN on either side makes the lead NaN, which hides the strip below. Returns of 18 against a
  // benchmark of 12 give a lead of 6.
  const lead = toNumber(backtestReturns) - toNumber(benchmarkReturns);
  // Duration and stock group are both part of the strip's text, so a missing one hides the strip
  // as well.
  const hasBacktest = !Number.isNaN(lead) && !!backtestDuration && !!backtestStockGroup;
  // A lead of 0 counts as ahead and is drawn in green.
  const isAhead = lead >= 0;
  const notice = screen.screen_limit_insight;
  return (
    <>
      {hasBacktest && (
        <View style={[styles().backtest, isAhead ? styles().ahead : styles().behind]}>
          <Text style={[styles().returns, isAhead ? styles().aheadText : styles().behindText]}>
            {`${backtestReturns}% returns over ${backtestDuration}`}
          </Text>
          <Text style={styles().group}>{backtestStockGroup}</Text>
        </View>
      )}
      {!!notice && <Text style={styles().notice}>{notice}</Text>}
    </>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    backtest: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      columnGap: wp(3.2),
      paddingHorizontal: wp(4.27),
      paddingVertical: hp(1),
    },
    ahead: { backgroundColor: newColors.ACCENT_GREEN_10 },
    behind: { backgroundColor: newColors.ACCENT_RED_10 },
    returns: { ...typographyStyles.medium[12], flexShrink: 1 },
    aheadText: { color: newColors.ACCENT_GREEN },
    behindText: { color: newColors.ACCENT_RED },
    group: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_60 },
    notice: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_100,
      marginTop: hp(1),
      marginHorizontal: wp(4.27),
      paddingHorizontal: wp(3.2),
      paddingVertical: hp(1),
      borderRadius: wp(1.07),
      overflow: 'hidden',
      backgroundColor: newColors.ACCENT_YELLOW_10,
    },
  }),
);
