// Large trades and the filings of insiders, newest first.
import { investorsIn } from './holders.ts';
import { historyOf, type Instrument, listed } from './market.ts';
import type { CountryRow } from './names.ts';
import { between, pick, randomFrom, round } from './random.ts';

export interface BulkDeal {
  stock: Instrument;
  sessionsAgo: number;
  client: string;
  kind: 'Bulk' | 'Block';
  action: 'Buy' | 'Sell';
  quantity: number;
  price: number;
  /** Percent of the company. */
  traded: number;
}

export interface InsiderTrade {
  stock: Instrument;
  sessionsAgo: number;
  actor: string;
  category: 'Promoter' | 'Director' | 'Employee' | 'Other';
  action: 'Acquisition' | 'Disposal';
  /** A filing on a substantial change, in place of an insider's report. */
  substantial: boolean;
  mode: string;
  change: number;
  changeP: number;
  after: number;
  price: number;
}

const known = new Map<string, { bulk: BulkDeal[]; insider: InsiderTrade[] }>();

export const deals = (country: CountryRow) => {
  let found = known.get(country.code);
  if (found) return found;
  const bulk: BulkDeal[] = [];
  const insider: InsiderTrade[] = [];
  for (const stock of listed(country)) {
    const random = randomFrom(`deals in ${stock.name}`);
    const { close } = historyOf(stock);
    const family = stock.name.split(' ')[0];
    for (let i = Math.floor(random() * 4); i > 0; i--) {
      const sessionsAgo = Math.floor(between(random, 0, 120)) % stock.age;
      const traded = round(between(random, 0.5, 2.4));
      bulk.push({
        stock,
        sessionsAgo,
        client: pick(random, investorsIn(country)).name,
        kind: random() < 0.75 ? 'Bulk' : 'Block',
        action: random() < 0.55 ? 'Buy' : 'Sell',
        quantity: Math.round((traded / 100) * stock.shares),
        price: close[sessionsAgo] ?? stock.price,
        traded,
      });
    }
    for (let i = Math.floor(random() * 4); i > 0; i--) {
      const sessionsAgo = Math.floor(between(random, 0, 150)) % stock.age;
      const changeP = round(between(random, 0.01, 0.9), 3);
      const category = pick(random, ['Promoter', 'Director', 'Employee'] as const);
      const buys = random() < 0.6;
      insider.push({
        stock,
        sessionsAgo,
        actor:
          category === 'Promoter'
            ? `${family} Holdings`
            : country.managers.map((names) => pick(random, names)).join(' '),
        category,
        action: buys ? 'Acquisition' : 'Disposal',
        substantial: random() < 0.25,
        mode: pick(random, ['Market', 'Off Market', 'ESOP', 'Inter-se Transfer']),
        change: Math.round((changeP / 100) * stock.shares) * (buys ? 1 : -1),
        changeP: buys ? changeP : -changeP,
        after: Math.round((between(random, 1, 12) / 100) * stock.shares),
        price: close[sessionsAgo] ?? stock.price,
      });
    }
  }
  const newestFirst = (a: { sessionsAgo: number }, b: { sessionsAgo: number }) =>
    a.sessionsAgo - b.sessionsAgo;
  found = { bulk: bulk.sort(newestFirst), insider: insider.sort(newestFirst) };
  known.set(country.code, found);
  return found;
};
