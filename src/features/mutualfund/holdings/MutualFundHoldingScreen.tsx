import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoadState } from '@/core/load';
import type { RootState } from '@/core/store';
import { hp, newColors, wp } from '@/core/theme';
import type { StockCardRow } from '@/core/types';
import { ScreenerStockCard } from '@/ui/display';
import { EmptyView, LoadFrame, type SwitchOption, ToggleSwitch, useStoreValue } from '@/ui/widgets';
import { toCardRows } from '../cardRows';
import { FundList } from '../FundScroll';
import { useFundData } from '../fundData';
import type { FundHoldingsData, FundTabProps, HoldingsTable } from '../fundTypes';
import { HeaderTitle } from '../parts';
import { Allocations } from './allocations';

interface Kind extends SwitchOption<string> {
  title: string;
  table: (data: FundHoldingsData) => HoldingsTable | undefined;
}

const KINDS: readonly Kind[] = [
  {
    name: 'Equity',
    value: 'equity',
    title: 'Equity Holdings',
    table: ({ equityHoldings }) => equityHoldings,
  },
  {
    name: 'Debt',
    value: 'debt',
    title: 'Debt Holdings',
    table: ({ debtHoldings }) => debtHoldings,
  },
  {
    name: 'Other',
    value: 'other',
    title: 'Other Holdings',
    table: ({ otherHoldings }) => otherHoldings,
  },
];

const expandModeOf = ({ userPreferences }: RootState) => userPreferences.expandMode;
const activeWatchlistOf = ({ watchlist }: RootState) => watchlist.activeWatchlist;

/** What the fund holds: its money by kind, and each share, bond and deposit. */
export function MutualFundHoldingScreen(tab: FundTabProps) {
  const { holdings } = tab.loaders;
  const pk = tab.data.mfDetailsData?.pk || undefined;
  const state = useLoadState(holdings);
  useFundData(holdings, pk);
  if (pk === undefined) return <EmptyView message="No data found" />;
  return (
    <LoadFrame state={state} onRetry={holdings.retry}>
      {state.value && <Holdings key={pk} tab={tab} data={state.value} />}
    </LoadFrame>
  );
}

function Holdings({ tab, data }: { tab: FundTabProps; data: FundHoldingsData }) {
  const [segment, setSegment] = useState<string>();
  const isExpanded = useStoreValue(expandModeOf);
  const activeWatchlist = useStoreValue(activeWatchlistOf);
  const kinds = KINDS.filter(({ table }) => table(data)?.tableData?.length);
  const kind = kinds.find(({ value }) => value === segment) ?? kinds[0];
  const rows = useMemo(() => {
    const table = kind?.table(data) ?? {};
    const hidden = (table.stockHeaders ?? []).flatMap(({ unique_name }) => unique_name || []);
    return toCardRows(table, hidden);
  }, [kind, data]);
  const { baseRef, navigation } = tab;

  // Only shares have pages of their own and can be watched.
  const isEquity = kind?.value === 'equity';
  const drawCard = useCallback(
    ({ item, index }: { item: StockCardRow; index: number }) => {
      const card = { stock: item, index, position: isExpanded, hideStockCodeAndJQX: true };
      if (!isEquity) {
        return (
          <View style={styles.card}>
            <ScreenerStockCard {...card}>
              <View style={styles.spacer} />
            </ScreenerStockCard>
          </View>
        );
      }
      const { obj } = item;
      return (
        <View style={styles.card}>
          <ScreenerStockCard
            {...card}
            navigation={navigation}
            watchlistBtnState={Boolean(activeWatchlist?.[String(obj.stock_id)])}
            showAlerts={() => baseRef.showAlerts(obj)}
            showPortfolio={() => baseRef.showPortfolio(obj)}
            showWatchlist={() => baseRef.showWatchlist(obj)}
          />
        </View>
      );
    },
    [isEquity, isExpanded, activeWatchlist, baseRef, navigation],
  );

  return (
    <FundList
      tab={tab}
      data={rows}
      // The cards of another kind are others: the first of them starts open.
      keyExtractor={(_row, index) => `${kind?.value} ${index}`}
      initialNumToRender={3}
      renderItem={drawCard}
      ListHeaderComponent={
        <>
          <Allocations data={data} />
          {kinds.length > 1 && (
            <ToggleSwitch
              data={kinds}
              active={kind?.value}
              activeColor={newColors.ACCENT_BLUE}
              containerStyles={styles.kinds}
              onSwitchPress={({ value }) => setSegment(value)}
            />
          )}
          {kind && <HeaderTitle title={kind.title} showNumber={false} showOtherOption />}
        </>
      }
    />
  );
}

const styles = StyleSheet.create({
  kinds: { marginTop: hp(4) },
  card: { marginHorizontal: wp(4), marginBottom: wp(3) },
  /** On a line of its own below the cells. */
  spacer: { width: '100%', height: hp(3) },
});
