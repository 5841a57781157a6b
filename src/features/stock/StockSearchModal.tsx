/*
 * Lets the user search for a stock in a text box and shows under it the results, a retry line or
 * the recent picks. Typed text either goes to the parent, which answers with a new `stockName` and
 * `searchDummyStocks`, or into local state and on to a loader whose answer becomes the results.
 * Both ways end in the same two followed values, so the drawing does not care who searched. A
 * tapped row is handed to `onStockPress`, and the recent picks are only read here, not written.
 */
import { memo, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { PIXEL_IMG, RECENT_STOCK_SEARCH } from '@/core/constants';
import { getPriceChangeObj, roundNumber } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { Loader, useLoader, useLoadState } from '@/core/load';
import { getObjectListFromAsync, RECENT_ITEMS } from '@/core/storage';
import { globalStyles, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { CountryScreenConfig, StockSearchResult } from '@/core/types';
import { RetryLine, SVFlatList, WrappedTextInput } from '@/ui/widgets';
import { searchStockByTermV2 } from './stockService';

/**
 * Counts only when the parent gives no `leastLength`, and only for asking; the results found
 * before are then emptied at length 0.
 */
const LEAST_LENGTH = 3;
/**
 * One shared array, so that a missing `searchDummyStocks` is the same object on each render and
 * the memo over it holds.
 */
const NONE: StockSearchResult[] = [];

export interface StockSearchModalProps {
  onStockPress?: (stock: StockSearchResult) => void;
  countryConfig?: CountryScreenConfig;
  /** Shorter texts find nothing. Without it 3 letters ask, and fewer keep what was found. */
  leastLength?: number;
  /** The text in the box; a new one replaces what was typed. */
  stockName?: string;
  /** The results to show; a list with other content replaces those found. */
  searchDummyStocks?: StockSearchResult[];
  /** For a parent that owns the text and searches itself. */
  setInputText?: (text: string) => void;
}

/** A value of the user's own, until the parent sends another one. */
function useFollowed<Value>(given: Value, content: unknown = given) {
  // The content last sent is kept beside the value, since it is what the next render compares
  // with, whatever the user has typed meanwhile.
  const [own, setOwn] = useState({ value: given, content });
  // Setting state while rendering makes React render again at once, so the outdated value does not
  // reach the screen. If the parent sent "abc" and the user typed "abcd", another render with
  // "abc" keeps "abcd", while "xyz" replaces it. The comparison is by identity: an object built
  // anew on each render would set state without end, so such a value needs a `content` that
  // compares by value.
  if (own.content !== content) setOwn({ value: given, content });
  // Changes the value but not the content, so the user's own input is not mistaken for something
  // the parent sent. The setter keeps its identity and can be captured once by the loader.
  const set = useCallback((value: Value) => setOwn((now) => ({ ...now, value })), []);
  return [own.value, set] as const;
}

/** The body of a sheet in which the user picks a stock, by search or from the recent picks. */
export function StockSearchModal(props: StockSearchModalProps) {
  const { countryConfig, stockName = '', searchDummyStocks = NONE, setInputText } = props;
  const { leastLength } = props;
  const styles = themedStyles();
  // The list is compared as text. A parent that builds an equal array on each render thus does not
  // wipe out the results that a search has found since.
  const given = useMemo(() => JSON.stringify(searchDummyStocks), [searchDummyStocks]);
  const [text, setText] = useFollowed(stockName);
  const [results, setResults] = useFollowed(searchDummyStocks, given);
  const [recentSearch, setRecentSearch] = useState(NONE);
  const search = useLoader(
    () =>
      new Loader<string, StockSearchResult[]>({
        request: ({ question, service }) =>
          service(searchStockByTermV2, [question, 'all'], (stocks) => stocks),
        onAnswer: setResults,
      }),
  );
  // Shown only while the box has text; with an empty box the recent picks take its place, even
  // after a failed search.
  const { failure } = useLoadState(search);

  // Read once when the sheet's body mounts; picks stored later appear when it mounts again.
  useEffect(() => {
    void getObjectListFromAsync(RECENT_STOCK_SEARCH, setRecentSearch);
  }, []);

  // The ref carries the newest handler, so `pick` and `drawRow` can stay the same functions for
  // good. Without it a parent with an inline handler would redraw each memoised row on each
  // keystroke.
  const onStockPress = useRef(props.onStockPress);
  onStockPress.current = props.onStockPress;
  const pick = useCallback((stock: StockSearchResult) => onStockPress.current?.(stock), []);
  const drawRow = useCallback(
    ({ item }: { item: StockSearchResult }) => <RenderStocksList stock={item} onPress={pick} />,
    [pick],
  );

  const onChangeText = (typed: string) => {
    // A parent that owns the text gets it before anything changes here; the box shows the new text
    // once it comes back as `stockName`.
    if (setInputText) {
      setInputText(typed);
      return;
    }
    setText(typed);
    // What a text found says nothing about one that begins anew.
    if (typed.length < (leastLength ?? 1)) setResults(NONE);
    // Without `leastLength`, "ab" keeps the old results (2 is not below 1) but asks nothing (2 is
    // below 3), and "abc" asks. With a `leastLength` of 2, "a" empties the results and asks
    // nothing, and "ab" asks.
    if (typed.length < (leastLength ?? LEAST_LENGTH)) search.clear();
    else search.load(typed);
  };

  const placeholder = countryConfig?.MUTUAL_FUNDS ? 'Search Stock or MF' : 'Search Stock';
  return (
    <View>
      <View style={styles.search}>
        <Image source={icons.searchDual} style={globalStyles.smallIcon} />
        <WrappedTextInput
          style={styles.field}
          value={text}
          numberOfLines={1}
          autoCorrect={false}
          placeholder={placeholder}
          placeholderTextColor={newColors.GREYSCALE_80}
          accessibilityLabel={placeholder}
          onChangeText={onChangeText}
        />
      </View>
      {text && failure ? (
        <RetryLine message={failure.message || 'Please try again'} onRetry={search.retry} />
      ) : text ? (
        <SVFlatList
          style={styles.results}
          data={results}
          renderItem={drawRow}
          ItemSeparatorComponent={Separator}
          keyboardShouldPersistTaps="always"
          nestedScrollEnabled
        />
      ) : (
        <View>
          <Text style={styles.heading} accessibilityRole="header">
            Recent Search
          </Text>
          {recentSearch.slice(0, RECENT_ITEMS).map((stock, at) => (
            <StockItemList key={at} stock={stock} onPress={pick} />
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * Defined outside the component so that its type stays the same; an inline one would be a new
 * component on each render and be mounted anew between all rows.
 */
const Separator = () => <View style={themedStyles().separator} />;

interface RowProps {
  stock: StockSearchResult;
  onPress: (stock: StockSearchResult) => void;
}

/**
 * `||` passes over an empty string as well as a missing name, and the last fallback keeps the
 * result a string.
 */
const nameOf = (stock: StockSearchResult): string => stock.get_full_name || stock.name || '';

/** One recent pick. */
function StockItemList({ stock, onPress }: RowProps) {
  const styles = themedStyles();
  return (
    <Pressable
      style={({ pressed }) => [styles.recent, pressed && styles.pressed]}
      accessibilityRole="button"
      accessibilityLabel={nameOf(stock)}
      onPress={() => onPress(stock)}
    >
      <Image source={icons.trendUpNeutral} style={globalStyles.smallIcon} />
      <Text style={styles.recentName} numberOfLines={1}>
        {stock.get_full_name}
      </Text>
    </Pressable>
  );
}

/** One result: the name with the day's change, and the code. */
const RenderStocksList = memo(({ stock, onPress }: RowProps) => {
  const styles = themedStyles();
  const { dayChangeP } = stock;
  const change = roundNumber(dayChangeP);
  // A change of 0 and a missing one are treated alike: neutral colour and PIXEL_IMG in place of
  // the arrow. The arrow's style has a fixed size, so the figures stay in line from row to row.
  const { color, icon } = dayChangeP
    ? getPriceChangeObj(dayChangeP, true)
    : { color: newColors.GREYSCALE_100, icon: PIXEL_IMG };
  return (
    <Pressable
      style={({ pressed }) => [styles.result, pressed && styles.pressed]}
      accessibilityRole="button"
      accessibilityLabel={
        Number.isNaN(toNumber(change)) ? nameOf(stock) : `${nameOf(stock)}, ${change}%`
      }
      onPress={() => onPress(stock)}
    >
      <View style={styles.line}>
        <Text style={styles.name} numberOfLines={1}>
          {nameOf(stock)}
        </Text>
        <Image source={icon} style={styles.arrow} />
        <Text style={[styles.change, { color }]}>{change}</Text>
      </View>
      <Text style={styles.code}>{stock.NSEcode || stock.isin || stock.BSEcode}</Text>
    </Pressable>
  );
});

/**
 * `results` has a fixed height, so the list scrolls within the sheet. `minWidth: 0` lets the text
 * field shrink beside the icon instead of pushing the row wider.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    search: {
      flexDirection: 'row',
      alignItems: 'center',
      marginHorizontal: wp(4.27),
      paddingHorizontal: wp(3.2),
      borderRadius: 100,
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    field: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      flex: 1,
      minWidth: 0,
      minHeight: 44,
      marginLeft: wp(2.13),
    },
    heading: {
      ...typographyStyles.semiBold[12],
      color: newColors.GREYSCALE_80,
      textTransform: 'uppercase',
      paddingHorizontal: wp(4.27),
      paddingTop: wp(4.27),
      paddingBottom: wp(2.13),
    },
    recent: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 44,
      paddingHorizontal: wp(4.27),
    },
    recentName: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      flex: 1,
      marginLeft: wp(3.2),
    },
    results: { height: hp(65), marginTop: wp(2.13) },
    separator: { height: 0.8, backgroundColor: newColors.GREYSCALE_50_15 },
    result: {
      justifyContent: 'center',
      minHeight: 56,
      paddingHorizontal: wp(4.27),
      paddingVertical: wp(2.13),
    },
    pressed: { backgroundColor: newColors.ACCENT_BLUE_0 },
    line: { flexDirection: 'row', alignItems: 'center' },
    name: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, flex: 1 },
    arrow: { width: wp(2.13), height: wp(2.13), marginHorizontal: wp(1.07), resizeMode: 'contain' },
    change: { ...typographyStyles.medium[12] },
    code: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: 2 },
  }),
);
