import { Children, type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import PagerView from 'react-native-pager-view';
import { Reach } from './reach';

export interface PagerHandle {
  setPage(index: number): void;
}

export interface PagerProps {
  ref?: Ref<PagerHandle>;
  /** One page each. */
  children: ReactNode;
  initialPage?: number;
  /** False forbids sideways swipes; `setPage` still works. */
  scrollEnabled?: boolean;
  /** Each page reached, the one it opens on included (on iOS not when that is the first page). */
  onPageSelected?: (index: number) => void;
  /** Where the pages stand between two of them, as a page number with a fraction. */
  onPageScroll?: (position: number) => void;
  style?: StyleProp<ViewStyle>;
}

const FILL = { flex: 1 } as const;

export function Pager({
  ref,
  children,
  initialPage = 0,
  scrollEnabled = true,
  onPageSelected,
  onPageScroll,
  style = FILL,
}: PagerProps) {
  const pager = useRef<PagerView>(null);
  const [current, setCurrent] = useState(initialPage);
  useImperativeHandle(ref, () => ({ setPage: (index) => pager.current?.setPage(index) }), []);
  return (
    <PagerView
      ref={pager}
      style={style}
      initialPage={initialPage}
      scrollEnabled={scrollEnabled}
      onPageSelected={({ nativeEvent: { position } }) => {
        setCurrent(position);
        onPageSelected?.(position);
      }}
      onPageScroll={({ nativeEvent }) => onPageScroll?.(nativeEvent.position + nativeEvent.offset)}
    >
      {Children.map(children, (page, index) => (
        <Reach style={FILL} isReachable={index === current}>
          {page}
        </Reach>
      ))}
    </PagerView>
  );
}
