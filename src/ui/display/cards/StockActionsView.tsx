/*
 * Draws a row of three icon buttons, for alerts, portfolio and watchlist, pushed towards the right
 * edge of its parent. It holds no state: the flags in its props choose the icons, and a press
 * hands the given stock to the matching callback. An icon therefore changes only when the owner
 * passes a new flag, and a press without a callback does nothing.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { hp, icons, newColors, themed, wp } from '@/core/theme';
import { getWatchlistIcon } from '@/core/utils';
import { ImageButton } from '@/ui/widgets';

export interface StockActionsViewProps<Stock> {
  /** Handed back to the callbacks. */
  stock: Stock;
  showAlerts?: (stock: Stock) => void;
  showPortfolio?: (stock: Stock) => void;
  showWatchlist?: (stock: Stock) => void;
  /**
   * Left out, this and portfolioActive count as no, unlike watchlistBtnState.
   */
  alertActive?: boolean;
  portfolioActive?: boolean;
  /** Whether the stock is in one of the user's watchlists; counts as yes when not given. */
  watchlistBtnState?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  mainContainerStyle?: StyleProp<ViewStyle>;
}

/**
 * The result of memo loses the type parameter, so the export casts it back; without that, callers
 * would lose the tie between the stock and the argument of their callbacks.
 */
function StockActions<Stock>({
  stock,
  showAlerts,
  showPortfolio,
  showWatchlist,
  alertActive,
  portfolioActive,
  watchlistBtnState,
  containerStyle,
  mainContainerStyle,
}: StockActionsViewProps<Stock>) {
  return (
    <View style={[styles().corner, mainContainerStyle]}>
      <View style={[styles().bar, containerStyle]}>
        <ImageButton
          accessibilityLabel="Alerts"
          source={alertActive ? icons.alertAdded : icons.alertAdd}
          mainContainer={styles().button}
          onPress={() => showAlerts?.(stock)}
        />
        <ImageButton
          accessibilityLabel="Portfolio"
          source={portfolioActive ? icons.portfolioAdded : icons.portfolioAdd}
          mainContainer={styles().button}
          onPress={() => showPortfolio?.(stock)}
        />
        <ImageButton
          accessibilityLabel="Watchlist"
          source={getWatchlistIcon(undefined, watchlistBtnState)}
          mainContainer={styles().button}
          onPress={() => showWatchlist?.(stock)}
        />
      </View>
    </View>
  );
}

/** The three buttons in the corner of a stock card; its owner opens the sheets. */
export const StockActionsView = memo(StockActions) as typeof StockActions;

/**
 * Colours and sizes are read inside the function, so they are not fixed at import.
 */
const styles = themed(() =>
  StyleSheet.create({
    corner: { marginLeft: 'auto', alignItems: 'flex-end' },
    bar: {
      flexDirection: 'row',
      backgroundColor: newColors.ACCENT_BLUE_0,
      paddingHorizontal: wp(1.07),
      borderTopLeftRadius: wp(3.2),
    },
    button: { paddingVertical: hp(1.48), paddingHorizontal: wp(3.2) },
  }),
);
