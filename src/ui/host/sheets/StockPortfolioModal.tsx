/*
 * Collects a portfolio, a date, a quantity and a price in a sheet and sends them as one purchase
 * of the given stock. The parent drives the sheet through its ref, while the fields write part by
 * part into a single `purchase` state that `addToPortfolio` checks before sending. A reply may
 * arrive when the sheet is down or already holds another purchase, so a submission remembers the
 * `opening` counter and its callbacks compare it before they touch the form. `closeDialog` is
 * where the form is emptied, the counter moved on and the sheet lowered.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { connection } from '@/core/connection';
import { isForeign } from '@/core/country';
import { dateStringFromObj, readDecimal, withoutCommas } from '@/core/format';
import { OnceOnly } from '@/core/load';
import { type HoldingAddedPayload, purchaseChange } from '@/core/services/lists';
import type { AppDispatch } from '@/core/store';
import { loadPortfolio } from '@/core/store/loaders';
import { hp, icons, themed, wp } from '@/core/theme';
import { trades, useIsTrading } from '@/core/trades';
import type { PortfolioEntry, SelectedStock } from '@/core/types';
import { WrappedDateTimePickerModal } from '@/ui/widgets';
import { CountrySwitchRbSheet } from '@/ui/widgets/CountrySwitchRbSheet';
import { useLatest, useSession } from '../session';
import { firstNonEmpty, stockIdOf } from '../stock';
import { useTimers } from '../timers';
import { SheetButton, TextField } from './controls';
import { HostSheet, type HostSheetHandle } from './HostSheet';
import { MissingPortfolios } from './MissingPortfolios';
import { DropList, DropListRow, PickerField, roomForList } from './pickers';

export interface StockPortfolioModalHandle {
  /** Asks for the list of portfolios anew and slides the sheet up. */
  open(): void;
  /** Slides the sheet up with the portfolios it has. */
  slideUp(): void;
  closeDialog(): void;
  showPortfolioAdded(): void;
}

interface StockPortfolioModalProps {
  ref?: Ref<StockPortfolioModalHandle>;
  /**
   * Without a stock the sheet has no title and no close control, and adding does nothing.
   */
  stock?: SelectedStock;
  /**
   * Each entry has its id first and its name second.
   */
  portfolio?: PortfolioEntry[];
  coverScreen?: boolean;
  /**
   * Called just before this sheet closes and drops its entries.
   */
  createNew: () => void;
  /**
   * Called after a purchase succeeds, even if the sheet has been closed since.
   */
  addedTo: () => void;
  /** No reply came: the purchase may have been recorded all the same. */
  onUnanswered?: () => void;
}

/**
 * The figures stay as typed, commas included, until `findFault` reads them and `addToPortfolio`
 * sends them.
 */
interface Purchase {
  portfolio?: PortfolioEntry;
  date: string;
  quantity: string;
  price: string;
}

/** Seven digits and two decimals, with commas between them. */
const FIGURE_LENGTH = 12;

/**
 * It has no `portfolio`, so setting it also clears the chosen one.
 */
const EMPTY: Purchase = { date: '', quantity: '', price: '' };

/** Records the purchase of one stock in one of the user's portfolios. */
export function StockPortfolioModal(props: StockPortfolioModalProps) {
  const { ref, stock, portfolio = [], coverScreen } = props;
  const { baseURL, appToken, userState, countryCode } = useSession();
  const dispatch = useDispatch<AppDispatch>();
  // Callbacks that run after a reply take the parent's handlers from here, not from the render
  // that sent the purchase.
  const latest = useLatest(props);
  const timers = useTimers();
  const frame = useRef<HostSheetHandle>(null);
  const countrySwitch = useRef<CountrySwitchRbSheet>(null);
  const [purchase, setPurchase] = useState(EMPTY);
  // One state serves both pickers, so opening one closes the other.
  const [picking, setPicking] = useState<'portfolio' | 'date'>();
  // The lower edge of the portfolio field, where its list begins: a field at y 10 that is 60 high
  // gives 70.
  const [listTop, setListTop] = useState(0);
  // Keeps the button disabled between the success and the delayed closing.
  const [isRecorded, setRecorded] = useState(false);
  const isTrading = useIsTrading();
  // A ref, because a second tap can come before the next render; it stays the same object for the
  // life of the component.
  const once = useRef(new OnceOnly()).current;
  // Goes up at each `closeDialog`, so one number stands for one filling of the form. A purchase
  // sent at 0 whose sheet is then closed finds 1 when its reply comes, and leaves the new form
  // alone.
  const opening = useRef(0);

  // Merges into the state held at that moment, so two changes before a render do not undo each
  // other.
  const change = (part: Partial<Purchase>) => setPurchase((held) => ({ ...held, ...part }));
  const toggle = (picker: 'portfolio' | 'date') =>
    setPicking((open) => (open === picker ? undefined : picker));

  // Works while a purchase is still under way, too: the raised counter tells the late reply that
  // the form is no longer its own, and the released guard lets the next form be sent.
  const closeDialog = () => {
    opening.current += 1;
    setPurchase(EMPTY);
    setPicking(undefined);
    setRecorded(false);
    once.release();
    frame.current?.close();
  };

  // Keeps the entries of a sheet that went down without `closeDialog`; just the portfolio is
  // checked again. When `open` calls this, the check uses the list already rendered, not the one
  // it has just asked for.
  const slideUp = () => {
    // It may have been deleted since, or belong to a user who has left.
    const isThere = portfolio.some(([id]) => id === purchase.portfolio?.[0]);
    if (!isThere) change({ portfolio: undefined });
    frame.current?.open();
  };

  // There is no dependency list, so the handle is renewed with each render and `slideUp` sees the
  // current portfolios and purchase.
  useImperativeHandle(ref, () => ({
    open: () => {
      dispatch(loadPortfolio(baseURL, appToken, userState.token));
      slideUp();
    },
    slideUp,
    closeDialog,
    showPortfolioAdded: () => frame.current?.showToastWhenOpen('Portfolio added'),
  }));

  /** The server refuses it as long as the user's own country is another one. */
  const isOfOtherCountry = () => connection.isConnected && isForeign(stock?.country, countryCode);

  // Returns silently if the stock id, the portfolio or the date is missing, and shows a toast for
  // a bad figure. The guard is taken last, so a form that fails a check can be corrected and sent
  // again.
  const addToPortfolio = () => {
    const stockId = stock && stockIdOf(stock);
    if (!stockId || !purchase.portfolio || !purchase.date) return;
    const fault = findFault(purchase);
    if (fault) {
      frame.current?.showToast(fault);
      return;
    }
    // The order matters: if another trade is running, the guard must not be taken, as no reply
    // would come to release it.
    if (trades.isRunning() || !once.take()) return;
    const own = opening.current;
    // The user may have closed the sheet meanwhile, and begun another purchase.
    const isSameForm = () => own === opening.current;
    // The form can still be the same one while the sheet is down, so both are asked.
    const isInSight = () => isSameForm() && Boolean(frame.current?.isOpen());
    const { portfolio: chosen, date, quantity, price } = purchase;
    // Commas are removed on sending: a quantity typed as "1,250" goes out as "1250".
    trades.send<HoldingAddedPayload | null>({
      ...purchaseChange(chosen[0], stockId, date, withoutCommas(quantity), withoutCommas(price)),
      // There are three cases: a sheet in sight shows the message and closes after a second, a
      // lowered sheet with the same form is reset at once, and a newer form is left untouched.
      onDone: ({ body }) => {
        latest.current.addedTo();
        if (isInSight()) {
          // The entries stay in sight for a moment; another tap must not buy the shares again.
          setRecorded(true);
          frame.current?.showToast(body?.msg || 'Added to portfolio');
          timers.later(closeDialog, 1000);
        } else if (isSameForm()) closeDialog();
      },
      // In sight, the sheet itself shows which stock is meant, so a short text is enough.
      // Otherwise the message names the stock. For a stock of another country the text is empty,
      // because `onFailure` opens the country switch instead.
      explain: (reason, status) => {
        if (isInSight()) {
          if (isOfOtherCountry()) return '';
          return status === undefined ? reason : 'Please try again';
        }
        // No status means no answer, so the outcome is unknown: "ABC may not have been added",
        // against "ABC was not added" after a refusal.
        const outcome = status === undefined ? 'may not have been' : 'was not';
        return `${titleCode(stock)} ${outcome} added to the portfolio`;
      },
      // The entries stay, so the user can try again. The parent hears of a missing answer whether
      // or not the form is still the same.
      onFailure: (_message, status) => {
        // After a `closeDialog` the guard may already belong to the next purchase, and releasing
        // it here would let that one be sent twice.
        if (isSameForm()) once.release();
        if (status === undefined) latest.current.onUnanswered?.();
        if (isInSight() && isOfOtherCountry()) countrySwitch.current?.open();
      },
    });
  };

  const createNewPortfolio = () => {
    props.createNew();
    closeDialog();
  };

  // Asks only whether something is entered: "0" or "abc" enables the button and is then turned
  // down by `findFault`.
  const isComplete = Boolean(
    purchase.portfolio && purchase.date && purchase.quantity && purchase.price,
  );

  return (
    <HostSheet
      ref={frame}
      height={Platform.OS === 'ios' ? '56%' : '58%'}
      swipeArea={80}
      coverScreen={coverScreen}
      title={stock ? `Add ${titleCode(stock)} to:` : undefined}
      onClosePress={stock ? closeDialog : false}
      isLoading={isTrading}
      footer={
        <>
          <WrappedDateTimePickerModal
            isVisible={picking === 'date'}
            onConfirm={(date: Date) => {
              setPicking(undefined);
              change({ date: dateStringFromObj(date) });
            }}
            onCancel={() => setPicking(undefined)}
          />
          <CountrySwitchRbSheet ref={countrySwitch} />
        </>
      }
    >
      <View style={picking === 'portfolio' && { minHeight: roomForList(listTop) }}>
        <PickerField
          label="Select a Portfolio"
          value={purchase.portfolio?.[1]}
          isOpen={picking === 'portfolio'}
          picture={icons.chevronDown}
          turnsWhenOpen
          onPress={() => toggle('portfolio')}
          onLayout={({ nativeEvent: { layout } }) => setListTop(layout.y + layout.height)}
        />
        <PickerField
          label="Transaction Date"
          value={purchase.date}
          isOpen={picking === 'date'}
          picture={icons.datePicker}
          onPress={() => toggle('date')}
        />
        <View style={styles().pair}>
          <TextField
            isRequired
            label="Quantity"
            keyboardType="numeric"
            maxLength={FIGURE_LENGTH}
            value={purchase.quantity}
            onChangeText={(quantity) => change({ quantity })}
            style={styles().half}
          />
          <TextField
            isRequired
            label="Price"
            keyboardType="numeric"
            maxLength={FIGURE_LENGTH}
            value={purchase.price}
            onChangeText={(price) => change({ price })}
            style={styles().half}
          />
        </View>
        {picking === 'portfolio' ? (
          <DropList top={listTop}>
            {portfolio.map((entry) => (
              <DropListRow
                key={entry[0]}
                label={entry[1]}
                onPress={() => {
                  // The whole entry is kept: the field shows its name, while sending and `slideUp`
                  // use its id.
                  change({ portfolio: entry });
                  setPicking(undefined);
                }}
              />
            ))}
            <MissingPortfolios />
            <DropListRow isAction label="Create New Portfolio" onPress={createNewPortfolio} />
          </DropList>
        ) : null}
      </View>
      <SheetButton
        label="Add to Portfolio"
        isDisabled={!isComplete || isTrading || isRecorded}
        onPress={addToPortfolio}
        style={styles().button}
      />
    </HostSheet>
  );
}

/**
 * Takes the first of these that is filled, so the name serves only when both codes are missing.
 */
const titleCode = (stock: SelectedStock): string =>
  firstNonEmpty(stock, ['NSEcode', 'BSEcode', 'name']);

/**
 * Reports the first fault, quantity before price. Blank text is read as "0", so "  " gives "Enter
 * valid quantity" rather than "must be a number". The NaN tests are needed because `NaN <= 0` is
 * false and such a figure would otherwise pass.
 */
function findFault(purchase: Purchase): string | undefined {
  const quantity = readDecimal(purchase.quantity.trim() || '0');
  const price = readDecimal(purchase.price.trim() || '0');
  if (Number.isNaN(quantity)) return 'Quantity must be a number';
  if (quantity <= 0) return 'Enter valid quantity';
  if (Number.isNaN(price)) return 'Price must be a number';
  if (price <= 0) return 'Enter valid price';
  return undefined;
}

const styles = themed(() =>
  StyleSheet.create({
    pair: { flexDirection: 'row', gap: wp(6) },
    half: { flex: 1 },
    button: { marginTop: hp(3.2) },
  }),
);
