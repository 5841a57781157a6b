import { Image, StyleSheet, Text, View } from 'react-native';
import { getPriceChangeObj } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import { icons, newColors, themed, typographyStyles } from '@/core/theme';
import { getChangeColor, placeInRange } from './range';

export interface RangeData {
  low?: number | null;
  high?: number | null;
  currentPrice?: number | null;
  /** Missing, null or empty: no change to show. */
  changePercent?: number | string | null;
  /** A colour word that overrides the colour of the change's sign. */
  color?: string | null;
  name?: string | null;
}

interface HighLowIndicatorChartProps {
  data?: RangeData | null;
  /** The alignment of the column that holds the widget: it lines up with the column's text. */
  itemPositionStyles?: 'left' | 'center' | 'right';
}

const DOT = 8;

const colorOf = (change: number, word?: string | null): string => {
  if (word) return getChangeColor(word);
  return change ? getPriceChangeObj(change).color : newColors.ACCENT_BLUE;
};

/** A price between its low and its high, small enough for a cell of a card. */
export default function HighLowIndicatorChart({
  data,
  itemPositionStyles,
}: HighLowIndicatorChartProps) {
  const { low, high, currentPrice, changePercent, color: word, name } = data ?? {};
  const read = toNumber(changePercent);
  const hasChange = !Number.isNaN(read);
  const change = read || 0;
  const color = colorOf(change, word);
  // A price of 0 is a price that nobody knows.
  const share = currentPrice ? placeInRange(low, high, currentPrice) : undefined;
  return (
    <View
      style={{
        marginLeft: itemPositionStyles === 'left' ? 0 : 8,
        marginRight: itemPositionStyles === 'right' ? 0 : 8,
      }}
    >
      <View style={styles().line}>
        <Text style={styles().caption}>L</Text>
        {hasChange ? (
          <View style={styles().change}>
            <Image
              source={change ? icons.upArrowSmall : icons.arrowYellow}
              style={[
                styles().arrow,
                !change && styles().flatArrow,
                change < 0 && styles().downwards,
                { tintColor: color },
              ]}
            />
            <Text style={[styles().value, { color }]}>{changePercent}%</Text>
          </View>
        ) : (
          <Text style={styles().caption}>-</Text>
        )}
        <Text style={styles().caption}>H</Text>
      </View>
      <View style={styles().bar}>
        {share !== undefined && (
          <View
            style={[
              styles().dot,
              // The dot stays on the bar: it hangs over neither end.
              { backgroundColor: color, left: `${share * 100}%`, marginLeft: -DOT * share },
            ]}
          />
        )}
      </View>
      <View style={[styles().line, styles().ends]}>
        <Text style={styles().value} numberOfLines={2}>
          {low || '-'}
        </Text>
        <Text style={[styles().value, styles().high]} numberOfLines={2}>
          {high || '-'}
        </Text>
      </View>
      {!!name && <Text style={styles().name}>{name}</Text>}
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    line: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
    // Large text takes two lines.
    ends: { flexWrap: 'wrap', columnGap: 4 },
    high: { marginLeft: 'auto' },
    caption: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    change: { flexDirection: 'row', alignItems: 'center' },
    arrow: { width: 12, height: 12, marginRight: 1, resizeMode: 'contain' },
    flatArrow: { width: 16 },
    downwards: { transform: [{ rotate: '180deg' }] },
    bar: {
      height: 4,
      borderRadius: 2,
      backgroundColor: newColors.ACCENT_BLUE_20,
      marginTop: 6,
      marginBottom: 3,
    },
    dot: { position: 'absolute', top: -2, width: DOT, height: DOT, borderRadius: DOT / 2 },
    value: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_100 },
    name: {
      ...typographyStyles.regular[10],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
      marginTop: 4,
    },
  }),
);
