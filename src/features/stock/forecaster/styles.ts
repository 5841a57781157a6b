import { StyleSheet } from 'react-native';
import { hp, newColors, themed, typographyStyles } from '@/core/theme';

/** The headings and charts of the forecaster's cards. */
export const forcasterStyles = themed(() =>
  StyleSheet.create({
    title: {
      ...typographyStyles.semiBold[14],
      color: newColors.GREYSCALE_100,
      textTransform: 'uppercase',
    },
    analysts: {
      ...typographyStyles.medium[12],
      color: newColors.GREYSCALE_80,
      marginTop: hp(0.5),
    },
    consensus: { ...typographyStyles.semiBold[32] },
    estimateChart: { height: hp(30), overflow: 'hidden', marginTop: hp(1) },
    recommendationChart: { height: hp(26), overflow: 'hidden' },
  }),
);
