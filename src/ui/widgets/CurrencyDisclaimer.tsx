import { StyleSheet, Text } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { CountryScreenConfig } from '@/core/types';

export interface CurrencyDisclaimerProps {
  /** A watchlist mixes countries. */
  isWatchlist?: boolean;
  countryConfig?: CountryScreenConfig | null;
}

/** In which unit the figures above are given. */
export function CurrencyDisclaimer({ isWatchlist, countryConfig }: CurrencyDisclaimerProps) {
  const ofCountry = countryConfig
    ? (countryConfig.CURRENCY_DISCLAIMER ?? '')
    : 'All financials are in Rs Crores';
  return (
    <Text style={themedStyles().text}>
      {isWatchlist
        ? '* Indian financials are in Rs Crores. All other financials are in Million.'
        : ofCountry}
    </Text>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    text: {
      ...typographyStyles.medium[11],
      color: newColors.GREYSCALE_80,
      marginHorizontal: wp(4.27),
      marginVertical: wp(2),
    },
  }),
);
