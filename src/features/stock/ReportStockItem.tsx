/*
 * Draws one search result as a row and opens its page at a tap. A fund shows its complete name and
 * a stock its code over its full name, with a flag if the country is known. The tap first reports
 * the row and its country to the caller, then pushes the route.
 */
import { memo } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { getCountryConfigByCode, getCountryList } from '@/core/country';
import { APIDataFormatter } from '@/core/format';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener, StockRouteParams, StockSearchResult } from '@/core/types';

const FUND = 'MF';

/**
 * If several countries share a short code, the last in the list gives the flag; if none has it,
 * there is no flag.
 */
const flagOf = (shortCode: string): string | undefined =>
  getCountryList().findLast(({ countryShortCode }) => countryShortCode === shortCode)?.iconUrl;

export interface ReportStockItemProps {
  data: StockSearchResult;
  navigation: RouteOpener;
  /** Called with the row that is tapped. */
  saveSearch?: (stock: StockSearchResult) => void;
  setActiveStockCountry?: (code: string | null) => void;
}

/** A stock or fund that a search has found; a tap opens its page. */
export const ReportStockItem = memo((props: ReportStockItemProps) => {
  const { data, navigation, saveSearch, setActiveStockCountry } = props;
  const styles = themedStyles();
  // `||` also passes over an empty NSE code, so the BSE code stands in for it.
  const code = data.NSEcode || data.BSEcode;
  const isFund = data.page_type === FUND;
  const title = isFund ? data.completename : code;
  const flag = data.countryCode && flagOf(data.countryCode);

  const gotoStockDetails = () => {
    // Both callbacks run before the push, so the caller has stored the row and the country by the
    // time the page opens.
    saveSearch?.(data);
    // The result's country code is translated into the `code` of its configuration. Without one
    // the route gets undefined, while the callback gets null, which clears a country set by an
    // earlier tap.
    const countryCode =
      (data.countryCode && getCountryConfigByCode(data.countryCode).code) || undefined;
    setActiveStockCountry?.(countryCode ?? null);
    const pageType = data.page_type || data.pageType;
    // A result without a full name goes by its code on the page as well.
    const params: StockRouteParams = {
      stockId: data.stock_id,
      stockName: data.get_full_name || code,
      pageType,
      stockCode: code,
      countryCode,
    };
    // Whatever is not marked as a fund opens as a stock, also a result with no page type.
    navigation.push?.(pageType === FUND ? 'MutualFund' : 'Stocks', params);
  };

  // Read aloud, a stock goes by its full name rather than its code, and a fund by the name it
  // shows.
  return (
    <Pressable
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      accessibilityRole="button"
      accessibilityLabel={String((!isFund && data.get_full_name) || title || '')}
      onPress={gotoStockDetails}
    >
      <View style={styles.codeLine}>
        {/* The end of a fund's name tells its plan. */}
        <Text style={styles.code} numberOfLines={isFund ? undefined : 1}>
          {title}
        </Text>
        {Boolean(flag) && <Image source={{ uri: flag }} style={styles.flag} />}
      </View>
      {!isFund && (
        <Text style={styles.name} numberOfLines={2}>
          {APIDataFormatter('get_full_name', data.get_full_name)}
        </Text>
      )}
    </Pressable>
  );
});

/**
 * The code may shrink while the flag has a fixed size, so a long code is cut off before it pushes
 * the flag out of the row.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    row: {
      justifyContent: 'center',
      minHeight: 56,
      paddingHorizontal: wp(4.27),
      paddingVertical: wp(2.13),
      borderBottomWidth: 0.8,
      borderBottomColor: newColors.GREYSCALE_50_15,
    },
    pressed: { backgroundColor: newColors.ACCENT_BLUE_0 },
    codeLine: { flexDirection: 'row', alignItems: 'center' },
    code: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, flexShrink: 1 },
    flag: { width: 20, height: 15, marginLeft: wp(2.13), resizeMode: 'contain' },
    name: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: 2 },
  }),
);
