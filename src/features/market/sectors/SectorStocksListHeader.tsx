/*
 * Draws the heading of a list with a search that opens below it and pills to sort by. The search
 * text and the sort belong to the caller: presses and typing go up through the callbacks and come
 * back as props. Whether the search box is open is the one thing kept here.
 */
import { useState } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { TableColumn } from '@/core/types';
import { ImageButton, SearchBoxwithCloseButton, SortingPills } from '@/ui/widgets';
import { Header } from './Header';

interface SectorStocksListHeaderProps {
  heading: string;
  /** What the search finds, in place of stocks. */
  sectorType?: string;
  containerStyle?: StyleProp<ViewStyle>;
  filterText: string;
  onFilterTextChange: (text: string) => void;
  /**
   * Without any, no pills are drawn.
   */
  sortingOptions?: readonly TableColumn[];
  /**
   * Goes to the pills as isAscendingOrder: the plain order runs from the highest down, so the
   * reversed one runs up.
   */
  isSortReverseOrder: boolean;
  selectedSortOption: string;
  onSortOptionPress: (option: TableColumn) => void;
}

/** The heading of a list, with its search and its ways to sort. */
export function SectorStocksListHeader({
  sectorType,
  sortingOptions = [],
  ...props
}: SectorStocksListHeaderProps) {
  const { filterText, onFilterTextChange } = props;
  const [isSearching, setIsSearching] = useState(false);
  // Also empties the text, so the box opens without a filter left from before.
  const startSearch = () => {
    setIsSearching(true);
    onFilterTextChange('');
  };
  // Works in two steps: with "bank" in the box the first press empties it and leaves it open, and
  // the next one closes it. The box is thus closed from here only when no text is filtering the
  // list.
  const clear = () => {
    if (filterText) onFilterTextChange('');
    else setIsSearching(false);
  };
  return (
    <View style={props.containerStyle}>
      <View style={styles().line}>
        <Header heading={props.heading} />
        {!isSearching && (
          <ImageButton
            source={icons.search}
            accessibilityLabel="Search in this list"
            onPress={startSearch}
          />
        )}
      </View>
      {isSearching && (
        <SearchBoxwithCloseButton
          autoFocus
          value={filterText}
          onChangeText={onFilterTextChange}
          placeholder={sectorType && `Search for ${sectorType}`}
          disabledClearButton={false}
          onClearPress={clear}
          searchMainView={styles().search}
        />
      )}
      {sortingOptions.length > 0 && (
        <SortingPills
          // Those of another list begin at their start.
          key={sectorType}
          data={sortingOptions}
          selectedSortingPill={props.selectedSortOption}
          isAscendingOrder={props.isSortReverseOrder}
          handleSortingPillPress={props.onSortOptionPress}
        />
      )}
    </View>
  );
}

/** Under the search, in place of the rows. A browser centres no text that stands in a list without a box. */
export const NoMatchLine = () => (
  <View>
    <Text style={styles().noMatch}>No Results found</Text>
  </View>
);

/**
 * The heading's line is at least 32 high, with the search button or without it.
 */
const styles = themed(() =>
  StyleSheet.create({
    noMatch: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
      margin: wp(6.4),
    },
    line: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginHorizontal: wp(3),
      marginTop: hp(2.96),
      minHeight: 32,
    },
    search: { marginHorizontal: wp(3), marginTop: hp(1.48) },
  }),
);
