import { PixelRatio, Platform } from 'react-native';
import { fontScale, screenSize } from '@/platform/screen';

// Measured once, upright: sizes stay as they are while a chart lies on its side. A browser window
// may be lower or higher than any phone; percentages of its height then follow a phone's.
const { width, height } = screenSize();
const screen = {
  width: Math.min(width, height),
  height: Math.min(Math.max(width, height, 480), Math.min(width, height) * 2.4),
};

/** A length for a percentage of the screen's width. */
export const wp = (percent: number): number =>
  PixelRatio.roundToNearestPixel((screen.width * percent) / 100);

/** A length for a percentage of the screen's height. */
export const hp = (percent: number): number =>
  PixelRatio.roundToNearestPixel((screen.height * percent) / 100);

/**
 * Text is measured on a 16:9 screen of the same width: a share of the full height of today's longer
 * screens would outgrow the lines it stands in.
 */
const textHeight = Math.min(screen.height, (screen.width * 16) / 9);

/** From this version on the system draws text a little larger and heavier. */
export const isIos13 = Platform.OS === 'ios' && Number.parseInt(String(Platform.Version), 10) >= 13;

let textFactor = isIos13 ? 0.95 : 1;
let chosenFactor = 1;

export const getTextFactor = (): number => textFactor;

/** For pictures that grow with the text: the user's choice alone. */
export const getPictureFactor = (): number => chosenFactor;

/** Takes over the user's choice. */
export function setTextFactor(factor: number): void {
  textFactor = factor;
  chosenFactor = factor;
}

/**
 * How many times its standard size the theme's text has on the screen, by the user's choice in the
 * app and in the phone's settings; never below 1. For what must leave room for text: columns, rows.
 */
export const getTextGrowth = (): number => Math.max(1, textFactor ** 2 * fontScale());

/** A font size for a percentage of the screen's height, at the user's text size. */
export const RFPercentage = (percent: number): number =>
  Math.round(textHeight * percent * textFactor) / 100;

const FONT_PERCENTAGES = {
  8: 1.3,
  10: 1.5,
  11: 1.7,
  12: 1.9,
  13: 2.1,
  14: 2.2,
  15: 2.3,
  16: 2.4,
  17: 2.5,
  18: 2.6,
  20: 2.8,
  22: 3,
  24: 3.3,
  28: 3.7,
  32: 4.2,
};

export type FontSize = keyof typeof FONT_PERCENTAGES;
export type FontSizes = Record<FontSize, number>;

export const getFontSizesWithScale = (scale = 1): FontSizes =>
  Object.fromEntries(
    Object.entries(FONT_PERCENTAGES).map(([size, percent]) => [
      size,
      RFPercentage(percent * scale),
    ]),
  ) as FontSizes;
