/*
 * Lays out four totals of the holdings in two lines of two, with a bar of gainers and losers
 * beneath them. No sums are made here: the figures come ready in `totals`, and `writeTotal` and
 * `writeShare` turn them into text while `Total` renders. The second total of each line is marked
 * `isAtEnd`, which moves it to the right edge.
 */
import { StyleSheet, View } from 'react-native';
import { hp, themed, typographyStyles } from '@/core/theme';
import { ColoredBar } from '@/ui/display';
import { useStoreValue } from '@/ui/widgets';
import { writeShare, writeTotal } from '../amounts';
import { CardDetailText, GradientCardForDetail } from '../widgets';
import type { HoldingsTotals } from './holdingsData';

interface TotalProps {
  label: string;
  amount?: number;
  /** Of a gain or loss. */
  percent?: number;
  isAtEnd?: boolean;
}

function Total({ label, amount, percent, isAtEnd }: TotalProps) {
  // Without `isAtEnd` the entry is falsy, and React Native skips such entries in a style array,
  // nested ones too.
  const text = [isAtEnd && styles().textAtEnd];
  // An empty share turns the two-part text off; the upper two totals pass no percent.
  const share = writeShare(percent);
  return (
    <View style={[styles().total, isAtEnd && styles().atEnd]}>
      <CardDetailText Name={label} CardText={[styles().label, text]} />
      <CardDetailText
        Name={writeTotal(amount)}
        biPartValues={share !== ''}
        secondName={share}
        CardText={text}
      />
    </View>
  );
}

/** What the listed holdings are worth, what they cost and what they earn. */
export function HoldingsTotalsCard({ totals }: { totals: HoldingsTotals }) {
  // Nothing reads the result: the hook ties the card to the price format, so that a change writes
  // the amounts anew.
  useStoreValue(({ portfolio }) => portfolio.priceFormat);
  return (
    <GradientCardForDetail
      child={
        <>
          <View style={styles().line}>
            <Total label="Current Value" amount={totals.totalCurrentValue} />
            <Total label="Total Investment" amount={totals.totalInvestedAmt} isAtEnd />
          </View>
          <View style={styles().line}>
            <Total
              label="Unrealized P&L"
              amount={totals.totalUnrealizedGain}
              percent={totals.totalUnrealizedGainP}
            />
            <Total
              label="Day P&L"
              amount={totals.totalDayGain}
              percent={totals.totalDayGainP}
              isAtEnd
            />
          </View>
          <ColoredBar Gainers={totals.gainers} Losers={totals.losers} />
        </>
      }
    />
  );
}

const styles = themed(() =>
  StyleSheet.create({
    // Where larger text leaves no room for two totals, one stands below the other.
    line: { flexDirection: 'row', flexWrap: 'wrap', rowGap: hp(1), marginBottom: hp(1.97) },
    total: { flexShrink: 1 },
    atEnd: { marginLeft: 'auto', alignItems: 'flex-end' },
    textAtEnd: { textAlign: 'right' },
    label: { ...typographyStyles.regular[12], opacity: 0.55 },
  }),
);
