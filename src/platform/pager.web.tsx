import { Children, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PagerProps } from './pager';

export type { PagerHandle, PagerProps } from './pager';

const SETTLED_AFTER_MS = 80;

/** A row that scrolls sideways and snaps to its pages. */
export function Pager({
  ref,
  children,
  initialPage = 0,
  scrollEnabled = true,
  onPageSelected,
  onPageScroll,
  style,
}: PagerProps) {
  const row = useRef<HTMLDivElement>(null);
  const reached = useRef(-1);
  /** Where `setPage` leads, until it is there or the user takes over. */
  const goal = useRef<number>(undefined);
  const [current, setCurrent] = useState(initialPage);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const onSelected = useRef(onPageSelected);
  onSelected.current = onPageSelected;

  const report = (index: number) => {
    setCurrent(index);
    if (index === reached.current) return;
    reached.current = index;
    onSelected.current?.(index);
  };
  const position = () => {
    const { scrollLeft = 0, clientWidth = 0 } = row.current ?? {};
    return clientWidth > 0 ? scrollLeft / clientWidth : Math.max(reached.current, 0);
  };
  const moveTo = (index: number, behavior: ScrollBehavior) => {
    const width = row.current?.clientWidth ?? 0;
    row.current?.scrollTo({ left: index * width, behavior });
  };

  useImperativeHandle(ref, () => ({
    setPage: (index) => {
      // A hidden page has no width and never scrolls, so nothing else would report the move.
      if (!row.current?.clientWidth) {
        goal.current = undefined;
        report(index);
        return;
      }
      goal.current = index;
      // A sheet that closes gives the focus back to what has opened it. On a page that is being left
      // it would take the row back there.
      setCurrent(index);
      moveTo(index, 'smooth');
    },
  }));

  // biome-ignore lint/correctness/useExhaustiveDependencies: the pager opens only once
  useLayoutEffect(() => {
    moveTo(initialPage, 'instant');
    report(initialPage);
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: reads only references
  useEffect(() => {
    // Another width would leave the row between two pages.
    let width = row.current?.clientWidth;
    const observer = new ResizeObserver(() => {
      if (row.current?.clientWidth === width) return;
      width = row.current?.clientWidth;
      moveTo(goal.current ?? reached.current, 'instant');
    });
    if (row.current) observer.observe(row.current);
    return () => {
      observer.disconnect();
      clearTimeout(timer.current);
    };
  }, []);

  const onScroll = () => {
    onPageScroll?.(position());
    clearTimeout(timer.current);
    timer.current = setTimeout(settle, SETTLED_AFTER_MS);
  };
  const settle = () => {
    const page = Math.round(position());
    // A busy browser pauses on the way: none of the pages in between was chosen.
    if (goal.current !== undefined && goal.current !== page) {
      moveTo(goal.current, 'smooth');
      return;
    }
    goal.current = undefined;
    report(page);
  };
  const takeOver = () => {
    goal.current = undefined;
  };

  return (
    <View style={[styles.fill, style]}>
      <div
        ref={row}
        onScroll={onScroll}
        onPointerDown={takeOver}
        onWheel={takeOver}
        style={{
          display: 'flex',
          flex: 1,
          overflowX: scrollEnabled ? 'auto' : 'hidden',
          overflowY: 'hidden',
          scrollSnapType: 'x mandatory',
          scrollbarWidth: 'none',
        }}
      >
        {Children.map(children, (page, index) => (
          <div
            inert={index !== current}
            aria-hidden={index !== current}
            style={{
              display: 'flex',
              flexDirection: 'column',
              flex: '0 0 100%',
              minWidth: 0,
              scrollSnapAlign: 'start',
              scrollSnapStop: 'always',
            }}
          >
            {page}
          </div>
        ))}
      </div>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
