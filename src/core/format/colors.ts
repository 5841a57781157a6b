import type { ImageSourcePropType, ViewStyle } from 'react-native';
import { PIXEL_IMG } from '../constants';
import { colors, icons, newColors, themed, wp } from '../theme';
import { roundNumber, toNumber } from './numbers';

// The server marks scores, insights and cells with "positive", "negative" and "neutral"; some
// callers say "green", "red" and "yellow".

const textColors = themed(
  (): Record<string, string | undefined> => ({
    positive: newColors.ACCENT_GREEN,
    green: newColors.ACCENT_GREEN,
    negative: newColors.ACCENT_RED,
    red: newColors.ACCENT_RED,
    neutral: newColors.ACCENT_YELLOW,
    yellow: newColors.ACCENT_YELLOW,
  }),
);

export const getTextColor = (word?: string | null): string =>
  textColors()[word ?? ''] ?? newColors.ACCENT_BLUE;

const backgroundColors = themed(
  (): Record<string, string | undefined> => ({
    positive: newColors.ACCENT_GREEN_10,
    green: newColors.ACCENT_GREEN_10,
    negative: newColors.ACCENT_RED_10,
    red: newColors.ACCENT_RED_10,
    neutral: newColors.ACCENT_YELLOW_10,
    yellow: newColors.ACCENT_YELLOW_10,
  }),
);

export const getBackgroundColor = (word?: string | null): string =>
  backgroundColors()[word ?? ''] ?? newColors.ACCENT_BLUE_10;

const plainColors = themed(
  (): Record<string, string | undefined> => ({
    positive: colors.green,
    neutral: colors.squash,
    negative: colors.red,
  }),
);

export const getColor = (word?: string | null): string =>
  plainColors()[word ?? ''] ?? colors.steelGrey;

const scoreDot: ViewStyle = { width: wp(1.6), height: wp(1.6), marginRight: 3, borderRadius: 2 };

const scoreDots = themed((): Record<string, ViewStyle[] | undefined> & { none: ViewStyle[] } => ({
  positive: [scoreDot, { backgroundColor: newColors.ACCENT_GREEN }],
  negative: [scoreDot, { backgroundColor: newColors.ACCENT_RED }],
  neutral: [scoreDot, { backgroundColor: newColors.SQUASH_BG }],
  none: [scoreDot, { backgroundColor: newColors.GREYSCALE_80 }],
}));

/** The dot of one letter of the three-part score; grey stands for no score. */
export const getJQXBackgroundColor = (word?: string | null): ViewStyle[] =>
  scoreDots()[word ?? ''] ?? scoreDots().none;

/** Red, green or, for no change, orange. */
export function colorBySign(value: unknown): string {
  const number = toNumber(value);
  if (number < 0) return newColors.ACCENT_RED;
  return number > 0 ? newColors.ACCENT_GREEN : newColors.SQUASH_1;
}

export interface PriceChange {
  color: string;
  icon: ImageSourcePropType;
}

/** Colour and arrow of a change in percent. Within a twentieth of a percent it counts as flat. */
export function getPriceChangeObj(change: unknown, round = false): PriceChange {
  const read = toNumber(change);
  if (Number.isNaN(read)) return { color: colors.blackTwo, icon: PIXEL_IMG };
  const value = round ? roundNumber(read) : read;
  if (value > 0.05) return { color: newColors.ACCENT_GREEN, icon: icons.triangleGreen };
  if (value > -0.05) {
    return { color: newColors.SQUASH_1, icon: value === 0 ? PIXEL_IMG : icons.triangleGreen };
  }
  return { color: newColors.ACCENT_RED, icon: icons.triangleRed };
}
