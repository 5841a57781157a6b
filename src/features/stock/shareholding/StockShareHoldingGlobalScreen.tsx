import type { Ask } from '@/core/load';
import { getServerWebviewUrl } from '@/core/utils';
import { CurrencyDisclaimer } from '@/ui/widgets';
import type { StockShareholdingData } from '../stockMappers';
import { getStockShareHoldingGlobal, getStockTechnical } from '../stockService';
import { ShareholdingTab } from './ShareholdingTab';
import { type Holder, type ShareholdingView, viewOfMonth } from './shareholdingView';

/** In all other markets, by month. */
export default class StockShareHoldingGlobalScreen extends ShareholdingTab {
  protected override readonly insightsTitle = 'View Insights';
  protected override readonly hasInsightsArrow = true;
  private stockCode = this.props.stockCode;

  protected override request(ask: Ask<string, ShareholdingView>) {
    if (this.stockCode) {
      this.askByCode(ask);
      return;
    }
    // Not every way to the page names the code, and this one server knows nothing else.
    const { session, signal, handler, fail } = ask;
    getStockTechnical.ask(
      { ...session, signal, handler },
      [this.props.stockId, undefined],
      ({ stock }) => {
        this.stockCode = stock?.NSEcode || stock?.BSEcode || '';
        this.askByCode(ask);
      },
      fail,
    );
  }

  private askByCode({ question, service }: Ask<string, ShareholdingView>) {
    const path = this.props.countryConfig.SHARE_HOLDING_URL ?? '';
    service(getStockShareHoldingGlobal, [this.stockCode, path, question], (data) =>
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
