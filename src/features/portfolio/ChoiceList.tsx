import { Pressable, StyleSheet, Text } from 'react-native';
import { store } from '@/core/store';
import { colors, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, PortfolioEntry } from '@/core/types';

/**
 * The present choice once the user's portfolios have changed: a renamed one goes by its new name, and
 * `all` take the place of a deleted one. Before they have come nothing can be said.
 */
export function chosenAmong<Choice extends readonly [key: Id, label: string, ...more: unknown[]]>(
  portfolios: readonly PortfolioEntry[],
  chosen: Choice,
  all: Choice,
): Choice | PortfolioEntry {
  if (!store.getState().portfolio.isKnown) return chosen;
  const now = portfolios.find(([id]) => id === chosen[0]);
  return now?.[1] === chosen[1] ? chosen : (now ?? all);
}

interface ChoiceListProps<Row> {
  rows: readonly Row[];
  labelOf: (row: Row) => string;
  /** Without a mark for the present choice every row looks like one. */
  isChosen?: (row: Row) => boolean;
  /** The last row of its kind has a line under it. */
  endsGroup?: (row: Row) => boolean;
  onChoose: (row: Row) => void;
}

/** What a list of holdings or sales may be limited to. */
export function ChoiceList<Row>(props: ChoiceListProps<Row>) {
  const { rows, labelOf, isChosen, endsGroup, onChoose } = props;
  return rows.map((row, at) => {
    const label = labelOf(row);
    const isMarked = isChosen?.(row);
    return (
      <Pressable
        key={at}
        accessibilityRole="button"
        accessibilityLabel={label}
        aria-selected={isMarked}
        style={({ pressed }) => [
          styles().row,
          endsGroup?.(row) && styles().groupEnd,
          pressed && styles().pressed,
        ]}
        onPress={() => onChoose(row)}
      >
        <Text style={[styles().label, isMarked !== false && styles().marked]}>{label}</Text>
      </Pressable>
    );
  });
}

const styles = themed(() =>
  StyleSheet.create({
    row: { minHeight: 48, justifyContent: 'center', paddingVertical: wp(2.67) },
    groupEnd: { borderBottomWidth: 1, borderBottomColor: newColors.GREYSCALE_50_15 },
    pressed: { opacity: 0.5 },
    label: { ...typographyStyles.medium[15], color: colors.black },
    marked: { color: colors.primary_color },
  }),
);
