import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Platform } from 'react-native';
import { POST_METHOD } from '@/core/constants';
import { dateStringFromObj, readDay } from '@/core/format';
import { DELETE_TRANSACTIONS_URL, EDIT_TRANSACTION_URL } from '@/core/request/endpoints';
import { trades } from '@/core/trades';
import type { PortfolioEntry, StockCardRow } from '@/core/types';
import { DeleteOnce, type ScreenHost, StockAddBottomSheet } from '@/ui/host';
import { useLatest } from '@/ui/host/session';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import { useTimers } from '@/ui/host/timers';
import { TradeForm } from '../forms/TradeForm';
import { EDIT_SALE, figureText, type TradeValues } from '../forms/tradeForms';
import { type CorrectedSale, portfolioOf } from './salesData';

export type SaleAction = 'edit' | 'undo';

export interface SaleSheetHandle {
  open(action: SaleAction, sale: StockCardRow): void;
}

interface SaleSheetProps {
  ref?: Ref<SaleSheetHandle>;
  baseRef?: ScreenHost | null;
  portfolios: readonly PortfolioEntry[];
  onCorrected: (saleId: unknown, sale: CorrectedSale) => void;
  onUndone: (saleId: unknown) => void;
  /** A change without a reply may have been made all the same. */
  reload: () => void;
  showToast: (text: string) => void;
}

const TOAST_MS = 200;

/** Corrects a sale, or takes it back. */
export function SaleSheet(props: SaleSheetProps) {
  const { ref, baseRef, portfolios, showToast } = props;
  const timers = useTimers();
  const sheet = useRef<StockAddBottomSheetHandle>(null);
  const [opened, setOpened] = useState<{ action: SaleAction; sale: StockCardRow; at: number }>();
  const latestOpened = useLatest(opened);
  /** Unless the user has opened it for something else meanwhile. */
  const close = () => {
    if (latestOpened.current === opened) sheet.current?.closeDialog();
  };

  useImperativeHandle(ref, () => ({
    open: (action, sale) => {
      setOpened({ action, sale, at: Date.now() });
      sheet.current?.RBSheet.open();
    },
  }));

  const save = (sale: StockCardRow, values: TradeValues, again: () => void) =>
    trades.send<{ msg?: string; transData?: CorrectedSale } | null>({
      path: EDIT_TRANSACTION_URL,
      method: POST_METHOD,
      fields: {
        portfolioId: portfolioOf(sale.obj, portfolios),
        stock_id: sale.obj.stock_id,
        openDate: dateStringFromObj(values.buyDate as Date),
        buyPrice: values.buyPrice,
        sellPrice: values.sellPrice,
        closeDate: dateStringFromObj(values.sellDate as Date),
        qty: values.quantity,
        transactionId: sale.obj.id,
        notes: 'source : mobile App',
      },
      handler: baseRef,
      onDone: ({ body }) => {
        close();
        showToast(body?.msg ?? '');
        props.onCorrected(sale.obj.id, body?.transData ?? {});
      },
      onFailure: (_message, status) => {
        again();
        if (status === undefined) props.reload();
      },
    });

  const drawContent = () => {
    if (!opened) return null;
    const { action, sale, at } = opened;
    const { id, open_date, close_date, openprice, closeprice, qty } = sale.obj;
    if (action === 'undo') {
      return (
        <DeleteOnce
          key={at}
          isTrade
          deletingWhat="transaction "
          path={DELETE_TRANSACTIONS_URL}
          fields={{ transactionId: id }}
          handler={baseRef}
          onCancel={close}
          onDone={() => {
            close();
            timers.later(() => showToast('transaction has deleted.'), TOAST_MS);
            props.onUndone(id);
          }}
          onFailure={(_message, status) => {
            close();
            if (status === undefined) props.reload();
          }}
        />
      );
    }
    return (
      <TradeForm
        key={at}
        form={EDIT_SALE}
        initial={{
          buyDate: readDay(open_date),
          sellDate: readDay(close_date),
          buyPrice: figureText(openprice),
          sellPrice: figureText(closeprice),
          quantity: figureText(qty),
        }}
        submitText="Save Changes"
        onSubmit={(values, again) => save(sale, values, again)}
      />
    );
  };

  const isEdit = opened?.action === 'edit';
  return (
    <StockAddBottomSheet
      ref={sheet}
      coverScreen
      actionText={isEdit ? 'Edit Transaction:' : 'Delete Transaction:'}
      modalMainView={{ height: isEdit ? (Platform.OS === 'ios' ? '57%' : '62%') : '37%' }}
    >
      {drawContent()}
    </StockAddBottomSheet>
  );
}
