import { useImperativeHandle, useRef, useState } from 'react';
import {
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import type { PinnedScrollProps, View2d } from './pinnedScroll.types';

export type { PinnedScrollHandle, View2d } from './pinnedScroll.types';

/** A browser scrolls both ways in one area and pins row and column by itself. */
export function PinnedScroll(props: PinnedScrollProps) {
  const { ref, width, height, columnWidth, rowHeight, onView, onVerticalScroll } = props;
  const area = useRef<ScrollViewInstance>(null);
  const view = useRef<View2d>({ x: 0, y: 0, width: 0, height: 0 });
  const [viewWidth, setViewWidth] = useState(0);
  useImperativeHandle(
    ref,
    () => ({
      scrollToLeftEdge: () => area.current?.scrollTo({ x: 0, y: view.current.y, animated: true }),
      scrollToTop: () => area.current?.scrollTo({ x: view.current.x, y: 0, animated: true }),
    }),
    [],
  );

  const change = (part: Partial<View2d>) => {
    view.current = { ...view.current, ...part };
    onView(view.current);
  };

  return (
    <ScrollView
      ref={area}
      style={styles.area}
      scrollEventThrottle={16}
      onLayout={({ nativeEvent: { layout } }) => {
        setViewWidth(layout.width);
        change({ width: layout.width - columnWidth, height: layout.height - rowHeight });
      }}
      onScroll={(event) => {
        const { x, y } = event.nativeEvent.contentOffset;
        const isVertical = y !== view.current.y;
        change({ x, y });
        if (isVertical) onVerticalScroll(event);
      }}
    >
      <View style={{ width: columnWidth + width }}>
        <View style={[styles.row, { height: rowHeight }]}>
          <View style={[styles.column, { width: columnWidth }]}>{props.corner}</View>
          <View style={{ width }}>{props.row}</View>
        </View>
        <View style={[styles.body, { height }]}>
          <View style={[styles.column, { width: columnWidth }]}>{props.column}</View>
          <View style={{ width }}>{props.children}</View>
        </View>
        {props.footer && viewWidth > 0 && (
          <View style={[styles.footer, { width: viewWidth }]}>{props.footer}</View>
        )}
      </View>
    </ScrollView>
  );
}

/** Known to browsers only. */
const sticky = 'sticky' as ViewStyle['position'];

const styles = StyleSheet.create({
  area: {
    flex: 1,
    overflowX: 'auto',
    overflowY: 'auto',
    overscrollBehavior: 'contain',
  } as ViewStyle,
  row: { position: sticky, top: 0, zIndex: 2, flexDirection: 'row' },
  column: { position: sticky, left: 0, zIndex: 1 },
  body: { flexDirection: 'row' },
  footer: { position: sticky, left: 0 },
});
