import { countryCurrencyConfig } from '@/core/country';
import { formatNumberToCurrency, numberWithCommas } from '@/core/format';
import { roundNumber, toNumber } from '@/core/format/numbers';

const UNKNOWN = '-';

/** An amount in the price format that the user chose. Nothing known is no zero. */
export function writeAmount(value: unknown, keepAllDecimals = false): string {
  const number = toNumber(value);
  if (Number.isNaN(number)) return UNKNOWN;
  const text = formatNumberToCurrency(number, true, false, keepAllDecimals, true);
  return `${countryCurrencyConfig.symbol}${text}`;
}

/** The same without its fraction, for totals. */
export const writeTotal = (value: unknown): string =>
  writeAmount(Math.trunc(toNumber(value)), true);

/**
 * What stands behind the amount of a gain, if it is known. Rounded as in the summary: the same gain
 * reads the same on every tab.
 */
export function writeShare(percent: unknown): string {
  const number = toNumber(percent);
  return Number.isNaN(number) ? '' : `(${numberWithCommas(roundNumber(number))}%)`;
}
