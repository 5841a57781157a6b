import { type ReactNode, useRef } from 'react';
import { type FlatList, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { useLoadState } from '@/core/load';
import { hp } from '@/core/theme';
import {
  LoadingView,
  ScrollToTopView,
  SVFlatList,
  type SVFlatListProps,
  SVScrollView,
  WrappedRefreshControl,
} from '@/ui/widgets';
import type { FundTabProps } from './fundTypes';
import { MFCommonStyle } from './parts';

type Tab = Pick<FundTabProps, 'loaders' | 'toolbarStateHandler'>;

/** A pull on any tab renews the page's own reply. What a tab has asked for besides stays. */
export function useFundRefresh({ loaders: { overview } }: Tab) {
  const { running } = useLoadState(overview);
  return {
    refreshControl: (
      <WrappedRefreshControl refreshing={running === 'refresh'} onRefresh={overview.refresh} />
    ),
    /** Another plan of the fund is on its way; this one stays in reach. */
    cover: running === 'load' && (
      <View style={StyleSheet.absoluteFill} pointerEvents="none">
        <LoadingView />
      </View>
    ),
  };
}

/** The frame of a fund's tab. */
export function FundScroll({ tab, children }: { tab: Tab; children: ReactNode }) {
  const { refreshControl, cover } = useFundRefresh(tab);
  const scroll = useRef<ScrollViewInstance>(null);
  const toTop = useRef<ScrollToTopView>(null);
  return (
    <View style={MFCommonStyle().container}>
      <SVScrollView
        ref={scroll}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        refreshControl={refreshControl}
        contentContainerStyle={styles.containerBottom}
        onScroll={(event) => {
          tab.toolbarStateHandler(event);
          toTop.current?.updateIsVisible(event);
        }}
      >
        {children}
      </SVScrollView>
      <ScrollToTopView ref={toTop} listRef={scroll} bottom={PADDING_BOTTOM_FOR_FLOATING_MENU} />
      {cover}
    </View>
  );
}

/** The same for many cards. */
export function FundList<Row>({ tab, ...list }: { tab: Tab } & SVFlatListProps<Row>) {
  const { refreshControl, cover } = useFundRefresh(tab);
  const rows = useRef<FlatList<Row>>(null);
  const toTop = useRef<ScrollToTopView>(null);
  return (
    <View style={MFCommonStyle().container}>
      <SVFlatList
        {...list}
        ref={rows}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        refreshControl={refreshControl}
        contentContainerStyle={styles.containerBottom}
        onScroll={(event) => {
          tab.toolbarStateHandler(event);
          toTop.current?.updateIsVisible(event);
        }}
      />
      <ScrollToTopView ref={toTop} listRef={rows} bottom={PADDING_BOTTOM_FOR_FLOATING_MENU} />
      {cover}
    </View>
  );
}

const styles = StyleSheet.create({
  /** The last card clears the quick menu. */
  containerBottom: { paddingBottom: hp(6.4) + PADDING_BOTTOM_FOR_FLOATING_MENU },
});
