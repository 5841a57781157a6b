import { StockOverviewChart } from '@/features/stock/PriceChart';
import type { PriceRow } from '@/features/stock/stockMappers';

const DAY = 86_400_000;
const now = Date.now();

const rows = (count: number, step: number): PriceRow[] =>
  Array.from({ length: count }, (_, at) => {
    const last_price = Math.round(10_000 + 3000 * Math.sin(at / 60) + 900 * Math.sin(at / 7)) / 10;
    return {
      date: new Date(now - at * step).toISOString(),
      last_price,
      high_price: last_price * 1.01,
      low_price: last_price * 0.99,
      volume: 900_000 + 700_000 * Math.sin(at / 5),
    };
  });

const chart = {
  eod: rows(1500, DAY),
  live: rows(300, DAY / 40),
  defaultTimeline: '3M',
  stockPriceChangePData: { day_changeP: 1.2, week_changeP: -2, qtr_changeP: -4, year_changeP: 9 },
};

export default {
  PriceChart: () => <StockOverviewChart chart={chart} advanceChartUrl="https://example.com/" />,
  PriceChartWithoutRows: () => <StockOverviewChart chart={{ defaultTimeline: '1Y' }} />,
};
