/*
 * Draws a table inside `PinnedScroll`, with a header and an optional first column that stay in
 * place. Scrolling reports a view to `onView`, which `windowOf` turns into a range of rows and
 * columns; only a changed range sets state and draws again. Each drawn row is placed absolutely by
 * `topOf`, once in the fixed column and once in the scrolling body, so the two halves line up by
 * arithmetic alone. Row height and column width must therefore be the same for the whole grid.
 */
import {
  memo,
  type ReactElement,
  type ReactNode,
  type Ref,
  startTransition,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type RefreshControlProps,
  StyleSheet,
  View,
} from 'react-native';
import { hp, newColors, themed, wp } from '@/core/theme';
import type { RouteOpener, SelectedStock, TableColumn } from '@/core/types';
import { PinnedScroll, type PinnedScrollHandle, type View2d } from '@/platform/pinnedScroll';
import { getRendererType, TableCellRenderers, TableHeaderRenderer } from './renderers';
import type { TableRowRecord } from './tableData';

interface Sorting {
  isSort?: string;
  selectedHeader?: string;
  isSortAscending: boolean;
  onClickHeader: (column: TableColumn) => void;
}

interface Inputs {
  navigation?: RouteOpener | null;
  pageType?: string;
  setSelectedStock: (stock: SelectedStock) => void;
}

export interface TableGridProps extends Inputs {
  ref?: Ref<PinnedScrollHandle>;
  rows: readonly TableRowRecord[];
  /** The fixed first column, when there is one. */
  first?: TableColumn;
  /** The columns that scroll. */
  columns: readonly TableColumn[];
  sorting: Sorting;
  firstWidth: number;
  columnWidth: number;
  rowHeight: number;
  headerRepeatIndex: number;
  onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  refreshControl?: ReactElement<RefreshControlProps>;
  footer?: ReactNode;
}

/**
 * Also the key under which a row record holds the column's value, so it has to agree with the way
 * the records are built.
 */
const keyOf = ({ unique_name, name }: TableColumn): string => unique_name || name || '';
const typeOf = ({ type, unit }: TableColumn): string => (type || unit || '').toLowerCase();

/** The renderer of a scrolling column. */
export function rendererOf(column: TableColumn, pageType?: string) {
  // A page type other than "MF" skips the lookup by type and leaves the choice to
  // `getRendererType`. A column of type "cagr" gets the cagr renderer without a page type, but
  // with another one its unit, name and own value decide.
  const named = pageType && pageType !== 'MF' ? undefined : TableCellRenderers[typeOf(column)];
  return named ?? TableCellRenderers[getRendererType(column)] ?? TableCellRenderers.default;
}

// Only what shows is drawn, with a margin in which the next rows and columns wait. Rows have one
// height and columns one width, so nothing is measured.

interface Window {
  /** The first row and column drawn, and the first ones that are not. */
  row: number;
  endRow: number;
  column: number;
  endColumn: number;
}

const ROW_MARGIN = 8;
const COLUMN_MARGIN = 1;

/**
 * Lets `show` hand back the old object, on which React skips the update; a scroll within the same
 * range then costs no drawing.
 */
const isSame = (a: Window, b: Window): boolean =>
  a.row === b.row && a.endRow === b.endRow && a.column === b.column && a.endColumn === b.endColumn;

export function TableGrid(props: TableGridProps) {
  const { rows, first, columns, sorting, navigation, pageType, setSelectedStock } = props;
  const { firstWidth, columnWidth, rowHeight, headerRepeatIndex } = props;
  // A copy of the header stands before every so many rows.
  const block = headerRepeatIndex > 0 ? headerRepeatIndex : Number.POSITIVE_INFINITY;
  // Counts in slots of one row height, where each header copy takes a slot too. With a block of
  // 10, row 9 stands in slot 9 and row 10 in slot 11, which leaves slot 10 for the copy. An
  // infinite block adds nothing.
  const topOf = (row: number) => (row + Math.floor(row / block)) * rowHeight;
  // Without rows the formula would start from row -1, hence the separate zero.
  const height = rows.length > 0 ? topOf(rows.length - 1) + rowHeight : 0;

  /** As many rows are drawn wherever the table stands. */
  const placesIn = (view: View2d) => Math.ceil(view.height / rowHeight) + 2 + 2 * ROW_MARGIN;

  const windowOf = (view: View2d): Window => {
    // The slot at the upper edge, turned back into a row on the next line. With a block of 10,
    // slot 10 is a copy and gives row 10, the row under it; slot 11 gives 11 - 1 = 10 as well.
    const line = Math.floor(view.y / rowHeight);
    const top = line - Math.floor(line / (block + 1));
    const places = placesIn(view);
    // In steps of two: every second row that passes draws anew.
    const even = Math.floor((top - ROW_MARGIN) / 2) * 2;
    // Near the end the range stops at the last full set of places, and a short table starts at 0.
    // With 100 rows, 28 places and row 19 at the upper edge, 19 - 8 = 11 goes down to 10, so rows
    // 10 to 37 are drawn.
    const row = Math.max(0, Math.min(even, rows.length - places));
    // May be -1 at the left edge. The end is counted from that unclamped value: in a view three
    // columns wide the range is then 0 to 5, with 5 left out.
    const column = Math.floor(view.x / columnWidth) - COLUMN_MARGIN;
    // As many columns everywhere: one comes as one goes, and the rows draw once for both.
    const endColumn = column + Math.ceil(view.width / columnWidth) + 1 + 2 * COLUMN_MARGIN;
    return { row, endRow: row + places, column: Math.max(0, column), endColumn };
  };

  // Kept in a ref so that a scroll event does not draw by itself. The first size is an estimate
  // from the screen, used until `onView` brings the real one.
  const view = useRef<View2d>({ x: 0, y: 0, width: wp(100) - firstWidth, height: hp(80) });
  const [window, setWindow] = useState<Window>(() => ({
    row: 0,
    endRow: Math.ceil(view.current.height / rowHeight),
    column: 0,
    endColumn: Math.ceil(view.current.width / columnWidth),
  }));
  const show = (next: Window) => setWindow((now) => (isSame(now, next) ? now : next));

  // The margins follow once the first picture stands, and again with every new set of rows.
  const isPainted = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the window depends on these numbers
  useEffect(() => {
    // The frame is cancelled when the counts or sizes change first, so an outdated closure cannot
    // set a range. As a transition, the extra rows give way to more urgent updates.
    const frame = requestAnimationFrame(() => {
      isPainted.current = true;
      startTransition(() => show(windowOf(view.current)));
    });
    return () => cancelAnimationFrame(frame);
  }, [rows.length, columns.length, rowHeight, columnWidth]);

  const onView = (next: View2d) => {
    view.current = next;
    // Before the first frame the view is only remembered; the effect reads it from the ref when it
    // fills in the margins.
    if (isPainted.current) show(windowOf(next));
  };

  const places = placesIn(view.current);
  const start = window.column;
  const end = Math.min(window.endColumn, columns.length);
  // An array written in place would be new at each render and defeat the `memo` of `HeaderLine`.
  const firstOnly = useMemo(() => (first ? [first] : []), [first]);

  // A row that leaves at one end gives its place to the one that comes at the other, and the places
  // keep their order: nothing is built, removed or moved while the table scrolls.
  const left: ReactNode[] = [];
  const right: ReactNode[] = [];
  // The range may reach past the last row, so the end is cut to the rows there are.
  for (let index = window.row; index < Math.min(window.endRow, rows.length); index += 1) {
    const row = rows[index];
    // The range is never longer than `places` once it comes from `windowOf`, so no two of its rows
    // share a key. With 28 places and rows 10 to 37, row 10 has place 10 and row 37 has place 9;
    // when the range moves on by two, rows 38 and 39 take over places 10 and 11.
    const place = index % places;
    const top = topOf(index);
    if (first) {
      left[place] = (
        <FirstCell
          key={place}
          column={first}
          value={row[keyOf(first)]}
          index={index}
          top={top}
          width={firstWidth}
          height={rowHeight}
          navigation={navigation}
          pageType={pageType}
          setSelectedStock={setSelectedStock}
        />
      );
    }
    right[place] = (
      <Line
        key={place}
        row={row}
        columns={columns}
        start={start}
        end={end}
        top={top}
        width={columnWidth}
        height={rowHeight}
        navigation={navigation}
        pageType={pageType}
      />
    );
    // Row 0 needs no copy, as the fixed header stands right above it. With an infinite block the
    // remainder is the index itself, so no other row gets one either.
    if (index === 0 || index % block !== 0) continue;
    // Without `isSort` a copy shows no sort icon and cannot be pressed. It fills the slot that
    // `topOf` left free above this row.
    const copy = {
      ...sorting,
      isSort: undefined,
      top: top - rowHeight,
      height: rowHeight,
    };
    // Copies take keys after those of the rows, so the two kinds never meet: with 28 places, the
    // copy before row 10 gets 29 and the one before row 20 gets 30.
    const copyPlace = places + (Math.floor(index / block) % places);
    if (first) {
      left[copyPlace] = (
        <HeaderLine key={copyPlace} {...copy} columns={firstOnly} end={1} width={firstWidth} />
      );
    }
    right[copyPlace] = (
      <HeaderLine
        key={copyPlace}
        {...copy}
        columns={columns}
        start={start}
        end={end}
        width={columnWidth}
      />
    );
  }

  // Absolutely placed lines lend their parent no height, so the column and the body both state it.
  return (
    <PinnedScroll
      ref={props.ref}
      width={columns.length * columnWidth}
      height={height}
      columnWidth={first ? firstWidth : 0}
      rowHeight={rowHeight}
      corner={
        first && (
          <View style={styles().corner}>
            <HeaderLine
              {...sorting}
              columns={firstOnly}
              end={1}
              width={firstWidth}
              height={rowHeight}
            />
          </View>
        )
      }
      row={
        <HeaderLine
          {...sorting}
          columns={columns}
          start={start}
          end={end}
          width={columnWidth}
          height={rowHeight}
        />
      }
      column={<View style={[styles().column, { height }]}>{left}</View>}
      onView={onView}
      onVerticalScroll={props.onScroll}
      refreshControl={props.refreshControl}
      footer={props.footer}
    >
      <View style={[styles().lines, { height }]}>{right}</View>
    </PinnedScroll>
  );
}

interface HeaderLineProps extends Sorting {
  columns: readonly TableColumn[];
  /** The columns drawn. */
  start?: number;
  /**
   * The first column not drawn.
   */
  end: number;
  top?: number;
  width: number;
  height: number;
}

/**
 * Padding stands in for the columns left out before `start`: from column 4 at a width of 130, the
 * cells begin at 520. Keys count from the table's first column, so a header that stays in range
 * keeps its element.
 */
const HeaderLine = memo((props: HeaderLineProps) => {
  const { columns, start = 0, end, top, width, height } = props;
  return (
    <View
      style={[
        styles().header,
        { height, paddingLeft: start * width },
        top !== undefined && { top },
      ]}
    >
      {columns.slice(start, end).map((column, at) => (
        <TableHeaderRenderer
          key={start + at}
          value={column}
          index={start + at}
          columnType={column.type || column.unit}
          isSort={props.isSort}
          selectedHeader={props.selectedHeader}
          isSortAscending={props.isSortAscending}
          onClickHeader={props.onClickHeader}
          style={{ width }}
        />
      ))}
    </View>
  );
});

interface FirstCellProps extends Inputs {
  column: TableColumn;
  value: unknown;
  index: number;
  top: number;
  width: number;
  height: number;
}

/**
 * Given to a renderer in place of a missing value. Record renderers find no fields in it, and
 * `asText` treats it as missing.
 */
const NOTHING = {};

/**
 * Looks up the type directly, without the page type rule of `rendererOf`, and passes no
 * `headerInfo`, so a renderer used here must manage without it. Renderers are called as plain
 * functions: a hook inside one would belong to this cell.
 */
const FirstCell = memo(({ column, top, width, height, value, ...inputs }: FirstCellProps) => {
  const render = TableCellRenderers[typeOf(column)] ?? TableCellRenderers.default;
  return (
    <View style={[styles().firstCell, { top, height }]}>
      {render?.({ ...inputs, value: value ?? NOTHING, style: { width } })}
    </View>
  );
});

interface LineProps extends Omit<Inputs, 'setSelectedStock'> {
  row: TableRowRecord;
  columns: readonly TableColumn[];
  start: number;
  end: number;
  top: number;
  width: number;
  height: number;
}

/**
 * Vertical scrolling changes `row` and `top` only for a line that takes over another place; the
 * others keep equal properties and are skipped. When the columns shift, cells that remain keep
 * their keys and their `memo` spares them.
 */
const Line = memo(({ row, columns, start, end, top, width, height, ...inputs }: LineProps) => {
  const cells = [];
  for (let index = start; index < end; index += 1) {
    const column = columns[index];
    cells.push(
      <Cell
        key={index}
        column={column}
        index={index}
        value={row[keyOf(column)]}
        width={width}
        {...inputs}
      />,
    );
  }
  return <View style={[styles().line, { top, height, paddingLeft: start * width }]}>{cells}</View>;
});

interface CellProps extends Omit<Inputs, 'setSelectedStock'> {
  column: TableColumn;
  index: number;
  value: unknown;
  width: number;
}

const Cell = memo(({ column, index, value, width, navigation, pageType }: CellProps) =>
  rendererOf(
    column,
    pageType,
  )?.({
    value,
    index,
    headerInfo: column,
    navigation,
    pageType,
    style: { width },
  }),
);

const styles = themed(() => {
  const line = {
    position: 'absolute',
    left: 0,
    right: 0,
    borderBottomColor: newColors.GREYSCALE_50_15,
    backgroundColor: newColors.GREYSCALE_0,
  } as const;
  return StyleSheet.create({
    corner: { flex: 1, borderRightWidth: hp(0.4), borderRightColor: newColors.ACCENT_BLUE_0 },
    column: {
      backgroundColor: newColors.GREYSCALE_0,
      borderRightWidth: hp(0.4),
      borderRightColor: newColors.ACCENT_BLUE_0,
    },
    lines: { backgroundColor: newColors.GREYSCALE_0 },
    header: {
      position: 'absolute',
      left: 0,
      right: 0,
      flexDirection: 'row',
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    firstCell: { ...line, justifyContent: 'center', borderBottomWidth: 1, overflow: 'hidden' },
    line: { ...line, flexDirection: 'row', alignItems: 'center', borderBottomWidth: 0.75 },
  });
});
