/*
 * Shows two counts as captions over a bar whose green and red parts share the width in proportion
 * to them. ColoredBar picks the form of the bar from the counts and passes its own props on to
 * ColoredCompTag, which writes the captions and can also be used alone.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { colors, RFPercentage, themed, wp } from '@/core/theme';

interface GainersAndLosers {
  Gainers?: number;
  Losers?: number;
  BarTextStyle?: StyleProp<TextStyle>;
}

/**
 * The plural starts above one: 1 gives "1 Gainer" and 2 gives "2 Gainers". A missing count leaves
 * the number out.
 */
const counted = (count: number | undefined, word: string): string =>
  `${count ?? ''} ${word}${(count ?? 0) > 1 ? 's' : ''}`;

export function ColoredCompTag({ Gainers, Losers, BarTextStyle }: GainersAndLosers) {
  return (
    <View style={styles().row}>
      <View style={styles().half}>
        <Text style={[styles().caption, styles().gainers, BarTextStyle]}>
          {counted(Gainers, 'Gainer')}
        </Text>
      </View>
      <View style={[styles().half, styles().right]}>
        <Text style={[styles().caption, BarTextStyle]}>{counted(Losers, 'Loser')}</Text>
      </View>
    </View>
  );
}

/** How many gained and how many lost, as one bar of green and red. */
export function ColoredBar(props: GainersAndLosers) {
  const { Gainers, Losers } = props;
  const caption = <ColoredCompTag {...props} />;
  // Both counts are above zero here, so they can serve as flex weights: 30 and 10 give green three
  // quarters of the width and red one quarter.
  if (Gainers && Losers) {
    return (
      <View>
        {caption}
        <View style={[styles().row, styles().bar]}>
          <Text style={[styles().green, styles().leftEnd, { flex: Gainers }]}>Gainers</Text>
          <Text style={[styles().red, styles().rightEnd, { flex: Losers }]}>Losers</Text>
        </View>
      </View>
    );
  }
  // The strict test lets a missing count fall through. Two zeros end here too, as a full green
  // bar.
  if (Losers === 0) {
    return (
      <View>
        {caption}
        <Text style={[styles().green, styles().leftEnd, styles().rightEnd]}>
          {Gainers ?? ''} Gainers
        </Text>
      </View>
    );
  }
  if (Gainers === 0) {
    return (
      <View>
        {caption}
        <Text style={[styles().red, styles().leftEnd, styles().rightEnd]}>
          {Losers ?? ''} Losers
        </Text>
      </View>
    );
  }
  // Reached when a count is missing and the other is not zero: no proportion can be drawn, so the
  // captions go as well.
  return null;
}

const styles = themed(() => {
  // The text gives the bar its height and hides in its colour.
  const part = { fontSize: RFPercentage(0.5), overflow: 'hidden' } as const;
  return StyleSheet.create({
    row: { flexDirection: 'row' },
    half: { flex: 1 },
    right: { alignItems: 'flex-end' },
    caption: { fontSize: RFPercentage(2.2), color: colors.textWhite },
    gainers: { marginBottom: wp(1) },
    bar: { marginTop: wp(1) },
    green: { ...part, color: colors.green, backgroundColor: colors.green },
    red: { ...part, color: colors.red, backgroundColor: colors.red },
    leftEnd: { borderTopLeftRadius: 5, borderBottomLeftRadius: 5 },
    rightEnd: { borderTopRightRadius: 5, borderBottomRightRadius: 5 },
  });
});
