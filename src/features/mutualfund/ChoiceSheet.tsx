/*
 * Draws a titled bottom sheet with a list of radio rows and reports the key of the row that is
 * tapped. The parent owns the choice: it opens the sheet through the ref, passes the chosen key
 * in, and the thick ring moves once it renders again with another key.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import {
  BottomSheet,
  type BottomSheetProps,
  SheetFrame,
  type SheetHandle,
  SVFlatList,
} from '@/ui/widgets';

export interface Choice<Key> {
  key: Key;
  label: string;
}

interface ChoiceSheetProps<Key> {
  ref?: Ref<SheetHandle>;
  title: string;
  height: BottomSheetProps['height'];
  choices: readonly Choice<Key>[];
  /**
   * Left out, no ring is thick, unless a choice has undefined as its key.
   */
  chosen?: Key;
  onChoose: (key: Key) => void;
}

/** One of several, marked by a thick ring. A choice closes the sheet. */
export function ChoiceSheet<Key>(props: ChoiceSheetProps<Key>) {
  const { ref, title, height, choices, chosen, onChoose } = props;
  const sheet = useRef<SheetHandle>(null);
  const close = () => sheet.current?.close();
  // The parent gets these two calls, which do nothing until the inner sheet has mounted.
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.open(), close }));
  return (
    <BottomSheet ref={sheet} height={height} style={styles().sheet}>
      <SheetFrame title={title} onClose={close}>
        <SVFlatList
          data={choices}
          extraData={chosen}
          persistentScrollbar
          accessibilityRole="radiogroup"
          renderItem={({ item }) => {
            // Strict equality, so keys that are objects must be the same instance. The mark is not
            // part of `choices`; the list gets `chosen` as extra data so that its rows follow a
            // new choice.
            const isChosen = item.key === chosen;
            return (
              <Tappable
                style={styles().row}
                accessibilityRole="radio"
                accessibilityLabel={item.label}
                aria-checked={isChosen}
                onPress={() => {
                  // Closing comes first: whatever the parent does with the key, such as opening
                  // another sheet, follows the call to close this one.
                  close();
                  onChoose(item.key);
                }}
              >
                <Text style={styles().label}>{item.label}</Text>
                <View style={[styles().ring, isChosen && styles().thickRing]} />
              </Tappable>
            );
          }}
        />
      </SheetFrame>
    </BottomSheet>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    sheet: { backgroundColor: newColors.ACCENT_BLUE_02 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: 48,
      paddingHorizontal: wp(4.27),
      paddingVertical: wp(2.13),
    },
    label: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      flexShrink: 1,
      marginRight: wp(4),
    },
    ring: {
      width: 20,
      height: 20,
      borderRadius: 10,
      borderWidth: 1.5,
      borderColor: newColors.GREYSCALE_100_2,
      backgroundColor: newColors.WHITE,
    },
    thickRing: { borderWidth: 5, borderColor: newColors.ACCENT_BLUE },
  }),
);
