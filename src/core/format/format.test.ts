/*
 * Checks the formatters through the real store, country configuration and theme, mostly as tables
 * of a value and its expected text. Many rows hold two results, one for India and one for the
 * United States, because grouping, decimals and units differ between them. The country, the price
 * format and the stock country are shared state that the formatters read when called, so the tests
 * set them first and a hook brings settings and country back before each test. The last group
 * deals with dates and the device's time zone.
 */
import { setGlobalCountryConfig } from '../country';
import { store } from '../store';
import {
  priceFormat,
  setActiveStockCountry,
  setCountryCode,
  updateFirebaseSettings,
} from '../store/actions';
import { colors, icons, newColors, themeReady } from '../theme';
import type { CountryRecord, TableCell } from '../types';
import {
  APIDataFormatter,
  ConvertDecimalToYearsMonths,
  calcPriceTargetPercentage,
  changeColor,
  dateFormatMMYY,
  dateStringFromObj,
  formatDateForNews,
  formatNumber,
  formatNumberToCurrency,
  formatStockItemValue,
  formatVolume,
  getFormattedDate,
  getFormattedDateDdMmmYyyy,
  getFormattedDateMmDdYyyy,
  getFormattedDateMmmDdYy,
  getFormattedDateShMonDdYyyy,
  getPriceChangeObj,
  numberWithCommas,
  PRICE_FORMATTING,
  priceFormatter,
  priceInOwnCurrency,
  readDecimal,
  removeHtmlTags,
  roundNumber,
  shortYearDateFormat,
} from '.';
import { writeFixed } from './numbers';

/**
 * The cast is needed because the records hold only the fields these tests rely on. The last two
 * countries serve the test of losses, where the locale may write digits and minus signs
 * differently.
 */
const countryList = [
  { code: 'IND', countryShortCode: 'IN', symbol: '₹', locale: 'en-IN' },
  { code: 'USA', countryShortCode: 'US', symbol: '$', locale: 'en-US' },
  { code: 'EGY', countryShortCode: 'EG', symbol: 'E£', locale: 'ar-EG' },
  { code: 'SWE', countryShortCode: 'SE', symbol: 'kr', locale: 'sv-SE' },
] as CountryRecord[];

/**
 * Offers "L" but no "Cr", which a later test uses as a choice that is not on the list. For "L" the
 * amount is divided by 100,000 and written with two decimals.
 */
const PRICE_FORMAT_TYPES = [
  { key: 'default', value: 0 },
  { key: 'L', value: 100_000, decimal: 2 },
];

/**
 * The code is dispatched first, since `setGlobalCountryConfig` is given no country of its own.
 */
function moveTo(country: string): void {
  store.dispatch(setCountryCode(country));
  setGlobalCountryConfig();
}

// The promise is returned so that jest waits for the theme before the first test reads a colour.
beforeAll(() => themeReady);
// Runs before each row of a table too. It is needed because `sideBySide` leaves the country at the
// United States. The chosen price format and the stock country are not reset here, so a test that
// changes them has to put them back.
beforeEach(() => {
  store.dispatch(
    updateFirebaseSettings({ countryList, countryWiseScreenMap: { IND: { PRICE_FORMAT_TYPES } } }),
  );
  moveTo('IND');
});

/** What the same call gives in India and in the United States. */
function sideBySide(format: () => unknown): [unknown, unknown] {
  // The call comes as a function because it must run once after each move; a finished value would
  // show one country only.
  moveTo('IND');
  const india = format();
  moveTo('USA');
  return [india, format()];
}

// Without flags India cuts after one decimal, so 1234567.891 ends in ".8", while the United States
// rounds to two, ".89". The flag for all decimals changes the Indian text only, and rounding
// leaves one decimal in both. Text holding a number is grouped in India and left alone abroad. A
// rounded -0.04 loses its minus sign.
test.each([
  // value, keep all decimals, round, India, United States
  [1234567.891, false, false, '12,34,567.8', '1,234,567.89'],
  [1234567.891, true, false, '12,34,567.891', '1,234,567.89'],
  [1234567.891, false, true, '12,34,567.9', '1,234,567.9'],
  [123, false, false, '123', '123'],
  [1234, false, true, '1,234', '1,234.0'],
  [123456, false, false, '1,23,456', '123,456'],
  [12345678, false, false, '1,23,45,678', '12,345,678'],
  [12.05, false, false, '12.0', '12.05'],
  [12.05, true, true, '12.1', '12.1'],
  [-123456.5, false, false, '-1,23,456.5', '-123,456.5'],
  [0.0000001, true, false, '0.0000001', '0'],
  [0, false, false, '0', '0'],
  [-0.04, false, true, '0', '0.0'],
  [-0.04, false, false, '0.0', '-0.04'],
  [-0.004, true, false, '-0.004', '0'],
  ['1234567.5', false, false, '12,34,567.5', '1234567.5'],
  ['N/A', false, true, 'N/A', 'N/A'],
  ['', false, false, '', ''],
  [null, false, false, null, null],
  [undefined, false, false, undefined, undefined],
])('%s grouped (all decimals %s, rounded %s): %s | %s', (value, all, round, india, abroad) => {
  expect(sideBySide(() => numberWithCommas(value, all, round))).toEqual([india, abroad]);
});

// Commas are accepted only where a whole grouping is right, Western or Indian: "12,34,567.89" is
// read, "1,234,56" is not. A comma is never taken for a decimal point, so "12,5" gives NaN rather
// than 125 or 12.5. `toBe` compares with `Object.is`, for which NaN equals itself.
test.each<[string, number]>([
  ['1234567.89', 1234567.89],
  ['1,234,567.89', 1234567.89],
  ['12,34,567.89', 1234567.89],
  ['123,456', 123456],
  ['2,450.', 2450],
  ['.5', 0.5],
  ...['12,5', '0,125', '1,2345', '1,23', '123,45,678', '1,234,56', '1.234,5', '1,', ''].map(
    (text): [string, number] => [text, Number.NaN],
  ),
])('%p is typed for %p', (text, number) => expect(readDecimal(text)).toBe(number));

// The rows fix where the Indian units start: 99999.99 has none, 100,000 is "100K", 10,000,000 is
// "100L" and 1,000,000,000 is "100Cr". So 1234567.891 is divided by 1,000 and reads "1,234.6K".
// Zero, empty text, null and text that is no number come back untouched, without a symbol.
test.each([
  // value, [round, symbol, all decimals, price format, space], India, United States
  [1234567.891, [true, true], '₹1,234.6K', '$1.23M'],
  [1234567.891, [], '1,234.5K', '1.23M'],
  [-1234567.891, [true, true], '-₹1,234.6K', '-$1.23M'],
  [123456789, [true, true], '₹1,234.5L', '$123.46M'],
  [123456789, [true, true, true], '₹1,234.57L', '$123.46M'],
  [12345678901, [true, true, true], '₹1,234.568Cr', '$12.35B'],
  [98765.4321, [true, true], '₹98,765.4', '$98.8K'],
  [99999.99, [true, true], '₹1,00,000', '$100K'],
  [100000, [true, true, false, false, true], '₹100 K', '$100 K'],
  [10000000, [true, true], '₹100L', '$10M'],
  [1000000000, [true, true], '₹100Cr', '$1B'],
  [999, [true, true, false, false, true], '₹999', '$999'],
  ['1234567.891', [true, true], '₹1,234.6K', '$1.23M'],
  [-0.004, [true, true], '₹0', '$0'],
  [0, [true, true], 0, 0],
  ['', [true, true], '', ''],
  [null, [true, true], null, null],
  ['N/A', [true, true], 'N/A', 'N/A'],
] as [unknown, boolean[], unknown, unknown][])(
  'the amount %s with %j: %s | %s',
  (value, flags, india, abroad) => {
    // Flags left out of a row are undefined in the call, so the defaults of the function apply.
    expect(sideBySide(() => formatNumberToCurrency(value, ...flags))).toEqual([india, abroad]);
  },
);

test('a loss keeps its sign and its colour in every locale', () => {
  // The percent unit sends this cell through the rule that colours by sign.
  const fall: TableCell = { unique_name: 'change', value: -1234.5, unit: '%' };
  for (const country of ['IND', 'USA', 'EGY', 'SWE']) {
    moveTo(country);
    // A plain hyphen has to come first, even before the currency symbol, whatever the locale would
    // write.
    expect(formatNumberToCurrency(-1234, true, true)).toMatch(/^-/);
    expect(changeColor(formatStockItemValue(fall), fall).color).toBe(newColors.ACCENT_RED);
  }
});

test('an amount follows the chosen price format and the country of the stock shown', () => {
  // The flags are round, symbol, all decimals and, last, the use of the chosen price format.
  const inPortfolio = (value: number) => formatNumberToCurrency(value, true, true, true, true);
  store.dispatch(priceFormat('L'));
  // 1234567.891 divided by 100,000 is 12.3457, written with the two decimals of the "L" entry.
  expect(inPortfolio(1234567.891)).toBe('₹12.35L');
  // Below 100,000 the "L" entry does not apply, so the amount is written out with one decimal.
  expect(inPortfolio(54321.25)).toBe('₹54,321.3');
  // The choice outlives settings that no longer offer it.
  store.dispatch(priceFormat('Cr'));
  // The settings have formats but no "Cr", so the amount is written in full.
  expect(inPortfolio(1234567.891)).toBe('₹12,34,567.9');
  store.dispatch(updateFirebaseSettings({ countryList, countryWiseScreenMap: {} }));
  // With no list of formats at all, the usual Indian units return, as in the table above.
  expect(inPortfolio(1234567.891)).toBe('₹1,234.6K');
  // The store outlives this test, and the hook does not reset the choice.
  store.dispatch(priceFormat('default'));

  // The seventh flag takes the currency from the country of the stock instead of the user's.
  const ofStock = () => formatNumberToCurrency(1234, false, true, false, false, false, true);
  // This action takes the two-letter code, while `moveTo` takes the three-letter one.
  store.dispatch(setActiveStockCountry('US'));
  expect(ofStock()).toBe('$1,234');
  // Prices under ten keep two decimals and 12.34 keeps one. 9.996 rounds up to 10 and loses its
  // zeros.
  expect([1.99, 9.996, 12.34].map(priceInOwnCurrency)).toEqual(['$1.99', '$10', '$12.3']);
  store.dispatch(setActiveStockCountry(''));
  expect(ofStock()).toBe('₹1,234');
});

const { WithLabelAndINR, WithCommas } = PRICE_FORMATTING;

// With labels, 1234.56 is shortened to "1.2K" abroad but stays "1,234.6" in India. Without a mode
// the result is a number, not text: 1234.6. Both 12.3456 and 99.999 are rounded to two decimals,
// which makes the latter "100".
test.each([
  [123456.789, WithLabelAndINR, '123.5K', '123.5K'],
  [1234.56, WithLabelAndINR, '1,234.6', '1.2K'],
  [12.3456, WithLabelAndINR, '12.35', '12.35'],
  [-123456, WithLabelAndINR, '-123.456K', '-123.46K'],
  [1234.56, WithCommas, '1,234.6', '1,234.6'],
  [1234, WithCommas, '1,234', '1,234.0'],
  [12.3456, WithCommas, '12.35', '12.35'],
  [99.999, WithCommas, '100', '100'],
  [1234.56, undefined, 1234.6, 1234.6],
  [12.3456, undefined, 12.35, 12.35],
  [null, WithCommas, null, null],
])('the price %s %s: %s | %s', (value, mode, india, abroad) => {
  expect(sideBySide(() => priceFormatter(value, mode))).toEqual([india, abroad]);
});

test('rounding, volumes, targets, durations and plain text', () => {
  // The arrow function keeps the index that `map` passes from being taken for the number of
  // digits. The tie at -1.25 goes up, to -1.2.
  expect([2.345, -1.25, 0, null, 'N/A', '2.345'].map((value) => roundNumber(value))).toEqual([
    2.3,
    -1.2,
    0,
    null,
    'N/A',
    2.3,
  ]);
  // 1.005 has no exact binary form and is stored slightly lower, so it rounds down to 1.
  expect(roundNumber(1.005, 2)).toBe(1);
  expect(formatNumber(1234567.891)).toBe('12,34,567.9');
  // The space stays even without a letter, and M is the largest unit here: 999999999 gives "1000
  // M".
  expect([1234567, 56789, 999, 999999999].map(formatVolume)).toEqual([
    '1.2 M',
    '56.8 K',
    '999 ',
    '1000 M',
  ]);
  // 1234.56 less 5% is 1172.832, and with 5% added 1296.288. The expected texts, "1172.85" and
  // "1296.30", are the nearest steps of 0.05. The second argument set to true means a target below
  // the price.
  expect(calcPriceTargetPercentage(5, true, 1234.56).priceFormatted).toBe('1172.85');
  expect(calcPriceTargetPercentage(5, false, 1234.56).priceFormatted).toBe('1296.30');
  expect(calcPriceTargetPercentage(10, false, 110).priceFormatted).toBe('121.00');
  // The fraction is turned into months and rounded: 0.08 of a year is 0.96 months, so 1. For 0.99
  // that gives 12 months, which are not carried over into a year, and 0.04 rounds to no months and
  // so to empty text.
  expect([2.5, 1.08, 0.99, 0.04, 1, null].map(ConvertDecimalToYearsMonths)).toEqual([
    '2 Yrs 6 Mos',
    '1 Yr 1 Mo',
    '12 Mos',
    '',
    '1 Yr',
    '',
  ]);
  // Each tag and the line break become one space, so two tags in a row leave two.
  expect(removeHtmlTags('<b>Net\r\nprofit</b><br/>up')).toBe(' Net profit  up');
  // The signs of a comparison are no tag, although a "<" is followed by a ">" further on.
  expect(removeHtmlTags('<=90 days: 0.5%, >90 days: Nil')).toBe('<=90 days: 0.5%, >90 days: Nil');
  expect(removeHtmlTags(null)).toBeNull();
});

test('what rounds to zero takes no minus sign', () => {
  // -0.005001 lies just past the tie and keeps its sign as "-0.01", while -0.004 becomes plain
  // zero.
  expect([-0.004, -0.005001, 1].map((value) => writeFixed(value))).toEqual([
    '0.00',
    '-0.01',
    '1.00',
  ]);
});

describe('a stock card', () => {
  const show = (cell: TableCell, context?: string, country?: string) =>
    formatStockItemValue(cell, context, country);

  // The Indian text can lose a decimal after the first rounding: 1234.567 becomes 1234.57 and is
  // then cut to "₹1,234.5". Small prices keep two decimals, so 1.99 is not shown as 1.9. Opening
  // prices drop their fraction once they are large enough: 1234.9 reads "₹1,234". A quantity comes
  // back as the number itself.
  test.each([
    [{ unique_name: 'roe', value: 12.345 }, '12.3', '12.35'],
    [{ unique_name: 'roe', value: '12.345', unit: '%' }, '12.3%', '12.35%'],
    [{ unique_name: 'change', value: '5%', unit: '%' }, '5%', '5%'],
    [{ unique_name: 'change', value: null, unit: '%' }, '-%', '-%'],
    [{ unique_name: 'currentPrice', value: 1234.567 }, '₹1,234.5', '$1,234.57'],
    [{ unique_name: 'currentPrice', value: 1.99 }, '₹1.99', '$1.99'],
    [{ unique_name: 'currentPrice', value: '9.996' }, '₹10', '$10'],
    [{ unique_name: 'currentPrice', value: 123.999 }, '₹124', '$124'],
    [{ unique_name: 'currentPrice', value: '' }, '-', '-'],
    [{ unique_name: 'day_change', value: -0.04 }, '-0.04', '-0.04'],
    [{ unique_name: 'size', type: 'number', value: '1234567' }, '12,34,567', '1,234,567'],
    [{ unique_name: 'BSEcode', type: 'string', value: '590001' }, '590001', '590001'],
    [{ unique_name: 'openprice', value: 1234.9 }, '₹1,234', '$1,234'],
    [{ unique_name: 'closeprice', value: 0.354 }, '₹0.35', '$0.35'],
    [{ unique_name: 'closeprice', value: 1.9 }, '₹1.9', '$1.9'],
    [{ unique_name: 'current_value', value: 123456.789 }, '₹123.5K', '$123.5K'],
    [{ unique_name: 'current_value', value: null }, '₹-', '$-'],
    [{ unique_name: 'cagr', value: '12.36' }, '12.4%', '12.4%'],
    [{ unique_name: 'cagr', value: 'null' }, '-', '-'],
    [{ unique_name: 'open_date', value: '2024-01-05' }, "05 Jan, '24", "05 Jan, '24"],
    [{ unique_name: 'open_date', value: null }, '-', '-'],
    [{ unique_name: 'qty', value: 1234.567 }, 1234.567, 1234.567],
    [{ unique_name: 'qty', value: null }, '-', '-'],
    [{ unique_name: 'pledged', unit: 'Boolean', value: false }, 'false', 'false'],
    [
      { unique_name: 'name', value: 'J. P. Sharma & Co.' },
      'J. P. Sharma & Co.',
      'J. P. Sharma & Co.',
    ],
    [{ unique_name: 'extra', value: { a: 1 } }, '-', '-'],
    [{ unique_name: 'roe', value: 12, unit: null }, '12', '12'],
  ] as [TableCell, unknown, unknown][])('%j shows %s | %s', (cell, india, abroad) => {
    expect(sideBySide(() => show(cell))).toEqual([india, abroad]);
  });

  test('takes the symbol of a named country and keeps decimals of transactions', () => {
    // The named country decides the symbol although the hook has set India.
    expect(show({ unique_name: 'openprice', value: 12 }, undefined, 'USA')).toBe('$12');
    expect(show({ unique_name: 'fee', value: '12.345' }, 'transactions')).toBe('12.345');
  });

  // Each row holds the text shown, its cell, the context and the name of the expected colour, or
  // undefined for none. The first text has a typographic minus, which shows that the sign is taken
  // from the value. In transactions only text with the currency symbol can turn red, so "-3%"
  // stays uncoloured.
  test.each([
    ['−3%', { unit: '%', value: -3 }, undefined, 'ACCENT_RED'],
    ['-3%', { unit: '%', value: '-3%' }, undefined, 'ACCENT_RED'],
    ['3%', { unit: '%', value: '3' }, undefined, 'ACCENT_GREEN'],
    ['-%', { unit: '%', value: null }, undefined, undefined],
    ['-3%', { unit: '%', value: -3 }, 'transactions', undefined],
    ['-₹30', { value: -30 }, 'transactions', 'ACCENT_RED'],
    ['₹-30 (-2 %)', { value: '₹-30 (-2 %)', amount: -30 }, 'transactions', 'ACCENT_RED'],
    ['8', { color: 'negative' }, undefined, 'ACCENT_RED'],
    [' - ', { color: 'positive' }, undefined, undefined],
    ['', { unique_name: 'day_change_obj', dayChange: 0 }, undefined, 'SQUASH_1'],
    [
      '₹2K',
      { unique_name: 'unrealized_gain', value: -5, color: 'positive' },
      undefined,
      'ACCENT_RED',
    ],
    ['5%', { unique_name: 'unrealized_gainP', unit: '%' }, undefined, undefined],
    ['2', { name: 'Day Change', type: 'number', value: 2 }, 'sectors_dashboard', 'ACCENT_GREEN'],
  ] as [string, TableCell, string | undefined, keyof typeof newColors | undefined][])(
    'colours %j of %j in %s by %s',
    (text, cell, context, color) => {
      expect(changeColor(text, cell, context).color).toBe(color && newColors[color]);
    },
  );
});

// With rounding, 0.04 becomes exactly 0 and gets the blank image; -0.04 without rounding is flat
// too, but has an arrow. The lower edge belongs to the losses: -0.05 is red.
test.each([
  [0.06, true, 'ACCENT_GREEN', 'triangleGreen'],
  [0.04, true, 'SQUASH_1', undefined],
  [-0.04, false, 'SQUASH_1', 'triangleGreen'],
  [-0.05, false, 'ACCENT_RED', 'triangleRed'],
] as const)('a change of %s %% (rounded %s) is %s with %s', (change, round, color, icon) => {
  const shown = getPriceChangeObj(change, round);
  expect(shown.color).toBe(newColors[color]);
  // Rows without an icon name expect the blank image, recognised by its `uri`.
  if (icon) expect(shown.icon).toBe(icons[icon]);
  else expect(shown.icon).toHaveProperty('uri');
});

// `Number` would turn null and empty text into 0, so these rows make sure that a missing change
// does not get the orange of a flat one.
test.each([null, undefined, '', 'N/A'])('a change of %p is no change at all', (change) => {
  expect(getPriceChangeObj(change, true).color).toBe(colors.blackTwo);
});

// The signs differ by field: zero reads "+0" under "day_change" but "0%" under "day_changeP". A
// price that is no number gives the dash, while "Pledged" stays as a share. "exchange" has no form
// and keeps its value.
test.each([
  ['price', 1234.56, '1,234.6', '1,234.6'],
  ['broker_avg_target', 1234.567, '1,234.567', '1,234.57'],
  ['quantity', 1234567, '12,34,567', '1,234,567'],
  ['net worth', 123456789, '1,234.57 L', '123.46 M'],
  ['net worth', 12345678901, '1,234.568 Cr', '12.35 B'],
  ['vol_day', 1234567, '1.2 M', '1.2 M'],
  ['day_change', 0, '+0', '+0'],
  ['day_change', -2.5, -2.5, -2.5],
  ['day_changeP', 1.234, '+1.2%', '+1.2%'],
  ['day_changeP', 0, '0%', '0%'],
  ['change', 123456, '+1,23,456', '+123,456'],
  ['change', 12.34, '+12.3', '+12.34'],
  ['change', -0.04, '-0.04', '-0.04'],
  ['change', -123456, '-1,23,456', '-123,456'],
  ['SMA', 9.87, '9.87', '9.87'],
  ['changePercent', 0.04, ' +0%', ' +0%'],
  ['changePercent', -1.26, '-1.3%', '-1.3%'],
  ['holding_percent', 12.345, '12.35%', '12.35%'],
  ['holding_percent', 'Pledged', 'Pledged', 'Pledged'],
  ['vol_day_times_vol_week_str', '2.345 times more', '2.3 times', '2.3 times'],
  ['vol_day_times_vol_week_str', '1,204.56 times', '1204.6 times', '1204.6 times'],
  ['exdate', '2024-01-05', 'Jan. 05, 2024', 'Jan. 05, 2024'],
  ['exdate', '2024-05-15', 'May 15, 2024', 'May 15, 2024'],
  ['report_date', '2024-01-05', '05 Jan 2024', '05 Jan 2024'],
  ['addedDate', '2024-01-05', '05 Jan, 2024', '05 Jan, 2024'],
  ['price', 'N/A', ' - ', ' - '],
  ['price', '', ' - ', ' - '],
  ['brokerName', null, ' - ', ' - '],
  ['triggered', null, null, null],
  ['exchange', 'NSE', 'NSE', 'NSE'],
])('the field %s of %s: %s | %s', (name, value, india, abroad) => {
  expect(sideBySide(() => APIDataFormatter(name, value))).toEqual([india, abroad]);
});

describe('dates', () => {
  // Built from local parts, so the expected texts hold in whatever time zone the tests run.
  const morning = new Date(2024, 0, 5, 9, 7);

  test('in each form', () => {
    expect(getFormattedDate(morning)).toBe('05-01-2024');
    expect(getFormattedDateDdMmmYyyy(morning.getTime())).toBe('05 Jan, 2024');
    expect(getFormattedDateMmmDdYy(morning.toDateString())).toBe("05 Jan, '24");
    // Text with a time but no offset is read as local time, so the day cannot shift.
    expect(getFormattedDateShMonDdYyyy('2024-01-05T09:07')).toBe('Jan 5,2024');
    expect(dateFormatMMYY(morning)).toBe("JAN '24");
    expect(getFormattedDateMmDdYyyy('2024-01-05')).toBe('Jan 05, 2024');
    expect(shortYearDateFormat('5 Jan 2024')).toBe("5 Jan '24");
    expect(dateStringFromObj(new Date(2024, 2, 5))).toBe('2024-03-5');
    // Midnight and noon both have to read 12, told apart by AM and PM. The date and its comma fill
    // the first twelve characters, which `slice` removes.
    const times = [9, 0, 12, 13].map((hour) => formatDateForNews(new Date(2024, 0, 5, hour, 7)));
    expect(times.map((text) => text?.slice(12))).toEqual([
      '9:07 AM',
      '12:07 AM',
      '12:07 PM',
      '1:07 PM',
    ]);
  });

  test('a missing one gives no text, the first instant of 1970 is a time, other text stays', () => {
    for (const format of [getFormattedDate, getFormattedDateShMonDdYyyy, dateFormatMMYY]) {
      expect(format(null)).toBeUndefined();
      expect(format('soon')).toBe('soon');
    }
    // Zero is a real time for this form. West of Greenwich that instant still falls in December
    // 1969, so both answers are allowed.
    expect(dateFormatMMYY(0)).toMatch(/^(JAN '70|DEC '69)$/);
    expect(getFormattedDateMmDdYyyy(null)).toBe(' - ');
    expect(shortYearDateFormat('')).toBeNull();
  });

  test('a day without a time is the same day everywhere', () => {
    // A device five hours west of Greenwich.
    const west = (date: Date) => new Date(date.getTime() - 5 * 3_600_000);
    // A `function` is needed here, since an arrow function would not receive the date as `this`.
    // The UTC getters are not mocked, so reading the shifted date through them does not call the
    // mock again.
    jest.spyOn(Date.prototype, 'getDate').mockImplementation(function (this: Date) {
      return west(this).getUTCDate();
    });
    jest.spyOn(Date.prototype, 'getMonth').mockImplementation(function (this: Date) {
      return west(this).getUTCMonth();
    });
    // Midnight UTC is still 31 January, 19:00, on this device; the first of February appears only
    // if the day is read in UTC.
    expect(getFormattedDateMmmDdYy('2024-02-01')).toBe("01 Feb, '24");
    expect(dateFormatMMYY('2024-02-01')).toBe("FEB '24");
    // A text with a time is an instant, so it follows the device: 02:00 UTC is 21:00 the evening
    // before.
    expect(getFormattedDateMmmDdYy('2024-02-01T02:00:00Z')).toBe("31 Jan, '24");
    // The mocks sit on the shared `Date.prototype` and would change later dates as well.
    jest.restoreAllMocks();
  });
});
