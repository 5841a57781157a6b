import { type Ref, useCallback, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { POST_METHOD } from '@/core/constants';
import { ListLoader, useLoader, useLoadState } from '@/core/load';
import { mapSectorsStockHeaderData } from '@/core/mapping';
import { addressBelow } from '@/core/pageAddress';
import {
  MARKET_INDEX_CONSTITUENTS_URL,
  MARKET_INDUSTRY_CONSTITUENTS_URL,
  MARKET_SECTOR_CONSTITUENTS_URL,
} from '@/core/request/endpoints';
import { hp, themed, wp } from '@/core/theme';
import type {
  CountryScreenConfig,
  Id,
  RouteOpener,
  ServerRecord,
  StockCardRow,
  StockIdentity,
  StocksMetaData,
  TableColumn,
} from '@/core/types';
import { ScreenerStockGroupAndFilter } from '@/features/screener';
import { type HeatmapItem, ScreenerStockCard } from '@/ui/display';
import { type ScreenHost, StockSheets } from '@/ui/host';
import type { StockSheetsHandle } from '@/ui/host/types';
import {
  CurrencyDisclaimer,
  LoadList,
  type ScrollEvent,
  useExpandMode,
  useIsWatched,
} from '@/ui/widgets';
import {
  type DistributionGraph,
  GainersLosersChartSection,
  SectorStocksHeatmapChart,
} from './charts';
import { type MarketOverview, SectorDetailsSection } from './SectorDetailsSection';
import { NoMatchLine, SectorStocksListHeader } from './SectorStocksListHeader';
import { markRenewed, type Renewable, useFilterAndSortableList } from './useFilterAndSortableList';

const URL_MAPPING: Record<string, string | undefined> = {
  industry: MARKET_INDUSTRY_CONSTITUENTS_URL,
  sector: MARKET_SECTOR_CONSTITUENTS_URL,
  index: MARKET_INDEX_CONSTITUENTS_URL,
};

interface SectorConstituentsBody {
  tableHeaders?: TableColumn[];
  tableData?: ServerRecord[];
  stocksMetaData?: StocksMetaData;
  marketOverview?: MarketOverview;
  gainerLoser?: HeatmapItem[];
  distributionGraph?: DistributionGraph;
}

interface Group
  extends Renewable<StockCardRow>,
    Pick<SectorConstituentsBody, 'gainerLoser' | 'distributionGraph'> {
  /** None for a group of a kind that the server doesn't know. */
  overview?: MarketOverview;
  sortingOptions: TableColumn[];
}

export interface ConstituentsHandle {
  /** Without a filter list the one last chosen stays; 0 ends it. */
  getSectorData: (choice?: { filterListId?: number }) => void;
  openFilter: () => void;
}

interface ConstituentsProps {
  ref?: Ref<ConstituentsHandle>;
  /** An index may go by its code. */
  id: Id;
  /** "sector", "industry" or "index". */
  sectorType: string;
  /** Where its stocks are traded: neither its number nor its rows tell. */
  country: string;
  navigation: RouteOpener;
  countryConfig: CountryScreenConfig;
  isSelected?: boolean;
  /** Answers refusals; it may be there after this list. */
  host: () => ScreenHost | null;
  toolbarStateHandler?: (event: ScrollEvent) => void;
  onOverview?: (overview: MarketOverview) => void;
}

/** A group of stocks as a whole, and each of them. */
export function Constituents({ ref, isSelected = true, ...props }: ConstituentsProps) {
  const { id, sectorType, navigation, countryConfig, onOverview } = props;
  /** The server goes on with a number of its own. */
  const groupId = useRef(id);
  const sheets = useRef<StockSheetsHandle>(null);
  const [isFiltering, setIsFiltering] = useState(false);
  const [filter, setFilter] = useState({ id: 0, name: '' });

  const group = useLoader(
    () =>
      new ListLoader<number, StockCardRow, Group>({
        request: ({ question: filterListId, session, server, answer }) => {
          const path = URL_MAPPING[sectorType];
          if (!path) {
            answer({ rows: [], sortingOptions: [] });
            return;
          }
          const input_code = groupId.current;
          const country = props.country === session.countryCode ? undefined : props.country;
          server<SectorConstituentsBody>(
            {
              path: addressBelow(path, input_code),
              extra: { country },
              ...(filterListId && {
                method: POST_METHOD,
                fields: { ctype: sectorType, input_code, filterListId },
              }),
            },
            ({ body }) => {
              const { tableHeaders, tableData, stocksMetaData, marketOverview = {} } = body;
              const stocks = mapSectorsStockHeaderData(tableHeaders, tableData, stocksMetaData);
              return {
                rows: country
                  ? stocks.data.map(({ obj, array }) => ({ obj: { country, ...obj }, array }))
                  : stocks.data,
                sortingOptions: stocks.sortingOptions,
                overview: marketOverview,
                gainerLoser: body.gainerLoser,
                distributionGraph: body.distributionGraph,
              };
            },
          );
        },
        host: props.host,
        isOfToday: true,
        arrange: markRenewed,
        onAnswer: ({ overview }) => {
          if (!overview) return;
          if (overview.id) groupId.current = overview.id;
          onOverview?.(overview);
        },
      }),
  );
  useImperativeHandle(
    ref,
    () => ({
      getSectorData: ({ filterListId = group.question ?? 0 } = {}) => group.load(filterListId),
      openFilter: () => setIsFiltering(true),
    }),
    [group],
  );

  const { value } = useLoadState(group);
  const byRange = value?.sortingOptions.find(({ name }) =>
    name?.toLowerCase().includes('high low'),
  );
  const {
    listData = [],
    selectedSortOption,
    ...list
  } = useFilterAndSortableList(value?.rows, byRange?.name, value?.renewed);
  const drawCard = useCallback(
    ({ item, index }: { item: StockCardRow; index: number }) => (
      <SectorDetailMemoizedCard
        stock={item}
        index={index}
        navigation={navigation}
        sheets={sheets}
      />
    ),
    [navigation],
  );

  if (!isSelected) return null;
  const type = sectorType.charAt(0).toUpperCase() + sectorType.slice(1);
  return (
    <View style={styles().fill}>
      <LoadList
        loader={group}
        rows={listData}
        isEmpty={false}
        renderItem={drawCard}
        keyExtractor={stockKey}
        initialNumToRender={2}
        automaticallyAdjustKeyboardInsets
        underMenu
        onScroll={props.toolbarStateHandler}
        ListEmptyComponent={<NoMatchLine />}
        ListHeaderComponent={
          value?.overview && (
            <>
              {value.rows.length > 0 && <CurrencyDisclaimer countryConfig={countryConfig} />}
              <SectorStocksHeatmapChart chartData={value.gainerLoser} />
              <SectorDetailsSection data={value.overview} sectorType={type} />
              <GainersLosersChartSection chartData={value.distributionGraph} />
              <SectorStocksListHeader
                heading={`Stocks Included (${listData.length})`}
                filterText={list.filterText}
                onFilterTextChange={list.onFilterTextChange}
                sortingOptions={value.sortingOptions}
                isSortReverseOrder={selectedSortOption.reverse}
                selectedSortOption={selectedSortOption.name}
                onSortOptionPress={list.onSortOptionPress}
              />
            </>
          )
        }
      />
      <ScreenerStockGroupAndFilter
        hideStockGroup
        isVisible={isFiltering}
        toggle={() => setIsFiltering(false)}
        navigation={navigation}
        currentFilter={filter.name}
        currentFilterId={filter.id}
        setFilter={(id, name) => {
          setFilter({ id, name });
          setIsFiltering(false);
          group.load(id);
        }}
      />
      <StockSheets ref={sheets} countryConfig={countryConfig} stockCountry={props.country} />
    </View>
  );
}

const stockKey = ({ obj }: StockCardRow): string => String(obj.stock_id);

interface CardProps {
  stock: StockCardRow;
  index: number;
  navigation: RouteOpener;
  sheets: { current: StockSheetsHandle | null };
}

function SectorDetailMemoizedCard({ sheets, ...card }: CardProps) {
  const stock: StockIdentity = card.stock.obj;
  return (
    <View style={styles().card}>
      <ScreenerStockCard
        {...card}
        stockNameLines={2}
        isOpen={card.index === 0}
        position={useExpandMode()}
        watchlistBtnState={useIsWatched(stock.stock_id)}
        showAlerts={() => sheets.current?.showAlerts(stock)}
        showPortfolio={() => sheets.current?.showPortfolio(stock)}
        showWatchlist={() => sheets.current?.showWatchlist(stock)}
      />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    fill: { flex: 1 },
    card: { marginHorizontal: wp(3), marginBottom: hp(1.48) },
  }),
);
