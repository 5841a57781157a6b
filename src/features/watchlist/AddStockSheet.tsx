import { type Ref, useImperativeHandle, useReducer, useRef } from 'react';
import { RECENT_STOCK_SEARCH } from '@/core/constants';
import { useIsChanging } from '@/core/load';
import { getObjectListFromAsync } from '@/core/storage';
import type { CountryScreenConfig, Id, StockSearchResult } from '@/core/types';
import { handleStorageOfRecentStockSearch } from '@/core/utils';
import { changeMembership, membershipTarget } from '@/core/watchlists';
import { StockSearchModal } from '@/features/stock';
import { StockAddBottomSheet } from '@/ui/host';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import { stockIdOf } from '@/ui/host/stock';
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
  /** What was picked since the sheet was opened, which closes with the answer. */
  const picked = useRef<string>(undefined);
  /** What it is still adding, perhaps since before it was opened anew. */
  const adding = useRef(new Set<string>()).current;
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const isRunning = useIsChanging(picked.current ?? '');

  const pick = (target?: string) => {
    picked.current = target;
    redraw();
  };

  useImperativeHandle(ref, () => ({
    open: () => {
      pick();
      sheet.current?.RBSheet.open();
    },
  }));

  const add = (stock: StockSearchResult) => {
    if (picked.current) return;
    const change = { watchlistId: watchlistId ?? '', stockId: stockIdOf(stock) ?? '' };
    const target = membershipTarget(change.watchlistId, change.stockId);
    pick(target);
    if (adding.has(target)) return;
    adding.add(target);
    let wasWaitedFor = false;
    changeMembership(
      { ...change, isMember: true },
      {
        event: 'none',
        onEnd: () => {
          adding.delete(target);
          wasWaitedFor = picked.current === target && Boolean(sheet.current?.isOpen());
          if (wasWaitedFor) sheet.current?.closeDialog();
        },
        onDone: () => {
          if (wasWaitedFor) onAdded(stock);
        },
      },
    );
    if (stock.pageType === 'Equity') void rememberSearch(stock);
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
      {isRunning && <LoadingView />}
    </StockAddBottomSheet>
  );
}
