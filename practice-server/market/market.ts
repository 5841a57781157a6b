// The invented market. Whatever the server says about a company, an index, a fund or an investor
// comes from here, so that a price is the same on every screen.
import { daysBefore, latestSession, SESSIONS, sessions } from './calendar.ts';
import {
  COUNTRIES,
  type CountryRow,
  ETFS,
  INDICES,
  type IndexRow,
  LISTED,
  SECTORS,
  UNQUOTED,
} from './names.ts';
import { bell, between, randomFrom, round } from './random.ts';

export type Kind = 'Equity' | 'ETF' | 'Index' | 'Unlisted' | 'Private' | 'Mutual Funds';

export interface Instrument {
  id: number;
  kind: Kind;
  name: string;
  nse: string;
  bse: string;
  isin: string;
  country: CountryRow;
  sector: string;
  industry: string;
  price: number;
  shares: number;
  /** Trading days since its first one, ten years at most. */
  age: number;
  index?: IndexRow;
  follows?: string;
  /** The price of each day, newest first, of what no exchange trades. */
  past?: () => Float64Array;
}

/** Daily figures, newest first; the sessions of the instrument's country give the dates. */
export interface History {
  open: Float64Array;
  high: Float64Array;
  low: Float64Array;
  close: Float64Array;
  volume: Float64Array;
}

export const PAGE_TYPES: Readonly<Record<Kind | 'MF', number>> = {
  Equity: 2,
  ETF: 10,
  MF: 12,
  Private: 20,
  Index: 24,
  Unlisted: 32,
  'Mutual Funds': 12,
};

export const countryByCode = (code: string): CountryRow | undefined =>
  COUNTRIES.find((country) => country.code === code.toUpperCase());

export const HOME = COUNTRIES[0] as CountryRow;

const sectorOf = (industry: string): string =>
  Object.keys(SECTORS).find((sector) => SECTORS[sector]?.includes(industry)) ?? 'Others';

const instruments: Instrument[] = [];

const add = (
  row: Omit<Instrument, 'id' | 'bse' | 'isin' | 'age' | 'sector'> & { age?: number },
) => {
  const id = 1001 + instruments.length * 7;
  const indian = row.country === HOME;
  instruments.push({
    ...row,
    id,
    bse: indian && row.kind !== 'Index' && row.age !== 0 ? String(590000 + id) : '',
    isin:
      row.kind === 'Index'
        ? ''
        : `${row.country.short}P${String(id * 31).padStart(6, '0')}01${id % 10}`,
    sector: row.industry && sectorOf(row.industry),
    age: row.age ?? SESSIONS,
  });
};

for (const country of COUNTRIES) {
  const rows = (LISTED[country.code] ?? '').trim().split('\n');
  rows.forEach((row, place) => {
    const [name = '', nse = '', industry = '', price = '', size = ''] = row.split('|');
    const random = randomFrom(`age ${name}`);
    add({
      kind: 'Equity',
      name,
      nse,
      country,
      industry,
      price: Number(price),
      shares: Math.round((Number(size) * country.sizeUnit) / Number(price)),
      // Some of the smaller companies came to the exchange in the last years.
      age: place > 20 && random() < 0.25 ? Math.round(between(random, 180, 1600)) : SESSIONS,
    });
  });
}
for (const index of INDICES) {
  add({
    kind: 'Index',
    name: index.name,
    nse: index.code,
    country: countryByCode(index.country) ?? HOME,
    industry: '',
    price: index.level,
    shares: 0,
    index,
  });
}
for (const [name, nse, price, follows] of ETFS) {
  add({
    kind: 'ETF',
    name,
    nse,
    country: HOME,
    industry: '',
    price,
    shares: 4e7,
    follows,
    age: 1500,
  });
}
for (const [name, nse, kind, industry, price] of UNQUOTED) {
  add({ kind, name, nse, country: HOME, industry, price, shares: 3e7, age: 0 });
}

const byId = new Map(instruments.map((instrument) => [instrument.id, instrument]));

export const everything: readonly Instrument[] = instruments;

/** For what can be held and watched like a share, but belongs to no list of shares. */
export const addInstrument = (one: Instrument): void => {
  byId.set(one.id, one);
};

export const instrument = (id: unknown): Instrument | undefined => byId.get(Number(id));

export const byCode = (code: string): Instrument | undefined =>
  instruments.find((one) => (one.nse || one.bse) === code || one.bse === code);

export const listed = (country: CountryRow, kind: Kind = 'Equity'): Instrument[] =>
  instruments.filter((one) => one.country === country && one.kind === kind);

export const codeOf = (one: Instrument): string => one.nse || one.bse;

export const size = (one: Instrument): number => one.price * one.shares;

/** The companies of an index, largest first. Late arrivals are left out: an index needs their past. */
export const members = (index: IndexRow): Instrument[] => {
  const country = countryByCode(index.country) ?? HOME;
  const old = listed(country)
    .filter((one) => one.age === SESSIONS && (!index.sector || one.sector === index.sector))
    .sort((a, b) => size(b) - size(a));
  return old.slice(0, index.largest ?? old.length);
};

/** How the country's whole market moved on each day, newest first. */
const mood = new Map<string, Float64Array>();
const moodOf = (country: CountryRow): Float64Array => {
  let moves = mood.get(country.code);
  if (!moves) {
    const random = randomFrom(`mood 20 of ${country.name}`);
    moves = new Float64Array(SESSIONS).map(() => 0.0004 + 0.0075 * bell(random));
    mood.set(country.code, moves);
  }
  return moves;
};

const emptyHistory = (length: number): History => ({
  open: new Float64Array(length),
  high: new Float64Array(length),
  low: new Float64Array(length),
  close: new Float64Array(length),
  volume: new Float64Array(length),
});

/** Walks back in time from today's price, so that today's price is the one in the table. */
const companyHistory = (one: Instrument): History => {
  const random = randomFrom(`prices of ${one.name}`);
  const moves = moodOf(one.country);
  const history = emptyHistory(one.age);
  const nerve = between(random, 0.7, 1.35);
  const restless = between(random, 0.007, 0.016);
  const growth = between(random, -0.00025, 0.0006);
  const turnover = between(random, 0.0008, 0.004) * one.shares;
  let close = one.price;
  for (let i = 0; i < one.age; i++) {
    const move = Math.max(
      -0.12,
      Math.min(0.12, growth + nerve * (moves[i] as number) + restless * bell(random)),
    );
    const before = round(close / (1 + move)) || 0.05;
    const open = round(before * (1 + 0.003 * bell(random))) || 0.05;
    const reach = restless * 0.6;
    history.close[i] = close;
    history.open[i] = open;
    history.high[i] = round(Math.max(open, close) * (1 + reach * random()));
    history.low[i] = Math.min(open, close, round(Math.min(open, close) * (1 - reach * random())));
    history.volume[i] = Math.round(turnover * (0.55 + random() * 0.7 + Math.abs(move) * 22));
    close = before;
  }
  return history;
};

/** An index moves as its companies do, each with its size. */
const indexHistory = (one: Instrument, index: IndexRow): History => {
  const history = emptyHistory(SESSIONS);
  const parts = members(index).map((part) => ({ past: historyOf(part), shares: part.shares }));
  const total = (field: keyof History, day: number): number =>
    parts.reduce((sum, part) => sum + part.shares * (part.past[field][day] as number), 0);
  const scale = one.price / total('close', 0);
  for (let day = 0; day < SESSIONS; day++) {
    const open = total('open', day) * scale;
    const close = total('close', day) * scale;
    // The companies do not reach their highs together, so only part of each counts.
    const high = Math.max(open, close) + (total('high', day) * scale - Math.max(open, close)) * 0.4;
    const low = Math.min(open, close) - (Math.min(open, close) - total('low', day) * scale) * 0.4;
    history.open[day] = round(open);
    history.close[day] = round(close);
    history.high[day] = Math.max(round(high), round(open), round(close));
    history.low[day] = Math.min(round(low), round(open), round(close));
    history.volume[day] = parts.reduce((sum, part) => sum + (part.past.volume[day] as number), 0);
  }
  return history;
};

const trackerHistory = (one: Instrument, model: Instrument): History => {
  const past = historyOf(model);
  const scale = one.price / (past.close[0] as number);
  const random = randomFrom(`volume of ${one.name}`);
  const scaled = (values: Float64Array) =>
    values.slice(0, one.age).map((value) => round(value * scale));
  return {
    open: scaled(past.open),
    high: scaled(past.high),
    low: scaled(past.low),
    close: scaled(past.close),
    volume: new Float64Array(one.age).map(() => Math.round(between(random, 2e5, 9e5))),
  };
};

/** One price a day. */
const steadyHistory = (close: Float64Array): History => ({
  open: close,
  high: close,
  low: close,
  close,
  volume: new Float64Array(close.length),
});

const histories = new Map<number, History>();

export const historyOf = (one: Instrument): History => {
  let history = histories.get(one.id);
  if (!history) {
    const model = one.follows ? byCode(one.follows) : undefined;
    if (one.index) history = indexHistory(one, one.index);
    else if (model) history = trackerHistory(one, model);
    else if (one.past) history = steadyHistory(one.past());
    else history = companyHistory(one);
    histories.set(one.id, history);
  }
  return history;
};

export interface Span {
  change: number;
  changeP: number;
  low: number;
  high: number;
}

export const PERIODS = {
  day: 1,
  week: 7,
  month: 30,
  quarter: 91,
  halfYear: 182,
  year: 365,
  twoYear: 730,
  threeYear: 1095,
  fiveYear: 1826,
  tenYear: 3640,
} as const;
export type Period = keyof typeof PERIODS;

/** How many trading days of the history lie inside a period; 0 when the history is too short. */
const reach = (one: Instrument, period: Period): number => {
  if (period === 'day') return one.age > 1 ? 1 : 0;
  const days = sessions(one.country);
  const start = daysBefore(latestSession(one.country), PERIODS[period]);
  let count = Math.floor(PERIODS[period] * 0.69);
  while (count < one.age && (days[count] as string) > start) count++;
  return count < one.age ? count : 0;
};

/** Change, low and high over a period; null when the instrument is younger than that. */
export const span = (one: Instrument, period: Period): Span | null => {
  const count = reach(one, period);
  if (!count) return null;
  const { close, high, low } = historyOf(one);
  const before = close[count] as number;
  return {
    change: round(one.price - before),
    changeP: round(((one.price - before) / before) * 100),
    low: Math.min(...low.subarray(0, count)),
    high: Math.max(...high.subarray(0, count)),
  };
};

export const changeP = (one: Instrument, period: Period): number | null =>
  span(one, period)?.changeP ?? null;

export interface Quote {
  price: number;
  change: number;
  changeP: number;
  open: number;
  low: number;
  high: number;
  volume: number;
}

export const quote = (one: Instrument): Quote => {
  const { open, high, low, volume } = historyOf(one);
  const day = span(one, 'day');
  return {
    price: one.price,
    change: day?.change ?? 0,
    changeP: day?.changeP ?? 0,
    open: open[0] ?? one.price,
    low: low[0] ?? one.price,
    high: high[0] ?? one.price,
    volume: volume[0] ?? 0,
  };
};

export interface Tick {
  day: string;
  time: string;
  price: number;
  volume: number;
}

const minutes = (time: string): number => Number(time.slice(0, 2)) * 60 + Number(time.slice(3));
const clock = (minute: number): string =>
  `${String(Math.floor(minute / 60)).padStart(2, '0')}:${String(minute % 60).padStart(2, '0')}`;

/**
 * Prices within the last week, newest first: from each day's open to its close, inside its range. The
 * sixth day gives the price that the week began with.
 */
export const ticks = (one: Instrument, days = 6): Tick[] => {
  const { open, high, low, close, volume } = historyOf(one);
  const dates = sessions(one.country);
  const from = minutes(one.country.opens);
  const to = minutes(one.country.closes);
  const result: Tick[] = [];
  for (let day = 0; day < Math.min(days, one.age); day++) {
    const random = randomFrom(`ticks of ${one.name} ${day}`);
    const step = day === 0 ? 5 : 15;
    const count = Math.floor((to - from) / step);
    const [first, last] = [open[day] as number, close[day] as number];
    const [bottom, top] = [low[day] as number, high[day] as number];
    let drift = 0;
    const path: number[] = [];
    for (let i = 0; i <= count; i++) {
      const done = i / count;
      // The detour fades towards the close, which is known.
      const price = first + (last - first) * done + drift * (1 - done);
      path.push(round(Math.max(bottom, Math.min(top, price))));
      // It always turns back, or the price would lie at the day's low or high for hours.
      drift = drift * 0.85 + ((top - bottom) / 8) * bell(random);
    }
    path[0] = first;
    path[count] = last;
    for (let i = count; i >= 0; i--) {
      result.push({
        day: dates[day] as string,
        time: clock(i === count ? to : from + i * step),
        price: path[i] as number,
        volume: Math.round(((volume[day] as number) * (i + 1)) / (count + 1)),
      });
    }
  }
  return result;
};

const WEEK = 7;
const MONTH = 31;

/** Candles in place of days, each made of `size` figures; what is left over at the far end is dropped. */
const merged = ({ open, high, low, close, volume }: History, size: number): History => {
  const count = Math.floor(close.length / size);
  const pick = (of: (from: number) => number) =>
    Float64Array.from({ length: count }, (_, i) => of(i * size));
  return {
    open: pick((from) => open[from + size - 1] as number),
    high: pick((from) => Math.max(...high.subarray(from, from + size))),
    low: pick((from) => Math.min(...low.subarray(from, from + size))),
    close: pick((from) => close[from] as number),
    volume: pick((from) => volume.subarray(from, from + size).reduce((sum, one) => sum + one, 0)),
  };
};

/** The instrument as its candles of a week, a month or some minutes show it, if it has enough of them. */
export const inCandles = (one: Instrument, frequency: number): Instrument => {
  const candles = { ...one, id: one.id + frequency / 1000 };
  if (!histories.has(candles.id)) {
    if (frequency === WEEK || frequency === MONTH) {
      histories.set(candles.id, merged(historyOf(one), frequency === WEEK ? 5 : 21));
    } else {
      // Only the last day is known by five minutes.
      const part = ticks(one, 100).filter(
        ({ time }) => frequency < 15 || Number(time.slice(3)) % 15 === 0,
      );
      const price = Float64Array.from(part, (tick) => tick.price);
      const history = { open: price, high: price, low: price, close: price, volume: price };
      histories.set(candles.id, merged(history, Math.ceil(frequency / 15)));
    }
  }
  const age = historyOf(candles).close.length;
  return age > 14 ? { ...candles, age } : one;
};

export interface Group {
  id: number;
  name: string;
  kind: 'sector' | 'industry';
}

/** Sectors and, within them, industries; each has an id that links and lists name it by. */
export const groups: readonly Group[] = Object.entries(SECTORS).flatMap(
  ([sector, industries], i) => [
    { id: 300 + i, name: sector, kind: 'sector' as const },
    ...industries.map((name, j) => ({ id: 400 + i * 10 + j, name, kind: 'industry' as const })),
  ],
);

export const groupNamed = (name: string): Group | undefined =>
  groups.find((group) => group.name === name);
