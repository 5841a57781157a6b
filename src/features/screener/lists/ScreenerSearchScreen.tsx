/*
 * Searches screeners while the user types and lists what is found page by page. The toolbar hands
 * each text to the `TypeAhead`, which asks the list loader once its conditions are met, and
 * `useLoadState` ties the screen to the loader's state. Loader, typing and press lock outlive
 * single renders, so they reach changing values such as the theme through a ref. A pressed result
 * is remembered first and then opened.
 */
import { useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Theme } from '@/core/constants';
import { ListLoader, OnceOnly, pageAfter, TypeAhead, useLoader, useLoadState } from '@/core/load';
import { newColors, themed } from '@/core/theme';
import { useLatest, useSession } from '@/ui/host/session';
import { LoadList, NoMatchView, Toolbar } from '@/ui/widgets';
import { getScreenersByTag } from '../screenerService';
import type { ScreenerInfo, ScreenerNavigation } from '../types';
import { rememberScreener, toScreenerParams } from './openedScreeners';
import { ScreenerRow } from './ScreenerRow';

const LEAST_LENGTH = 2;
/**
 * Letters typed in quick succession lead to one request: "h", "hi", "hig" asks for "hig" alone.
 */
const WAIT_MS = 300;
const PAGE_SIZE = 20;

/** Finds screeners by their names. */
export default function ScreenerSearchScreen({ navigation }: { navigation: ScreenerNavigation }) {
  // A ref and not a plain value: the request function is created with the loader and would
  // otherwise keep the theme of that render.
  const theme = useLatest(useSession().isDarkMode ? Theme.Dark : Theme.Light);
  // Each render creates a `OnceOnly`, but the ref keeps the first, so a lock that is taken
  // survives a redraw.
  const opening = useRef(new OnceOnly()).current;
  // The remover that `addListener` returns serves as the effect's cleanup. Without the release on
  // focus, no second result could be opened after coming back.
  useEffect(() => navigation.addListener('focus', opening.release), [navigation, opening]);

  // The place of the query data is left undefined, so the text alone decides what is found.
  const loader = useLoader(
    () =>
      new ListLoader<string, ScreenerInfo>({
        request: ({ question, next = 0, service }) =>
          service(
            getScreenersByTag,
            [question, undefined, next, PAGE_SIZE, theme.current],
            ({ data = [], isNextPage, thisPageNumber }) => ({
              rows: data,
              next: isNextPage ? pageAfter(next, { own: thisPageNumber }) : undefined,
            }),
          ),
      }),
  );
  const typing = useMemo(
    () =>
      new TypeAhead({
        least: LEAST_LENGTH,
        waitMs: WAIT_MS,
        // Only the state 'load' counts as running here; any other value of `running` does not.
        isRunning: () => loader.getState().running === 'load',
        ask: loader.load,
        // What was found last stays in view.
        clear: () => undefined,
      }),
    [loader],
  );
  // Runs when the screen goes away, so that a text still waiting does not start a request
  // afterwards.
  useEffect(() => typing.drop, [typing]);
  useLoadState(loader);

  // The lock is taken before the wait for storage, so a double press pushes one page.
  const open = async (screener: ScreenerInfo) => {
    if (!opening.take()) return;
    const params = toScreenerParams(screener, { isBookmarkable: true });
    await rememberScreener(params);
    navigation.push?.('ScreenerStocks', params);
  };

  // While the value belongs to another text, `isEmpty` is forced to false and "No Results found"
  // stays away; otherwise undefined leaves the decision to the list. Keys are the bare ids, so an
  // id must not occur twice among the results.
  return (
    <View style={styles().screen}>
      <Toolbar
        showSearch
        searchPlaceholder="Search Screeners"
        hideSearch={navigation.goBack}
        onChangeText={typing.type}
      />
      <LoadList
        loader={loader}
        keyExtractor={({ screenId }) => String(screenId)}
        renderItem={({ item, index }) => (
          <ScreenerRow screener={item} index={index} onPress={open} />
        )}
        empty={<NoMatchView message="No Results found" />}
        // That the last text has found nothing says nothing about this one.
        isEmpty={loader.isValueOfOther ? false : undefined}
      />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({ screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 } }),
);
