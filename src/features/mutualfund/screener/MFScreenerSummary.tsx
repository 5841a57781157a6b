import { useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { useLoadState } from '@/core/load';
import type { TableColumn } from '@/core/types';
import { SVTableView } from '@/ui/display';
import { LoadFrame, LoadingMoreView, LoadMoreButton, WrappedRefreshControl } from '@/ui/widgets';
import type { FundNavigation } from '../fundTypes';
import { type FundRows, shownOrder } from './fundRows';

interface MFScreenerSummaryProps {
  rows: FundRows;
  selectedTab: string;
  sortColumn: (column: TableColumn) => void;
  onRefresh: () => void;
  /** Hides the filters while the user reads down the table, and brings them back on the way up. */
  showFilters: (isShown: boolean) => void;
  navigation: FundNavigation;
}

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

const LEAST_MOVE = 50;

/** The funds as a table that the server sorts and sends page by page. */
export function MFScreenerSummary(props: MFScreenerSummaryProps) {
  const { rows, selectedTab, sortColumn, onRefresh, showFilters, navigation } = props;
  const state = useLoadState(rows);
  const { value, running, failure } = state;
  const { orderBy, order } = shownOrder(rows);
  const [turn] = useState({ y: 0 });
  const hasBroken = failure?.during === 'more';

  const onScroll = ({ nativeEvent }: ScrollEvent) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const { y } = contentOffset;
    const toEnd = contentSize.height - layoutMeasurement.height - y;
    if (toEnd < layoutMeasurement.height / 10 && !hasBroken) rows.more();
    if (y <= 0) showFilters(true);
    if (Math.abs(y - turn.y) <= LEAST_MOVE) return;
    // At its end the table moves by itself when the filters leave it their room.
    if (y > turn.y || toEnd > layoutMeasurement.height / 2) showFilters(y < turn.y);
    turn.y = y;
  };

  return (
    <LoadFrame
      state={state}
      onRetry={rows.retry}
      isEmpty={value?.rows.length === 0}
      empty={{ message: 'No funds found' }}
    >
      <SVTableView
        headers={value?.tableHeaders}
        data={value?.rows as unknown[][]}
        makeStockHeaders={false}
        pageType="MF"
        headRowHeight={60}
        leftColCell={2.5}
        rightColCell={selectedTab.toLowerCase() === 'checklist' ? 2 : 3.2}
        headerRepeatIndex={12}
        isSort={orderBy}
        isSortAscending={order !== 'DESC'}
        sortColumn={sortColumn}
        refreshControl={
          <WrappedRefreshControl refreshing={running === 'refresh'} onRefresh={onRefresh} />
        }
        onScroll={onScroll}
        endSpace={PADDING_BOTTOM_FOR_FLOATING_MENU}
        navigation={navigation}
      />
      {running === 'more' && <LoadingMoreView />}
      {hasBroken && <LoadMoreButton onPress={rows.more} />}
    </LoadFrame>
  );
}
