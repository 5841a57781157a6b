/*
 * Draws one named reading in one of two forms: a large stacked one for the main entry, or a list
 * row with the value at the right. Both forms share the same computed value, colour, short text
 * and touch settings, so they can't disagree on what is shown or when a press counts.
 */
import { memo } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { capitalizeWords, roundNumber } from '@/core/format';
import { isSmallPrice, toNumber } from '@/core/format/numbers';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { wordColors } from '../colorWords';
import type { MomentumItemData } from '../stockMappers';

export interface MomentumItemProps {
  data: MomentumItemData;
  /** Called for an entry that has an explanation. */
  onSelect?: (data: MomentumItemData) => void;
  /** The form of the one entry that stands for all others. */
  mainItem?: boolean;
}

/** One measured value with what it means for the stock. */
export const MomentumItem = memo(({ data, onSelect, mainItem = false }: MomentumItemProps) => {
  const { name = '', value, color, st, lt } = data;
  const styles = themedStyles();
  // Both texts are needed before the entry acts as a button; with only one of them it is plain
  // text.
  const isExplained = Boolean(st && lt);
  const valueColor = { color: wordColors('value', color).text };
  const digits = isSmallPrice(value) ? 2 : 1;
  // Tested before rounding, so a value that isn't numeric shows a dash. Small prices keep two
  // decimals because one would hide too much of them.
  const shown = Number.isNaN(toNumber(value)) ? ' - ' : roundNumber(value, digits);
  // An lt of exactly '' hides the short text, while a missing lt still lets it show, though the
  // entry can't be pressed then.
  const insight = lt !== '' && Boolean(st) && (
    <Text style={mainItem ? [styles.mainInsight, valueColor] : styles.insight}>{st}</Text>
  );
  // Spread into the Tappable of either form. A screen reader hears name, value and short text
  // together, such as "RSI: 55.2. Neutral".
  const touch = {
    accessibilityRole: isExplained ? ('button' as const) : undefined,
    accessibilityLabel: isExplained ? `${name}: ${shown}. ${st}` : undefined,
    disabled: !isExplained,
    onPress: () => onSelect?.(data),
  };

  if (mainItem) {
    return (
      <Tappable {...touch}>
        <Text style={styles.mainName}>{capitalizeWords(name)}</Text>
        <Text style={[styles.mainValue, valueColor]}>{shown}</Text>
        {insight}
      </Tappable>
    );
  }
  // The value stands outside the Tappable, so in this form only the name and the short text react
  // to a press.
  return (
    <View style={styles.row}>
      <Tappable style={styles.touch} {...touch}>
        <View style={styles.nameLine}>
          <Text style={styles.name}>{name}</Text>
          {isExplained && <Image source={icons.infoSingle} style={styles.info} />}
        </View>
        {insight}
      </Tappable>
      <Text style={[styles.value, valueColor]}>{shown}</Text>
    </View>
  );
});

const themedStyles = themed(() =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', paddingVertical: hp(1.48) },
    touch: { flex: 1, marginRight: wp(3.2) },
    nameLine: { flexDirection: 'row', alignItems: 'center' },
    name: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100, flexShrink: 1 },
    info: { width: wp(4.27), height: wp(4.27), marginLeft: wp(1.6), resizeMode: 'contain' },
    insight: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: 2 },
    value: typographyStyles.semiBold[16],
    mainName: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100 },
    mainValue: typographyStyles.semiBold[24],
    mainInsight: typographyStyles.medium[11],
  }),
);
