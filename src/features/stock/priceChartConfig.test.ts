import { newColors } from '@/core/theme';
import {
  getHighLowValue,
  getSelectedTimelineIndex,
  getStockChartConfig,
  toPoints,
} from './priceChartConfig';

const NOW = Date.parse('2026-12-22T18:00:00Z');
const row = (date: string, high_price: number | null, low_price: number | null) => ({
  date,
  high_price,
  low_price,
  last_price: 100,
});

describe('high and low of a timeline', () => {
  const rows = [
    row('2026-12-22T15:59:00+05:30', 110, 101),
    row('2026-12-18T15:59:00+05:30', null, null),
    row('2026-12-16T15:59:00+05:30', 130, 90),
    row('2019-01-04T15:59:00+05:30', 500, 12),
  ];

  test.each([
    ['1D', 0, 110, 101],
    ['1W', 1, 130, 90],
    ['1Y', 5, 130, 90],
    ['MAX', 6, 500, 12],
  ])('%s', (_, timeline, high, low) => {
    expect(getHighLowValue(rows, timeline, NOW)).toEqual({ high, low });
  });

  test('of one day never takes in the day before', () => {
    const days = [
      row('2026-12-22T16:00:00-05:00', 110, 101),
      row('2026-12-21T16:00:00-05:00', 130, 90),
    ];
    const evening = Date.parse('2026-12-22T17:00:00-05:00');
    expect(getHighLowValue(days, 0, evening)).toEqual({ high: 110, low: 101 });
  });

  test('is unknown without rows in the timeline or without the newest low', () => {
    expect(getHighLowValue([row('2026-12-20', 9, 8)], 0, NOW)).toEqual({ high: 0, low: 0 });
    const withoutLow = [row('2026-12-22T12:00:00Z', 9, null), row('2026-12-21T12:00:00Z', 9, 8)];
    expect(getHighLowValue(withoutLow, 1, NOW).low).toBe(0);
  });
});

test('a timeline that the chart does not offer opens three months', () => {
  expect(['1Y', '5Y', undefined].map(getSelectedTimelineIndex)).toEqual([5, 3, 3]);
});

test('points run from the oldest row to the newest and skip unreadable dates', () => {
  const missing = null as unknown as string;
  const days = ['2026-12-22', 'no date', missing, '2026-12-21'];
  const { prices, volumes } = toPoints(days.map((day) => row(day, 1, 1)));
  expect(prices.map(([time]) => new Date(time).getDate())).toEqual([21, 22]);
  expect(volumes.map(([, volume]) => volume)).toEqual([null, null]);
});

test('a day without trade has no price, not one of 0', () => {
  expect(toPoints([{ date: '2026-12-22', last_price: 0 }]).prices[0][1]).toBeNull();
});

test.each([
  [2.5, newColors.ACCENT_GREEN],
  [-1, newColors.ACCENT_RED_60],
  [0, newColors.GREYSCALE_60],
  [null, newColors.GREYSCALE_60],
])('a change of %s colours the line', (month_changeP, color) => {
  const config = getStockChartConfig({ prices: [], volumes: [] }, 2, { month_changeP }, true);
  expect(config.series?.at(-1)?.color).toBe(color);
});
