/*
 * Pins down the words, figures and colours that alertValues makes of an alert. The functions under
 * test depend on their argument and the theme colours, so plain objects go in and nothing is
 * mocked or rendered.
 */
import { colors } from '@/core/theme';
import { conditionOf, kindOf, valuesOf } from './alertValues';

/**
 * Takes the last cell, the one built from periodChangeValue. The kinds in the table below all give
 * three cells.
 */
const right = (alertType: string, periodChangeValue?: string | number) => {
  const { value, color } = valuesOf({ alertType, periodChangeValue }).at(-1)!;
  return [value, color];
};

// The text is rounded but the colour follows the size of the change: 0.8 and -0.5 lie between -1
// and 1 and stay grey. A volume of 0 is a figure, while undefined is a dash.
test.each([
  ['price', '0.8 %', '0.8\u00a0%', 'steelGrey'],
  ['price', '-0.5 %', '-0.5\u00a0%', 'steelGrey'],
  ['price', '-1.24 %', '-1.2\u00a0%', 'red'],
  ['price', '12.35%', '12.4\u00a0%', 'mediumGreen'],
  ['sma', 'ABOVE', 'Above', 'mediumGreen'],
  ['sma', 'below', 'Below', 'red'],
  ['volume', '2.36', '2.4', 'mediumGreen'],
  ['volume', 0, '0', 'steelGrey'],
  ['volume', undefined, '-', 'steelGrey'],
  ['volume', 'soon', 'soon', 'steelGrey'],
] as const)('shows a %s alert of %p as %s', (type, received, value, color) => {
  expect(right(type, received)).toEqual([value, colors[color]]);
});

// Without a kind the first figure still counts as a price, so 5.25 keeps both decimals.
test('an alert without a kind has no label', () => {
  const alert = { alertType: null, dayTypeValue: 5.25 };
  expect(kindOf(alert).name).toBe('');
  expect(valuesOf(alert)[0].value).toBe('5.25');
});

test('tells what a broker says, and no price of 0', () => {
  const report = (metadata?: object) =>
    valuesOf({ alertType: 'research_report', metadata }).map(({ value }) => value);
  // A numeric target is rounded to 1234.6; the same target as a string is shown as received.
  expect(report({ reco_type: 'Buy', target_price: 1234.56 })).toEqual(['Buy', '1234.6']);
  expect(report({ target_price: '1234.56' })).toEqual(['-', '1234.56']);
  expect(report({ target_price: 0 })).toEqual(['-', '-']);
  expect(report()).toEqual(['-', '-']);
});

// The price row has three spaces before the 5: two from the separator and one from the threshold
// itself.
test.each([
  [{ alertType: 'price', alertPeriod: 'Day', threshold: 5 }, 'Price  |  Day  |   5\u00a0%'],
  [{ alertType: 'sma', alertPeriod: '50', threshold: 'above' }, 'SMA  |  50  |  Above'],
  [{ alertType: 'volume', alertPeriod: 'week', threshold: '3x' }, 'Volume  |  Week  |  3x'],
  [{ alertType: 'volume' }, 'Volume  |    |  '],
  [{ alertType: null, alertPeriod: 'Day', threshold: 5 }, 'Day  |  5'],
])('puts the condition of %j into words', (alert, words) => {
  expect(conditionOf(alert)).toBe(words);
});
