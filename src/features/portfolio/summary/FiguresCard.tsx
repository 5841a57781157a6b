/*
 * Draws the card with the main figures of a group of holdings: two bands of amounts, the line of
 * gainers and losers, and the actions at the foot. Each amount is written by `writeFigure`, which
 * puts a dash after the currency symbol when the number comes to zero. A gain also carries its
 * percentage, with the sign and colour from `writeChange`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { countryCurrencyConfig } from '@/core/country';
import { formatNumberToCurrency, roundNumber } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { CARD_WIDTH, GainerLoserLine } from './AnalysisCard';
import type { PortfolioSummaryFigures } from './analyser';
import { CardActions, type CardActionsProps } from './CardActions';

/** In the price format that the user chose. */
export const writeFigure = (value: unknown): string =>
  toNumber(value)
    ? String(formatNumberToCurrency(value, true, true, false, true))
    : `${countryCurrencyConfig.symbol} -`;

/**
 * A rise gets its plus sign here, while a fall brings its own minus: a rounded 2.5 becomes `+2.5%`
 * in green and -2.5 becomes `-2.5%` in red.
 */
export function writeChange(value: unknown): { text: string; color: string } {
  const percent = value ? roundNumber(value) : '';
  // The sign is judged after rounding, so that the colour agrees with the digits on screen. Text
  // that is no number has no sign to judge and is shown as it is in a neutral colour.
  const number = Number(percent);
  if (Number.isNaN(number)) return { text: `${percent}%`, color: newColors.GREYSCALE_100 };
  return number > 0
    ? { text: `+${percent}%`, color: newColors.ACCENT_GREEN }
    : { text: `${percent}%`, color: newColors.ACCENT_RED };
}

interface FigureProps {
  label: string;
  value: unknown;
  /** In percent, for a gain or loss. */
  change?: unknown;
  /**
   * Adds the change in brackets and moves the figure to the end of its band. Without it a `change`
   * is not shown.
   */
  isGain?: boolean;
}

function Figure({ label, value, change, isGain }: FigureProps) {
  // This runs for plain figures too, but their result is not drawn, so they can leave `change`
  // out.
  const { text, color } = writeChange(change);
  return (
    <View style={[styles().figure, isGain && styles().atEnd]}>
      <Text style={styles().value}>
        {writeFigure(value)}
        {isGain && <Text style={[styles().change, { color }]}>{` (${text})`}</Text>}
      </Text>
      <Text style={styles().label}>{label}</Text>
    </View>
  );
}

/** What holdings are worth, what they cost and what they earn. */
export const FiguresCard = ({
  figures,
  ...actions
}: { figures: PortfolioSummaryFigures } & CardActionsProps) => (
  <View style={styles().card}>
    <View style={[styles().band, styles().firstBand]}>
      <Figure label="Current Value" value={figures.currentValue} />
      <Figure
        label="Unrealized Gain"
        value={figures.unrealizedGainValue}
        change={figures.unrealizedGainPercent}
        isGain
      />
    </View>
    <View style={styles().band}>
      <Figure label="Total Investment" value={figures.totalInvestment} />
      <Figure
        label="Day P&L"
        value={figures.dayChangeValue}
        change={figures.dayChangePercent}
        isGain
      />
    </View>
    <GainerLoserLine gainers={figures.gainers} losers={figures.losers} />
    <View style={styles().rest} />
    <CardActions {...actions} />
  </View>
);

/**
 * With `marginLeft: 'auto'` a gain stays at the end even when long amounts make the band wrap and
 * it lands on a line of its own. `card` grows to the height of its neighbour, and `rest` takes up
 * the space that this leaves.
 */
const styles = themed(() =>
  StyleSheet.create({
    card: {
      width: CARD_WIDTH,
      flexGrow: 1,
      borderRadius: wp(2.13),
      overflow: 'hidden',
      backgroundColor: newColors.GREYSCALE_0,
    },
    band: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      gap: wp(3.2),
      padding: wp(4.27),
    },
    firstBand: { backgroundColor: newColors.ACCENT_BLUE_02 },
    figure: { flexShrink: 1 },
    atEnd: { marginLeft: 'auto', alignItems: 'flex-end' },
    value: { ...typographyStyles.medium[18], color: newColors.GREYSCALE_100 },
    change: typographyStyles.medium[14],
    label: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: wp(1.07) },
    // Beside a higher card the actions stay at the foot.
    rest: { flexGrow: 1 },
  }),
);
