import { type Ref, type RefObject, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { POST_METHOD } from '@/core/constants';
import { dateStringFromObj } from '@/core/format';
import { sendChange } from '@/core/load';
import { PORTFOLIO_ADD_HOLDING_URL } from '@/core/request/endpoints';
import {
  addNewPortfolio,
  type HoldingAddedPayload,
  type PortfolioCreatedPayload,
} from '@/core/services/lists';
import type { AppDispatch, RootState } from '@/core/store';
import { loadPortfolio } from '@/core/store/loaders';
import { hp, themed } from '@/core/theme';
import { trades } from '@/core/trades';
import type { PortfolioEntry, StockSearchResult } from '@/core/types';
import { addPortfolio } from '@/core/userLists';
import { getCountryConfigValues } from '@/core/utils';
import { StockSearchModal } from '@/features/stock';
import { type ScreenHost, StockAddBottomSheet } from '@/ui/host';
import { useLatest, useSession } from '@/ui/host/session';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import { TitleForm } from '@/ui/host/sheets/TitleForm';
import { useTimers } from '@/ui/host/timers';
import { TradeForm } from './forms/TradeForm';
import { ADD_HOLDING, type TradeValues } from './forms/tradeForms';

export interface AddHoldingsHandle {
  /** Opens the sheet with an empty form. */
  handlePopup(): void;
}

/** Without a reply the purchase may have been booked all the same. */
export type AddHoldingsResult = 'created' | 'failed' | 'unanswered';

interface AddHoldingsProps {
  ref?: Ref<AddHoldingsHandle>;
  /** Those of the store unless given. */
  portfolio?: readonly PortfolioEntry[];
  /** What the user has picked on the screen's search sheet. */
  selectedStockObj: StockSearchResult | null;
  clearStockObj: () => void;
  /** The screen's search sheet. */
  searchMFRef: RefObject<Pick<StockAddBottomSheetHandle, 'RBSheet'> | null>;
  addHoldingsResponse?: (result: AddHoldingsResult) => void;
  /** Opens the login sheet where the server asks for one. */
  baseRef?: ScreenHost | null;
  coverScreen?: boolean;
}

const TITLE = 'Add a New Holding';
const CREATE_TITLE = 'Create New Portfolio';
const TRY_AGAIN = 'Please try again';
const CLOSE_MS = 300;

const nameOf = (stock: StockSearchResult | null): string =>
  stock?.get_full_name || stock?.name || '';

/** Records a purchase in one of the user's portfolios, or in one made on the way. */
export default function AddHoldings(props: AddHoldingsProps) {
  const { ref, selectedStockObj, searchMFRef } = props;
  const { baseURL, appToken, userState } = useSession();
  const { token, isGuestUser } = userState;
  const stored = useSelector((state: RootState) => state.portfolio.portfolio);
  const hasFunds = useSelector(() => Boolean(getCountryConfigValues()?.MUTUAL_FUNDS));
  const dispatch = useDispatch<AppDispatch>();
  const latest = useLatest(props);
  const timers = useTimers();
  const sheet = useRef<StockAddBottomSheetHandle>(null);
  /** The form on screen that names a new portfolio. */
  const [creating, setCreating] = useState<symbol>();
  const [opening, setOpening] = useState(0);
  const latestOpening = useLatest(opening);
  const portfolios = props.portfolio ?? stored ?? [];

  const reloadPortfolios = useLatest(() => {
    if (!isGuestUser) dispatch(loadPortfolio(baseURL, appToken, token));
  });

  useImperativeHandle(ref, () => ({
    handlePopup: () => {
      timers.clear();
      props.clearStockObj();
      reloadPortfolios.current();
      setCreating(undefined);
      setOpening((before) => before + 1);
      sheet.current?.RBSheet.open();
    },
  }));

  const close = () => {
    sheet.current?.closeDialog();
    latest.current.clearStockObj();
  };

  const addHolding = (
    { portfolio, buyDate, quantity, buyPrice }: TradeValues,
    again: () => void,
  ) => {
    const answer = (result: AddHoldingsResult) => latest.current.addHoldingsResponse?.(result);
    trades.send<HoldingAddedPayload | null>({
      path: PORTFOLIO_ADD_HOLDING_URL,
      method: POST_METHOD,
      fields: {
        portfolioId: portfolio?.[0],
        stock_id: selectedStockObj?.stock_id || selectedStockObj?.pk,
        transactionDate: dateStringFromObj(buyDate as Date),
        qty: quantity,
        price: buyPrice,
        notes: 'source:mobileapp',
      },
      handler: props.baseRef,
      onDone: ({ body }) => {
        // The sheet takes its own toast along when it closes.
        (latest.current.baseRef ?? sheet.current)?.showToast(body?.msg ?? '');
        answer('created');
        // The user may have begun another one meanwhile.
        if (latestOpening.current === opening) timers.later(close, CLOSE_MS);
      },
      explain: (reason, status) =>
        status === undefined || reason.endsWith(TRY_AGAIN) ? reason : `${reason},${TRY_AGAIN}`,
      onFailure: (_message, status) => {
        again();
        answer(status === undefined ? 'unanswered' : 'failed');
      },
    });
  };

  const createPortfolio = (name: string, description: string, again: () => void) => {
    sendChange<PortfolioCreatedPayload>({
      ...addNewPortfolio.request(name, description, null, undefined),
      onDone: ({ body }) => {
        addPortfolio(body, { name, description, autoAdjustBonus: null });
        reloadPortfolios.current();
        // The user may be naming another one by now.
        setCreating((open) => (open === creating ? undefined : open));
        const text = `${body.portfolioName ?? name} created successfully.`;
        timers.later(() => sheet.current?.showToast(text), CLOSE_MS);
      },
      onFailure: (_message, status) => {
        again();
        // It may have come into being all the same.
        if (status === undefined) reloadPortfolios.current();
      },
    });
  };

  return (
    <StockAddBottomSheet
      ref={sheet}
      coverScreen={props.coverScreen}
      actionText={creating ? CREATE_TITLE : TITLE}
      closeIconPress={close}
      modalMainView={styles().sheet}
    >
      {/* What was filled in waits while a portfolio is made for it. */}
      <View style={creating && styles().hidden}>
        <TradeForm
          key={opening}
          form={ADD_HOLDING}
          stock={{
            name: nameOf(selectedStockObj),
            placeholder: hasFunds ? 'Stock or MF name' : 'Stock name',
            onPress: () => searchMFRef.current?.RBSheet.open(),
          }}
          portfolios={portfolios.map(([id, name]) => [id, name])}
          onCreatePortfolio={() => setCreating(Symbol())}
          submitText="Add to Portfolio"
          onSubmit={addHolding}
        />
      </View>
      {creating && (
        <TitleForm
          kind="Portfolio"
          onCreate={createPortfolio}
          onCancel={() => setCreating(undefined)}
        />
      )}
    </StockAddBottomSheet>
  );
}

/** The sheet together with the search that it picks from, for a screen that only opens it. */
export function AddHoldingFlow({
  ref,
  ...rest
}: Omit<AddHoldingsProps, 'selectedStockObj' | 'clearStockObj' | 'searchMFRef'>) {
  const search = useRef<StockAddBottomSheetHandle>(null);
  const [stock, setStock] = useState<StockSearchResult | null>(null);
  const countryConfig = useSelector(getCountryConfigValues);
  return (
    <>
      <AddHoldings
        ref={ref}
        {...rest}
        selectedStockObj={stock}
        clearStockObj={() => setStock(null)}
        searchMFRef={search}
      />
      <StockAddBottomSheet
        ref={search}
        coverScreen
        scrolls={false}
        actionText={countryConfig?.MUTUAL_FUNDS ? 'Select stock or mf' : 'Select stock'}
        modalMainView={styles().search}
      >
        <StockSearchModal
          countryConfig={countryConfig}
          onStockPress={(picked) => {
            setStock(picked);
            search.current?.closeDialog();
          }}
        />
      </StockAddBottomSheet>
    </>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    sheet: { height: hp(67) },
    search: { height: hp(90) },
    hidden: { display: 'none' },
  }),
);
