/*
 * Pads the content by the keyboard's height and scrolls the focused field above it, except on iOS,
 * where the scroll view does this itself. A new keyboard height makes a new `uncover`, which an
 * effect runs at once; growing content runs it again with the growth as a limit. Both scroll on
 * from the offset that the last scroll event left in a ref.
 */
import { type Ref, useCallback, useEffect, useImperativeHandle, useRef } from 'react';
import {
  Dimensions,
  Keyboard,
  Platform,
  ScrollView,
  type ScrollViewInstance,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  TextInput,
  type ViewStyle,
} from 'react-native';
import { useKeyboardHeight } from './useKeyboardHeight';

/** The content's own style would take the room for the keyboard away. */
export interface SVKeyboardAwareScrollViewProps
  extends Omit<ScrollViewProps, 'contentContainerStyle'> {
  ref?: Ref<ScrollViewInstance>;
  extraContentContainerStyle?: StyleProp<ViewStyle>;
}

const GAP = 24;
const isIos = Platform.OS === 'ios';

/** Keeps the field that the user types in above the keyboard. */
export function SVKeyboardAwareScrollView({
  ref,
  extraContentContainerStyle,
  onScroll,
  ...rest
}: SVKeyboardAwareScrollViewProps) {
  const view = useRef<ScrollViewInstance>(null);
  const offset = useRef(0);
  // iOS makes room and scrolls by itself.
  const keyboardHeight = useKeyboardHeight();
  // The view needs a reference of its own to scroll, so the caller's `ref` is handed the same
  // instance.
  useImperativeHandle(ref, () => view.current as ScrollViewInstance, []);

  const uncover = useCallback(
    (most = Number.POSITIVE_INFINITY) => {
      if (isIos || keyboardHeight === 0) return;
      const top = Keyboard.metrics()?.screenY ?? Dimensions.get('window').height - keyboardHeight;
      TextInput.State.currentlyFocusedInput()?.measureInWindow((_x, y, _width, height) => {
        // A field ending at 700 over a keyboard starting at 650 needs 700 + 24 - 650 = 74, but
        // after growth of 20 the view moves only 20. Zero or less, for a field already clear or
        // content that shrank, moves nothing.
        const way = Math.min(y + height + GAP - top, most);
        if (way > 0) view.current?.scrollTo({ y: offset.current + way, animated: true });
      });
    },
    [keyboardHeight],
  );
  useEffect(uncover, [uncover]);

  /** A field that grows with its text would grow under the keyboard. */
  const contentHeight = useRef(0);
  const onContentSizeChange = (_width: number, height: number) => {
    // The growth must be taken before the new height is stored, or it would always be 0.
    uncover(height - contentHeight.current);
    contentHeight.current = height;
  };

  return (
    <ScrollView
      ref={view}
      automaticallyAdjustKeyboardInsets
      bounces={false}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      contentContainerStyle={[
        styles.content,
        extraContentContainerStyle,
        !isIos && keyboardHeight > 0 && { paddingBottom: keyboardHeight },
      ]}
      onContentSizeChange={onContentSizeChange}
      {...rest}
      onScroll={(event) => {
        offset.current = event.nativeEvent.contentOffset.y;
        onScroll?.(event);
      }}
    />
  );
}

const styles = StyleSheet.create({ content: { flexGrow: 1 } });
