import { fontScale } from '@/platform/screen';

/** Widths of signs in the app's typeface as parts of the font size, rather more than less. */
const NARROW = /[.,:;'’|!()[\]\-–−/ilIjtfr\s]/;
const WIDE = /[%mwMW@₹]/;
const CAPITAL = /[A-Z]/;

function widthOfSign(sign: string): number {
  if (NARROW.test(sign)) return 0.36;
  if (WIDE.test(sign)) return 0.9;
  return CAPITAL.test(sign) ? 0.72 : 0.63;
}

const widthOf = (word: string): number =>
  [...word].reduce((sum, sign) => sum + widthOfSign(sign), 0);

/**
 * The font size at which each word and each figure of a text fits into a width: neither may break
 * inside. On a phone the text cannot be measured before it is drawn, hence the estimate.
 */
export function sizeThatFits(text: string, fontSize: number, width: number): number {
  const longest = Math.max(...text.split(/[ \n]/).map(widthOf));
  return Math.min(fontSize, width / fontScale() / longest);
}
