import { memo, type ReactElement, type ReactNode, type Ref, useMemo } from 'react';
import {
  FlatList,
  type FlatListProps,
  type ListRenderItemInfo,
  Platform,
  View,
  type ViewProps,
} from 'react-native';
import { hp } from '@/core/theme';
import { GestureFlatList } from '@/platform/gestures';
import { listContent } from '@/platform/listContent';

export interface SVFlatListProps<Item> extends FlatListProps<Item> {
  ref?: Ref<FlatList<Item>>;
  /** Take part in the gesture system, for a list inside something that is dragged itself. */
  useGestureList?: boolean;
}

// The toolkit keeps 21 screens of rows and adds ten at a time, which a slow phone feels at each step.
// Few rows, added often, scroll at the full frame rate and leave no gaps.
const WINDOW = { screens: 5, rowsAtOnce: 2, everyMs: 16 };

const indexAsKey = (_item: unknown, index: number) => String(index);

interface CellProps extends ViewProps {
  index: number;
}

/** A cell holds its row and, if there is one, its separator. */
const areSame = (before: ReactNode, after: ReactNode) =>
  Array.isArray(before) &&
  Array.isArray(after) &&
  before.every((part, position) => part === after[position]);

/** The toolkit draws every cell again each time the drawn part of the list moves; few have changed. */
const Cell = memo(
  ({ style, onLayout, onFocusCapture, children }: CellProps) => (
    <View style={style} onLayout={onLayout} onFocusCapture={onFocusCapture}>
      {children}
    </View>
  ),
  (before, after) => before.index === after.index && areSame(before.children, after.children),
);

/** The list of the app: room after the last row, and rows drawn only when their data changes. */
export function SVFlatList<Item>(props: SVFlatListProps<Item>) {
  const { useGestureList, contentContainerStyle, horizontal, renderItem, data, extraData } = props;
  const contentStyle = useMemo(
    () =>
      horizontal
        ? contentContainerStyle
        : [{ paddingBottom: hp(7.4) }, listContent(contentContainerStyle), contentContainerStyle],
    [horizontal, contentContainerStyle],
  );
  // Rows may read anything through `renderItem`, so new data and extra data draw all of them anew.
  // biome-ignore lint/correctness/useExhaustiveDependencies: they stand for what the rows read
  const drawRow = useMemo(() => {
    if (!renderItem) return renderItem;
    const drawn: { item: Item; row: ReactElement | null }[] = [];
    return (info: ListRenderItemInfo<Item>) => {
      const { item, index } = info;
      if (drawn[index]?.item !== item) {
        drawn[index] = { item, row: renderItem(info) as ReactElement | null };
      }
      return drawn[index].row;
    };
  }, [renderItem, data, extraData]);
  const List = (useGestureList ? GestureFlatList : FlatList) as typeof FlatList<Item>;
  return (
    <List
      keyboardShouldPersistTaps="handled"
      overScrollMode="never"
      keyExtractor={indexAsKey}
      windowSize={WINDOW.screens}
      maxToRenderPerBatch={WINDOW.rowsAtOnce}
      updateCellsBatchingPeriod={WINDOW.everyMs}
      CellRendererComponent={Cell as FlatListProps<Item>['CellRendererComponent']}
      {...props}
      renderItem={drawRow}
      contentContainerStyle={contentStyle}
      removeClippedSubviews={Platform.OS === 'android'}
    />
  );
}
