/*
 * Shows the points of one SWOT category on a sheet, with a row of pills to change the category.
 * The chosen label is the shared state: `open` sets it from outside, a pill sets it from inside,
 * and both the pills and the list are drawn from it. A press on a point closes the sheet and
 * pushes the `ScreenerStocks` route with the details of that point.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { BottomSheet, SheetFrame, type SheetHandle, SVFlatList, SVScrollView } from '@/ui/widgets';
import { useSelectionInView } from '@/ui/widgets/useSelectionInView';
import type { SwotItem } from './overviewData';
import type { SwotCategory } from './swotCategories';

export interface SwotInfoModalHandle {
  /** Shows the points of the category with this label. */
  open(label: string): void;
}

interface SwotInfoModalProps {
  ref?: Ref<SwotInfoModalHandle>;
  categories: readonly SwotCategory[];
  navigation?: RouteOpener;
}

/** The points of one category at a time. Each is a screener that finds more such stocks. */
export function SwotInfoModal({ ref, categories, navigation }: SwotInfoModalProps) {
  const sheet = useRef<SheetHandle>(null);
  // Keeps the label and not the category itself, so that each render looks the category up in the
  // current `categories` and new colours or points show at once.
  const [label, setLabel] = useState('');
  // The handle can be made once, since the state setter is stable and the sheet is read from its
  // ref when `open` is called.
  useImperativeHandle(
    ref,
    () => ({
      open: (chosen) => {
        // Has to be the exact label of a category, as the lookup compares with `===`. It is set
        // before the sheet opens, so that the sheet does not come up with an earlier choice.
        setLabel(chosen);
        sheet.current?.open();
      },
    }),
    [],
  );
  const closeDialog = () => sheet.current?.close();

  const gotoScreener = (point: SwotItem) => {
    // The sheet is told to close first, so that it is not left open over this screen when the user
    // comes back from the screener.
    closeDialog();
    const { screen_id, title, description, onlyAll } = point;
    // The two bookmark fields get their defaults only when the point lacks the field altogether. A
    // field that is there but null is passed on as null.
    navigation?.push?.('ScreenerStocks', {
      screenId: screen_id,
      screener: title,
      description,
      onlyAll,
      bookmarkId: 'bookmarkId' in point ? point.bookmarkId : '',
      isBookmarkable: 'isBookmarkable' in point ? point.isBookmarkable : false,
    });
  };
  return (
    <BottomSheet ref={sheet} height="85%">
      <SheetFrame title="SWOT Analysis" onClose={closeDialog}>
        <Categories categories={categories} selected={label} onSelect={setLabel} />
        <Points
          category={categories.find((category) => category.label === label)}
          onSelect={gotoScreener}
        />
      </SheetFrame>
    </BottomSheet>
  );
}

interface CategoriesProps {
  categories: readonly SwotCategory[];
  selected: string;
  onSelect: (label: string) => void;
}

/**
 * The hook is told which label is selected and gets the layout of each pill, and its ref goes to
 * the strip. The label given to `onPillLayout` must therefore be the one used for the selection.
 */
function Categories({ categories, selected, onSelect }: CategoriesProps) {
  const styles = themedStyles();
  const { strip, onPillLayout } = useSelectionInView(selected);
  // Categories without `points` get no pill, while one with an empty list does.
  return (
    <SVScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.pills}
      contentContainerStyle={styles.pillsContent}
      accessibilityRole="tablist"
    >
      {categories
        .filter(({ points }) => points)
        .map(({ label, color }) => {
          const isSelected = label === selected;
          // The hit slop adds 8 above and below, because the pill itself is low. The colour of the
          // category is its background only while it is selected, together with the white label.
          return (
            <Tappable
              key={label}
              style={[styles.pill, isSelected && { backgroundColor: color }]}
              hitSlop={{ top: 8, bottom: 8 }}
              accessibilityRole="tab"
              aria-selected={isSelected}
              onLayout={onPillLayout(label)}
              onPress={() => onSelect(label)}
            >
              <Text style={[styles.pillLabel, isSelected && styles.selectedLabel]}>{label}</Text>
            </Tappable>
          );
        })}
    </SVScrollView>
  );
}

interface PointsProps {
  category?: SwotCategory;
  onSelect: (point: SwotItem) => void;
}

function Points({ category, onSelect }: PointsProps) {
  const styles = themedStyles();
  // No category matches the label before the first `open`, or when the list no longer holds it;
  // the sheet then has an empty body.
  if (!category) return <View />;
  // The two shades alternate by row to keep neighbouring points apart: rows 0 and 2 are lighter,
  // rows 1 and 3 darker.
  const { lighter, darker } = category.itemColors;
  return (
    <SVFlatList
      data={category.points}
      renderItem={({ item, index }) => (
        <Tappable
          style={[styles.point, { backgroundColor: index % 2 === 0 ? lighter : darker }]}
          accessibilityRole="link"
          onPress={() => onSelect(item)}
        >
          <Text style={styles.pointTitle}>{item.title}</Text>
        </Tappable>
      )}
    />
  );
}

/**
 * `flexGrow: 0` keeps the strip as high as its pills; a scroll view would otherwise grow and take
 * height from the list below.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    pills: { flexGrow: 0, marginBottom: hp(1.48) },
    pillsContent: { gap: wp(2), paddingHorizontal: wp(4.27) },
    pill: {
      borderRadius: wp(4.27),
      paddingHorizontal: wp(4.27),
      paddingVertical: wp(1.6),
    },
    pillLabel: { ...typographyStyles.medium[13], color: newColors.GREYSCALE_80 },
    selectedLabel: { color: '#ffffff' },
    point: { minHeight: 48, justifyContent: 'center', padding: wp(4.27) },
    pointTitle: { ...typographyStyles.regular[13], color: newColors.GREYSCALE_100 },
  }),
);
