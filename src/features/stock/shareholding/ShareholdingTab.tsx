import { createRef, PureComponent, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { type Ask, Loader } from '@/core/load';
import { hp, themed } from '@/core/theme';
import { LoadFrame, WrappedRefreshControl } from '@/ui/widgets';
import { SectionScroll, type Sections } from '../SectionScroll';
import type { ShareholdingSummaryRow } from '../stockMappers';
import type { StockTabProps } from '../types';
import { chartDataToModalData } from './categoryHistory';
import { DetailedHolding } from './DetailedHolding';
import { HoldingPatterns } from './HoldingPatterns';
import { getQuarterValue, type QuarterOption } from './quarters';
import { ShareHoldingSummarySection } from './ShareHoldingSummarySection';
import {
  StockHoldingHistoryBSheet,
  type StockHoldingHistoryBSheetProps,
} from './StockHoldingHistoryBSheet';
import {
  type CategoryHistoryHandle,
  StockHoldingHistoryBSheetV2,
} from './StockHoldingHistoryBSheetV2';
import type { Holder, ShareholdingView } from './shareholdingView';

interface State {
  /** Whose histories the two sheets show. */
  holder?: Holder;
  category?: ShareholdingSummaryRow;
}

const NO_DATA = {
  heading: 'No Data Available',
  imageSrc: require('@/assets/icons/no-match-grey.png'),
};

/**
 * Who owns a company in a period of the user's choice. Countries report by quarter or by month, each
 * in its own form; a derived tab tells what differs.
 */
export abstract class ShareholdingTab extends PureComponent<StockTabProps, State> {
  /** Asks for a period by its key; the empty text leaves the choice to the server. */
  protected abstract request(ask: Ask<string, ShareholdingView>): void;

  /** What names a holder to the server that knows its history. */
  protected abstract getHistoryOf(holder: Holder | undefined): StockHoldingHistoryBSheetProps;

  protected abstract readonly insightsTitle: string;
  protected readonly hasInsightsArrow: boolean = false;

  /** Below everything else. */
  protected drawNote(): ReactNode {
    return null;
  }

  override state: State = {};
  /** The periods lead out of one that does not load. */
  private dates: readonly QuarterOption[] = [];
  private readonly holderHistory = createRef<StockHoldingHistoryBSheet>();
  private readonly categoryHistory = createRef<CategoryHistoryHandle>();

  private readonly shareholding = new Loader<string, ShareholdingView>({
    request: (ask) => this.request(ask),
    host: () => this.props.baseRef,
    onChange: () => this.forceUpdate(),
    onAnswer: ({ stock, dates }) => {
      this.dates = dates;
      this.props.updateToolbarTitle(stock);
    },
  });

  override componentWillUnmount() {
    this.shareholding.drop();
  }

  getData = () => this.shareholding.load(this.shareholding.question ?? '');

  private setQuarter = (option: QuarterOption) => this.shareholding.load(getQuarterValue(option));

  private showHolderHistory = (holder: Holder) =>
    this.setState({ holder }, () => this.holderHistory.current?.openDialog());

  private showCategoryHistory = (category: ShareholdingSummaryRow) =>
    this.setState({ category }, () => this.categoryHistory.current?.open());

  private renderSummary() {
    const { value, question } = this.shareholding.getState();
    const dates = value?.dates ?? this.dates;
    const summary = value?.summary ?? [];
    if (summary.length === 0 && dates.length === 0) return null;
    return (
      <View style={themedStyles().summary}>
        <ShareHoldingSummarySection
          summary={summary}
          dates={dates}
          quarter={question || value?.quarter}
          isOfOther={this.shareholding.isValueOfOther}
          onQuarterChange={this.setQuarter}
          showHistory={this.showCategoryHistory}
          hide={summary.length === 0}
          countryConfig={this.props.countryConfig}
        />
      </View>
    );
  }

  private renderSections(view: ShareholdingView): Sections {
    return [
      view.patterns.length > 0 && (
        <HoldingPatterns
          key="patterns"
          patterns={view.patterns}
          hasDots={view.hasPatternDots}
          insightsTitle={this.insightsTitle}
          hasInsightsArrow={this.hasInsightsArrow}
        />
      ),
      view.categories.length > 0 && (
        <DetailedHolding
          key="holders"
          detailedHolding={view.categories}
          quarterName={view.quarterName}
          showHistory={this.showHolderHistory}
          navigation={this.props.navigation}
        />
      ),
    ];
  }

  override render() {
    const { isSelected, toolbarStateHandler } = this.props;
    const { category, holder } = this.state;
    const state = this.shareholding.getState();
    const { value, running } = state;
    const isEmpty = !value?.summary.length && !value?.patterns.length && !value?.categories.length;
    const stock = value?.stock;
    const refreshControl = (
      <WrappedRefreshControl
        refreshing={running === 'refresh'}
        onRefresh={this.shareholding.refresh}
      />
    );
    return (
      <View style={isSelected ? themedStyles().fill : themedStyles().hidden}>
        <LoadFrame
          state={state}
          onRetry={this.shareholding.retry}
          isEmpty={isEmpty}
          empty={NO_DATA}
          header={isEmpty && this.renderSummary()}
          refreshControl={refreshControl}
        >
          {value && (
            <SectionScroll
              header={this.renderSummary()}
              sections={this.renderSections(value)}
              areOfOther={this.shareholding.isValueOfOther}
              gap={hp(3.94)}
              footer={
                <View style={{ paddingBottom: PADDING_BOTTOM_FOR_FLOATING_MENU }}>
                  {this.drawNote()}
                </View>
              }
              onScroll={toolbarStateHandler}
              refreshControl={refreshControl}
            />
          )}
        </LoadFrame>
        <StockHoldingHistoryBSheetV2
          ref={this.categoryHistory}
          data={chartDataToModalData({ chart: value?.history, obj: category })}
          holderName={category?.Type}
          stockCode={stock?.get_full_name || stock?.NSEcode || stock?.BSEcode}
        />
        <StockHoldingHistoryBSheet
          ref={this.holderHistory}
          {...this.getHistoryOf(holder)}
          stock={stock}
          stockCountry={this.props.stockCountryCode}
        />
      </View>
    );
  }
}

const themedStyles = themed(() =>
  StyleSheet.create({
    fill: { flex: 1 },
    // Charts need not be built again while another tab is on screen.
    hidden: { display: 'none' },
    summary: { marginTop: hp(2.46) },
  }),
);
