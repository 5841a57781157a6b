// Mutual funds. An equity fund's price moves as the shares that it holds.
import { daysBefore, SESSIONS, sessions } from './calendar.ts';
import { addInstrument, HOME, historyOf, type Instrument, listed, size } from './market.ts';
import { FUND_HOUSES, FUND_KINDS, FUNDS } from './names.ts';
import { bell, between, randomFrom, round } from './random.ts';

export interface FundKind {
  category: string;
  subcategory: string;
  /** Percent of the fund that is in shares. */
  shares: number;
  risk: string;
}

export interface Fund extends FundKind {
  id: number;
  name: string;
  house: string;
  price: number;
  isin: string;
  plan: 'Direct' | 'Regular';
  rating: number;
  /** Trading days since its first one, ten years at most. */
  age: number;
  /** Costs, percent a year. */
  expenses: number;
  /** Its shares, percent of the fund. */
  holdings: { stock: Instrument; percent: number }[];
}

const kinds = FUND_KINDS.trim()
  .split('\n')
  .map((row) => {
    const [category = '', subcategory = '', word = '', shares, from = '', risk = ''] =
      row.split('|');
    return { category, subcategory, word, shares: Number(shares), from, risk };
  });

export const fundKinds: readonly FundKind[] = kinds;

const bySize = listed(HOME).sort((a, b) => size(b) - size(a));

const holdingsOf = (name: string, from: string, shares: number): Fund['holdings'] => {
  if (!shares) return [];
  const random = randomFrom(`holdings of ${name}`);
  const [first = '', end] = from.split('-');
  const choice = end
    ? bySize.slice(Number(first), Number(end))
    : bySize.filter((one) => one.sector === from);
  const old = choice.filter((one) => one.age === SESSIONS);
  const stocks = old.filter(() => old.length < 12 || random() < 0.6).slice(0, 22);
  const weights = stocks.map((_, i) => between(random, 0.7, 1.3) / (i + 4));
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  return stocks
    .map((stock, i) => ({ stock, percent: round(((weights[i] as number) / total) * shares) }))
    .sort((a, b) => b.percent - a.percent);
};

interface Scheme {
  name: string;
  house: string;
  kind: (typeof kinds)[number];
  price: number;
}

const houseNamed = (name: string): string =>
  FUND_HOUSES.find((house) => house.startsWith(name.split(' ')[0] ?? '')) ?? '';

const known: Scheme[] = FUNDS.trim()
  .split('\n')
  .flatMap((row) => {
    const [name = '', subcategory = '', price = ''] = row.split('|');
    const kind = kinds.find((one) => one.subcategory === subcategory);
    return kind ? [{ name, house: houseNamed(name), kind, price: Number(price) }] : [];
  });

const others: Scheme[] = FUND_HOUSES.flatMap((house) =>
  kinds
    .filter((kind) => !known.some((one) => one.house === house && one.kind === kind))
    .map((kind) => {
      const name = `${house.split(' ')[0]} ${kind.word}`;
      const random = randomFrom(`price of ${name}`);
      const price = round(kind.shares ? between(random, 12, 240) : between(random, 900, 4200));
      return { name, house, kind, price };
    }),
);

/** One house is so new that its funds have no past to judge them by. */
const YOUNGEST = FUND_HOUSES[FUND_HOUSES.length - 1];

const ageOf = (scheme: Scheme): number => {
  const random = randomFrom(`age of ${scheme.name}`);
  if (scheme.house === YOUNGEST) return Math.round(between(random, 25, 420));
  return known.includes(scheme) || random() < 0.7
    ? SESSIONS
    : Math.round(between(random, 300, 1900));
};

export const funds: readonly Fund[] = [...known, ...others].flatMap((scheme, place) => {
  const { name: short, house, kind, price } = scheme;
  const random = randomFrom(`rating of ${short}`);
  const age = ageOf(scheme);
  // Nobody rates a fund before its third year.
  const rating = age > 780 ? Math.round(between(random, 1.6, 5.4)) : 0;
  const holdings = holdingsOf(short, kind.from, kind.shares);
  const direct = round(kind.shares ? between(random, 0.3, 1.1) : between(random, 0.12, 0.5));
  const { category, subcategory, shares, risk } = kind;
  return (['Direct', 'Regular'] as const).map((plan, i) => {
    const id = 9001 + place * 10 + i;
    return {
      id,
      name: `${short} Fund - ${plan} Plan - Growth`,
      house,
      category,
      subcategory,
      shares,
      risk,
      // The regular plan pays its sellers out of the same holdings.
      price: round(price * (i ? 0.93 : 1)),
      expenses: round(direct * (i ? 2.1 : 1)),
      isin: `INQ${id}K01${id % 10}`,
      plan,
      rating: Math.min(5, rating),
      age,
      holdings,
    };
  });
});

const byId = new Map(funds.map((fund) => [fund.id, fund]));

export const fundById = (id: unknown): Fund | undefined => byId.get(Number(id));

/** Other plans of the same fund, itself included. */
export const plansOf = (fund: Fund): Fund[] => {
  const first = fund.id - (fund.plan === 'Direct' ? 0 : 1);
  return [first, first + 1].flatMap((id) => fundById(id) ?? []);
};

/** The funds that compete with this one, itself included. */
export const rivals = (fund: Fund): Fund[] =>
  funds.filter((one) => one.subcategory === fund.subcategory && one.plan === fund.plan);

const moves = new Map<Instrument, Float64Array>();

/** A share's change on each day, newest first. */
const movesOf = (stock: Instrument): Float64Array => {
  let values = moves.get(stock);
  if (!values) {
    const { close } = historyOf(stock);
    values = close.map((price, day) => price / (close[day + 1] ?? price) - 1);
    moves.set(stock, values);
  }
  return values;
};

const histories = new Map<number, Float64Array>();

/** Price per unit by trading day, newest first. */
export const navs = (fund: Fund): Float64Array => {
  let values = histories.get(fund.id);
  if (values) return values;
  const change = new Float64Array(fund.age);
  for (const { stock, percent } of fund.holdings) {
    const move = movesOf(stock);
    for (let day = 0; day < fund.age; day++) {
      change[day] = (change[day] as number) + (percent / 100) * (move[day] as number);
    }
  }
  const random = randomFrom(`debt of ${fund.name.split(' - ')[0]}`);
  const unrest = fund.subcategory === 'Gilt' ? 0.0009 : 0.00008;
  values = new Float64Array(fund.age);
  let value = fund.price;
  for (let day = 0; day < fund.age; day++) {
    values[day] = round(value, 4);
    const interest = (1 - fund.shares / 100) * (0.00028 + unrest * bell(random));
    value /= 1 + (change[day] as number) + interest - fund.expenses / 26_000;
  }
  histories.set(fund.id, values);
  return values;
};

const counts = new Map<string, number>();

/** How many trading days ago some days were. */
const sessionsIn = (days: number): number => {
  const dates = sessions(HOME);
  const start = daysBefore(dates[0] as string, days);
  let count = counts.get(start);
  if (count === undefined) {
    count = dates.findIndex((date) => date <= start);
    counts.set(start, count);
  }
  return count;
};

/** The prices of the last days, newest first; null when the fund is younger than that. */
export const navsWithin = (fund: Fund, days: number): Float64Array | null => {
  const count = sessionsIn(days);
  return count > 0 && count < fund.age ? navs(fund).subarray(0, count + 1) : null;
};

/** Percent that the fund has gained over the last days; null when it is younger than that. */
export const growth = (fund: Fund, days: number): number | null => {
  const values = navsWithin(fund, days);
  return values && round((fund.price / (values[values.length - 1] as number) - 1) * 100);
};

/** The same as a yearly rate. */
export const yearly = (fund: Fund, years: number): number | null => {
  const total = growth(fund, Math.round(years * 365.25));
  return total === null ? null : round(((1 + total / 100) ** (1 / years) - 1) * 100);
};

for (const fund of funds) {
  const { id, name, isin, price, age, category: sector, subcategory: industry } = fund;
  addInstrument({
    id,
    kind: 'Mutual Funds',
    name,
    nse: '',
    bse: '',
    isin,
    country: HOME,
    sector,
    industry,
    price,
    shares: 4e7,
    age,
    past: () => navs(fund),
  });
}
