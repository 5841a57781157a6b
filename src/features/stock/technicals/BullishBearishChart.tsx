import { StyleSheet, Text, View } from 'react-native';
import { toNumber } from '@/core/format/numbers';
import { fontsize, hp, newColors, themed, typographyStyles } from '@/core/theme';
import { fontScale } from '@/platform/screen';

interface BullishBearishChartProps {
  /** All three are numbers, or texts that read as such; else there is no bar. */
  total: unknown;
  bullish: unknown;
  bearish: unknown;
}

/** Above this percentage a side's word stands in its middle. */
const WIDE = 25;

/** A bar split between the indicators that speak for a stock and those against it. */
export function BullishBearishChart(props: BullishBearishChartProps) {
  const [total, bullish, bearish] = [props.total, props.bullish, props.bearish].map(toNumber);
  if (!(total > 0) || Number.isNaN(bullish + bearish)) return null;
  const styles = themedStyles();
  const isAlone = bullish === 0 || bearish === 0;

  const drawSide = (word: string, count: number, color: string, place: 'left' | 'right') => {
    const end =
      (count / total) * 100 > WIDE ? 'center' : place === 'left' ? 'flex-start' : 'flex-end';
    return (
      <View style={[styles.side, { flexGrow: count, alignItems: end }]}>
        <Text style={[styles.word, { color, textAlign: end === 'center' ? end : place }]}>
          {word}
        </Text>
        <View
          style={[
            styles.box,
            { backgroundColor: color },
            (isAlone || place === 'left') && styles.leftEnd,
            (isAlone || place === 'right') && styles.rightEnd,
          ]}
        >
          <Text style={styles.count}>{`${count}/${total}`}</Text>
        </View>
      </View>
    );
  };
  return (
    <View style={styles.bar}>
      {bullish > 0 && drawSide('BULLISH', bullish, newColors.ACCENT_GREEN, 'left')}
      {bearish > 0 && drawSide('BEARISH', bearish, newColors.ACCENT_RED, 'right')}
      <View style={{ flexGrow: Math.max(0, total - bullish - bearish) }} />
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    bar: { flexDirection: 'row' },
    // Wide enough for its figures however few indicators a side has.
    side: { flexBasis: 0, minWidth: fontsize[12] * fontScale() * 3.2 },
    word: {
      ...typographyStyles.medium[10],
      width: fontsize[10] * fontScale() * 6,
      marginBottom: 4,
    },
    box: {
      alignSelf: 'stretch',
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: hp(5),
    },
    leftEnd: { borderTopLeftRadius: 3, borderBottomLeftRadius: 3 },
    rightEnd: { borderTopRightRadius: 3, borderBottomRightRadius: 3 },
    count: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_20 },
  }),
);
