import { PureComponent } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { RECENT_MUTUAL_FUND_SEARCH, RECENT_STOCK_SEARCH } from '@/core/constants';
import { getCountryConfigByCode } from '@/core/country';
import { mapHeadersData } from '@/core/mapping';
import { NewestAnswer } from '@/core/newestAnswer';
import { MF_HOME_SCREEN_API_URL } from '@/core/request/endpoints';
import { callService } from '@/core/request/service';
import { mapSession, type SessionProps } from '@/core/session';
import { getObjectListFromAsync } from '@/core/storage';
import type { RootState } from '@/core/store';
import { setActiveStockCountry, setCountrySpecificResults } from '@/core/store/actions';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { ServerRecord, StockSearchResult, TableColumn, TableRow } from '@/core/types';
import { handleStorageOfRecentStockSearch } from '@/core/utils';
import {
  EmptyView,
  LoadingView,
  NetworkContext,
  type NetworkState,
  NoMatchView,
  Reconnection,
  SVCheckbox,
  SVFlatList,
  SVScrollView,
  Toolbar,
} from '@/ui/widgets';
import { ReportStockItem } from './ReportStockItem';
import { searchStockByTerm } from './stockService';
import type { StockNavigation } from './types';

const LEAST_LENGTH = 2;
const RECENT_ITEMS = 5;

interface Props extends SessionProps {
  navigation: StockNavigation;
  /** "mf" searches funds, anything else stocks. */
  route: { params?: { searchTerm?: string } };
  popularStocksByCountry: Record<string, StockSearchResult[] | null> | null;
  showCountrySpecificResults: boolean;
  setActiveStockCountry: (code: string | null) => void;
  setCountrySpecificResults: (choice: { showCountrySpecificResults: boolean }) => void;
}

interface State {
  searchQuery: string;
  stocks: StockSearchResult[];
  popularMf: StockSearchResult[] | null;
  isSearching: boolean;
  /** The last search brought no answer, which is not the same as no results. */
  hasFailed: boolean;
  isLoadingFunds: boolean;
  recentSearch: StockSearchResult[];
  isFocused: boolean;
}

interface FundTable {
  tableHeaders?: TableColumn[];
  tableData?: TableRow[];
}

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
  static override contextType = NetworkContext;
  override state: State = {
    searchQuery: '',
    stocks: [],
    popularMf: null,
    isSearching: false,
    hasFailed: false,
    isLoadingFunds: false,
    recentSearch: [],
    isFocused: false,
  };

  private readonly isFundSearch = this.props.route.params?.searchTerm === 'mf';
  private readonly recentKey = this.isFundSearch ? RECENT_MUTUAL_FUND_SEARCH : RECENT_STOCK_SEARCH;
  private readonly newest = new NewestAnswer();
  private removeListeners: (() => void)[] = [];
  private readonly reconnection = new Reconnection((this.context as NetworkState).isConnected);

  override componentDidMount() {
    const { navigation } = this.props;
    this.removeListeners = [
      navigation.addListener('focus', () => this.setState({ isFocused: true })),
      navigation.addListener('blur', () => {
        this.setState({ isFocused: false });
        Keyboard.dismiss();
      }),
    ];
    if (this.isFundSearch) this.getHomeScreenData();
    // The page that a tap opens has its code by then.
    else void import('./StockTabScreen').catch(() => undefined);
    void getObjectListFromAsync<StockSearchResult>(this.recentKey, (recentSearch) =>
      this.setState({ recentSearch }),
    );
  }

  override componentDidUpdate({ showCountrySpecificResults }: Props) {
    const isBackOnline = this.reconnection.isBack((this.context as NetworkState).isConnected);
    const isOtherChoice = showCountrySpecificResults !== this.props.showCountrySpecificResults;
    if (isOtherChoice || (isBackOnline && this.state.hasFailed)) this.searchStock();
  }

  override componentWillUnmount() {
    for (const remove of this.removeListeners) remove();
    this.newest.drop();
  }

  getHomeScreenData = () => {
    const { baseURL, appToken, userState } = this.props;
    if (!baseURL) return;
    this.setState({ isLoadingFunds: true });
    callService<FundTable>({
      baseURL,
      appToken,
      userToken: userState.token,
      path: MF_HOME_SCREEN_API_URL,
      onSuccess: ({ body }) =>
        this.setState({ popularMf: mapMfDataForPopularSearch(body), isLoadingFunds: false }),
      onFailure: () => this.setState({ isLoadingFunds: false }),
    });
  };

  startSearch = (searchQuery: string) => this.setState({ searchQuery }, this.searchStock);

  searchStock = () => {
    const { searchQuery } = this.state;
    const { baseURL, appToken, userState, showCountrySpecificResults } = this.props;
    if (searchQuery.length < LEAST_LENGTH || !baseURL) {
      this.newest.drop();
      this.setState({ stocks: [], isSearching: false, hasFailed: false });
      return;
    }
    this.setState({ isSearching: true });
    searchStockByTerm(
      baseURL,
      appToken,
      userState.token,
      searchQuery,
      this.isFundSearch ? 'mf' : 'stock',
      this.newest.next((stocks, hasFailed = false) =>
        this.setState({ stocks, isSearching: false, hasFailed }),
      ),
      !showCountrySpecificResults,
    );
  };

  saveSearch = (stock: StockSearchResult) => {
    const { recentSearch } = this.state;
    handleStorageOfRecentStockSearch(stock, recentSearch, this.recentKey).then(
      () => this.setState({ recentSearch: [stock, ...recentSearch] }),
      // It is among the recent picks already.
      () => undefined,
    );
  };

  onChangeCountrySpecificHandler = () => {
    const { showCountrySpecificResults } = this.props;
    this.props.setCountrySpecificResults({
      showCountrySpecificResults: !showCountrySpecificResults,
    });
  };

  private goBack = () => this.props.navigation.goBack();

  private drawRow = ({ item }: { item: StockSearchResult }) => (
    <ReportStockItem
      data={item}
      navigation={this.props.navigation}
      saveSearch={this.saveSearch}
      setActiveStockCountry={this.props.setActiveStockCountry}
    />
  );

  private renderSection(title: string, stocks: readonly StockSearchResult[] | null | undefined) {
    if (!Array.isArray(stocks) || stocks.length === 0) return null;
    return (
      <View>
        <Text style={styles().heading} accessibilityRole="header">
          {title}
        </Text>
        {stocks.map((stock, at) => (
          <View key={at}>{this.drawRow({ item: stock })}</View>
        ))}
      </View>
    );
  }

  private renderLists() {
    const { searchQuery, stocks, recentSearch, popularMf } = this.state;
    if (searchQuery) {
      return (
        stocks.length > 0 && (
          <SVFlatList data={stocks} renderItem={this.drawRow} keyboardShouldPersistTaps="always" />
        )
      );
    }
    const { popularStocksByCountry, countryCode } = this.props;
    return (
      <SVScrollView keyboardShouldPersistTaps="always" bounces={false}>
        {this.renderSection('Recent searches', recentSearch.slice(0, RECENT_ITEMS))}
        {this.isFundSearch
          ? this.renderSection('Popular Mutual Funds', popularMf)
          : this.renderSection('Popular Stocks', popularStocksByCountry?.[countryCode])}
      </SVScrollView>
    );
  }

  override render() {
    const { searchQuery, stocks, isSearching, hasFailed, isLoadingFunds, isFocused } = this.state;
    const { countryCode, showCountrySpecificResults } = this.props;
    const refreshing = isSearching || isLoadingFunds;
    return (
      <View style={styles().screen}>
        <Toolbar
          showSearch
          isFocused={isFocused}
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
        <View style={styles().lists}>
          {searchQuery.length >= LEAST_LENGTH &&
            stocks.length === 0 &&
            !refreshing &&
            (hasFailed ? (
              <EmptyView
                style={styles().failure}
                message="Please try again"
                button="Try Again"
                onButtonPress={this.searchStock}
              />
            ) : (
              <NoMatchView message="No Results Found" />
            ))}
          {this.renderLists()}
          {refreshing && (
            // The results of the text before stay in reach.
            <View style={StyleSheet.absoluteFill} pointerEvents="none">
              <LoadingView />
            </View>
          )}
        </View>
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    filter: { paddingHorizontal: wp(4.27), paddingVertical: wp(2.67) },
    lists: { flex: 1 },
    failure: { backgroundColor: newColors.GREYSCALE_0 },
    heading: {
      ...typographyStyles.semiBold[14],
      color: newColors.GREYSCALE_80,
      paddingHorizontal: wp(4.27),
      paddingTop: wp(4.27),
      paddingBottom: wp(1.07),
    },
  }),
);

const mapStateToProps = (state: RootState) => ({
  ...mapSession(state),
  popularStocksByCountry: state.app.firebase.popularStocksByCountry ?? null,
  showCountrySpecificResults: state.app.preferences?.showCountrySpecificResults ?? false,
});

export default connect(mapStateToProps, { setActiveStockCountry, setCountrySpecificResults })(
  StockSearchScreen,
);
