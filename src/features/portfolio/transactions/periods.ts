/*
 * Builds the periods that sales can be filtered by: an undated one, the running April-to-March
 * year, then earlier years, newest first.
 */
import { dateStringFromObj } from '@/core/format';

export interface FinancialPeriod {
  range: string;
  startDate: string;
  endDate: string;
}

const APRIL = 3;
const FIRST_YEAR_END = 2012;

/**
 * Day 0 of April is the last day of March, so 2026 runs from 1 April 2025 to 31 March 2026.
 */
const yearEndingIn = (year: number) => ({
  startDate: dateStringFromObj(new Date(year - 1, APRIL, 1)),
  endDate: dateStringFromObj(new Date(year, APRIL, 0)),
});

const short = (year: number): string => String(year % 100).padStart(2, '0');

/** The financial years back to the first one on record, begun by the one that runs. */
export function getStaticDateRange(today: Date): FinancialPeriod[] {
  const year = today.getFullYear();
  const runningEnd = today.getMonth() >= APRIL ? year + 1 : year;
  const periods: FinancialPeriod[] = [
    { range: 'Most Recent', startDate: '', endDate: '' },
    { range: 'Year till date', ...yearEndingIn(runningEnd) },
  ];
  for (let end = year; end >= FIRST_YEAR_END; end--) {
    periods.push({ range: `Apr'${short(end - 1)} - Mar'${short(end)}`, ...yearEndingIn(end) });
  }
  return periods;
}
