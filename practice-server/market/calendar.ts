import type { CountryRow } from './names.ts';

const DAY = 86_400_000;
const MONTHS = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');

/** Ten years of trading days. */
export const SESSIONS = 2610;

const dayText = (time: number): string => new Date(time).toISOString().slice(0, 10);

const isHoliday = (time: number): boolean => {
  const date = new Date(time);
  const day = date.getUTCDay();
  const text = dayText(time).slice(5);
  return day === 0 || day === 6 || text === '12-25' || text === '01-01';
};

/** The moment at which a day's trading ends. */
const closing = (country: CountryRow, day: string): number =>
  Date.parse(`${day}T${country.closes}:00${country.zone}`);

const known = new Map<string, string[]>();

/** The trading days that have ended, newest first, as year-month-day. */
export const sessions = (country: CountryRow, now = Date.now()): readonly string[] => {
  let time = Date.parse(dayText(now));
  while (isHoliday(time) || closing(country, dayText(time)) > now) time -= DAY;
  const latest = dayText(time);
  const stored = known.get(country.code);
  if (stored?.[0] === latest) return stored;
  const days: string[] = [];
  for (; days.length < SESSIONS; time -= DAY) {
    if (!isHoliday(time)) days.push(dayText(time));
  }
  known.set(country.code, days);
  return days;
};

export const latestSession = (country: CountryRow): string => sessions(country)[0] as string;

/** A moment of a trading day, written with the exchange's own offset. */
export const moment = (country: CountryRow, day: string, time: string): string =>
  `${day}T${time}:00${country.zone}`;

export const daysBefore = (day: string, days: number): string =>
  dayText(Date.parse(day) - days * DAY);

/** 2026-12-22 as "22 Dec 2026". */
export const longDate = (day: string): string =>
  `${Number(day.slice(8, 10))} ${MONTHS[Number(day.slice(5, 7)) - 1]} ${day.slice(0, 4)}`;

/** 2026-12-22 as "Dec 2026". */
export const monthName = (day: string): string =>
  `${MONTHS[Number(day.slice(5, 7)) - 1]} ${day.slice(0, 4)}`;

/** The last days of the quarters that have been reported, newest first. */
export const quarterEnds = (count: number, now = Date.now()): string[] => {
  // Companies report about three weeks after a quarter's end.
  const date = new Date(now - 21 * DAY);
  let year = date.getUTCFullYear();
  let quarter = Math.floor(date.getUTCMonth() / 3);
  const ends: string[] = [];
  while (ends.length < count) {
    ends.push(dayText(Date.UTC(year, quarter * 3, 0)));
    quarter -= 1;
    if (quarter < 0) {
      quarter = 3;
      year -= 1;
    }
  }
  return ends;
};

/** The last days of financial years, from `past` years reported to `ahead` years to come. */
export const yearEnds = (past: number, ahead: number, now = Date.now()): string[] => {
  const date = new Date(now);
  const reported = date.getUTCFullYear() - (date.getUTCMonth() < 4 ? 1 : 0);
  const ends: string[] = [];
  for (let year = reported - past + 1; year <= reported + ahead; year++) ends.push(`${year}-03-31`);
  return ends;
};
