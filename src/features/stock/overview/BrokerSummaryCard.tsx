import { StyleSheet, Text, View } from 'react-native';
import { APIDataFormatter } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Section } from '../Section';
import type { BrokerSummaryData } from '../stockMappers';

export interface BrokerSummaryCardProps {
  brokerSummaryData?: BrokerSummaryData | null;
  /** Without it the card does not lead on. */
  openReports?: () => void;
}

/** What brokers advise and at which price, in sum. */
export function BrokerSummaryCard({ brokerSummaryData, openReports }: BrokerSummaryCardProps) {
  const styles = themedStyles();
  if (!brokerSummaryData?.broker_last_update) return null;
  const { broker_avg_target, broker_average_upside } = brokerSummaryData;
  const upside = toNumber(broker_average_upside);
  const { broker_buy_1Y, broker_sell_1Y, broker_hold_1Y } = brokerSummaryData;
  return (
    <Section title="Analyst" footLabel="View All " onFootPress={openReports}>
      <View style={styles.body}>
        <View style={styles.target}>
          <Text style={styles.price}>
            {APIDataFormatter('broker_avg_target', broker_avg_target)}
          </Text>
          <Text style={styles.label}>Avg Broker Target</Text>
          {!Number.isNaN(upside) && (
            <Text
              style={[
                styles.upside,
                { color: upside > 0 ? newColors.ACCENT_GREEN : newColors.ACCENT_RED },
              ]}
            >
              {`${upside}% ${upside > 0 ? 'upside' : 'downside'}`}
            </Text>
          )}
        </View>
        <View style={styles.counts}>
          <BrokerAnalysisInfoList info={['buy', broker_buy_1Y || 0]} />
          <BrokerAnalysisInfoList info={['sell', broker_sell_1Y || 0]} />
          <BrokerAnalysisInfoList info={['hold', broker_hold_1Y || 0]} />
        </View>
      </View>
    </Section>
  );
}

/** How many reports give one advice. */
export function BrokerAnalysisInfoList({
  info: [label, count] = ['', ''],
}: {
  info?: readonly [label: string, count: number | string];
}) {
  const styles = themedStyles();
  const color =
    { buy: newColors.ACCENT_GREEN, sell: newColors.ACCENT_RED }[label] ?? newColors.ACCENT_BLUE;
  return (
    <View style={styles.count}>
      <View style={[styles.dot, { backgroundColor: color }]} />
      <Text style={styles.advice}>{label.charAt(0).toUpperCase() + label.slice(1)}</Text>
      <Text style={styles.number}>{count}</Text>
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    body: { flexDirection: 'row', alignItems: 'center', padding: wp(4.27) },
    target: { flex: 1 },
    price: { ...typographyStyles.semiBold[22], color: newColors.GREYSCALE_100 },
    label: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    upside: { ...typographyStyles.medium[12], marginTop: hp(0.74) },
    counts: { flex: 1, paddingLeft: wp(4.27) },
    count: { flexDirection: 'row', alignItems: 'center', paddingVertical: hp(0.62) },
    dot: { width: wp(2.13), height: wp(2.13), borderRadius: wp(1.07), marginRight: wp(2.13) },
    advice: { ...typographyStyles.regular[13], color: newColors.GREYSCALE_100, flex: 1 },
    number: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
  }),
);
