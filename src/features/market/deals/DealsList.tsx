/*
 * Draws a sortable list of cards for any kind of deal row; the caller gives the loader and a
 * `DealsKind` with the card and the pills. The loader's rows pass through `useSorted` with the
 * chosen pill and reach `LoadList` beside the loader itself. `drawCard` wraps each row in `Deal`,
 * which adds whether its stock is watched. The buttons of the cards reach the sheets through a
 * ref, so that one set of sheets serves the whole list.
 */
import { type ComponentType, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type ListLoader, useLoadState } from '@/core/load';
import { sortObjectList } from '@/core/mapping';
import type { BulkDealRow, InsiderTradeRow } from '@/core/services/market';
import { hp, themed, wp } from '@/core/theme';
import type { CountryScreenConfig, RouteOpener, StockCardValues } from '@/core/types';
import { StockSheets } from '@/ui/host';
import type { StockSheetsHandle } from '@/ui/host/types';
import {
  CurrencyDisclaimer,
  LoadList,
  NoMatchView,
  type ScrollEvent,
  SortingPills,
  type ToastProps,
  turnsUp,
  useIsWatched,
} from '@/ui/widgets';
import { useSorted } from '../useSorted';
import { BulkDealCard, InsiderTradedCard } from './DealCards';
import type { DealCardProps } from './TradesAndDealsCard';

/**
 * The name is more than a label: the chosen pill is marked and its direction worked out by it, so
 * names must differ within one kind.
 */
interface SortPill {
  name: string;
  /** The field that it sorts by. */
  id: string;
}

/** The two lists differ in their cards and in what they can be sorted by; the first pill is chosen. */
export interface DealsKind<Row extends StockCardValues> {
  /**
   * The country's settings are optional here, so that a card which doesn't read them fits as well
   * as one that does.
   */
  Card: ComponentType<DealCardProps<Row> & { countryConfig?: CountryScreenConfig }>;
  /**
   * Must not be empty, as the first pill seeds the sort state.
   */
  pills: readonly SortPill[];
}

export const bulkDeals: DealsKind<BulkDealRow> = {
  Card: BulkDealCard,
  pills: [
    { name: 'Date', id: 'date' },
    { name: 'Actions', id: 'get_action_display' },
    { name: '%Traded', id: 'traded_percent' },
    { name: 'Quantity', id: 'quantity' },
    { name: 'Price', id: 'price' },
  ],
};

/**
 * The ids are fields of the raw row, so "%Traded" sorts by `holdingP_change` itself and not by the
 * formatted text on the card.
 */
export const insiderTrades: DealsKind<InsiderTradeRow> = {
  Card: InsiderTradedCard,
  pills: [
    { name: 'Date', id: 'report_date' },
    { name: 'Stock', id: 'get_full_name' },
    { name: '%Traded', id: 'holdingP_change' },
    { name: 'Quantity', id: 'holding_change' },
    { name: 'Client Name', id: 'actor' },
    { name: 'Category', id: 'actor_category_text' },
    { name: 'Actions', id: 'transaction_type_text' },
    { name: 'Price', id: 'average_price' },
    { name: 'Value', id: 'transaction_value' },
  ],
};

interface Sort extends SortPill {
  isAscending: boolean;
}

/**
 * Stands outside the component, so it is the same function in every draw. The comma in `<Row,>`
 * keeps the parser from reading it as a JSX tag.
 */
const sortDeals = <Row,>(rows: readonly Row[], { id, isAscending }: Sort) =>
  sortObjectList(rows, id, isAscending);

export interface DealsListProps<Question, Row extends StockCardValues> {
  /**
   * Made and loaded by the caller; the code here starts no load of its own.
   */
  deals: ListLoader<Question, Row>;
  kind: DealsKind<Row>;
  navigation: RouteOpener;
  countryConfig?: CountryScreenConfig;
  isSelected: boolean;
  /** The screen's header follows it. */
  toolbarStateHandler?: (event: ScrollEvent) => void;
  toastPosition?: ToastProps['position'];
}

/** Deals or filings as cards, sorted on the device, with the sheets for their stocks. */
export function DealsList<Question, Row extends StockCardValues>(
  props: DealsListProps<Question, Row>,
) {
  const { deals, kind, navigation, countryConfig } = props;
  // Starts descending, which for dates means the newest first. The pill is read only on mount: a
  // later change of `kind` alone would leave the old pill chosen.
  const [sort, setSort] = useState<Sort>({ ...kind.pills[0], isAscending: false });
  // There are no rows before the first answer, so the header below asks for `sorted?.length` and
  // stays away until there is something to sort.
  const sorted = useSorted(useLoadState(deals).value?.rows, sort, sortDeals);
  const sheets = useRef<StockSheetsHandle>(null);

  // Memoised, so that a new sort order or another redraw hands the list the same `renderItem`;
  // only another kind, navigation or country makes a new one.
  const drawCard = useMemo(() => {
    const shared = {
      navigation,
      countryConfig,
      // The ref is read at the press, not here: when this first runs the sheets aren't mounted and
      // `current` is still null.
      showAlerts: (stock: Row) => sheets.current?.showAlerts(stock),
      showPortfolio: (stock: Row) => sheets.current?.showPortfolio(stock),
      showWatchlist: (stock: Row) => sheets.current?.showWatchlist(stock),
    };
    // The index is the place after sorting, not the one in the server's answer.
    return ({ item, index }: { item: Row; index: number }) => (
      <Deal Card={kind.Card} {...shared} stock={item} index={index} />
    );
  }, [kind, navigation, countryConfig]);

  // Comes after the hooks, which have to run in every draw. A tab that isn't selected draws
  // nothing but stays mounted, so it keeps its chosen sort.
  if (!props.isSelected) return null;
  return (
    <View style={styles().fill}>
      <LoadList
        loader={deals}
        rows={sorted}
        renderItem={drawCard}
        empty={NO_DEALS}
        onScroll={props.toolbarStateHandler}
        initialNumToRender={4}
        underMenu
        ItemSeparatorComponent={Gap}
        contentContainerStyle={styles().content}
        ListHeaderComponent={
          sorted?.length ? (
            <View style={styles().header}>
              <SortingPills
                data={kind.pills}
                selectedSortingPill={sort.name}
                isAscendingOrder={sort.isAscending}
                handleSortingPillPress={(pill) =>
                  setSort({ ...pill, isAscending: turnsUp(pill.name, sort.name, sort.isAscending) })
                }
              />
              <CurrencyDisclaimer countryConfig={countryConfig} />
            </View>
          ) : undefined
        }
      />
      <StockSheets
        ref={sheets}
        coverScreen
        countryConfig={countryConfig}
        toastPosition={props.toastPosition}
      />
    </View>
  );
}

interface DealProps<Row extends StockCardValues> extends DealCardProps<Row> {
  Card: DealsKind<Row>['Card'];
  countryConfig?: CountryScreenConfig;
}

/**
 * A component of its own because `useIsWatched` is a hook: it may run once per card here, but not
 * in the plain function that draws the items. Its result follows the spread and so wins over a
 * passed `watchlistBtnState`.
 */
function Deal<Row extends StockCardValues>({ Card, ...props }: DealProps<Row>) {
  return <Card {...props} watchlistBtnState={useIsWatched(props.stock.stock_id)} />;
}

const NO_DEALS = <NoMatchView message="No Results found" />;

const Gap = () => <View style={styles().gap} />;

const styles = themed(() =>
  StyleSheet.create({
    fill: { flex: 1 },
    content: { paddingHorizontal: wp(3) },
    /** The pills run from edge to edge. */
    header: { marginHorizontal: -wp(3) },
    gap: { height: hp(1.48) },
  }),
);
