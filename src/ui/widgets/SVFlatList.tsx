import { memo, type Ref, useCallback, useMemo } from 'react';
import {
  FlatList,
  type FlatListProps,
  type ListRenderItem,
  type ListRenderItemInfo,
  Platform,
} from 'react-native';
import { hp } from '@/core/theme';
import { GestureFlatList } from '@/platform/gestures';

export interface SVFlatListProps<Item> extends FlatListProps<Item> {
  ref?: Ref<FlatList<Item>>;
  /** Take part in the gesture system, for a list inside something that is dragged itself. */
  useGestureList?: boolean;
}

// The toolkit keeps 21 screens of rows and adds ten at a time, which a slow phone feels at each step.
// Few rows, added often, scroll at the full frame rate and leave no gaps.
const WINDOW = { screens: 5, rowsAtOnce: 2, everyMs: 16 };

const indexAsKey = (_item: unknown, index: number) => String(index);

interface RowProps {
  info: ListRenderItemInfo<unknown>;
  draw: ListRenderItem<unknown>;
}

/** The toolkit asks for every row again each time the drawn part of the list moves; nothing changed. */
const Row = memo(
  ({ info, draw }: RowProps) => draw(info),
  (before, after) =>
    before.draw === after.draw &&
    before.info.item === after.info.item &&
    before.info.index === after.info.index,
);

/** The list of the app: room after the last row, and rows drawn only when their data changes. */
export function SVFlatList<Item>(props: SVFlatListProps<Item>) {
  const { useGestureList, contentContainerStyle, horizontal, renderItem, data, extraData } = props;
  const contentStyle = useMemo(
    () =>
      horizontal ? contentContainerStyle : [{ paddingBottom: hp(7.4) }, contentContainerStyle],
    [horizontal, contentContainerStyle],
  );
  // Rows may read anything through `renderItem`, so new data and extra data draw all of them anew.
  // biome-ignore lint/correctness/useExhaustiveDependencies: they stand for what the rows read
  const drawRow = useCallback(
    (info: ListRenderItemInfo<Item>) => {
      const draw: ListRenderItem<unknown> = renderItem as ListRenderItem<unknown>;
      return <Row info={info} draw={draw} />;
    },
    [renderItem, data, extraData],
  );
  const List = (useGestureList ? GestureFlatList : FlatList) as typeof FlatList<Item>;
  return (
    <List
      keyboardShouldPersistTaps="handled"
      overScrollMode="never"
      keyExtractor={indexAsKey}
      windowSize={WINDOW.screens}
      maxToRenderPerBatch={WINDOW.rowsAtOnce}
      updateCellsBatchingPeriod={WINDOW.everyMs}
      {...props}
      renderItem={renderItem ? drawRow : renderItem}
      contentContainerStyle={contentStyle}
      removeClippedSubviews={Platform.OS === 'android'}
    />
  );
}
