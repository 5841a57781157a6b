import { PureComponent, type ReactElement, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { Loader } from '@/core/load';
import { filterTabs } from '@/core/mapping';
import {
  DELIVERY_TAB,
  stockTechnicalTab,
  TECHNICAL_TAB,
  type TechnicalPill,
} from '@/core/tabTables';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { StockRouteParams } from '@/core/types';
import { TabWebView } from '@/ui/host';
import type { SVWebviewProps } from '@/ui/host/web/SVWebview';
import { Figures, LoadFrame, OptionPills, SortingPills, WrappedRefreshControl } from '@/ui/widgets';
import { SectionScroll, type Sections } from '../SectionScroll';
import type { StockTechnicalData } from '../stockMappers';
import { getStockTechnical } from '../stockService';
import type { StockTabProps } from '../types';
import { ActiveCandlesticks } from './ActiveCandlesticks';
import { BetaAnalysis } from './BetaAnalysis';
import { getDeliveryPage } from './deliveryPage';
import {
  DAILY,
  type Frequency,
  getLinkedFrequency,
  getOfferedFrequencies,
  isSameFrequency,
} from './frequencies';
import { MomentumList } from './MomentumList';
import { PivotCard } from './PivotCard';
import { PriceChangeCardList } from './PriceChangeCardList';
import { SmaEma } from './SmaEma';
import { VolumeAverageList } from './VolumeAverageList';

interface State {
  selectedTab: TechnicalPill;
}

/** How links call the two views. */
const viewByRouteName: Record<string, TechnicalPill | undefined> = {
  technical: TECHNICAL_TAB,
  delivery: DELIVERY_TAB,
};

const getLinkedView = (params: StockRouteParams | undefined): TechnicalPill =>
  viewByRouteName[params?.subTabName ?? ''] ?? TECHNICAL_TAB;

interface Technicals extends StockTechnicalData {
  /** The candles that all figures are taken from. */
  frequency: unknown;
  /** Those to choose from. */
  offered: readonly Frequency[];
}

const isFilled = (record: object): boolean => Object.keys(record).length > 0;

/** What the price and its history say about a stock, for candles of the user's choice. */
export default class StockTechnicalScreen extends PureComponent<StockTabProps, State> {
  override state: State = { selectedTab: getLinkedView(this.props.route.params) };

  private readonly technicals = new Loader<Frequency, Technicals>({
    request: ({ question, service }) =>
      service(getStockTechnical, [this.props.stockId, question.value as number], (data) => ({
        ...(data as StockTechnicalData),
        frequency: question.value,
        offered: getOfferedFrequencies(data.availableFrequency, this.technicals.value?.offered),
      })),
    host: () => this.props.baseRef,
    onChange: () => this.forceUpdate(),
    onAnswer: ({ stock }) => {
      if (this.isCompany) this.props.updateToolbarTitle(stock);
    },
  });

  private readonly views = filterTabs(stockTechnicalTab, this.props.countryConfig).map(
    ({ name }) => name,
  );

  /** Of a link that was followed while the page was open. */
  override componentDidUpdate({ route }: StockTabProps) {
    const { params } = this.props.route;
    if (params === route.params || !this.technicals.question) return;
    this.setState({ selectedTab: getLinkedView(params) });
    if (params?.freq) this.chooseFrequency(getLinkedFrequency(params));
  }

  override componentWillUnmount() {
    this.technicals.drop();
  }

  private get isCompany(): boolean {
    return !['index', 'etf'].includes(this.props.pageType);
  }

  getData = () =>
    this.technicals.load(this.technicals.question ?? getLinkedFrequency(this.props.route.params));

  private chooseView = (selectedTab: TechnicalPill) => {
    this.setState({ selectedTab });
    const { value, running } = this.technicals.getState();
    if (selectedTab === TECHNICAL_TAB && !value?.technical.length && !running) {
      this.technicals.refresh();
    }
  };

  private chooseFrequency = ({ name, value }: Frequency) => {
    if (isSameFrequency(value, this.technicals.question?.value)) return;
    this.technicals.turn({ name, value });
  };

  private renderViewPills() {
    const isEquity = this.technicals.value?.stock.page_type === 'Equity';
    if (!isEquity || this.views.length < 2) return null;
    return (
      <OptionPills
        options={this.views}
        selectedOption={this.state.selectedTab}
        onOptionSelection={this.chooseView}
        containerStyle={{ marginTop: hp(1.48) }}
      />
    );
  }

  private renderSections(data: Technicals): Sections {
    const { pageType, countryConfig, stockCountryCode } = this.props;
    const { momentum, technical, priceAnalysis, volume, stock, pivotData } = data;
    const isDaily = isSameFrequency(data.frequency, DAILY);
    return [
      (isFilled(momentum) || technical.length > 0) && (
        <MomentumList key="momentum" momentum={momentum} technical={technical} />
      ),
      priceAnalysis.length > 0 && (
        <PriceChangeCardList
          key="price"
          data={priceAnalysis}
          stock={stock}
          country={stockCountryCode}
          priceInsight={data.priceInsight}
        />
      ),
      volume.data.length > 0 && pageType !== 'index' && isDaily && (
        <VolumeAverageList
          key="volume"
          data={[volume]}
          isIndian={stockCountryCode === 'IND'}
          insights={data.technicalsInsight}
        />
      ),
      isFilled(data.movingAverages) && (
        <SmaEma key="averages" data={data.movingAverages} title="SMA/EMA" />
      ),
      isFilled(data.oscillatorData) && (
        <SmaEma key="oscillators" data={data.oscillatorData} title="Oscillator Trend" hideSwitch />
      ),
      data.betaValues.length > 0 && (
        <BetaAnalysis
          key="beta"
          data={data.betaValues}
          insights={data.betaInsight}
          countryConfig={countryConfig}
        />
      ),
      isFilled(pivotData) && (
        <PivotCard
          key="pivot"
          data={pivotData}
          insights={data.pivotInsight}
          currentPrice={stock.currentPrice}
        />
      ),
      priceAnalysis.length > 0 && (
        <ActiveCandlesticks key="candlesticks" data={data.candlesticks} />
      ),
    ];
  }

  private renderTechnicals(data: Technicals) {
    const { question, running } = this.technicals.getState();
    const { isValueOfOther } = this.technicals;
    return (
      <SectionScroll
        header={
          <>
            {this.renderViewPills()}
            {data.minutesTechnicals && (
              <SortingPills
                data={data.offered}
                selectedSortingPill={question?.name}
                headerTitle="Candle"
                inactivePillColor={newColors.GREYSCALE_100}
                handleSortingPillPress={this.chooseFrequency}
                isAscendingOrder={false}
                hideOrderIndicator
                noSortOnPillPress
              />
            )}
            {data.lastModified ? (
              <Figures areOfOther={isValueOfOther}>
                <Text style={themedStyles().updated}>{`Last Updated: ${data.lastModified}`}</Text>
              </Figures>
            ) : null}
          </>
        }
        sections={this.renderSections(data)}
        areOfOther={isValueOfOther}
        gap={hp(4.93)}
        footer={<View style={{ height: PADDING_BOTTOM_FOR_FLOATING_MENU }} />}
        onScroll={this.props.toolbarStateHandler}
        refreshControl={
          <WrappedRefreshControl
            refreshing={running === 'refresh'}
            onRefresh={this.technicals.refresh}
          />
        }
      />
    );
  }

  private renderDeliveryView() {
    const { isSelected, route, navigation, toolbarStateHandler } = this.props;
    if (!isSelected) return null;
    return (
      <View style={themedStyles().fill}>
        {this.renderViewPills()}
        <View style={themedStyles().page}>
          <DeliveryPage
            url={getDeliveryPage(this.technicals.value?.stock, route.params)}
            navigation={navigation}
            onScroll={toolbarStateHandler}
          />
        </View>
      </View>
    );
  }

  private renderTechnicalView() {
    const state = this.technicals.getState();
    return (
      <View style={this.props.isSelected ? themedStyles().fill : themedStyles().hidden}>
        <LoadFrame state={state} onRetry={this.technicals.retry}>
          {state.value && this.renderTechnicals(state.value)}
        </LoadFrame>
      </View>
    );
  }

  override render() {
    const views: Record<TechnicalPill, () => ReactElement | null> = {
      [TECHNICAL_TAB]: () => this.renderTechnicalView(),
      [DELIVERY_TAB]: () => this.renderDeliveryView(),
    };
    return views[this.state.selectedTab]();
  }
}

/** The stock's full name may arrive while the page is read already: that is no reason to load it anew. */
function DeliveryPage({ url, ...page }: SVWebviewProps) {
  const [first] = useState(url);
  return <TabWebView url={first ?? url} {...page} />;
}

const themedStyles = themed(() =>
  StyleSheet.create({
    fill: { flex: 1 },
    // Where the user was stays in place while another tab is on screen.
    hidden: { display: 'none' },
    page: { flex: 1, marginTop: hp(1) },
    updated: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_80,
      marginTop: hp(1),
      marginHorizontal: wp(4.27),
    },
  }),
);
