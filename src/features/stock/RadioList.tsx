/*
 * Draws options of any kind as a list of radio buttons. It holds no choice itself: the caller says
 * through `isSelected` which option is marked, and has to change that answer after `onPress` for
 * the mark to move.
 */
import { StyleSheet, Text, View } from 'react-native';
import { colors, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { SVFlatList } from '@/ui/widgets';

interface RadioListProps<Option> {
  data: readonly Option[];
  /** The text of an option that is none itself. */
  getLabel?: (option: Option) => string;
  isSelected: (option: Option) => boolean;
  /** Also called for the option that is selected already. */
  onPress: (option: Option) => void;
}

/** One of several, for a sheet. */
export function RadioList<Option>(props: RadioListProps<Option>) {
  // `String` suits options that are texts or numbers: 5 becomes "5". An object needs its own
  // `getLabel`, or it would read "[object Object]".
  const { data, getLabel = String, isSelected, onPress } = props;
  const styles = themedStyles();
  // `data` stays the same when the choice changes, so `isSelected` itself tells the list to draw
  // its rows again. It should be a new function after each change; one that keeps its identity may
  // leave the old mark standing.
  return (
    <SVFlatList
      data={data}
      extraData={isSelected}
      showsVerticalScrollIndicator={false}
      accessibilityRole="radiogroup"
      renderItem={({ item }) => {
        const checked = isSelected(item);
        const label = getLabel(item);
        return (
          <Tappable
            style={styles.row}
            accessibilityRole="radio"
            accessibilityLabel={label}
            aria-checked={checked}
            onPress={() => onPress(item)}
          >
            <View style={[styles.box, checked && styles.checkedBox]}>
              {checked && <View style={styles.dot} />}
            </View>
            <Text style={styles.label}>{label}</Text>
          </Tappable>
        );
      }}
    />
  );
}

/**
 * The dot is half as wide as its box, and its radius half its own width, which makes it round.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      paddingHorizontal: wp(4.27),
    },
    box: {
      width: wp(4.8),
      height: wp(4.8),
      borderWidth: 1,
      borderRadius: 4,
      borderColor: newColors.GREYSCALE_70,
      alignItems: 'center',
      justifyContent: 'center',
      marginRight: wp(3.2),
    },
    checkedBox: { borderColor: colors.primary_color },
    dot: {
      width: wp(2.4),
      height: wp(2.4),
      borderRadius: wp(1.2),
      backgroundColor: colors.primary_color,
    },
    label: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, flexShrink: 1 },
  }),
);
