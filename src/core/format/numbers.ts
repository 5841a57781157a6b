import {
  countryCurrencyConfig,
  getCountryConfigByCode,
  glNumberInLocale,
  writeNumber,
} from '../country';
import { store } from '../store';
import { getCountryConfigValues } from '../utils';

/** What a formatter hands on: text, a number that needs no form, or nothing. */
export type Shown = string | number | null | undefined;

/** Whatever has no form comes back as it came; records and lists never reach a formatter's caller. */
export const unchanged = (value: unknown): Shown => value as Shown;

/** "1,204.5", and "12,04,500" as in India. */
const GROUPED = /^\s*[+-]?\d{1,3}(,\d{2,3})*,\d{3}(\.\d+)?\s*$/;

export const withoutCommas = (text: string): string => text.replaceAll(',', '');

/** The finite number that a value is or spells out, else NaN. Blank text is no number. */
export function toNumber(value: unknown): number {
  if (typeof value === 'number') return Number.isFinite(value) ? value : Number.NaN;
  if (typeof value !== 'string' || value.trim() === '') return Number.NaN;
  const read = Number(GROUPED.test(value) ? withoutCommas(value) : value);
  return Number.isFinite(read) ? read : Number.NaN;
}

/** A figure as a number, whichever way it came. Words and what is missing stay. */
export function readFigure<Value>(value: Value): Value | number {
  const number = toNumber(value);
  return Number.isNaN(number) ? value : number;
}

/** The number that a text begins with, as in "1,204.5 times". */
export const leadingNumber = (value: unknown): number =>
  Number.parseFloat(withoutCommas(String(value)));

/** Plain digits, groups of three, or pairs above the thousands. "0,125" is meant as a fraction. */
const TYPED = /^[+-]?((\d+|[1-9]\d{0,2}(,\d{3})+|[1-9]\d?(,\d{2})+,\d{3})(\.\d*)?|\.\d+)$/;

/** What a user has typed, as a number. Nothing is read in part: "12,5" is neither 12 nor 125. */
export const readDecimal = (text: string): number =>
  TYPED.test(text.trim()) ? Number(withoutCommas(text)) : Number.NaN;

/** Halves go up, towards plus infinity. */
export function roundNumber(value: number, digits?: number): number;
export function roundNumber(value: unknown, digits?: number): Shown;
export function roundNumber(value: unknown, digits = 1): Shown {
  const number = toNumber(value);
  if (!number) return unchanged(value);
  const factor = 10 ** digits;
  // Adding zero takes the sign off a small loss that rounds to nothing.
  return Math.round(number * factor) / factor + 0;
}

/** With just as many decimals. What rounds to zero has no sign. */
export function writeFixed(number: number, digits = 2): string {
  const text = number.toFixed(digits);
  return Number(text) === 0 ? text.replace('-', '') : text;
}

const isIndia = () => countryCurrencyConfig.countryCode.toUpperCase() === 'IND';

/** All decimals and no exponent, which JavaScript writes for very small and very large numbers. */
function decimalText(number: number): string {
  const text = String(number);
  if (!text.includes('e')) return text;
  return Math.abs(number) < 1
    ? number.toFixed(20).replace(/\.?0+$/, '')
    : BigInt(number).toString();
}

/** Indian grouping: the last three digits, then pairs. */
function inPairs(digits: string): string {
  let end = digits.length - 3;
  if (end <= 0) return digits;
  let grouped = digits.slice(end);
  for (; end > 0; end -= 2) grouped = `${digits.slice(Math.max(0, end - 2), end)},${grouped}`;
  return grouped;
}

/** Below this nothing but zeros is written, in whatever digits; these take no sign. */
function leastShown(keepAllDecimals: boolean): number {
  if (!isIndia()) return 0.005;
  return keepAllDecimals ? Number.MIN_VALUE : 0.1;
}

/**
 * Digits grouped as the user's country does. In India the first decimal is cut, not rounded, unless
 * all are kept; elsewhere the locale's rules hold and numeric text stays as it is.
 */
export function numberWithCommas(value: unknown, keepAllDecimals = false, round = false): Shown {
  const number = toNumber(value);
  if (Number.isNaN(number)) return unchanged(value);
  if (!isIndia()) {
    return unchanged(round ? glNumberInLocale(value, 1, 1) : glNumberInLocale(value));
  }
  const written = round ? roundNumber(number) : number;
  const [whole, decimals] = decimalText(Math.abs(written)).split('.');
  const sign = -written >= leastShown(keepAllDecimals) ? '-' : '';
  const grouped = sign + inPairs(whole);
  if (!decimals) return grouped;
  return `${grouped}.${keepAllDecimals ? decimals : decimals[0]}`;
}

/** Below ten the second decimal is a good part of a price: 1.99 and 1.9 are no longer the same. */
export const isSmallPrice = (price: unknown): boolean => Math.abs(toNumber(price)) < 10;

/** A price, or its change as an amount. A small one keeps two decimals in India, too. */
export const priceWithCommas = (value: unknown): Shown =>
  isIndia() && isSmallPrice(value)
    ? numberWithCommas(roundNumber(value, 2), true)
    : numberWithCommas(value);

/** A price without its fraction, unless it is small. */
export const wholePrice = (price: number): Shown =>
  isSmallPrice(price) ? priceWithCommas(price) : numberWithCommas(Math.trunc(price));

/** A quantity with all its decimals, grouped as in India in every country. */
export function formatQuantity(value: unknown): Shown {
  const number = toNumber(value);
  if (Number.isNaN(number)) return unchanged(value);
  const [whole, ...decimals] = decimalText(Math.abs(number)).split('.');
  return (number < 0 ? '-' : '') + [inPairs(whole), ...decimals].join('.');
}

export function truncateNumWithoutRounding(number: number, digits: number): number {
  const [whole, decimals = ''] = decimalText(number).split('.');
  return Number(`${whole}.${decimals.slice(0, digits)}`) + 0;
}

interface Scale {
  from: number;
  divisor: number;
  suffix: string;
  decimals: number;
}

const UNSCALED: Scale = { from: 0, divisor: 1, suffix: '', decimals: 1 };

const INDIAN_SCALES: Scale[] = [
  { from: 1e9, divisor: 1e7, suffix: 'Cr', decimals: 3 },
  { from: 1e7, divisor: 1e5, suffix: 'L', decimals: 2 },
  { from: 1e5, divisor: 1e3, suffix: 'K', decimals: 1 },
];

const OTHER_SCALES: Scale[] = [
  { from: 1e9, divisor: 1e9, suffix: 'B', decimals: 3 },
  { from: 1e6, divisor: 1e6, suffix: 'M', decimals: 2 },
  { from: 1e3, divisor: 1e3, suffix: 'K', decimals: 1 },
];

/** The scale that the user chose for portfolio amounts; none when it is left to the app. */
function chosenScale(amount: number): Scale | undefined {
  const { priceFormat } = store.getState().portfolio;
  const types =
    priceFormat === 'default' ? undefined : getCountryConfigValues()?.PRICE_FORMAT_TYPES;
  const type = types?.find(({ key }) => key === priceFormat) ?? types?.[0];
  if (!type) return undefined;
  const { key, value, decimal = 1 } = type;
  return value && amount >= value
    ? { from: value, divisor: value, suffix: key, decimals: decimal }
    : UNSCALED;
}

/** Of the user's own country, or of the one that the open stock is traded in. */
function currencySymbol(ofStockCountry: boolean): string {
  const stockCountry = ofStockCountry && store.getState().app.activeStockCountry;
  return stockCountry
    ? (getCountryConfigByCode(stockCountry).symbol ?? '')
    : countryCurrencyConfig.symbol;
}

/** An amount with its size suffix and, on request, the currency's symbol. */
export function formatNumberToCurrency(
  value: unknown,
  round = false,
  symbol = false,
  keepAllDecimals = false,
  usePriceFormat = false,
  spaceBeforeSuffix = false,
  useStockCountrySymbol = false,
): Shown {
  const number = toNumber(value);
  if (!number) return unchanged(value);
  const amount = Math.abs(number);
  const scale =
    (usePriceFormat && chosenScale(amount)) ||
    (isIndia() ? INDIAN_SCALES : OTHER_SCALES).find(({ from }) => amount >= from) ||
    UNSCALED;
  const scaled = round
    ? roundNumber(amount / scale.divisor, scale.decimals)
    : amount / scale.divisor;
  const sign = number < 0 && scaled >= leastShown(keepAllDecimals) ? '-' : '';
  const digits = numberWithCommas(scaled, keepAllDecimals);
  const space = spaceBeforeSuffix && scale.suffix ? ' ' : '';
  return `${sign}${symbol ? currencySymbol(useStockCountrySymbol) : ''}${digits}${space}${scale.suffix}`;
}

/** The price of the open stock, in its own currency. */
export function priceInOwnCurrency(price: unknown): Shown {
  const isSmall = isSmallPrice(price);
  const shown = isSmall ? roundNumber(price, 2) : price;
  return formatNumberToCurrency(shown, !isSmall, true, true, false, false, true);
}

export const PRICE_FORMATTING = {
  WithLabelAndINR: 'withLabelAndInr',
  WithCommas: 'withCommas',
} as const;

export type PriceFormatting = (typeof PRICE_FORMATTING)[keyof typeof PRICE_FORMATTING];

/** A price: one decimal from 100 on, two below. Without a mode it stays a number. */
export function priceFormatter(value: unknown, mode?: PriceFormatting): Shown {
  const number = toNumber(value);
  const large = number >= 100;
  // Rounding changes nothing in a number that has no more than two decimals.
  const price = typeof value === 'number' && !large ? roundNumber(value, 2) : value;
  if (mode === PRICE_FORMATTING.WithLabelAndINR) {
    return formatNumberToCurrency(price, large, false, !large);
  }
  if (mode === PRICE_FORMATTING.WithCommas) return numberWithCommas(price, true, large);
  return large ? roundNumber(price) : unchanged(price);
}

/** Indian grouping and at most one decimal in every country. */
export function formatNumber(value: unknown): Shown {
  const number = toNumber(value);
  return Number.isNaN(number) ? unchanged(value) : writeNumber(number, 'en-IN', 0, 1);
}

/** Thousands, millions and billions in every country. */
export function formatVolume(value: unknown): Shown {
  const number = toNumber(value);
  if (Number.isNaN(number)) return unchanged(value);
  const { divisor, suffix } = OTHER_SCALES.find(({ from }) => number >= from) ?? UNSCALED;
  return `${roundNumber(number / divisor)} ${suffix}`;
}

/** The price that lies a percentage away, up to the next step of 0.05 at which stocks trade. */
export function calcPriceTargetPercentage(
  percentage: number,
  downward: boolean,
  price: number,
): { priceFormatted: string } {
  const target = price * (1 + (downward ? -percentage : percentage) / 100);
  // Without the cut a hair's breadth of binary noise would lift an exact price by one step.
  const steps = Math.ceil(Number((target * 20).toFixed(6)));
  return { priceFormatted: (steps / 20).toFixed(2) };
}

/** "2 Yrs 6 Mos". */
export function ConvertDecimalToYearsMonths(value: unknown): string {
  const number = toNumber(value) || 0;
  const years = Math.trunc(number);
  const months = Math.round((number - years) * 12);
  return [
    years ? `${years} ${years === 1 ? 'Yr' : 'Yrs'}` : '',
    months ? `${months} ${months === 1 ? 'Mo' : 'Mos'}` : '',
  ]
    .filter(Boolean)
    .join(' ');
}

/** The words of a piece of HTML. */
export function removeHtmlTags<Value extends string | null | undefined>(
  text: Value,
  replacement = ' ',
): Value | string {
  if (!text) return text;
  // "<=90 days: 0.5%, >90 days: Nil" has none.
  return text
    .replace(/<(\/?[a-z]|!)[^>]*>/gi, () => replacement || ' ')
    .replace(/\r\n|\r|\n/g, ' ');
}
