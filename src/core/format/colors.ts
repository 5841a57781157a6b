import type { ImageSourcePropType, ViewStyle } from 'react-native';
import { PIXEL_IMG } from '../constants';
import { colors, icons, newColors, themed, wp } from '../theme';
import { roundNumber, toNumber } from './numbers';

type Accent = 'ACCENT_GREEN' | 'ACCENT_RED' | 'ACCENT_YELLOW' | 'ACCENT_BLUE';

/** The server's words for scores, insights and cells, and those that some callers have for them. */
const ACCENTS: Record<string, Accent | undefined> = {
  positive: 'ACCENT_GREEN',
  green: 'ACCENT_GREEN',
  negative: 'ACCENT_RED',
  red: 'ACCENT_RED',
  neutral: 'ACCENT_YELLOW',
  yellow: 'ACCENT_YELLOW',
};

const accentOf = (word?: string | null): Accent => ACCENTS[word ?? ''] ?? 'ACCENT_BLUE';

export const getTextColor = (word?: string | null): string => newColors[accentOf(word)];

export const getBackgroundColor = (word?: string | null): string =>
  newColors[`${accentOf(word)}_10`];

const PLAIN: Record<string, 'green' | 'squash' | 'red' | undefined> = {
  positive: 'green',
  neutral: 'squash',
  negative: 'red',
};

export const getColor = (word?: string | null): string => colors[PLAIN[word ?? ''] ?? 'steelGrey'];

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
