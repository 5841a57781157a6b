import { latestSession, SESSIONS, sessions } from './market/calendar.ts';
import { funds } from './market/funds.ts';
import { HOME, historyOf, instrument, listed, quote, size } from './market/market.ts';
import type { CountryRow } from './market/names.ts';
import { round } from './market/random.ts';
import { limitScreen, type Screen } from './market/screens.ts';

export interface Watchlist {
  id: number;
  name: string;
  description: string;
  stocks: number[];
  /** The day on which the user put a stock in. None of those that were there from the start. */
  added: Map<number, string>;
}

export interface Lot {
  id: number;
  stock: number;
  date: string;
  qty: number;
  price: number;
  notes: string;
}

export interface Sale extends Lot {
  soldOn: string;
  soldAt: number;
}

export interface Portfolio {
  id: number;
  name: string;
  description: string;
  autoAdjust: boolean;
  lots: Lot[];
  sales: Sale[];
}

export interface StockAlert {
  stock: number;
  type: string;
  period: string;
  threshold: string;
}

export interface Target {
  rises?: number;
  falls?: number;
}

export interface ScreenerAlert {
  frequency: string;
  criteria: string;
  /** The universe that it watches. */
  group: [id: string, name: string];
}

export interface Belongings {
  watchlists: Watchlist[];
  portfolios: Portfolio[];
  alerts: StockAlert[];
  targets: Map<number, Target>;
  notes: Map<number, string>;
  metrics: string[];
  /** The keys of the alert e-mails that are on. */
  emailAlerts: Set<string>;
  /** From the screener that an alert watches to the hours between two looks at it. */
  alphaAlerts: Map<number, number>;
  /** The lists of stocks that those alerts are about. */
  alphaGroups: { ctype: string; groupname: string }[];
  settings: Map<string, boolean>;
  /** Those that the user has made. */
  screeners: Screen[];
  bookmarks: Set<number>;
  /** By the screener's id. */
  screenerAlerts: Map<number, ScreenerAlert>;
}

let lastId = 5000;
export const nextId = (): number => ++lastId;

export const newWatchlist = (name: string, description = '', stocks: number[] = []): Watchlist => ({
  id: nextId(),
  name,
  description,
  stocks,
  added: new Map(),
});

export const newPortfolio = (name: string, description = '', autoAdjust = true): Portfolio => ({
  id: nextId(),
  name,
  description,
  autoAdjust,
  lots: [],
  sales: [],
});

/** A purchase some trading days ago, at that day's closing price. */
const bought = (country: CountryRow, stock: number, daysAgo: number, qty: number): Lot => {
  const one = instrument(stock);
  const day = one ? Math.min(daysAgo, one.age - 1) : daysAgo;
  return {
    id: nextId(),
    stock,
    date: sessions(country)[day] ?? latestSession(country),
    qty,
    price: one ? (historyOf(one).close[day] ?? one.price) : 0,
    notes: '',
  };
};

/** Shares that were bought and sold again, some trading days ago. */
const traded = (
  country: CountryRow,
  stock: number,
  boughtAgo: number,
  soldAgo: number,
  qty: number,
): Sale => {
  const lot = bought(country, stock, boughtAgo, qty);
  const one = instrument(stock);
  return {
    ...lot,
    soldOn: sessions(country)[soldAgo] ?? lot.date,
    soldAt: (one && historyOf(one).close[soldAgo]) ?? lot.price,
  };
};

/** Two funds that are old enough to have been bought long ago. */
const heldFunds = (country: CountryRow): number[] =>
  country === HOME
    ? funds
        .filter(
          ({ plan, category, age }) => plan === 'Direct' && category === 'Equity' && age > 900,
        )
        .slice(0, 2)
        .map((fund) => fund.id)
    : [];

const SALES = 34;

/** Years of buying and selling, one sale every few weeks. */
const pastSales = (country: CountryRow, stocks: number[]): Sale[] =>
  Array.from({ length: SALES }, (_, i) => {
    const soldAgo = 12 + i * 37;
    const stock = stocks[(i * 5) % stocks.length] as number;
    return traded(country, stock, soldAgo + 60 + ((i * 83) % 420), soldAgo, 10 + ((i * 7) % 60));
  });

const ALERTS: readonly Omit<StockAlert, 'stock'>[] = [
  { type: 'price', period: 'Month', threshold: '15' },
  { type: 'research_report', period: '', threshold: '' },
  { type: 'sma', period: '50', threshold: '' },
  { type: 'volume', period: 'Month', threshold: '4x' },
  { type: 'price', period: 'Week', threshold: '10' },
];

export const belongingsOf = (country: CountryRow, filled: boolean): Belongings => {
  const own: Belongings = {
    watchlists: [],
    portfolios: [],
    alerts: [],
    targets: new Map(),
    notes: new Map(),
    metrics: [],
    emailAlerts: new Set(),
    alphaAlerts: new Map(),
    alphaGroups: [],
    settings: new Map(),
    screeners: [],
    bookmarks: new Set(),
    screenerAlerts: new Map(),
  };
  if (!filled) return own;
  const stocks = listed(country)
    .sort((a, b) => size(b) - size(a))
    .map((one) => one.id);
  const at = (place: number): number => stocks[place % stocks.length] as number;

  own.watchlists = [
    newWatchlist('Core holdings', 'Large companies I follow', [at(0), at(1), at(2), at(6), at(10)]),
    newWatchlist('To study', '', [at(4), at(12), at(20), at(27)]),
  ];
  const longTerm = newPortfolio('Long term', 'Bought to keep');
  longTerm.lots = [
    bought(country, at(0), 640, 40),
    bought(country, at(0), 210, 20),
    bought(country, at(1), 505, 15),
    bought(country, at(2), 388, 60),
    bought(country, at(7), 300, 25),
    bought(country, at(10), 120, 30),
  ];
  const old = listed(country)
    .filter((one) => one.age === SESSIONS)
    .map((one) => one.id);
  const sales = pastSales(country, old);
  longTerm.sales = sales.filter((_, i) => i % 3 !== 0);
  for (const fund of heldFunds(country)) {
    longTerm.lots.push(bought(country, fund, 420, 150));
    longTerm.sales.push(traded(country, fund, 800, 260, 90));
  }
  const ideas = newPortfolio('Ideas', 'Small positions', false);
  ideas.lots = [bought(country, at(13), 66, 80), bought(country, at(21), 31, 45)];
  ideas.sales = sales.filter((_, i) => i % 3 === 0);
  own.portfolios = [longTerm, ideas];
  if (country === HOME) {
    const savings = newPortfolio('Funds', 'A little every month');
    savings.lots = funds
      .filter((one) => one.age > 900 && one.plan === 'Direct')
      .slice(0, 4)
      .map((one, place) => bought(country, one.id, 200 + 150 * place, 400 + 100 * place));
    own.portfolios.push(savings);
  }

  own.alerts = [
    { stock: at(0), type: 'price', period: 'Day', threshold: '5' },
    { stock: at(0), type: 'sma', period: '50', threshold: '' },
    { stock: at(1), type: 'volume', period: 'Week', threshold: '3x' },
    { stock: at(2), type: 'research_report', period: '', threshold: '' },
    // Enough to fill more than one page.
    ...stocks.slice(3, 30).map((stock, place) => ({ stock, ...ALERTS[place % ALERTS.length]! })),
  ];
  own.emailAlerts = new Set(['ss_daily_alert', 'rr_hourly_alert', 'ca_daily_alert']);
  own.alphaAlerts = new Map([1, 4, 101, 103, 122].map((screen) => [screen, 24]));
  own.alphaGroups = [{ ctype: 'all', groupname: 'all' }];
  own.targets.set(at(0), { rises: round((instrument(at(0))?.price ?? 0) * 1.1) });
  own.screeners = [
    limitScreen(nextId(), 'Cheap for what they earn', 'Where to look first', 'own', 'pe', [
      '<',
      20,
    ]),
    limitScreen(nextId(), 'Hardly any debt', '', 'own', 'debt_to_equity', ['<', 0.4]),
  ];
  own.bookmarks = new Set([90_004, 90_101, 90_142]);
  own.screenerAlerts.set(4, {
    frequency: 'daily',
    criteria: 'Entry',
    group: ['all', 'All Stocks'],
  });
  own.screenerAlerts.set(3, {
    frequency: 'weekly',
    criteria: 'Entry & Exit',
    group: ['all', 'All Stocks'],
  });
  own.notes.set(at(0), 'Margins depend on the refining spread. Look again after the next results.');
  return own;
};

export interface Worth {
  orgValue: number;
  val: number;
  oneDayGain: number;
  oneDayGainP: number;
  unrealizedGain: number;
  unrealizedGainP: number;
}

const share = (part: number, whole: number): number => (whole ? round((part / whole) * 100) : 0);

/** What purchases are worth at today's prices. */
export const worth = (lots: readonly Lot[]): Worth => {
  let invested = 0;
  let value = 0;
  let gain = 0;
  for (const lot of lots) {
    const one = instrument(lot.stock);
    if (!one) continue;
    const now = quote(one);
    invested += lot.qty * lot.price;
    value += lot.qty * now.price;
    gain += lot.qty * now.change;
  }
  return {
    orgValue: round(invested),
    val: round(value),
    oneDayGain: round(gain),
    oneDayGainP: share(gain, value - gain),
    unrealizedGain: round(value - invested),
    unrealizedGainP: share(value - invested, invested),
  };
};
