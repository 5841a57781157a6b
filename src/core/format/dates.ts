import { MONTHS_SHORT } from '../constants';

interface DateParts {
  day: number;
  month: string;
  monthNumber: number;
  year: number;
  hour: number;
  minute: number;
}

const DATE_ALONE = /^\s*\d{4}(-\d\d){0,2}\s*$/;

/**
 * A date, a time in milliseconds or text, in the device's time zone. A date that came without a time
 * of day is a day of the calendar, the same everywhere, unless a form asks for its hour.
 */
function readDate(value: unknown, withTime = false): DateParts | undefined {
  const readable = typeof value === 'number' || typeof value === 'string' || value instanceof Date;
  const date = readable ? new Date(value) : undefined;
  if (!date || Number.isNaN(date.getTime())) return undefined;
  const asWritten = !withTime && typeof value === 'string' && DATE_ALONE.test(value);
  const monthNumber = asWritten ? date.getUTCMonth() : date.getMonth();
  return {
    day: asWritten ? date.getUTCDate() : date.getDate(),
    month: MONTHS_SHORT[monthNumber],
    monthNumber: monthNumber + 1,
    year: asWritten ? date.getUTCFullYear() : date.getFullYear(),
    hour: date.getHours(),
    minute: date.getMinutes(),
  };
}

const twoDigits = (number: number) => String(number).padStart(2, '0');
const shortYear = (year: number) => twoDigits(year % 100);

const newsTime = ({ day, month, year, hour, minute }: DateParts) =>
  `${day} ${month} ${year}, ${hour % 12 || 12}:${twoDigits(minute)} ${hour < 12 ? 'AM' : 'PM'}`;

/** Unreadable text stays as it is; anything else that is no date gives nothing. */
const formatter =
  (form: (parts: DateParts) => string, { withTime = false, withEpoch = false } = {}) =>
  (value: unknown): string | undefined => {
    if (!value && !(withEpoch && value === 0)) return value === '' && withEpoch ? '' : undefined;
    const parts = readDate(value, withTime);
    if (parts) return form(parts);
    return typeof value === 'string' ? value : undefined;
  };

/** "05-01-2024" */
export const getFormattedDate = formatter(
  ({ day, monthNumber, year }) => `${twoDigits(day)}-${twoDigits(monthNumber)}-${year}`,
);

/** "05 Jan, 2024" */
export const getFormattedDateDdMmmYyyy = formatter(
  ({ day, month, year }) => `${twoDigits(day)} ${month}, ${year}`,
);
export const getFormattedDateDdMmmCommaYyyy = getFormattedDateDdMmmYyyy;

/** "05 Jan, '24": the day first, whatever the name says. */
export const getFormattedDateMmmDdYy = formatter(
  ({ day, month, year }) => `${twoDigits(day)} ${month}, '${shortYear(year)}`,
);

/** "Jan 5,2024" */
export const getFormattedDateShMonDdYyyy = formatter(
  ({ day, month, year }) => `${month} ${day},${year}`,
  { withEpoch: true },
);

/** "JAN '24" */
export const dateFormatMMYY = formatter(
  ({ month, year }) => `${month.toUpperCase()} '${shortYear(year)}`,
  { withEpoch: true },
);

/** "5 Jan 2024, 9:07 AM" */
export const formatDateForNews = formatter(newsTime, { withTime: true });

/** Year, month abbreviation and day as written in a text such as "2024-01-05". */
function writtenDate(value: string): [year: string, month: string, day: string] | undefined {
  const [, year, month, day] = value.match(/^(\d{4})-(\d\d)-(\d\d)/) ?? [];
  const name = MONTHS_SHORT[Number(month) - 1];
  return name ? [year, name, day] : undefined;
}

const writtenFormatter =
  <Missing>(
    form: (year: string, month: string, day: string) => string,
    missing: (value: unknown) => Missing,
  ) =>
  (value: unknown): string | Missing => {
    if (typeof value !== 'string') return missing(value);
    const parts = writtenDate(value);
    return parts ? form(...parts) : value;
  };

/** "Jan 05, 2024" */
export const getFormattedDateMmDdYyyy = writtenFormatter(
  (year, month, day) => `${month} ${day}, ${year}`,
  () => ' - ',
);

/** "Jan. 05, 2024", and "May 15, 2024", which is no abbreviation. */
export const formatHistoryDate = writtenFormatter(
  (year, month, day) => `${month}${month === 'May' ? '' : '.'} ${day}, ${year}`,
  (value) => value as number | null | undefined,
);

/** "05 Jan 2024" */
export const formatTradeDate = writtenFormatter(
  (year, month, day) => `${day} ${month} ${year}`,
  () => undefined,
);

/** "5 Jan '24" from "5 Jan 2024" */
export function shortYearDateFormat(text?: string | null): string | null {
  if (!text) return null;
  const [day, month, year] = text.split(' ');
  return year ? `${day} ${month} '${year.slice(2)}` : text;
}

/** The date form of request bodies: "2024-01-5", the day without a leading zero. */
export const dateStringFromObj = (date: Date): string =>
  `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${date.getDate()}`;

/** A day of the calendar as the server wrote it, whatever the time zone of the device. */
export function readDay(value: unknown): Date | undefined {
  const [, year, month, day] = String(value).match(/^\s*(\d{4})-(\d\d?)-(\d\d?)/) ?? [];
  const readable = typeof value === 'string' || typeof value === 'number' || value instanceof Date;
  if (!readable || value === '') return undefined;
  const date = year ? new Date(Number(year), Number(month) - 1, Number(day)) : new Date(value);
  return Number.isNaN(date.getTime()) ? undefined : date;
}

/** The hours between now and a time in milliseconds, in either direction. */
export const checkTimestampDifference = (time: unknown, _unit?: string): number =>
  Math.abs(Date.now() - Number(time)) / 3_600_000;

const ORDINAL_ENDS = ['th', 'st', 'nd', 'rd'];

/** "1st", "2nd", "11th" */
export function getOrdinalNumForDate(day: number): string {
  const isTeen = Math.floor(day / 10) % 10 === 1;
  return `${day}${(!isTeen && ORDINAL_ENDS[day % 10]) || 'th'}`;
}
