import { addressBelow, pathSegment } from '@/core/pageAddress';
import { STOCK_DELIVERY_URL } from '@/core/request/endpoints';
import { slugify } from '@/core/slugify';
import type { StockIdentity, StockRouteParams } from '@/core/types';
import { getServerWebviewUrl } from '@/core/utils';

/** The server's page about deliveries of a stock, as far as the stock is known. */
export function getDeliveryPage(
  stock: StockIdentity = {},
  params: StockRouteParams = {},
): string | undefined {
  const { stock_id, get_full_name } = stock;
  const code = stock.NSEcode || stock.BSEcode;
  const parts =
    stock_id && code && get_full_name
      ? [stock_id, code, slugify(get_full_name)]
      : [params.stockId, params.stockCode, params.stockName && slugify(params.stockName)];
  // What follows a missing part would be taken for it.
  const missing = parts.findIndex((part) => !pathSegment(part));
  const known = missing < 0 ? parts : parts.slice(0, missing);
  return known.length > 0
    ? addressBelow(getServerWebviewUrl() + STOCK_DELIVERY_URL, ...known)
    : undefined;
}
