/*
 * Shows the filters in a bottom sheet: a column of views on the left, the choices of the current
 * view on the right, and the reset and done buttons below. It keeps no choice of its own: rows and
 * pills are drawn from the filters passed in, each tap goes to a callback, and the owner's new
 * filters then redraw them. Nothing waits to be saved, which is why the done button and the
 * frame's close share one handler. The current view belongs to the owner as well, so the sheet can
 * be opened at a given one.
 */
import type { ReactNode, Ref } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import {
  basicMedium,
  getFontSizesWithScale,
  hp,
  icons,
  newColors,
  themed,
  typographyStyles,
  wp,
} from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import {
  BottomSheet,
  SheetFrame,
  type SheetHandle,
  SVScrollView,
  Toast,
  type ToastHandle,
} from '@/ui/widgets';
import { RemovablePill, typeLabel } from './FilterBar';
import { FUND_TYPES, type FundFilters, hasAll } from './filters';

export type FilterView = 'Applied' | 'Category' | 'Subcategory' | 'Type';

/**
 * Gives the tabs their order from top to bottom. The type does not force this list to be complete:
 * a view added to FilterView but not here gets no tab.
 */
const VIEWS: readonly FilterView[] = ['Applied', 'Category', 'Subcategory', 'Type'];

interface FilterSheetProps {
  /**
   * Handed on to BottomSheet; the owner opens and closes the sheet through it.
   */
  ref?: Ref<SheetHandle>;
  /**
   * Lets the owner show a message inside the sheet instead of on the page behind it.
   */
  toastRef: Ref<ToastHandle>;
  filters: FundFilters;
  categories: readonly string[];
  /** Of the active category. */
  subcategories: readonly string[];
  view: FilterView;
  showView: (view: FilterView) => void;
  chooseCategory: (category: string) => void;
  /**
   * A single row or pill sends one key as a string, while "Select All" sends the whole list; the
   * handler tells them apart by that.
   */
  chooseSubcategory: (choice: string | readonly string[]) => void;
  /**
   * Rows and pills both call this with the type alone, so the handler cannot tell from the
   * arguments which was tapped.
   */
  chooseType: (type: string) => void;
  reset: () => void;
  onDone: () => void;
}

/** All filters at once. Each change takes effect at once, too. */
export function FilterSheet(props: FilterSheetProps) {
  const { view, showView, reset, onDone } = props;
  return (
    <BottomSheet ref={props.ref} height="80%">
      <SheetFrame title="Filters" onClose={onDone}>
        <View style={styles().body}>
          <View style={styles().views} accessibilityRole="tablist">
            {VIEWS.map((name) => {
              // Compared with the owner's view, so a tab is marked only after showView has led to
              // a new prop.
              const isShown = name === view;
              return (
                <Tappable
                  key={name}
                  style={[styles().view, isShown && styles().shownView]}
                  accessibilityRole="tab"
                  accessibilityLabel={name}
                  aria-selected={isShown}
                  onPress={() => showView(name)}
                >
                  <Text style={[styles().viewName, isShown && styles().shownName]}>{name}</Text>
                </Tappable>
              );
            })}
          </View>
          <View style={styles().choices}>
            <SVScrollView>
              <Choices {...props} />
            </SVScrollView>
          </View>
        </View>
        <View style={styles().buttons}>
          <SheetButton label="RESET" onPress={reset} style={styles().reset} />
          <SheetButton label="DONE" onPress={onDone} isFilled style={styles().done} />
        </View>
        <Toast ref={props.toastRef} position="bottom" offset={hp(25)} />
      </SheetFrame>
    </BottomSheet>
  );
}

/**
 * Picks the content by view with early returns. The applied filters come last without a test of
 * their own, so a view that has no branch here is drawn as those. No row flips its own tick: it
 * reports the tap, and the tick follows from the filters at the next draw.
 */
function Choices(props: FilterSheetProps) {
  const { view, filters, categories, subcategories, chooseCategory, chooseType } = props;
  const { activeCategory, selectedSubcategory, activeFundType } = filters;
  const { chooseSubcategory } = props;
  // The filters hold one category name, so choosing another moves the tick rather than adding one,
  // although the rows look like checkboxes.
  if (view === 'Category') {
    return categories.map((name) => (
      <Row
        key={name}
        label={name}
        isChecked={name === activeCategory}
        onPress={() => chooseCategory(name)}
      />
    ));
  }
  if (view === 'Subcategory') {
    // Worked out from the filters at each draw and not stored, so that single taps below cannot
    // leave it out of date.
    const isAll = hasAll(filters, subcategories);
    // The first row sends the full list whether it is ticked or not, and leaves it to the callback
    // what a second tap means. Its label counts the list, not the choice: 12 subcategories read
    // "Select All (12)" even when 3 are chosen.
    return (
      <>
        <Row
          label={`Select All (${subcategories.length})`}
          isChecked={isAll}
          onPress={() => chooseSubcategory(subcategories)}
        />
        {subcategories.map((key) => (
          <Row
            key={key}
            label={key}
            isChecked={selectedSubcategory.includes(key)}
            onPress={() => chooseSubcategory(key)}
          />
        ))}
      </>
    );
  }
  // `includes` compares exactly, so the chosen types must be spelled as in FUND_TYPES, letter case
  // included. The rows show that raw spelling, whereas the pills go through typeLabel.
  if (view === 'Type') {
    return FUND_TYPES.map((type) => (
      <Row
        key={type}
        label={type}
        isChecked={activeFundType.includes(type)}
        onPress={() => chooseType(type)}
      />
    ));
  }
  // The pills have no removal callbacks of their own. Each cross sends its value through the same
  // callback as a tap on the matching row; for the category that is the one already active.
  return (
    <>
      <Group title="Category">
        <RemovablePill label={activeCategory} onRemove={() => chooseCategory(activeCategory)} />
      </Group>
      <Group title="Subcategories">
        {selectedSubcategory.map((key) => (
          <RemovablePill key={key} label={key} onRemove={() => chooseSubcategory(key)} />
        ))}
      </Group>
      <Group title="Type">
        {activeFundType.map((type) => (
          <RemovablePill key={type} label={typeLabel(type)} onRemove={() => chooseType(type)} />
        ))}
      </Group>
    </>
  );
}

/**
 * The title is drawn even without children, so a filter with nothing chosen shows as a heading
 * with no pills below it.
 */
function Group({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles().group}>
      <Text style={styles().groupTitle}>{title}:</Text>
      <View style={styles().groupPills}>{children}</View>
    </View>
  );
}

interface RowProps {
  label: string;
  isChecked: boolean;
  onPress: () => void;
}

/**
 * The whole row is the target, not just the box. The image says nothing to a screen reader, so the
 * tick is repeated in aria-checked.
 */
function Row({ label, isChecked, onPress }: RowProps) {
  return (
    <Tappable
      style={styles().row}
      accessibilityRole="checkbox"
      accessibilityLabel={label}
      aria-checked={isChecked}
      onPress={onPress}
    >
      <Image
        source={isChecked ? icons.checkboxSelected : icons.checkboxUnselected}
        style={styles().box}
      />
      <Text style={styles().rowText}>{label}</Text>
    </Tappable>
  );
}

interface SheetButtonProps {
  label: string;
  onPress: () => void;
  isFilled?: boolean;
  /**
   * Comes after the base and fill styles, so it wins where they set the same property; here it
   * sets the button's share of the width.
   */
  style: object;
}

/**
 * Later styles override earlier ones, so the pressed look stands last. Entries that are false are
 * skipped by React Native.
 */
function SheetButton({ label, onPress, isFilled, style }: SheetButtonProps) {
  return (
    <Pressable
      style={({ pressed }) => [
        styles().button,
        isFilled && styles().filled,
        style,
        pressed && styles().pressed,
      ]}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
    >
      <Text style={[styles().buttonText, isFilled && styles().filledText]}>{label}</Text>
    </Pressable>
  );
}

/**
 * Each view tab has a right border 3 wide, transparent unless it is the current one. Changing only
 * the colour keeps the names from shifting when another view is chosen. Below, the reset button
 * has a fixed width and the done button takes the rest of the line.
 */
const styles = themed(() =>
  StyleSheet.create({
    body: { flex: 1, flexDirection: 'row' },
    views: { maxWidth: wp(33), backgroundColor: newColors.GREYSCALE_20 },
    view: {
      minHeight: 48,
      justifyContent: 'center',
      paddingHorizontal: wp(2.13),
      borderRightWidth: 3,
      borderRightColor: 'transparent',
    },
    shownView: { borderRightColor: newColors.GREYSCALE_100 },
    viewName: {
      ...basicMedium,
      // A third of the screen holds the longest name at any text size.
      fontSize: getFontSizesWithScale()[12],
      color: newColors.GREYSCALE_80,
    },
    shownName: { color: newColors.GREYSCALE_100 },
    choices: { flex: 1 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      paddingHorizontal: wp(4),
    },
    box: { width: wp(5.33), height: wp(5.33), marginRight: wp(3.2), resizeMode: 'contain' },
    rowText: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      flexShrink: 1,
    },
    group: { padding: wp(4), paddingBottom: 0 },
    groupTitle: {
      ...typographyStyles.medium[14],
      color: newColors.GREYSCALE_100,
      textDecorationLine: 'underline',
      marginBottom: wp(2.13),
    },
    groupPills: { flexDirection: 'row', flexWrap: 'wrap', gap: wp(2.13) },
    buttons: {
      flexDirection: 'row',
      gap: wp(4),
      padding: wp(4),
      borderTopWidth: 1,
      borderTopColor: newColors.ACCENT_BLUE_10,
    },
    button: {
      minHeight: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: 5,
      borderColor: newColors.ACCENT_BLUE,
    },
    reset: { width: wp(35) },
    done: { flex: 1 },
    filled: { backgroundColor: newColors.ACCENT_BLUE },
    pressed: { opacity: 0.6 },
    buttonText: { ...typographyStyles.semiBold[14], color: newColors.ACCENT_BLUE },
    filledText: { color: newColors.WHITE },
  }),
);
