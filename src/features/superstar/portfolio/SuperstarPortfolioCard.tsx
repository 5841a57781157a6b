/*
 * Draws one holding as a card that unfolds to show its actions. A press on the card folds or
 * unfolds it, a press on the name opens the stock's page, and the other buttons hand the stock to
 * callbacks from the parent. Value, price and change share a row of three cells, which breaks into
 * fewer columns when getColumns returns fewer, so the room for the price and the alignment of the
 * cells both come from getFigures.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { APIDataFormatter, formatStockItemValue } from '@/core/format';
import { writeFixed } from '@/core/format/numbers';
import { cardStyles, fontsize, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { getColumns, renderJQX, StockActionsView, sizeThatFits } from '@/ui/display';
import { useFold, useIsWatched } from '@/ui/widgets';
import type { SuperstarHoldingRow } from './holdings';

/**
 * The parent should pass the same functions at each draw. The card is memoized, and a fresh
 * function for any of these would make it draw again for nothing.
 */
export interface HoldingActions {
  showHistory: (stock: SuperstarHoldingRow) => void;
  showAlerts: (stock: SuperstarHoldingRow) => void;
  showPortfolio: (stock: SuperstarHoldingRow) => void;
  showWatchlist: (stock: SuperstarHoldingRow) => void;
}

interface SuperstarPortfolioCardProps extends HoldingActions {
  stock: SuperstarHoldingRow;
  index: number;
  navigation?: RouteOpener;
}

/**
 * The change can be a word instead of a number. These are the words that get a colour; the
 * spelling has to match exactly, and any other text stays in the plain colour.
 */
const CHANGE_COLORS: Record<string, 'gain' | 'loss' | undefined> = {
  NEW: 'gain',
  New: 'gain',
  'Below 1% First Time': 'loss',
};

/**
 * Returns the name of a style, or undefined for no colour. 2.5 gives 'gain', -2.5 gives 'loss' and
 * 0 gives undefined; null is looked up as the text 'null', which is not in the table.
 */
function changeStyle(change: unknown) {
  if (typeof change !== 'number') return CHANGE_COLORS[String(change)];
  if (change === 0) return undefined;
  return change > 0 ? 'gain' : 'loss';
}

/** One holding of an investor. */
export const SuperstarPortfolioCard = memo((props: SuperstarPortfolioCardProps) => {
  const { stock, index, navigation, showHistory } = props;
  // The first card of the list starts unfolded, the others folded.
  const [isOpen, toggle] = useFold(index === 0);
  const isWatched = useIsWatched(stock.stock_id);
  // The operator is || and not ??, so an empty NSEcode gives way to BSEcode as well as a missing
  // one.
  const stockCode = stock.NSEcode || stock.BSEcode;
  const price = stock['Current Price (Rs.)'];
  // A price of 0 counts as unknown, just like a missing one, and shows as a dash.
  const priceText = price
    ? String(formatStockItemValue({ unique_name: 'currentPrice', value: price }))
    : '-';
  // The room for one price: 75 shared among the columns, so wp(25) with three and wp(37.5) with
  // two. sizeThatFits uses it below to choose the font size for the text.
  const priceRoom = wp(75 / getFigures().length);
  const change = stock['Change from Previous Qtr'];
  const color = changeStyle(change);
  // The field name serves twice, as the key into the stock and as the name by which the formatter
  // is told what kind of value it gets.
  const shown = (field: 'Holding Value (Rs.)' | 'Holding Percent') =>
    String(APIDataFormatter(field, stock[field]));
  // push puts a further page on the stack even if a stock page is already there, so going back
  // returns to these holdings. Without a navigation prop the press does nothing.
  const gotoStockDetails = () =>
    navigation?.push?.('Stocks', {
      stockId: stock.stock_id,
      stockName: stock.full_name,
      pageType: stock.page_type,
      stockCode,
    });

  return (
    // A screen reader finds the buttons inside of the card, and its unfolding on the name.
    <Pressable accessible={false} style={styles().card} onPress={toggle}>
      <View style={styles().content}>
        <View style={styles().line}>
          <Text style={styles().code} numberOfLines={1}>
            {stockCode}
          </Text>
          {renderJQX(stock)}
        </View>
        <View style={styles().line}>
          <Tappable
            style={styles().grows}
            accessibilityRole="link"
            accessibilityLabel={stock.full_name}
            accessibilityActions={[{ name: isOpen ? 'collapse' : 'expand' }]}
            onAccessibilityAction={toggle}
            hitSlop={8}
            onPress={gotoStockDetails}
          >
            <Text style={styles().name} numberOfLines={1}>
              {stock.full_name}
            </Text>
          </Tappable>
          <Tappable
            accessibilityRole="button"
            accessibilityLabel="Show History"
            hitSlop={12}
            onPress={() => showHistory(stock)}
          >
            <Text style={styles().history}>Show History</Text>
          </Tappable>
        </View>
        <Text style={styles().holders} numberOfLines={1}>
          {stock['Holders Name']}
        </Text>
        <View style={styles().values}>
          <View style={styles().left}>
            <Text style={styles().value} numberOfLines={2}>
              {!!stock['Holding Value (Rs.)'] && `${shown('Holding Value (Rs.)')} `}
              <Text style={styles().percent}>{`(${shown('Holding Percent')})`}</Text>
            </Text>
            <Text style={styles().label}>Holding Value</Text>
          </View>
          <View style={styles().centre}>
            <Text
              style={[
                styles().value,
                styles().centred,
                { fontSize: sizeThatFits(priceText, fontsize[14], priceRoom) },
              ]}
              numberOfLines={2}
            >
              {priceText}
            </Text>
            <Text style={[styles().label, styles().centred]}>Current Price</Text>
          </View>
          <View style={styles().right}>
            <Text
              style={[styles().value, styles().atEnd, color && styles()[color]]}
              numberOfLines={2}
            >
              {typeof change === 'number' ? `${writeFixed(change)}%` : (change ?? '-')}
            </Text>
            <Text style={[styles().label, styles().atEnd]}>%Change</Text>
          </View>
        </View>
      </View>
      {isOpen && (
        <StockActionsView
          stock={stock}
          showAlerts={props.showAlerts}
          showPortfolio={props.showPortfolio}
          showWatchlist={props.showWatchlist}
          watchlistBtnState={isWatched}
        />
      )}
    </Pressable>
  );
});

/** All three keep to one line at the sizes that the app itself offers. */
const getFigures = () => getColumns(1.5);

/**
 * The styles are built from the same columns that the card uses for priceRoom; the two must agree,
 * or the price is sized for a cell of another width.
 */
const styles = themed(() => {
  const columns = getFigures();
  // With three columns the cells share one row by weight: 1.4 of 3.4 is about 41% for the holding
  // value and about 29% for each of the others. With two columns each cell is 50% wide and the
  // third wraps to the next row; with one, each takes 100%.
  const cell = (share: number): ViewStyle =>
    columns.length === 3 ? { flex: share } : { width: `${100 / columns.length}%` };
  // The remainder picks the alignment of the column in which a cell ends up. For the third cell 2
  // % 3 is 2, the last column; with two columns 2 % 2 is 0, as it wraps to the start of the second
  // row; with one column every cell uses entry 0.
  return StyleSheet.create({
    card: { ...cardStyles.container, width: 'auto', marginHorizontal: wp(3.2), overflow: 'hidden' },
    content: { padding: wp(4.27), gap: wp(1.6) },
    line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    grows: { flex: 1, marginRight: wp(3.2) },
    code: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, flex: 1 },
    name: { ...typographyStyles.medium[16], color: newColors.ACCENT_BLUE },
    history: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    holders: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    values: { flexDirection: 'row', flexWrap: 'wrap', rowGap: wp(2.13), marginTop: wp(1.6) },
    left: cell(1.4),
    centre: cell(1),
    right: cell(1),
    value: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
    percent: { ...typographyStyles.regular[12] },
    label: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80 },
    centred: { textAlign: columns[1 % columns.length] },
    atEnd: { textAlign: columns[2 % columns.length] },
    gain: { color: newColors.ACCENT_GREEN },
    loss: { color: newColors.ACCENT_RED },
  });
});
