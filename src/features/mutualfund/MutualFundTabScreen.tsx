import { StyleSheet, View } from 'react-native';
import { type IconKey, icons, wp } from '@/core/theme';
import type { Id, RouteParams } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { type HostedTabProps, TabHost } from '@/ui/host';
import {
  ExpandOrCollapseAll,
  expandAction,
  type FloatingMenuAction,
  ImageButton,
  LoadFrame,
  toggleExpandAll,
} from '@/ui/widgets';
import { MutualFundCheckListScreen } from './checklist/MutualFundCheckListScreen';
import { dropFundData, makeFundData } from './fundData';
import type { FundDetails, FundNavigation, FundTabProps } from './fundTypes';
import { MutualFundHoldingScreen } from './holdings/MutualFundHoldingScreen';
import { MutualFundAnalysisScreen } from './MutualFundAnalysisScreen';
import { MutualFundCalculatorScreen } from './MutualFundCalculatorScreen';
import { MutualFundDetailScreen } from './MutualFundDetailScreen';
import { MutualFundMoreDetailScreen } from './MutualFundMoreDetailScreen';
import { MutualFundSimilarFundsScreen } from './MutualFundSimilarFundsScreen';
import { MutualFundOverviewScreen } from './overview/MutualFundOverviewScreen';
import { MFCommonStyle } from './parts';

interface Props {
  navigation: FundNavigation;
  /** Links and lists call the fund `stockId`, fund screens call it `pk`. */
  route: { params?: RouteParams & { stockId?: Id; pk?: Id; namespace?: string | null } };
}

const TABS = [
  ['Overview', 'overview', 'floatingMenuMfOverview'],
  ['Checklist', 'checklist', 'floatingMenuChecklist'],
  ['Analysis', 'analysis', 'floatingMenuAnalysis'],
  ['Holdings', 'holdings', 'floatingMenuHoldings'],
  ['Return Calculator', 'returnCalculator', 'floatingMenuReturnCalculator'],
  ['Similar Funds', 'similarFunds', 'floatingMenuSimilarFunds'],
  ['Fund Details', 'fundDetails', 'floatingMenuFundDetails'],
  ['More from this AMC', 'moreAMC', 'floatingMenuMoreAMC'],
] as const satisfies [title: string, namespace: string, icon: IconKey][];

type Title = (typeof TABS)[number][0];

const NOTHING: FundDetails = {};

/** The page of one mutual fund. Its tabs draw from one reply, or ask for what they need besides. */
class MutualFundTabScreen extends TabHost<Title, Props> {
  private readonly loaders = makeFundData(() => this.state.baseRef);
  private unsubscribe?: () => void;

  override componentDidMount() {
    this.unsubscribe = this.loaders.overview.subscribe(() => this.forceUpdate());
    this.loaders.overview.load(this.getFundId());
  }

  override componentWillUnmount() {
    this.unsubscribe?.();
    dropFundData(this.loaders);
  }

  private getFundId(pk?: Id): Id | undefined {
    const { params } = this.props.route;
    return pk || params?.stockId || params?.pk || undefined;
  }

  /** Another plan of the fund. If it cannot be loaded, the present one stays. */
  private getMfTabData = (pk?: Id): void => this.loaders.overview.turn(this.getFundId(pk));

  private get fund(): FundDetails {
    return this.loaders.overview.value?.mfDetailsData ?? NOTHING;
  }

  protected override readonly namespaces = Object.fromEntries(
    TABS.map(([title, namespace]) => [namespace, title]),
  );

  protected override getTabTable() {
    if (!this.loaders.overview.value) return [];
    return TABS.map(([name, , icon]) => ({ name, icon: icons[icon] }));
  }

  protected override getTabOptions() {
    const title = this.selectedTabTitle;
    const { pk, name } = this.fund;
    return {
      // Its table scrolls sideways.
      horizontalScroll: title !== 'Similar Funds',
      analyticsParams: () => ({
        screenName: this.getTabTitles().indexOf(title),
        stock_id: pk,
        stockName: name,
      }),
    };
  }

  protected override getHostOptions() {
    const { pk, name, FSCBI_RTACode } = this.fund;
    return { currStock: { stock_id: pk, name, NSEcode: FSCBI_RTACode }, pageType: 'MF' };
  }

  protected override getActions(): FloatingMenuAction[] {
    return [
      { name: 'MF Home', icon: icons.sidebarHome, value: 'mf-home' },
      { name: '+Alert', icon: icons.alertAdd, value: 'add-to-alert' },
      { name: '+Portfolio', icon: icons.portfolioAdd, value: 'add-to-portfolio' },
      { name: '+Watchlist', icon: icons.watchlistAdd, value: 'add-to-watchlist' },
      ...(this.selectedTabTitle === 'Holdings' ? [expandAction] : []),
    ];
  }

  protected override handleActionPress(action: FloatingMenuAction) {
    const { baseRef } = this.state;
    if (action.value === 'mf-home') this.props.navigation.push?.('MutualFundHomeScreen');
    else if (action.value === 'add-to-alert') baseRef?.showAlerts();
    else if (action.value === 'add-to-portfolio') baseRef?.showPortfolio();
    else if (action.value === 'add-to-watchlist') baseRef?.showWatchlist();
    else super.handleActionPress(action);
  }

  protected override getToolbar() {
    return {
      title: this.fund.name || 'Fund Overview',
      backButton: true,
      children: (
        <>
          <ImageButton
            source={icons.search}
            mainContainer={styles.search}
            accessibilityLabel="Search"
            accessibilityHint="Opens the search for mutual funds"
            onPress={() => this.props.navigation.push?.('StockSearch', { searchTerm: 'mf' })}
          />
          {this.selectedTabTitle === 'Holdings' && (
            <Tappable
              style={styles.search}
              hitSlop={13}
              accessibilityRole="button"
              onPress={toggleExpandAll}
            >
              <ExpandOrCollapseAll hideActiveText />
            </Tappable>
          )}
          <ImageButton
            source={icons.plusDual}
            accessibilityLabel="Action list"
            accessibilityHint="Offers an alert, a portfolio and a watchlist for this fund"
            onPress={() => this.state.baseRef?.showStockAddBottomSheet()}
          />
        </>
      ),
    };
  }

  protected override drawWithoutTabs() {
    const { overview } = this.loaders;
    return <LoadFrame state={overview.getState()} onRetry={overview.retry} />;
  }

  private readonly openers = {
    openReturnCalculator: () => this.gotoPage('Return Calculator'),
    openSimilarFund: () => this.gotoPage('Similar Funds'),
    openSchemeDetail: () => this.gotoPage('Fund Details'),
    openMoreFromAmc: () => this.gotoPage('More from this AMC'),
  };

  private drawSelected(title: Title, tab: FundTabProps) {
    switch (title) {
      case 'Overview':
        return (
          <MutualFundOverviewScreen {...tab} {...this.openers} getMfTabData={this.getMfTabData} />
        );
      case 'Checklist':
        return <MutualFundCheckListScreen {...tab} />;
      case 'Analysis':
        return <MutualFundAnalysisScreen {...tab} />;
      case 'Holdings':
        return <MutualFundHoldingScreen {...tab} />;
      case 'Return Calculator':
        return <MutualFundCalculatorScreen {...tab} />;
      case 'Similar Funds':
        return <MutualFundSimilarFundsScreen {...tab} />;
      case 'Fund Details':
        return <MutualFundDetailScreen {...tab} />;
      case 'More from this AMC':
        return <MutualFundMoreDetailScreen {...tab} />;
    }
  }

  protected override drawTab(title: Title, page: HostedTabProps) {
    const { loaders } = this;
    const data = loaders.overview.value;
    if (!page.isSelected || !data) return null;
    const { baseRef, toolbarStateHandler } = page;
    const { navigation } = this.props;
    return (
      <View style={MFCommonStyle().tabContainer}>
        {this.drawSelected(title, { data, loaders, navigation, baseRef, toolbarStateHandler })}
      </View>
    );
  }
}

const styles = StyleSheet.create({ search: { marginRight: wp(3) } });

/** A link that is followed while a fund is open changes the parameters of its page in place. */
export default function FundPage(props: Props) {
  const { stockId, pk } = props.route.params ?? {};
  return <MutualFundTabScreen key={stockId || pk || ''} {...props} />;
}
