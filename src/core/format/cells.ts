/*
 * Turns a table cell into the text a stock card shows, and then into the style of that text. The
 * column's name decides the path: some values pass through as they are, others are rounded, get
 * "-" where the figure is missing and go through the column's form. A number still left after that
 * is grouped, and a percent unit is added last. The style is chosen afterwards from the finished
 * text and the same cell.
 */
import type { TextStyle } from 'react-native';
import { countryCurrencyConfig, getCountryConfigByCode } from '../country';
import { basicSemiBold, newColors } from '../theme';
import type { TableCell, TableColumn } from '../types';
import { colorBySign, getTextColor } from './colors';
import { getFormattedDateMmmDdYy } from './dates';
import {
  numberWithCommas,
  PRICE_FORMATTING,
  priceFormatter,
  priceWithCommas,
  readFigure,
  roundNumber,
  type Shown,
  toNumber,
  unchanged,
  wholePrice,
} from './numbers';

const MONEY = new Set(['sold_value', 'total_invested', 'current_value', 'unrealized_gain']);

/** Drawn by renderers of their own. */
const UNTOUCHED = new Set(['day_change_obj', 'portfolio_share_obj', 'filler', 'qty']);

/** Columns with a price, or with its change as an amount. */
const PRICES = new Set([
  'currentPrice',
  'day_change',
  'week_change',
  'month_change',
  'year_change',
]);

/** The figure of a column, grouped. */
export const formatColumnNumber = (column: TableColumn | undefined, value: unknown): Shown =>
  PRICES.has(column?.unique_name ?? '') ? priceWithCommas(value) : numberWithCommas(value);

type Form = (value: unknown, symbol: string) => Shown;

const date: Form = (value) => (value === '-' ? '-' : getFormattedDateMmmDdYy(value));

/** Text in place of a price, such as the "-" of a missing one, takes no currency symbol. */
const price =
  (write: (price: number) => Shown): Form =>
  (value, symbol) => {
    const number = toNumber(value);
    return Number.isNaN(number) ? unchanged(value) : `${symbol}${write(number)}`;
  };

/**
 * Text is not checked for here, so the "-" of a missing value still gets the symbol: "₹-".
 */
const money: Form = (value, symbol) =>
  `${symbol}${priceFormatter(value, PRICE_FORMATTING.WithLabelAndINR)}`;

/**
 * A column without an entry keeps its value, which is grouped later if it is a number.
 */
const FORMS: Record<string, Form | undefined> = {
  lasteodrun: date,
  addedDate: date,
  next_result_date: date,
  qtr_end_date: date,
  open_date: date,
  close_date: date,
  cagr: (value) => {
    const rate = toNumber(value);
    return Number.isNaN(rate) ? '-' : `${numberWithCommas(roundNumber(rate))}%`;
  },
  currentPrice: price((number) => priceWithCommas(roundNumber(number, 2))),
  openprice: price(wholePrice),
  closeprice: price(wholePrice),
  sold_value: money,
  total_invested: money,
  current_value: money,
  unrealized_gain: money,
};

export const isValuePriceRelated = ({ unique_name = '' }: TableCell): boolean =>
  MONEY.has(unique_name);

/**
 * Zero and false are values, not gaps, so they are shown.
 */
const isMissing = (value: unknown) =>
  value === null || value === undefined || value === '' || Number.isNaN(value);

/** The text of one cell of a stock card. */
export function formatStockItemValue(
  cell: TableCell,
  context?: string,
  countryCode?: string | null,
): Shown {
  const { unique_name = '' } = cell;
  const unit = cell.unit ?? '';
  // Must come before the next check, which would hand a missing quantity back as it is.
  if (unique_name === 'qty' && isMissing(cell.value)) return '-';
  if (UNTOUCHED.has(unique_name)) return unchanged(cell.value);
  if (unit.toLowerCase() === 'boolean') return isMissing(cell.value) ? '-' : String(cell.value);

  // Text in other columns may be a code, whose digits are not grouped.
  let value = cell.type === 'number' ? readFigure(cell.value) : cell.value;
  // Money is left to `priceFormatter`, and transactions keep "12.345" whole; elsewhere it becomes
  // 12.35. Text that is no number, such as a name with initials, survives the rounding.
  if (!MONEY.has(unique_name) && context !== 'transactions' && String(value).includes('.')) {
    value = roundNumber(value, 2);
  }
  if (isMissing(value)) value = '-';

  const symbol =
    (countryCode && getCountryConfigByCode(countryCode).symbol) || countryCurrencyConfig.symbol;
  const form = FORMS[unique_name];
  let shown = form ? form(value, symbol) : value;
  // The forms give text, so a number here belongs to a column without one.
  if (typeof shown === 'number') shown = formatColumnNumber(cell, shown);
  if (shown === undefined || typeof shown === 'object') return '-';
  return unit === '%' && !String(shown).endsWith('%') ? `${shown}%` : unchanged(shown);
}

/** The number in a cell, which may come with its unit, such as "-3.2%". */
export function amountIn({ value, amount = value }: TableCell): number {
  // "-3.2%" leaves "-3.2", but "₹-30 (-2 %)" leaves "-30-2", so a cell with such text relies on
  // its `amount`.
  const digits = typeof amount === 'string' ? amount.replace(/[^\d.-]/g, '') : amount;
  return toNumber(digits);
}

/**
 * The first branch that fits decides. A transaction that gets no red skips the rules for units and
 * names and goes straight to the last line.
 */
function styleByRule(text: Shown, cell: TableCell, context: string | undefined): TextStyle {
  if (context === 'transactions') {
    const isPlain = typeof text === 'string' && !text.includes(countryCurrencyConfig.symbol);
    if (!isPlain && amountIn(cell) < 0) return { color: newColors.ACCENT_RED };
  } else if (cell.unit === '%' && typeof text === 'string' && text) {
    // The sign is read from the cell, as the minus in the text may be another character.
    const amount = amountIn(cell);
    if (Number.isNaN(amount)) return {};
    return { color: amount < 0 ? newColors.ACCENT_RED : newColors.ACCENT_GREEN };
  } else if (cell.name === 'LTP' || cell.name === 'Current Price Rs') {
    return { fontFamily: basicSemiBold.fontFamily };
  } else if (
    context === 'sectors_dashboard' &&
    cell.name === 'Day Change' &&
    cell.type === 'number' &&
    typeof cell.value === 'number'
  ) {
    return { color: colorBySign(cell.value) };
  }
  return cell.unique_name === 'day_change_obj' ? { color: colorBySign(cell.dayChange) } : {};
}

/** The style of the text that `formatStockItemValue` gave for a cell. */
export function changeColor(text: Shown, cell: TableCell, context?: string): TextStyle {
  if (cell.unique_name === 'unrealized_gainP') return {};
  // The sign of the gain outranks the server's mark: -5 marked "positive" is red.
  if (cell.unique_name === 'unrealized_gain') return { color: colorBySign(cell.value) };
  const style = styleByRule(text, cell, context);
  const isMarked = cell.color === 'positive' || cell.color === 'negative';
  // The mark replaces the rule's colour but keeps its font; a lone dash stays unmarked.
  return isMarked && String(text).trim() !== '-'
    ? { ...style, color: getTextColor(cell.color) }
    : style;
}
