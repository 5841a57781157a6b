import {
  mapStockChartData,
  mapStockShareholdingData,
  mapStockTechnicalData,
  mapTableData,
  type StockTechnicalBody,
} from './stockMappers';

test('cells go by unique name, then by name, and are dropped without a column', () => {
  expect(mapTableData([{ unique_name: 'a' }, { name: 'B' }], [[1, 2, 3]])).toEqual([
    { a: 1, B: 2 },
  ]);
});

test('technicals leave out what the reply does not hold', () => {
  const body: StockTechnicalBody = {
    technicals_orders: ['rsi', 'missing', 'macd'],
    parameters: {
      ma_signal: {},
      sma_parameters: [],
      ema_parameters: [{ name: 'EMA' }],
      oscillator_signal: { name: 'Sell' },
      available_frequency: { Daily: 24, Hourly: 1 },
      pivot_level: { r1: { value: 101.456, name: 'R1' }, r2: { value: 0 }, r3: null },
      current_price: '1,204.5' as never,
      price_analysis: [{ name: '1 Week', change: '-12.5' as never, high: null }],
      rsi: { value: 40, insight: { shorttext: 'Mid', longtext: 'Between' } },
      macd: { value: 1 },
    },
  };
  const data = mapStockTechnicalData(body);
  expect(data.technical).toMatchObject([{ value: 40, st: 'Mid', lt: 'Between' }, { value: 1 }]);
  expect(data.pivotData).toEqual({ r1: { value: 101.46, name: 'R1' }, r2: { value: 0 }, r3: null });
  expect(data.movingAverages).toEqual({ ema_parameters: [{ name: 'EMA' }] });
  expect(data.oscillatorData).toEqual({ oscillator_signal: { name: 'Sell' } });
  expect(data.stock.currentPrice).toBe(1204.5);
  expect(data.priceAnalysis).toEqual([{ name: '1 Week', change: -12.5, high: null }]);
  expect(data.availableFrequency).toEqual([
    { name: 'Daily', value: 24 },
    { name: 'Hourly', value: 1 },
  ]);
});

test('shareholding keeps the three columns that the first row names, and the reply as it is', () => {
  const body = {
    stockHeaders: [{ unique_name: 'NSEcode' }],
    stockData: ['ABC'],
    dateList: ['A', 'B', 'C'],
    summaryData: [
      ['Type', 'Holding', 'holdingId'],
      ['Promoter', 51.2, 'x', 'more'],
    ],
    categoryList: [
      { key: 'mf', title: 'Mutual Funds' },
      { key: 'fii', title: 'FII' },
    ],
    mf: { tableHeaders: [{ unique_name: 'name' }], tableData: [['Fund A']] },
  };
  const data = mapStockShareholdingData(body);
  expect(data.summary).toEqual([{ Type: 'Promoter', Holding: 51.2, holdingId: 'x' }]);
  expect(data.dateList).toEqual(['C', 'B', 'A']);
  expect(body.dateList).toEqual(['A', 'B', 'C']);
  expect(data.detailedHolding).toEqual([
    { title: 'Mutual Funds', holdingData: [{ name: 'Fund A' }] },
    { title: 'FII', holdingData: [] },
  ]);
  expect(mapStockShareholdingData({ ...body, summaryData: null }).summary).toEqual([]);
});

test('a chart of whole days alone is a chart', () => {
  const headers = [{ unique_name: 'date' }, { unique_name: 'last_price' }];
  const body = { eodHeaders: headers, eodDataLastWeek: [['b', 2]], eodData: [['a', 1]] };
  expect(mapStockChartData(body)).toMatchObject({
    eod: [
      { date: 'b', last_price: 2 },
      { date: 'a', last_price: 1 },
    ],
    live: [],
    stockPriceChangePData: {},
  });
});
