import { PureComponent } from 'react';
import { StyleSheet, View } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU, PT_UNLISTED, pageTypeChoices } from '@/core/constants';
import { toNumber } from '@/core/format/numbers';
import { Loader } from '@/core/load';
import { STOCK_OVERVIEW_URL } from '@/core/request/endpoints';
import { store } from '@/core/store';
import { hp, themed, wp } from '@/core/theme';
import type { FaqUrls, Id } from '@/core/types';
import { TabWebView } from '@/ui/host';
import {
  CurrencyDisclaimer,
  LoadFrame,
  LoadingView,
  OptionPills,
  OptionPillsBg,
  RetryLine,
  SVRBSheet,
  SVScrollView,
  Toast,
  type ToastHandle,
  WrappedRefreshControl,
} from '@/ui/widgets';
import { StockForcaster } from '../forecaster/StockForcaster';
import { StockOverviewChart } from '../PriceChart';
import { Card } from '../Section';
import { SectionScroll, type Sections } from '../SectionScroll';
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
import { ShareholdingSection } from './ShareholdingSection';
import { StockChecklist } from './StockChecklist';
import { StockDetails } from './StockDetails';
import { StockExpensiveRocketView } from './StockExpensiveRocketView';
import { StockManualInsight } from './StockManualInsight';
import { StockReport } from './StockReport';
import { StockSwotAnalysis } from './StockSwotAnalysis';

interface State {
  activepill?: OverviewPill;
}

const TOAST_MS = 3000;

/** The stock at a glance: price, scores, chart, forecasts, checks, holders and the company itself. */
export default class StockOverviewTab extends PureComponent<StockOverviewTabProps, State> {
  override state: State = {};
  private toast: ToastHandle = new SVRBSheet();

  private readonly overview = new Loader<Id, StockOverview>({
    request: ({ question: stock_id, server }) =>
      server<StockOverviewBody>(
        { path: STOCK_OVERVIEW_URL, fields: { stock_id }, extra: { useStockCountry: true } },
        ({ body }) => mapStockOverviewData(body),
      ),
    host: () => ({
      ...this.props.baseRef,
      showToast: (message, duration = TOAST_MS) => this.toast.show(message, duration),
    }),
    onChange: () => this.forceUpdate(),
    onAnswer: (overview) => this.show(overview),
  });

  private readonly chart = new Loader<Id, Partial<StockPriceChartData>>({
    request: ({ question, service }) => service(getStockChartData, [question], (chart) => chart),
    host: () => ({ stockCountry: this.props.stockCountryCode }),
    onChange: () => this.forceUpdate(),
  });

  override componentWillUnmount() {
    this.overview.drop();
    this.chart.drop();
  }

  getData = () => this.overview.load(this.props.stockId);

  private show({ pills, stock }: StockOverview) {
    const named = this.props.route.params?.activepill;
    this.setState({ activepill: named ? pillByRouteName[named] : pills[0] });
    this.props.updateToolbarTitle?.(stock);
    this.chart.load(this.props.stockId);
  }

  private setToast = (toast: ToastHandle | null) => {
    this.toast = toast ?? new SVRBSheet();
  };

  private onPillSelection = (pill: string) => this.setState({ activepill: pill as OverviewPill });

  private viewAllForcasters = () => {
    if (this.overview.value?.forecasterurl) this.setState({ activepill: 'Forecaster' });
  };

  private renderSections(overview: StockOverview): Sections {
    const { navigation, baseRef, countryConfig, stockCountryCode, userState } = this.props;
    const { openFundamental, openTechnical, openShareholding } = this.props;
    const { value: chart, failure } = this.chart.getState();
    const { stock, swot, fundamental, technical, buySell, stockAboutData } = overview;
    const { forcasterData, investmentChecklist, brokerSummaryData, shareholding } = overview;
    const pageType = lowerCase(stock.page_type || this.props.pageType);
    const isEtf = pageType === 'etf';
    const isCompany = !isEtf && pageType !== 'index';
    const faqurls: FaqUrls | undefined =
      store.getState().app.firebase.FaqUrlsGlobal?.[stockCountryCode.toUpperCase()];
    const shared = { navigation, baseRef };
    return [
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
            {failure ? (
              <RetryLine message={failure.message} onRetry={this.chart.retry} />
            ) : (
              <LoadingView />
            )}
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
      Boolean(toNumber(buySell.buy_sell_value)) && (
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
  }

  private renderPills({ pills }: StockOverview) {
    if (pills.length === 0) return null;
    return (
      <View style={themedStyles().pills}>
        <OptionPillsBg height={hp(12.32)} />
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
    const { activepill } = this.state;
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
        <SVScrollView
          bounces={false}
          contentContainerStyle={themedStyles().report}
          scrollEventThrottle={32}
          onScroll={toolbarStateHandler}
        >
          {pills}
          <StockReport
            stockId={stockId}
            baseRef={baseRef}
            appToken={appToken}
            userState={userState}
            navigation={navigation}
          />
        </SVScrollView>
      );
    }
    return (
      <SectionScroll
        header={pills}
        sections={this.renderSections(overview)}
        footer={<CurrencyDisclaimer countryConfig={countryConfig} />}
        onScroll={hasPills ? toolbarStateHandler : undefined}
        refreshControl={
          <WrappedRefreshControl
            refreshing={this.overview.getState().running === 'refresh'}
            onRefresh={this.overview.refresh}
          />
        }
      />
    );
  }

  override render() {
    const state = this.overview.getState();
    const { value } = state;
    return (
      <View style={this.props.isSelected ? themedStyles().fill : themedStyles().hidden}>
        <LoadFrame state={state} onRetry={this.overview.retry}>
          {value && this.renderBody(value)}
        </LoadFrame>
        {/* In the middle it would cover what stands in for the overview. */}
        <Toast ref={this.setToast} position={value ? 'center' : 'bottom'} />
      </View>
    );
  }
}

const themedStyles = themed(() =>
  StyleSheet.create({
    fill: { flex: 1 },
    // Charts keep what the user has chosen in them while another tab is on screen.
    hidden: { display: 'none' },
    pills: { minHeight: wp(12.32), justifyContent: 'center' },
    // The quick menu must not cover the button at its end, which is as wide as the screen.
    report: { paddingBottom: PADDING_BOTTOM_FOR_FLOATING_MENU },
    chart: { marginTop: hp(2.46), marginHorizontal: wp(3) },
    awaitedChart: { height: hp(46), justifyContent: 'center' },
  }),
);
