import { colors, newColors, themed } from '@/core/theme';

/** How one of the server's colour words looks in one place. */
export interface WordColors {
  text: string;
  /** Behind the text or the card. */
  fill?: string;
  /** The card's upper edge. */
  edge?: string;
}

type Row = Record<'positive' | 'negative' | 'neutral' | 'other', WordColors>;

/** The places differ in what "neutral" means and in what becomes of any other word, or of none. */
const colorTable = themed(() => {
  const c = newColors;
  const green = { text: c.ACCENT_GREEN, edge: c.ACCENT_GREEN };
  const red = { text: c.ACCENT_RED, edge: c.ACCENT_RED };
  const orange = { text: c.SQUASH_1, edge: c.SQUASH_BG };
  const grey = { text: c.GREYSCALE_80 };
  const paleYellow = { ...orange, fill: c.ACCENT_YELLOW_0 };
  const sell = { text: c.ACCENT_RED_60, fill: c.ACCENT_RED_10 };
  const blue = { text: c.ACCENT_BLUE, fill: c.ACCENT_BLUE_0 };
  return {
    /** The three scores and the phrase that sums them up. */
    score: {
      positive: { ...green, fill: c.ACCENT_GREEN_06 },
      negative: { ...red, fill: c.ACCENT_RED_06 },
      neutral: { ...orange, fill: c.ACCENT_YELLOW_06 },
      other: { text: c.GREYSCALE_60, edge: c.GREYSCALE_60, fill: c.GREYSCALE_20 },
    },
    /** A measured value, and a tag of the exchange. */
    value: { positive: green, negative: red, neutral: orange, other: grey },
    /** How the stock moves with the market: neither good nor bad when it does as others do. */
    beta: {
      positive: { text: colors.green },
      negative: { text: colors.red },
      neutral: { text: colors.primary_color },
      other: { text: colors.steelGrey },
    },
    /** A sentence about the stock, alone or on its own ground. */
    insight: {
      positive: { ...green, fill: c.ACCENT_GREEN_0 },
      negative: { ...red, fill: c.ACCENT_RED_0 },
      neutral: paleYellow,
      other: paleYellow,
    },
    /** The one value that stands for all others. */
    headline: {
      positive: { ...green, fill: c.ACCENT_GREEN_10 },
      negative: { ...red, fill: c.ACCENT_RED_10 },
      neutral: { ...orange, fill: c.ACCENT_YELLOW_10 },
      other: { ...grey, fill: c.ACCENT_BLUE_10 },
    },
    zone: {
      positive: { text: c.ACCENT_GREEN, fill: c.ACCENT_GREEN_10 },
      neutral: { text: c.ACCENT_YELLOW_30, fill: c.ACCENT_YELLOW_06 },
      negative: sell,
      other: sell,
    },
    checklist: {
      positive: { ...green, fill: c.ACCENT_GREEN_0 },
      negative: { ...red, fill: c.ACCENT_RED_0 },
      neutral: blue,
      other: blue,
    },
  } satisfies Record<string, Row>;
});

export type WordPlace = keyof ReturnType<typeof colorTable>;

export function wordColors(place: WordPlace, word: unknown): WordColors {
  const row: Row = colorTable()[place];
  return word === 'positive' || word === 'negative' || word === 'neutral' ? row[word] : row.other;
}
