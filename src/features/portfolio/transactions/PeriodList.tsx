import { Pressable, StyleSheet, Text, View } from 'react-native';
import { colors, themed, typographyStyles, wp } from '@/core/theme';
import type { FinancialPeriod } from './periods';

interface PeriodListProps {
  periods: readonly FinancialPeriod[];
  selected: FinancialPeriod;
  onChoose: (period: FinancialPeriod) => void;
}

export function PeriodList({ periods, selected, onChoose }: PeriodListProps) {
  return periods.map((period) => {
    const isSelected = period.range === selected.range;
    return (
      <Pressable
        key={period.range}
        accessibilityRole="radio"
        accessibilityLabel={period.range}
        aria-checked={isSelected}
        style={({ pressed }) => [styles().row, pressed && styles().pressed]}
        onPress={() => onChoose(period)}
      >
        <View style={[styles().mark, isSelected && styles().selectedMark]}>
          {isSelected && <View style={styles().dot} />}
        </View>
        <Text style={[styles().label, isSelected && styles().selectedLabel]}>{period.range}</Text>
      </Pressable>
    );
  });
}

const styles = themed(() =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', minHeight: 44, gap: wp(3.2) },
    pressed: { opacity: 0.5 },
    mark: {
      width: 18,
      height: 18,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 9,
      borderWidth: 1,
      borderColor: colors.black,
    },
    selectedMark: { borderColor: colors.primary_color },
    dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: colors.primary_color },
    label: { ...typographyStyles.regular[14], color: colors.black },
    selectedLabel: { ...typographyStyles.medium[14], color: colors.primary_color },
  }),
);
