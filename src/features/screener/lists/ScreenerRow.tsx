/*
 * Draws one screener as a row: its picture or a coloured tile with initials, then the title and up
 * to two notes. The caller's children stand beside the pressable part and not within it, so they
 * handle their own presses. `splitLetter` makes the initials by dropping words that start with a
 * sign and taking a letter from each of the first three left: "(NSE) Top - 10 gainers" gives
 * "T1g". The row is memoised, but newly made children or handlers still draw it again.
 */
import { memo, type ReactNode } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { countryCurrencyConfig } from '@/core/country';
import { toNumber } from '@/core/format/numbers';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { ScreenerInfo } from '../types';

interface ScreenerRowProps {
  screener: ScreenerInfo;
  /** It gives the tile its colour. */
  index: number;
  /**
   * Receives the whole screener, so a parent can share one handler among its rows.
   */
  onPress: (screener: ScreenerInfo) => void;
  /** The screener cannot be opened in the user's country. */
  isDisabled?: boolean;
  /**
   * Asks for the note on returns, which still needs a readable number and a duration to appear.
   */
  hasReturns?: boolean;
  /** At the right. */
  children?: ReactNode;
}

/**
 * Picked by the index modulo the length, so the colours repeat: with six of them, index 7 gives 7
 * % 6 = 1, the second colour. The colour belongs to the position, not to the screener.
 */
const TILE_COLORS = ['#00c4f5', '#006aff', '#6400eb', '#d500b7', '#fb3b94', '#a500d9'];

/** The first letters of up to three words; signs such as "(" begin no word. */
export const splitLetter = (title: unknown): string =>
  typeof title === 'string'
    ? title
        .split(' ')
        .filter((word) => word && !'(-:'.includes(word[0]))
        .slice(0, 3)
        .map(([letter]) => letter)
        .join('')
    : '';

/** A screener in a list. */
export const ScreenerRow = memo((props: ScreenerRowProps) => {
  const { screener, index, onPress, isDisabled, hasReturns, children } = props;
  const { title = '', iconURL, backtestReturns, backtestDuration } = screener;
  // A return of 12.5 over "1 year" reads "Returns over 1 year 12.5%", while a return of "-" is no
  // number and leaves the note out. The check is for NaN because plain truthiness would reject a
  // 0. `!!` turns an empty duration into false, as React Native does not accept bare text outside
  // a `Text`. The initials are hidden from screen readers, which have the title.
  return (
    <View style={styles().row}>
      <Pressable
        style={({ pressed }) => [styles().open, pressed && styles().pressed]}
        disabled={isDisabled}
        accessibilityRole="button"
        aria-disabled={isDisabled}
        onPress={() => onPress(screener)}
      >
        {iconURL ? (
          <Image source={{ uri: iconURL }} style={styles().picture} />
        ) : (
          <View
            aria-hidden
            style={[
              styles().picture,
              styles().tile,
              { backgroundColor: TILE_COLORS[index % TILE_COLORS.length] },
            ]}
          >
            <Text style={styles().initials} allowFontScaling={false}>
              {splitLetter(title)}
            </Text>
          </View>
        )}
        <View style={[styles().texts, isDisabled && styles().disabled]}>
          <Text style={styles().title} numberOfLines={3}>
            {title}
          </Text>
          {isDisabled && (
            <Text style={styles().note}>
              {`Not available in ${countryCurrencyConfig.countryCode.toUpperCase()}`}
            </Text>
          )}
          {hasReturns && !Number.isNaN(toNumber(backtestReturns)) && !!backtestDuration && (
            <Text style={styles().note} numberOfLines={2}>
              {`Returns over ${backtestDuration} `}
              <Text style={styles().returns}>{`${backtestReturns}%`}</Text>
            </Text>
          )}
        </View>
      </Pressable>
      {children}
    </View>
  );
});

/**
 * `flex: 1` on both `open` and `texts` lets a long title wrap within the space left, so the
 * children keep their place at the right edge. Picture and tile share the `picture` style, which
 * keeps the titles aligned.
 */
const styles = themed(() =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(4.27),
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_50_15,
    },
    open: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingVertical: hp(1.8) },
    pressed: { opacity: 0.6 },
    picture: { width: wp(10.67), height: wp(10.67), borderRadius: wp(2.13) },
    tile: { alignItems: 'center', justifyContent: 'center', padding: 2 },
    initials: {
      ...typographyStyles.semiBold[14],
      // As large as the tile allows, whatever the text size is.
      fontSize: wp(3.73),
      color: '#ffffff',
      textTransform: 'uppercase',
    },
    texts: { flex: 1, marginHorizontal: wp(3.2) },
    disabled: { opacity: 0.6 },
    title: { ...typographyStyles.medium[15], color: newColors.GREYSCALE_100 },
    note: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_60, marginTop: hp(0.4) },
    returns: { ...typographyStyles.semiBold[12], color: newColors.GREYSCALE_100 },
  }),
);
