/*
 * Shows the holdings of one investor for a chosen quarter, with charts, quarter buttons and
 * sorting above the list. A ListLoader keyed by quarter fetches and keeps the answer outside React
 * state and forces a redraw when it changes; React state holds just the sort order and the stock
 * whose history is open. Choosing a quarter turns the loader to it, and the toast follows when the
 * answer for that quarter arrives. Presses in the cards come back through one fixed set of
 * actions, which open the sheets mounted beside the list.
 */
import { createRef, PureComponent } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { ListLoader } from '@/core/load';
import { SUPERSTAR_PORTFOLIO_URL } from '@/core/request/endpoints';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import {
  getOfferedQuarters,
  getQuarterLabel,
  getQuarterValue,
  StockHoldingHistoryBSheet,
  SuperstarQuarterList,
} from '@/features/stock';
import { Tappable } from '@/platform/tappable';
import { StockSheets } from '@/ui/host';
import type { StockSheetsHandle } from '@/ui/host/types';
import { Figures, LoadList, SortingPills, turnsUp } from '@/ui/widgets';
import type { SuperstarTabProps } from '../types';
import { ChangeCharts, OverviewCharts } from './ChartCarousels';
import {
  FIRST_SORT,
  type HoldingSort,
  mapApiData,
  type SuperstarHoldingRow,
  type SuperstarPortfolio,
  type SuperstarPortfolioReply,
  sortHoldings,
  sortingOptions,
} from './holdings';
import { type HoldingActions, SuperstarPortfolioCard } from './SuperstarPortfolioCard';

interface State {
  sort: HoldingSort;
  /**
   * The stock for the history sheet. It is set before the sheet opens and stays after it closes.
   */
  historyOf?: SuperstarHoldingRow;
}

const TOAST_MS = 3000;

/** What an investor holds, quarter by quarter. */
export default class SuperstarPortfolioScreen extends PureComponent<SuperstarTabProps, State> {
  override state: State = { sort: FIRST_SORT };
  private readonly sheets = createRef<StockSheetsHandle>();
  private readonly history = createRef<StockHoldingHistoryBSheet>();
  private readonly quarters = createRef<SuperstarQuarterList>();
  /** The quarter that the user has chosen, to be told once it is there. */
  private wanted?: string;
  /**
   * The last sorted list, with the rows and the sort it was made from. It is filled while
   * rendering, so it must not be state: setting state there would start another render.
   */
  private sorted: {
    rows?: readonly SuperstarHoldingRow[];
    sort?: HoldingSort;
    result?: readonly SuperstarHoldingRow[];
  } = {};

  /**
   * A route may come without params; the empty object lets callers destructure without a check.
   */
  private get params() {
    return this.props.route.params ?? {};
  }

  /** Asked by quarter; without one the server takes the newest. */
  private readonly holdings = new ListLoader<string, SuperstarHoldingRow, SuperstarPortfolio>({
    // Runs at each load and reads the params at that moment, so the query follows the current
    // route.
    request: ({ question, session, server }) => {
      const { superstarString = '', superstarId, categoryName, ownerId } = this.params;
      // The code is compared in lower case, so 'IND' and 'ind' are treated alike. It decides the
      // query: India searches by the investor's name string, other countries by category and
      // owner.
      const isIndian = session.countryCode.toLowerCase() === 'ind';
      // An id goes along only if it is a number above zero: '31' is sent, while '-1', a missing id
      // (NaN) or plain text is sent as blank. mapApiData turns the reply's table into the
      // portfolio that the rest of the screen reads.
      server<SuperstarPortfolioReply>(
        {
          path: SUPERSTAR_PORTFOLIO_URL,
          fields: {
            QuarterString: question,
            superstarId: Number(superstarId) > 0 ? superstarId : '',
            ...(isIndian
              ? { searchString: superstarString }
              : { category: categoryName ?? '', owner_id: ownerId ?? '' }),
          },
        },
        ({ body }) => mapApiData(body),
      );
    },
    host: () => this.props.baseRef,
    // The loader's state is neither props nor React state, so this PureComponent would not notice
    // a change by itself.
    onChange: () => this.forceUpdate(),
    // The reply may carry the investor's name, which then becomes the toolbar title.
    onAnswer: ({ name, quarterString }) => {
      if (name) this.props.updateToolbarTitle({ name });
      // Only the answer for the quarter that the user picked is announced. If the user taps a
      // second quarter before the first has come, wanted already names the second, and an answer
      // for the first passes in silence.
      if (quarterString !== this.wanted) return;
      // Cleared before telling, so that a later refresh of the same quarter does not show the
      // toast again.
      this.wanted = undefined;
      this.tellChange();
    },
  });

  override componentWillUnmount() {
    // Lets go of the loader, whose callbacks would otherwise reach for a screen that is gone.
    this.holdings.drop();
  }

  /**
   * Hands the loader its present question back, so that a refresh keeps to the quarter on display.
   */
  getData = () => this.holdings.load(this.holdings.question ?? '');

  // Quarters

  /** What is on its way counts as chosen; if it does not come, the mark returns. */
  private get quarterString(): string {
    const { running, question, value } = this.holdings.getState();
    // While a load runs, its question is the chosen quarter, so the mark moves at once on a press.
    // Once nothing runs, the quarter of the value on display counts, which after a failed load is
    // still the old one.
    return (running && question) || value?.quarterString || '';
  }

  private setQuarterString = (option: Parameters<typeof getQuarterValue>[0]) => {
    const quarter = getQuarterValue(option);
    // Pressing the quarter already chosen, or already on its way, neither loads again nor shows a
    // toast.
    if (quarter === this.quarterString) return;
    // Set before the loader turns, so that onAnswer finds it even if the answer is there at once.
    this.wanted = quarter;
    this.holdings.turn(quarter);
  };

  private tellChange() {
    // A missing or empty interval text falls back to 'quarter', so word[0] exists. The toast then
    // reads 'Quarter changed'.
    const word = String(this.props.countryConfig.SUPERSTAR_INTERVAL_TEXT || 'quarter');
    this.props.baseRef?.showToast?.(`${word[0].toUpperCase()}${word.slice(1)} changed`, TOAST_MS);
  }

  private renderQuarters({ dateList }: SuperstarPortfolio) {
    // Null rather than an empty row: renderHead also leaves out the heading above the buttons when
    // it gets null.
    if (dateList.length === 0) return null;
    const chosen = this.quarterString;
    return (
      <View style={styles().quarters}>
        {getOfferedQuarters(dateList, chosen).map((option) => {
          // Options are compared by their value, which also serves as the key, while the label is
          // what the user reads.
          const isChosen = getQuarterValue(option) === chosen;
          return (
            <Tappable
              key={getQuarterValue(option)}
              style={[styles().quarter, isChosen && styles().chosen]}
              accessibilityRole="radio"
              accessibilityLabel={getQuarterLabel(option)}
              aria-checked={isChosen}
              onPress={() => this.setQuarterString(option)}
            >
              <Text style={[styles().quarterText, isChosen && styles().chosenText]}>
                {getQuarterLabel(option)}
              </Text>
            </Tappable>
          );
        })}
        <Tappable
          style={styles().more}
          accessibilityRole="button"
          accessibilityLabel="Show more"
          onPress={() => this.quarters.current?.open(chosen)}
        >
          <Text style={styles().quarterText}>Show more</Text>
        </Tappable>
      </View>
    );
  }

  // Holdings

  private setSortOrder = ({ name }: { name?: string }) =>
    this.setState(({ sort }) => {
      // A name that matches no option falls back to the first one.
      const option = sortingOptions.find((it) => it.name === name) ?? sortingOptions[0];
      // turnsUp decides the direction from the pill pressed and the sort in force. The updater
      // form of setState makes sure that two quick presses build on one another.
      const isAscending = turnsUp(name, sort.name, sort.isAscending);
      return { sort: { name: option.name, id: option.id, isAscending } };
    });

  private getRows() {
    const rows = this.holdings.value?.rows;
    const { sort } = this.state;
    // Compared by identity: a new answer brings a new rows array and each press on a pill a new
    // sort object. If neither has changed, the same array is returned and the list has nothing new
    // to draw.
    if (rows && (this.sorted.rows !== rows || this.sorted.sort !== sort)) {
      // Equal ones keep the order in which they stood.
      const before = (this.sorted.rows === rows && this.sorted.result) || rows;
      this.sorted = { rows, sort, result: sortHoldings(before, sort) };
    }
    // Without rows nothing is returned, even if a result from an earlier answer is still kept.
    return rows && this.sorted.result;
  }

  /**
   * Made once per screen, so the memoized cards get the same functions at each draw.
   */
  private readonly actions: HoldingActions = {
    // The sheet is opened in the callback of setState, when historyOf has already reached it as a
    // prop. Opened sooner, it would still hold the previous stock, or none.
    showHistory: (stock) =>
      this.setState({ historyOf: stock }, () => this.history.current?.openDialog()),
    showAlerts: (stock) => this.sheets.current?.showAlerts(stock),
    showPortfolio: (stock) => this.sheets.current?.showPortfolio(stock),
    showWatchlist: (stock) => this.sheets.current?.showWatchlist(stock),
  };

  private drawHolding = ({ item, index }: { item: SuperstarHoldingRow; index: number }) => (
    <SuperstarPortfolioCard
      stock={item}
      index={index}
      navigation={this.props.navigation}
      {...this.actions}
    />
  );

  private renderHead(portfolio: SuperstarPortfolio & { rows: SuperstarHoldingRow[] }) {
    // The sort comes from state, so the pills show the new choice in the same draw in which the
    // rows change order.
    const { sort } = this.state;
    const { isValueOfOther } = this.holdings;
    const quarters = this.renderQuarters(portfolio);
    // From a quarter without holdings the others lead back.
    if (portfolio.rows.length === 0) return <View style={styles().alone}>{quarters}</View>;
    return (
      <View>
        {portfolio.isTruncated && (
          <Text style={styles().warning}>
            Results truncated because the query was too generic, try choosing a longer name.
          </Text>
        )}
        <Figures areOfOther={isValueOfOther}>
          <OverviewCharts portfolio={portfolio} />
        </Figures>
        {quarters && <Heading text="Change In Holding" />}
        {quarters}
        <Figures areOfOther={isValueOfOther}>
          <ChangeCharts portfolio={portfolio} />
        </Figures>
        <Heading text="Public Shareholding" />
        <SortingPills
          data={sortingOptions}
          selectedSortingPill={sort.name}
          isAscendingOrder={sort.isAscending}
          handleSortingPillPress={this.setSortOrder}
        />
      </View>
    );
  }

  override render() {
    const { isSelected, countryConfig, stockCountryCode } = this.props;
    // A tab that is not selected draws nothing, which also unmounts the sheets; hence the optional
    // calls on their refs. The loader belongs to the instance, so its answer is still there when
    // the tab is selected again.
    if (!isSelected) return null;
    const { historyOf } = this.state;
    const { value } = this.holdings;
    // Whether a search string is present also decides the type of the history asked for below:
    // 'stock' with one, 'superstar' without.
    const { superstarString, superstarId } = this.params;
    // The index in the list key keeps two rows of the same stock apart. It also means that a
    // holding which changes its place after sorting is mounted anew, so its card starts folded or,
    // in first place, unfolded.
    return (
      <View style={styles().fill}>
        <LoadList
          loader={this.holdings}
          rows={this.getRows()}
          renderItem={this.drawHolding}
          keyExtractor={({ stock_id }, index) => `${stock_id} ${index}`}
          empty={NO_HOLDINGS}
          ListHeaderComponent={value && this.renderHead(value)}
          ItemSeparatorComponent={Gap}
          underMenu
        />
        <StockSheets ref={this.sheets} countryConfig={countryConfig} toastPosition="center" />
        <SuperstarQuarterList
          ref={this.quarters}
          data={value?.dateList ?? []}
          countryConfig={countryConfig}
          onPress={this.setQuarterString}
        />
        <StockHoldingHistoryBSheet
          ref={this.history}
          type={superstarString ? 'stock' : 'superstar'}
          stock={historyOf}
          stockCountry={stockCountryCode}
          superstarId={superstarId}
          holdingId={historyOf?.superstarId}
        />
      </View>
    );
  }
}

const NO_HOLDINGS = {
  heading: 'No holdings found',
  imageSrc: require('@/assets/icons/no-match-grey.png'),
};

/**
 * Declared once outside render; a component created at each draw would be a new type to React and
 * be mounted again each time.
 */
const Gap = () => <View style={styles().gap} />;

function Heading({ text }: { text: string }) {
  return (
    <View style={styles().heading}>
      <Image source={icons.stockAllocationLine} style={styles().icon} />
      <Text style={styles().headingText} accessibilityRole="header">
        {text}
      </Text>
    </View>
  );
}

/**
 * The quarter buttons have a minimum height instead of a fixed one, so that they can grow with
 * larger text, and the automatic margin pushes 'Show more' to the end of its row.
 */
const styles = themed(() =>
  StyleSheet.create({
    fill: { flex: 1 },
    gap: { height: hp(1.23) },
    warning: {
      ...typographyStyles.regular[12],
      color: newColors.ACCENT_RED,
      padding: wp(3.2),
      backgroundColor: newColors.ACCENT_RED_0,
    },
    heading: { flexDirection: 'row', alignItems: 'center', padding: wp(4.27) },
    icon: { width: wp(5.34), height: wp(5.34), marginRight: wp(2.13), resizeMode: 'contain' },
    headingText: { ...typographyStyles.semiBold[16], color: newColors.GREYSCALE_100, flex: 1 },
    quarters: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: wp(2.13),
      paddingHorizontal: wp(4.27),
      paddingBottom: wp(4.27),
    },
    alone: { paddingTop: wp(4.27) },
    quarter: {
      minHeight: 36,
      justifyContent: 'center',
      paddingHorizontal: wp(3.2),
      borderWidth: 1,
      borderRadius: wp(1.07),
      borderColor: newColors.ACCENT_BLUE,
    },
    chosen: { backgroundColor: newColors.ACCENT_BLUE },
    quarterText: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    chosenText: { color: newColors.WHITE },
    more: { minHeight: 36, justifyContent: 'center', marginLeft: 'auto' },
  }),
);
