// What a fund holds beside shares.
import { latestSession } from './calendar.ts';
import type { Fund } from './funds.ts';
import { HOME, listed, size } from './market.ts';
import { between, pick, randomFrom, round } from './random.ts';

export interface Bond {
  name: string;
  kind: string;
  rating: string;
  percent: number;
}

const CREDIT_RISKS = ['AA', 'AA-', 'A+'];
const SHORT_LIVED = ['Money Market', 'Liquid'];

const lenders = listed(HOME)
  .filter((one) => one.sector === 'Banking and Finance')
  .sort((a, b) => size(b) - size(a));

const bondOf = (fund: Fund, place: number): Omit<Bond, 'percent'> => {
  const random = randomFrom(`bond ${place} of ${fund.name.split(' - ')[0]}`);
  const issuer = pick(random, lenders).name;
  const year = Number(latestSession(HOME).slice(0, 4));
  const rate = round(between(random, 6.4, 8.4));
  if (SHORT_LIVED.includes(fund.subcategory)) {
    const days = pick(random, [91, 182, 364]);
    return place % 3
      ? { name: `${issuer}, ${days} days`, kind: 'Certificate of deposit', rating: 'A1+' }
      : { name: `Treasury bill, ${days} days`, kind: 'Treasury bill', rating: 'Sovereign' };
  }
  if (fund.subcategory === 'Gilt' || place % 3 === 0) {
    const end = year + Math.round(between(random, 3, 14));
    return { name: `${rate}% Government bond ${end}`, kind: 'Government', rating: 'Sovereign' };
  }
  const rating = fund.subcategory === 'Credit Risk' ? pick(random, CREDIT_RISKS) : 'AAA';
  const end = year + Math.round(between(random, 1, 5));
  return { name: `${rate}% ${issuer} ${end}`, kind: 'Company bond', rating };
};

const inShares = (fund: Fund): number =>
  fund.holdings.reduce((sum, { percent }) => sum + percent, 0);

/** Money that waits, percent of the fund. */
export const cashOf = (fund: Fund): number => {
  const rest = 100 - inShares(fund);
  return round(rest > 8 ? between(randomFrom(`cash of ${fund.name}`), 1.2, 4.5) : rest);
};

export const bondsOf = (fund: Fund): Bond[] => {
  const total = 100 - inShares(fund) - cashOf(fund);
  if (total < 1) return [];
  const count = Math.round(Math.min(16, 3 + total / 7));
  const weights = Array.from({ length: count }, (_, i) => 1 / (i + 6));
  const sum = weights.reduce((all, weight) => all + weight, 0);
  return weights.map((weight, place) => ({
    ...bondOf(fund, place),
    percent: round((weight / sum) * total),
  }));
};
