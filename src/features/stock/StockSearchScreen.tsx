/*
 * Searches stocks or funds from a toolbar field, one kind for the whole life of the screen as the
 * route says. Typed text passes through a TypeAhead to the `stocks` loader; while the field is
 * empty, recent picks and popular entries are listed instead. The loaders and the recent picks
 * live outside React state and call `redraw` when they change, and rendering then reads them
 * afresh. Popular stocks and the own-country choice come from the Redux store, and a change of
 * that choice sends the current text through the search again.
 */
import { PureComponent } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { RECENT_MUTUAL_FUND_SEARCH, RECENT_STOCK_SEARCH } from '@/core/constants';
import { getCountryConfigByCode } from '@/core/country';
import { Loader, TypeAhead } from '@/core/load';
import { mapHeadersData } from '@/core/mapping';
import { RecentPicks } from '@/core/RecentPicks';
import { MF_HOME_SCREEN_API_URL } from '@/core/request/endpoints';
import { mapSession, type SessionProps } from '@/core/session';
import type { RootState } from '@/core/store';
import { setActiveStockCountry, setCountrySpecificResults } from '@/core/store/actions';
import { newColors, themed, wp } from '@/core/theme';
import type { ServerRecord, StockSearchResult, TableColumn, TableRow } from '@/core/types';
import {
  LoadFrame,
  LoadingView,
  NoMatchView,
  RetryLine,
  SearchHeading,
  SVCheckbox,
  SVFlatList,
  SVScrollView,
  Toolbar,
} from '@/ui/widgets';
import { ReportStockItem } from './ReportStockItem';
import { searchStockByTerm } from './stockService';
import type { StockNavigation } from './types';

/**
 * The least for asking only. The view switches from the recent and popular lists to the results at
 * the first letter.
 */
const LEAST_LENGTH = 2;

interface Props extends SessionProps {
  navigation: StockNavigation;
  /** "mf" searches funds, anything else stocks. */
  route: { params?: { searchTerm?: string } };
  /**
   * Keyed by country code. A missing map, a missing country and a null list all lead to no popular
   * section.
   */
  popularStocksByCountry: Record<string, StockSearchResult[] | null> | null;
  showCountrySpecificResults: boolean;
  setActiveStockCountry: (code: string | null) => void;
  setCountrySpecificResults: (choice: { showCountrySpecificResults: boolean }) => void;
}

interface State {
  searchQuery: string;
  isFocused: boolean;
}

/**
 * The question put to the `stocks` loader. The country choice belongs to it because the same text
 * has other results under the other choice.
 */
interface Search {
  text: string;
  isOwnCountry: boolean;
}

interface FundTable {
  tableHeaders?: TableColumn[];
  tableData?: TableRow[];
}

/**
 * Gives the rows of the fund table the shape of a search result, so that ReportStockItem can draw
 * both kinds. The casts check nothing at run time.
 */
const mapMfDataForPopularSearch = ({ tableHeaders, tableData }: FundTable): StockSearchResult[] =>
  mapHeadersData<ServerRecord>(tableHeaders, tableData).map((fund) => ({
    completename: fund.displayname as string,
    // The table's own spelling.
    ISIN: fund.INSI as string,
    stock_id: fund.pk as number,
    page_type: 'MF',
  }));

/** Finds stocks or funds by name and code, and offers recent picks and popular ones before that. */
class StockSearchScreen extends PureComponent<Props, State> {
  override state: State = { searchQuery: '', isFocused: false };

  /**
   * Field initialisers run from top to bottom. This one and `redraw` must stay above `recent`,
   * which uses both at once. The route is read only here, so a later change of its parameter does
   * not switch the kind.
   */
  private readonly isFundSearch = this.props.route.params?.searchTerm === 'mf';
  private removeListeners: (() => void)[] = [];
  /**
   * Needed because a PureComponent sees no change when only a loader or the recent picks have
   * moved on.
   */
  private readonly redraw = () => this.forceUpdate();
  private readonly recent = new RecentPicks(
    this.isFundSearch ? RECENT_MUTUAL_FUND_SEARCH : RECENT_STOCK_SEARCH,
    this.redraw,
  );

  /**
   * The country choice is passed on negated: with the box ticked `isOwnCountry` is true and the
   * service gets false. A failed call ends in `fail`, so that its list is not taken for an answer.
   */
  private readonly stocks = new Loader<Search, StockSearchResult[]>({
    request: ({ question: { text, isOwnCountry }, session, signal, answer, fail }) =>
      searchStockByTerm(
        session.baseURL,
        session.appToken,
        session.userToken,
        text,
        this.isFundSearch ? 'mf' : 'stock',
        (stocks, failed) => (failed ? fail() : answer(stocks)),
        !isOwnCountry,
        signal,
      ),
    onChange: this.redraw,
  });

  /**
   * Built for both kinds of search but loaded only for funds; popular stocks need no request from
   * here.
   */
  private readonly popularFunds = new Loader<void, StockSearchResult[]>({
    request: ({ server }) =>
      server<FundTable>({ path: MF_HOME_SCREEN_API_URL, event: 'fields' }, ({ body }) =>
        mapMfDataForPopularSearch(body),
      ),
    onChange: this.redraw,
  });

  /**
   * Must come after `stocks`, whose `clear` is read right here.
   */
  private readonly typing = new TypeAhead({
    least: LEAST_LENGTH,
    // The choice is read when the question is asked, not when the letter is typed, so a delayed
    // question uses the latest one.
    ask: (text) => this.stocks.load({ text, isOwnCountry: this.props.showCountrySpecificResults }),
    clear: this.stocks.clear,
  });

  override componentDidMount() {
    const { navigation } = this.props;
    // `addListener` returns the function that removes the listener; these are kept for unmounting.
    this.removeListeners = [
      navigation.addListener('focus', () => this.setState({ isFocused: true })),
      navigation.addListener('blur', () => {
        this.setState({ isFocused: false });
        Keyboard.dismiss();
      }),
    ];
    if (this.isFundSearch) this.popularFunds.load();
    // The page that a tap opens has its code by then.
    else void import('./StockTabScreen').catch(() => undefined);
    void this.recent.load();
  }

  /**
   * Asks again for the same text once the new choice has arrived in the props. Doing so in the
   * checkbox handler would still read the old choice.
   */
  override componentDidUpdate({ showCountrySpecificResults }: Props) {
    if (showCountrySpecificResults !== this.props.showCountrySpecificResults) {
      this.typing.type(this.state.searchQuery);
    }
  }

  /**
   * Listeners and loaders can each cause a redraw, so all of them are let go here.
   */
  override componentWillUnmount() {
    for (const remove of this.removeListeners) remove();
    this.stocks.drop();
    this.popularFunds.drop();
  }

  startSearch = (searchQuery: string) => {
    this.setState({ searchQuery });
    this.typing.type(searchQuery);
  };

  /**
   * Only stores the choice; the new search follows from componentDidUpdate.
   */
  onChangeCountrySpecificHandler = () => {
    const { showCountrySpecificResults } = this.props;
    this.props.setCountrySpecificResults({
      showCountrySpecificResults: !showCountrySpecificResults,
    });
  };

  private goBack = () => this.props.navigation.goBack();

  /**
   * An arrow field, so the list gets the same function on each render and `this` is bound.
   */
  private drawRow = ({ item }: { item: StockSearchResult }) => (
    <ReportStockItem
      data={item}
      navigation={this.props.navigation}
      saveSearch={this.recent.add}
      setActiveStockCountry={this.props.setActiveStockCountry}
    />
  );

  /**
   * Draws nothing for a missing or empty list, so that no heading stands alone. Positions serve as
   * keys, so a stock listed twice does not clash.
   */
  private renderSection(title: string, stocks: readonly StockSearchResult[] | null | undefined) {
    if (!Array.isArray(stocks) || stocks.length === 0) return null;
    return (
      <View>
        <SearchHeading text={title} />
        {stocks.map((stock, at) => (
          <View key={at}>{this.drawRow({ item: stock })}</View>
        ))}
      </View>
    );
  }

  private renderLists() {
    const { searchQuery } = this.state;
    if (searchQuery) {
      // Before the first answer the value has no length, and undefined is not 0, so the "no
      // results" view waits for an actual empty list. An empty list flagged by `isValueOfOther`
      // does not count either.
      const state = this.stocks.getState();
      return (
        <LoadFrame
          state={state}
          onRetry={this.stocks.retry}
          isEmpty={state.value?.length === 0 && !this.stocks.isValueOfOther}
          empty={NO_RESULTS}
        >
          <SVFlatList
            data={state.value}
            renderItem={this.drawRow}
            keyboardShouldPersistTaps="always"
          />
        </LoadFrame>
      );
    }
    // Reached only with an empty field. A failure of the popular funds adds a retry line under the
    // recent searches instead of replacing them.
    const { popularStocksByCountry, countryCode } = this.props;
    const funds = this.popularFunds.getState();
    return (
      <View style={styles().lists}>
        <SVScrollView keyboardShouldPersistTaps="always" bounces={false}>
          {this.renderSection('Recent searches', this.recent.shown)}
          {this.isFundSearch
            ? this.renderSection('Popular Mutual Funds', funds.value)
            : this.renderSection('Popular Stocks', popularStocksByCountry?.[countryCode])}
          {funds.failure?.message && (
            <RetryLine message={funds.failure.message} onRetry={this.popularFunds.retry} />
          )}
        </SVScrollView>
        {funds.running && <LoadingView />}
      </View>
    );
  }

  override render() {
    const { countryCode, showCountrySpecificResults } = this.props;
    return (
      <View style={styles().screen}>
        <Toolbar
          showSearch
          isFocused={this.state.isFocused}
          hideSearch={this.goBack}
          onChangeText={this.startSearch}
          searchPlaceholder={this.isFundSearch ? 'Search Mutual Fund' : 'Search stock'}
        />
        {!this.isFundSearch && (
          <View style={styles().filter}>
            <SVCheckbox
              checked={showCountrySpecificResults}
              label={`Show only ${getCountryConfigByCode(countryCode).name ?? countryCode} results`}
              onChangeHandler={this.onChangeCountrySpecificHandler}
            />
          </View>
        )}
        {this.renderLists()}
      </View>
    );
  }
}

/**
 * Made once for all renders. It may stand below the class because it is read only when the screen
 * renders, after the module has run.
 */
const NO_RESULTS = <NoMatchView message="No Results Found" />;

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    filter: { paddingHorizontal: wp(4.27), paddingVertical: wp(2.67) },
    lists: { flex: 1 },
  }),
);

/**
 * Without stored preferences the box starts unticked.
 */
const mapStateToProps = (state: RootState) => ({
  ...mapSession(state),
  popularStocksByCountry: state.app.firebase.popularStocksByCountry ?? null,
  showCountrySpecificResults: state.app.preferences?.showCountrySpecificResults ?? false,
});

export default connect(mapStateToProps, { setActiveStockCountry, setCountrySpecificResults })(
  StockSearchScreen,
);
