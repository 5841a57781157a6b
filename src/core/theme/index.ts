import { COLOR_THEME, DEFAULT_THEME, FONT_MODE, Theme } from '@/core/constants';
import { restored, store } from '@/core/store';
import { saveColorTheme } from '@/core/store/actions';
import type { ColorTheme, FontMode } from '@/core/types';
import { keyValue } from '@/platform/keyValue';
import { darkIcons, type IconMap, lightIcons } from './icons';
import { type Colors, getColorsForTheme, type NewColors } from './palettes';
import { type FontSizes, getFontSizesWithScale, getTextFactor, setTextFactor } from './sizes';
import { makeSharedStyles, makeTypography, type TypographyStyles } from './styles';

export { basicBold, basicMedium, basicRegular, basicSemiBold } from './fonts';
export type { IconKey, IconMap } from './icons';
export { type Colors, colorList, getColorsForTheme, type NewColors } from './palettes';
export {
  type FontSize,
  type FontSizes,
  getFontSizesWithScale,
  getPictureFactor,
  getTextGrowth,
  hp,
  RFPercentage,
  wp,
} from './sizes';
export { TAB_BAR_HEIGHT, type TypographyStyles } from './styles';

type SharedStyles = ReturnType<typeof makeSharedStyles>;

// The tables are replaced as a whole when the stored choice has been read: look them up while
// drawing, or build styles with `themed`, and keep no copy.
export let newColors: NewColors;
export let colors: Colors;
export let fontsize: FontSizes;
export let typographyStyles: TypographyStyles;
export let globalStyles: SharedStyles['globalStyles'];
export let cardStyles: SharedStyles['cardStyles'];
export let progressBarStyles: SharedStyles['progressBarStyles'];
export let tabStyles: SharedStyles['tabStyles'];
export let activityIndicatorStyles: SharedStyles['activityIndicatorStyles'];
export let transTypeStyles: SharedStyles['transTypeStyles'];
export let icons: IconMap;

let generation = 0;

function makeGlobalStyles(theme: string | undefined): void {
  const light = theme === Theme.Light;
  ({ newColors, colors } = getColorsForTheme(theme));
  // The text factor enters twice, here and in every size: the sizes offered are tuned to that.
  fontsize = getFontSizesWithScale(getTextFactor());
  typographyStyles = makeTypography(fontsize);
  ({
    globalStyles,
    cardStyles,
    progressBarStyles,
    tabStyles,
    activityIndicatorStyles,
    transTypeStyles,
  } = makeSharedStyles(newColors, colors, typographyStyles, light));
  icons = light ? lightIcons : darkIcons;
  generation += 1;
}

/**
 * Styles that follow the theme: `const styles = themed(() => StyleSheet.create({...}))`, read as
 * `styles().name` while drawing. The factory runs again only after the tables were replaced.
 */
export function themed<Styles>(factory: () => Styles): () => Styles {
  let built: Styles;
  let builtFor = 0;
  return () => {
    if (builtFor !== generation) {
      built = factory();
      builtFor = generation;
    }
    return built;
  };
}

export const getTheme = (colorTheme?: ColorTheme | null, defaultTheme?: string | null): string =>
  colorTheme?.mode || defaultTheme || DEFAULT_THEME;

/** Reads the stored choices again; the tables follow when the read has ended. */
async function readChoices(): Promise<void> {
  const { colorTheme, defaultTheme } = store.getState().userPreferences ?? {};
  let theme: string | undefined = getTheme(colorTheme, defaultTheme);
  if (generation === 0) makeGlobalStyles(theme);
  try {
    const [font, choice] = await Promise.all([
      keyValue.getItem(FONT_MODE),
      keyValue.getItem(COLOR_THEME),
      // A choice stored sooner would be covered by the state that the last run has saved.
      restored,
    ]);
    const fontRecord: FontMode | null = font ? JSON.parse(font) : null;
    if (fontRecord) setTextFactor(fontRecord.scale || 1);
    const themeRecord: ColorTheme | null = choice ? JSON.parse(choice) : null;
    if (themeRecord) {
      store.dispatch(saveColorTheme(themeRecord));
      theme = themeRecord.mode;
    }
    makeGlobalStyles(theme);
  } catch {
    // Unreadable choices leave the look as it is.
  }
}

export const retreiveFontScaleFromAsyncStorage = (): Promise<void> => readChoices();

/** Settled when the stored choices are in force: nothing but the launch screen draws before. */
export const themeReady: Promise<void> = readChoices();
