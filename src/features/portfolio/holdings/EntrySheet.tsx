/*
 * Shows one bottom sheet in which a single purchase is deleted, edited or sold, and sends the
 * request for it. A parent opens it through its ref with an action and an entry; both go into
 * state, and the title, height and form follow from them. Edit and sell share one way of sending,
 * which closes the sheet first and then reports progress, outcome and reload through the parent's
 * callbacks. The delete form does its own sending and is wired to the same callbacks.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { POST_METHOD } from '@/core/constants';
import { dateStringFromObj, readDay, readDecimal } from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import {
  PORTFOLIO_HOLDINGS_DELETE_URL,
  PORTFOLIO_HOLDINGS_EDIT_URL,
  PORTFOLIO_HOLDINGS_SELL_URL,
} from '@/core/request/endpoints';
import { trades } from '@/core/trades';
import type { StockCardRow } from '@/core/types';
import { DeleteOnce, StockAddBottomSheet } from '@/ui/host';
import { useLatest } from '@/ui/host/session';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import { TradeForm } from '../forms/TradeForm';
import {
  EDIT_ENTRY,
  figureText,
  type PortfolioChoice,
  SELL_ENTRY,
  type TradeValues,
} from '../forms/tradeForms';

export type EntryAction = 'delete' | 'edit' | 'sell';

export interface EntrySheetHandle {
  open(action: EntryAction, entry: StockCardRow): void;
}

interface EntrySheetProps {
  ref?: Ref<EntrySheetHandle>;
  /** Where an entry can be moved to. */
  portfolios: readonly PortfolioChoice[];
  /** The screen shows that a change is on its way. */
  onSending: (isSending: boolean) => void;
  /** The entries are others now, or may be: a change without a reply may have been made. */
  reload: () => void;
  onDone: (action: EntryAction, message: string) => void;
}

const SHEETS = {
  delete: { title: 'Delete holdings', height: '35%' },
  edit: { title: 'Edit holdings', height: '60%' },
  sell: { title: 'Sell holdings', height: '80%' },
} as const;

/** Corrects, sells or deletes one purchase. */
export function EntrySheet(props: EntrySheetProps) {
  const { ref, portfolios, onSending, reload, onDone } = props;
  const sheet = useRef<StockAddBottomSheetHandle>(null);
  // `at` is the moment of opening. It is the key of the form, so opening the sheet again, even for
  // the same entry, mounts a fresh form without what was typed before.
  const [opened, setOpened] = useState<{ action: EntryAction; entry: StockCardRow; at: number }>();
  const latestOpened = useLatest(opened);
  /** Unless the user has opened it for something else meanwhile. */
  const close = () => {
    // Each `close` keeps the `opened` of the draw that made it. If a delete is answered after the
    // sheet was opened for another entry, the two objects differ and the new form stays.
    if (latestOpened.current === opened) sheet.current?.closeDialog();
  };

  useImperativeHandle(ref, () => ({
    open: (action, entry) => {
      setOpened({ action, entry, at: Date.now() });
      sheet.current?.RBSheet.open();
    },
  }));

  const drawContent = () => {
    // Empty until the first opening. `opened` is never set back, so after closing the last entry
    // stays in state until the next one replaces it.
    if (!opened) return null;
    const { action, entry, at } = opened;
    const { holding_id: holdingId, stock_id, portfolio_id, portfolio_name, open_date } = entry.obj;
    const { openprice, qty } = entry.obj;

    /** Without a reply it may have been booked. */
    const onFailure = (_message: string, status?: number) => {
      if (status === undefined) reload();
    };

    if (action === 'delete') {
      return (
        <DeleteOnce
          key={at}
          isTrade
          deletingWhat="holding transaction "
          path={PORTFOLIO_HOLDINGS_DELETE_URL}
          fields={{ holdingId }}
          onSending={() => onSending(true)}
          onEnd={() => onSending(false)}
          onCancel={close}
          onDone={({ head }) => {
            close();
            reload();
            onDone(action, head.statusDescription ?? '');
          }}
          onFailure={(message, status) => {
            close();
            onFailure(message, status);
          }}
        />
      );
    }

    // Of the chosen portfolio only the id at place 0 goes out. `fields` brings the prices and
    // dates of the action and is spread last, so it would win over a common key of the same name.
    const send = (path: string, { portfolio, quantity }: TradeValues, fields: object) => {
      // The form goes when the request starts, not when the reply comes, so a failure finds no
      // form to return to.
      close();
      onSending(true);
      trades.send({
        path,
        method: POST_METHOD,
        fields: {
          portfolioId: portfolio?.[0],
          stock_id: Number(stock_id),
          qty: readDecimal(quantity),
          holdingId,
          notes: 'source:mobile app',
          ...fields,
        },
        // Takes back the `onSending(true)` from above; without it the parent would stay in its
        // busy state.
        onEnd: () => onSending(false),
        onDone: ({ head }) => {
          reload();
          onDone(action, head.statusDescription ?? '');
        },
        onFailure,
      });
    };

    const portfolio = [portfolio_id, portfolio_name] as [number, string];
    const held = { buyDate: readDay(open_date), buyPrice: figureText(openprice) };
    if (action === 'edit') {
      return (
        <TradeForm
          key={at}
          form={EDIT_ENTRY}
          initial={{ ...held, portfolio, quantity: figureText(qty) }}
          portfolios={portfolios}
          submitText="SUBMIT"
          onCancel={close}
          onSubmit={(values) =>
            send(PORTFOLIO_HOLDINGS_EDIT_URL, values, {
              price: readDecimal(values.buyPrice),
              transactionDate: dateStringFromObj(values.buyDate as Date),
            })
          }
        />
      );
    }
    // A sale is bound to the entry's own portfolio, so no others are passed. The quantity held
    // goes along as a third element: a `qty` of 12 gives [id, name, 12], and `|| 0` turns NaN into
    // 0. The sale date starts as the moment of opening.
    return (
      <TradeForm
        key={at}
        form={SELL_ENTRY}
        initial={{ ...held, portfolio: [...portfolio, toNumber(qty) || 0], sellDate: new Date(at) }}
        submitText="SELL"
        onCancel={close}
        onSubmit={(values) =>
          send(PORTFOLIO_HOLDINGS_SELL_URL, values, {
            buyPrice: readDecimal(values.buyPrice),
            sellPrice: readDecimal(values.sellPrice),
            openDate: dateStringFromObj(values.buyDate as Date),
            closeDate: dateStringFromObj(values.sellDate as Date),
          })
        }
      />
    );
  };

  // Before the first opening there is no action, so the closed sheet borrows the title and height
  // for deleting.
  const { title, height } = SHEETS[opened?.action ?? 'delete'];
  return (
    <StockAddBottomSheet ref={sheet} actionText={title} modalMainView={{ height }}>
      {drawContent()}
    </StockAddBottomSheet>
  );
}
