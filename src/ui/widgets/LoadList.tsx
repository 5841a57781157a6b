import { isValidElement, type ReactElement, type ReactNode, type Ref, useRef } from 'react';
import { type FlatList, Pressable, StyleSheet, Text, View } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { type ListLoader, useLoadState } from '@/core/load';
import { colors, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { type Emptiness, LoadFrame } from './LoadFrame';
import { LoadingMoreView } from './LoadingMoreView';
import { ROOM_UNDER_MENU, ScrollToTopView } from './ScrollToTopView';
import { SVFlatList, type SVFlatListProps } from './SVFlatList';
import { WrappedRefreshControl } from './themedControls';
import type { ScrollEvent } from './types';

type ListProps<Row> = Omit<
  SVFlatListProps<Row>,
  'data' | 'refreshControl' | 'onScroll' | 'onEndReached' | 'ListFooterComponent' | 'onRefresh'
>;

export interface LoadListProps<Question, Row, Extra, Next, Shown = Row> extends ListProps<Shown> {
  loader: ListLoader<Question, Row, Extra, Next>;
  /** What the screen shows of the loaded rows: filtered, sorted, or made of them. */
  rows?: readonly Shown[];
  listRef?: Ref<FlatList<Shown>>;
  empty?: Emptiness;
  /** False: the header alone is worth its place, such as the search that has found nothing. */
  isEmpty?: boolean;
  /** Above the list, in every state. A `ListHeaderComponent` scrolls away, but stays without rows, too. */
  header?: ReactNode;
  /** How many next pages scrolling brings; after them a button does. All of them unless given. */
  pagesByScroll?: number;
  /** The closing text under the last row. */
  end?: string;
  /** The screen's header follows it. */
  onScroll?: (event: ScrollEvent) => void;
  /** In place of the loader's own refresh, where a pull renews more than that. */
  onRefresh?: () => void;
  hideCover?: boolean;
  /** The rows tell themselves what they answer, and stay until those of another question are there. */
  keepsRows?: boolean;
  hideScrollToTop?: boolean;
  /** The quick menu's button lies over the end: the last row and the way to the top stay clear of it. */
  underMenu?: boolean;
}

/** While another question is on its way: the user may change his mind in the header. */
const HEADER_ALONE = {
  data: [],
  ListEmptyComponent: undefined,
  ListFooterComponent: undefined,
};

const asElement = (part: SVFlatListProps<unknown>['ListHeaderComponent']): ReactNode => {
  if (!part || isValidElement(part)) return part as ReactElement;
  const Part = part as () => ReactNode;
  return <Part />;
};

/** A list that loads page after page, with pull-to-refresh and all that a load may come to. */
export function LoadList<Question, Row, Extra, Next, Shown = Row>({
  loader,
  rows,
  listRef,
  empty,
  isEmpty: isKnownEmpty,
  header,
  pagesByScroll,
  end,
  onScroll,
  onRefresh,
  hideCover,
  keepsRows,
  hideScrollToTop,
  underMenu,
  ...rest
}: LoadListProps<Question, Row, Extra, Next, Shown>) {
  const state = useLoadState(loader);
  const list = useRef<FlatList<Shown>>(null);
  const toTop = useRef<ScrollToTopView>(null);
  const { value, running } = state;
  const data = (rows ?? value?.rows ?? []) as Shown[];
  const isEmpty = isKnownEmpty ?? data.length === 0;
  const { footer, reachEnd } = useNextPages(loader, pagesByScroll, end);
  const refreshControl = (
    <WrappedRefreshControl
      refreshing={running === 'refresh'}
      onRefresh={onRefresh ?? loader.refresh}
    />
  );

  const setList = (view: FlatList<Shown> | null) => {
    list.current = view;
    if (typeof listRef === 'function') listRef(view);
    else if (listRef) listRef.current = view;
  };

  return (
    <LoadFrame
      state={state}
      onRetry={loader.retry}
      isEmpty={isEmpty}
      empty={empty}
      header={
        <>
          {header}
          {isEmpty && asElement(rest.ListHeaderComponent)}
        </>
      }
      refreshControl={refreshControl}
      hideCover={hideCover}
    >
      <SVFlatList
        onEndReachedThreshold={0.7}
        scrollEventThrottle={16}
        {...rest}
        contentContainerStyle={
          underMenu ? [rest.contentContainerStyle, styles().underMenu] : rest.contentContainerStyle
        }
        ref={setList}
        data={data}
        refreshControl={refreshControl}
        ListFooterComponent={footer}
        onEndReached={reachEnd}
        onScroll={(event) => {
          onScroll?.(event);
          toTop.current?.updateIsVisible(event);
        }}
        {...(loader.isValueOfOther && !keepsRows && HEADER_ALONE)}
      />
      {!hideScrollToTop && (
        <ScrollToTopView
          ref={toTop}
          listRef={list}
          bottom={underMenu ? PADDING_BOTTOM_FOR_FLOATING_MENU : undefined}
        />
      )}
    </LoadFrame>
  );
}

/** The end of a list: what brings its next page, and what stands there meanwhile and after the last. */
export function useNextPages<Question, Row, Extra, Next>(
  loader: ListLoader<Question, Row, Extra, Next>,
  pagesByScroll = Number.POSITIVE_INFINITY,
  end?: string,
): { footer: ReactElement | undefined; reachEnd: () => void } {
  const { running, failure } = useLoadState(loader);
  const hasBroken = failure?.during === 'more';
  const byButton = loader.pagesByScroll >= pagesByScroll || hasBroken;
  const drawFooter = () => {
    if (running === 'more') return <LoadingMoreView />;
    if (loader.hasMore) return byButton ? <LoadMoreButton onPress={loader.more} /> : undefined;
    return end ? <Text style={styles().end}>{end}</Text> : undefined;
  };
  const reachEnd = () => {
    if (byButton || (running && running !== 'renew') || !loader.hasMore) return;
    loader.pagesByScroll += 1;
    loader.more();
  };
  return { footer: drawFooter(), reachEnd };
}

/** For a next page that scrolling no longer brings. */
export function LoadMoreButton({ onPress }: { onPress: () => void }) {
  return (
    <View style={styles().more}>
      <Pressable
        style={({ pressed }) => [styles().button, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel="Load More"
        onPress={onPress}
      >
        <Text style={styles().label}>Load More</Text>
      </Pressable>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    underMenu: { paddingBottom: ROOM_UNDER_MENU },
    more: { alignItems: 'center', marginTop: wp(3) },
    button: {
      minHeight: 44,
      justifyContent: 'center',
      paddingHorizontal: wp(8),
      borderWidth: 1,
      borderRadius: 5,
      borderColor: newColors.ACCENT_BLUE,
    },
    pressed: { opacity: 0.5 },
    label: {
      ...typographyStyles.semiBold[14],
      color: newColors.ACCENT_BLUE,
      textTransform: 'uppercase',
    },
    end: {
      ...typographyStyles.regular[14],
      color: colors.steelGrey,
      textAlign: 'center',
      marginTop: wp(4),
    },
  }),
);
