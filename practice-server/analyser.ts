// What the portfolios of a user are worth together, against the market and by kind.
import { type Belongings, type Lot, worth } from './belongings.ts';
import { own } from './lists.ts';
import { sessions } from './market/calendar.ts';
import { factsOf } from './market/facts.ts';
import { fundById } from './market/funds.ts';
import {
  changeP,
  codeOf,
  historyOf,
  type Instrument,
  instrument,
  listed,
  type Period,
  quote,
} from './market/market.ts';
import type { CountryRow } from './market/names.ts';
import { round } from './market/random.ts';
import { type Answer, type Call, ok, personal, type Routes, text } from './route.ts';

interface Holding {
  stock: Instrument;
  lots: Lot[];
  value: number;
}

const isFund = (one: Instrument): boolean => one.kind === 'Mutual Funds';

const holdingsOf = (mine: Belongings): Holding[] => {
  const byStock = new Map<number, Lot[]>();
  for (const lot of mine.portfolios.flatMap((one) => one.lots)) {
    byStock.set(lot.stock, [...(byStock.get(lot.stock) ?? []), lot]);
  }
  return [...byStock].flatMap(([id, lots]) => {
    const stock = instrument(id);
    return stock ? [{ stock, lots, value: worth(lots).val }] : [];
  });
};

const count = (changes: readonly number[]) => ({
  gainers: changes.filter((change) => change > 0).length,
  losers: changes.filter((change) => change < 0).length,
});

const summary = (holdings: readonly Holding[]) => {
  if (!holdings.length) return { summaryData: {} };
  const total = worth(holdings.flatMap((one) => one.lots));
  return {
    summaryData: {
      currentValue: total.val,
      totalInvestment: total.orgValue,
      dayChangeValue: total.oneDayGain,
      dayChangePercent: total.oneDayGainP,
      unrealizedGainValue: total.unrealizedGain,
      unrealizedGainPercent: total.unrealizedGainP,
      ...count(holdings.map((one) => quote(one.stock).changeP)),
    },
  };
};

const benchmarkOf = (country: CountryRow): Instrument | undefined => listed(country, 'Index')[0];

const NAV_DAYS = 1260;
/** Close enough to draw five years by. */
const NAV_STEP = 5;

/** How many sessions ago the user bought his first shares, those included that he has sold since. */
const firstPurchase = (mine: Belongings, country: CountryRow): number => {
  const [first = ''] = mine.portfolios
    .flatMap((one) => [...one.lots, ...one.sales])
    .map((lot) => lot.date)
    .sort();
  const day = sessions(country).findIndex((date) => date <= first);
  return day < 0 ? NAV_DAYS : Math.min(day, NAV_DAYS);
};

/** What today's holdings were worth since `start`, and the index beside them, both from 100. */
const navData = (holdings: readonly Holding[], country: CountryRow, start: number) => {
  const index = benchmarkOf(country);
  const old = holdings.filter((one) => one.stock.age > start);
  if (!index || !old.length || !start) return { navStatus: 1, chart_data: [] };
  const valueAt = (day: number) =>
    old.reduce((sum, { stock, lots }) => {
      const shares = lots.reduce((all, lot) => all + lot.qty, 0);
      return sum + shares * (historyOf(stock).close[day] ?? 0);
    }, 0);
  const indexAt = (day: number) => historyOf(index).close[day] ?? 0;
  const points: unknown[][] = [['Date', '', 'Portfolio', '', 'Benchmark']];
  // The first day and today are always among them.
  for (let day = start; day >= 0; day -= day % NAV_STEP || NAV_STEP) {
    const nav = round((valueAt(day) / valueAt(start)) * 100);
    const level = round((indexAt(day) / indexAt(start)) * 100);
    points.push([
      sessions(country)[day],
      '',
      `NAV: ${nav} (${round(nav - 100, 1)}%)`,
      '',
      `${index.name}: ${level} (${round(level - 100, 1)}%)`,
    ]);
  }
  return { navStatus: 0, chart_data: points };
};

const BARS = 5;

const period = (holdings: readonly Holding[], over: Period, country: CountryRow) => {
  const changes = holdings
    .map(({ stock }) => ({
      NSEcode: codeOf(stock) || stock.name.split(' ').slice(0, 2).join(' '),
      changeP: changeP(stock, over) ?? 0,
    }))
    .sort((a, b) => b.changeP - a.changeP);
  const { gainers, losers } = count(changes.map((one) => one.changeP));
  const index = benchmarkOf(country);
  const shown =
    changes.length > BARS ? [...changes.slice(0, 3), ...changes.slice(3 - BARS)] : changes;
  const best = changes[0];
  return {
    chartData: [
      ...shown,
      ...(index ? [{ NSEcode: 'NIFTY50', changeP: changeP(index, over) ?? 0 }] : []),
    ],
    frequencyDist: { gainers, losers },
    insights: best
      ? [
          {
            color: best.changeP >= 0 ? 'positive' : 'negative',
            lt: `${best.NSEcode} did best, with ${best.changeP}%.`,
          },
          {
            color: gainers >= losers ? 'positive' : 'negative',
            lt: `${gainers} of ${changes.length} holdings have gained.`,
          },
        ]
      : [],
  };
};

const gainersLosers = (holdings: readonly Holding[], country: CountryRow) => ({
  day: period(holdings, 'day', country),
  week: period(holdings, 'week', country),
  month: period(holdings, 'month', country),
});

const average = (values: readonly number[]): number =>
  values.length ? round(values.reduce((sum, value) => sum + value, 0) / values.length) : 0;

/** One figure of each company beside the market's own. */
const measure = (
  stocks: readonly Instrument[],
  market: readonly Instrument[],
  of: (one: Instrument) => number,
) => ({ portfolio: average(stocks.map(of)), nifty50: average(market.map(of)) });

const stockAnalysis = (holdings: readonly Holding[], country: CountryRow) => {
  const stocks = holdings.map((one) => one.stock);
  const market = listed(country).slice(0, 50);
  const by = (of: (one: Instrument) => number) => {
    const { nifty50 } = measure([], market, of);
    const bars = stocks
      .map((one) => ({ NSEcode: codeOf(one), changeP: of(one) }))
      .sort((a, b) => b.changeP - a.changeP);
    const above = bars.filter((one) => one.changeP > nifty50).length;
    return {
      chartData: [...bars.slice(0, BARS), { NSEcode: 'NIFTY50', changeP: nifty50 }],
      frequencyDist: { gainers: above, losers: bars.length - above },
      insights: [{ color: 'neutral', lt: `${above} of ${bars.length} lie above the market.` }],
    };
  };
  const statistic = (title: string, of: (one: Instrument) => number) => ({
    title,
    ...measure(stocks, market, of),
  });
  return {
    maxValueStocks: [...holdings]
      .sort((a, b) => b.value - a.value)
      .slice(0, 6)
      .map(({ stock, value }) => ({ NSEcode: codeOf(stock), currentValue: value })),
    gainersLosers: gainersLosers(holdings, country),
    valuation: by((one) => factsOf(one).pe),
    growth: by((one) => factsOf(one).roe),
    statistics: {
      priceToEarnings: statistic('Price to Earnings', (one) => factsOf(one).pe),
      priceToBook: statistic('Price to Book', (one) => factsOf(one).pb),
      dividendYield: statistic('Dividend Yield (%)', (one) => factsOf(one).dividendYield),
      profitGrowth: statistic('Profit Growth (%)', (one) => factsOf(one).growth),
    },
  };
};

const fundAnalysis = (holdings: readonly Holding[], country: CountryRow) => {
  const ratingSpread: Record<string, { currentValue: number; numMF: number }> = {};
  for (const { stock, value } of holdings) {
    const rating = String(fundById(stock.id)?.rating || 'unrated');
    const spread = ratingSpread[rating] ?? { currentValue: 0, numMF: 0 };
    ratingSpread[rating] = {
      currentValue: round(spread.currentValue + value),
      numMF: spread.numMF + 1,
    };
  }
  return { ratingSpread, gainersLosers: gainersLosers(holdings, country) };
};

const analyser = (mine: Belongings, call: Call): Answer => {
  const all = holdingsOf(mine);
  const stocks = all.filter((one) => !isFund(one.stock));
  const funds = all.filter((one) => isFund(one.stock));
  const kind = text(call, 'portfolioType');
  if (kind === 'stocks') return ok({ stockAnalysis: stockAnalysis(stocks, call.country) });
  if (kind === 'mf') return ok({ mfAnalysis: fundAnalysis(funds, call.country) });
  return ok({
    navData: navData(all, call.country, firstPurchase(mine, call.country)),
    consolidated: summary(all),
    stockAnalysis: summary(stocks),
    mfAnalysis: summary(funds),
  });
};

export const analyserRoutes: Routes = {
  'portfolio/analyser/v2/': own(analyser),
  'portfolio/download-pdf-report/': personal((call) =>
    ok({ url: `${call.origin}/files/portfolio.pdf` }),
  ),
};
