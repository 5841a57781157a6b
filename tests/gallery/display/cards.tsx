/*
 * Builds fixed stock, holding and index records and hands them to the display components, so that
 * their usual and extreme states can be seen together. A record pairs obj, with facts about the
 * stock, with array, an ordered list of cells. The records are made once at import and shared
 * between samples, while the elements are made when a sample function runs. A component that
 * changed a record in place would therefore alter the other samples too.
 */
import { View } from 'react-native';
import { hp, newColors, wp } from '@/core/theme';
import type { StockCardRow, TableCell } from '@/core/types';
import {
  CardButton,
  DashboardIndicesCard,
  DetailChip,
  EmptyHoldings,
  HighLowIndicator,
  HighLowIndicatorChart,
  HoldingsCard,
  InputFieldWithTag,
  ScreenerStockCard,
} from '@/ui/display';

/**
 * Used wherever a name must overflow. Besides its length it holds an ampersand and a bold tag, so
 * it also shows how a component treats markup inside a name. The chart and table samples import it
 * as well.
 */
export const LONG =
  'Amalgamated Hindustan & Deccan Sugar <b>Refineries</b> and Distilleries (Holdings) Ltd.';

/**
 * Both methods do nothing, so a press leaves the page as it is. A component that calls another
 * navigation method would find it undefined.
 */
const navigation = { push: () => undefined, navigate: () => undefined };

const flags = [
  { label: 'Strong Performer', color: 'positive', urlWithDomain: 'https://practice.test/insight' },
  { label: 'Falling Comet', color: 'negative' },
  { label: 'Never shown', color: 'neutral' },
];

/**
 * The value field takes several shapes here: text, number, null, and objects for the chart, range
 * and momentum cells. Null and 0 are both present because an absent figure must stay distinct from
 * a real zero. In the range cell, 104 lies about 49% of the way from 98.2 to 110.
 */
const cells: TableCell[] = [
  { unique_name: 'get_full_name', name: 'Stock Name', value: 'Vindhya Motors' },
  { unique_name: 'currentPrice', name: 'LTP', type: 'number', value: 1234.567 },
  { unique_name: 'day_changeP', name: 'Day Change %', unit: '%', value: -1.234 },
  { unique_name: 'mcap', name: 'Market Capitalization in Crores of Rupees', value: 123456789.12 },
  { unique_name: 'pe', name: 'PE TTM', value: null },
  { unique_name: 'ad', name: 'Advance/Decline', value: '12/8' },
  {
    unique_name: 'trend',
    name: 'Price Chart',
    value: { data: [1, 3, 2, 5, 4], color: newColors.ACCENT_GREEN },
  },
  {
    unique_name: 'getpriceAnalysisMobileJson',
    name: 'Day Range',
    value: { low: 98.2, high: 110, currentPrice: 104, changePercent: -1.5, name: 'Day range' },
  },
  {
    unique_name: 'momentum',
    name: 'Momentum',
    unit: 'value_label',
    value: { value: 62, label: 'technically strong', label_color: 'positive' },
  },
  { unique_name: 'history', name: 'History', type: 'iconCol', value: 'https://practice.test/h' },
  { unique_name: 'zero', name: 'Zero', value: 0 },
];

const vindhya: StockCardRow = {
  obj: {
    stock_id: 1,
    NSEcode: 'VINDHYA',
    full_name: 'Vindhya Motors',
    page_type: 2,
    country: 'IN',
    d_value: 60,
    d_color: 'positive',
    v_color: 'neutral',
    m_color: 'negative',
    stockMetaData: { flagData: flags },
    portfolio: 'Family',
    monthChangeInSharesP: 2.5,
    addedPrice: 1100.256,
    addedDate: '2025-01-05',
    daysSinceAdded: '12 days',
    extraInfo: '41 COMPANIES',
  },
  array: cells,
};

/**
 * The slice copies the array but not its cells, so a change to one of the first three entries of
 * cells shows in this record too. monthChangeInSharesP is a text here and a number in the record
 * above, and page_type is a text instead of a number.
 */
const longNamed: StockCardRow = {
  obj: {
    stock_id: 2,
    BSEcode: '500123',
    get_full_name: LONG,
    page_type: 'Mutual Funds',
    monthChangeInSharesP: 'New',
    d_value: 1,
  },
  array: cells.slice(0, 3),
};

/**
 * The amounts follow from one sale at a loss: 25 shares bought at 120.4 cost 3010 and sold at 100
 * bring 2500. Change quantity, prices and totals together, or the card will contradict itself.
 */
const transaction: StockCardRow = {
  obj: { stock_id: 3, full_name: 'Kaveri Steel' },
  array: [
    { unique_name: 'qty', name: 'Quantity', value: 25 },
    { unique_name: 'openprice', name: 'Buy Price', value: 120.4 },
    { unique_name: 'closeprice', name: 'Sell Price', value: 100 },
    { unique_name: 'open_date', name: 'Buy Date', value: '2024-01-05' },
    { unique_name: 'cagr', name: 'CAGR', unit: '%', value: -12.345 },
    { unique_name: 'sold_value', name: 'Sold Value', value: 2500 },
    { unique_name: 'total_invested', name: 'Total Invested', value: 3010 },
    { unique_name: 'realized_gain', name: 'Realized Gain', value: -510.04 },
    { unique_name: 'realized_gainP', name: 'Realized Gain %', value: -16.94 },
    { unique_name: 'notes', name: 'Notes', value: 'never shown' },
  ],
};

/**
 * The figures agree with one another: 10 × 98.75 = 987.5, and 987.5 − 1234.56 = −247.06, which is
 * −20.01% of the amount invested. The day's change is positive while the total gain is negative,
 * so both signs appear on one card.
 */
const holding: StockCardRow = {
  obj: {
    stock_id: 4,
    shortname: 'Nilgiri Tea',
    get_full_name: 'Nilgiri Tea Estates',
    qty: 10,
    d_color: 'positive',
    stockMetaData: { flagData: flags },
    portfolio_name: 'Family',
  },
  array: [
    { unique_name: 'get_full_name', name: 'Stock Name', value: 'Nilgiri Tea Estates' },
    { unique_name: 'qty', name: 'Qty', value: 10 },
    { unique_name: 'lastprice', name: 'Last Price', value: 98.75 },
    { unique_name: 'current_value', name: 'Current Value', value: 987.5 },
    { unique_name: 'unrealized_gain', name: 'Unrealized P&L', value: -247.06 },
    { unique_name: 'unrealized_gainP', name: 'Unrealized P&L %', unit: '%', value: -20.01 },
    { unique_name: 'day_change', name: 'Day Change', value: 1500 },
    { unique_name: 'day_changeP', name: 'Day Change %', unit: '%', value: 2.345 },
    { unique_name: 'total_invested', name: 'Total Invested', value: 1234.56 },
    { unique_name: 'open_date', name: 'Open Date', value: '2025-01-05' },
  ],
};

/**
 * The entries are functions, so importing the module draws nothing. The range samples put the
 * price inside, above and below its limits: with 100 to 200, a price of 150 is the middle, while
 * 250 and 80 fall outside.
 */
export const Cards = {
  'Stock card, expanded': () => (
    <ScreenerStockCard
      stock={vindhya}
      index={0}
      navigation={navigation}
      relatedPortfolio
      amountStatusWithDate
      watchlistBtnState={false}
    />
  ),
  'Stock card, collapsed': () => <ScreenerStockCard stock={vindhya} navigation={navigation} />,
  'Stock card, long name': () => <ScreenerStockCard stock={longNamed} isOpen stockNameLines={2} />,
  'Stock card, realized sale': () => (
    <ScreenerStockCard stock={transaction} appliedPageName="transactions" index={0} />
  ),
  'Stock card without a value': () => <ScreenerStockCard stock={{ obj: {}, array: [] }} isOpen />,
  // The current value of 987.5 is exactly a quarter of the 3950 passed as the total. The filtered
  // sample below passes a total of 0 for the same holding.
  Holding: () => (
    <HoldingsCard stock={holding} index={0} totalCurrentValue={3950} highlightNegatives />
  ),
  'Holding under a table filter': () => (
    <HoldingsCard stock={holding} isTableTopFilterActive totalCurrentValue={0} />
  ),
  'Holding without a value': () => (
    <HoldingsCard stock={{ obj: { shortname: LONG }, array: [] }} position />
  ),
  Purchase: () => (
    <HoldingsCard stock={holding} disableJQX highlightNegatives>
      <CardButton ButtonName="Edit" disableImg />
    </HoldingsCard>
  ),
  'Small widgets of the portfolio': () => (
    <View style={{ gap: 8, height: hp(62) }}>
      <View style={{ flexDirection: 'row' }}>
        <DetailChip firstDetail="+1,500" secondDetail="2.3 %" />
      </View>
      <InputFieldWithTag label="Quantity" placeholder="Available : 10" />
      <EmptyHoldings />
    </View>
  ),
  'Ranges in cells': () => (
    <View style={{ flexDirection: 'row', gap: 8 }}>
      {[
        { low: 100, high: 200, currentPrice: 150, changePercent: 0, name: 'Week' },
        { low: 100, high: 200, currentPrice: 250, changePercent: -1.5, color: 'positive' },
        { low: 100, high: 200, currentPrice: 80, changePercent: 3 },
        undefined,
      ].map((data, index) => (
        <View key={index} style={{ width: wp(21) }}>
          <HighLowIndicatorChart data={data} itemPositionStyles="center" />
        </View>
      ))}
    </View>
  ),
  'Last price on its track': () => (
    <View style={{ gap: 8, padding: 16 }}>
      <HighLowIndicator low={10.2} high={10.8} current={10.5} />
      <HighLowIndicator low={100} high={200} current={80} />
      <HighLowIndicator low={100} high={200} current={198.5} />
      <HighLowIndicator />
    </View>
  ),
  // The entries lose fields step by step: the second has no stock_id, and the third has nothing
  // but a price of zero.
  Indices: () => (
    <DashboardIndicesCard
      navigation={navigation}
      dashboard={[
        {
          get_full_name: 'Bharat 50',
          currentPrice: 12345.67,
          dayChangeP: 0.04,
          lastUpdatedWithtz: '3:29 PM IST',
          stock_id: 1,
        },
        {
          get_full_name: 'Bharat 50 Futures of the Coming Month',
          currentPrice: 12345.67,
          dayChangeP: -1.2,
          isCfd: true,
          lastUpdatedWithtz: '3:29 PM IST',
        },
        { currentPrice: 0 },
      ]}
    />
  ),
};
