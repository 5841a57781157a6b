/*
 * Chooses the cells of a holdings card from a stock row and turns them into text. holdingCells
 * copies some cells from the row and works out others, in an order set by the mode; holdingText
 * and holdingValue then format a cell, and signOf tells gain from loss. Most worked-out values are
 * already formatted, while copied ones stay raw until holdingText looks up their form by
 * unique_name. Currency symbols and signs go by the label instead, so renaming a label can change
 * both.
 */
import { countryCurrencyConfig, glNumberInLocale } from '@/core/country';
import {
  amountIn,
  formatNumberToCurrency,
  getFormattedDate,
  getFormattedDateMmDdYyyy,
  numberWithCommas,
  PRICE_FORMATTING,
  priceFormatter,
  priceWithCommas,
  roundNumber,
  type Shown,
} from '@/core/format';
import { toNumber } from '@/core/format/numbers';
import type { StockCardRow, TableCell } from '@/core/types';

export type HoldingMode = 'holding' | 'purchase' | 'filter';

/**
 * An absent array and an absent cell both give undefined; of two cells with one name the first
 * counts.
 */
const cellValue = ({ array }: StockCardRow, name: string): unknown =>
  array?.find(({ unique_name }) => unique_name === name)?.value;

/**
 * Zero is not missing, so a gain of 0 is still shown.
 */
const isMissing = (value: unknown) => value === undefined || value === null || value === '';

/** The amount and, in brackets, its percentage where that is known; a missing amount stays missing. */
const withPercent = (
  amount: unknown,
  form: (value: unknown) => Shown,
  percent: unknown,
  gap: string,
): string | undefined => {
  if (isMissing(amount)) return undefined;
  // Checked after rounding, so a percentage that rounds to nothing usable leaves the amount alone,
  // without empty brackets.
  const share = roundNumber(percent);
  return isMissing(share) ? String(form(amount)) : `${form(amount)}${gap}(${share} %)`;
};

const amount = (value: unknown) => formatNumberToCurrency(value, true, false, true, true);

/**
 * Dividing by zero gives Infinity or NaN; both become undefined here, before a formatter sees
 * them.
 */
const known = (value: number) => (Number.isFinite(value) ? value : undefined);

/** The cells that the card works out by itself. */
const OWN_CELLS: Record<string, (stock: StockCardRow, total: number) => TableCell> = {
  Quantity: ({ obj }) => {
    const quantity = toNumber(obj.qty);
    return {
      unique_name: 'Quantity',
      name: 'Quantity',
      // Shares are held in small parts, too: none of the decimals is rounded away.
      value: Number.isNaN(quantity) ? '-' : glNumberInLocale(quantity, 0, 20),
    };
  },
  avg_buy_price: (stock) => {
    const invested = toNumber(cellValue(stock, 'total_invested'));
    // The row's qty cell goes first; obj.qty steps in only for null or undefined, not for 0 or an
    // empty string.
    const quantity = toNumber(cellValue(stock, 'qty') ?? stock.obj.qty);
    return {
      unique_name: 'avg_buy_price',
      name: 'Avg Buy Price',
      value: priceWithCommas(known(invested / quantity)),
    };
  },
  unrealized_gain_obj: (stock) => ({
    unique_name: 'unrealized_gain_obj',
    name: 'Unrealized P&L',
    amount: cellValue(stock, 'unrealized_gain'),
    value: withPercent(
      cellValue(stock, 'unrealized_gain'),
      amount,
      cellValue(stock, 'unrealized_gainP'),
      ' ',
    ),
  }),
  // The line break in the gap puts the percentage on a line of its own.
  day_change_obj: (stock) => ({
    unique_name: 'day_change_obj',
    name: 'Day P&L',
    amount: cellValue(stock, 'day_change'),
    value: withPercent(
      cellValue(stock, 'day_change'),
      (value) => formatNumberToCurrency(value, true, false, true),
      cellValue(stock, 'day_changeP'),
      ' \n ',
    ),
  }),
  // A value of 1000 in a total of 4000 gives 25, and holdingText adds the sign from the unit. With
  // the default total of 0 there is no finite share, so known drops it.
  portfolio_share_obj: (stock, total) => ({
    unique_name: 'portfolio_share_obj',
    name: 'Portfolio Share %',
    unit: '%',
    value: roundNumber(known((toNumber(cellValue(stock, 'current_value')) / total) * 100)),
  }),
};

/**
 * The order here is the order of the result. Names in OWN_CELLS are worked out, the others are
 * looked up in the row.
 */
const CELLS: Record<'holding' | 'purchase', string[]> = {
  holding: [
    'Quantity',
    'lastprice',
    'current_value',
    'unrealized_gain',
    'unrealized_gainP',
    'day_change_obj',
    'avg_buy_price',
    'total_invested',
    'portfolio_share_obj',
  ],
  purchase: [
    'Quantity',
    'open_date',
    'current_value',
    'avg_buy_price',
    'unrealized_gain_obj',
    'lastprice',
    'total_invested',
  ],
};

/**
 * Total Investment also stands in MONEY_LABELS; changed here alone, it would lose its currency
 * symbol.
 */
const LABELS: Record<string, string | undefined> = {
  total_invested: 'Total Investment',
  open_date: 'Buy Date',
};

/** The cells of a holding, of one purchase, or of a row as a table filter left it. */
export function holdingCells(stock: StockCardRow, mode: HoldingMode, total = 0): TableCell[] {
  const cells = stock.array ?? [];
  if (mode === 'filter') return cells.filter(({ unique_name }) => unique_name !== 'get_full_name');
  return CELLS[mode].flatMap<TableCell>((name) => {
    // A worked-out cell is kept even when its value is missing, whereas a copied cell that the row
    // lacks is left out.
    if (OWN_CELLS[name]) return OWN_CELLS[name](stock, total);
    const cell = cells.find(({ unique_name }) => unique_name === name);
    // The spread makes a copy, so the new label does not reach the caller's row.
    return cell ? { ...cell, name: LABELS[name] ?? cell.name } : [];
  });
}

/**
 * The worked-out cells have no entry here, which keeps their finished text from being formatted
 * twice.
 */
const FORMS: Record<string, ((value: unknown) => Shown) | undefined> = {
  lasteodrun: getFormattedDate,
  qtr_end_date: (value) => getFormattedDateMmDdYyyy(String(value)),
  current_value: amount,
  total_invested: amount,
  unrealized_gain: amount,
  lastprice: (value) => numberWithCommas(value, true),
  currentPrice: (value) => priceFormatter(value, PRICE_FORMATTING.WithLabelAndINR),
  qty: (value) => numberWithCommas(value),
};

/** The text of a cell, still without its currency symbol. */
export function holdingText({ value, unit, unique_name = '' }: TableCell): string {
  if (isMissing(value) || typeof value === 'object') return ' - ';
  if (unit === '%') {
    // Text that is no number, such as "-", stays as it is and gets no percent sign.
    return Number.isNaN(toNumber(value)) ? String(value) : `${roundNumber(value)}%`;
  }
  const form = FORMS[unique_name];
  return String((form ? form(value) : value) ?? ' - ');
}

const MONEY_LABELS = new Set([
  'Day P&L',
  'Unrealized P&L',
  'Total Invested',
  'Total Investment',
  'Current Value',
]);

export function holdingValue(cell: TableCell): string {
  const text = holdingText(cell);
  // A missing amount stays a bare dash, without a symbol before it.
  return MONEY_LABELS.has(cell.name ?? '') && text !== ' - '
    ? `${countryCurrencyConfig.symbol}${text}`
    : text;
}

/**
 * signOf ends in || 0, so an amount that is no number counts as neither gain nor loss instead of
 * giving NaN.
 */
const SIGNED_LABELS = new Set(['Day P&L', 'Day P&L%', 'Unrealized P&L']);

/** The sign of a gain or loss; 0 for every other cell. */
export const signOf = (cell: TableCell): number =>
  SIGNED_LABELS.has(cell.name ?? '') ? Math.sign(amountIn(cell)) || 0 : 0;
