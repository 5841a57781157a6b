/*
 * Joins the sheet that lists a stock's actions to the sheets that carry them out. A parent opens
 * the first through the ref's `showBottomSheet`; a choice there closes it and calls the method of
 * the same key on `StockSheets` with the selected stock. The parent has to render the new
 * `selectedStock` before it opens the sheet, since both sheets work from that property.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import type { SelectedStock } from '@/core/types';
import { StockAddBottomSheet, StockSheets } from '@/ui/host';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import type { StockSheetInputs, StockSheetsHandle } from '@/ui/host/types';

export interface StockActionsListHandle {
  showBottomSheet(): void;
}

interface SVStockActionsListProps extends StockSheetInputs {
  ref?: Ref<StockActionsListHandle>;
  selectedStock: SelectedStock;
}

/** The actions' sheet has to slide away before the chosen one opens. */
const SHEET_CHANGE_MS = 500;

/** What a user can do with the stock of one table row. */
export function SVStockActionsList({ ref, selectedStock, ...inputs }: SVStockActionsListProps) {
  const actions = useRef<StockAddBottomSheetHandle>(null);
  const sheets = useRef<StockSheetsHandle>(null);
  // The empty dependency list is enough because `actions.current` is read at the call, not when
  // the handle is made.
  useImperativeHandle(ref, () => ({ showBottomSheet: () => actions.current?.RBSheet.open() }), []);

  const choose = (open: 'showAlerts' | 'showPortfolio' | 'showWatchlist') => () => {
    actions.current?.closeDialog();
    sheets.current?.[open](selectedStock);
  };

  const { NSEcode, BSEcode, ISIN, full_name, name } = selectedStock;
  return (
    <>
      <StockSheets
        ref={sheets}
        {...inputs}
        coverScreen
        openDelay={SHEET_CHANGE_MS}
        reloadPortfolio={false}
        toastPosition="center"
      />
      <StockAddBottomSheet
        ref={actions}
        isRbsheet
        stockName={NSEcode || BSEcode || ISIN || full_name || name}
        showAlert={choose('showAlerts')}
        showPortfolio={choose('showPortfolio')}
        showWatchlist={choose('showWatchlist')}
      />
    </>
  );
}
