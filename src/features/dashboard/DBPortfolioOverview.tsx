/*
 * Draws the portfolio card: cost and current value in the first row, the day's gain and the total
 * gain in the second. The raw numbers go to Amount, which formats them and adds the coloured
 * percentage where there is one. The card itself and the link under it share one handler and both
 * lead to the Portfolio screen.
 */
import { memo } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { formatNumberToCurrency, getPriceChangeObj, roundNumber } from '@/core/format';
import { colors, hp, themed, typographyStyles, wp } from '@/core/theme';
import type { PortfolioPnL, RouteOpener } from '@/core/types';
import { MoreLink } from '@/ui/widgets';
import { homeStyles } from './parts';

interface Props {
  portfolioData: PortfolioPnL;
  isDarkTheme: boolean;
  navigation: RouteOpener;
}

/** What the user's portfolios cost, and what they are worth. */
const DBPortfolioOverview = memo(({ portfolioData, isDarkTheme, navigation }: Props) => {
  // No defaults are set here: the home screen shows this card as soon as the object has any key,
  // so single figures may still be undefined and reach Amount that way.
  const { orgValue, val, oneDayGain, oneDayGainP, unrealizedGain, unrealizedGainP } = portfolioData;
  const open = () => navigation.navigate?.('Portfolio');
  return (
    <View style={[homeStyles().section, styles().card]}>
      <Text style={homeStyles().title} accessibilityRole="header">
        Portfolio overview{' '}
      </Text>
      <Pressable
        style={({ pressed }) => [homeStyles().box, styles().box, pressed && homeStyles().pressed]}
        accessibilityRole="button"
        onPress={open}
      >
        <View style={styles().row}>
          <Amount label="Invested" value={orgValue} isDark={isDarkTheme} />
          <Amount label="Current" value={val} isDark={isDarkTheme} isAtEnd />
        </View>
        <View style={styles().row}>
          <Amount
            label="1 Day Gain"
            value={oneDayGain}
            percent={oneDayGainP}
            isDark={isDarkTheme}
          />
          <Amount
            label="Total P&L"
            value={unrealizedGain}
            percent={unrealizedGainP}
            isDark={isDarkTheme}
            isAtEnd
          />
        </View>
      </Pressable>
      <MoreLink label="View detailed portfolio" style={styles().more} onPress={open} />
    </View>
  );
});

export default DBPortfolioOverview;

/**
 * isAtEnd marks the right-hand amount of a row, which is aligned to the card's far edge.
 */
interface AmountProps {
  label: string;
  value?: number;
  /** Of a gain or loss only. */
  percent?: number;
  isDark: boolean;
  isAtEnd?: boolean;
}

/**
 * The end alignment is applied twice for a reason: atEnd moves the figures and the label to the
 * right as blocks, while lineAtEnd moves the pieces within the line, which matters once the
 * percentage wraps below the amount.
 */
function Amount({ label, value, percent, isDark, isAtEnd }: AmountProps) {
  // Worked out for amounts without a percentage too, but colour and icon are used only inside the
  // percentage branch. That branch is skipped for undefined and for 0, so a gain of 0 percent
  // shows the money alone. The !! there is needed: a bare 0 would be rendered as text outside a
  // Text, which React Native rejects.
  const { color, icon } = getPriceChangeObj(percent, true);
  return (
    <View style={[styles().value, isAtEnd && styles().atEnd]}>
      <View style={[styles().line, isAtEnd && styles().lineAtEnd]}>
        <Text style={styles().amount}>
          {formatNumberToCurrency(value, true, true, true, true, true)}
        </Text>
        {!!percent && (
          <View style={styles().change}>
            <Image source={icon} style={styles().arrow} />
            <Text style={[styles().percent, { color }]}>{roundNumber(percent, 2)}%</Text>
          </View>
        )}
      </View>
      <Text style={[styles().label, { color: isDark ? colors.textWhite : colors.blackTwo }]}>
        {label}
      </Text>
    </View>
  );
}

/**
 * Amounts may shrink and their line may wrap, so with long figures or large text the percentage
 * drops to a second line instead of pushing the neighbour out. Rows align at the bottom, which
 * keeps the two labels level when only one side has wrapped.
 */
const styles = themed(() =>
  StyleSheet.create({
    card: { marginHorizontal: wp(2.5) },
    box: { marginTop: hp(1.48), padding: wp(4.27), gap: hp(2) },
    row: {
      flexDirection: 'row',
      alignItems: 'flex-end',
      justifyContent: 'space-between',
      gap: wp(2),
    },
    value: { flexShrink: 1 },
    atEnd: { alignItems: 'flex-end' },
    line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
    lineAtEnd: { justifyContent: 'flex-end' },
    amount: { ...typographyStyles.medium[16], color: colors.blackTwo },
    change: { flexDirection: 'row', alignItems: 'center' },
    arrow: { width: wp(2.4), height: wp(2.4), marginLeft: wp(1.6), resizeMode: 'contain' },
    percent: { ...typographyStyles.medium[12], marginLeft: wp(0.8) },
    label: { ...typographyStyles.regular[12], marginTop: 2 },
    more: { alignSelf: 'flex-end', marginTop: hp(1.2) },
  }),
);
