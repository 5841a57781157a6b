import { render } from '@testing-library/react-native';
import { Component, createRef } from 'react';
import { Text } from 'react-native';
import {
  type CountryConfigProps,
  country_config_map,
  countryCurrencyConfig,
  createCountryConfig,
  getCountryConfigByCode,
  glNumberInLocale,
  setGlobalCountryConfig,
  writeNumber,
} from './country';
import { store } from './store';
import { setCountryCode, updateFirebaseSettings } from './store/actions';
import type { CountryRecord, FirebaseSettings } from './types';

const countryList = [
  { code: 'IND', name: 'India', countryShortCode: 'IN' },
  { code: 'USA', name: 'United States', countryShortCode: 'US', symbol: '$', locale: 'en-US' },
  { code: 'UAE', name: 'Emirates', countryShortCode: 'AE', symbol: '', locale: '' },
] as CountryRecord[];
const countryWiseScreenMap = { IND: { WATCHLIST: true }, USA: { WATCHLIST: false }, XYZ: {} };

const settle = (settings: FirebaseSettings, country: string) => {
  store.dispatch(updateFirebaseSettings(settings));
  store.dispatch(setCountryCode(country));
  setGlobalCountryConfig();
};

beforeEach(() => settle({ countryList, countryWiseScreenMap }, 'IND'));

test('amounts follow the user to another country and back', () => {
  expect(glNumberInLocale(1234567.891)).toBe('12,34,567.89');
  settle({ countryList }, 'USA');
  expect(countryCurrencyConfig).toMatchObject({ countryCode: 'USA', symbol: '$', currency: 'INR' });
  expect(glNumberInLocale(1234567.891)).toBe('1,234,567.89');
  expect(glNumberInLocale(1234567.891, 1, 1)).toBe('1,234,567.9');
  expect(glNumberInLocale('1234.5')).toBe('1234.5');
});

test('a country without symbol and locale keeps the standard ones, and numbers can be written', () => {
  settle({ countryList }, 'UAE');
  expect(countryCurrencyConfig).toMatchObject({ symbol: '₹', locale: 'en-IN', name: 'Emirates' });
  expect(glNumberInLocale(100000)).toBe('1,00,000');
});

test('formatting many numbers makes one formatter', () => {
  const create = jest.spyOn(Intl, 'NumberFormat');
  for (let value = 0; value < 100; value++) glNumberInLocale(value, 3, 4);
  expect(create).toHaveBeenCalledTimes(1);
  create.mockRestore();
});

test('a half goes away from zero, also where the system rounds it to the even digit', () => {
  const { NumberFormat } = Intl;
  const create = jest
    .spyOn(Intl, 'NumberFormat')
    .mockImplementation(
      ((locale: string, options: Intl.NumberFormatOptions) =>
        new NumberFormat(locale, { ...options, roundingMode: 'halfEven' })) as never,
    );
  const write = (value: number, digits: number) => writeNumber(value, 'en-NZ', 0, digits);
  expect([12.345, -12.345, 12.3449, 125].map((value) => write(value, 2))).toEqual([
    '12.35',
    '-12.35',
    '12.34',
    '125',
  ]);
  expect([1234.25, 1234.35].map((value) => write(value, 1))).toEqual(['1,234.3', '1,234.4']);
  expect(write(2.5, 0)).toBe('3');
  create.mockRestore();
});

test('a country is found by any of its names', () => {
  for (const value of ['USA', 'United States', 'US']) {
    expect(getCountryConfigByCode(value).code).toBe('USA');
  }
  expect(getCountryConfigByCode('')).toBe(countryCurrencyConfig);
  expect(getCountryConfigByCode('Atlantis')).toEqual({});
});

test.each([
  ['USA', false],
  ['XYZ', true],
  ['UAE', true],
  ['', true],
])('the screens of "%s" are those of a listed country, else of India', (countryCode, shown) => {
  const config = country_config_map({ countryCode, countryList, countryWiseScreenMap });
  expect(config?.WATCHLIST).toBe(shown);
});

class Screen extends Component<CountryConfigProps & { title: string }> {
  override render() {
    const { countryConfig, stockCountryCode, title } = this.props;
    return <Text>{`${title} ${stockCountryCode} ${countryConfig.WATCHLIST}`}</Text>;
  }
}
const Wrapped = createCountryConfig(Screen);

describe('a wrapped screen', () => {
  test('gets the country of its route, and its reference reaches it', async () => {
    const reference = createRef<Screen>();
    const route = { params: { countryCode: 'US' } };
    const view = await render(<Wrapped title="Stock" ref={reference} {...{ route }} />);
    view.getByText('Stock USA false');
    expect(reference.current).toBeInstanceOf(Screen);
  });

  test('gets an empty record before the first settings', async () => {
    settle({}, '');
    const view = await render(<Wrapped title="Stock" />);
    view.getByText('Stock  undefined');
  });
});
