/*
 * Shows how indicators divide into bullish and bearish, then their single values in two columns
 * and the server's sentence. It serves two kinds of data: moving averages, where a switch chooses
 * between SMA and EMA, and oscillators, where the switch is hidden. The chosen kind is the only
 * state that decides what is drawn; verdict and readings are worked out from it on each render.
 * When oscillator fields are present they win, whatever the kind.
 */
import { memo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { APIDataFormatter } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { MomentumInfoBSheet, ToggleSwitch } from '@/ui/widgets';
import { wordColors } from '../colorWords';
import { Card, InfoButton } from '../Section';
import type { IndicatorReading, StockTechnicalData } from '../stockMappers';
import { AnalysisBlock } from './AnalysisBlock';
import { BullishBearishChart } from './BullishBearishChart';
import { InsightTextCard } from './InsightTextCard';

/**
 * These words are also the start of the server's field names, as in sma_insight or ema_parameters,
 * so they can't be renamed alone.
 */
type AverageKind = 'sma' | 'ema';

/**
 * Joins the fields of both sources in one type; which of them are filled decides the path taken
 * below.
 */
type SmaEmaData = StockTechnicalData['movingAverages'] & StockTechnicalData['oscillatorData'];

interface SmaEmaProps {
  /** The moving averages, or the oscillators. */
  data: SmaEmaData;
  title: string;
  /** For the oscillators, which are of one kind. */
  hideSwitch?: boolean;
}

const kinds: { name: string; value: AverageKind }[] = [
  { name: 'SMA', value: 'sma' },
  { name: 'EMA', value: 'ema' },
];

/** What the server says of the chosen kind. The oscillators come without a total. */
function getVerdict({ ma_signal, oscillator_signal }: SmaEmaData, kind: AverageKind) {
  // Checked first, so the kind has no effect on oscillators.
  if (oscillator_signal) {
    const { insight, color } = oscillator_signal;
    // A count that is missing or unreadable becomes 0, which keeps the sum a number: 7 and "4"
    // give a total of 11. If both are 0 the total is 0 and no bar is drawn.
    const bullish = Number(oscillator_signal.bullish) || 0;
    const bearish = Number(oscillator_signal.bearish) || 0;
    return { insight, color, bullish, bearish, total: bullish + bearish };
  }
  // Passed on unconverted, so any of these may be undefined when the server sent no verdict for
  // the kind.
  return {
    insight: ma_signal?.[`${kind}_insight`],
    color: ma_signal?.[`${kind}_insight_color`],
    bullish: ma_signal?.[`${kind}_bullish`],
    bearish: ma_signal?.[`${kind}_bearish`],
    total: ma_signal?.[`${kind}_total`],
  };
}

function getReadings(data: SmaEmaData, kind: AverageKind): IndicatorReading[] {
  // Only null or undefined falls through to the next source; an empty oscillator list stays and
  // gives no rows.
  return data.oscillator_parameter ?? data[`${kind}_parameters`] ?? [];
}

/** How many indicators speak for the stock and how many against it, and each one's value. */
export const SmaEma = memo(({ data, title, hideSwitch = false }: SmaEmaProps) => {
  const styles = themedStyles();
  const info = useRef<MomentumInfoBSheet>(null);
  // Stays at 'sma' when the switch is hidden, as nothing else sets it.
  const [kind, setKind] = useState<AverageKind>('sma');
  const { insight, color, bullish, bearish, total } = getVerdict(data, kind);
  // A total that reads as NaN fails the comparison. The loose null checks also catch undefined but
  // let a count of 0 through, since a side without indicators is a valid result.
  const hasCounts = toNumber(total) > 0 && bullish != null && bearish != null;
  // Serves as the line under the bar, the label of the info button and the title of the sheet, so
  // all three change with the switch.
  const caption = `Bullish v/s Bearish ${kind.toUpperCase()}s`;
  const readings = getReadings(data, kind);
  // Rounded up so that the left column takes the odd one. Seven readings give 4: the rows pair 0
  // with 4, 1 with 5 and 2 with 6, and 3 stands alone because index 7 is undefined. The list
  // therefore reads down the columns, not across.
  const half = Math.ceil(readings.length / 2);
  return (
    <AnalysisBlock title={title}>
      <Card style={styles.card}>
        {hasCounts && <BullishBearishChart total={total} bullish={bullish} bearish={bearish} />}
        {hasCounts && !hideSwitch && (
          <View style={styles.captionRow}>
            <Text style={styles.caption}>{caption}</Text>
            <InfoButton label={caption} onPress={() => info.current?.RBSheet.open()} />
          </View>
        )}
        {!hideSwitch && (
          <ToggleSwitch
            data={kinds}
            active={kind}
            activeColor={newColors.ACCENT_BLUE}
            onSwitchPress={({ value }) => setKind(value)}
            containerStyles={styles.switch}
          />
        )}
        {readings.slice(0, half).map((reading, row) => (
          <View key={row} style={styles.row}>
            <Reading reading={reading} />
            <Reading reading={readings[half + row]} />
          </View>
        ))}
        {Boolean(insight) && (
          <InsightTextCard
            text={String(insight)}
            color={color as string | undefined}
            style={styles.insight}
          />
        )}
      </Card>
      {!hideSwitch && (
        <MomentumInfoBSheet
          ref={info}
          infoList={[
            {
              title: caption,
              description:
                'if the current price is above a moving average, it is considered bullish',
            },
          ]}
        />
      )}
    </AnalysisBlock>
  );
});

/** An uneven list leaves the last place empty. */
function Reading({ reading }: { reading: IndicatorReading | undefined }) {
  const styles = themedStyles();
  // The empty view still takes its half of the row; without it the lone reading would stretch over
  // the full width.
  if (!reading) return <View style={styles.place} />;
  const { name, value, color } = reading;
  return (
    <View style={[styles.place, styles.reading]}>
      <Text style={styles.name}>{APIDataFormatter('period', name)}</Text>
      <Text style={[styles.value, { color: wordColors('insight', color).text }]}>
        {APIDataFormatter('EMA', value)}
      </Text>
    </View>
  );
}

/**
 * The bottom line belongs to the reading and not to the place, so an empty place shows no line.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    card: { padding: wp(4.27) },
    captionRow: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: hp(1.48),
    },
    caption: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, flexShrink: 1 },
    switch: { marginHorizontal: '10%', marginVertical: hp(1.48) },
    row: { flexDirection: 'row', columnGap: wp(8) },
    place: { flex: 1 },
    reading: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      columnGap: wp(1.07),
      paddingVertical: hp(1.23),
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_10,
    },
    name: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    value: typographyStyles.medium[12],
    insight: { marginTop: hp(1.97) },
  }),
);
