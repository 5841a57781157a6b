/*
 * Draws the strip above the fund table: two buttons that ask the owner to open the filter sheet at
 * one of its views, and a sideways-scrolling row of pills for what is chosen. It holds no state.
 * The chosen lists come in as props and each tap goes out through a callback, so a pill leaves
 * only when the owner passes a list without it. The pill and the type label are exported because
 * the sheet shows its applied filters with them too.
 */
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import type { FundFilters } from './filters';

interface FilterBarProps extends Pick<FundFilters, 'selectedSubcategory' | 'activeFundType'> {
  /**
   * Both names are members of the sheet's FilterView, so the screen can pass a handler that takes
   * any view.
   */
  openFilter: (view: 'Subcategory' | 'Type') => void;
  removeSubcategory: (key: string) => void;
  /**
   * Gets the raw type, such as "direct", and not the pill's text "Direct Type".
   */
  removeType: (type: string) => void;
}

/** What the table is narrowed to, each part with a cross, and the ways to change it. */
export function FilterBar(props: FilterBarProps) {
  const { selectedSubcategory, activeFundType, openFilter } = props;
  return (
    <View style={styles().bar}>
      <View style={styles().buttons}>
        <FilterButton
          label="Subcategories"
          count={selectedSubcategory.length}
          onPress={() => openFilter('Subcategory')}
        />
        <FilterButton label="Type" onPress={() => openFilter('Type')} />
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles().pills}
      >
        {selectedSubcategory.map((key) => (
          <RemovablePill key={key} label={key} onRemove={() => props.removeSubcategory(key)} />
        ))}
        {activeFundType.map((type) => (
          <RemovablePill
            key={type}
            label={typeLabel(type)}
            onRemove={() => props.removeType(type)}
          />
        ))}
      </ScrollView>
    </View>
  );
}

/** "direct" as "Direct Type". */
export const typeLabel = (type: string): string =>
  `${type.charAt(0).toUpperCase()}${type.slice(1).toLowerCase()} Type`;

interface FilterButtonProps {
  label: string;
  /**
   * Left out, the button has no badge and is read out by its label alone; 0 is a real count and is
   * shown.
   */
  count?: number;
  onPress: () => void;
}

/**
 * The tests are against undefined because 0 must pass: with nothing chosen the badge shows 0 and
 * the label reads "Subcategories, 0 selected". A bare `count &&` would also hand the number 0 to a
 * view, and React Native accepts text only inside Text.
 */
function FilterButton({ label, count, onPress }: FilterButtonProps) {
  return (
    <Tappable
      style={({ pressed }) => [styles().button, pressed && styles().pressed]}
      hitSlop={6}
      accessibilityRole="button"
      accessibilityLabel={count === undefined ? label : `${label}, ${count} selected`}
      onPress={onPress}
    >
      <Text style={styles().buttonText}>{label}</Text>
      <Image source={icons.arrowDownBlue} style={styles().arrow} />
      {count !== undefined && (
        <View style={styles().badge}>
          <Text style={styles().badgeText}>{count}</Text>
        </View>
      )}
    </Tappable>
  );
}

/**
 * Only the cross can be pressed, not the whole pill. The icon is tiny, so hitSlop widens its
 * target by 10 on each side, and the spoken label names the pill to tell one cross from the next.
 */
export function RemovablePill({ label, onRemove }: { label: string; onRemove: () => void }) {
  return (
    <View style={styles().pill}>
      <Text style={styles().pillText}>{label}</Text>
      <Tappable
        hitSlop={10}
        accessibilityRole="button"
        accessibilityLabel={`Remove ${label}`}
        onPress={onRemove}
      >
        <Image source={icons.cancelSmall} style={styles().cross} />
      </Tappable>
    </View>
  );
}

/**
 * The badge hangs 9 out of the button's top right corner, half its least size of 18, which centres
 * a one-digit count roughly on the corner. Longer counts widen it to the left.
 */
const styles = themed(() =>
  StyleSheet.create({
    bar: {
      paddingVertical: wp(3.2),
      gap: wp(3.2),
      backgroundColor: newColors.GREYSCALE_0,
    },
    buttons: { flexDirection: 'row', paddingHorizontal: wp(4), gap: wp(4) },
    button: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 32,
      paddingHorizontal: wp(3.2),
      borderWidth: 1,
      borderRadius: wp(1.07),
      borderColor: newColors.ACCENT_BLUE,
    },
    pressed: { opacity: 0.5 },
    buttonText: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    arrow: { width: wp(3.2), height: wp(3.2), marginLeft: wp(1.6), resizeMode: 'contain' },
    badge: {
      position: 'absolute',
      top: -9,
      right: -9,
      minWidth: 18,
      minHeight: 18,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 4,
      borderRadius: 9,
      backgroundColor: newColors.ACCENT_BLUE,
    },
    badgeText: { ...typographyStyles.medium[10], color: newColors.WHITE },
    pills: { paddingHorizontal: wp(4), gap: wp(2.13) },
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(3.2),
      paddingVertical: wp(1.6),
      borderRadius: 100,
      backgroundColor: newColors.GREYSCALE_40,
    },
    pillText: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_100,
      flexShrink: 1,
    },
    cross: {
      width: wp(2.67),
      height: wp(2.67),
      marginLeft: wp(2.13),
      resizeMode: 'contain',
      tintColor: newColors.GREYSCALE_80,
    },
  }),
);
