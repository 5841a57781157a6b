import { Pressable, type PressableProps, View } from 'react-native';

/** A browser knows no enlarged touch area, so an empty child reaches beyond the edges. */
export function Tappable({ hitSlop, children, ...rest }: PressableProps) {
  if (!hitSlop) return <Pressable {...rest}>{children}</Pressable>;
  const {
    top = 0,
    bottom = 0,
    left = 0,
    right = 0,
  } = typeof hitSlop === 'number'
    ? { top: hitSlop, bottom: hitSlop, left: hitSlop, right: hitSlop }
    : hitSlop;
  const reach = {
    position: 'absolute',
    top: -top,
    bottom: -bottom,
    left: -left,
    right: -right,
  } as const;
  return (
    <Pressable {...rest}>
      {(state) => (
        <>
          <View style={reach} />
          {typeof children === 'function' ? children(state) : children}
        </>
      )}
    </Pressable>
  );
}
