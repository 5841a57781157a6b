/*
 * Shows found stocks as pressable rows, a message when a finished search found none, or an empty
 * space before that. A press travels from the row through `clickResult` to the owner with the
 * whole stock object. The list and the rows both skip drawing when their inputs are the same
 * objects, so the owner should keep `stocks` and `clickResult` stable between renders.
 */
import { memo, useCallback } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { APIDataFormatter } from '@/core/format';
import { colors, hp, newColors, RFPercentage, themed, typographyStyles, wp } from '@/core/theme';
import type { StockSearchResult } from '@/core/types';
import { NoMatchView } from './NoMatchView';
import { SVFlatList } from './SVFlatList';

export interface SearchStockResultsProps {
  stocks: readonly StockSearchResult[];
  /** A search has answered. */
  searchedResultsReady?: boolean;
  clickResult: (stock: StockSearchResult) => void;
  /** Let the surroundings decide about the height. */
  removeWrapperHeight?: boolean;
}

/** The stocks found under a search field. */
export function SearchStockResultsComponent(props: SearchStockResultsProps) {
  const { stocks, searchedResultsReady, clickResult, removeWrapperHeight } = props;
  // `SVFlatList` forgets its drawn rows when `renderItem` changes, so a new function on each
  // render would draw every row again.
  const drawRow = useCallback(
    ({ item }: { item: StockSearchResult }) => <ResultRow stock={item} onPress={clickResult} />,
    [clickResult],
  );
  // Without `removeWrapperHeight` the results take 70 percent of the screen's height, even while
  // empty. Missing `stocks` count as none found. The list's `keyboardShouldPersistTaps` overrides
  // the "handled" that `SVFlatList` sets, so a tap on the results does not close the keyboard by
  // itself.
  return (
    <View style={!removeWrapperHeight && { height: hp(70) }}>
      {stocks?.length > 0 ? (
        <SVFlatList
          data={stocks}
          renderItem={drawRow}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="always"
        />
      ) : (
        searchedResultsReady && (
          <View style={removeWrapperHeight ? themedStyles().noMatch : { height: hp(60) }}>
            <NoMatchView message="No Results found" />
          </View>
        )
      )}
    </View>
  );
}

interface ResultRowProps {
  stock: StockSearchResult;
  onPress: (stock: StockSearchResult) => void;
}

/**
 * Takes `onPress` unbound and adds the stock itself, so that one function serves all rows and
 * `memo` can compare it. Empty codes are passed over like missing ones: a stock with only a
 * `BSEcode` shows that, and one with neither shows "Stock Code".
 */
const ResultRow = memo(({ stock, onPress }: ResultRowProps) => {
  const styles = themedStyles();
  return (
    <Pressable
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      accessibilityRole="button"
      accessibilityLabel={stock.get_full_name || stock.NSEcode || stock.BSEcode}
      onPress={() => onPress(stock)}
    >
      <Text style={styles.code} numberOfLines={1}>
        {stock.NSEcode || stock.BSEcode || 'Stock Code'}
      </Text>
      <Text style={styles.name} numberOfLines={1}>
        {APIDataFormatter('get_full_name', stock.get_full_name)}
      </Text>
    </Pressable>
  );
});

/**
 * `minHeight` rather than a fixed height lets a row grow with large system text.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    // The view inside covers its parent, which needs a height of its own.
    noMatch: { flexGrow: 1, minHeight: hp(30) },
    row: {
      justifyContent: 'center',
      minHeight: 52,
      paddingHorizontal: wp(4.27),
      paddingVertical: 8,
      backgroundColor: newColors.GREYSCALE_20,
    },
    pressed: { backgroundColor: newColors.GREYSCALE_10 },
    code: { ...typographyStyles.regular[14], color: colors.primary_color },
    name: { fontSize: RFPercentage(1.9), color: colors.greyishBrown, opacity: 0.85, marginTop: 2 },
  }),
);
