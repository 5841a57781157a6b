import { StyleSheet, View } from 'react-native';
import { themed, wp } from '@/core/theme';
import { useStoreValue } from '@/ui/widgets';
import { writeAmount, writeShare } from '../amounts';
import { CardDetailText, GradientCardForDetail } from '../widgets';
import type { SalesTotals } from './salesData';

/** What the listed sales have brought. */
export function SalesTotalsCard({ totals }: { totals: SalesTotals }) {
  useStoreValue(({ portfolio }) => portfolio.priceFormat);
  const { totalTraded, netProfitAbs, netProfitPercent } = totals;
  const lines = [
    ['Total Traded', writeAmount(totalTraded)],
    ['Net Profit', `${writeAmount(netProfitAbs)}${writeShare(netProfitPercent)}`],
  ];
  return (
    <GradientCardForDetail
      child={lines.map(([label, value]) => (
        <View key={label} style={styles().line}>
          <CardDetailText Name={label} />
          <CardDetailText Name={value} CardTextView={styles().atEnd} CardText={styles().value} />
        </View>
      ))}
    />
  );
}

const styles = themed(() =>
  StyleSheet.create({
    // A value that has no room beside its label stands below it.
    line: { flexDirection: 'row', flexWrap: 'wrap', columnGap: wp(4), marginVertical: 4 },
    value: { textAlign: 'right' },
    atEnd: { marginLeft: 'auto' },
  }),
);
