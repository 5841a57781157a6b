import type { RouteOpener, StockIdentity } from '@/core/types';
import { gotoStockDetails } from '@/ui/display';

const WITH_PAGE = ['equity', 'unlisted', 'index'];

/** Other kinds of row have no page to open. */
export const hasPage = ({ page_type }: StockIdentity): boolean =>
  typeof page_type === 'string' && WITH_PAGE.includes(page_type.toLowerCase());

export function openStock(navigation: RouteOpener, stock: StockIdentity): void {
  if (!hasPage(stock)) return;
  gotoStockDetails(navigation, false, {
    stockId: stock.stock_id,
    stockName: stock.get_full_name || stock.full_name,
    pageType: stock.page_type,
    stockCode: stock.NSEcode || stock.BSEcode,
  });
}
