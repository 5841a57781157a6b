import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { POST_METHOD } from '@/core/constants';
import { dateStringFromObj } from '@/core/format';
import { readDecimal, readFigure } from '@/core/format/numbers';
import { failureText, whileSameAsker } from '@/core/load';
import { PORTFOLIO_HOLDINGS_SELLFIFO_URL } from '@/core/request/endpoints';
import { getSellFifoFormData, type SellFifoFormData } from '@/core/services/lists';
import { trades } from '@/core/trades';
import type { Id, StockCardValues } from '@/core/types';
import { type ScreenHost, StockAddBottomSheet } from '@/ui/host';
import { useLatest, useSession } from '@/ui/host/session';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import { useTimers } from '@/ui/host/timers';
import { LoadingView } from '@/ui/widgets';
import { TradeForm } from '../forms/TradeForm';
import { type PortfolioChoice, SELL_OLDEST_FIRST, type TradeValues } from '../forms/tradeForms';

export interface SellFifoSheetHandle {
  /** Asks which portfolios hold the stock, and opens on the one with this id, else on the first. */
  sell(stock: StockCardValues, portfolioId?: Id): void;
  /** The user has turned to something else: a form that is still to come is not wanted any more. */
  drop(): void;
}

type SellRows = SellFifoFormData['sellFIFOData'];

interface SellFifoSheetProps {
  ref?: Ref<SellFifoSheetHandle>;
  /** Answers refusals; without one they are only told. */
  baseRef?: ScreenHost | null;
  /** The screen behind shows how the sale goes on, so the sheet makes room for it at once. */
  onSending?: (isSending: boolean) => void;
  onFormData?: (rows: SellRows) => void;
  /** What can be chosen where no portfolio holds the stock. */
  otherPortfolios?: readonly PortfolioChoice[];
  showToast: (text: string) => void;
  /** The holdings are others now, or may be: a sale without a reply may have been booked. */
  reload: () => void;
}

interface Opened {
  stockId?: Id;
  title: string;
  rows: readonly PortfolioChoice[];
  portfolio?: PortfolioChoice;
  today: Date;
}

const NOTE = 'source:mobile app';

const twoDigits = (date: Date): string =>
  dateStringFromObj(date).replace(/-(\d)$/, (_, day) => `-0${day}`);

/** Sells shares of a holding, the oldest purchases of a portfolio first. */
export function SellFifoSheet(props: SellFifoSheetProps) {
  const { ref, baseRef, onSending, otherPortfolios } = props;
  const session = useSession();
  const latest = useLatest(props);
  const timers = useTimers();
  const sheet = useRef<StockAddBottomSheetHandle>(null);
  /** The holding whose form is on its way. */
  const wanted = useRef<StockCardValues>(undefined);
  const [isAsking, setAsking] = useState(false);
  const [opened, setOpened] = useState<Opened>();
  const latestOpened = useLatest(opened);
  const closesAtOnce = onSending !== undefined;

  const drop = () => {
    wanted.current = undefined;
    setAsking(false);
  };

  const sell = (stock: StockCardValues, portfolioId?: Id) => {
    const { stock_id: stockId, get_full_name: name = '' } = stock;
    const { baseURL, appToken, userState } = session;
    if (!baseURL || !stockId) return;
    const open = whileSameAsker((rows: SellRows | undefined, message?: string) => {
      latest.current.onFormData?.(rows ?? []);
      if (!rows) {
        latest.current.showToast(failureText(message));
        return;
      }
      const choices = rows.map(
        ([id, portfolio, held]) => [id, portfolio, readFigure(held ?? 0)] as const,
      );
      setOpened({
        stockId,
        title: `Sell FIFO of ${name}`,
        rows: choices,
        portfolio: choices.find(([id]) => String(id) === String(portfolioId)) ?? choices[0],
        today: new Date(),
      });
      sheet.current?.RBSheet.open();
    });
    const answer = (rows?: SellRows, message?: string) => {
      if (wanted.current !== stock) return;
      drop();
      open(rows, message);
    };
    wanted.current = stock;
    setAsking(true);
    getSellFifoFormData(
      baseURL,
      appToken,
      userState.token,
      stockId,
      (form) => answer(form?.sellFIFOData ?? []),
      (message) => answer(undefined, message),
    );
  };

  useImperativeHandle(ref, () => ({ sell, drop }));

  const send = (values: TradeValues, again: () => void) => {
    const { portfolio, sellDate, quantity, sellPrice } = values;
    const day = sellDate as Date;
    const isPicked = day !== opened?.today;
    if (closesAtOnce) sheet.current?.closeDialog();
    onSending?.(true);
    trades.send({
      path: PORTFOLIO_HOLDINGS_SELLFIFO_URL,
      method: POST_METHOD,
      fields: {
        portfolioId: portfolio?.[0],
        stock_id: Number(opened?.stockId),
        qty: readDecimal(quantity),
        sellPrice: readDecimal(sellPrice),
        closeDate: isPicked && !closesAtOnce ? twoDigits(day) : dateStringFromObj(day),
        notes: NOTE,
      },
      handler: baseRef,
      onEnd: () => latest.current.onSending?.(false),
      onDone: () => {
        // The user may have begun another one meanwhile.
        if (latestOpened.current === opened) sheet.current?.closeDialog();
        latest.current.reload();
        const text = `Successfully sold ${quantity} @ ${sellPrice} using FIFO approach from this account.`;
        timers.later(() => latest.current.showToast(text), closesAtOnce ? 300 : 100);
      },
      onFailure: (_message, status) => {
        if (status === undefined) latest.current.reload();
        if (!closesAtOnce) again();
      },
    });
  };

  const rows = opened?.rows.length ? opened.rows : (otherPortfolios ?? []);
  return (
    <>
      {isAsking && <LoadingView letsTouchesThrough />}
      <StockAddBottomSheet
        ref={sheet}
        coverScreen={!closesAtOnce}
        actionText={opened?.title}
        modalMainView={{ height: closesAtOnce ? '60%' : '67%' }}
      >
        {opened && (
          <TradeForm
            key={opened.today.getTime()}
            form={SELL_OLDEST_FIRST}
            initial={{ portfolio: opened.portfolio, sellDate: opened.today }}
            portfolios={rows}
            noneAvailable={closesAtOnce ? '0' : ''}
            submitText="SELL"
            onSubmit={send}
            onCancel={() => sheet.current?.closeDialog()}
          />
        )}
      </StockAddBottomSheet>
    </>
  );
}
