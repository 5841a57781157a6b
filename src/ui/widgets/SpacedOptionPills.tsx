import { ScrollView, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { useSelectionInView } from './useSelectionInView';

export interface SpacedOptionPillsProps<Option extends string = string> {
  options: readonly Option[];
  selectedOption?: Option;
  onOptionSelection?: (option: Option) => void;
  containerStyle?: StyleProp<ViewStyle>;
}

const HIT_SLOP = { top: 15, bottom: 15 };

/** The views of a screen as separate boxes. */
export function SpacedOptionPills<Option extends string>(props: SpacedOptionPillsProps<Option>) {
  const { options, selectedOption, onOptionSelection, containerStyle } = props;
  const styles = themedStyles();
  const { strip, onPillLayout } = useSelectionInView(selectedOption);
  return (
    <View style={[styles.clip, containerStyle]}>
      <ScrollView
        ref={strip}
        horizontal
        centerContent
        contentContainerStyle={styles.strip}
        showsHorizontalScrollIndicator={false}
        accessibilityRole="tablist"
      >
        {options.map((option) => {
          const isSelected = option === selectedOption;
          return (
            <Tappable
              key={option}
              style={[styles.pill, isSelected && styles.selected]}
              hitSlop={HIT_SLOP}
              accessibilityRole="tab"
              accessibilityLabel={option}
              aria-selected={isSelected}
              onLayout={onPillLayout(option)}
              onPress={() => onOptionSelection?.(option)}
            >
              <Text style={[styles.label, isSelected && styles.selectedLabel]}>{option}</Text>
            </Tappable>
          );
        })}
      </ScrollView>
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    // The strip cuts off what its pills reach beyond it.
    clip: { overflow: 'hidden', marginVertical: -7 },
    strip: { paddingVertical: 7 },
    pill: {
      paddingHorizontal: wp(4.27),
      paddingVertical: 8,
      marginHorizontal: wp(1.34),
      borderWidth: 1,
      borderColor: 'transparent',
      borderRadius: 4,
      backgroundColor: newColors.GREYSCALE_10,
    },
    selected: { borderColor: newColors.ACCENT_BLUE },
    label: {
      ...typographyStyles.medium[11],
      color: newColors.GREYSCALE_80,
      textTransform: 'capitalize',
    },
    selectedLabel: { color: newColors.ACCENT_BLUE },
  }),
);
