import { useImperativeHandle, useMemo, useRef } from 'react';
import {
  Animated,
  type LayoutChangeEvent,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
} from 'react-native';
import type { PinnedScrollProps, View2d } from './pinnedScroll.types';

export type { PinnedScrollHandle, View2d } from './pinnedScroll.types';

/**
 * The column scrolls in one piece with the content. The row cannot: the system itself moves it by
 * the sideways offset, without asking this code.
 */
export function PinnedScroll(props: PinnedScrollProps) {
  const { ref, width, height, columnWidth, rowHeight, onView, onVerticalScroll } = props;
  const sideways = useRef<ScrollViewInstance>(null);
  const upright = useRef<ScrollViewInstance>(null);
  const view = useRef<View2d>({ x: 0, y: 0, width: 0, height: 0 });
  const latest = useRef(onView);
  latest.current = onView;
  useImperativeHandle(
    ref,
    () => ({
      scrollToLeftEdge: () => sideways.current?.scrollTo({ x: 0, animated: true }),
      scrollToTop: () => upright.current?.scrollTo({ y: 0, animated: true }),
    }),
    [],
  );

  const { moveRow, onSidewaysScroll } = useMemo(() => {
    const x = new Animated.Value(0);
    return {
      moveRow: { transform: [{ translateX: Animated.multiply(x, -1) }] },
      onSidewaysScroll: Animated.event([{ nativeEvent: { contentOffset: { x } } }], {
        useNativeDriver: true,
        listener: (event: { nativeEvent: { contentOffset: { x: number } } }) => {
          view.current = { ...view.current, x: event.nativeEvent.contentOffset.x };
          latest.current(view.current);
        },
      }),
    };
  }, []);

  const change = (part: Partial<View2d>) => {
    view.current = { ...view.current, ...part };
    onView(view.current);
  };

  return (
    <View style={styles.whole}>
      <View style={[styles.inRow, { height: rowHeight }]}>
        <View style={{ width: columnWidth }}>{props.corner}</View>
        <View style={styles.window}>
          <Animated.View style={[{ width, height: rowHeight }, moveRow]}>{props.row}</Animated.View>
        </View>
      </View>
      <ScrollView
        ref={upright}
        style={styles.whole}
        bounces={Boolean(props.refreshControl)}
        overScrollMode="never"
        nestedScrollEnabled
        refreshControl={props.refreshControl}
        scrollEventThrottle={16}
        onLayout={({ nativeEvent: { layout } }: LayoutChangeEvent) =>
          change({ width: layout.width - columnWidth, height: layout.height })
        }
        onScroll={(event) => {
          change({ y: event.nativeEvent.contentOffset.y });
          onVerticalScroll(event);
        }}
      >
        <View style={[styles.inRow, { height }]}>
          <View style={{ width: columnWidth }}>{props.column}</View>
          <Animated.ScrollView
            ref={sideways}
            horizontal
            bounces={false}
            overScrollMode="never"
            scrollEventThrottle={16}
            onScroll={onSidewaysScroll}
          >
            <View style={{ width, height }}>{props.children}</View>
          </Animated.ScrollView>
        </View>
        {props.footer}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { flex: 1 },
  inRow: { flexDirection: 'row' },
  window: { flex: 1, overflow: 'hidden' },
});
