/*
 * Draws a titled field, a count line and one pill per chosen entry, and keeps no state of its own.
 * What is chosen comes in through the props; a tap on the field only calls back, and a tap on a
 * pill hands its entry to `onSelect`. The owner has to change `selectedOptions` and render again
 * before a pill goes or the count moves. The calendar variant has an underlined field in place of
 * the card and takes no notice of `disabled`.
 */
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { StockGroupSelection } from '../types';

/** A chosen universe or parameter list. */
export interface ChosenEntry {
  name: string;
  /**
   * Tells entries of one name apart: it is the React key of the pill, and `name` stands in only
   * where it is missing. Two entries that share it would clash as siblings.
   */
  value?: string;
}

export interface StockGroupDropdownProps {
  title: string;
  placeholderText: string;
  /** The line under the field: for nothing chosen, and for a number of entries. */
  labels: readonly [{ text: () => string }, { text: (chosen: { len: number }) => string }];
  /**
   * Only the values are drawn, in the order of the record; its keys are not passed on. Left out,
   * it counts as nothing chosen.
   */
  selectedOptions?: Record<string, ChosenEntry>;
  onClickDropdown: () => void;
  /** Taps on a pill remove its entry. */
  onSelect?: (selection: StockGroupSelection) => void;
  /**
   * Goes out as `key` with each removed entry, so that one `onSelect` can serve several dropdowns.
   */
  selectedDropdownType?: string;
  disabled?: boolean;
  /** Smaller, as the events calendar has it. */
  isCalendarStockDropdown?: boolean;
}

/** A field that opens a picker, with what was chosen there as pills under it. */
export function StockGroupDropdown(props: StockGroupDropdownProps) {
  const { title, placeholderText, labels, selectedOptions = {}, onSelect } = props;
  const { isCalendarStockDropdown: isSmall } = props;
  // With `disabled` set, a normal field is closed to taps, while a small one still opens. The
  // pills don't look at this flag and can be tapped either way.
  const isDisabled = Boolean(props.disabled) && !isSmall;
  const chosen = Object.values(selectedOptions);
  // Picks the line under the field: 0 entries take `labels[0].text()`, 2 entries take
  // `labels[1].text({ len: 2 })`.
  const len = chosen.length;
  return (
    <View>
      <Text style={isSmall ? styles().smallTitle : styles().title}>{title}</Text>
      <Pressable
        style={({ pressed }) => [
          styles().field,
          isSmall ? styles().smallField : styles().card,
          pressed && styles().pressed,
        ]}
        disabled={isDisabled}
        accessibilityRole="button"
        accessibilityLabel={placeholderText}
        aria-disabled={isDisabled}
        onPress={props.onClickDropdown}
      >
        <Text style={[styles().placeholder, isDisabled && styles().disabled]}>
          {placeholderText}
        </Text>
        <Image source={icons.chevronDown} style={styles().arrow} />
      </Pressable>
      <Text style={styles().count}>{len > 0 ? labels[1].text({ len }) : labels[0].text()}</Text>
      <View style={styles().pills}>
        {chosen.map((entry) => (
          <Pressable
            key={entry.value ?? entry.name}
            style={({ pressed }) => [styles().pill, pressed && styles().pressed]}
            accessibilityRole="button"
            accessibilityLabel={`Remove ${entry.name}`}
            onPress={() => onSelect?.({ ...entry, key: props.selectedDropdownType })}
          >
            <Text style={styles().pillText}>{entry.name}</Text>
            <Image source={icons.crossBlue} style={styles().cross} />
          </Pressable>
        ))}
      </View>
    </View>
  );
}

/**
 * In a row, `flex: 1` with `minWidth: 0` lets a long placeholder wrap and leaves room for the
 * arrow; `flexShrink` does the same for a pill's name beside its cross.
 */
const styles = themed(() =>
  StyleSheet.create({
    title: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    smallTitle: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
    field: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingVertical: 8 },
    card: {
      marginTop: hp(1),
      paddingHorizontal: wp(4.27),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_10,
    },
    smallField: { borderBottomWidth: 1, borderBottomColor: newColors.ACCENT_BLUE },
    pressed: { opacity: 0.6 },
    placeholder: {
      ...typographyStyles.regular[14],
      color: newColors.ACCENT_BLUE,
      flex: 1,
      minWidth: 0,
    },
    disabled: { color: newColors.GREYSCALE_80 },
    arrow: {
      width: wp(4.27),
      height: wp(4.27),
      marginLeft: wp(2.13),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    count: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: hp(0.8) },
    pills: { flexDirection: 'row', flexWrap: 'wrap', gap: wp(2.13), marginTop: hp(1) },
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 36,
      maxWidth: '100%',
      paddingHorizontal: wp(3.2),
      paddingVertical: 6,
      borderWidth: 1,
      borderRadius: 100,
      borderColor: newColors.ACCENT_BLUE,
    },
    pillText: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE, flexShrink: 1 },
    cross: {
      width: wp(3.2),
      height: wp(3.2),
      marginLeft: wp(2.13),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
  }),
);
