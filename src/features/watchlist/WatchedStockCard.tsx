import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { store } from '@/core/store';
import { setActiveStockCountry } from '@/core/store/actions';
import { themed, wp } from '@/core/theme';
import type { RouteOpener, StockCardRow } from '@/core/types';
import { ScreenerStockCard } from '@/ui/display';
import { useExpandMode, useIsWatched } from '@/ui/widgets';

interface WatchedStockCardProps {
  stock: StockCardRow;
  index: number;
  filterId: number;
  navigation: RouteOpener;
  showAlerts: (stock: StockCardRow) => void;
  showPortfolio: (stock: StockCardRow) => void;
  showWatchlist: (stock: StockCardRow) => void;
}

const openCountry = (code: string | null | undefined) =>
  void store.dispatch(setActiveStockCountry(code));

export const WatchedStockCard = memo(({ filterId, ...card }: WatchedStockCardProps) => {
  const isExpanded = useExpandMode();
  const isWatched = useIsWatched(card.stock.obj.stock_id);
  return (
    <View style={styles().card}>
      <ScreenerStockCard
        {...card}
        position={isExpanded}
        watchlistBtnState={isWatched}
        appliedPageName={`watchlist_${filterId}`}
        amountStatusWithDate
        setActiveStockCountry={openCountry}
      />
    </View>
  );
});

const styles = themed(() =>
  StyleSheet.create({ card: { paddingHorizontal: wp(4.27), paddingBottom: wp(3.2) } }),
);
