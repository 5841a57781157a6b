// What companies have announced for the days around today: dividends, results and the like.
import { daysBefore } from './calendar.ts';
import { dividendOf } from './facts.ts';
import { type Instrument, listed } from './market.ts';
import type { CountryRow } from './names.ts';
import { between, pick, randomFrom } from './random.ts';

export type EventKind = 'Bonus' | 'Split' | 'Dividend' | 'Rights' | 'BoardMeet' | 'Results';

export interface CompanyEvent {
  stock: Instrument;
  kind: EventKind;
  /** Year-month-day. */
  day: string;
  purpose: string;
  remarks: string;
  /** Of a dividend, per share. */
  amount: number;
  /** Of a bonus, a split or a rights issue. */
  ratio: string;
}

const DAY_LABELS: Record<EventKind, string> = {
  Bonus: 'Ex Date',
  Split: 'Ex Date',
  Dividend: 'Ex Date',
  Rights: 'Ex Date',
  BoardMeet: 'Meeting Date',
  Results: 'Announcement Date',
};

export const dayLabel = (kind: EventKind): string => DAY_LABELS[kind];

const KINDS: readonly EventKind[] = [
  'Results',
  'Results',
  'BoardMeet',
  'BoardMeet',
  'Dividend',
  'Dividend',
  'Dividend',
  'Split',
  'Bonus',
  'Rights',
];

const FIRST_DAY = -2;
const LAST_DAY = 75;

/** Nobody meets or pays at a weekend. */
const workday = (day: string): string => {
  const weekday = new Date(`${day}T00:00:00Z`).getUTCDay();
  return weekday === 0 || weekday === 6 ? daysBefore(day, weekday === 0 ? -1 : -2) : day;
};

export const eventsOf = (stock: Instrument): CompanyEvent[] => {
  if (stock.kind !== 'Equity') return [];
  const random = randomFrom(`plans of ${stock.name}`);
  const today = new Date().toISOString().slice(0, 10);
  const amount = dividendOf(stock, stock.price / 2);
  const plans = Array.from({ length: random() < 0.45 ? 2 : 1 }, () => {
    const kind = pick(random, KINDS);
    // The nearer, the more is known.
    const ahead = Math.round(FIRST_DAY + (LAST_DAY - FIRST_DAY) * between(random, 0, 1) ** 2);
    const ratio = { Bonus: '1:1', Split: '10:2', Rights: '1:15' }[kind as string] ?? '';
    const texts: Record<EventKind, [purpose: string, remarks: string]> = {
      Bonus: [`Bonus issue ${ratio}`, ''],
      Split: ['Split', `From ${stock.country.symbol}10 to ${stock.country.symbol}2 per share`],
      Dividend: [
        `Interim dividend ${stock.country.symbol}${amount} per share`,
        random() < 0.3 ? 'Paid within 30 days' : '',
      ],
      Rights: [`Rights issue ${ratio}`, 'At a discount to the market price'],
      BoardMeet: ['Quarterly results', random() < 0.4 ? 'Dividend on the agenda' : ''],
      Results: ['', ''],
    };
    const [purpose, remarks] = texts[kind];
    return {
      stock,
      kind,
      day: workday(daysBefore(today, -ahead)),
      purpose,
      remarks,
      amount,
      ratio,
    };
  });
  // Nobody plans the same twice at a time.
  return plans.filter(({ kind }, i) => !i || kind !== plans[0]?.kind);
};

export const eventsIn = (country: CountryRow): CompanyEvent[] =>
  listed(country)
    .flatMap(eventsOf)
    .sort((a, b) => a.day.localeCompare(b.day));
