import { PureComponent, type ReactElement } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Loader, TypeAhead } from '@/core/load';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener, StockSearchResult } from '@/core/types';
import { ReportStockItem, stockSearch } from '@/features/stock';
import {
  LoadFrame,
  NoMatchView,
  SearchHeading,
  SVFlatList,
  TabComponent,
  Toolbar,
  type ToolbarNavigation,
} from '@/ui/widgets';
import { REPORTS_PER_PAGE } from './ReportsPage';
import {
  getBrokerSearchList,
  getResearchReportsByType,
  type ResearchReport,
} from './reportServices';

interface Props {
  navigation: RouteOpener & ToolbarNavigation;
}

interface State {
  searchQuery: string;
  selectedTab: number;
}

const TABS = ['Stocks', 'Broker'];
const POPULAR = 5;
const LEAST_LENGTH = 2;

/** The stocks of the newest reports, each once. */
export function getPopularStocks(reports: readonly ResearchReport[]): ResearchReport[] {
  const names = new Set<string | undefined>();
  return reports
    .filter(({ get_full_name }) => !names.has(get_full_name) && names.add(get_full_name))
    .filter(({ page_type }) => page_type === 'Equity')
    .slice(0, POPULAR);
}

/** Finds reports by their stock or by their broker. */
export default class ReportSearchScreen extends PureComponent<Props, State> {
  override state: State = { searchQuery: '', selectedTab: 0 };

  private readonly redraw = () => this.forceUpdate();

  private readonly stocks = stockSearch(() => this.forceUpdate());

  private readonly popularStocks = new Loader<void, StockSearchResult[]>({
    request: ({ service }) =>
      service(getResearchReportsByType, ['new', 0, REPORTS_PER_PAGE], ({ reports }) =>
        getPopularStocks(reports),
      ),
    onChange: this.redraw,
  });

  private readonly brokers = new Loader<void, string[]>({
    request: ({ service }) => service(getBrokerSearchList, [], (brokers) => brokers ?? []),
    onChange: this.redraw,
  });

  private readonly typing = new TypeAhead({
    least: LEAST_LENGTH,
    ask: this.stocks.load,
    clear: this.stocks.clear,
  });

  override componentDidMount() {
    this.popularStocks.load();
    this.brokers.load();
  }

  override componentWillUnmount() {
    this.stocks.drop();
    this.popularStocks.drop();
    this.brokers.drop();
  }

  private search = (searchQuery: string) => {
    this.setState({ searchQuery });
    this.typing.type(searchQuery);
  };

  private selectTab = (selectedTab: number) => this.setState({ selectedTab });

  private drawStock = ({ item }: { item: StockSearchResult }) => (
    <ReportStockItem data={item} navigation={this.props.navigation} />
  );

  private drawBroker = ({ item: broker }: { item: string }) => (
    <Pressable
      style={({ pressed }) => [styles().broker, pressed && styles().pressed]}
      accessibilityRole="button"
      onPress={() => this.props.navigation.push?.('ReportDetail', { broker })}
    >
      <Text style={styles().brokerName} numberOfLines={1}>
        {broker}
      </Text>
    </Pressable>
  );

  private drawList<Item>(
    { getState, retry, isValueOfOther }: Asked,
    rows: readonly Item[] | undefined,
    drawRow: (row: { item: Item }) => ReactElement,
  ) {
    const isPopular = !this.state.searchQuery;
    return (
      <LoadFrame
        state={getState()}
        onRetry={retry}
        isEmpty={!isPopular && rows?.length === 0 && !isValueOfOther}
        empty={NO_RESULTS}
      >
        <SVFlatList
          data={rows}
          renderItem={drawRow}
          initialNumToRender={9}
          keyboardShouldPersistTaps="always"
          ListHeaderComponent={
            isPopular ? <SearchHeading text="Most popular searches" /> : undefined
          }
        />
      </LoadFrame>
    );
  }

  override render() {
    const { searchQuery, selectedTab } = this.state;
    const stocks = searchQuery ? this.stocks : this.popularStocks;
    const text = searchQuery.trim().toLowerCase();
    const brokers = searchQuery
      ? this.brokers.value?.filter((name) => name.toLowerCase().includes(text))
      : this.brokers.value?.slice(0, POPULAR);
    return (
      <View style={styles().screen}>
        <Toolbar
          showSearch
          hideSearch={this.props.navigation.goBack}
          onChangeText={this.search}
          searchPlaceholder={`Search reports by ${selectedTab === 0 ? 'stock' : 'broker'}`}
        />
        <TabComponent tabs={TABS} onTabSelect={this.selectTab} analyticsParams={noParams}>
          <View style={styles().page}>{this.drawList(stocks, stocks.value, this.drawStock)}</View>
          <View style={styles().page}>{this.drawList(this.brokers, brokers, this.drawBroker)}</View>
        </TabComponent>
      </View>
    );
  }
}

type Asked = Pick<Loader<unknown, unknown>, 'getState' | 'retry' | 'isValueOfOther'>;

const noParams = () => null;
const NO_RESULTS = <NoMatchView message="No Results Found" />;

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    page: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    broker: {
      justifyContent: 'center',
      minHeight: 56,
      paddingHorizontal: wp(4.27),
      borderBottomWidth: 0.8,
      borderBottomColor: newColors.GREYSCALE_50_15,
    },
    pressed: { backgroundColor: newColors.ACCENT_BLUE_0 },
    brokerName: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
  }),
);
