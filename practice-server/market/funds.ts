// Mutual funds. An equity fund's price moves as the shares that it holds.
import { SESSIONS } from './calendar.ts';
import { HOME, historyOf, type Instrument, listed, size } from './market.ts';
import { FUND_HOUSES, FUNDS } from './names.ts';
import { bell, between, randomFrom, round } from './random.ts';

export interface Fund {
  id: number;
  name: string;
  house: string;
  category: string;
  subcategory: string;
  price: number;
  isin: string;
  plan: 'Direct' | 'Regular';
  rating: number;
  /** What it holds in shares, percent of the fund. */
  holdings: { stock: Instrument; percent: number }[];
}

const holdingsOf = (name: string, category: string): Fund['holdings'] => {
  const share = { Equity: 96, Others: 99, Hybrid: 68 }[category] ?? 0;
  if (!share) return [];
  const random = randomFrom(`holdings of ${name}`);
  const stocks = listed(HOME)
    .filter((one) => one.age === SESSIONS && random() < 0.4)
    .sort((a, b) => size(b) - size(a))
    .slice(0, 18);
  const weights = stocks.map((_, i) => between(random, 0.7, 1.3) / (i + 4));
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  return stocks.map((stock, i) => ({
    stock,
    percent: round(((weights[i] as number) / total) * share),
  }));
};

export const funds: readonly Fund[] = FUNDS.trim()
  .split('\n')
  .flatMap((row, place) => {
    const [short = '', category = '', subcategory = '', price = ''] = row.split('|');
    const rating = Math.round(between(randomFrom(`rating of ${short}`), 2, 5));
    const holdings = holdingsOf(short, category);
    return (['Direct', 'Regular'] as const).map((plan, i) => {
      const id = 9001 + place * 10 + i;
      return {
        id,
        name: `${short} Fund - ${plan} Plan - Growth`,
        house: FUND_HOUSES.find((house) => house.startsWith(short.split(' ')[0] ?? '')) ?? '',
        category,
        subcategory,
        // The regular plan pays its sellers out of the same holdings.
        price: round(Number(price) * (i ? 0.93 : 1)),
        isin: `INQ${id}K01${id % 10}`,
        plan,
        rating,
        holdings,
      };
    });
  });

export const fundById = (id: unknown): Fund | undefined =>
  funds.find((fund) => fund.id === Number(id));

const known = new Map<number, Float64Array>();

/** Price per unit by trading day, newest first. */
export const navs = (fund: Fund): Float64Array => {
  let values = known.get(fund.id);
  if (values) return values;
  const random = randomFrom(`debt of ${fund.name}`);
  const weight = fund.holdings.reduce((sum, holding) => sum + holding.percent, 0) / 100;
  const cost = fund.plan === 'Regular' ? 0.00003 : 0.00001;
  values = new Float64Array(SESSIONS);
  let value = fund.price;
  for (let day = 0; day < SESSIONS; day++) {
    values[day] = round(value, 4);
    const shares = fund.holdings.reduce((sum, { stock, percent }) => {
      const { close } = historyOf(stock);
      const [now, before] = [close[day] as number, close[day + 1] ?? (close[day] as number)];
      return sum + (percent / 100) * (now / before - 1);
    }, 0);
    const interest = (1 - weight) * (0.00026 + 0.00008 * bell(random));
    value /= 1 + shares + interest - cost;
  }
  known.set(fund.id, values);
  return values;
};

export const growth = (fund: Fund, days: number): number => {
  const values = navs(fund);
  const then = values[Math.min(days, values.length - 1)] as number;
  return round((fund.price / then - 1) * 100);
};

/** Yearly growth over some years. */
export const yearly = (fund: Fund, years: number): number => {
  const values = navs(fund);
  const then = values[Math.min(Math.round(years * 260), values.length - 1)] as number;
  return round(((fund.price / then) ** (1 / years) - 1) * 100);
};

/** Passed checks out of a hundred. */
export const score = (fund: Fund): number =>
  round(Math.max(5, Math.min(97, 30 + fund.rating * 9 + yearly(fund, 3))), 1);
