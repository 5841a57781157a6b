import {
  annualizedReturn,
  calculate_sip_data,
  calculate_sip_data_with_duration,
  calculatePlan,
  type FundNavHistory,
  getInvestmentPeriod,
  monthsBefore,
  XIRR,
} from './sipCalculation';

/** Rows oldest first, as one reads them; the server sends the newest first. */
const historyOf = (...rows: [date: string, nav: number | string][]): FundNavHistory => {
  const newestFirst = rows.reverse();
  return {
    dates: newestFirst.map(([date]) => `${date}T12:00`),
    values: newestFirst.map(([, nav]) => nav),
  };
};

/** A price on the 5th and the 20th of each month from January 2023 on. */
const monthly = (months: number, navOf: (month: number) => number | string) =>
  historyOf(
    ...Array.from({ length: months * 2 }, (_, half): [string, number | string] => {
      const month = Math.floor(half / 2);
      const date = `${2023 + Math.floor(month / 12)}-${String((month % 12) + 1).padStart(2, '0')}`;
      return [`${date}-${half % 2 ? '20' : '05'}`, navOf(month)];
    }),
  );

const from = new Date(2023, 0, 1);
const to = new Date(2024, 0, 1);

it.each<[string, number, number, number]>([
  ['every month', 1, 12, 12],
  ['every third month, the first one among them', 3, 12, 4],
  ['once', 0, 12, 1],
])('pays in %s', (_name, frequency, months, payments) => {
  const result = calculate_sip_data(
    monthly(months, () => 10),
    '500',
    frequency,
    from,
    to,
  );
  expect(result).toMatchObject({
    total_amount_invested: payments * 500,
    invested_value: payments * 500,
    absReturn: 0,
  });
});

it('values the units at the newest price', () => {
  const history = historyOf(['2023-01-05', 10], ['2023-02-05', 20], ['2023-02-20', 99]);
  const once = calculate_sip_data(history, 1000, 0, from, to);
  expect(once).toMatchObject({ invested_value: 9900, absReturn: 890, annualizedReturn: null });
  expect(calculate_sip_data(history, 1000, 1, from, to).invested_value).toBe(14850);
});

it('counts prices strictly inside the range, and months by their number alone', () => {
  const history = historyOf(['2023-01-05', 10], ['2024-01-05', 20], ['2024-02-05', 30]);
  const [first, , last] = history.dates?.toReversed().map((date) => new Date(date)) ?? [];
  expect(calculate_sip_data(history, 100, 1, first, last).total_amount_invested).toBe(100);
  const before = new Date(first.getTime() - 1);
  expect(calculate_sip_data(history, 100, 1, before, last).total_amount_invested).toBe(100);
});

it('takes a price without a time of day for that of its day, from the first to the last', () => {
  const history = { dates: ['2023-02-01', '2023-01-31'], values: ['2,000', 1000] };
  const january31 = new Date(2023, 0, 31);
  expect(calculate_sip_data(history, 1000, 1, january31, new Date(2023, 1, 1, 9))).toMatchObject({
    total_amount_invested: 2000,
    invested_value: 3000,
  });
});

it.each<[string, FundNavHistory | null]>([
  ['no history', null],
  ['a reply without lists', {}],
  ['prices outside the range', historyOf(['2022-12-31', 10], ['2024-01-01', 10])],
  ['days without a price', historyOf(['2023-01-05', 0], ['2023-02-05', ''])],
])('gives nothing for %s', (_name, history) => {
  expect(calculate_sip_data(history, 1000, 1, from, to)).toEqual({ invested_value: '' });
});

it('finds the yearly rate of the payments', () => {
  const [start, end] = [new Date(2023, 0, 1), new Date(2024, 0, 1)];
  expect(XIRR([-1000, 1100], [start, end])).toBeCloseTo(0.1, 9);
  expect(XIRR([-1000, 800], [start, end])).toBeCloseTo(-0.2, 9);
  expect(XIRR([-1000, -500], [start, end])).toBe('#NUM!');
  // One percent more each month is 12.7 % a year, on what is in the fund for half of it on average.
  const growing = monthly(13, (month) => 10 * 1.01 ** month);
  const { xirr } = calculate_sip_data(growing, 1000, 1, from, new Date(2024, 0, 6));
  expect(Number(xirr)).toBeCloseTo(12.7, 0);
});

it.each([
  [-0.15, 5],
  [-0.05, 10],
  [-0.9, 5],
  [-0.01, 30],
  [0.25, 30],
])('finds %d a year for monthly payments over %i years', (rate, years) => {
  const days = Array.from({ length: years * 12 + 1 }, (_, month) => Math.round((month * 365) / 12));
  const end = days[days.length - 1];
  const value = days.reduce((sum, day) => sum + 1000 * (1 + rate) ** ((end - day) / 365), 0);
  const dates = [...days, end].map((day) => new Date(2000, 0, 1 + day, 12));
  expect(XIRR([...days.map(() => -1000), value], dates)).toBeCloseTo(rate, 8);
});

it('finds no yearly rate for the loss of a single day', () => {
  expect(XIRR([-1000, 900], [from, from])).toBe('##NUM!');
});

describe('a plan of the last months', () => {
  /** A price on each weekday until the evening before `today`, of a fund that grows evenly. */
  const daily = (today: string, months: number, yearly: number): FundNavHistory => {
    const dates: string[] = [];
    const day = new Date(`${today}T12:00Z`);
    const first = new Date(day);
    first.setUTCMonth(first.getUTCMonth() - months);
    for (day.setUTCDate(day.getUTCDate() - 1); day >= first; day.setUTCDate(day.getUTCDate() - 1)) {
      if (day.getUTCDay() % 6) dates.push(day.toISOString().slice(0, 10));
    }
    return { dates, values: dates.map((date) => (1 + yearly) ** (Date.parse(date) / 31_536e6)) };
  };
  const plan = (today: string, age: number, yearly: number, isMonthly: boolean, months: number) =>
    calculatePlan(daily(today, age, yearly), 100, isMonthly, months, new Date(`${today}T09:00`));

  it.each<[string, number, number]>([
    ['2025-06-18', 12, 0.14],
    ['2025-06-18', 24, 0.14],
    ['2025-06-18', 25, 0.14],
    ['2025-12-17', 12, 0.14],
    ['2025-01-15', 60, 0.14],
    ['2025-06-18', 24, -0.14],
    // No price of the present month is known yet.
    ['2025-06-01', 12, 0.14],
    // The plan would begin on a Sunday that ends its month.
    ['2025-05-31', 12, 0.14],
  ])('pays in every month: on %s for %i months at %d a year', (today, months, yearly) => {
    const result = plan(today, 70, yearly, true, months);
    expect(result.total_amount_invested).toBe(100 * months);
    expect(Number(result.xirr) / 100).toBeCloseTo(yearly, 2);
  });

  it('pays in at the last price of its first month where dates carry midnight', () => {
    const { dates, values } = daily('2025-03-31', 24, 0.14);
    const history = { dates: dates?.map((date) => `${date}T00:00`), values };
    const result = calculatePlan(history, 100, true, 12, new Date('2025-03-31T09:00'));
    expect(result.total_amount_invested).toBe(1200);
  });

  it.each<[string, number, number]>([
    ['2025-06-18', 12, 14],
    // A Sunday: the year ends with Friday's price.
    ['2025-06-15', 12, 14],
    ['2025-06-18', 36, 48.2],
    ['2025-06-18', 3, 3.4],
  ])('pays in once: on %s for %i months, with a return of %d%', (today, months, gain) => {
    const { absReturn, total_amount_invested } = plan(today, 70, 0.14, false, months);
    expect(total_amount_invested).toBe(100);
    expect(absReturn).toBeCloseTo(gain, 0);
  });

  it('tells nothing that the fund is too young for, or has ended before', () => {
    expect(plan('2025-06-18', 18, 0.14, false, 24)).toEqual({ invested_value: '' });
    expect(plan('2025-06-18', 18, 0.14, true, 24).total_amount_invested).toBe(1900);
    expect(plan('2025-06-18', 8, 0.14, true, 12).xirr).toBe('');
    const ended = daily('2023-06-18', 36, 0.14);
    const now = new Date('2025-06-18T09:00');
    for (const isMonthly of [true, false]) {
      expect(calculatePlan(ended, 100, isMonthly, 12, now)).toMatchObject({ invested_value: '' });
    }
  });
});

it('names no rate for prices that are no numbers', () => {
  const history = monthly(12, () => 'n/a');
  expect(calculate_sip_data(history, 1000, 1, from, to).xirr).toBe('');
});

it('annualises from twelve payments and from another calendar year on', () => {
  expect(annualizedReturn(121, 100, 2, 12)).toBeCloseTo(10, 9);
  expect([annualizedReturn(121, 100, 2, 11), annualizedReturn(121, 100, 0, 12)]).toEqual([
    null,
    null,
  ]);
});

it('takes the last months of the history, but no more than there are', () => {
  const history = monthly(12, () => 10);
  // It begins after the 20th of the first of them.
  const invested = (frequency: number, months: number) =>
    calculate_sip_data_with_duration(history, 100, frequency, months).total_amount_invested;
  expect([invested(1, 3), invested(3, 2), invested(1, 99)]).toEqual([200, 100, 1200]);
});

it.each([
  ['2023-03-05', 2],
  ['2023-03-04', 1],
  ['2024-01-05', 12],
])('counts whole months up to %s', (today, months) => {
  const history = historyOf(['2023-01-05', 10], ['2023-02-05', 10]);
  expect(getInvestmentPeriod(history, new Date(`${today}T13:00`))).toBe(months);
});

it('makes no fund older by a price without a date', () => {
  const history = { values: [12, 10], dates: ['2023-02-05', null as unknown as string] };
  expect(getInvestmentPeriod(history, new Date(2023, 3, 6))).toBe(2);
});

it.each([
  ['2023-05-20', 11, '2022-06-20'],
  ['2023-03-31', 1, '2023-02-28'],
  ['2023-12-31', 0, '2023-12-31'],
])('goes back from %s by %i months', (today, months, day) => {
  const start = monthsBefore(new Date(`${today}T13:00`), months);
  expect(start).toEqual(new Date(`${day}T00:00`));
});
