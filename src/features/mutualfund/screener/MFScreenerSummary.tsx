import { useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useLoadState } from '@/core/load';
import type { TableColumn, TableRow } from '@/core/types';
import { SVTableView } from '@/ui/display';
import { LoadFrame, useNextPages, WrappedRefreshControl } from '@/ui/widgets';
import { TableEnd } from '../FundScroll';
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
const NO_ROWS: TableRow[] = [];

/** The funds as a table that the server sorts and sends page by page. */
export function MFScreenerSummary(props: MFScreenerSummaryProps) {
  const { rows, selectedTab, sortColumn, onRefresh, showFilters, navigation } = props;
  const state = useLoadState(rows);
  const { value, running } = state;
  const { orderBy, order } = shownOrder(rows);
  const { footer, reachEnd } = useNextPages(rows);
  const table = useRef<SVTableView>(null);
  const lastTurn = useRef(0);

  // Rows in another order are read from the first one on.
  const sort = (column: TableColumn) => {
    table.current?.scrollTo();
    sortColumn(column);
  };

  const onScroll = ({ nativeEvent }: ScrollEvent) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const { y } = contentOffset;
    const toEnd = contentSize.height - layoutMeasurement.height - y;
    if (toEnd < layoutMeasurement.height / 10) reachEnd();
    if (y <= 0) showFilters(true);
    if (Math.abs(y - lastTurn.current) <= LEAST_MOVE) return;
    const isDown = y > lastTurn.current;
    lastTurn.current = y;
    // At its end the table moves up by itself when the filters leave it their room.
    if (isDown || toEnd > layoutMeasurement.height / 2) showFilters(!isDown);
  };

  const refreshControl = (
    <WrappedRefreshControl refreshing={running === 'refresh'} onRefresh={onRefresh} />
  );

  return (
    <LoadFrame
      state={state}
      onRetry={rows.retry}
      isEmpty={value?.rows.length === 0}
      empty={{ message: 'No funds found' }}
      refreshControl={refreshControl}
    >
      <SVTableView
        ref={table}
        headers={value?.tableHeaders}
        // Those in another order never stand under the new one's mark.
        data={rows.isValueOfOther ? NO_ROWS : value?.rows}
        makeStockHeaders={false}
        pageType="MF"
        headRowHeight={60}
        leftColCell={2.5}
        rightColCell={selectedTab.toLowerCase() === 'checklist' ? 2 : 3.2}
        headerRepeatIndex={12}
        isSort={orderBy}
        isSortAscending={order !== 'DESC'}
        sortColumn={sort}
        refreshControl={refreshControl}
        onScroll={onScroll}
        footer={
          <>
            {!rows.isValueOfOther && footer}
            {TableEnd}
          </>
        }
        navigation={navigation}
      />
    </LoadFrame>
  );
}
