// What money put into a fund would have become, from the fund's past prices.
import { readFigure } from '@/core/format/numbers';

/** A fund's price per unit by date, newest first, in two lists of one length. */
export interface FundNavHistory {
  values?: (number | string)[];
  dates?: string[];
}

export interface NavPoint {
  time: number;
  nav: number;
  /** In the device's own time zone. */
  month: number;
}

/**
 * A date without a time of day is that day wherever the user is. As on a device in India, it reads
 * as half past five in the morning: a range that begins at that day's midnight holds its price.
 */
const readDate = (text: string): Date =>
  new Date(/^\d{4}-\d\d-\d\d$/.test(text) ? `${text}T05:30` : text);

const read = new WeakMap<FundNavHistory, NavPoint[]>();

/** The history oldest first. It is read once: sliders ask for it at every frame. */
export function navPoints(history: FundNavHistory | null | undefined): readonly NavPoint[] {
  if (!history?.values || !history.dates) return [];
  let points = read.get(history);
  if (!points) {
    const { values, dates } = history;
    points = [];
    for (let at = values.length - 1; at >= 0; at -= 1) {
      // Nothing would be read as the first day of 1970.
      const date = readDate(dates[at] ?? '');
      const nav = Number(readFigure(values[at]));
      // No fund has a price of 0: the day has none.
      if (nav !== 0 && !Number.isNaN(date.getTime())) {
        points.push({ time: date.getTime(), nav, month: date.getMonth() });
      }
    }
    read.set(history, points);
  }
  return points;
}

export interface SipCalculation {
  /** Empty when no price lies in the range; the other fields are absent then. */
  invested_value: number | '';
  total_amount_invested?: number;
  /** Percent a year with two decimals; empty when there is no such rate. */
  xirr?: string;
  /** Percent. */
  absReturn?: number;
  /** Percent; null for less than twelve payments and within one calendar year. */
  annualizedReturn?: number | null;
}

type Instant = Date | number;

/**
 * Pays in at the first price of a month, every `frequency` months or, for 0, once. Only prices
 * strictly between start and end count, and the units are worth the newest of them.
 */
export function calculate_sip_data(
  history: FundNavHistory | null | undefined,
  amount: number | string,
  frequency: number | string,
  start: Instant,
  end: Instant,
): SipCalculation {
  const payment = Number(amount);
  const monthsBetween = Number(frequency);
  const [from, to] = [new Date(start), new Date(end)];
  const flows: number[] = [];
  const dates: Instant[] = [];
  let units = 0;
  let closingNav: number | undefined;
  let month: number | undefined;
  let counter = monthsBetween - 1;
  for (const point of navPoints(history)) {
    if (point.time <= from.getTime() || point.time >= to.getTime()) continue;
    closingNav = point.nav;
    if (point.month === month) continue;
    month = point.month;
    counter += 1;
    if (counter !== monthsBetween) continue;
    counter = 0;
    units += payment / point.nav;
    flows.push(-payment);
    dates.push(point.time);
  }
  if (closingNav === undefined) return { invested_value: '' };

  const payments = flows.length;
  const invested = payments * payment;
  const value = units * closingNav;
  const rate = XIRR([...flows, value], [...dates, to]);
  const years = to.getFullYear() - from.getFullYear();
  return {
    invested_value: value,
    total_amount_invested: invested,
    xirr: typeof rate === 'number' && rate ? (rate * 100).toFixed(2) : '',
    absReturn: absReturn(value, invested),
    annualizedReturn: annualizedReturn(value, invested, years, payments),
  };
}

/** The same for the last months of the history, up to its newest price. */
export function calculate_sip_data_with_duration(
  history: FundNavHistory | null | undefined,
  amount: number | string,
  frequency: number | string,
  months: number,
): SipCalculation {
  const points = navPoints(history);
  if (points.length === 0) return { invested_value: '' };
  const end = new Date(points[points.length - 1].time);
  const start = new Date(end);
  start.setMonth(start.getMonth() - (months - 1) * (Number(frequency) === 3 ? 3 : 1));
  const oldest = points[0].time;
  return calculate_sip_data(history, amount, frequency, Math.max(start.getTime(), oldest), end);
}

/** What money put in over the last months is worth today: some every month, or all before them. */
export function calculatePlan(
  history: FundNavHistory,
  amount: number,
  isMonthly: boolean,
  months: number,
  now = new Date(),
): SipCalculation {
  const points = navPoints(history);
  const age = getInvestmentPeriod(history, now);
  if (!isMonthly) {
    const start = age < months ? now : beforePurchase(points, months, now);
    return calculate_sip_data(history, amount, 0, start, now);
  }
  // The present month is the last one to pay in, once it has a price.
  const newest = points.at(-1)?.time ?? 0;
  const isMonthBegun = newest >= new Date(now.getFullYear(), now.getMonth()).getTime();
  const day = monthsBefore(now, isMonthBegun ? months - 1 : months).getTime();
  // From the last price of its month on, a plan would lose its first payment.
  const last = lastOfMonth(points, new Date(day));
  const start = last && last.time <= day ? last.time - 1 : day;
  const result = calculate_sip_data(history, amount, 1, start, now);
  // A few months tell no yearly rate.
  return Math.min(age, months) < LEAST_PAYMENTS ? { ...result, xirr: '' } : result;
}

function lastOfMonth(points: readonly NavPoint[], day: Date): NavPoint | undefined {
  const [begin, end] = [0, 1].map((more) =>
    new Date(day.getFullYear(), day.getMonth() + more).getTime(),
  );
  return points.findLast(({ time }) => time >= begin && time < end);
}

/**
 * The months end with the newest price, as for all returns of a fund; a day without a price has
 * that of the day before. A fund that has ended since then has no value today.
 */
function beforePurchase(points: readonly NavPoint[], months: number, now: Date): Instant {
  const newest = points[points.length - 1].time;
  if (newest < monthsBefore(now, months).getTime()) return now;
  const dayAfter = monthsBefore(new Date(newest), months);
  dayAfter.setDate(dayAfter.getDate() + 1);
  return (points.findLast(({ time }) => time < dayAfter.getTime()) ?? points[0]).time - 1;
}

/** Whole months from the oldest price on. */
export function getInvestmentPeriod(history: FundNavHistory, now = new Date()): number {
  const [oldest] = navPoints(history);
  if (!oldest) return 0;
  const first = new Date(oldest.time);
  const months = (now.getFullYear() - first.getFullYear()) * 12 + now.getMonth() - first.getMonth();
  const begun = new Date(first);
  begun.setMonth(first.getMonth() + months);
  return begun > now ? months - 1 : months;
}

/** The same day some months ago, or the last day of a month that lacks it. */
export function monthsBefore(now: Date, months: number): Date {
  const lastDay = new Date(now.getFullYear(), now.getMonth() - months + 1, 0).getDate();
  const day = Math.min(now.getDate(), lastDay);
  return new Date(now.getFullYear(), now.getMonth() - months, day);
}

const DAY = 86_400_000;
const MINUTE = 60_000;

/** Whole days as a wall clock counts them, so that a change to summer time takes none away. */
function daysBetween(first: Date, second: Date): number {
  const shift = (second.getTimezoneOffset() - first.getTimezoneOffset()) * MINUTE;
  return Math.trunc((second.getTime() - first.getTime() - shift) / DAY);
}

const FIRST_GUESS = 0.1;
const CLOSE_ENOUGH = 1e-10;
const STEPS = 50;

/** The yearly rate at which all payments are worth nothing together, as a fraction. */
export function XIRR(
  flows: readonly number[],
  dates: readonly Instant[],
  _guess?: number,
): number | '#NUM!' | '##NUM!' {
  if (!flows.some((flow) => flow > 0) || !flows.some((flow) => flow < 0)) return '#NUM!';
  const first = new Date(dates[0]);
  const years = dates.map((date) => daysBetween(first, new Date(date)) / 365);
  let rate = FIRST_GUESS;
  for (let step = 0; step < STEPS; step += 1) {
    let worth = flows[0];
    let slope = 0;
    for (let at = 1; at < flows.length; at += 1) {
      const discounted = flows[at] / (1 + rate) ** years[at];
      worth += discounted;
      slope -= (years[at] * discounted) / (1 + rate);
    }
    const next = rate - worth / slope;
    const isFound = Math.abs(next - rate) <= CLOSE_ENOUGH || Math.abs(worth) <= CLOSE_ENOUGH;
    if (isFound && next > -1 && Number.isFinite(next)) return next;
    if (isFound || Number.isNaN(next)) break;
    rate = next;
  }
  return findLoss(flows, years) ?? '##NUM!';
}

/** Steps along the slope run away from the rate of a heavy loss; halving comes to it surely. */
function findLoss(flows: readonly number[], years: readonly number[]): number | undefined {
  const last = Math.max(...years);
  // What all is worth on the last day: unlike today's worth it stays finite down to -100 %.
  const worthAt = (rate: number) =>
    flows.reduce((worth, flow, at) => worth + flow * (1 + rate) ** (last - years[at]), 0);
  let [low, high] = [-1, 0];
  const isGain = worthAt(high) > 0;
  if (worthAt(low) > 0 === isGain) return undefined;
  while (high - low > CLOSE_ENOUGH) {
    const middle = (low + high) / 2;
    if (worthAt(middle) > 0 === isGain) high = middle;
    else low = middle;
  }
  return (low + high) / 2;
}

export const absReturn = (value: number, invested: number): number =>
  ((value - invested) / invested) * 100;

const LEAST_PAYMENTS = 12;

export function annualizedReturn(
  value: number,
  invested: number,
  years: number | null | undefined,
  count: number,
): number | null {
  if (!years || count < LEAST_PAYMENTS) return null;
  return ((1 + (value - invested) / invested) ** (1 / years) - 1) * 100;
}
