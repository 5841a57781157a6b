import { type Ref, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react';
import {
  Animated,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { addNoticePlace } from '@/core/notice';
import { globalStyles, wp } from '@/core/theme';
import { CardFrame } from './CardFrame';
import type { ToastHandle } from './SVRBSheet';

export interface ToastProps {
  ref?: Ref<ToastHandle>;
  position?: 'top' | 'center' | 'bottom';
  /** Distance from the edge named by `position`, in points. */
  offset?: number;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

const SHOWN_MS = 3000;
const FADE_MS = 200;
const TOP_OFFSET = 30;

/** A short message over its parent. A new one replaces the one on show. */
export function Toast({ ref, position = 'bottom', offset, style, textStyle }: ToastProps) {
  const [text, setText] = useState<string>();
  const opacity = useRef(new Animated.Value(0)).current;
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const handle = useMemo<ToastHandle>(() => {
    const fade = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: FADE_MS, useNativeDriver: true });
    const close = () => {
      clearTimeout(timer.current);
      fade(0).start(({ finished }) => finished && setText(undefined));
    };
    return {
      show: (message, ms = SHOWN_MS, onEnd) => {
        // Without a text the one on show goes.
        if (!message) {
          close();
          return;
        }
        clearTimeout(timer.current);
        setText(message);
        fade(1).start();
        timer.current = setTimeout(() => {
          close();
          onEnd?.();
        }, ms);
      },
    };
  }, [opacity]);

  useImperativeHandle(ref, () => handle, [handle]);
  useEffect(() => () => clearTimeout(timer.current), []);

  if (text === undefined) return null;
  const { bottom, ...look } = StyleSheet.flatten(globalStyles.toast) as ViewStyle;
  const distance = {
    top: { paddingTop: offset ?? TOP_OFFSET },
    center: undefined,
    bottom: { paddingBottom: offset ?? (bottom as number | undefined) },
  }[position];
  return (
    <CardFrame data={text}>
      <View style={[styles.area, styles[position], distance]} pointerEvents="none">
        <Animated.View
          style={[styles.box, look, style, { opacity }]}
          accessibilityRole="alert"
          accessibilityLiveRegion="polite"
        >
          <Text style={[globalStyles.toastText, textStyle]}>{text}</Text>
        </Animated.View>
      </View>
    </CardFrame>
  );
}

/** Shows what the user is told wherever he is, as long as nothing else lies above it. */
export function Notice({ position, offset }: Pick<ToastProps, 'position' | 'offset'>) {
  const toast = useRef<ToastHandle>(null);
  useEffect(() => addNoticePlace((text, ms) => toast.current?.show(text, ms)), []);
  return <Toast ref={toast} position={position} offset={offset} />;
}

const styles = StyleSheet.create({
  area: { ...StyleSheet.absoluteFill, alignItems: 'center', zIndex: 1000, elevation: 1000 },
  top: { justifyContent: 'flex-start' },
  center: { justifyContent: 'center' },
  bottom: { justifyContent: 'flex-end' },
  // What its margins leave: a long address would not wrap otherwise.
  box: { maxWidth: wp(88), paddingHorizontal: 16, paddingVertical: 10 },
});
