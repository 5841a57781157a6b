import { getTextColor } from '@/core/format';
import { bodyOf } from '../fundData';
import { processURL } from '../MutualFundDetailScreen';
import { percentileOf } from './MFChart';
import { pointsIn, rangeLabels } from './navChart';

it.each([
  ['1M', '2023-05-31', ['2023-05-01', '2023-05-30']],
  ['1Y', '2023-05-31', ['2022-06-01', '2023-04-30', '2023-05-01', '2023-05-30']],
  ['MAX', '2023-05-31', ['2013-01-01', '2022-06-01', '2023-04-30', '2023-05-01', '2023-05-30']],
])('draws the prices of %s, oldest first', (label, today, dates) => {
  const all = ['2023-05-30', '2023-05-01', '2023-04-30', '2022-06-01', '2013-01-01', 'soon'];
  const history = { dates: all, values: all.map((_, at) => 10 + at) };
  const points = pointsIn(history, rangeLabels.indexOf(label), Date.parse(`${today}T12:00`));
  expect(points.map(([time]) => new Date(time).toLocaleDateString('sv'))).toEqual(dates);
});

it.each<[unknown, string, string | undefined]>([
  [20, '20', 'positive'],
  [33, '33', 'neutral'],
  [66.5, '33.5', 'neutral'],
  [70, '30', 'negative'],
  [0, '0', 'positive'],
  [null, '-', undefined],
])('tells rank %s from the nearer end', (rank, text, word) => {
  const percentile = percentileOf(rank as number | null);
  expect([percentile.text, getTextColor(percentile.word)]).toEqual([text, getTextColor(word)]);
});

it('takes a zero that comes as text for one, and leaves out what is unknown', () => {
  const body = { schemeInfo: { aum: '0', netExpenseRatio: '0.00', benchmark: null, ISIN: 'IN0' } };
  expect(bodyOf({ body } as Parameters<typeof bodyOf>[0])).toEqual({
    schemeInfo: { aum: 0, netExpenseRatio: 0, ISIN: 'IN0' },
  });
});

it.each([
  ['http://a.example/x', 'http://a.example/x'],
  ['www.a.example', 'https://a.example'],
  ['a.example', 'https://a.example'],
])('opens the website %s', (written, opened) => expect(processURL(written)).toBe(opened));
