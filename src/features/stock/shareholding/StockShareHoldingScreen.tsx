import type { Ask } from '@/core/load';
import type { StockShareholdingData } from '../stockMappers';
import { getStockShareHolding } from '../stockService';
import { ShareholdingTab } from './ShareholdingTab';
import { type Holder, type ShareholdingView, viewOfQuarter } from './shareholdingView';

/** In the home market, by quarter. */
export default class StockShareHoldingScreen extends ShareholdingTab {
  protected override readonly insightsTitle = 'Insights';

  protected override request({ question, service }: Ask<string, ShareholdingView>) {
    service(getStockShareHolding, [this.props.stockId, question], (data) =>
      viewOfQuarter(data as StockShareholdingData),
    );
  }

  protected override getHistoryOf(holder: Holder | undefined) {
    return { type: 'stock' as const, holdingId: holder?.historyId };
  }
}
