/*
 * Shows a loader's rows in one table and asks for further pages while the user scrolls towards the
 * end. The loader owns the rows and the load state; the sorting comes from the parent, which also
 * acts on a pressed column. Rows are split into cells and metadata before they reach the table.
 * Loading, failure and emptiness are passed to the frame around it, with the same header and
 * refresh control.
 */
import { type ReactNode, useMemo, useRef } from 'react';
import { View } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { useLoadState } from '@/core/load';
import type { CountryScreenConfig, RouteOpener, StocksMetaData, TableColumn } from '@/core/types';
import { SVTableView, type SVTableViewProps } from '@/ui/display';
import {
  type Emptiness,
  LoadFrame,
  ScrollToTopView,
  useNextPages,
  WrappedRefreshControl,
} from '@/ui/widgets';
import type { ResultRow, ResultsLoader, Sorting } from './resultsLoader';

interface ResultTableProps {
  loader: ResultsLoader;
  pagesByScroll: number;
  end: string;
  empty: Emptiness;
  /** Above the table. */
  header: ReactNode;
  sorting: Sorting | undefined;
  onSort: (column: TableColumn) => void;
  onScroll: NonNullable<SVTableViewProps['onScroll']>;
  countryConfig?: CountryScreenConfig;
  navigation?: RouteOpener;
}

type ScrollEvent = Parameters<NonNullable<SVTableViewProps['onScroll']>>[0];

/** The next page is asked for with so much of the view still to come. */
const AHEAD = 0.7;

/**
 * With a view of 600 in a content of 2000, an offset of 1000 leaves 400, under the limit of 420,
 * so the next page is due; an offset of 900 leaves 500 and is not. Content shorter than the view
 * counts as near its end.
 */
const isNearEnd = ({ nativeEvent }: ScrollEvent): boolean => {
  const { layoutMeasurement, contentOffset, contentSize } = nativeEvent;
  const left = contentSize.height - contentOffset.y - layoutMeasurement.height;
  return left < layoutMeasurement.height * AHEAD;
};

/**
 * Cells keep the order of the rows, while metadata is looked up by stock id as a string. Rows
 * without metadata get no entry; of two rows with one id the later wins.
 */
const toTable = (rows: readonly ResultRow[]) => {
  const stocksMetaData: StocksMetaData = {};
  for (const { obj } of rows) {
    if (obj.stockMetaData) stocksMetaData[String(obj.stock_id)] = obj.stockMetaData;
  }
  return { data: rows.map(({ cells }) => cells), stocksMetaData };
};

/**
 * One shared array, since a fresh one on each render would make useMemo build the table data
 * again.
 */
const NO_ROWS: readonly ResultRow[] = [];

/** The results as one table, which loads its next pages as a list does. */
export function ResultTable(props: ResultTableProps) {
  const { loader, sorting, onSort, onScroll } = props;
  const state = useLoadState(loader);
  const { value, running } = state;
  // Those of another filter or order never stand under the new one.
  const { isValueOfOther } = loader;
  const rows = (!isValueOfOther && value?.rows) || NO_ROWS;
  const { data, stocksMetaData } = useMemo(() => toTable(rows), [rows]);
  const { footer, reachEnd } = useNextPages(loader, props.pagesByScroll, props.end);
  const table = useRef<SVTableView>(null);
  const toTop = useRef<ScrollToTopView>(null);
  const refreshControl = (
    <WrappedRefreshControl refreshing={running === 'refresh'} onRefresh={loader.refresh} />
  );
  return (
    <LoadFrame
      state={state}
      onRetry={loader.retry}
      isEmpty={!value?.rows.length}
      empty={props.empty}
      header={props.header}
      refreshControl={refreshControl}
    >
      <SVTableView
        ref={table}
        headers={value?.columns}
        data={data}
        stocksMetaData={stocksMetaData}
        isSort={sorting?.by}
        isSortAscending={sorting?.order === 'ASC'}
        sortColumn={onSort}
        refreshing={running === 'load'}
        countryConfig={props.countryConfig}
        navigation={props.navigation}
        refreshControl={refreshControl}
        footer={
          <View style={{ paddingBottom: PADDING_BOTTOM_FOR_FLOATING_MENU }}>
            {!isValueOfOther && footer}
          </View>
        }
        onScroll={(event) => {
          onScroll(event);
          toTop.current?.updateIsVisible(event);
          // Runs on each scroll event within the limit, not once per page, so reachEnd may be
          // called many times in a row.
          if (isNearEnd(event)) reachEnd();
        }}
      />
      {/* The rows of another filter or order begin at their top, without a scroll that would tell. */}
      {rows.length > 0 && (
        <ScrollToTopView ref={toTop} listRef={table} bottom={PADDING_BOTTOM_FOR_FLOATING_MENU} />
      )}
    </LoadFrame>
  );
}
