// What a fund holds.
import { withFund } from './funds.ts';
import { bondsOf, cashOf } from './market/bonds.ts';
import { sizeOfFund } from './market/fundFacts.ts';
import { HOME, listed, quote, size } from './market/market.ts';
import { randomFrom, round } from './market/random.ts';
import { columns, type Routes } from './route.ts';
import { flagsById, IDENTITY, identity, table } from './rows.ts';

/**
 * Adds up entries of the same name and puts the largest first: IT 10, Banks 12, IT 5 gives IT 15,
 * Banks 12. Rounding comes after the sum, so that its errors do not add up.
 */
const shares = (entries: readonly (readonly [name: string, percent: number])[]) => {
  const sums = new Map<string, number>();
  for (const [name, percent] of entries) sums.set(name, (sums.get(name) ?? 0) + percent);
  return [...sums]
    .map(([name, value]) => ({ name, value: round(value) }))
    .sort((a, b) => b.value - a.value);
};

const bySize = listed(HOME).sort((a, b) => size(b) - size(a));

/**
 * Place counts from 0: 0 to 19 is large, 20 to 39 mid, the rest small.
 */
const sizeClass = (place: number): string => {
  if (place < 20) return 'Large Cap';
  return place < 40 ? 'Mid Cap' : 'Small Cap';
};

/**
 * The part before the first bar is the key under which the rows built in holdings carry the value,
 * so the two must be changed together.
 */
const EQUITY_COLUMNS = columns(
  'percent|% of Fund|number|%',
  'value|Value (Cr)|number',
  'currentPrice|Current Price|number',
  'changeText|1M Change in Shares',
  'day_changeP|Day Change %|number|%',
  'sector|Sector',
);
/** Shown beside the name. */
const CHANGE = columns('monthChangeInSharesP|1M change in shares|hidden');

const DEBT_COLUMNS = columns(
  'percent|% of Fund|number|%',
  'value|Value (Cr)|number',
  'rating|Credit Rating',
  'kind|Kind',
);
const DEBT_IDENTITY = columns('full_name|Name|hidden');

const holdings = withFund((fund, { origin }) => {
  const total = sizeOfFund(fund);
  // A share of the fund's size: 5 percent of 2000 is 100.
  const amountOf = (percent: number) => round((percent / 100) * total, 1);
  const bonds = bondsOf(fund);
  const cash = cashOf(fund);
  const inShares = fund.holdings.reduce((sum, { percent }) => sum + percent, 0);
  const inBonds = bonds.reduce((sum, { percent }) => sum + percent, 0);
  // The seed is the place and the fund's name up to " - ", so funds that differ only after it
  // share their changes. The first draw picks the kind: under 0.08 New, under 0.45 no change, else
  // a second draw spreads from -12 to 18, where 0.5 gives 3.
  const changeOf = (place: number): number | string => {
    const random = randomFrom(`trade ${place} of ${fund.name.split(' - ')[0]}`);
    const kind = random();
    if (kind < 0.08) return 'New';
    return kind < 0.45 ? 0 : round(-12 + random() * 30);
  };
  const stocks = fund.holdings.map(({ stock }) => stock);
  const equity = table(
    [...IDENTITY, ...CHANGE, ...EQUITY_COLUMNS],
    fund.holdings.map(({ stock, percent }, place) => {
      // A number or the word New; only a number gets a percent sign in changeText.
      const change = changeOf(place);
      return {
        ...identity(stock),
        monthChangeInSharesP: change,
        percent,
        value: amountOf(percent),
        currentPrice: stock.price,
        changeText: typeof change === 'number' ? `${change}%` : change,
        day_changeP: quote(stock).changeP,
        sector: stock.sector,
      };
    }),
  );
  // The name is copied into full_name, the key of the identity column. The two fields after the
  // spread replace whatever table gives under the same names.
  const debt = (rows: { name: string; percent: number; rating?: string; kind?: string }[]) => ({
    ...table(
      [...DEBT_IDENTITY, ...DEBT_COLUMNS],
      rows.map((row) => ({ ...row, full_name: row.name, value: amountOf(row.percent) })),
    ),
    stockHeaders: DEBT_IDENTITY,
    stocksMetaData: {},
  });
  // Spreading false adds nothing, so a fund without stocks or bonds lacks the matching key instead
  // of having an empty list. holdingByAssets leaves out parts of 0.
  return {
    holdingBySector: shares([
      ...fund.holdings.map(({ stock, percent }) => [stock.sector, percent] as const),
      ...bonds.map(({ kind, percent }) => [kind, percent] as const),
      ['Cash', cash],
    ]),
    ...(stocks.length > 0 && {
      holdingByMarketCap: shares(
        fund.holdings.map(
          ({ stock, percent }) => [sizeClass(bySize.indexOf(stock)), percent] as const,
        ),
      ),
    }),
    holdingByAssets: shares([
      ['Equity', inShares],
      ['Debt', inBonds],
      ['Cash', cash],
    ]).filter(({ value }) => value > 0),
    ...(bonds.length > 0 && {
      holdingByCreditQuality: shares(
        bonds.map(({ rating, percent }) => [rating, percent] as const),
      ),
    }),
    equityHoldings: {
      ...equity,
      stockHeaders: [...IDENTITY, ...CHANGE],
      stocksMetaData: flagsById(stocks, origin),
    },
    debtHoldings: debt(bonds),
    otherHoldings: debt([{ name: 'Cash and deposits overnight', percent: cash, kind: 'Cash' }]),
  };
});

export const fundHoldingRoutes: Routes = { 'mutual-fund/holdings/': holdings };
