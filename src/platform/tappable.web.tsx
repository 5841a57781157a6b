import { Pressable, type PressableProps, StyleSheet, View, type ViewStyle } from 'react-native';

type Reach = NonNullable<PressableProps['hitSlop']>;

/** One style for all that reach equally far: a browser works out a new one for each view. */
const reaches = new Map<string, ViewStyle>();

function reachOf(hitSlop: Reach): ViewStyle {
  const {
    top = 0,
    bottom = 0,
    left = 0,
    right = 0,
  } = typeof hitSlop === 'number'
    ? { top: hitSlop, bottom: hitSlop, left: hitSlop, right: hitSlop }
    : hitSlop;
  const key = [top, bottom, left, right].join();
  const known = reaches.get(key);
  if (known) return known;
  const { reach } = StyleSheet.create({
    reach: { position: 'absolute', top: -top, bottom: -bottom, left: -left, right: -right },
  });
  reaches.set(key, reach);
  return reach;
}

/** A browser knows no enlarged touch area, so an empty child reaches beyond the edges. */
export function Tappable({ hitSlop, children, ...rest }: PressableProps) {
  if (!hitSlop) return <Pressable {...rest}>{children}</Pressable>;
  return (
    <Pressable {...rest}>
      {(state) => (
        <>
          <View style={reachOf(hitSlop)} />
          {typeof children === 'function' ? children(state) : children}
        </>
      )}
    </Pressable>
  );
}

/**
 * A browser presses what lies under the finger when it lifts. What came or went at the touch would
 * leave that press to something else.
 */
export const atTouch = (act: () => void): Pick<PressableProps, 'onPress' | 'onPressIn'> => ({
  onPress: act,
});
