import { PureComponent, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { PT_UNLISTED, pageTypeChoices } from '@/core/constants';
import { NewestAnswer } from '@/core/newestAnswer';
import type { FetchErrorHandler } from '@/core/request';
import { STOCK_OVERVIEW_URL } from '@/core/request/endpoints';
import { callService } from '@/core/request/service';
import { store } from '@/core/store';
import { hp, themed, wp } from '@/core/theme';
import type { FaqUrls } from '@/core/types';
import { TabWebView } from '@/ui/host';
import {
  CurrencyDisclaimer,
  EmptyView,
  LoadingView,
  NetworkContext,
  type NetworkState,
  NetworkView,
  OptionPills,
  OptionPillsBg,
  Reconnection,
  SVRBSheet,
  Toast,
  type ToastHandle,
  WrappedRefreshControl,
} from '@/ui/widgets';
import { StockForcaster } from '../forecaster/StockForcaster';
import { StockOverviewChart } from '../PriceChart';
import { Card } from '../Section';
import type { StockPriceChartData } from '../stockMappers';
import { getStockChartData } from '../stockService';
import type { StockOverviewTabProps } from '../types';
import { AboutSection } from './AboutSection';
import { BrokerSummaryCard } from './BrokerSummaryCard';
import { BuySellZone } from './BuySellZone';
import { MomentumCarousel } from './MomentumCarousel';
import {
  lowerCase,
  mapStockOverviewData,
  type OverviewPill,
  pillByRouteName,
  type StockOverview,
  type StockOverviewBody,
} from './overviewData';
import { SectionScroll } from './SectionScroll';
import { ShareholdingSection } from './ShareholdingSection';
import { StockChecklist } from './StockChecklist';
import { StockDetails } from './StockDetails';
import { StockExpensiveRocketView } from './StockExpensiveRocketView';
import { StockManualInsight } from './StockManualInsight';
import { StockReport } from './StockReport';
import { StockSwotAnalysis } from './StockSwotAnalysis';

interface State {
  /** None before the first answer; a failed reload keeps the last one. */
  overview?: StockOverview;
  /** None while it is on its way for the first time, without fields when it did not come. */
  chart?: Partial<StockPriceChartData>;
  activepill?: OverviewPill;
  /** A load that covers the tab. */
  refreshing: boolean;
  isPulldownRefresh: boolean;
  /** Why there is nothing to show. */
  failure?: 'offline' | 'refused';
}

const TOAST_MS = 3000;

/** The stock at a glance: price, scores, chart, forecasts, checks, holders and the company itself. */
export default class StockOverviewTab extends PureComponent<StockOverviewTabProps, State> {
  static override contextType = NetworkContext;
  override state: State = { refreshing: false, isPulldownRefresh: false };
  private readonly overviews = new NewestAnswer();
  private readonly charts = new NewestAnswer();
  private toast: ToastHandle = new SVRBSheet();
  private readonly reconnection = new Reconnection(this.isConnected);

  private get isConnected(): boolean {
    return (this.context as NetworkState).isConnected;
  }

  override componentDidUpdate({ baseURL }: StockOverviewTabProps) {
    const { refreshing, failure } = this.state;
    const isBackOnline = this.reconnection.isBack(this.isConnected);
    if ((isBackOnline && failure === 'offline') || (!baseURL && this.props.baseURL && refreshing))
      this.getData();
  }

  override componentWillUnmount() {
    this.overviews.drop();
    this.charts.drop();
  }

  getData = () => {
    const { baseURL, appToken, userState, stockId } = this.props;
    if (!this.isConnected) {
      this.stopLoading('offline');
      return;
    }
    if (!this.state.isPulldownRefresh) this.setState({ refreshing: true });
    // The first settings are still on their way, and with them the server's address.
    if (!baseURL) return;
    const answer = this.overviews.next((take: () => void) => take());
    callService<StockOverviewBody>({
      baseURL,
      appToken,
      userToken: userState.token,
      path: STOCK_OVERVIEW_URL,
      fields: { stock_id: stockId },
      handler: this.errorHandler(),
      event: 'none',
      extra: { useStockCountry: true },
      onSuccess: ({ body }) => answer(() => this.show(mapStockOverviewData(body))),
      onFailure: () => answer(() => this.stopLoading('refused')),
    });
  };

  private show(overview: StockOverview) {
    const { baseURL, appToken, userState, stockId, route } = this.props;
    const named = route.params?.activepill;
    this.setState({
      overview,
      activepill: named ? pillByRouteName[named] : overview.pills[0],
      refreshing: false,
      failure: undefined,
    });
    this.props.updateToolbarTitle?.(overview.stock);
    getStockChartData(
      baseURL,
      appToken,
      userState.token,
      stockId,
      this.charts.next((chart) => this.setState({ chart, isPulldownRefresh: false })),
    );
  }

  private stopLoading(failure: State['failure']) {
    this.setState({ refreshing: false, isPulldownRefresh: false, failure });
  }

  private refreshData = () => this.setState({ isPulldownRefresh: true }, this.getData);

  private errorHandler = (): FetchErrorHandler => ({
    ...this.props.baseRef,
    showToast: (message, duration = TOAST_MS) => this.toast.show(message, duration),
  });

  private setToast = (toast: ToastHandle | null) => {
    this.toast = toast ?? new SVRBSheet();
  };

  private onPillSelection = (pill: string) => this.setState({ activepill: pill as OverviewPill });

  private viewAllForcasters = () => {
    if (this.state.overview?.forecasterurl) this.setState({ activepill: 'Forecaster' });
  };

  private renderSections(overview: StockOverview): ReactElement[] {
    const { navigation, baseRef, countryConfig, stockCountryCode, userState } = this.props;
    const { openFundamental, openTechnical, openShareholding } = this.props;
    const { chart } = this.state;
    const { stock, swot, fundamental, technical, buySell, stockAboutData } = overview;
    const { forcasterData, investmentChecklist, brokerSummaryData, shareholding } = overview;
    const pageType = lowerCase(stock.page_type || this.props.pageType);
    const isEtf = pageType === 'etf';
    const isCompany = !isEtf && pageType !== 'index';
    const faqurls: FaqUrls | undefined =
      store.getState().app.firebase.FaqUrlsGlobal?.[stockCountryCode.toUpperCase()];
    const shared = { navigation, baseRef };
    const zoneValue = buySell.buy_sell_value;
    const sections = [
      <View key="StockDetails">
        <StockDetails
          stock={stock}
          datav2={overview.datav2}
          sectorIndustryData={overview.sectorIndustryData}
          lastUpdated={overview.lastUpdated}
          stockCountryCode={stockCountryCode}
          navigation={navigation}
        />
        <StockManualInsight insight={overview.manualInsight} navigation={navigation} />
      </View>,
      !isEtf && (
        <StockExpensiveRocketView
          key="StockExpensiveRocketView"
          stock={stock}
          isLoggedIn={userState.isLoggedIn}
          navigation={navigation}
        />
      ),
      <View key="StockOverviewChart" style={themedStyles().chart}>
        {chart ? (
          <StockOverviewChart
            chart={chart}
            advanceChartUrl={overview.advanceChartUrl}
            navigation={navigation}
          />
        ) : (
          <Card style={themedStyles().awaitedChart}>
            <LoadingView />
          </Card>
        )}
      </View>,
      forcasterData && (
        <StockForcaster
          key="StockForcaster"
          {...shared}
          data={forcasterData}
          currentPrice={stock.current_p}
          isGuestUser={userState.isGuestUser}
          openForcaster={this.viewAllForcasters}
          forecasterWhatIsUrl={overview.forecasterWhatIsUrl}
        />
      ),
      typeof zoneValue === 'number' && zoneValue !== 0 && (
        <BuySellZone key="BuySellZone" {...shared} data={buySell} faqurls={faqurls} />
      ),
      Object.values(swot).some((points) => points.length > 0) && (
        <StockSwotAnalysis key="StockSwotAnalysis" {...shared} swot={swot} faqurls={faqurls} />
      ),
      investmentChecklist && isCompany && (
        <StockChecklist
          key="StockChecklist"
          {...shared}
          data={investmentChecklist}
          faqurls={faqurls}
        />
      ),
      fundamental.length > 0 && !isEtf && (
        <MomentumCarousel
          key="Fundamental"
          title="Fundamental"
          pages={fundamental}
          hasMore={overview.hasFundamentalPage}
          onMore={openFundamental}
        />
      ),
      technical.length > 0 && (
        <MomentumCarousel
          key="Technical"
          title="Technicals"
          pages={technical}
          hasMore={pageTypeChoices[stock.page_type ?? ''] < PT_UNLISTED}
          onMore={openTechnical}
        />
      ),
      shareholding.length > 0 && isCompany && (
        <ShareholdingSection
          key="Shareholding"
          shareholding={shareholding}
          chart={overview.shBarChartData}
          stockName={stock.get_full_name || stock.NSEcode || stock.BSEcode}
          countryConfig={countryConfig}
          openShareholding={openShareholding}
        />
      ),
      isCompany && (
        <BrokerSummaryCard
          key="BrokerSummary"
          brokerSummaryData={brokerSummaryData}
          openReports={this.props.openReports}
        />
      ),
      stockAboutData?.isAvailable && (
        <AboutSection
          key="About"
          name={stock.get_full_name}
          companyInfo={stockAboutData.companyInfo}
          openAbout={this.props.openAbout}
        />
      ),
    ];
    return sections.filter((section): section is ReactElement => Boolean(section));
  }

  private renderPills({ pills }: StockOverview) {
    if (pills.length === 0) return null;
    return (
      <View style={themedStyles().pills}>
        <OptionPillsBg height={wp(12.32)} />
        <OptionPills
          options={pills}
          selectedOption={this.state.activepill}
          onOptionSelection={this.onPillSelection}
        />
      </View>
    );
  }

  private renderBody(overview: StockOverview) {
    const { toolbarStateHandler, isDarkMode, navigation, baseRef, stockId } = this.props;
    const { appToken, userState, countryConfig } = this.props;
    const { activepill, isPulldownRefresh } = this.state;
    const hasPills = overview.pills.length > 0;
    const pills = this.renderPills(overview);
    if (hasPills && activepill === 'Forecaster') {
      return (
        <View style={themedStyles().fill}>
          {pills}
          <TabWebView
            url={
              overview.forecasterurl && `${overview.forecasterurl}${isDarkMode ? 'dark' : 'light'}/`
            }
            navigation={navigation}
            isAuthWebview
            ignoreAuthCheck
            onScroll={toolbarStateHandler}
          />
        </View>
      );
    }
    if (hasPills && activepill === 'Stock Report') {
      return (
        <View style={themedStyles().fill}>
          {pills}
          <StockReport
            stockId={stockId}
            baseRef={baseRef}
            appToken={appToken}
            userState={userState}
            navigation={navigation}
          />
        </View>
      );
    }
    return (
      <SectionScroll
        header={pills}
        sections={this.renderSections(overview)}
        footer={<CurrencyDisclaimer countryConfig={countryConfig} />}
        onScroll={hasPills ? toolbarStateHandler : undefined}
        refreshControl={
          <WrappedRefreshControl refreshing={isPulldownRefresh} onRefresh={this.refreshData} />
        }
      />
    );
  }

  private renderFailure() {
    const { failure, refreshing } = this.state;
    if (failure === 'offline' || !this.isConnected) {
      return <NetworkView onRetry={this.getData} isLoading={refreshing} />;
    }
    if (!failure || refreshing) return null;
    return <EmptyView message="Please try again" button="Try Again" onButtonPress={this.getData} />;
  }

  override render() {
    const { overview, refreshing } = this.state;
    return (
      <View style={this.props.isSelected ? themedStyles().fill : themedStyles().hidden}>
        {overview ? this.renderBody(overview) : this.renderFailure()}
        {/* In the middle it would cover what stands in for the overview. */}
        <Toast ref={this.setToast} position={overview ? 'center' : 'bottom'} />
        {refreshing && <LoadingView />}
      </View>
    );
  }
}

const themedStyles = themed(() =>
  StyleSheet.create({
    fill: { flex: 1 },
    // Charts keep what the user has chosen in them while another tab is on screen.
    hidden: { display: 'none' },
    pills: { height: wp(12.32), justifyContent: 'center' },
    chart: { marginTop: hp(2.46), marginHorizontal: wp(3) },
    awaitedChart: { height: hp(46) },
  }),
);
