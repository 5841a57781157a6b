/*
 * Shows the user's sales with their totals, filtered by category and period or narrowed to one
 * searched stock. What is asked is a `SalesQuestion` held by the `sales` loader, which fetches
 * pages, has them arranged and redraws the screen through `forceUpdate`; only the search text and
 * the sort live in React state. Choosing a tag, a search result or an emptied box loads a new
 * question. Correcting or undoing a sale patches the rows at once and then renews the pages, with
 * `isReckoning` marking the time until the server's totals arrive. The host starts the first load
 * by calling `getData` through the ref.
 */
import { createRef, PureComponent } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { POST_METHOD } from '@/core/constants';
import { ListLoader, TypeAhead } from '@/core/load';
import { PORTFOLIO_TRANSACTIONS_URL } from '@/core/request/endpoints';
import { mapSession, type SessionProps } from '@/core/session';
import type { RootState } from '@/core/store';
import { loadPortfolio } from '@/core/store/loaders';
import { hp, themed, wp } from '@/core/theme';
import { followTrades, trades } from '@/core/trades';
import type {
  PortfolioEntry,
  RouteOpener,
  StockCardRow,
  StockSearchResult,
  TableColumn,
} from '@/core/types';
import { getCountryConfigValues } from '@/core/utils';
import { stockSearch } from '@/features/stock';
import { CardButton, isMutualFund, ScreenerStockCard } from '@/ui/display';
import {
  type HostedTabProps,
  PriceFormatSelector,
  StockAddBottomSheet,
  type ToastHandle,
} from '@/ui/host';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import {
  LoadFrame,
  LoadingView,
  LoadList,
  type RowSort,
  SearchBoxwithCloseButton,
  SearchStockResultsComponent,
  SortingPills,
  SVScrollView,
  Toast,
  turnSort,
} from '@/ui/widgets';
import { ChoiceList, chosenAmong } from '../ChoiceList';
import { inOrder, keepOrder } from '../rowOrder';
import { EmptyTransaction, SortingTagWithIcon } from '../widgets';
import { PeriodList } from './PeriodList';
import { type FinancialPeriod, getStaticDateRange } from './periods';
import { SaleSheet, type SaleSheetHandle } from './SaleSheet';
import { SalesTotalsCard } from './SalesTotalsCard';
import {
  ALL_PORTFOLIOS,
  type CorrectedSale,
  isFundList,
  isKind,
  type Sales,
  type SalesBody,
  type SalesQuestion,
  type TransactionCategory,
  toFields,
  toSales,
  toSortOptions,
  withCorrection,
} from './salesData';

interface Props extends SessionProps, Partial<Omit<HostedTabProps, 'ref'>> {
  navigation?: RouteOpener;
  isExpandAll?: boolean;
  portfolio: PortfolioEntry[];
  /** The cards write their gains in it. */
  priceFormat: string;
  loadPortfolio: (...request: Parameters<typeof loadPortfolio>) => void;
}

interface State {
  /**
   * The text in the box, which is not the question: the list changes only once a result is
   * pressed.
   */
  searchText: string;
  /**
   * Unset until a pill is pressed. Until then the pills are drawn from `NEWEST_FIRST`.
   */
  sort?: RowSort;
}

const LEAST_LETTERS = 2;
const FIRST_PAGE = 0;
/** As the server sends them. */
const NEWEST_FIRST: RowSort = { by: 'Sell Date', isAscending: false };

/** A card is open with its sale, not with its place. */
const saleKey = ({ obj }: StockCardRow, index: number): string => String(obj.id ?? index);

/** What the user has sold, and what each sale has brought. */
class TransactionsScreen extends PureComponent<Props, State> {
  override state: State = { searchText: '' };

  /**
   * Worked out once for each mounted screen, so the objects keep their identity while the user
   * chooses among them.
   */
  private readonly periods = getStaticDateRange(new Date());
  /**
   * The question before anything has been chosen, and also what the tags show while one stock is
   * listed.
   */
  private readonly everything: SalesQuestion = {
    category: ALL_PORTFOLIOS,
    period: this.periods[0],
  };
  private readonly toast = createRef<ToastHandle>();
  private readonly categorySheet = createRef<StockAddBottomSheetHandle>();
  private readonly periodSheet = createRef<StockAddBottomSheetHandle>();
  private readonly saleSheet = createRef<SaleSheetHandle>();
  /**
   * Set by the first request and never reset, so it outlives changes of the question.
   */
  private hasAsked = false;
  /** What the user has changed here is not in the figures yet. */
  private isReckoning = false;
  private endTrades?: () => void;

  /**
   * `arrange` runs with the current sort and the rows on show. Take rows A, B, C on show and a
   * renewal that brings C, B, A: they keep the order A, B, C, while a newly loaded question is put
   * in the order of the chosen sort.
   */
  private readonly sales = new ListLoader<SalesQuestion, StockCardRow, Sales>({
    // A later page has its number in `next`. Without one, the first request sends no page number
    // and later ones send 0, so opening, "Load More" and a renewal of both pages ask for none, 1,
    // 0, 1.
    request: ({ question, next, server }) => {
      // The very first question names no page.
      const pageNumber = next ?? (this.hasAsked ? FIRST_PAGE : undefined);
      // Set after `pageNumber` has been worked out; the other way round even the first request
      // would name page 0.
      this.hasAsked = true;
      server<SalesBody | null>(
        {
          path: PORTFOLIO_TRANSACTIONS_URL,
          method: POST_METHOD,
          fields: toFields(question, pageNumber),
        },
        (reply) => toSales(reply, pageNumber ?? FIRST_PAGE),
      );
    },
    changes: () => trades.count,
    dropsOld: true,
    // What nobody has asked for moves no sale from where the user has it, nor does a change of his own.
    arrange: (sales, running, shown) => ({
      ...sales,
      rows:
        shown && (running === 'more' || running === 'renew' || this.isReckoning)
          ? keepOrder(sales.rows, shown.rows)
          : inOrder(sales.rows, this.state.sort),
    }),
    host: () => this.props.baseRef,
    onChange: () => {
      // Without this the loading mark would stay above the failure, because `render` draws it
      // whenever `isReckoning` is set and nothing runs.
      if (this.sales.getState().failure) this.isReckoning = false;
      this.forceUpdate();
    },
    // The totals now include the change, so the mark goes and later loads follow the chosen sort
    // again.
    onAnswer: () => this.endReckoning(),
    onGiveUp: () => {
      // Ends the reckoning before the reload, so that `arrange` does not hold on to the old order
      // on its account.
      this.endReckoning();
      // Money that may be wrong needs a word: this one tells what goes wrong.
      if (this.props.isSelected) this.reload();
    },
    // Each sale says which one it was made from.
    subject: 'portfolioNames',
  });

  /**
   * Kept apart from the sales: its results are drawn over the list in `renderBody` and leave the
   * loaded sales as they are.
   */
  private readonly stockSearch = stockSearch(() => this.forceUpdate());

  /**
   * Passes typed text on to the stock search from two letters; the same loader is cleared through
   * it.
   */
  private readonly typeAhead = new TypeAhead({
    least: LEAST_LETTERS,
    ask: this.stockSearch.load,
    clear: this.stockSearch.clear,
  });

  override componentDidMount() {
    // A hidden tab asks for nothing when trades change. `componentDidUpdate` makes up for it once
    // the tab is shown again.
    this.endTrades = followTrades(this.sales, () => {
      if (this.props.isSelected) this.reload();
    });
  }

  override componentDidUpdate({ isSelected, portfolio }: Props) {
    // Compared by identity, so a reloaded portfolio list counts as new even if its entries read
    // the same.
    if (portfolio !== this.props.portfolio) this.followPortfolios();
    const isShownAgain = this.props.isSelected && !isSelected;
    // Coming back to the tab costs a request only if the sales have become old in the meantime.
    if (isShownAgain && this.sales.isOld) this.reload();
  }

  private followPortfolios() {
    const { question } = this;
    // Only a portfolio of the user can be renamed or removed by a new list. All portfolios and the
    // kinds stay as they are.
    const { category: chosen } = question;
    // All portfolios have no key.
    if (!chosen[0] || isKind(chosen)) return;
    const category = chosenAmong(this.props.portfolio, chosen, ALL_PORTFOLIOS);
    // Loads only if another entry has to take the place of the chosen one. The spread keeps the
    // period and a searched stock.
    if (category !== chosen) this.sales.load({ ...question, category });
  }

  override componentWillUnmount() {
    // The trades are let go first, then the loaders, as their callbacks would redraw a screen that
    // is gone.
    this.endTrades?.();
    this.sales.drop();
    this.stockSearch.drop();
    this.typeAhead.drop();
  }

  /** An answer may come once another tab is shown. */
  private showToast = (text: string) => {
    // The screen's own toast is mounted only while the tab is selected, since `render` otherwise
    // returns null; then the host shows the text.
    if (this.toast.current) this.toast.current.show(text);
    else this.props.baseRef?.showToast(text);
  };

  // What is shown

  private get question(): SalesQuestion {
    // The loader has no question before its first load, so the very first `reload` asks for
    // `everything`.
    return this.sales.question ?? this.everything;
  }

  /** What the tags tell of it. A stock that was searched for shows all of its sales. */
  private get shown(): SalesQuestion {
    // If "Year till date" is chosen and then a stock is searched for, the tag reads "Most Recent",
    // though the question still carries the year for the way back.
    return this.question.stockId === undefined ? this.question : this.everything;
  }

  /**
   * Called by the host through the forwarded ref. Portfolios are loaded as well, because the
   * category sheet and the sale sheet offer them; a guest has none to load.
   */
  getData = () => {
    this.reload();
    const { baseURL, appToken, userState } = this.props;
    if (!userState.isGuestUser) this.props.loadPortfolio(baseURL, appToken, userState.token);
  };

  /** Asks anew for what is shown, whatever is on its way: the sales may have changed since. */
  private reload = () => this.sales.turn(this.question);

  private chooseCategory = (category: TransactionCategory) => {
    this.categorySheet.current?.closeDialog();
    // The new question has no `stockId`, so choosing a category also leaves the sales of a single
    // stock. The period stays.
    this.show({ category, period: this.question.period });
  };

  private choosePeriod = (period: FinancialPeriod) => {
    this.periodSheet.current?.closeDialog();
    // The counterpart of `chooseCategory`: here the category stays and a searched stock is given
    // up.
    this.show({ category: this.question.category, period });
  };

  /** A stock that was searched for gives way to the whole list. */
  private show(question: SalesQuestion) {
    // Emptying the text also goes through `typeAhead`, so search results do not stay drawn in
    // front of the list that is loaded next.
    this.handleSearchText('');
    this.sales.load(question);
  }

  // Searching and sorting

  private handleSearchText = (searchText: string) => {
    this.setState({ searchText });
    this.typeAhead.type(searchText);
  };

  private clickResult = ({ stock_id: stockId }: StockSearchResult) => {
    Keyboard.dismiss();
    // `renderBody` shows the results as long as the search has a value, so they must go before the
    // sales can be seen.
    this.stockSearch.clear();
    // Category and period stay in the question beneath the stock. `toFields` does not send them,
    // but `endSearch` needs them to return to the earlier list.
    this.sales.load({ ...this.question, stockId });
  };

  private endSearch = () => {
    // Takes everything but `stockId`, which turns the question back into the one before the
    // search.
    const { category, period } = this.question;
    this.show({ category, period });
  };

  /** Under an emptied box the sales of one stock would look like all of them. */
  private type = (text: string) => {
    // Emptying the box while no stock is chosen just ends the search and sends no new question for
    // the sales.
    if (text === '' && this.question.stockId !== undefined) this.endSearch();
    else this.handleSearchText(text);
  };

  private pull = () => {
    // Refreshing keeps the question; with a stock chosen, the pull leads back to the whole list
    // instead.
    if (this.question.stockId === undefined) this.sales.refresh();
    else this.endSearch();
  };

  private handleSortingClick = ({ name = '' }: TableColumn) => {
    // With no sort chosen yet, the turn starts from `NEWEST_FIRST`, so pressing the marked "Sell
    // Date" pill turns that order round.
    const sort = turnSort(this.state.sort ?? NEWEST_FIRST, name);
    this.setState({ sort });
    // Uses the local `sort`, as `this.state` may still hold the old one right after `setState`.
    // The rows on show are sorted without a request.
    this.sales.patch((value) => ({ ...value, rows: inOrder(value.rows, sort) }));
  };

  // Changes

  private onCorrected = (saleId: unknown, sale: CorrectedSale) => {
    // The card shows the corrected values at once, while profit and totals wait for `reckon`.
    this.sales.patch((value) => ({ ...value, rows: withCorrection(value.rows, saleId, sale) }));
    this.reckon();
  };

  private onUndone = (saleId: unknown) => {
    // Removes the row by the id of the sale, so other sales of the same stock stay.
    this.sales.patch((value) => ({
      ...value,
      rows: value.rows.filter(({ obj }) => obj.id !== saleId),
    }));
    this.reckon();
  };

  /** Profit and totals are worked out by the server. The pages that the user has brought stay. */
  private reckon() {
    // Must be set before `renew`, because `arrange` and `onChange` may read it while the renewal
    // runs.
    this.isReckoning = true;
    this.sales.renew();
  }

  private endReckoning() {
    this.isReckoning = false;
    // `isReckoning` is not state, so without this the loading mark would remain on the screen.
    this.forceUpdate();
  }

  // Drawing

  private renderItem = ({ item, index }: { item: StockCardRow; index: number }) => (
    <View style={styles().card}>
      <ScreenerStockCard
        stock={item}
        index={index}
        position={this.props.isExpandAll}
        appliedPageName="transactions"
        relatedPortfolio
        preventOverView={isFundList(this.shown.category) || isMutualFund(item.obj.page_type)}
        navigation={this.props.navigation}
      >
        <View style={styles().buttons}>
          <CardButton
            ButtonName="Undo Sell"
            disableImg
            style={styles().button}
            onPress={() => this.saleSheet.current?.open('undo', item)}
          />
          <CardButton
            ButtonName="Edit"
            disableImg
            style={styles().button}
            onPress={() => this.saleSheet.current?.open('edit', item)}
          />
        </View>
      </ScreenerStockCard>
    </View>
  );

  private renderTop() {
    // Reads `shown` and not `question`, so the tags never claim a filter that the sales of one
    // stock do not obey.
    const { category, period } = this.shown;
    return (
      <View style={styles().top}>
        <SearchBoxwithCloseButton
          value={this.state.searchText}
          onChangeText={this.type}
          onClearPress={this.endSearch}
        />
        <View style={styles().tags}>
          <SortingTagWithIcon
            TagText={category[1]}
            onPress={() => this.categorySheet.current?.RBSheet.open()}
          />
          <SortingTagWithIcon
            TagText={period.range}
            onPress={() => this.periodSheet.current?.RBSheet.open()}
          />
        </View>
      </View>
    );
  }

  private renderTotals() {
    const { value, isValueOfOther } = this.sales;
    const { by, isAscending } = this.state.sort ?? NEWEST_FIRST;
    // Totals of another question would look like those of the chosen one, so they are left out
    // until its own have come, as they are when there are no sales.
    if (!value?.rows.length || isValueOfOther) return undefined;
    return (
      <View>
        <View style={styles().totals}>
          <SalesTotalsCard totals={value} />
        </View>
        <PriceFormatSelector />
        <SortingPills
          data={toSortOptions(value.columns, by)}
          selectedSortingPill={by}
          isAscendingOrder={isAscending}
          handleSortingPillPress={this.handleSortingClick}
        />
      </View>
    );
  }

  private renderBody() {
    const search = this.stockSearch.getState();
    // A failed search also takes the place of the list, so that its retry can be reached.
    if (search.value || search.failure) {
      return (
        <LoadFrame state={search} onRetry={this.stockSearch.retry}>
          <SearchStockResultsComponent
            stocks={search.value ?? []}
            searchedResultsReady={!this.stockSearch.isValueOfOther}
            clickResult={this.clickResult}
          />
        </LoadFrame>
      );
    }
    return (
      <LoadList
        loader={this.sales}
        onRefresh={this.pull}
        underMenu
        pagesByScroll={0}
        end="That's all folks!"
        ListHeaderComponent={this.renderTotals()}
        empty={(refreshControl) => (
          <SVScrollView contentContainerStyle={styles().grows} refreshControl={refreshControl}>
            <EmptyTransaction mainView={styles().empty} />
          </SVScrollView>
        )}
        keyExtractor={saleKey}
        renderItem={this.renderItem}
        extraData={`${this.props.isExpandAll} ${this.props.priceFormat}`}
        onScroll={this.props.toolbarStateHandler}
      />
    );
  }

  private renderSheets() {
    const { portfolio, baseRef } = this.props;
    const kinds: readonly TransactionCategory[] =
      getCountryConfigValues()?.TRANSACTION_CATEGORY_LIST ?? [];
    // The kinds come first, so `endsGroup` can mark the last of them as the border to the
    // portfolios.
    const categories = [...kinds, ...portfolio];
    const rows = Math.max(categories.length, 1);
    // The height of the sheet in percent: 23 a row up to three rows, so two take 46; above that 10
    // a row, so five take 50 and eight are held at 70. An empty list counts as one row.
    const share = rows > 3 ? Math.min(10 * rows, 70) : 23 * rows;
    return (
      <>
        <StockAddBottomSheet
          ref={this.categorySheet}
          coverScreen
          actionText="Show Transactions from:"
          modalMainView={{ height: `${share}%` }}
        >
          <ChoiceList
            rows={categories}
            labelOf={([, label]) => label}
            endsGroup={(row) => portfolio.length > 0 && isKind(row) && row === kinds.at(-1)}
            onChoose={this.chooseCategory}
          />
        </StockAddBottomSheet>
        <StockAddBottomSheet
          ref={this.periodSheet}
          coverScreen
          actionText="Choose a financial period"
          modalMainView={{ height: '70%' }}
        >
          <PeriodList
            periods={this.periods}
            selected={this.shown.period}
            onChoose={this.choosePeriod}
          />
        </StockAddBottomSheet>
        <SaleSheet
          ref={this.saleSheet}
          baseRef={baseRef}
          portfolios={portfolio}
          onCorrected={this.onCorrected}
          onUndone={this.onUndone}
          reload={this.reload}
          showToast={this.showToast}
        />
      </>
    );
  }

  override render() {
    // Hiding the tab removes what is drawn, sheets and toast included, but the instance keeps its
    // question, sales and sort.
    if (!this.props.isSelected) return null;
    // During a reckoning the mark is drawn when nothing runs or a renewal does, but not over
    // another kind of load.
    const { running } = this.sales.getState();
    return (
      <View style={styles().screen}>
        {this.renderTop()}
        {this.props.userState.isGuestUser ? (
          <EmptyTransaction mainView={styles().empty} />
        ) : (
          this.renderBody()
        )}
        {this.isReckoning && (!running || running === 'renew') && (
          <LoadingView letsTouchesThrough />
        )}
        {this.renderSheets()}
        <Toast ref={this.toast} position="bottom" offset={hp(10)} />
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1 },
    top: { paddingHorizontal: wp(4.27), paddingTop: wp(3.2), gap: wp(2.67) },
    tags: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      gap: wp(4),
      paddingBottom: wp(2.67),
    },
    totals: { paddingHorizontal: wp(4.27) },
    card: { paddingHorizontal: wp(4.27), paddingBottom: wp(3.2) },
    buttons: {
      flexDirection: 'row',
      justifyContent: 'space-evenly',
      width: '100%',
      paddingVertical: hp(1.97),
    },
    button: { width: '39%' },
    grows: { flexGrow: 1 },
    empty: { flex: 1 },
  }),
);

/**
 * One shared array: a new one at each call would look like changed portfolios and redraw the
 * screen on every store update.
 */
const NO_PORTFOLIOS: PortfolioEntry[] = [];

const mapStateToProps = (state: RootState) => ({
  ...mapSession(state),
  portfolio: state.portfolio.portfolio ?? NO_PORTFOLIOS,
  priceFormat: state.portfolio.priceFormat,
});

/**
 * `forwardRef` hands the host's ref through to the screen itself; without it `getData` could not
 * be called.
 */
export default connect(mapStateToProps, { loadPortfolio }, null, { forwardRef: true })(
  TransactionsScreen,
);
