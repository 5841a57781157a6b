import { createRef, PureComponent } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListLoader, pageAfter } from '@/core/load';
import { themed } from '@/core/theme';
import type { Id, RouteOpener, StockIdentity } from '@/core/types';
import { BrokerSummaryCard, getStockReports, type StockReportsPage } from '@/features/stock';
import { type ScreenHost, StockSheets, type StockSheetsHandle } from '@/ui/host';
import { LoadList, type ScrollEvent } from '@/ui/widgets';
import { REPORTS_PER_PAGE } from './ReportsPage';
import type { ResearchReport } from './reportServices';
import { StockReportCard } from './StockReportCard';

export interface StockReportProps {
  isSelected?: boolean;
  stockId: Id;
  navigation: RouteOpener;
  baseRef?: ScreenHost | null;
  toolbarStateHandler?: (event: ScrollEvent) => void;
  updateToolbarTitle?: (stock: StockIdentity) => void;
}

type AboutStock = Pick<StockReportsPage, 'stock' | 'brokerSummaryData'>;

/** What brokers write about one stock, under what they advise in sum. */
export class StockReportScreen extends PureComponent<StockReportProps> {
  private readonly sheets = createRef<StockSheetsHandle>();

  private readonly reports = new ListLoader<Id, ResearchReport, AboutStock>({
    request: ({ question, next = 0, service }) =>
      service(getStockReports, [question, next, REPORTS_PER_PAGE], (page) => {
        const { reports = [], stock, brokerSummaryData, isNextPage, pageNumber } = page;
        return {
          // The stock's own record is the newer one, and the same on every card.
          rows: reports.map((report) => ({ ...report, ...stock }) as ResearchReport),
          stock,
          brokerSummaryData,
          // This service names the page to ask for next.
          next: isNextPage ? pageAfter(next, { next: pageNumber }) : undefined,
        };
      }),
    host: () => this.props.baseRef,
    onChange: () => this.forceUpdate(),
    onAnswer: ({ stock }) => stock && this.props.updateToolbarTitle?.(stock),
  });

  override componentWillUnmount() {
    this.reports.drop();
  }

  /** Reports that are there are not asked for anew. */
  getData = () => {
    if (!this.reports.value) this.reports.load(this.props.stockId);
  };

  private drawCard = ({ item, index }: { item: ResearchReport; index: number }) => (
    <StockReportCard
      data={item}
      position={index}
      navigation={this.props.navigation}
      sheets={this.sheets}
    />
  );

  override render() {
    const { isSelected, toolbarStateHandler } = this.props;
    if (!isSelected) return null;
    return (
      <View style={styles().tab}>
        <LoadList
          underMenu
          initialNumToRender={3}
          // Cards keep what the user has opened for as long as they are mounted.
          windowSize={21}
          loader={this.reports}
          renderItem={this.drawCard}
          onScroll={toolbarStateHandler}
          empty={{ message: 'No Results found' }}
          ListHeaderComponent={
            <BrokerSummaryCard brokerSummaryData={this.reports.value?.brokerSummaryData} />
          }
        />
        <StockSheets ref={this.sheets} stockCountry={this.props.baseRef?.stockCountry} />
      </View>
    );
  }
}

const styles = themed(() => StyleSheet.create({ tab: { flex: 1 } }));
