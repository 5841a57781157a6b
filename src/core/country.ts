import {
  type ComponentPropsWithRef,
  type ComponentType,
  createElement,
  type FunctionComponent,
} from 'react';
import { store } from '@/core/store';
import type { CountryRecord, CountryScreenConfig } from '@/core/types';

export type { CountryRecord, CountryScreenConfig };

export interface CountryCurrencyConfig extends Partial<CountryRecord> {
  countryCode: string;
  currency: string;
  symbol: string;
  locale: string;
}

const INDIA: CountryCurrencyConfig = {
  countryCode: 'IND',
  currency: 'INR',
  symbol: '₹',
  locale: 'en-IN',
};

/** The user's country, as every amount on screen is written. */
export let countryCurrencyConfig: CountryCurrencyConfig = INDIA;

const NO_COUNTRIES: CountryRecord[] = [];

/** The countries of the remote settings. A setting that the service lacks is no list but a record. */
export function getCountryList(): CountryRecord[] {
  const { countryList } = store.getState().app.firebase;
  return Array.isArray(countryList) ? countryList : NO_COUNTRIES;
}

/** Takes over the user's country after a choice, and its details after the settings have loaded. */
export function setGlobalCountryConfig(): void {
  const countryCode = store.getState().userPreferences.countryCode || INDIA.countryCode;
  const record = getCountryList().find(({ code }) => code === countryCode);
  countryCurrencyConfig = {
    ...record,
    countryCode,
    currency: record?.currency || INDIA.currency,
    symbol: record?.symbol || INDIA.symbol,
    locale: record?.locale || INDIA.locale,
  };
}

/** The country with this code, name or short code; without a value, the user's own. */
export function getCountryConfigByCode(value?: string | null): Partial<CountryRecord> {
  if (!value) return countryCurrencyConfig;
  return (
    getCountryList().find(
      ({ code, name, countryShortCode }) =>
        code === value || name === value || countryShortCode === value,
    ) ?? {}
  );
}

/** Whether a stock is of another country than the user; one that tells none, as funds do, is not. */
export const isForeign = (country: string | null | undefined, userCountry: string): boolean =>
  getCountryConfigByCode(country).code !== getCountryConfigByCode(userCountry).code;

export interface CountrySettings {
  countryCode?: string | null;
  countryWiseScreenMap?: Record<string, CountryScreenConfig | null> | null;
  countryList?: CountryRecord[] | null;
}

/** The screen configuration of a listed country, else that of India, else none. */
export function country_config_map({
  countryCode,
  countryWiseScreenMap,
  countryList,
}: CountrySettings): CountryScreenConfig | undefined {
  const configOf = (code: string) => {
    const listed = Array.isArray(countryList) && countryList.some((record) => record.code === code);
    return (listed && countryWiseScreenMap?.[code]) || undefined;
  };
  return configOf(countryCode || INDIA.countryCode) ?? configOf(INDIA.countryCode);
}

export interface CountryConfigProps {
  /** Empty as long as the remote settings have brought none. */
  countryConfig: CountryScreenConfig;
  /** The country that the screen shows: the one its route names, else the user's. */
  stockCountryCode: string;
}

const NO_CONFIG: CountryScreenConfig = {};

/** Hands a screen the configuration of the country that its route names, else of the user's. */
// biome-ignore lint/suspicious/noExplicitAny: the props of any screen, as React's own types ask it
export function createCountryConfig<Screen extends ComponentType<any>>(
  Wrapped: Screen,
): FunctionComponent<Omit<ComponentPropsWithRef<Screen>, keyof CountryConfigProps>> {
  const Inner = Wrapped as ComponentType<Record<string, unknown>>;
  function CountryConfig(props: object) {
    const { app, userPreferences } = store.getState();
    const { route } = props as { route?: { params?: { countryCode?: string } } };
    const routeCountry = route?.params?.countryCode;
    const countryCode =
      (routeCountry && getCountryConfigByCode(routeCountry).code) || userPreferences.countryCode;
    const countryConfig = country_config_map({ ...app.firebase, countryCode }) ?? NO_CONFIG;
    return createElement(Inner, { ...props, countryConfig, stockCountryCode: countryCode });
  }
  return CountryConfig as FunctionComponent<object>;
}

const formatters = new Map<string, Intl.NumberFormat>();

function formatterFor(
  locale: string | undefined,
  minimum: number,
  maximum: number,
): Intl.NumberFormat {
  const key = `${locale} ${minimum} ${maximum}`;
  let formatter = formatters.get(key);
  if (!formatter) {
    const digits = { minimumFractionDigits: minimum, maximumFractionDigits: maximum };
    try {
      formatter = new Intl.NumberFormat(locale, digits);
    } catch {
      // The server named a locale that does not exist.
      formatter = new Intl.NumberFormat(INDIA.locale, digits);
    }
    formatters.set(key, formatter);
  }
  return formatter;
}

/** iPhones round a half to the even digit; lifted a little, it goes away from zero everywhere. */
function liftHalf(value: number, digits: number): number {
  const text = String(value);
  const point = text.indexOf('.');
  const isHalf = point > 0 && text.length - point === digits + 2 && text.endsWith('5');
  return isHalf ? Number(`${text}1`) : value;
}

/** A number as a locale, or else the device's, writes it. What rounds to zero has no sign. */
export function writeNumber(
  value: number,
  locale: string | undefined,
  minimumFractionDigits: number,
  maximumFractionDigits: number,
): string {
  const isZero = Math.abs(value) < 0.5 / 10 ** maximumFractionDigits;
  const formatter = formatterFor(locale, minimumFractionDigits, maximumFractionDigits);
  return formatter.format(isZero ? 0 : liftHalf(value, maximumFractionDigits));
}

/** A number as the user's country writes it. Anything else, numeric text too, stays as it is. */
export function glNumberInLocale<Value>(
  value: Value,
  minimumFractionDigits = 0,
  maximumFractionDigits = 2,
): Value extends number ? string : Value {
  const { locale } = countryCurrencyConfig;
  const written =
    typeof value === 'number'
      ? writeNumber(value, locale, minimumFractionDigits, maximumFractionDigits)
      : value;
  return written as Value extends number ? string : Value;
}

type NumberScale = [from: number, suffix: string];

const INDIAN_SCALES: NumberScale[] = [
  [1e7, ' Cr'],
  [1e5, ' Lac'],
];
const OTHER_SCALES: NumberScale[] = [
  [1e9, ' B'],
  [1e6, ' M'],
  [1e3, ' K'],
];

/** A large number in short: crores and lakhs for India, else thousands, millions and billions. */
export function glNumberToLocalesString(
  value: number | null | undefined,
  countryCode = INDIA.countryCode,
): string | number | null | undefined {
  if (!value) return value;
  const scales = countryCode === INDIA.countryCode ? INDIAN_SCALES : OTHER_SCALES;
  const [divisor, suffix] = scales.find(([from]) => value >= from) ?? [1, ''];
  return glNumberInLocale(value / divisor) + suffix;
}
