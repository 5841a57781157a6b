import { type ReactNode, useCallback, useMemo, useState, useSyncExternalStore } from 'react';
import {
  type ImageSourcePropType,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { store } from '@/core/store';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener, StockCardRow, TableCell } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { CardButton } from './CardButton';
import { GridTable } from './GridTable';
import { type HoldingMode, holdingCells, holdingValue, signOf } from './holdingCells';
import { gotoStockDetails, isMutualFund, RenderStockInsight, renderJQX } from './stockName';

export interface HoldingsCardProps {
  stock: StockCardRow;
  navigation?: RouteOpener | null;
  /** The card shows one purchase, and what the host places inside of it. */
  disableJQX?: boolean;
  /** Of all holdings listed, for this one's share. */
  totalCurrentValue?: number;
  /** The first card of a list starts expanded. */
  index?: number;
  /** The list's expand-all switch. */
  position?: boolean;
  /** The row's cells are shown as the server sent them. */
  isTableTopFilterActive?: boolean;
  /** Gains green and losses red. */
  highlightNegatives?: boolean;
  /** The name opens nothing. */
  disableNavigation?: boolean;
  /** "- Sell FIFO" */
  firstButtonClick?: () => void;
  /** "Portfolio" */
  secondButtonClick?: () => void;
  /** "Details" */
  thirdButtonClick?: () => void;
  portfolioButtonMainView?: StyleProp<ViewStyle>;
  portfolioButtonText?: StyleProp<TextStyle>;
  portfolioIconSource?: ImageSourcePropType;
  children?: ReactNode;
}

const priceFormat = () => store.getState().portfolio.priceFormat;

function nameOf({ obj }: StockCardRow, mode: HoldingMode): string {
  const name = mode === 'filter' ? obj.get_full_name : obj.shortname;
  return name || obj.NSEcode || obj.BSEcode || '---';
}

/** A holding of the user's portfolios, or one purchase of it. */
export function HoldingsCard(props: HoldingsCardProps) {
  const { stock, navigation, disableJQX, totalCurrentValue, highlightNegatives, position } = props;
  const [expanded, setExpanded] = useState(props.index === 0 || position === true);
  const [lastPosition, setLastPosition] = useState(position);
  if (position !== lastPosition) {
    setLastPosition(position);
    if (position !== undefined && lastPosition !== undefined) setExpanded(position);
  }

  const mode: HoldingMode = props.isTableTopFilterActive
    ? 'filter'
    : disableJQX
      ? 'purchase'
      : 'holding';
  // The amounts are written in the price format that the user chose.
  const format = useSyncExternalStore(store.subscribe, priceFormat, priceFormat);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the format is read inside
  const cells = useMemo(
    () => holdingCells(stock, mode, totalCurrentValue),
    [stock, mode, totalCurrentValue, format],
  );
  const getValueStyle = useCallback(
    (cell: TableCell): TextStyle | undefined => {
      const sign = highlightNegatives ? signOf(cell) : 0;
      if (sign === 0) return undefined;
      return sign < 0 ? styles().loss : styles().gain;
    },
    [highlightNegatives],
  );
  const grid = (
    <GridTable data={cells} formatStockItemValue={holdingValue} getValueStyle={getValueStyle} />
  );

  if (disableJQX) {
    return (
      <View style={styles().card}>
        {!!stock.obj.portfolio_name && (
          <Text style={styles().portfolio}>{String(stock.obj.portfolio_name)}</Text>
        )}
        {grid}
        {props.children}
      </View>
    );
  }

  const { obj } = stock;
  const name = nameOf(stock, mode);
  const toggle = () => setExpanded(!expanded);
  const openStock = () =>
    gotoStockDetails(navigation, isMutualFund(obj.page_type), {
      stockId: obj.stock_id,
      stockName: obj.full_name || obj.shortname,
      pageType: obj.page_type,
      stockCode: obj.NSEcode || obj.BSEcode,
    });
  return (
    // A screen reader finds the buttons inside of the card, and its unfolding on the name.
    <Pressable
      accessible={false}
      accessibilityRole="summary"
      accessibilityLabel={name}
      style={styles().card}
      onPress={toggle}
    >
      {obj.stockMetaData && (
        <View style={styles().flags}>
          <RenderStockInsight
            stockMetaData={obj.stockMetaData}
            stockId={obj.stock_id}
            navigation={navigation}
          />
        </View>
      )}
      <View style={styles().header}>
        <Tappable
          accessibilityRole="link"
          accessibilityLabel={name}
          accessibilityActions={[{ name: expanded ? 'collapse' : 'expand' }]}
          onAccessibilityAction={toggle}
          disabled={props.disableNavigation}
          hitSlop={8}
          style={styles().nameArea}
          onPress={openStock}
        >
          <Text style={styles().name} numberOfLines={1} ellipsizeMode="tail">
            {name}
          </Text>
        </Tappable>
        {renderJQX(obj)}
      </View>
      {grid}
      {expanded && (
        <View style={styles().buttons}>
          <CardButton
            ButtonName="- Sell FIFO"
            disableImg
            style={styles().button}
            onPress={props.firstButtonClick}
          />
          <CardButton
            ButtonName="Portfolio"
            iconSource={props.portfolioIconSource}
            buttonMainView={props.portfolioButtonMainView}
            buttonText={props.portfolioButtonText}
            style={styles().button}
            onPress={props.secondButtonClick}
          />
          <CardButton
            ButtonName="Details"
            disableImg
            style={styles().button}
            onPress={props.thirdButtonClick}
          />
        </View>
      )}
    </Pressable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    gain: { color: newColors.ACCENT_GREEN },
    loss: { color: newColors.ACCENT_RED },
    card: {
      backgroundColor: newColors.GREYSCALE_0,
      borderRadius: wp(2.13),
      paddingTop: hp(1.97),
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.15)',
    },
    flags: { flexDirection: 'row', paddingHorizontal: wp(4.27), marginBottom: hp(0.74) },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingHorizontal: wp(4.27),
      marginBottom: hp(1.97),
    },
    nameArea: { flexShrink: 1, marginRight: wp(2.13) },
    name: { ...typographyStyles.medium[18], color: newColors.ACCENT_BLUE },
    portfolio: {
      ...typographyStyles.medium[15],
      color: colors.black,
      paddingHorizontal: wp(4.27),
      marginBottom: hp(1.48),
    },
    buttons: {
      flexDirection: 'row',
      // Large text needs a second line.
      flexWrap: 'wrap',
      gap: wp(1.6),
      paddingHorizontal: wp(4.27),
      paddingBottom: hp(1.97),
    },
    button: { flexGrow: 1, paddingHorizontal: wp(2) },
  }),
);
