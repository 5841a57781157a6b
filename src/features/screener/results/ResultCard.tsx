/*
 * Wraps the shared stock card for one result and hands its alert, portfolio and watchlist presses
 * to the screen host. The card reads the expand mode and its stock's watched state from the store
 * itself, so the list's render function need not pass them.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { RootState } from '@/core/store';
import { hp, themed, wp } from '@/core/theme';
import type { RouteOpener, StockCardRow } from '@/core/types';
import { ScreenerStockCard } from '@/ui/display';
import type { ScreenHost } from '@/ui/host';
import { useIsWatched, useStoreValue } from '@/ui/widgets';

interface ResultCardProps {
  stock: StockCardRow;
  index: number;
  host: ScreenHost;
  navigation?: RouteOpener;
}

/**
 * Stands outside the component so that the same selector function is passed on each render.
 */
const expandModeOf = ({ userPreferences }: RootState) => userPreferences.expandMode;

/** A stock that the screener has found. */
export const ResultCard = memo(({ stock, index, host, navigation }: ResultCardProps) => {
  // One preference drives all cards together, so there is no expanded state per card.
  const isExpanded = useStoreValue(expandModeOf);
  const isWatched = useIsWatched(stock.obj.stock_id);
  return (
    <View style={styles().card}>
      <ScreenerStockCard
        stock={stock}
        index={index}
        position={isExpanded}
        appliedPageName="screener"
        watchlistBtnState={isWatched}
        navigation={navigation}
        showAlerts={({ obj }) => host.showAlerts(obj)}
        showPortfolio={({ obj }) => host.showPortfolio(obj)}
        showWatchlist={({ obj }) => host.showWatchlist(obj)}
      />
    </View>
  );
});

const styles = themed(() =>
  StyleSheet.create({ card: { marginHorizontal: wp(4.27), marginBottom: hp(1.97) } }),
);
