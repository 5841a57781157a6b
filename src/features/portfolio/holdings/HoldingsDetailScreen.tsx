/*
 * Lists the single purchases behind one holding and lets the user sort them or edit, sell and
 * delete each. The holding comes with the route; its purchases are fetched by a loader that keeps
 * them outside React state and asks for a draw when something changes. The sheets report back
 * through callbacks that set the busy state, load the list anew and show a message. Deleting the
 * last purchase closes the screen.
 */
import { createRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { POST_METHOD, ToolbarStates } from '@/core/constants';
import { ListLoader } from '@/core/load';
import { notify } from '@/core/notice';
import { PORTFOLIO_HOLDINGS_LIST_URL } from '@/core/request/endpoints';
import type { RootState } from '@/core/store';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { followTrades, trades } from '@/core/trades';
import type { PortfolioEntry, RouteOpener, StockCardRow, StockCardValues } from '@/core/types';
import { getCountryConfigValues } from '@/core/utils';
import { CardButton, HoldingsCard } from '@/ui/display';
import { StockSheets, type StockSheetsHandle, type ToastHandle } from '@/ui/host';
import { Timers } from '@/ui/host/timers';
import {
  LoadList,
  type RowSort,
  SortingPills,
  type SortOption,
  SVPureComponent,
  Toast,
  Toolbar,
  type ToolbarNavigation,
  turnSort,
  type WithToolbarState,
} from '@/ui/widgets';
import type { PortfolioChoice } from '../forms/tradeForms';
import { inOrder, keepOrder } from '../rowOrder';
import { type EntryAction, EntrySheet, type EntrySheetHandle } from './EntrySheet';
import { type EntriesBody, type EntryTotals, type GainCode, toEntries } from './entries';
import { HoldingHeader } from './HoldingHeader';
import { SellFifoSheet, type SellFifoSheetHandle } from './SellFifoSheet';

interface Props {
  navigation: RouteOpener & ToolbarNavigation;
  route: { params?: { holdingData?: StockCardRow } };
  portfolio: PortfolioEntry[];
}

interface State {
  gainDropdownSelection: GainCode;
  /**
   * Read again by the loader's `arrange`, so that a list loaded later stands in the order chosen
   * here.
   */
  sort: RowSort;
  /** An entry is being changed. */
  isSending: boolean;
  /** The portfolios that hold the stock, once a sale has asked for them. */
  holders: readonly PortfolioChoice[];
}

const SORT_OPTIONS: SortOption[] = ['Open Date', 'Qty', 'Total Invested', 'Unrealized Gain'].map(
  (name) => ({ name }),
);

/**
 * `by` must be one of the names in `SORT_OPTIONS`, since the marked pill is found by it.
 */
const NEWEST_FIRST: RowSort = { by: 'Open Date', isAscending: false };

/**
 * How long to wait before the message appears, not how long it stays. A deletion waits 3000 ms,
 * the others 300 ms.
 */
const TOAST_MS: Record<EntryAction, number> = { delete: 3000, edit: 300, sell: 300 };
/**
 * Wait before the screen goes back once its last purchase is deleted.
 */
const LEAVE_MS = 250;

/** The single purchases of one holding. */
class HoldingsDetailScreen extends SVPureComponent<Props, State> {
  override state: State & WithToolbarState = {
    gainDropdownSelection: 'DG',
    sort: NEWEST_FIRST,
    isSending: false,
    holders: [],
  };

  /**
   * Read once, when the screen is created; later changes of the route's params are not followed.
   * Without params it is an empty object, so the title and the `stock_id` of the request are
   * undefined.
   */
  private readonly holding: StockCardValues = this.props.route.params?.holdingData?.obj ?? {};
  private readonly timers = new Timers();
  private readonly toast = createRef<ToastHandle>();
  private readonly stockSheets = createRef<StockSheetsHandle>();
  private readonly entrySheet = createRef<EntrySheetHandle>();
  private readonly sellSheet = createRef<SellFifoSheetHandle>();

  /**
   * Undoes `followTrades`; set on mounting and called on unmounting.
   */
  private endTrades?: () => void;

  /**
   * The holding is fixed, so there is no question to pass. Before an answer is shown, `arrange`
   * first gives the rows, matched by `holding_id`, the places they have on screen and then applies
   * the chosen sort. The first step decides between equal values: with b, a, c shown and c, a in
   * the answer, a stays before c. On the first load nothing is shown yet, and the rows are only
   * sorted.
   */
  private readonly entries = new ListLoader<void, StockCardRow, EntryTotals>({
    request: ({ server }) =>
      server<EntriesBody | null>(
        {
          path: PORTFOLIO_HOLDINGS_LIST_URL,
          method: POST_METHOD,
          fields: { stock_id: this.holding.stock_id },
        },
        ({ body }) => toEntries(body),
      ),
    changes: () => trades.count,
    dropsOld: true,
    // In another order "Delete" would stand on another purchase than before.
    arrange: (entries, _running, shown) => ({
      ...entries,
      rows: inOrder(keepOrder(entries.rows, shown?.rows ?? [], 'holding_id'), this.state.sort),
    }),
    // `showToast` is a field initialised further down, so it does not exist yet when this loader
    // is built. The function reads it only when it is called.
    host: () => ({ showToast: this.showToast }),
    // The rows are neither props nor state, so React would not notice that they have changed.
    onChange: () => this.forceUpdate(),
    subject: 'portfolioNames',
  });

  override componentDidMount() {
    // Trades are followed before the first load starts, so one made while that load runs is not
    // missed.
    this.endTrades = followTrades(this.entries, this.getHoldingDetails);
    this.entries.load();
  }

  override componentWillUnmount() {
    // Following ends first, so that no trade starts another load during the teardown. Clearing the
    // timers keeps a delayed toast or `leave` from running for a screen that is gone.
    this.endTrades?.();
    this.timers.clear();
    this.entries.drop();
  }

  showToast = (text: string) => this.toast.current?.show(text);

  /** Asks anew, whatever is on its way: the entries may have changed since. */
  getHoldingDetails = () => this.entries.retry();

  private handleCardButton = (action: EntryAction, entry: StockCardRow) => {
    // The FIFO sheet is told to drop before the entry's sheet opens, so that the two do not stand
    // over each other.
    this.sellSheet.current?.drop();
    this.entrySheet.current?.open(action, entry);
  };

  private onEntryChanged = (action: EntryAction, message: string) => {
    // `EntrySheet` calls `reload` just before this, so the count relies on the loader still
    // holding the rows from before the deletion. One row then means that it was the deleted one;
    // with two rows the screen stays.
    const wasLast = action === 'delete' && this.entries.rows.length === 1;
    if (wasLast) {
      this.timers.later(this.leave, LEAVE_MS);
      // This screen's own toast would go with it.
      notify(message);
    } else this.timers.later(() => this.showToast(message), TOAST_MS[action]);
  };

  /** Unless the user has gone on by then: it would take another screen away. */
  private leave = () => {
    const { isFocused, goBack } = this.props.navigation;
    // Navigation that cannot tell its focus gives undefined, which is not false, so the screen
    // still goes back.
    if (isFocused?.() !== false) goBack?.();
  };

  private setSending = (isSending: boolean) => this.setState({ isSending });

  private handleSortingClick = ({ name = '' }: SortOption) => {
    const sort = turnSort(this.state.sort, name);
    this.setState({ sort });
    // Sorts the rows at hand without a request. It uses the local `sort`, since `setState` may not
    // have taken effect yet and `this.state.sort` could still be the old one.
    this.entries.patch((value) => ({ ...value, rows: inOrder(value.rows, sort) }));
  };

  private renderItem = ({ item }: { item: StockCardRow }) => (
    <View style={styles().card}>
      <HoldingsCard stock={item} disableJQX highlightNegatives>
        <View style={styles().buttons}>
          <CardButton
            ButtonName="Delete"
            disableImg
            buttonMainView={styles().delete}
            buttonText={styles().deleteText}
            style={styles().button}
            onPress={() => this.handleCardButton('delete', item)}
          />
          <CardButton
            ButtonName="Edit"
            disableImg
            style={styles().button}
            onPress={() => this.handleCardButton('edit', item)}
          />
          <CardButton
            ButtonName="Sell"
            disableImg
            style={styles().button}
            onPress={() => this.handleCardButton('sell', item)}
          />
        </View>
      </HoldingsCard>
    </View>
  );

  private renderHeader() {
    // Until the first answer there is no value, and the list has no header.
    const { value } = this.entries;
    const { gainDropdownSelection, sort } = this.state;
    return (
      value && (
        <View>
          <HoldingHeader
            holding={this.holding}
            totals={value}
            selected={gainDropdownSelection}
            onSelect={(code) => this.setState({ gainDropdownSelection: code })}
            onSell={() => this.sellSheet.current?.sell(this.holding)}
            onPortfolio={() => {
              this.sellSheet.current?.drop();
              this.stockSheets.current?.showPortfolio(this.holding);
            }}
          />
          <SortingPills
            data={SORT_OPTIONS}
            selectedSortingPill={sort.by}
            isAscendingOrder={sort.isAscending}
            handleSortingPillPress={this.handleSortingClick}
          />
        </View>
      )
    );
  }

  private renderBody() {
    // While a change is being sent or a full load runs, the text replaces the whole list, so no
    // card can be pressed whose purchase is just changing. Other kinds of run leave the list in
    // view. The sheets are drawn outside this method and stay mounted meanwhile.
    if (this.state.isSending || this.entries.getState().running === 'load') {
      return (
        <View style={styles().loading}>
          <Text style={styles().loadingText} accessibilityLiveRegion="polite">
            Loading details...
          </Text>
        </View>
      );
    }
    return (
      <LoadList
        loader={this.entries}
        isEmpty={false}
        ListHeaderComponent={this.renderHeader()}
        renderItem={this.renderItem}
        onScroll={this.handleToolbarStateOnScroll}
      />
    );
  }

  override render() {
    const { navigation, portfolio } = this.props;
    const { toolbarState, holders } = this.state;
    // The third place is for the quantity held, which the stored portfolios are not asked for
    // here, hence 0. These are offered for moving an entry until the FIFO sheet has reported the
    // `holders`; an empty report leaves them in use as well.
    const owned = portfolio.map(([id, name]): PortfolioChoice => [id, name, 0]);
    return (
      <View style={styles().screen}>
        <Toolbar
          backButton
          title={this.holding.get_full_name}
          navigation={navigation}
          toolbarState={toolbarState}
          disabledToolbarState={ToolbarStates.NOT_VISIBLE}
        />
        <View style={styles().screen}>
          {this.renderBody()}
          <EntrySheet
            ref={this.entrySheet}
            portfolios={holders.length > 0 ? holders : owned}
            onSending={this.setSending}
            reload={this.getHoldingDetails}
            onDone={this.onEntryChanged}
          />
          <SellFifoSheet
            ref={this.sellSheet}
            otherPortfolios={owned}
            onSending={this.setSending}
            onFormData={(rows) => this.setState({ holders: rows })}
            reload={this.getHoldingDetails}
            showToast={this.showToast}
          />
          <StockSheets
            ref={this.stockSheets}
            countryConfig={getCountryConfigValues()}
            showToast={this.showToast}
            onPurchase={this.getHoldingDetails}
          />
          <Toast ref={this.toast} position="bottom" offset={hp(10)} />
        </View>
      </View>
    );
  }
}

/**
 * The screen and the area under the toolbar share `screen`, whose `flex: 1` lets the loading text
 * sit in the middle of the free height.
 */
const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: colors.whiteTwo },
    loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    loadingText: { ...typographyStyles.regular[16], color: colors.steelGrey },
    card: { paddingHorizontal: wp(4.27), paddingBottom: wp(3.2) },
    buttons: {
      flexDirection: 'row',
      gap: wp(1.6),
      paddingHorizontal: wp(4.27),
      paddingBottom: hp(1.97),
    },
    button: { flex: 1 },
    delete: { borderColor: newColors.GREYSCALE_80 },
    deleteText: { color: newColors.ACCENT_RED },
  }),
);

/**
 * One shared array: a new one for each call would look like a changed prop to `connect` and draw
 * the screen at every change in the store.
 */
const NO_PORTFOLIOS: PortfolioEntry[] = [];

export default connect((state: RootState) => ({
  portfolio: state.portfolio.portfolio ?? NO_PORTFOLIOS,
}))(HoldingsDetailScreen);
