import { StyleSheet } from 'react-native';
import { connect } from 'react-redux';
import { ToolbarStates } from '@/core/constants';
import { createCountryConfig } from '@/core/country';
import { FII_DII_WEBVIEW_URL } from '@/core/request/endpoints';
import { mapSession } from '@/core/session';
import { type MarketTab, marketTabScreen } from '@/core/tabTables';
import { wp } from '@/core/theme';
import type { TabItem } from '@/core/types';
import { getServerWebviewUrl } from '@/core/utils';
import { type HostedTabProps, SVWebview, TabHost } from '@/ui/host';
import { ExpandButton, expandAction, lazyScreen } from '@/ui/widgets';
import { SearchButton } from './SearchButton';
import StocksScreen from './stocks/StocksScreen';
import type { MarketPageProps } from './types';

const EventsCalenderScreen = lazyScreen(() => import('./events/EventsCalenderScreen'));
const MarketInsightsScreen = lazyScreen(() => import('./MarketInsightsScreen'));
const EarningsCallScreen = lazyScreen(() => import('./EarningsCallScreen'));
const SectorsScreen = lazyScreen(() => import('./sectors/SectorsScreen'));
const dealsScreens = () => import('./deals/MarketDealsScreens');
const MarketBulkDealsScreen = lazyScreen(() =>
  dealsScreens().then((screens) => ({ default: screens.MarketBulkDealsScreen })),
);
const MarketInsiderTradesScreen = lazyScreen(() =>
  dealsScreens().then((screens) => ({ default: screens.MarketInsiderTradesScreen })),
);
const DataDownloaderScreen = lazyScreen(async () => ({
  default: (await import('@/features/screener')).DataDownloaderScreen,
}));

const STOCKS = 'Stocks';
const SECTORS = 'Sectors';
const EVENTS_CALENDAR = 'Events Calendar';
const FII_AND_DII = 'FII & DII';
const INSIDER_TRADES = 'Insider Trades';
const INSIDER_TRADES_AND_SAST = 'Insider Trades & SAST';
const DEALS = 'Bulk & Block Deals';
const INSIGHTS = 'Insights';
const EARNINGS_CALLS = 'Earnings Calls';
const DATA_DOWNLOADER = 'Data Downloader';

type Title = MarketTab | typeof INSIDER_TRADES;

/** Tabs whose content is moved sideways itself. */
const WITHOUT_SWIPE: Title[] = [STOCKS, SECTORS, FII_AND_DII, EVENTS_CALENDAR];
/** Tabs of cards that open. */
const WITH_CARDS: Title[] = [INSIDER_TRADES, INSIDER_TRADES_AND_SAST, DEALS];

interface State {
  /** What the sectors tab shows of itself. */
  selectedSectorTab?: string;
}

/** The markets at a glance. */
class MarketTabScreen extends TabHost<Title, MarketPageProps, State> {
  protected override readonly namespaces = {
    stocks: STOCKS,
    sectors: SECTORS,
    'fii-dii': FII_AND_DII,
    'insider-trades-sast': this.insiderTitle,
    'bulk-block-deals': DEALS,
    insights: INSIGHTS,
    'earnings-calls': EARNINGS_CALLS,
    'data-downloader': DATA_DOWNLOADER,
    eventsCalendar: EVENTS_CALENDAR,
  } as const;

  /** Not every country has filings on substantial changes. */
  private get insiderTitle(): Title {
    return this.props.countryConfig.HIDE_SAST ? INSIDER_TRADES : INSIDER_TRADES_AND_SAST;
  }

  protected override getTabTable(): TabItem<Title>[] {
    return marketTabScreen.map((tab) =>
      tab.name === INSIDER_TRADES_AND_SAST ? { ...tab, name: this.insiderTitle } : tab,
    );
  }

  protected override getTabOptions() {
    return { horizontalScroll: !WITHOUT_SWIPE.includes(this.selectedTabTitle) };
  }

  protected override getActions() {
    const { selectedSectorTab } = this.state;
    const title = this.selectedTabTitle;
    const isListOfSectors = title === SECTORS && selectedSectorTab !== 'dashboard';
    return isListOfSectors || WITH_CARDS.includes(title) ? [expandAction] : [];
  }

  private setSectorTab = (selectedSectorTab: string) => this.setState({ selectedSectorTab });

  private openSearch = () => this.props.navigation.navigate?.('StockSearch');

  protected override getToolbar() {
    const title = this.selectedTabTitle;
    return {
      title: title === EVENTS_CALENDAR ? title : 'Ziruzav',
      drawerMenu: true,
      ...(title === SECTORS && { toolbarState: ToolbarStates.WITH_SHORT_TITLE }),
      children: (
        <>
          {WITH_CARDS.includes(title) && <ExpandButton />}
          <SearchButton mainContainer={styles.search} onPress={this.openSearch} />
        </>
      ),
    };
  }

  protected override drawTab(title: Title, page: HostedTabProps) {
    const tab = { ...this.props, ...page };
    switch (title) {
      case STOCKS:
        return <StocksScreen {...tab} />;
      case SECTORS:
        return <SectorsScreen {...tab} onSelectedFilter={this.setSectorTab} />;
      case FII_AND_DII:
        return (
          <SVWebview
            url={getServerWebviewUrl() + FII_DII_WEBVIEW_URL}
            navigation={this.props.navigation}
            onScroll={page.toolbarStateHandler}
            automaticallyAdjustContentInsets
          />
        );
      case INSIDER_TRADES:
      case INSIDER_TRADES_AND_SAST:
        return <MarketInsiderTradesScreen {...tab} />;
      case DEALS:
        return <MarketBulkDealsScreen {...tab} />;
      case EVENTS_CALENDAR:
        return <EventsCalenderScreen {...tab} />;
      case INSIGHTS:
        return <MarketInsightsScreen {...tab} />;
      case EARNINGS_CALLS:
        return <EarningsCallScreen {...tab} />;
      case DATA_DOWNLOADER:
        return <DataDownloaderScreen {...tab} isScreen stockGroupLimit={3} />;
    }
  }
}

const styles = StyleSheet.create({ search: { marginLeft: wp(4.27) } });

export default createCountryConfig(connect(mapSession)(MarketTabScreen));
