/*
 * Shows the user's holdings as cards, with totals, sorting, a search and a choice of what is
 * listed. A question made of filter, type and an optional filter list id goes to a loader, whose
 * answer holds rows, totals, pills and sort; the drawing reads from there. State holds only what
 * lies on top of it, such as the search text and its matches. New loads start from focus, trades,
 * changed portfolios and finished purchases, or from a parent that calls the methods through the
 * ref.
 */
import { createRef, PureComponent } from 'react';
import { type FlatList, Image, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { POST_METHOD } from '@/core/constants';
import { ListLoader } from '@/core/load';
import { PORTFOLIO_HOLDINGS_URL_V2 } from '@/core/request/endpoints';
import { mapSession, type SessionProps } from '@/core/session';
import { type RootState, store } from '@/core/store';
import { saveHoldingSortingDetails } from '@/core/store/actions';
import { loadPortfolio } from '@/core/store/loaders';
import {
  colors,
  globalStyles,
  hp,
  icons,
  newColors,
  themed,
  typographyStyles,
  wp,
} from '@/core/theme';
import { followTrades, trades } from '@/core/trades';
import type { Id, PortfolioEntry, RouteOpener, StockCardRow } from '@/core/types';
import { getCountryConfigValues } from '@/core/utils';
import { Tappable } from '@/platform/tappable';
import { EmptyHoldings, HoldingsCard } from '@/ui/display';
import {
  type HostedTabProps,
  PriceFormatSelector,
  StockAddBottomSheet,
  StockSheets,
  type StockSheetsHandle,
  type ToastHandle,
} from '@/ui/host';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import {
  type Emptiness,
  EmptyView,
  LoadingView,
  LoadList,
  NoMatchView,
  SearchBoxwithCloseButton,
  SortingPills,
  SVScrollView,
  Toast,
} from '@/ui/widgets';
import { AddHoldingFlow, type AddHoldingsHandle } from '../AddHoldings';
import { ChoiceList, chosenAmong } from '../ChoiceList';
import { SortingTagWithIcon } from '../widgets';
import { HoldingsTotalsCard } from './HoldingsTotalsCard';
import {
  ALL_ACCOUNTS,
  ALL_MFS,
  ALL_STOCKS,
  findByCode,
  type Holdings,
  type HoldingsBody,
  type HoldingsFilter,
  type HoldingsQuestion,
  type HoldingsSort,
  isPortfolio,
  pillName,
  type SortPill,
  sortHoldings,
  toFields,
  toHoldings,
  turnSort,
  withSort,
} from './holdingsData';
import { SellFifoSheet, type SellFifoSheetHandle } from './SellFifoSheet';

interface Navigation extends RouteOpener {
  isFocused?: () => boolean;
  addListener?: (event: 'focus' | 'blur', listener: () => void) => () => void;
}

/**
 * The host's props are optional, so the code below has to manage without `baseRef`, `navigation`
 * or a parent that listens.
 */
interface Props extends SessionProps, Partial<Omit<HostedTabProps, 'ref'>> {
  navigation?: Navigation;
  isExpandAll?: boolean;
  /** Told each time what the list shows is chosen otherwise. */
  onSelectedFilter?: (filter: HoldingsFilter) => void;
  portfolio: PortfolioEntry[];
  loadPortfolio: (...request: Parameters<typeof loadPortfolio>) => void;
  saveHoldingSortingDetails: typeof saveHoldingSortingDetails;
}

interface State {
  searchActive: boolean;
  /**
   * Set together with `found` while typing and on ending the search, so that matches do not stand
   * under a text they do not belong to.
   */
  searchText: string;
  /** The matches of the search text; none while nothing has been typed since the last load. */
  found?: StockCardRow[];
  isSorting: boolean;
}

/** Long enough for the press itself to draw first. */
const SORT_MS = 32;

/** What the user holds: in all accounts, of one kind, or in one portfolio. */
class HoldingsScreen extends PureComponent<Props, State> {
  override state: State = { searchActive: false, searchText: '', isSorting: false };

  private readonly toast = createRef<ToastHandle>();
  private readonly list = createRef<FlatList<StockCardRow>>();
  private readonly filterSheet = createRef<StockAddBottomSheetHandle>();
  private readonly addHoldings = createRef<AddHoldingsHandle>();
  private readonly stockSheets = createRef<StockSheetsHandle>();
  private readonly sellSheet = createRef<SellFifoSheetHandle>();
  private removeListeners: ((() => void) | undefined)[] = [];
  /**
   * The sort that is still waiting, kept so that another press or the unmounting can cancel it.
   */
  private sorting: ReturnType<typeof setTimeout> | undefined;
  /** The direction outlives the list that it was chosen for. */
  private isAscending = store.getState().user.holdingsSortingDetails.order;
  /**
   * The filter last told to the parent. It starts as the one shown before any question, so the
   * parent is not told of that one.
   */
  private reported: HoldingsFilter = ALL_ACCOUNTS;

  /**
   * Keeps the question and its answer. A renewal of what is already shown takes over the sort on
   * screen, applied to the new figures; other answers stay in the order that `toHoldings` gives
   * them from the saved sort.
   */
  private readonly holdings = new ListLoader<HoldingsQuestion, StockCardRow, Holdings>({
    request: ({ question, server }) =>
      server<HoldingsBody | null>(
        { path: PORTFOLIO_HOLDINGS_URL_V2, method: POST_METHOD, fields: toFields(question) },
        ({ body }) => {
          // The pill is read from the store when the answer arrives, the direction from the field.
          // The field also knows a direction chosen in a filter's table, which is not saved.
          const { pillName: key } = store.getState().user.holdingsSortingDetails;
          const saved = { key, isAscending: this.isAscending };
          return toHoldings(body, Boolean(question.filterListId), saved);
        },
      ),
    // The order of a filter's table is kept nowhere else.
    arrange: (answer, running, shown) =>
      running === 'renew' && shown
        ? withSort({ ...answer, rows: sortHoldings(answer.rows, shown.sort) }, shown.sort)
        : answer,
    changes: () => trades.count,
    dropsOld: true,
    isOfToday: true,
    // A function, so that the host is taken from the current props and not from those at creation.
    host: () => this.props.baseRef,
    // Other stocks under the text that was searched for would be taken for the ones found.
    onAnswer: ({ rows }) =>
      this.setState(({ found, searchText }) => ({ found: found && findByCode(rows, searchText) })),
    onChange: () => {
      // The question may have changed with this call, and neither it nor the answer is React
      // state. So the parent is told here if the filter is another one, and the draw is asked for
      // by hand.
      this.report(this.filter);
      this.forceUpdate();
    },
  });

  override componentDidMount() {
    const { navigation } = this.props;
    this.removeListeners = [
      navigation?.addListener?.('focus', () => {
        // A tab that is not selected asks for nothing when the screen gets the focus;
        // `componentDidUpdate` sees to it when the tab is shown again.
        if (this.props.isSelected) this.getData();
      }),
      navigation?.addListener?.('blur', () => this.sellSheet.current?.drop()),
      followTrades(this.holdings, () => {
        // Under another screen it waits for the focus.
        if (this.props.isSelected && navigation?.isFocused?.() !== false) {
          // Without `isFocused` the comparison with false lets the load through, so a tab without
          // navigation follows trades as long as it is selected.
          this.checkForCurrentFilter();
        }
      }),
    ];
  }

  override componentDidUpdate({ isSelected, portfolio }: Props) {
    // Compared by identity, which works because the store's array, or the one shared empty array,
    // is passed on as it is.
    if (portfolio !== this.props.portfolio) this.followPortfolios();
    const isShownAgain = this.props.isSelected && !isSelected;
    // Catches up on what was left out while another tab was shown. If the answer is not old,
    // coming back costs no request.
    if (isShownAgain && this.holdings.isOld) this.checkForCurrentFilter();
  }

  private followPortfolios() {
    const { question } = this.holdings;
    // Filters that are not a portfolio do not depend on the list, and before the first question
    // there is nothing to adjust.
    if (!question || !isPortfolio(question.filter)) return;
    const filter = chosenAmong(this.props.portfolio, question.filter, ALL_ACCOUNTS);
    // Asks only if another filter has come out, with `ALL_ACCOUNTS` handed over as the fallback.
    // Type and filter list id are kept from the question before.
    if (filter !== question.filter) this.show({ ...question, filter });
  }

  override componentWillUnmount() {
    // A sort still waiting would otherwise set state and patch the loader after the screen is
    // gone.
    clearTimeout(this.sorting);
    this.holdings.drop();
    // Without navigation the first two entries are undefined, hence the optional call.
    for (const remove of this.removeListeners) remove?.();
  }

  /** An answer may come once another tab is shown. */
  private showToast = (text: string) => {
    // The tab's own toast is mounted only while the tab is drawn. `render` gives null when the tab
    // is not selected; the ref is empty then, and the host shows the text instead.
    if (this.toast.current) this.toast.current.show(text);
    else this.props.baseRef?.showToast(text);
  };

  // What is shown

  private get filter(): HoldingsFilter {
    return this.holdings.question?.filter ?? ALL_ACCOUNTS;
  }

  private report(filter: HoldingsFilter) {
    // The loader reports each change, not only a new filter, so the same object is held back here.
    // Without this the parent would be told again with every step of a load.
    if (filter === this.reported) return;
    this.reported = filter;
    this.props.onSelectedFilter?.(filter);
  }

  getData = () => {
    this.checkForCurrentFilter();
    const { baseURL, appToken, userState } = this.props;
    // A new list comes back as the `portfolio` prop and passes through `followPortfolios`. Guests
    // have no portfolios to ask for.
    if (!userState.isGuestUser) this.props.loadPortfolio(baseURL, appToken, userState.token);
  };

  /** Asks anew, whatever is on its way: the holdings may have changed since. */
  checkForCurrentFilter = () => this.holdings.turn({ filter: this.filter, type: 'filter' });

  /**
   * Index 0 stands for `ALL_STOCKS` and every other index for `ALL_MFS`; `type` goes into the
   * question unchanged.
   */
  changeHolding = (type: string, index: number) =>
    this.show({ filter: index === 0 ? ALL_STOCKS : ALL_MFS, type });

  /** `index` is the place of the filter in its list, which the filter itself tells as well. */
  getHoldingsList = (
    type = this.holdings.question?.type ?? 'filter',
    _index?: number,
    filterListId?: Id,
  ) => {
    // The type "normal" goes back to all accounts, the others keep the current filter. A call with
    // (undefined, undefined, 7) keeps type and filter and adds the id 7. As the question is built
    // anew, a call without an id takes an earlier one away.
    const filter = type === 'normal' ? ALL_ACCOUNTS : this.filter;
    this.show({ filter, type, filterListId });
  };

  private choose = (filter: HoldingsFilter) => {
    this.filterSheet.current?.closeDialog();
    this.show({ filter, type: 'filter' });
  };

  private show(question: HoldingsQuestion) {
    // Jumps to the top before the question changes, so that the new list is not entered at the
    // depth where the old one was left. While nothing is drawn the ref is empty and the jump is
    // skipped.
    this.list.current?.scrollToOffset({ offset: 0, animated: false });
    this.holdings.load(question);
  }

  // Sorting and searching

  private handleSortingClick = (pill: SortPill) => {
    // Sorting works on the answer at hand; before the first one there are no pills to press.
    const { value } = this.holdings;
    if (!value) return;
    const sort = turnSort(value, pill);
    // Kept for a filter's table too, so that the next answer takes the same direction although
    // nothing was saved.
    this.isAscending = sort.isAscending;
    // The saved pill belongs to the list without a filter list id. Saving one from a filter's
    // table would carry its key over to the other list.
    if (!this.holdings.question?.filterListId) {
      this.props.saveHoldingSortingDetails({ order: sort.isAscending, pillName: sort.key });
    }
    // The loading view is drawn first and the sort waits for the timer, since sorting in the same
    // turn would hold up that draw. A second press cancels the sort that is still waiting, so only
    // the last one runs.
    this.setState({ isSorting: true });
    clearTimeout(this.sorting);
    this.sorting = setTimeout(() => this.sort(sort, pill.name), SORT_MS);
  };

  /** During a search the whole list is sorted as well: the marked pill still stands when it has ended. */
  private sort(sort: HoldingsSort, columnName: string) {
    // `found` stays undefined outside a search, and then only the loader's rows are sorted.
    const { found } = this.state;
    this.setState({ isSorting: false, found: found && sortHoldings(found, sort, columnName) });
    // Sort and rows change in one patch, so that the marked pill and the order of the cards agree
    // in each draw.
    this.holdings.patch((value) => ({
      ...withSort(value, sort),
      rows: sortHoldings(value.rows, sort, columnName),
    }));
  }

  /**
   * Searches all loaded rows, not the matches so far, so deleting a letter can bring stocks back.
   */
  private handleSearchText = (searchText: string) =>
    this.setState({ searchText, found: findByCode(this.holdings.rows, searchText) });

  /**
   * With `found` undefined the list gets no rows of its own from here and shows those of the
   * loader again.
   */
  private endSearch = () =>
    this.setState({ searchActive: false, searchText: '', found: undefined });

  // Drawing

  /**
   * After a sort or another search the cards start anew: the first one unfolded, the others not. Where
   * only new figures have moved a card, it stays as the user has it.
   */
  private keyOf = ({ obj }: StockCardRow): string => {
    // The parts that make up the key besides the stock. Stock 5 under "pe", descending, gets "5
    // pe false", and "5 s pe false" while "s" is searched for. A changed key makes React mount a
    // new card; an unchanged one lets the card keep its state even if its place differs.
    const { key, isAscending } = this.holdings.value?.sort ?? {};
    const { found, searchText } = this.state;
    return [obj.stock_id, found && searchText, key, isAscending].join(' ');
  };

  private renderItem = ({ item, index }: { item: StockCardRow; index: number }) => {
    // In the list of one portfolio each card gets the check mark on its portfolio button;
    // otherwise the icon is left to the card.
    const isHeldHere = isPortfolio(this.filter);
    return (
      <View style={styles().card}>
        <HoldingsCard
          stock={item}
          index={index}
          position={Boolean(this.props.isExpandAll)}
          totalCurrentValue={this.holdings.value?.gainData.totalCurrentValue}
          isTableTopFilterActive={Boolean(this.holdings.question?.filterListId)}
          highlightNegatives
          navigation={this.props.navigation}
          firstButtonClick={() => this.sellSheet.current?.sell(item.obj, this.filter[0])}
          secondButtonClick={() => {
            // The FIFO sheet is dropped before another sheet opens, here as well as for the filter
            // sheet and when the screen loses the focus.
            this.sellSheet.current?.drop();
            this.stockSheets.current?.showPortfolio(item.obj);
          }}
          thirdButtonClick={() =>
            this.props.navigation?.navigate?.('HoldingsDetail', { holdingData: item })
          }
          portfolioIconSource={isHeldHere ? icons.checkMarkBlue : undefined}
        />
      </View>
    );
  };

  private renderFilterRow() {
    const { searchActive } = this.state;
    // Without a token the search button is drawn, but pressing it does nothing.
    const hasToken = Boolean(this.props.userState.token);
    return (
      <View style={styles().filterRow}>
        <Text style={styles().showing}>Showing</Text>
        <SortingTagWithIcon
          TagText={this.filter[1]}
          onPress={() => {
            this.sellSheet.current?.drop();
            this.filterSheet.current?.RBSheet.open();
          }}
        />
        {!searchActive && (
          <Tappable
            accessibilityRole="button"
            accessibilityLabel="Search"
            hitSlop={12}
            style={styles().search}
            onPress={() => hasToken && this.setState({ searchActive: true })}
          >
            <Image source={icons.searchDual} style={globalStyles.mediumIcon} />
          </Tappable>
        )}
      </View>
    );
  }

  private renderTotals() {
    const { value, isValueOfOther } = this.holdings;
    // While another question is on its way the loader may still hold the former answer, whose
    // totals would stand under the name of the new filter.
    if (!value || isValueOfOther) return undefined;
    // Counts the matches during a search and all rows otherwise. An empty array is not nullish, so
    // a search without matches counts 0 and hides totals and pills. The totals themselves stay
    // those of the whole list, also while only matches are shown.
    if ((this.state.found ?? value.rows).length === 0) return undefined;
    return (
      <View>
        <View style={styles().totals}>
          <HoldingsTotalsCard totals={value.gainData} />
        </View>
        <PriceFormatSelector />
        <SortingPills
          data={value.pills}
          activePillkey="sortKey"
          selectedSortingPill={value.sort.key}
          isAscendingOrder={value.sort.isAscending}
          renderName={pillName}
          handleSortingPillPress={this.handleSortingClick}
        />
      </View>
    );
  }

  /**
   * An empty `found` is still truthy, so a search without matches gets its message, while a list
   * with no holdings offers to add some. Both take the refresh control, so pulling down works
   * without any cards.
   */
  private renderEmpty: Emptiness = (refreshControl) =>
    this.state.found ? (
      <NoMatchView message="No Results found" refreshControl={refreshControl} />
    ) : (
      <SVScrollView contentContainerStyle={styles().empty} refreshControl={refreshControl}>
        <EmptyHoldings onPressAddHoldings={() => this.addHoldings.current?.handlePopup()} />
      </SVScrollView>
    );

  private renderFilterSheet() {
    const { portfolio } = this.props;
    // Without a country configuration only the portfolios are offered.
    const kinds: readonly HoldingsFilter[] = getCountryConfigValues()?.HOLDINGS_CATEGORY_LIST ?? [];
    // The kinds come before the portfolios. The group ends after the row for all accounts only if
    // portfolios follow, so no division is left at the end of the list.
    return (
      <StockAddBottomSheet
        ref={this.filterSheet}
        coverScreen
        actionText="Showing list of:"
        modalMainView={styles().sheet}
      >
        <ChoiceList
          rows={[...kinds, ...portfolio]}
          labelOf={([, label]) => label}
          isChosen={([, label]) => label === this.filter[1]}
          endsGroup={([, label]) => label === ALL_ACCOUNTS[1] && portfolio.length > 0}
          onChoose={this.choose}
        />
      </StockAddBottomSheet>
    );
  }

  override render() {
    const { isSelected, isExpandAll, toolbarStateHandler, baseRef, userState } = this.props;
    const { found, searchActive, searchText, isSorting } = this.state;
    // A tab that is not selected draws nothing but stays mounted: the loader, its listeners and
    // the search text outlast the change of tabs, while the refs to sheets and list are empty.
    // That is why they are called with `?.` above.
    if (!isSelected) return null;
    // Guests get a fixed page, without list or sheets.
    if (userState.isGuestUser) {
      return (
        <EmptyView
          imageSrc={require('@/assets/icons/no-match-grey.png')}
          heading="No Holdings Available"
          message="Create and add stocks to your portfolios and stay constantly updated about them"
        />
      );
    }
    // `rows` is undefined outside a search, which leaves the choice to the loader. `extraData` is
    // needed because a list does not draw its rows again for a change it is not told of, here the
    // folding and unfolding of all cards.
    return (
      <View style={styles().screen}>
        <LoadList
          loader={this.holdings}
          listRef={this.list}
          rows={found}
          underMenu
          initialNumToRender={3}
          header={
            <>
              {searchActive && (
                <View style={styles().searchBox}>
                  <SearchBoxwithCloseButton
                    autoFocus
                    value={searchText}
                    onChangeText={this.handleSearchText}
                    onClearPress={this.endSearch}
                  />
                </View>
              )}
              {this.renderFilterRow()}
            </>
          }
          ListHeaderComponent={this.renderTotals()}
          empty={this.renderEmpty}
          keyExtractor={this.keyOf}
          renderItem={this.renderItem}
          extraData={isExpandAll}
          onScroll={toolbarStateHandler}
        />
        {isSorting && <LoadingView />}
        {this.renderFilterSheet()}
        <AddHoldingFlow
          ref={this.addHoldings}
          baseRef={baseRef}
          coverScreen
          addHoldingsResponse={(result) => {
            // Any result but "failed" may have changed the holdings, so the list is loaded again.
            if (result !== 'failed') this.checkForCurrentFilter();
          }}
        />
        <StockSheets
          ref={this.stockSheets}
          coverScreen
          countryConfig={getCountryConfigValues()}
          showToast={this.showToast}
          onPurchase={this.checkForCurrentFilter}
        />
        <SellFifoSheet
          ref={this.sellSheet}
          baseRef={baseRef}
          showToast={this.showToast}
          reload={this.checkForCurrentFilter}
        />
        <Toast ref={this.toast} position="bottom" offset={hp(20)} />
      </View>
    );
  }
}

/**
 * `flexGrow` in `empty` fills the height, so that the offer to add holdings stands in the middle
 * and can still scroll when it is taller than the screen.
 */
const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1 },
    searchBox: { paddingHorizontal: wp(4.27), paddingTop: wp(3.2) },
    filterRow: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: wp(2.13),
      minHeight: 44,
      paddingHorizontal: wp(4.27),
      paddingVertical: wp(2.13),
    },
    showing: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    search: { marginLeft: 'auto' },
    totals: { paddingHorizontal: wp(4.27) },
    card: { paddingHorizontal: wp(4.27), paddingBottom: wp(3.2), backgroundColor: colors.whiteTwo },
    empty: { flexGrow: 1, justifyContent: 'center' },
    sheet: { height: hp(67) },
  }),
);

/**
 * Shared on purpose of identity: `componentDidUpdate` compares the lists by reference, and a new
 * empty array for each change in the store would run `followPortfolios` every time.
 */
const NO_PORTFOLIOS: PortfolioEntry[] = [];

const mapStateToProps = (state: RootState) => ({
  ...mapSession(state),
  portfolio: state.portfolio.portfolio ?? NO_PORTFOLIOS,
});

/**
 * `forwardRef` hands the parent's ref on to the class, where `getData`, `changeHolding` and
 * `getHoldingsList` are called from outside. Without it a parent could not reach them through the
 * connected component.
 */
export default connect(mapStateToProps, { loadPortfolio, saveHoldingSortingDetails }, null, {
  forwardRef: true,
})(HoldingsScreen);
