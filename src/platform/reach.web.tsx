import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import type { ReachProps } from './reach';

export type { ReachProps } from './reach';

/** The keyboard passes it over as well. */
export function Reach({ isReachable, style, children }: ReachProps) {
  const box = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    (box.current as unknown as HTMLElement).inert = !isReachable;
  }, [isReachable]);
  return (
    <View ref={box} style={style} aria-hidden={!isReachable}>
      {children}
    </View>
  );
}
