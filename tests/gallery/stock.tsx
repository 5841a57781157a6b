import { View } from 'react-native';
import { StockForcaster } from '@/features/stock/forecaster/StockForcaster';
import { BrokerSummaryCard } from '@/features/stock/overview/BrokerSummaryCard';
import { BuySellZone } from '@/features/stock/overview/BuySellZone';
import { StockChecklist } from '@/features/stock/overview/StockChecklist';
import { StockDetails } from '@/features/stock/overview/StockDetails';
import { StockExpensiveRocketView } from '@/features/stock/overview/StockExpensiveRocketView';
import { StockSwotAnalysis } from '@/features/stock/overview/StockSwotAnalysis';
import { StockOverviewChart } from '@/features/stock/PriceChart';
import { StockSearchModal } from '@/features/stock/StockSearchModal';
import { ShareHoldingSummarySection } from '@/features/stock/shareholding/ShareHoldingSummarySection';
import type { PriceRow } from '@/features/stock/stockMappers';
import { MomentumList } from '@/features/stock/technicals/MomentumList';
import { PriceChangeCardList } from '@/features/stock/technicals/PriceChangeCardList';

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

const explained = { st: 'Mid-range', lt: 'What <b>this</b> value means.' };
const technical = ['Day RSI', 'Day MACD', 'Day ROC', 'Day MFI', 'Day ATR'].map((name, at) => ({
  name,
  value: at * 12.34,
  color: ['positive', 'negative', 'neutral', '', 'other'][at],
  ...(at !== 1 && explained),
}));
const quarters = ['Sep 2026', 'Jun 2026', 'Mar 2026', 'Dec 2025'].map(
  (label) => [label, label] as const,
);
const target = (LOW: number, AVG: number, HIGH: number, currentPrice?: number) => (
  <StockForcaster
    data={{ TARGET_PRICE: { params_name: 'Target Price', ANNUAL: [{ LOW, AVG, HIGH }] } }}
    currentPrice={currentPrice}
  />
);

const found = [
  { get_full_name: 'Solvantra Steel', NSEcode: 'SOLSTEEL', dayChangeP: 2.34 },
  {
    get_full_name: 'Amalgamated Hindustan & Deccan Sugar Refineries',
    isin: 'INE1',
    dayChangeP: -7,
  },
  { name: 'Unnamed', BSEcode: '500001' },
];

export default {
  HeaderWithoutFigures: () => (
    <StockDetails
      stock={{ get_full_name: 'Rasoivana Kitchens', current_p: null, default_exchange: 'BSE' }}
      datav2={{}}
      stockCountryCode="IND"
    />
  ),
  Scores: () => (
    <>
      <StockExpensiveRocketView stock={{ d_value: 0, m_value: 72.46, m_color: 'x' }} isLoggedIn />
      <StockExpensiveRocketView stock={{ m_value: 72, m_color: 'positive' }} isLoggedIn={false} />
      <StockExpensiveRocketView stock={{ page_type: 'Index', m_value: 9 }} isLoggedIn={false} />
    </>
  ),
  TargetPrices: () => (
    <>
      {target(100, 180, 200, 150)}
      {target(100, 104, 200, 250)}
      {target(0.5, 0.6, 0.9, 0.5)}
      {target(100, 150, 200)}
      {target(0, 0, 0, 12)}
    </>
  ),
  ForecasterWithoutEstimates: () => (
    <StockForcaster
      data={{ EPS: { params_name: 'EPS', ANNUAL: [] }, RECOMMENDATION: [{ HOLD: { value: 1 } }] }}
    />
  ),
  BuySellZones: () => (
    <>
      <BuySellZone data={{ buy_sell_value: 1.5, color: 'positive', insight: 'Cheap' }} />
      <BuySellZone data={{ buy_sell_value: 100, insight: 'Without a judgement' }} />
    </>
  ),
  Swot: () => <StockSwotAnalysis swot={{ strengths: [{ title: 'Low debt' }], threats: [] }} />,
  Checklists: () => (
    <>
      <StockChecklist data={{ total: 10, positivesNum: 0, insightColor: 'negative' }} />
      <StockChecklist data={{ total: 23, positivesNum: 23, insightColor: ' Positive ' }} />
      <StockChecklist data={{ insight: 'Not checked yet' }} />
    </>
  ),
  Analysts: () => <BrokerSummaryCard brokerSummaryData={{ broker_last_update: '2026-12-01' }} />,
  Shareholding: () => (
    <View>
      <ShareHoldingSummarySection
        summary={[
          { Type: 'Promoter', Holding: 60, holdingId: 1 },
          { Type: 'DII', Holding: 40 },
        ]}
        dates={quarters}
        quarter="Mar 2026"
        onQuarterChange={() => {}}
        countryConfig={{}}
      />
      <ShareHoldingSummarySection
        summary={[{ Type: 'Insider', Holding: 0 }]}
        dates={['Nov 2026', 'Oct 2026']}
        onQuarterChange={() => {}}
        countryConfig={{ SHARE_HOLDING_FILTER_CATEGORY: 'Ownership' }}
      />
    </View>
  ),
  Momentum: () => (
    <MomentumList
      momentum={{ name: 'momentum score', value: 63.21, color: 'neutral', ...explained }}
      technical={technical}
    />
  ),
  PriceChanges: () => (
    <PriceChangeCardList
      country="IND"
      stock={{ currentPrice: 142.2, dayChange: 1.2, dayChangeP: 0.85, dayLow: 140, dayHigh: 143 }}
      data={[
        { name: '1 Week', change: -3.2, changePercent: -2.2, low: 139, high: 147 },
        { name: '1 Month', change: 8, changePercent: 5.9, low: 127, high: 147 },
      ]}
      priceInsight={[{ longtext: 'Close to its high of the month.', color: ' positive ' }]}
    />
  ),
  PriceChart: () => <StockOverviewChart chart={chart} advanceChartUrl="https://example.com/" />,
  SearchSheet: () => (
    <StockSearchModal stockName="sol" searchDummyStocks={found} setInputText={() => {}} />
  ),
  SearchSheetEmpty: () => <StockSearchModal countryConfig={{ MUTUAL_FUNDS: true }} />,
  PriceChartWithoutRows: () => <StockOverviewChart chart={{ defaultTimeline: '1Y' }} />,
};
