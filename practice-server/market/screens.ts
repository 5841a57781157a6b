// The server's screeners: each picks companies out of a list and puts them in order.

import { estimatesOf, factsOf } from './facts.ts';
import { changeP, historyOf, type Instrument, quote, span } from './market.ts';

export interface Screen {
  id: number;
  title: string;
  description: string;
  passes: (one: Instrument) => boolean;
  /** The higher, the nearer to the top. */
  order: (one: Instrument) => number;
  /** Cards show volumes in place of prices. */
  byVolume?: boolean;
}

/** Today's volume as a multiple of the last week's average. */
export const volumeTimes = (one: Instrument): number => {
  const { volume } = historyOf(one);
  const week = volume.subarray(1, 6);
  const usual = week.reduce((sum, value) => sum + value, 0) / (week.length || 1);
  return usual ? (volume[0] ?? 0) / usual : 0;
};

const always = () => true;
const today = (one: Instrument) => quote(one).changeP;
const screen = (
  id: number,
  title: string,
  description: string,
  passes: Screen['passes'],
  order: Screen['order'],
): Screen => ({ id, title, description, passes, order });

export const SCREENS: readonly Screen[] = [
  screen(1, 'Top Gainers', 'Risen most today', (one) => today(one) > 0, today),
  screen(
    2,
    'Top Losers',
    'Fallen most today',
    (one) => today(one) < 0,
    (one) => -today(one),
  ),
  {
    ...screen(3, 'Volume Shockers', 'Traded far more than last week', always, volumeTimes),
    byVolume: true,
  },
  screen(
    4,
    'Near 52 Week High',
    'Within five percent of the highest price of the year',
    (one) => one.price >= (span(one, 'year')?.high ?? Number.POSITIVE_INFINITY) * 0.95,
    (one) => one.price / (span(one, 'year')?.high ?? 1),
  ),
  screen(
    5,
    'Near 52 Week Low',
    'Within five percent of the lowest price of the year',
    (one) => one.price <= (span(one, 'year')?.low ?? 0) * 1.05,
    (one) => -one.price / (span(one, 'year')?.low ?? 1),
  ),
  screen(
    101,
    'High return on equity for the last year',
    '',
    (one) => factsOf(one).roe > 15,
    (one) => factsOf(one).roe,
  ),
  screen(
    102,
    'Company with low debt',
    '',
    (one) => factsOf(one).debtToEquity < 0.5,
    (one) => -factsOf(one).debtToEquity,
  ),
  screen(
    103,
    'Growing profits in the last years',
    '',
    (one) => factsOf(one).growth > 10,
    (one) => factsOf(one).growth,
  ),
  screen(
    104,
    'Healthy profit margins',
    '',
    (one) => factsOf(one).margin > 14,
    (one) => factsOf(one).margin,
  ),
  screen(
    111,
    'Low return on equity',
    '',
    (one) => factsOf(one).roe <= 12,
    (one) => -factsOf(one).roe,
  ),
  screen(
    112,
    'Company with high debt',
    '',
    (one) => factsOf(one).debtToEquity >= 1,
    (one) => factsOf(one).debtToEquity,
  ),
  screen(
    113,
    'Declining profits',
    '',
    (one) => factsOf(one).growth <= 0,
    (one) => -factsOf(one).growth,
  ),
  screen(
    114,
    'Pays hardly any dividend',
    '',
    (one) => factsOf(one).dividendYield < 0.3,
    (one) => -factsOf(one).dividendYield,
  ),
  screen(
    121,
    'Price is low compared with earnings',
    '',
    (one) => factsOf(one).pe < 22,
    (one) => -factsOf(one).pe,
  ),
  screen(
    122,
    'Brokers expect a higher price',
    '',
    (one) => estimatesOf(one).upside > 8,
    (one) => estimatesOf(one).upside,
  ),
  screen(
    123,
    'Rising in the last month',
    '',
    (one) => (changeP(one, 'month') ?? 0) > 0,
    (one) => changeP(one, 'month') ?? 0,
  ),
  screen(
    131,
    'Price is high compared with earnings',
    '',
    (one) => factsOf(one).pe > 42,
    (one) => factsOf(one).pe,
  ),
  screen(
    132,
    'Lost value in the last year',
    '',
    (one) => (changeP(one, 'year') ?? 0) < -8,
    (one) => -(changeP(one, 'year') ?? 0),
  ),
  screen(
    133,
    'Brokers expect a lower price',
    '',
    (one) => estimatesOf(one).upside < 0,
    (one) => -estimatesOf(one).upside,
  ),
];

export const screenById = (id: unknown): Screen | undefined =>
  SCREENS.find((one) => one.id === Number(id));

export const run = (one: Screen, stocks: readonly Instrument[]): Instrument[] =>
  stocks.filter(one.passes).sort((a, b) => one.order(b) - one.order(a));
