/*
 * Shows one block in full as a list that can be searched and sorted, with the heatmap, the search
 * and the pills inside the list's own header so that they scroll with it. The block's rows pass
 * through useFilterAndSortableList, and its result is what is drawn and counted. The loader goes
 * on to LoadList, while choices of text and sort go back to the hook.
 */
import { type ReactElement, useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ListLoader } from '@/core/load';
import { hp, themed, wp } from '@/core/theme';
import type { CountryScreenConfig, RouteOpener, StockCardRow } from '@/core/types';
import { CurrencyDisclaimer, Figures, LoadList, useExpandMode } from '@/ui/widgets';
import { SectorStocksHeatmapChart } from './charts';
import { SectorCard, sectorKey } from './SectorCard';
import { NoMatchLine, SectorStocksListHeader } from './SectorStocksListHeader';
import type { SectorDashboard, SectorDashboardBlock } from './types';
import { useFilterAndSortableList } from './useFilterAndSortableList';

/**
 * Goes with the third of the width that the end style takes.
 */
const CARDS_IN_ROW = 3;

/** What the server measures the block by, else its first column. */
function startingSort({ tableHeaders, changeParam }: SectorDashboardBlock): string | undefined {
  // Finds the column by unique_name but returns its name, which the sort goes by: a changeParam of
  // "day" and a header { unique_name: "day", name: "Day Change" } give "Day Change". A block
  // without headers gives undefined.
  const columns = tableHeaders ?? [];
  return (columns.find(({ unique_name }) => unique_name === changeParam) ?? columns[0])?.name;
}

interface SectorsListingScreenProps {
  dashboard: ListLoader<string, SectorDashboardBlock, SectorDashboard>;
  block: SectorDashboardBlock;
  navigation: RouteOpener;
  countryConfig: CountryScreenConfig;
  /** The tab's own header, which scrolls away with the list's. */
  header: ReactElement;
}

/** All sectors, industries or indices, to be searched and sorted. */
export function SectorsListingScreen(props: SectorsListingScreenProps) {
  const { block, navigation, countryConfig } = props;
  // A new table by itself makes the hook clear the search. The renewed block, found by its name,
  // is handed over beside the table, and so a search outlives a renewal of the figures.
  const renewed = props.dashboard.value?.renewed?.find(
    ({ sectorName }) => sectorName === block.sectorName,
  );
  const {
    listData = [],
    selectedSortOption,
    ...list
  } = useFilterAndSortableList(block.table, startingSort(block), renewed?.table);
  // Stays the same function while the navigation does, so typing in the search hands the list no
  // new renderItem.
  const drawCard = useCallback(
    ({ item, index }: { item: StockCardRow; index: number }) => (
      <ListedCard stock={item} index={index} navigation={navigation} />
    ),
    [navigation],
  );
  // The isEmpty flag is fixed at false because a search may leave no rows of a block that has
  // some; the header with its search must then stay, with NoMatchLine below. The number in the
  // heading is that of the rows left by the search.
  return (
    <LoadList
      loader={props.dashboard}
      rows={listData}
      isEmpty={false}
      renderItem={drawCard}
      keyExtractor={sectorKey}
      initialNumToRender={5}
      maxToRenderPerBatch={4}
      automaticallyAdjustKeyboardInsets
      underMenu
      ListEmptyComponent={<NoMatchLine />}
      ListHeaderComponent={
        <>
          {props.header}
          <Figures areOfOther={props.dashboard.isValueOfOther}>
            <SectorStocksHeatmapChart chartData={block.chart} />
          </Figures>
          <SectorStocksListHeader
            heading={`${block.sectorName} (${listData.length})`}
            sectorType={block.sectorName}
            filterText={list.filterText}
            onFilterTextChange={list.onFilterTextChange}
            sortingOptions={block.tableHeaders}
            isSortReverseOrder={selectedSortOption.reverse}
            selectedSortOption={selectedSortOption.name}
            onSortOptionPress={list.onSortOptionPress}
          />
          <CurrencyDisclaimer countryConfig={countryConfig} />
        </>
      }
    />
  );
}

interface ListedCardProps {
  stock: StockCardRow;
  index: number;
  navigation: RouteOpener;
}

/**
 * Openness goes by place and not by stock, so after a sort the card that is now first is the one
 * to be open. The spacer fits the last row: 4 cells leave one over and room for a spacer of a
 * third, while 6 fill their rows and the spacer takes a line of its own.
 */
function ListedCard(props: ListedCardProps) {
  return (
    <View style={styles().card}>
      <SectorCard {...props} isOpen={props.index === 0} position={useExpandMode()}>
        <View style={props.stock.array.length % CARDS_IN_ROW ? styles().end : styles().shortEnd} />
      </SectorCard>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    card: { marginHorizontal: wp(3), marginBottom: hp(1.48) },
    end: { width: '33.33%', height: hp(1.97) },
    shortEnd: { width: '100%', height: hp(1.97) },
  }),
);
