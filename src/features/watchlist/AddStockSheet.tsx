import { type Ref, useImperativeHandle, useRef } from 'react';
import { POST_METHOD, RECENT_STOCK_SEARCH } from '@/core/constants';
import { useChange } from '@/core/load';
import { PUSH_TO_WATCHLIST_URL } from '@/core/request/endpoints';
import { getObjectListFromAsync } from '@/core/storage';
import type { CountryScreenConfig, Id, StockSearchResult } from '@/core/types';
import { handleStorageOfRecentStockSearch } from '@/core/utils';
import { StockSearchModal } from '@/features/stock';
import { StockAddBottomSheet } from '@/ui/host';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import { LoadingView } from '@/ui/widgets';

export interface AddStockSheetHandle {
  open(): void;
}

interface AddStockSheetProps {
  ref?: Ref<AddStockSheetHandle>;
  watchlistId: Id | null;
  countryConfig?: CountryScreenConfig;
  onAdded: (stock: StockSearchResult) => void;
}

/** For the next search, unless the stock is among the recent ones already. */
const rememberSearch = (stock: StockSearchResult) =>
  getObjectListFromAsync<StockSearchResult>(RECENT_STOCK_SEARCH, (recent) => {
    handleStorageOfRecentStockSearch(stock, recent, RECENT_STOCK_SEARCH).catch(() => undefined);
  });

/** Finds a stock and puts it into the watchlist. */
export function AddStockSheet(props: AddStockSheetProps) {
  const { ref, watchlistId, countryConfig, onAdded } = props;
  const sheet = useRef<StockAddBottomSheetHandle>(null);
  const changes = useChange();

  useImperativeHandle(ref, () => ({
    open: () => {
      changes.reopen();
      sheet.current?.RBSheet.open();
    },
  }));

  const add = (stock: StockSearchResult) => {
    const isSent = changes.send({
      path: PUSH_TO_WATCHLIST_URL,
      method: POST_METHOD,
      fields: { stock_id: stock.stock_id || stock.pk || '', watchlistId: watchlistId ?? '' },
      subject: 'watchlists',
      isLast: true,
      onEnd: () => sheet.current?.closeDialog(),
      onDone: () => onAdded(stock),
    });
    if (isSent && stock.pageType === 'Equity') void rememberSearch(stock);
  };

  return (
    <StockAddBottomSheet
      ref={sheet}
      actionText="+ Add Stock to"
      stockName="Watchlist"
      scrolls={false}
      modalMainView={{ height: '90%' }}
    >
      <StockSearchModal leastLength={2} countryConfig={countryConfig} onStockPress={add} />
      {changes.isRunning && <LoadingView />}
    </StockAddBottomSheet>
  );
}
