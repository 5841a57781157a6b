import type { Ask } from '@/core/load';
import { getServerWebviewUrl } from '@/core/utils';
import { CurrencyDisclaimer } from '@/ui/widgets';
import type { StockShareholdingData } from '../stockMappers';
import { getStockShareHoldingGlobal } from '../stockService';
import { ShareholdingTab } from './ShareholdingTab';
import { type Holder, type ShareholdingView, viewOfMonth } from './shareholdingView';

/** In all other markets, by month. */
export default class StockShareHoldingGlobalScreen extends ShareholdingTab {
  protected override readonly insightsTitle = 'View Insights';
  protected override readonly hasInsightsArrow = true;

  protected override request({ question, service }: Ask<string, ShareholdingView>) {
    const { stockCode, countryConfig } = this.props;
    const path = countryConfig.SHARE_HOLDING_URL ?? '';
    service(getStockShareHoldingGlobal, [stockCode, path, question], (data) =>
      viewOfMonth(data as StockShareholdingData, question),
    );
  }

  protected override getHistoryOf(holder: Holder | undefined) {
    return {
      type: 'superstar' as const,
      country: 'global',
      url: getServerWebviewUrl(),
      holdingId: holder?.ownerId,
      catName: holder?.category,
    };
  }

  protected override drawNote() {
    return <CurrencyDisclaimer countryConfig={this.props.countryConfig} />;
  }
}
