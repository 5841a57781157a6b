// What analysts would know about a company: results, ratios, trends and the scores made of them.
import { quarterEnds, yearEnds } from './calendar.ts';
import { changeP, historyOf, type Instrument, listed, quote, size, span } from './market.ts';
import { bell, between, pick, randomFrom, round } from './random.ts';

export type Mood = 'positive' | 'neutral' | 'negative';

export const moodOf = (value: number, good: number, bad: number): Mood => {
  if (value >= good) return 'positive';
  return value < bad ? 'negative' : 'neutral';
};

export const moodOfChange = (change: number | null): Mood => moodOf(change ?? 0, 0.05, -0.05);

const remembered = <T>(make: (one: Instrument) => T): ((one: Instrument) => T) => {
  const known = new Map<number, T>();
  return (one) => {
    let value = known.get(one.id);
    if (value === undefined) {
      value = make(one);
      known.set(one.id, value);
    }
    return value;
  };
};

export interface Facts {
  pe: number;
  pb: number;
  eps: number;
  roe: number;
  margin: number;
  debtToEquity: number;
  dividendYield: number;
  growth: number;
  /** In crores, elsewhere millions; of the last four quarters. */
  revenue: number;
  profit: number;
  piotroski: number;
}

export const factsOf = remembered((one): Facts => {
  const random = randomFrom(`results of ${one.name}`);
  const pe = round(between(random, 11, 58), 1);
  const eps = round(one.price / pe);
  const roe = round(between(random, 6, 31), 1);
  const margin = round(between(random, 5, 26), 1);
  const profit = round((eps * one.shares) / one.country.sizeUnit, 1);
  return {
    pe,
    eps,
    roe,
    margin,
    profit,
    pb: round((pe * roe) / 100, 1),
    debtToEquity: round(between(random, 0, 1.6)),
    dividendYield: round(between(random, 0, 3.2)),
    growth: round(between(random, -8, 32), 1),
    revenue: round((profit / margin) * 100, 1),
    piotroski: Math.round(between(random, 3, 9)),
  };
});

/** Results by quarter, newest first; the last four add up to the year that `factsOf` tells. */
export const quarters = remembered((one) => {
  const random = randomFrom(`quarters of ${one.name}`);
  const { revenue, profit, growth } = factsOf(one);
  const shapes = quarterEnds(12).map((end, i) => {
    const past = (1 + growth / 100) ** (-i / 4);
    const season = past * (1 + 0.05 * bell(random));
    return { end, revenue: season, profit: season * (1 + 0.08 * bell(random)) };
  });
  const lastYear = (field: 'revenue' | 'profit') =>
    shapes.slice(0, 4).reduce((sum, quarter) => sum + quarter[field], 0);
  const [revenueYear, profitYear] = [lastYear('revenue'), lastYear('profit')];
  return shapes.map((shape) => ({
    end: shape.end,
    revenue: round((shape.revenue / revenueYear) * revenue, 1),
    profit: round((shape.profit / profitYear) * profit, 1),
  }));
});

/** An amount per share, as finely as the share's price calls for. */
const perShare = (one: Instrument, amount: number): number =>
  round(amount, one.price < 100 ? 2 : 0);

/** What a share pays in a year, at one of its prices. */
export const dividendOf = (one: Instrument, price = one.price): number =>
  Math.max(0.01, round((price * factsOf(one).dividendYield) / 100, one.price < 100 ? 2 : 1));

const average = (values: Float64Array, from: number, count: number): number => {
  const part = values.subarray(from, from + count);
  return part.reduce((sum, value) => sum + value, 0) / (part.length || 1);
};

export const movingAverage = (one: Instrument, days: number): number | null =>
  one.age > days ? round(average(historyOf(one).close, 0, days)) : null;

/** The exponential kind: yesterday counts more than last month. */
export const exponentialAverage = (one: Instrument, days: number, ago = 0): number | null => {
  if (one.age < days * 3 + ago) return null;
  const { close } = historyOf(one);
  let value = close[ago + days * 3 - 1] as number;
  for (let i = ago + days * 3 - 2; i >= ago; i--) {
    value += ((close[i] as number) - value) * (2 / (days + 1));
  }
  return round(value);
};

/** Relative strength of the last 14 days, 0 to 100. */
export const strength = (one: Instrument): number => {
  const { close } = historyOf(one);
  let up = 0;
  let down = 0;
  for (let i = 0; i < Math.min(14, one.age - 1); i++) {
    const move = (close[i] as number) - (close[i + 1] as number);
    if (move > 0) up += move;
    else down -= move;
  }
  return up + down ? round((up / (up + down)) * 100, 1) : 50;
};

export interface Scores {
  d: number;
  v: number;
  m: number;
  dColor: Mood;
  vColor: Mood;
  mColor: Mood;
}

const limit = (value: number): number => round(Math.max(2, Math.min(98, value)), 1);

export const scoresOf = remembered((one): Scores => {
  const { roe, debtToEquity, growth, piotroski, pe, pb } = factsOf(one);
  const above = [30, 50, 100, 200].filter(
    (days) => one.price > (movingAverage(one, days) ?? 0),
  ).length;
  const d = limit(roe * 1.2 + piotroski * 4.5 + growth * 0.4 - debtToEquity * 9 + 8);
  const v = limit(96 - pe * 1.05 - pb * 1.3);
  const m = limit(
    18 +
      above * 9 +
      strength(one) * 0.25 +
      Math.max(-15, Math.min(25, (changeP(one, 'halfYear') ?? 0) / 2)),
  );
  return {
    d,
    v,
    m,
    dColor: moodOf(d, 55, 35),
    vColor: moodOf(v, 50, 30),
    mColor: moodOf(m, 60, 35),
  };
});

const WORDS = {
  d: { positive: 'Sound company', neutral: 'Steady company', negative: 'Weak company' },
  v: { positive: 'low price', neutral: 'fair price', negative: 'high price' },
  m: { positive: 'rising trend', neutral: 'no clear trend', negative: 'falling trend' },
};

export const verdict = (one: Instrument): { text: string; color: Mood } => {
  const { d, v, m, dColor, vColor, mColor } = scoresOf(one);
  return {
    text: `${WORDS.d[dColor]}, ${WORDS.v[vColor]}, ${WORDS.m[mColor]}`,
    color: moodOf((d * 2 + v + m) / 4, 52, 38),
  };
};

/** A sentence on the price, true to the history. */
export const priceInsight = (one: Instrument): { text: string; color: Mood } => {
  const year = span(one, 'year');
  const month = changeP(one, 'month') ?? 0;
  if (year) {
    if (one.price >= year.high * 0.97)
      return { text: 'Close to its 52 week high', color: 'positive' };
    if (one.price <= year.low * 1.03)
      return { text: 'Close to its 52 week low', color: 'negative' };
  }
  const word = month >= 0 ? 'up' : 'down';
  return {
    text: `Price ${word} ${Math.abs(month)}% in the last month`,
    color: moodOfChange(month),
  };
};

export interface Estimates {
  target: { low: number; average: number; high: number };
  upside: number;
  strongBuy: number;
  buy: number;
  hold: number;
  sell: number;
  strongSell: number;
  analysts: number;
  consensus: string;
}

export const estimatesOf = remembered((one): Estimates => {
  const random = randomFrom(`estimates of ${one.name}`);
  const average = perShare(one, one.price * between(random, 0.9, 1.28));
  const spread = between(random, 0.08, 0.2);
  const upside = round(((average - one.price) / one.price) * 100, 1);
  const analysts = Math.round(between(random, 6, 34));
  const share = Math.max(0.08, Math.min(0.86, 0.42 + upside / 60));
  const buyers = Math.round(analysts * share);
  const strongBuy = Math.round(buyers * 0.4);
  const sellers = Math.round((analysts - buyers) * 0.4);
  const strongSell = Math.round(sellers * 0.3);
  let consensus = 'Hold';
  if (share > 0.72) consensus = 'Strong Buy';
  else if (share > 0.5) consensus = 'Buy';
  else if (share < 0.2) consensus = 'Sell';
  return {
    target: {
      low: perShare(one, average * (1 - spread)),
      average,
      high: perShare(one, average * (1 + spread)),
    },
    upside,
    strongBuy,
    buy: buyers - strongBuy,
    hold: analysts - buyers - sellers,
    sell: sellers - strongSell,
    strongSell,
    analysts,
    consensus,
  };
});

export interface YearOfEarnings {
  end: string;
  past: boolean;
  current: boolean;
  actual: number | null;
  average: number;
  high: number;
  low: number;
}

/** Earnings per share by financial year: three reported, three expected. */
export const earnings = remembered((one): YearOfEarnings[] => {
  const random = randomFrom(`earnings of ${one.name}`);
  const { eps, growth } = factsOf(one);
  return yearEnds(3, 3).map((end, i) => {
    const actual = eps * (1 + growth / 100) ** (i - 2) * (1 + 0.04 * bell(random));
    const average = actual * (1 + 0.05 * bell(random));
    const spread = Math.abs(average) * between(random, 0.04, 0.16);
    return {
      end,
      past: i < 3,
      current: i === 2,
      actual: i < 3 ? round(actual) : null,
      average: round(average),
      high: round(average + spread),
      low: round(average - spread),
    };
  });
});

export interface Report {
  id: number;
  stock: Instrument;
  broker: string;
  call: 'Buy' | 'Accumulate' | 'Hold' | 'Sell';
  target: number;
  /** The price on the day of the report. */
  priceThen: number;
  sessionsAgo: number;
  title: string;
}

const PHRASES = [
  'Order book gives visibility',
  'Margins hold up',
  'Costs weigh on the quarter',
  'A steady quarter',
  'Capacity comes at the right time',
  'Demand recovers slowly',
];

/** Broker reports on a company, newest first. */
export const reportsOn = remembered((one): Report[] => {
  if (one.kind !== 'Equity') return [];
  const random = randomFrom(`reports on ${one.name}`);
  const { target } = estimatesOf(one);
  const { close } = historyOf(one);
  let ago = Math.floor(between(random, 1, 12));
  const drafts = one.country.brokers.map((broker, i) => {
    const sessionsAgo = Math.min(ago, one.age - 1);
    ago += Math.floor(between(random, 4, 30));
    return {
      id: one.id * 10 + i,
      stock: one,
      broker,
      target: perShare(one, between(random, target.low, target.high)),
      priceThen: close[sessionsAgo] ?? one.price,
      sessionsAgo,
      title: pick(random, PHRASES),
    };
  });
  // Together the brokers expect what the estimates say.
  const wanted = target.average * drafts.length;
  const shift = perShare(one, (wanted - sumOf(drafts)) / drafts.length);
  for (const draft of drafts) draft.target = perShare(one, draft.target + shift);
  const first = drafts[0] as (typeof drafts)[number];
  first.target = perShare(one, first.target + wanted - sumOf(drafts));
  return drafts.map((draft) => ({ ...draft, call: callFor(draft.target / one.price - 1) }));
});

const sumOf = (reports: readonly { target: number }[]): number =>
  reports.reduce((sum, { target }) => sum + target, 0);

function callFor(upside: number): Report['call'] {
  if (upside > 0.15) return 'Buy';
  if (upside > 0.05) return 'Accumulate';
  return upside < -0.05 ? 'Sell' : 'Hold';
}

/** Rising and falling companies of a list. */
export const breadth = (stocks: readonly Instrument[]): { advance: number; decline: number } => {
  const changes = stocks.map((one) => quote(one).changeP);
  return {
    advance: changes.filter((change) => change > 0).length,
    decline: changes.filter((change) => change < 0).length,
  };
};

export const ranked = (
  stocks: readonly Instrument[],
  by: (one: Instrument) => number,
): Instrument[] => [...stocks].sort((a, b) => by(b) - by(a));

/** Companies of the same industry, the largest first; of the sector when there are too few. */
export const peers = (one: Instrument): Instrument[] => {
  const others = listed(one.country).filter((other) => other !== one);
  const same = others.filter((other) => other.industry === one.industry);
  const near = others.filter(
    (other) => other.sector === one.sector && other.industry !== one.industry,
  );
  return [...ranked(same, size), ...ranked(near, size)].slice(0, 6);
};
