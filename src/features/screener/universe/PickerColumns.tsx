/*
 * Supplies the parts that the filter and universe panes are built from: a header, two columns, a
 * row with a radio or checkbox mark, and a hint for empty lists. None of them holds state. The
 * caller passes in what is open and what is chosen, hears of taps through callbacks, and must pass
 * new props for a tap to show. `PickerColumns` leaves the drawing of options to the caller, so it
 * works with any option type.
 */
import type { ReactElement, ReactNode } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { fontScale } from '@/platform/screen';
import { SVFlatList, SVScrollView } from '@/ui/widgets';

interface PickerColumnsProps<Option> {
  /**
   * Drawn in the given order. Names may repeat, but tabs sharing an id are all marked open
   * together.
   */
  categories: readonly { id: string; name: string }[];
  /**
   * When undefined or unknown, no tab is marked; the options are still those the caller passes.
   */
  openCategory: string | undefined;
  onOpen: (id: string) => void;
  /**
   * The options of the open category only. The caller swaps them when `onOpen` reports another id.
   */
  options: readonly Option[];
  /**
   * Also handed to the list as `extraData`: a new function on each draw makes the rows refresh
   * when the choice changes but `options` is still the same array. Memoizing it without the choice
   * among its dependencies would leave old marks standing.
   */
  drawOption: (option: Option) => ReactElement;
  /** In place of the options when there are none. */
  empty?: string;
  /**
   * Scrolls with the options, below the last one, and is shown for an empty list too.
   */
  footer?: ReactElement;
}

/** Categories on the left, and on the right what the open one offers. */
export function PickerColumns<Option>(props: PickerColumnsProps<Option>) {
  const { categories, openCategory, onOpen, options, drawOption, empty, footer } = props;
  return (
    <View style={styles().columns}>
      <View style={styles().categories}>
        <SVScrollView accessibilityRole="tablist">
          {categories.map(({ id, name }, at) => {
            // The open tab is disabled as well as highlighted, so `onOpen` is not called for a
            // category already open.
            const isOpen = id === openCategory;
            return (
              <Pressable
                // The server may name a category twice.
                key={at}
                style={({ pressed }) => [
                  styles().category,
                  isOpen && styles().openCategory,
                  pressed && styles().pressed,
                ]}
                disabled={isOpen}
                accessibilityRole="tab"
                accessibilityLabel={name}
                aria-selected={isOpen}
                onPress={() => onOpen(id)}
              >
                <Text style={[styles().categoryName, isOpen && styles().openName]}>{name}</Text>
              </Pressable>
            );
          })}
        </SVScrollView>
      </View>
      <SVFlatList
        style={styles().options}
        data={options}
        renderItem={({ item }) => drawOption(item)}
        extraData={drawOption}
        ListEmptyComponent={empty ? <PickerHint text={empty} /> : undefined}
        ListFooterComponent={footer}
      />
    </View>
  );
}

/** In place of rows. */
export const PickerHint = ({ text }: { text: string }) => (
  <View style={styles().hint}>
    <Text style={styles().hintText}>{text}</Text>
  </View>
);

interface PickerRowProps {
  label: string;
  /**
   * Drives the mark, the label's colour and the state told to screen readers alike.
   */
  isChosen: boolean;
  /** Round for one choice, square for several. */
  kind: 'radio' | 'checkbox';
  onPress: () => void;
}

/**
 * Each pair has the unselected icon first, because `Number(isChosen)` is the index: false gives 0,
 * true gives 1. They are functions so that the icons are read at each draw and not once at import.
 */
const PICTURES = {
  radio: () => [icons.radioUnselected, icons.radioSelected],
  checkbox: () => [icons.checkboxUnselected, icons.checkboxSelected],
};

/**
 * Reports the tap and changes nothing itself; whether a second tap clears the mark is up to
 * `onPress`.
 */
export function PickerRow({ label, isChosen, kind, onPress }: PickerRowProps) {
  return (
    <Pressable
      style={({ pressed }) => [styles().row, pressed && styles().pressed]}
      accessibilityRole={kind}
      accessibilityLabel={label}
      aria-checked={isChosen}
      onPress={onPress}
    >
      <Text style={[styles().label, isChosen && styles().chosenLabel]}>{label}</Text>
      <Image source={PICTURES[kind]()[Number(isChosen)]} style={styles().mark} />
    </Pressable>
  );
}

/**
 * The title takes the spare width, which pushes the children, such as a RESET button, to the far
 * edge.
 */
export function PickerHeader({ title, children }: { title: string; children?: ReactNode }) {
  return (
    <View style={styles().header}>
      <Text style={styles().title} accessibilityRole="header">
        {title}
      </Text>
      {children}
    </View>
  );
}

/** Room for a word such as "Portfolios" at any text size, and half of the sheet at most. */
function categoriesWidth(): number {
  // Allows six letters, each as wide as the font is high. A font size of 14 at scale 1 gives 84,
  // at scale 2 it gives 168.
  const letters = Number(typographyStyles.medium[14].fontSize) * fontScale() * 6;
  // The cap is applied last and so wins over the minimum. On a screen 400 wide, 84 plus about 26
  // of padding is raised to 140, 168 plus 26 stays 194, and anything over 200 is cut to 200.
  return Math.min(wp(50), Math.max(wp(35), letters + 2 * wp(3.2)));
}

/**
 * Closed categories carry a transparent border as wide as the blue one of the open category, so
 * names don't shift when the tab changes. The row's label may shrink and wrap, which leaves the
 * mark its full size.
 */
const styles = themed(() =>
  StyleSheet.create({
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: wp(3.2),
      paddingHorizontal: wp(4.27),
      paddingVertical: hp(1.6),
    },
    title: { ...typographyStyles.medium[18], color: newColors.GREYSCALE_100, flex: 1 },
    columns: {
      flex: 1,
      flexDirection: 'row',
      borderTopWidth: 1,
      borderTopColor: newColors.GREYSCALE_50_15,
    },
    categories: { width: categoriesWidth(), backgroundColor: newColors.GREYSCALE_40 },
    category: {
      minHeight: 48,
      justifyContent: 'center',
      paddingLeft: wp(4.27),
      paddingRight: wp(1.6),
      paddingVertical: hp(1.2),
      borderRightWidth: 3,
      borderRightColor: 'transparent',
    },
    openCategory: {
      backgroundColor: newColors.GREYSCALE_0,
      borderRightColor: newColors.ACCENT_BLUE,
    },
    categoryName: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_60 },
    openName: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    pressed: { opacity: 0.6 },
    options: { flex: 1 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      paddingHorizontal: wp(4.27),
      paddingVertical: hp(1),
    },
    label: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      flex: 1,
      minWidth: 0,
    },
    chosenLabel: { color: newColors.ACCENT_BLUE },
    mark: { width: wp(5.33), height: wp(5.33), marginLeft: wp(2.13), resizeMode: 'contain' },
    hint: { padding: wp(6.4) },
    hintText: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
    },
  }),
);
