import { newColors } from '@/core/theme';
import { getConsensus, getInsightConclusionAndColor } from './conclusions';
import { getEstimateChartConfig } from './estimateChart';
import { getRecommendationChartConfig } from './RecommendationsForcaster';
import { getForcasterDataInList } from './StockForcaster';
import { getDataPoints, getLabelShift, getNextTarget } from './TargetForcaster';
import type { ForcasterPeriod } from './types';

test('a card for each view that the server has, in one order', () => {
  const estimate = { params_name: 'EPS', ANNUAL: [] };
  const cards = getForcasterDataInList(
    {
      TARGET_PRICE: { ...estimate, params_name: 'Target' },
      RECOMMENDATION: [{ NUMBER_OF_ANALYSTS: 1 }, { NUMBER_OF_ANALYSTS: 2 }],
      EPS: estimate,
    },
    90,
  );
  expect(cards).toEqual([
    { forcasterType: 'EPS', data: estimate },
    { forcasterType: 'CONSENSUS_RECOMMENDATION', data: { NUMBER_OF_ANALYSTS: 2 } },
    {
      forcasterType: 'TARGET_PRICE',
      data: { params_name: 'Target', ANNUAL: [], currentPrice: 90 },
    },
  ]);
  expect(
    getForcasterDataInList({ EPS: { params_name: '', ANNUAL: [] }, RECOMMENDATION: [] }),
  ).toEqual([]);
});

test.each([
  [
    { LOW: '90', HIGH: '120.5', AVG: '-' },
    { low: 90, high: 120.5, estimate: undefined },
  ],
  [{ LOW: '-', HIGH: 120 }, undefined],
])('a target of %j is the range %j', (year, range) => {
  expect(getNextTarget({ ANNUAL: [year as object as ForcasterPeriod] })).toEqual(range);
});

test('estimates turn from reported to expected at the newest reported year', () => {
  const year = (end: string, is_past: boolean, is_current: boolean) => ({
    qtr_end_date: `${end}-03-31`,
    is_past,
    is_current,
    ACTUAL: 9,
    AVG: 10,
    HIGH: 12,
    LOW: 8,
  });
  const config = getEstimateChartConfig(
    [year('2024', true, false), year('2025', true, true), year('2026', false, false)],
    false,
  );
  const [reported, past, future, range] = config.series.map(({ data }) => data);
  expect(config.xAxis.categories).toEqual(["MAR '24", "MAR '25", "MAR '26"]);
  expect(reported).toEqual([{ y: 9 }, { y: 9 }, { y: null }]);
  expect(past).toEqual([{ y: 10 }, { y: 10 }, { y: null }]);
  expect(future).toEqual([
    expect.objectContaining({ y: null }),
    { y: 10, high: null, low: null },
    { y: 10, high: 12, low: 8 },
  ]);
  expect(range).toEqual([
    [8, 12],
    [8, 12],
    [8, 12],
  ]);
  expect(config.series[3]).toMatchObject({ zones: [{ value: 1 }] });
  expect(getEstimateChartConfig(undefined, true).xAxis.categories).toEqual([]);
});

test('levels of advice that nobody gives have no column', () => {
  const config = getRecommendationChartConfig(
    { STRONG_SELL: { value: 0 }, SELL: { value: '0' }, HOLD: { value: 5 }, BUY: { value: 9 } },
    false,
  );
  expect(config.xAxis[1].categories).toEqual(['Hold', 'Buy']);
  expect(config.series[0].data).toMatchObject([
    { x: 0, y: 5, color: newColors.ACCENT_YELLOW_60 },
    { x: 1, y: 9, color: newColors.ACCENT_GREEN_60 },
  ]);
});

test('verdicts go by the exact word, advice by any letter case', () => {
  expect(getInsightConclusionAndColor('NEGATIVE').label).toBe('MISS');
  expect(getInsightConclusionAndColor('negative').label).toBe('HIT');
  expect(getConsensus({ RECO_TEXT: { value: '' }, AVG_RECO_TEXT: 'Strong buy' })).toBe(
    'STRONG BUY',
  );
});

test('the price labels stay over the bar', () => {
  expect([2, 50, 95].map((place) => getLabelShift(place, 20, 100))).toEqual([0, -10, -20]);
  expect(getDataPoints(10.5, 12.5)).toEqual([10.5, 11, 12, 12, 12.5]);
  expect(getDataPoints(0.5, 0.9)).toEqual([0.5, 0.6, 0.7, 0.8, 0.9]);
});
