import type { ReactElement } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';

type ScrollRef = ReturnType<typeof useAnimatedRef<ScrollViewInstance>>;

/** For the scroll view around a `DragList`, which moves it when a row comes near its edge. */
export const useDragScroll = (): ScrollRef => useAnimatedRef<ScrollViewInstance>();

export interface DragListProps<Item> {
  data: readonly Item[];
  keyOf: (item: Item) => string;
  renderItem: (item: Item) => ReactElement;
  scroll: ScrollRef;
  onDragStart: (key: string) => void;
  /** All items in their new order, and the place where the dragged one was dropped. */
  onDragEnd: (data: Item[], index: number) => void;
}

const LONG_PRESS_MS = 1000;
/** Moving further than this before the press was long enough scrolls instead. */
const STILL_WITHIN = 20;
const NEAR_EDGE = 40;

/** Rows that are put in another order by a long press and a drag. */
export function DragList<Item>(props: DragListProps<Item>) {
  const { data, keyOf, renderItem, scroll, onDragStart, onDragEnd } = props;
  return (
    <Sortable.Grid
      columns={1}
      data={data as Item[]}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderItem(item)}
      dragActivationDelay={LONG_PRESS_MS}
      dragActivationFailOffset={STILL_WITHIN}
      scrollableRef={scroll}
      autoScrollActivationOffset={NEAR_EDGE}
      overDrag="vertical"
      itemEntering={null}
      itemExiting={null}
      onDragStart={({ key }) => onDragStart(key)}
      onDragEnd={({ data: ordered, toIndex }) => onDragEnd(ordered, toIndex)}
    />
  );
}
