import { type ReactNode, useRef } from 'react';
import { type ScrollViewInstance, StyleSheet } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { type Ask, type Loader, useLoadState } from '@/core/load';
import { type Emptiness, LoadFrame } from './LoadFrame';
import { ROOM_UNDER_MENU, ScrollToTopView } from './ScrollToTopView';
import { SVScrollView, type SVScrollViewProps } from './SVScrollView';
import { WrappedRefreshControl } from './themedControls';
import type { ScrollEvent } from './types';

export interface LoadScrollProps<Question, Value, Asked extends Ask<Question, Value>>
  extends Omit<SVScrollViewProps, 'children' | 'refreshControl' | 'onScroll' | 'ref'> {
  loader: Loader<Question, Value, Asked>;
  children: (value: Value) => ReactNode;
  /** Whether a good answer holds nothing to show. */
  isEmpty?: (value: Value) => boolean;
  empty?: Emptiness;
  /** Above the scroll view, in every state. */
  header?: ReactNode;
  /** The screen's header follows it. */
  onScroll?: (event: ScrollEvent) => void;
  /** In place of the loader's own refresh, where a pull renews more than that. */
  onRefresh?: () => void;
  hideCover?: boolean;
  hideScrollToTop?: boolean;
  /** The quick menu's button lies over the end: the last row and the way to the top stay clear of it. */
  underMenu?: boolean;
}

/** A loaded page of any content, with pull-to-refresh and all that a load may come to. */
export function LoadScroll<Question, Value, Asked extends Ask<Question, Value>>({
  loader,
  children,
  isEmpty,
  empty,
  header,
  onScroll,
  onRefresh,
  hideCover,
  hideScrollToTop,
  underMenu,
  ...rest
}: LoadScrollProps<Question, Value, Asked>) {
  const state = useLoadState(loader);
  const scroll = useRef<ScrollViewInstance>(null);
  const toTop = useRef<ScrollToTopView>(null);
  const { value, running } = state;
  const refreshControl = (
    <WrappedRefreshControl
      refreshing={running === 'refresh'}
      onRefresh={onRefresh ?? loader.refresh}
    />
  );
  return (
    <LoadFrame
      state={state}
      onRetry={loader.retry}
      isEmpty={value !== undefined && isEmpty?.(value)}
      empty={empty}
      header={header}
      refreshControl={refreshControl}
      hideCover={hideCover}
    >
      <SVScrollView
        {...rest}
        contentContainerStyle={
          underMenu ? [rest.contentContainerStyle, styles.underMenu] : rest.contentContainerStyle
        }
        ref={scroll}
        scrollEventThrottle={16}
        refreshControl={refreshControl}
        onScroll={(event) => {
          onScroll?.(event);
          toTop.current?.updateIsVisible(event);
        }}
      >
        {value !== undefined && children(value)}
      </SVScrollView>
      {!hideScrollToTop && (
        <ScrollToTopView
          ref={toTop}
          listRef={scroll}
          bottom={underMenu ? PADDING_BOTTOM_FOR_FLOATING_MENU : undefined}
        />
      )}
    </LoadFrame>
  );
}

const styles = StyleSheet.create({
  underMenu: { paddingBottom: ROOM_UNDER_MENU },
});
