/*
 * Draws a labelled field that opens a sheet with a radio list and reports the pick through
 * `onChoose`. The chosen entry belongs to the parent; the field itself keeps no more than the
 * search text. A press on a row reports first and then closes the sheet, and closing clears the
 * search, so the next opening starts with the whole list.
 */
import { useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import {
  BottomSheet,
  SearchBoxwithCloseButton,
  SheetFrame,
  type SheetHandle,
  SVFlatList,
} from '@/ui/widgets';
import { PickerHint, PickerRow } from '../universe/PickerColumns';

/**
 * Entries are compared by `id`, while `name` is what is shown and searched. Two entries with the
 * same id in one list would both be marked.
 */
export interface SelectEntry {
  id: string;
  name: string;
}

interface SelectFieldProps {
  label: string;
  entries: readonly SelectEntry[];
  /**
   * Need not be among `entries`: the field then still shows its name, but no row is marked. If
   * undefined, the label stands in the field instead.
   */
  chosen: SelectEntry | undefined;
  /** Choosing the marked entry again takes the mark away. */
  onChoose: (entry: SelectEntry | undefined) => void;
  isDisabled?: boolean;
}

/** A list this long is searched rather than read. */
const LONG_LIST = 8;

/** A field that shows one of many entries and opens their list. */
export function SelectField({ label, entries, chosen, onChoose, isDisabled }: SelectFieldProps) {
  const sheet = useRef<SheetHandle>(null);
  const [search, setSearch] = useState('');
  // A search of nothing but spaces trims to an empty text and leaves the list unfiltered.
  const words = search.trim().toLowerCase();
  // Matches anywhere in the name and ignores case: " INDUS " finds "Indus 50". The search box and
  // the sheet's height go by `entries`, not by `found`, so they stay put while typing narrows the
  // list. Nine entries bring the box, eight don't.
  const found = words ? entries.filter(({ name }) => name.toLowerCase().includes(words)) : entries;
  const title = `Choose ${label}`;
  return (
    <View style={isDisabled && styles().disabled}>
      <Text style={styles().label}>{label}</Text>
      <Pressable
        style={({ pressed }) => [styles().field, pressed && styles().pressed]}
        disabled={isDisabled}
        accessibilityRole="combobox"
        accessibilityLabel={label}
        accessibilityValue={{ text: chosen?.name ?? '' }}
        aria-disabled={isDisabled}
        onPress={() => sheet.current?.open()}
      >
        <Text style={styles().value}>{chosen?.name ?? label}</Text>
        <Image source={icons.chevronDown} style={styles().arrow} />
      </Pressable>
      <BottomSheet
        ref={sheet}
        height={entries.length > LONG_LIST ? '80%' : undefined}
        onClose={() => setSearch('')}
      >
        <SheetFrame
          title={title}
          fill={entries.length > LONG_LIST}
          onClose={() => sheet.current?.close()}
        >
          {entries.length > LONG_LIST && (
            <SearchBoxwithCloseButton
              placeholder="Search"
              value={search}
              onChangeText={setSearch}
              onClearPress={() => setSearch('')}
              searchMainView={styles().search}
            />
          )}
          <SVFlatList
            data={found}
            extraData={chosen?.id}
            renderItem={({ item }) => (
              <PickerRow
                kind="radio"
                label={item.name}
                isChosen={item.id === chosen?.id}
                onPress={() => {
                  // With "Weekly" marked, a tap on it reports `undefined` and a tap on "Daily"
                  // reports that entry. The parent decides what an empty field means.
                  onChoose(item.id === chosen?.id ? undefined : item);
                  sheet.current?.close();
                }}
              />
            )}
            ListEmptyComponent={<PickerHint text="Nothing to choose from" />}
          />
        </SheetFrame>
      </BottomSheet>
    </View>
  );
}

/**
 * `minHeight` rather than a fixed height lets the field grow with large text. `flex: 1` on the
 * value pushes the arrow to the far edge.
 */
const styles = themed(() =>
  StyleSheet.create({
    disabled: { opacity: 0.5 },
    label: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: hp(1.6) },
    field: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 44,
      paddingVertical: 8,
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_70,
    },
    pressed: { opacity: 0.6 },
    value: { ...typographyStyles.medium[15], color: newColors.GREYSCALE_100, flex: 1 },
    arrow: {
      width: wp(4.27),
      height: wp(4.27),
      resizeMode: 'contain',
      tintColor: newColors.GREYSCALE_80,
    },
    search: { marginHorizontal: wp(4.27), marginBottom: hp(1) },
  }),
);
