import { NavigationContext } from '@react-navigation/native';
import {
  type ReactNode,
  type Ref,
  useContext,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import {
  Animated,
  Easing,
  Keyboard,
  PanResponder,
  Platform,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { hp, newColors, themed, wp } from '@/core/theme';
import { ModalLayer } from '@/platform/modalLayer';
import type { SheetHandle } from './SVRBSheet';
import { Notice } from './Toast';
import { useKeyboardHeight } from './useKeyboardHeight';

/** Points, or a share of the screen such as "55%". */
export type Length = number | `${number}%`;

export interface OverlayProps {
  ref?: Ref<SheetHandle>;
  /** Mounted only while the overlay is open. */
  children?: ReactNode;
  /** Without it the content decides, up to the whole screen. */
  height?: Length;
  width?: Length;
  style?: StyleProp<ViewStyle>;
  closeOnBackdropPress?: boolean;
  /** Time of the opening and of the closing movement, in ms; 0 for none. */
  duration?: number;
  /**
   * For an owner that keeps the state itself: the overlay follows this value, and back button,
   * backdrop and drag only call `onRequestClose`.
   */
  isVisible?: boolean;
  /** Takes the place of closing when the user presses back or the backdrop or drags it down. */
  onRequestClose?: () => void;
  /** Takes the place of the above for the back button alone. */
  onBackPress?: () => void;
  /** The content is mounted and begins to move in. */
  onOpen?: () => void;
  /** The overlay is gone, whoever closed it. */
  onClose?: () => void;
  accessibilityLabel?: string;
  testID?: string;
}

interface PlacedOverlayProps extends OverlayProps {
  position: 'bottom' | 'center';
  /** A drag that begins this close to the top edge moves the overlay; 0: it cannot be dragged. */
  dragArea: number;
  coverScreen: boolean;
}

type Phase = 'closed' | 'open' | 'leaving';

/** The second tap of two comes within this time, also on what opens or closes without a movement. */
const CATCH_MS = 250;
const DRAG_START = 6;
const DRAG_CLOSES_AT = 0.3;
const FLING_CLOSES_AT = 0.6;

/** With a mouse, a drag would select text. */
const UNSELECTABLE = { userSelect: 'none' } as ViewStyle;

export function toPoints(length: Length, whole: (percent: number) => number): number {
  return typeof length === 'number' ? length : whole(Number.parseFloat(length));
}

/** What bottom sheets and modal boxes share: layer, backdrop, movement, drag, keyboard and back. */
export function Overlay(props: PlacedOverlayProps) {
  const { ref, isVisible, position, dragArea, duration = 250 } = props;
  const [phase, setPhase] = useState<Phase>(isVisible ? 'open' : 'closed');
  const [measured, setMeasured] = useState(0);
  const areaHeight = useRef(hp(100));
  const fullHeight = useRef(areaHeight.current);
  const progress = useRef(new Animated.Value(0)).current;
  const keyboardHeight = useKeyboardHeight();
  const insets = useContext(SafeAreaInsetsContext);
  const navigation = useContext(NavigationContext);
  const latest = useRef(props);
  latest.current = props;

  const fixedHeight = props.height === undefined ? 0 : toPoints(props.height, hp);
  const height = fixedHeight || measured;
  const travel = position === 'center' ? (areaHeight.current + height) / 2 : height;

  const moves = useMemo(() => {
    const open = () => setPhase('open');
    const close = () => setPhase((now) => (now === 'closed' ? now : 'leaving'));
    const settle = () =>
      Animated.spring(progress, { toValue: 1, bounciness: 0, useNativeDriver: true }).start();
    const requestClose = () => {
      const { onRequestClose, isVisible: isOwned } = latest.current;
      if (onRequestClose) onRequestClose();
      else if (!isOwned) close();
    };
    return { open, close, settle, requestClose };
  }, [progress]);

  useImperativeHandle(ref, () => ({ open: moves.open, close: moves.close }), [moves]);

  useEffect(() => {
    if (isVisible === undefined) return;
    if (isVisible) moves.open();
    else moves.close();
  }, [isVisible, moves]);

  useEffect(() => {
    if (phase === 'open') latest.current.onOpen?.();
  }, [phase]);

  // It would lie over the screen that a link has opened meanwhile.
  useEffect(() => {
    if (phase !== 'open' || !navigation) return;
    if (navigation.isFocused()) return navigation.addListener('blur', moves.requestClose);
    moves.requestClose();
  }, [phase, navigation, moves]);

  const isReady = height > 0;
  useEffect(() => {
    if (phase === 'closed' || (phase === 'open' && !isReady)) return;
    const isOpening = phase === 'open';
    if (!isOpening) Keyboard.dismiss();
    const movement = Animated.timing(progress, {
      toValue: isOpening ? 1 : 0,
      duration,
      easing: isOpening ? Easing.out(Easing.cubic) : Easing.in(Easing.quad),
      useNativeDriver: true,
    });
    let rest: ReturnType<typeof setTimeout>;
    const end = () => {
      setPhase('closed');
      setMeasured(0);
      latest.current.onClose?.();
    };
    movement.start(({ finished }) => {
      if (!finished || isOpening) return;
      if (duration < CATCH_MS) rest = setTimeout(end, CATCH_MS - duration);
      else end();
    });
    return () => {
      movement.stop();
      clearTimeout(rest);
    };
  }, [phase, isReady, duration, progress]);

  const drag = useRef({ travel, height, phase });
  drag.current = { travel, height, phase };
  const pan = useMemo(() => {
    // A sheet on its way out goes on: a finger that held it would leave it there for good.
    const isOpen = () => drag.current.phase === 'open';
    const release = (dy: number, vy: number) => {
      if (!isOpen()) return;
      if (dy > drag.current.height * DRAG_CLOSES_AT || vy > FLING_CLOSES_AT) moves.requestClose();
      // An owner that refuses to close gets its sheet back in place.
      else moves.settle();
    };
    return PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_event, { dx, dy, moveY }) => {
        const free = areaHeight.current - drag.current.height;
        const top = position === 'center' ? free / 2 : free;
        return dy > DRAG_START && dy > Math.abs(dx) && moveY - dy - top <= dragArea;
      },
      onPanResponderMove: (_event, { dy }) => {
        if (isOpen()) progress.setValue(1 - Math.max(dy, 0) / drag.current.travel);
      },
      onPanResponderRelease: (_event, { dy, vy }) => release(dy, vy),
      onPanResponderTerminate: () => {
        if (isOpen()) moves.settle();
      },
    });
  }, [position, dragArea, progress, moves]);

  if (phase === 'closed') return null;

  const styles = themedStyles();
  // Some Android versions shrink the layer by the keyboard themselves.
  const covered = Math.max(0, keyboardHeight - (fullHeight.current - areaHeight.current));
  const slide = progress.interpolate({
    inputRange: [0, 1],
    outputRange: [isReady ? travel : hp(100), 0],
  });
  const size: ViewStyle = {
    height: fixedHeight || undefined,
    width: props.width === undefined ? '100%' : toPoints(props.width, wp),
    // What the phone keeps for its own buttons or bar stays empty.
    ...(position === 'bottom' && { paddingBottom: insets?.bottom ?? 0 }),
  };

  const content = (
    <View style={styles.layer} testID={phase === 'leaving' ? 'leaving' : undefined}>
      <Pressable
        style={StyleSheet.absoluteFill}
        accessibilityRole="button"
        accessibilityLabel="Close"
        disabled={props.closeOnBackdropPress === false}
        focusable={false}
        onPress={moves.requestClose}
      />
      <View
        style={[styles.column, { maxWidth: wp(100), paddingTop: insets?.top ?? 0 }]}
        pointerEvents="box-none"
        onLayout={({ nativeEvent }) => {
          const { height: now } = nativeEvent.layout;
          areaHeight.current = now;
          // A layer that shrinks does so for the keyboard.
          if (keyboardHeight === 0) fullHeight.current = now;
        }}
      >
        <Animated.View style={[styles.dim, { opacity: progress }]} pointerEvents="none" />
        <View
          style={[
            styles.place,
            position === 'center' && styles.middle,
            dragArea > 0 && UNSELECTABLE,
            { paddingBottom: covered },
          ]}
          pointerEvents="box-none"
        >
          <Animated.View
            style={[styles.box, size, props.style, { transform: [{ translateY: slide }] }]}
            accessibilityViewIsModal
            accessibilityLabel={props.accessibilityLabel}
            testID={props.testID}
            onLayout={({ nativeEvent }) => setMeasured(nativeEvent.layout.height)}
            {...(dragArea > 0 ? pan.panHandlers : undefined)}
          >
            {props.children}
            {/* Above the sheet's own toast, which may tell of something else. */}
            {phase === 'open' && <Notice position="top" offset={60} />}
          </Animated.View>
        </View>
      </View>
      <SecondTapCatcher key={phase} isLeaving={phase === 'leaving'} />
    </View>
  );

  if (Platform.OS === 'ios' && !props.coverScreen) {
    return <View style={styles.inPlace}>{content}</View>;
  }
  return (
    <ModalLayer
      onRequestClose={props.onBackPress ?? moves.requestClose}
      isLeaving={phase === 'leaving'}
    >
      {content}
    </ModalLayer>
  );
}

/**
 * The second tap on what has opened a sheet would close it, or press what has just come to lie there; the
 * second on what has closed it would press another row, or what lies below. On a busy phone both taps
 * wait, and so does the timer behind them; the time itself would have passed.
 */
function SecondTapCatcher({ isLeaving }: { isLeaving: boolean }) {
  const [isFresh, setFresh] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setFresh(false), CATCH_MS);
    return () => clearTimeout(timer);
  }, []);
  return (isFresh || isLeaving) && <View style={StyleSheet.absoluteFill} collapsable={false} />;
}

const themedStyles = themed(() =>
  StyleSheet.create({
    inPlace: { ...StyleSheet.absoluteFill, zIndex: 10, elevation: 10 },
    layer: { flex: 1, alignItems: 'center' },
    column: { flex: 1, width: '100%' },
    dim: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
    place: { flex: 1, justifyContent: 'flex-end', alignItems: 'center' },
    middle: { justifyContent: 'center' },
    box: { flexShrink: 1, overflow: 'hidden', backgroundColor: newColors.GREYSCALE_0 },
  }),
);
