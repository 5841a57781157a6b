/*
 * Draws one deal or filing as a card: name, date and dealer, a table of values, the transaction
 * and, when open, the buttons for the stock. Callers hand in formatted text and a colour, so the
 * code here decides only what is shown and what is left out. Whether the card is open comes from
 * `useFold`, which a press on the card toggles, while a press on the name calls
 * `gotoStockDetails`.
 */
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { shortYearDateFormat } from '@/core/format';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener, StockCardValues } from '@/core/types';
import { GridTable, StockActionsView } from '@/ui/display';
import { useFold } from '@/ui/widgets';
import { NameLine } from '../NameLine';

/** What a list of deals hands each of its cards. */
export interface DealCardProps<Row extends StockCardValues> {
  stock: Row;
  /** The first card of a list starts open. */
  index?: number;
  /**
   * Read by the cards that build `gotoStockDetails`; without it a press on the name leads nowhere.
   */
  navigation?: RouteOpener | null;
  /** Whether the stock is in one of the user's watchlists; counts as yes when not given. */
  watchlistBtnState?: boolean;
  showAlerts?: (stock: Row) => void;
  showPortfolio?: (stock: Row) => void;
  showWatchlist?: (stock: Row) => void;
}

interface Props<Row extends StockCardValues> extends DealCardProps<Row> {
  /**
   * Goes through `shortYearDateFormat`; when that gives nothing, the line starts with the bullet
   * and the dealer still shows.
   */
  dateString: string;
  dealerName: string;
  /** A tag after the name: "SAST" is grey, any other text violet. */
  tradeType?: string;
  transactionType?: string | null;
  transactionTypeColor: string;
  stockMode?: string | null;
  /**
   * Called anew in each draw, and its pairs become the table's entries in the order given.
   */
  getStockValues: () => [label: string, value: string][];
  /**
   * Takes over the drawing of the values. It gets each value as text, with the style that the
   * table passes for it; without it the table draws them itself.
   */
  renderValueComponent?: (props: { value: string; style: StyleProp<TextStyle> }) => ReactNode;
  gotoStockDetails: () => void;
}

/**
 * The dashes stand for a missing value and are compared exactly. A mode of "-" is left out, while
 * "-  ", as `BulkDealCard` builds it with two blanks, passes and is drawn.
 */
const isShown = (text: string | null | undefined): text is string =>
  !!text && text !== ' - ' && text !== '-';

/** One deal or filing. A tap shows the buttons for its stock. */
export function TradesAndDealsCard<Row extends StockCardValues>(props: Props<Row>) {
  const { stock, dateString, dealerName, tradeType, transactionType, stockMode } = props;
  const { renderValueComponent } = props;
  // A card without an index passes false, since undefined is not 0.
  const [expand, toggle] = useFold(props.index === 0);
  const isSast = tradeType === 'SAST';

  // The transaction line appears when either its type or its mode is worth showing. The type's
  // Text is drawn even when empty: with `space-between` a lone mode would otherwise move to the
  // left edge. A closed card ends in a plain spacer, which takes the place of the action bar as
  // the lower margin.
  return (
    // A screen reader finds the buttons inside of the card.
    <Pressable accessible={false} style={styles().card} onPress={toggle}>
      <View style={styles().header}>
        <NameLine name={stock.get_full_name} scores={stock} onPress={props.gotoStockDetails} />
        <View style={styles().detailLine}>
          <Text style={styles().detail} numberOfLines={1} ellipsizeMode="tail">
            {`${shortYearDateFormat(dateString) ?? ''} • ${dealerName}`}
          </Text>
          {!!tradeType && (
            <Text style={[styles().tag, isSast && styles().sastTag]}>{tradeType}</Text>
          )}
        </View>
      </View>
      <GridTable
        addBottomGap
        data={props.getStockValues().map(([name, value]) => ({ name, value }))}
        renderCustomValueComponent={
          renderValueComponent &&
          (({ value }, _container, style) => renderValueComponent({ value: String(value), style }))
        }
      />
      {(isShown(transactionType) || isShown(stockMode)) && (
        <View style={styles().transaction}>
          <Text style={[styles().type, { color: props.transactionTypeColor }]}>
            {isShown(transactionType) ? transactionType : ''}
          </Text>
          {isShown(stockMode) && <Text style={styles().mode}>{stockMode}</Text>}
        </View>
      )}
      {expand ? (
        <StockActionsView
          stock={stock}
          showAlerts={props.showAlerts}
          showPortfolio={props.showPortfolio}
          showWatchlist={props.showWatchlist}
          watchlistBtnState={props.watchlistBtnState}
          mainContainerStyle={styles().actions}
          containerStyle={styles().actionBar}
        />
      ) : (
        <View style={styles().end} />
      )}
    </Pressable>
  );
}

const styles = themed(() => {
  // Shared by the card and the action bar. The card doesn't clip its children, so the bar has to
  // round its lower right corner itself, by the same radius.
  const radius = wp(2.13);
  return StyleSheet.create({
    card: {
      backgroundColor: newColors.GREYSCALE_0,
      borderRadius: radius,
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.15)',
    },
    header: { padding: wp(4.27), paddingBottom: hp(1.97) },
    detailLine: { flexDirection: 'row', alignItems: 'center', marginTop: hp(0.49) },
    detail: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, flexShrink: 1 },
    tag: {
      ...typographyStyles.medium[10],
      flexShrink: 0,
      marginLeft: wp(2.13),
      paddingHorizontal: wp(2.13),
      paddingVertical: 2,
      borderRadius: 5,
      overflow: 'hidden',
      color: newColors.ACCENT_VIOLET,
      backgroundColor: newColors.ACCENT_PURPLE_0,
    },
    sastTag: { color: newColors.GREYSCALE_100, backgroundColor: newColors.GREYSCALE_10 },
    transaction: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      marginTop: hp(1.97),
      paddingHorizontal: wp(4.27),
    },
    type: { ...typographyStyles.medium[12], flexShrink: 1 },
    mode: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, flexShrink: 1 },
    actions: { marginTop: hp(1.23) },
    actionBar: { borderBottomRightRadius: radius },
    end: { height: hp(1.97) },
  });
});
