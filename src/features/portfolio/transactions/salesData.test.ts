/*
 * Checks the pure functions between the sales screen and the server: the periods on offer, the
 * fields of a request, the reading of a reply, and the correcting, sorting and placing of sales.
 * Nothing is mounted or mocked, and each case passes its own date or data.
 */
import type { PortfolioEntry } from '@/core/types';
import { getStaticDateRange } from './periods';
import { portfolioOf, toFields, toSales, toSortOptions, withCorrection } from './salesData';

it.each([
  ['February', new Date(2026, 1, 10), '2025-04-1', '2026-03-31'],
  ['the last day of a year', new Date(2026, 2, 31), '2025-04-1', '2026-03-31'],
  ['the first day of a year', new Date(2026, 3, 1), '2026-04-1', '2027-03-31'],
])('in %s the running year is the one around it', (_name, today, startDate, endDate) => {
  const periods = getStaticDateRange(today);
  expect(periods[0]).toEqual({ range: 'Most Recent', startDate: '', endDate: '' });
  expect(periods[1]).toEqual({ range: 'Year till date', startDate, endDate });
  // In February this repeats the running year under its own name; from 1 April on it is the year
  // just ended.
  expect(periods[2].range).toBe("Apr'25 - Mar'26");
  expect(periods.at(-1)).toEqual({
    range: "Apr'11 - Mar'12",
    startDate: '2011-04-1',
    endDate: '2012-03-31',
  });
  // "Most Recent" and the running year, plus the fifteen years ending in 2012 to 2026: 17 in all.
  expect(periods).toHaveLength(2 + 2026 - 2011);
});

const period = { range: '', startDate: '2025-04-1', endDate: '2026-03-31' };
/**
 * The dates alone, as `range` is only a label and is not sent.
 */
const dates = { startDate: '2025-04-1', endDate: '2026-03-31' };

it.each<[string, Parameters<typeof toFields>, object]>([
  ['everything at first', [{ period, category: ['', 'All Portfolios'] }, undefined], dates],
  [
    'a kind',
    [{ period, category: ['MF', 'All MFs', 'type'] }, 0],
    { ...dates, portfolioType: 'MF', pageNumber: 0 },
  ],
  [
    'the next page of a portfolio',
    [{ period, category: [7, 'Long term', 'Bought to keep', true] }, 1],
    { ...dates, portfolioIds: [7], portfolioType: ['stocks', 'MF'], pageNumber: 1 },
  ],
  [
    'a portfolio that is named like all of them, and described as a kind',
    [{ period, category: [7, 'All Portfolios', 'type'] }, 0],
    { ...dates, portfolioIds: [7], portfolioType: ['stocks', 'MF'], pageNumber: 0 },
  ],
  [
    'one stock, whatever the rest says',
    [{ period, category: [7, 'Long term'], stockId: 1008 }, undefined],
    { stock_id: 1008, pageNumber: 0 },
  ],
])('asks for %s', (_name, args, fields) => expect(toFields(...args)).toEqual(fields));

it('keeps a sale in its portfolio, even beside another one of that name', () => {
  const portfolios: PortfolioEntry[] = [
    [7, 'Long term'],
    [8, 'Ideas'],
    [9, 'Long term'],
  ];
  const of = (portfolio: string, portfolio_id: number) =>
    portfolioOf({ portfolio, portfolio_id }, portfolios);
  // The sale's own id decides between two portfolios of one name.
  expect(of('Long term', 7)).toBe(7);
  // No "Long term" has the id 5, so the last one of that name is taken.
  expect(of('Long term', 5)).toBe(9);
  // With no name to match, the sale's own id stays.
  expect(of('Renamed', 5)).toBe(5);
});

const BODY = {
  tableHeaders: ['id', 'get_full_name', 'm_color', 'qty', 'cagr', 'close_date'].map(
    (unique_name) => ({ unique_name, name: unique_name }),
  ),
  tableData: [
    [1, 'Meru', '', 5, null, '2026-01-02'],
    [2, 'Kave', '', 6, null, '2026-01-01'],
  ],
};

it('corrects one sale, only in what the server has named', () => {
  const { rows, next } = toSales({ head: { status: 0, isNextPage: true }, body: BODY }, 2);
  expect(next).toBe(3);
  // An `undefined` field counts as not named, so the old closing date remains.
  const [corrected, other] = withCorrection(rows, 1, { qty: 4, sellDate: undefined });
  expect(corrected.obj).toMatchObject({ qty: 4, close_date: '2026-01-02' });
  // The cells leave out `id` and `m_color`, which belong to the identity of a row.
  expect(corrected.array.map(({ value }) => value)).toEqual(['Meru', 4, null, '2026-01-02']);
  // Untouched rows keep their identity, not just their values.
  expect(other).toBe(rows[1]);
});

it('offers the columns that sales are sorted by, the selected one first', () => {
  const options = toSortOptions(BODY.tableHeaders, 'close_date');
  // `cagr` is not among the sortable columns, so it is not offered.
  expect(options.map(({ name }) => name)).toEqual(['close_date', 'get_full_name', 'qty']);
  expect(toSortOptions([], 'close_date')).toEqual([]);
});
