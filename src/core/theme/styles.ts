import { Platform, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { basicBold, basicMedium, basicRegular, basicSemiBold } from './fonts';
import type { Colors, NewColors } from './palettes';
import { type FontSize, type FontSizes, hp, wp } from './sizes';

/** The height of the strip of tab titles. */
export const TAB_BAR_HEIGHT = hp(7.14);

const TEXT_FONTS = {
  regular: basicRegular,
  medium: basicMedium,
  semiBold: basicSemiBold,
  bold: basicBold,
};

/** Text styles by weight and nominal size. */
export type TypographyStyles = Record<keyof typeof TEXT_FONTS, Record<FontSize, TextStyle>>;

export function makeTypography(fontsize: FontSizes): TypographyStyles {
  const inAllSizes = (font: TextStyle) =>
    Object.fromEntries(
      Object.entries(fontsize).map(([size, fontSize]) => [size, { ...font, fontSize }]),
    );
  return Object.fromEntries(
    Object.entries(TEXT_FONTS).map(([weight, font]) => [weight, inAllSizes(font)]),
  ) as TypographyStyles;
}

/** Android throws its shadow by elevation, the others as drawn here. */
const shadow = (boxShadow: string): ViewStyle =>
  Platform.OS === 'android' ? { elevation: 2 } : { boxShadow };

export function makeSharedStyles(
  newColors: NewColors,
  colors: Colors,
  typography: TypographyStyles,
  light: boolean,
) {
  const globalStyles = StyleSheet.create({
    container: { flex: 1 },
    indicatorContainer: {
      position: 'absolute',
      top: 0,
      left: 0,
      right: 0,
      height: TAB_BAR_HEIGHT,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: wp(1.34),
      backgroundColor: newColors.GREYSCALE_0,
      borderBottomWidth: 0.8,
      borderBottomColor: newColors.GREYSCALE_50_15,
    },
    tabSize: { paddingHorizontal: wp(3.2), paddingVertical: hp(0.97) },
    activeTabSize: {
      paddingHorizontal: wp(3.2),
      paddingVertical: hp(0.97),
      backgroundColor: newColors.ACCENT_BLUE,
      borderRadius: wp(4.27),
    },
    indicatorText: { ...typography.medium[12], color: newColors.GREYSCALE_60 },
    indicatorSelectedText: { ...typography.medium[12], color: newColors.WHITE },
    pagerStyle: { marginTop: TAB_BAR_HEIGHT },
    toast: {
      bottom: hp(12),
      marginHorizontal: wp(6),
      backgroundColor: colors.primary_color,
      borderRadius: wp(5),
    },
    toastText: { ...typography.medium[14], color: colors.textWhite, textAlign: 'center' },
    positive: { color: colors.green },
    negative: { color: colors.red },
    smallIcon: { width: wp(4), height: wp(4), resizeMode: 'contain' },
    mediumIcon: { width: wp(6), height: wp(6), resizeMode: 'contain' },
    downloadIconWrapper: { padding: wp(2) },
    downloadIcon: { width: wp(5), height: hp(2.5), resizeMode: 'contain' },
    btnContainer: { padding: wp(2) },
  });

  const cardStyles = StyleSheet.create({
    container: {
      width: wp(89.6),
      backgroundColor: colors.white,
      borderRadius: wp(2.13),
      ...shadow('2px 3px 4px rgba(0, 0, 0, 0.15)'),
    },
    title: { ...typography.medium[18], color: newColors.GREYSCALE_100, flex: 1 },
    listContainer: {
      backgroundColor: colors.white,
      borderRadius: 5,
      ...shadow('0px -1px 4px rgba(0, 0, 0, 0.1)'),
    },
    listItemContainer: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
    },
    listItemSeparator: { borderBottomWidth: 1, borderBottomColor: '#b6bcc847' },
    infoStack: { flexDirection: 'row', justifyContent: 'space-between' },
    infoLabel: { ...typography.regular[13], color: colors.black },
  });

  const progressBarStyles = StyleSheet.create({
    progressBar: {
      height: 6,
      borderRadius: 5,
      backgroundColor: 'rgba(207,212,220,0.38)',
      overflow: 'hidden',
    },
    progress: { height: 6, borderRadius: 5 },
    positive: { backgroundColor: colors.green },
    negative: { backgroundColor: colors.red },
    bottomSheetRounded: { borderTopLeftRadius: wp(6), borderTopRightRadius: wp(6) },
    rightAlign: { flexDirection: 'row', justifyContent: 'flex-end' },
  });

  const tabStyles = StyleSheet.create({
    titleContainer: { flexDirection: 'row', alignItems: 'center' },
    newFeatureIconWrapper: { marginLeft: wp(1) },
    newFeatureIcon: { width: wp(3), height: wp(3), resizeMode: 'contain' },
  });

  const activityIndicatorStyles = StyleSheet.create({
    activeIndicator: {
      width: 12,
      height: 4,
      borderRadius: 40,
      backgroundColor: light ? newColors.ACCENT_BLUE : newColors.FRENCH_BLUE,
    },
    inactiveIndicator: {
      width: 7,
      height: 4,
      borderRadius: 40,
      backgroundColor: light ? newColors.FRENCH_BLUE : '#0d4491',
      opacity: light ? 0.5 : 0.7,
    },
  });

  const gain = newColors.ACCENT_GREEN;
  const loss = newColors.ACCENT_RED;
  /** Colours of insider trades by their type, trimmed and in lower case. */
  const transTypeStyles: Record<string, string | undefined> = {
    acquisition: gain,
    revoke: gain,
    depledge: gain,
    disposal: loss,
    pledge: loss,
    invoke: loss,
  };

  return {
    globalStyles,
    cardStyles,
    progressBarStyles,
    tabStyles,
    activityIndicatorStyles,
    transTypeStyles,
  };
}
