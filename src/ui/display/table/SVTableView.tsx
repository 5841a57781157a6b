import { createRef, PureComponent, type ReactElement, type ReactNode } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type RefreshControlProps,
  StyleSheet,
  View,
} from 'react-native';
import { getTextGrowth, wp } from '@/core/theme';
import type {
  RouteOpener,
  SelectedStock,
  StocksMetaData,
  TableColumn,
  TableRow,
} from '@/core/types';
import type { PinnedScrollHandle } from '@/platform/pinnedScroll';
import type { StockSheetInputs } from '@/ui/host/types';
import { isSortable } from './renderers';
import { type StockActionsListHandle, SVStockActionsList } from './SVStockActionsList';
import { TableGrid } from './TableGrid';
import {
  convertTableDataArrtoObj,
  localSortColumn,
  type TableContent,
  type TableRowRecord,
} from './tableData';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

export interface SVTableViewProps extends StockSheetInputs {
  headers?: readonly TableColumn[] | null;
  /** Cell values in the order of the headers. Only a new list builds the table anew. */
  data?: readonly TableRow[] | null;
  /** Folds the identity columns of a stock table into one. */
  makeStockHeaders?: boolean;
  isFirstColFixed?: boolean;
  stocksMetaData?: StocksMetaData;
  /** "MF" in tables of funds. */
  pageType?: string;
  /** Rows between copies of the header. */
  headerRepeatIndex?: number;
  /** Of every row. */
  headRowHeight?: number;
  /** Divisors of the screen's width for the first column and the others. */
  leftColCell?: number;
  rightColCell?: number;
  /** The column that the caller's rows are sorted by; without it no header sorts. */
  isSort?: string;
  isSortAscending?: boolean;
  /** Fetches sorted rows; without it the table sorts by itself. */
  sortColumn?: (column: TableColumn, rows: TableRowRecord[], ascending: boolean) => void;
  /** Called on each scroll event at the end of the rows. */
  handleScroll?: (event: ScrollEvent) => void;
  /** Called on each scroll event up or down. */
  onScroll?: (event: ScrollEvent) => void;
  refreshControl?: ReactElement<RefreshControlProps>;
  /** Under the last row, as wide as the view. */
  footer?: ReactNode;
  /** The caller is loading the rows anew. */
  refreshing?: boolean;
  navigation?: RouteOpener | null;
  /** Accepted for older callers: `headRowHeight` rules. */
  rowHeight?: number;
}

interface State extends TableContent {
  data: SVTableViewProps['data'];
  headers: SVTableViewProps['headers'];
  /** The caller's order as last seen: it may change, and change back, without new rows. */
  isSort?: string;
  isSortAscending?: boolean;
  selectedHeader?: string;
  isAscending: boolean;
  selectedStock: SelectedStock;
}

const END_BAND = 20;

/** In points. Text is larger where the screen is wider. */
const WIDEST_PHONE = 430;

const isCloseToBottom = ({
  nativeEvent: { layoutMeasurement, contentOffset, contentSize },
}: ScrollEvent): boolean =>
  layoutMeasurement.height + contentOffset.y >= contentSize.height - END_BAND;

/** The table that the properties tell. A next page leaves the rows before it as they were drawn. */
function toContent(props: SVTableViewProps, before: State): TableContent {
  const { data, headers, makeStockHeaders, stocksMetaData, sortColumn } = props;
  const known = before.data ?? [];
  // Only a caller that sorts gets the rows back in the order in which it gave them.
  const hasGrown =
    sortColumn !== undefined &&
    headers === before.headers &&
    known.length > 0 &&
    known.every((row, at) => row === data?.[at]);
  const added = hasGrown ? data?.slice(known.length) : data;
  const content = convertTableDataArrtoObj(headers, added, makeStockHeaders, stocksMetaData);
  if (!hasGrown) return content;
  return { columns: before.columns, rows: [...before.rows, ...content.rows] };
}

/** A server table under a fixed header and beside a fixed first column. */
export class SVTableView extends PureComponent<SVTableViewProps, State> {
  override state: State = {
    data: undefined,
    headers: undefined,
    rows: [],
    columns: [],
    isAscending: false,
    selectedStock: {},
  };

  private readonly grid = createRef<PinnedScrollHandle>();
  private readonly actions = createRef<StockActionsListHandle>();

  static getDerivedStateFromProps(props: SVTableViewProps, state: State): Partial<State> | null {
    const { data, headers, isSort, isSortAscending } = props;
    const isSameOrder = isSort === state.isSort && isSortAscending === state.isSortAscending;
    if (data === state.data && isSameOrder) return null;
    return {
      data,
      headers,
      ...(data !== state.data && toContent(props, state)),
      isSort,
      isSortAscending,
      selectedHeader: isSort,
      isAscending: isSortAscending ?? false,
    };
  }

  override componentDidUpdate({ refreshing, isSort }: SVTableViewProps) {
    const now = this.props;
    const isChanged = now.refreshing !== refreshing || now.isSort !== isSort;
    if (isChanged && !(now.refreshing && now.isSort)) this.grid.current?.scrollToLeftEdge();
  }

  private readonly onClickHeader = (column: TableColumn): void => {
    if (!this.props.isSort || !isSortable(column) || column.sorting === false) return;
    const { sortColumn } = this.props;
    const { rows, isAscending } = this.state;
    this.setState({ selectedHeader: column.unique_name });
    if (sortColumn) {
      sortColumn(column, rows, isAscending);
    } else {
      this.setState({
        isAscending: !isAscending,
        rows: localSortColumn(column, rows, !isAscending),
      });
    }
  };

  private readonly setSelectedStock = (selectedStock: SelectedStock): void => {
    this.setState({ selectedStock }, () => this.actions.current?.showBottomSheet());
  };

  /** As lists and scroll views have it, for the way back to the top. */
  scrollTo = (): void => this.grid.current?.scrollToTop();

  private readonly onScroll = (event: ScrollEvent): void => {
    this.props.onScroll?.(event);
    if (isCloseToBottom(event)) this.props.handleScroll?.(event);
  };

  override render() {
    const { isFirstColFixed = true, headRowHeight = 65, headerRepeatIndex = 10 } = this.props;
    const { leftColCell = 2.5, rightColCell = 3, navigation, pageType, isSort } = this.props;
    const { rows, columns, selectedHeader, isAscending, selectedStock } = this.state;
    const first = isFirstColFixed ? columns[0] : undefined;
    // Larger text gets the room it needs: the table scrolls both ways.
    const growth = getTextGrowth();
    const others = (first ? columns.slice(1) : columns).filter(({ type }) => type !== 'hidden');
    return (
      <View style={styles.table}>
        {others.length > 0 && (
          <TableGrid
            ref={this.grid}
            rows={rows}
            first={first?.type === 'hidden' ? undefined : first}
            columns={others}
            sorting={{
              isSort,
              selectedHeader,
              isSortAscending: isAscending,
              onClickHeader: this.onClickHeader,
            }}
            firstWidth={Math.min((wp(100) / leftColCell) * growth, wp(55))}
            columnWidth={(wp(100) / rightColCell) * growth}
            rowHeight={headRowHeight * growth * Math.max(1, wp(100) / WIDEST_PHONE)}
            headerRepeatIndex={headerRepeatIndex}
            navigation={navigation}
            pageType={pageType}
            setSelectedStock={this.setSelectedStock}
            onScroll={this.onScroll}
            refreshControl={this.props.refreshControl}
            footer={this.props.footer}
          />
        )}
        <SVStockActionsList
          ref={this.actions}
          selectedStock={selectedStock}
          pageType={pageType}
          refreshScreen={this.props.refreshScreen}
          countryConfig={this.props.countryConfig}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({ table: { flex: 1 } });
