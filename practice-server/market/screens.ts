// The server's screeners: each picks companies out of a list and puts them in order.

import { estimatesOf, factsOf, movingAverage, strength } from './facts.ts';
import { changeP, historyOf, type Instrument, quote, size, span } from './market.ts';
import { round } from './random.ts';

/** Today's volume as a multiple of the last week's average. */
export const volumeTimes = (one: Instrument): number => {
  // Index 0 of the history is the newest session, and higher indexes lie further back.
  const { volume } = historyOf(one);
  // Indexes 1 to 5 are the five sessions before today, so today's volume doesn't dilute the
  // average it is measured against. A company with a shorter history simply gives a shorter slice.
  const week = volume.subarray(1, 6);
  // The `|| 1` keeps an empty slice from dividing 0 by 0. The average is then 0.
  const usual = week.reduce((sum, value) => sum + value, 0) / (week.length || 1);
  // Without an earlier average there is nothing to compare with, so the answer is 0 and not
  // Infinity or NaN. With 300 traded today and an average of 100 it is 3.
  return usual ? (volume[0] ?? 0) / usual : 0;
};

/**
 * Sorting and testing both go through `of`, so a new figure needs no code beyond its entry in
 * FIGURES.
 */
interface Figure {
  label: string;
  unit?: '%';
  /**
   * Null means that the company has no such value. sortBy puts it last in either direction and
   * limitScreen rejects it, so null must not be replaced by 0, which would count as a real figure.
   */
  of: (one: Instrument) => number | null;
  /** What the cell holds, where that is not the number itself. */
  write?: (value: number) => string;
}

/**
 * The label also ends up in the query text that limitScreen builds, so changing it changes that
 * text too.
 */
const figure = (label: string, of: Figure['of']): Figure => ({ label, of });
/**
 * The unit is appended to the limit in the ladder titles; the number itself stays a plain number,
 * 15 for 15%.
 */
const percent = (label: string, of: Figure['of']): Figure => ({ label, of, unit: '%' });

/**
 * A price of 95 under a year's high of 100 gives -5, and above a year's low of 80 it gives 18.75.
 * Limits on from_high are therefore negative.
 */
const fromPeak = (one: Instrument, end: 'high' | 'low'): number | null => {
  const year = span(one, 'year');
  // Without a span for the year the null goes straight through instead of being divided by.
  return year && round((one.price / year[end] - 1) * 100);
};

/**
 * A price of 110 over an average of 100 gives 10, and one of 90 gives -10. Where movingAverage has
 * no average for that many days, its null becomes the answer.
 */
const aboveAverage = (one: Instrument, days: number): number | null => {
  const average = movingAverage(one, days);
  return average && round((one.price / average - 1) * 100);
};

/** What companies can be picked and sorted by. */
export const FIGURES = {
  currentPrice: figure('Current Price', (one) => one.price),
  day_changeP: percent('Day Change %', (one) => quote(one).changeP),
  day_change: figure('Day Change', (one) => quote(one).change),
  week_changeP: percent('Week Change %', (one) => changeP(one, 'week')),
  month_changeP: percent('Month Change %', (one) => changeP(one, 'month')),
  qtr_changeP: percent('Quarter Change %', (one) => changeP(one, 'quarter')),
  year_changeP: percent('Year Change %', (one) => changeP(one, 'year')),
  vol_day: figure('Day Volume', (one) => quote(one).volume),
  vol_day_times_vol_week_str: {
    ...figure('Volume vs week', volumeTimes),
    // Turns 2.34 into "2.3 times". Sorting and limits still use the unrounded number from `of`.
    write: (value: number) => `${round(value, 1)} times`,
  },
  market_cap: figure('Market Cap', (one) => round(size(one) / one.country.sizeUnit, 0)),
  pe: figure('Price to Earnings', (one) => factsOf(one).pe),
  pb: figure('Price to Book', (one) => factsOf(one).pb),
  roe: percent('Return on Equity %', (one) => factsOf(one).roe),
  margin: percent('Net Profit Margin %', (one) => factsOf(one).margin),
  growth: percent('Profit Growth %', (one) => factsOf(one).growth),
  debt_to_equity: figure('Debt to Equity', (one) => factsOf(one).debtToEquity),
  dividend_yield: percent('Dividend Yield %', (one) => factsOf(one).dividendYield),
  upside: percent('Target Upside %', (one) => estimatesOf(one).upside),
  from_high: percent('Below 52W High %', (one) => fromPeak(one, 'high')),
  from_low: percent('Above 52W Low %', (one) => fromPeak(one, 'low')),
  above_sma50: percent('Above 50 Day SMA %', (one) => aboveAverage(one, 50)),
  above_sma200: percent('Above 200 Day SMA %', (one) => aboveAverage(one, 200)),
  rsi: figure('Day RSI', strength),
} satisfies Record<string, Figure>;

/**
 * Taken from the keys of FIGURES, which `satisfies` leaves exact, so a misspelt figure in a screen
 * below doesn't compile.
 */
export type FigureName = keyof typeof FIGURES;

/**
 * Widens the entry to Figure, so callers can read the optional `unit` and `write` of any figure,
 * including entries that lack them.
 */
export const figureOf = (name: FigureName): Figure => FIGURES[name];

/** Highest first unless rising; companies without the figure come last. */
export const sortBy = (
  stocks: readonly Instrument[],
  name: FigureName,
  rising: boolean,
): Instrument[] => {
  // Looked up once, then called for both companies in each comparison, so a costly figure is
  // worked out many times during one sort.
  const { of } = figureOf(name);
  const place = (one: Instrument) => {
    const value = of(one);
    // Infinity comes after every finite place, and it is returned before the sign is turned, so
    // missing figures stay at the end whether rising or not.
    if (value === null) return Number.POSITIVE_INFINITY;
    // Smaller places come first. Figures of 5, null and 9 get -5, Infinity and -9, which puts them
    // in the order 9, 5, null.
    return rising ? value : -value;
  };
  // Copies first, because sort works in place and the caller's list is read-only. Equal places are
  // settled before subtracting, since Infinity minus Infinity is NaN; ties keep the order they
  // came in.
  return [...stocks].sort((a, b) => (place(a) === place(b) ? 0 : place(a) - place(b)));
};

/**
 * `query` is text for the reader and `passes` is the real test. Nothing ties them together once a
 * screen is given its own version of either, so change both at once.
 */
export interface Screen {
  id: number;
  title: string;
  description: string;
  /** In words, what `passes` tests. */
  query: string;
  /** The figure that it is about: the first column after the price, and the first order. */
  by: FigureName;
  /**
   * Left out, it counts as false and `run` puts the highest figure first.
   */
  rising?: boolean;
  passes: (one: Instrument) => boolean;
  tag: string;
  /** Cards show volumes in place of prices. */
  byVolume?: boolean;
  /** The index that it runs on first. */
  index?: string;
  /** It runs on nothing else. */
  onlyIndex?: boolean;
  notice?: string;
}

/**
 * Keyed by the sign as it is written, so one string serves as the test, as part of the query and
 * as the key into SIDES.
 */
const SIGNS = {
  '>': (figure: number, limit: number) => figure > limit,
  '>=': (figure: number, limit: number) => figure >= limit,
  '<': (figure: number, limit: number) => figure < limit,
  '<=': (figure: number, limit: number) => figure <= limit,
};

/**
 * A sign that SIGNS doesn't know fails to compile, so `passes` can call the comparison without
 * checking that it exists.
 */
export type Limit = readonly [sign: keyof typeof SIGNS, value: number];

/** Companies whose figure lies on one side of a limit, the furthest first. */
export const limitScreen = (
  id: number,
  title: string,
  description: string,
  tag: string,
  by: FigureName,
  [sign, value]: Limit,
  more: Partial<Screen> = {},
): Screen => {
  const { label, of } = figureOf(by);
  // Signs starting with '<' sort rising, which puts the furthest below the limit first. ['<', 22]
  // on `pe` gives the query "Price to Earnings < 22" with the lowest ratio on top. `more` is
  // spread last, so it can replace any of these fields, the test included.
  return {
    id,
    title,
    description,
    tag,
    by,
    rising: sign.startsWith('<'),
    query: `${label} ${sign} ${value}`,
    // The null check has to come first: JavaScript compares null as 0, so a company without the
    // figure would otherwise pass a limit such as '< 5'.
    passes: (one) => {
      const figure = of(one);
      return figure !== null && SIGNS[sign](figure, value);
    },
    ...more,
  };
};

/**
 * The order decides much here: '> -5' on from_high lists the companies closest to their high
 * first, and '< 5' on from_low those closest to their low.
 */
const POPULAR: Screen[] = [
  limitScreen(1, 'Top Gainers', 'Risen most today', 'price_volume', 'day_changeP', ['>', 0]),
  limitScreen(2, 'Top Losers', 'Fallen most today', 'price_volume', 'day_changeP', ['<', 0]),
  limitScreen(
    3,
    'Volume Shockers',
    'Traded far more than last week',
    'price_volume',
    'vol_day_times_vol_week_str',
    ['>', 0],
    { byVolume: true, notice: 'Volumes are those of the last completed trading day.' },
  ),
  limitScreen(
    4,
    'Near 52 Week High',
    'Within five percent of the highest price of the year',
    'price_volume',
    'from_high',
    ['>', -5],
  ),
  limitScreen(
    5,
    'Near 52 Week Low',
    'Within five percent of the lowest price of the year',
    'price_volume',
    'from_low',
    ['<', 5],
  ),
];

/** Each also stands as a strength, weakness, opportunity or threat on the pages of its companies. */
const POINTS: Screen[] = (
  [
    [101, 'High return on equity for the last year', 'fundamental', 'roe', ['>', 15]],
    [102, 'Company with low debt', 'fundamental', 'debt_to_equity', ['<', 0.5]],
    [103, 'Growing profits in the last years', 'fundamental', 'growth', ['>', 10]],
    [104, 'Healthy profit margins', 'fundamental', 'margin', ['>', 14]],
    [111, 'Low return on equity', 'threat', 'roe', ['<=', 12]],
    [112, 'Company with high debt', 'threat', 'debt_to_equity', ['>=', 1]],
    [113, 'Declining profits', 'threat', 'growth', ['<=', 0]],
    [114, 'Pays hardly any dividend', 'threat', 'dividend_yield', ['<', 0.3]],
    [121, 'Price is low compared with earnings', 'valuation', 'pe', ['<', 22]],
    [122, 'Brokers expect a higher price', 'expert', 'upside', ['>', 8]],
    [123, 'Rising in the last month', 'technical_bullish', 'month_changeP', ['>', 0]],
    [131, 'Price is high compared with earnings', 'threat', 'pe', ['>', 42]],
    [132, 'Lost value in the last year', 'technical_bearish', 'year_changeP', ['<', -8]],
    [133, 'Brokers expect a lower price', 'threat', 'upside', ['<', 0]],
  ] as const
).map(([id, title, tag, by, limit]) => limitScreen(id, title, '', tag, by, limit));

/** figure, its name in titles, the word for its side, tag, limits */
const LADDERS: [FigureName, string, string, string, ...Limit[]][] = [
  ['roe', 'Return on equity', 'Earns well on its capital', 'fundamental', ['>', 10], ['>', 20]],
  ['growth', 'Profit growth', 'Profits are on the rise', 'fundamental', ['>', 5], ['>', 20]],
  ['margin', 'Net profit margin', 'Keeps much of its revenue', 'fundamental', ['>', 8], ['>', 20]],
  ['debt_to_equity', 'Debt to equity', 'Owes little', 'fundamental', ['<', 0.3], ['<', 1]],
  ['dividend_yield', 'Dividend yield', 'Pays its owners', 'fundamental', ['>', 1], ['>', 2]],
  ['market_cap', 'Market cap', 'Among the larger ones', 'fundamental', ['>', 20000], ['>', 100000]],
  ['pe', 'Price to earnings', 'Costs little for what it earns', 'valuation', ['<', 15], ['<', 30]],
  ['pb', 'Price to book', 'Costs little for what it owns', 'valuation', ['<', 3], ['<', 6]],
  ['upside', 'Target upside', 'Brokers see room', 'expert', ['>', 5], ['>', 15]],
  ['week_changeP', 'Week change', 'A good week', 'technical_bullish', ['>', 1], ['>', 3]],
  ['qtr_changeP', 'Quarter change', 'A good quarter', 'technical_bullish', ['>', 5], ['>', 15]],
  ['year_changeP', 'Year change', 'A good year', 'technical_bullish', ['>', 10], ['>', 30]],
  ['above_sma50', 'Price to 50 day average', 'Above its trend', 'technical_bullish', ['>', 2]],
  [
    'above_sma200',
    'Price to 200 day average',
    'Above its long trend',
    'technical_bullish',
    ['>', 5],
  ],
  ['rsi', 'Day RSI', 'Bought by many', 'technical_bullish', ['>', 60]],
  ['rsi', 'Day RSI', 'Sold by many', 'technical_bearish', ['<', 40]],
  ['week_changeP', 'Week change', 'A bad week', 'technical_bearish', ['<', -1], ['<', -3]],
  ['qtr_changeP', 'Quarter change', 'A bad quarter', 'technical_bearish', ['<', -5], ['<', -15]],
  ['above_sma50', 'Price to 50 day average', 'Under its trend', 'technical_bearish', ['<', -2]],
];

/**
 * Needs the same keys as SIGNS, because the ladder titles look up the sign of their limit here.
 */
const SIDES = { '>': 'above', '>=': 'from', '<': 'below', '<=': 'up to' };

/**
 * Each row gives one screen per limit, numbered from 201 in flattened order: the two `roe` limits
 * become 201 and 202, and `growth` starts at 203. A row or limit put in the middle shifts the ids
 * of all that follow, so add new rows at the end.
 */
const LADDER_SCREENS: Screen[] = LADDERS.flatMap(([by, name, description, tag, ...limits]) =>
  limits.map((limit) => ({ by, name, description, tag, limit })),
).map(({ by, name, description, tag, limit }, place) => {
  // For the first row this reads "Return on equity above 10%"; `pe` has no unit and gives "Price
  // to earnings below 15".
  const title = `${name} ${SIDES[limit[0]]} ${limit[1]}${figureOf(by).unit ?? ''}`;
  return limitScreen(201 + place, title, description, tag, by, limit);
});

/**
 * Ids must be unique across all the groups, because screenById returns the first match. Ladder ids
 * run on from 201, so hand-written screens should keep below that.
 */
export const SCREENS: readonly Screen[] = [
  ...POPULAR,
  ...POINTS,
  limitScreen(
    141,
    'Leaders of the Indus 50',
    'The companies of the index that gained most in a year. It runs on this index only.',
    'expert',
    'year_changeP',
    ['>', 0],
    { index: 'INDUS50', onlyIndex: true },
  ),
  limitScreen(
    142,
    'Large, growing and still cheap',
    'Grows by more than a tenth a year and costs less than thirty times its earnings.',
    'expert',
    'growth',
    ['>', 10],
    {
      index: 'INDUS500',
      query: 'Profit Growth % > 10 AND Price to Earnings < 30',
      // Replaces the single test on growth, which is why the query is written out by hand beside
      // it. Growth of 12 with a ratio of 25 passes, with a ratio of 30 it doesn't. The order still
      // follows growth alone.
      passes: (one) => factsOf(one).growth > 10 && factsOf(one).pe < 30,
    },
  ),
  ...LADDER_SCREENS,
];

/**
 * Accepts text from an address as well as a number: "101" becomes 101. Text that is no number
 * becomes NaN, which equals no id, so the result is undefined.
 */
export const screenById = (id: unknown): Screen | undefined =>
  SCREENS.find((one) => one.id === Number(id));

/**
 * Filters before sorting, so figures are compared just for companies that pass. The list handed in
 * stays as it was, and an empty result is an empty array.
 */
export const run = (one: Screen, stocks: readonly Instrument[]): Instrument[] =>
  sortBy(stocks.filter(one.passes), one.by, one.rising ?? false);
