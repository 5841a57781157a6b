// The stock page: overview and price chart.
import { latestSession, longDate, moment, monthName, sessions } from './market/calendar.ts';
import {
  earnings,
  estimatesOf,
  exponentialAverage,
  factsOf,
  type Mood,
  moodOf,
  moodOfChange,
  movingAverage,
  peers,
  priceInsight,
  reportsOn,
  scoresOf,
  strength,
  verdict,
} from './market/facts.ts';
import { CATEGORIES, ownership } from './market/holders.ts';
import {
  changeP,
  groupNamed,
  historyOf,
  type Instrument,
  instrument,
  members,
  type Period,
  quote,
  size,
  span,
  ticks,
} from './market/market.ts';
import { between, randomFrom, round } from './market/random.ts';
import { type Answer, type Call, columns, ok, type Routes, refuse } from './route.ts';
import { closingTime, pageOf, scoreCells, single, table } from './rows.ts';

/**
 * Answers about the stock that a request names. A stock of another country is refused with the
 * status that makes the app offer to switch countries.
 */
export const aboutStock =
  (answer: (one: Instrument, call: Call) => Answer, field = 'stock_id') =>
  (call: Call): Answer => {
    const one = instrument(call.fields[field] ?? call.rest[0]);
    if (!one || one.kind === 'Mutual Funds') return refuse(1, 'No such stock');
    if (one.country !== call.country)
      return refuse(3, `This stock is listed in ${one.country.name}`);
    return answer(one, call);
  };

/** What no exchange trades has no price, and so nothing that follows from prices. */
const isTraded = (one: Instrument): boolean => one.age > 0;

const exchangeOf = (one: Instrument): string =>
  !isTraded(one) ? '' : one.nse ? one.country.exchange : 'BSE';

const UNQUOTED = { price: null, volume: null, change: null, changeP: null };

export const headline = (one: Instrument) => {
  const now = isTraded(one) ? quote(one) : UNQUOTED;
  const insight = isTraded(one)
    ? priceInsight(one)
    : { text: 'Not traded on an exchange', color: '' };
  const scores = one.kind === 'Equity' ? scoresOf(one) : null;
  const momentum = moodOf(strength(one), 55, 40);
  return {
    stock_id: one.id,
    page_type: one.kind,
    get_full_name: one.name,
    NSEcode: one.nse,
    BSEcode: one.bse,
    ISIN: one.isin,
    country: one.country.short,
    default_exchange: exchangeOf(one),
    industry_name: one.industry,
    current_p: now.price,
    vol_day: now.volume,
    price_insight: insight.text,
    price_insight_color: insight.color,
    day_change: now.change,
    day_changeP: now.changeP,
    week_change: span(one, 'week')?.change ?? null,
    week_changeP: changeP(one, 'week'),
    month_change: span(one, 'month')?.change ?? null,
    month_changeP: changeP(one, 'month'),
    year_change: span(one, 'year')?.change ?? null,
    year_changeP: changeP(one, 'year'),
    ...scoreCells(one),
    ...(scores
      ? {
          d_insight: `${words(scores.dColor, 'High', 'Medium', 'Low')} financial strength`,
          v_insight: `${words(scores.vColor, 'Attractive', 'Mid', 'Expensive')} valuation`,
          m_insight: `Technically ${words(scores.mColor, 'bullish', 'neutral', 'bearish')}`,
          JQX_classification_text: verdict(one).text,
          JQX_classification_color: verdict(one).color,
        }
      : isTraded(one) && {
          m_value: strength(one),
          m_color: momentum,
          m_insight: `Technically ${words(momentum, 'bullish', 'neutral', 'bearish')}`,
        }),
  };
};

export const words = <T>(mood: Mood, positive: T, neutral: T, negative: T): T =>
  ({ positive, neutral, negative })[mood];

const RANGES: readonly (readonly [Period, string, string, string, string])[] = [
  ['day', 'dayLow', 'dayHigh', '', ''],
  ['week', 'weekLow', 'weekHigh', '', ''],
  ['month', 'monthLow', 'monthHigh', '', ''],
  ['year', 'yearLow', 'yearHigh', '', ''],
  // The third spelling is the server's own.
  ['twoYear', 'twoYearLwo', 'twoYearHigh', 'twoYearChange', 'changeP_2yr'],
  ['threeYear', 'threeYearLow', 'threeYearHigh', 'threeYearChange', 'changeP_3yr'],
  ['fiveYear', 'fiveYearLow', 'fiveYearHigh', 'fiveYearChange', 'changeP_5yr'],
  ['tenYear', 'tenYearLow', 'tenYearHigh', 'tenYearChange', 'changeP_10yr'],
];

const returns = (one: Instrument): Record<string, unknown> => {
  const record: Record<string, unknown> = {
    volume_exchange_postfix: exchangeOf(one),
  };
  for (const [period, low, high, change, percent] of RANGES) {
    const found = span(one, period);
    record[low] = found?.low ?? null;
    record[high] = found?.high ?? null;
    if (change) record[change] = found?.change ?? null;
    if (percent) record[percent] = found?.changeP ?? null;
  }
  return record;
};

interface Reading {
  name: string;
  value: number | null;
  color: Mood | '';
  st: string;
  lt: string;
}

const reading = (
  name: string,
  value: number | null,
  color: Mood,
  st: string,
  lt: string,
): Reading =>
  value === null ? { name, value, color: '', st: '', lt: '' } : { name, value, color, st, lt };

const fundamentals = (one: Instrument): Reading[] => {
  const { pe, pb, roe, growth, debtToEquity, margin, piotroski } = factsOf(one);
  const rivals = peers(one).map((other) => factsOf(other).pe);
  const usual = round(rivals.reduce((sum, value) => sum + value, 0) / rivals.length, 1);
  const cheap = pe <= usual;
  const price = `The price is ${pe} times the earnings of the last four quarters.`;
  return [
    rivals.length === 0
      ? reading('PE TTM', pe, 'neutral', 'No rival is listed', price)
      : reading(
          'PE TTM',
          pe,
          cheap ? 'positive' : 'negative',
          `${cheap ? 'Below' : 'Above'} the industry's ${usual}`,
          `${price} Companies of the same industry trade at ${usual} times on average.`,
        ),
    reading(
      'Price to Book',
      pb,
      moodOf(-pb, -3, -8),
      words(moodOf(-pb, -3, -8), 'Modest', 'Average', 'Demanding'),
      `The price is ${pb} times what the company owns after its debts.`,
    ),
    reading(
      'ROE Annual %',
      roe,
      moodOf(roe, 18, 10),
      words(moodOf(roe, 18, 10), 'High', 'Average', 'Low'),
      `The company earned ${roe}% on its shareholders' money in the last year.`,
    ),
    reading(
      'Profit Growth %',
      growth,
      moodOf(growth, 12, 0),
      words(moodOf(growth, 12, 0), 'Growing well', 'Growing slowly', 'Shrinking'),
      `Profit changed by ${growth}% a year.`,
    ),
    reading(
      'Debt to Equity',
      debtToEquity,
      moodOf(-debtToEquity, -0.5, -1.1),
      words(moodOf(-debtToEquity, -0.5, -1.1), 'Little debt', 'Some debt', 'Much debt'),
      `For each unit of own money the company has borrowed ${debtToEquity}.`,
    ),
    reading(
      'Net Profit Margin %',
      margin,
      moodOf(margin, 15, 8),
      words(moodOf(margin, 15, 8), 'High', 'Average', 'Thin'),
      `${margin}% of the revenue is left as profit.`,
    ),
    reading(
      'Piotroski Score',
      piotroski,
      moodOf(piotroski, 7, 4),
      words(moodOf(piotroski, 7, 4), 'Strong financials', 'Stable financials', 'Weak financials'),
      'Nine checks of profit, debt and efficiency, one point each.',
    ),
  ];
};

/** `candle` is what the figures are taken from: days, unless others are asked for. */
export const technicals = (one: Instrument, candle = 'Day'): Reading[] => {
  const rsi = strength(one);
  const line = round((exponentialAverage(one, 12) ?? 0) - (exponentialAverage(one, 26) ?? 0));
  const beta = round(between(randomFrom(`beta of ${one.name}`), 0.6, 1.5));
  const against = (days: number) => {
    const average = movingAverage(one, days);
    const above = average !== null && one.price >= average;
    return reading(
      `${candle} SMA${days}`,
      average,
      above ? 'positive' : 'negative',
      `Price is ${above ? 'above' : 'below'} SMA${days}`,
      `The average closing price of the last ${days} ${candle.toLowerCase()}s.`,
    );
  };
  return [
    reading(
      `${candle} RSI`,
      rsi,
      moodOf(-Math.abs(rsi - 50), -20, -30),
      rsi > 70 ? 'RSI is overbought' : rsi < 30 ? 'RSI is oversold' : 'RSI is mid-range',
      'Compares the gains with the losses of the last 14 days. Above 70 counts as overbought, below 30 as oversold.',
    ),
    reading(
      `${candle} MACD`,
      line,
      moodOfChange(line),
      `MACD is ${line >= 0 ? 'above' : 'below'} its centre line`,
      'The distance between the 12 day and the 26 day exponential average.',
    ),
    against(50),
    against(200),
    reading(
      '1Yr Beta',
      beta,
      moodOf(-beta, -0.9, -1.3),
      words(moodOf(-beta, -0.9, -1.3), 'Calm', 'Moves with the market', 'Restless'),
      'How far the price moves when the whole market moves by one percent.',
    ),
  ];
};

export interface Point {
  title: string;
  screen: number;
}

/** What speaks for and against a company. Each point is one of the server's screeners. */
const swot = (one: Instrument): Record<string, Point[]> => {
  const { roe, growth, debtToEquity, pe, margin, dividendYield } = factsOf(one);
  const month = changeP(one, 'month') ?? 0;
  const year = changeP(one, 'year') ?? 0;
  const { upside } = estimatesOf(one);
  const when = (holds: boolean, title: string, screen: number) =>
    holds ? [{ title, screen }] : [];
  return {
    strengths: [
      ...when(roe > 15, 'High return on equity for the last year', 101),
      ...when(debtToEquity < 0.5, 'Company with low debt', 102),
      ...when(growth > 10, 'Growing profits in the last years', 103),
      ...when(margin > 14, 'Healthy profit margins', 104),
    ],
    weaknesses: [
      ...when(roe <= 12, 'Low return on equity', 111),
      ...when(debtToEquity >= 1, 'Company with high debt', 112),
      ...when(growth <= 0, 'Declining profits', 113),
      ...when(dividendYield < 0.3, 'Pays hardly any dividend', 114),
    ],
    opportunities: [
      ...when(pe < 22, 'Price is low compared with earnings', 121),
      ...when(upside > 8, 'Brokers expect a higher price', 122),
      ...when(month > 0, 'Rising in the last month', 123),
    ],
    threats: [
      ...when(pe > 42, 'Price is high compared with earnings', 131),
      ...when(year < -8, 'Lost value in the last year', 132),
      ...when(upside < 0, 'Brokers expect a lower price', 133),
    ],
  };
};

const swotTable = (one: Instrument) => {
  const headers = columns(
    'title|Title',
    'screen_id|Screener|hidden',
    'description|Description',
    'onlyAll|Only all|hidden',
    'bookmarkId|Bookmark|hidden',
    'isBookmarkable|Can be bookmarked|hidden',
  );
  const rows = Object.entries(swot(one)).map(([kind, points]) => [
    kind,
    points.map((point) => [
      point.title,
      point.screen,
      { description: point.title },
      false,
      null,
      true,
    ]),
  ]);
  return { tableHeaders: headers, tableData: Object.fromEntries(rows) };
};

/** Holder categories, under the names that the history sheet looks for. */
const HISTORY_KEYS: Record<string, string> = {
  'Mutual Funds': 'MF',
  'Other Institutions': 'Others',
};

export const shareholdingSummary = (one: Instrument, quarter = 0) => [
  ['Type', 'Holding', 'holdingId'],
  ...CATEGORIES.map((category, i) => [
    category,
    ownership(one)[quarter]?.percent[category] ?? 0,
    `${one.id}-${i}`,
  ]),
];

export const shareholdingCharts = (one: Instrument) =>
  Object.fromEntries(
    CATEGORIES.map((category) => [
      HISTORY_KEYS[category] ?? category,
      [
        ['Month', category],
        ...[...ownership(one)]
          .reverse()
          .map((quarter) => [monthName(quarter.end), quarter.percent[category]]),
      ],
    ]),
  );

const forecaster = (one: Instrument) => {
  const estimates = estimatesOf(one);
  const years = earnings(one);
  const now = years.find((year) => year.current);
  const beat = now?.actual ? (now.actual - now.average) / Math.abs(now.average) : 0;
  const beatWord = beat > 0.01 ? 'POSITIVE' : beat < -0.01 ? 'NEGATIVE' : 'NEUTRAL';
  const upWord = estimates.upside > 3 ? 'POSITIVE' : estimates.upside < -3 ? 'NEGATIVE' : 'NEUTRAL';
  const entry = (color: string, st: string) => ({ color, st });
  const outlook = entry(
    upWord,
    `Brokers expect the price to ${estimates.upside >= 0 ? 'rise' : 'fall'} by ${Math.abs(estimates.upside)}% within a year.`,
  );
  const insight = (performance: ReturnType<typeof entry>) => ({
    ANNUAL: { performanceInsight: performance, forwardInsight: outlook },
    st: outlook.st,
  });
  const beatText = `Earnings were ${round(Math.abs(beat) * 100, 1)}% ${beat >= 0 ? 'above' : 'below'} the estimate in the last financial year.`;
  const target = {
    ACTUAL: null,
    AVG: estimates.target.average,
    HIGH: estimates.target.high,
    LOW: estimates.target.low,
  };
  return {
    EPS: {
      params_name: 'EPS',
      ANNUAL: years.map((year) => ({
        qtr_end_date: year.end,
        is_past: year.past,
        is_current: year.current,
        ACTUAL: year.actual,
        AVG: year.average,
        HIGH: year.high,
        LOW: year.low,
      })),
      INSIGHT: insight(entry(beatWord, beatText)),
    },
    RECOMMENDATION: [
      {
        RECO_TEXT: { value: estimates.consensus },
        AVG_RECO_TEXT: estimates.consensus,
        NUMBER_OF_ANALYSTS: estimates.analysts,
        STRONG_BUY: { value: estimates.strongBuy },
        BUY: { value: estimates.buy },
        HOLD: { value: estimates.hold },
        SELL: { value: estimates.sell },
        STRONG_SELL: { value: estimates.strongSell },
        INSIGHT: insight(outlook),
      },
    ],
    TARGET_PRICE: {
      params_name: 'Target Price',
      ANNUAL: years
        .filter((year) => !year.past)
        .slice(0, 1)
        .map((year) => ({ qtr_end_date: year.end, is_past: false, is_current: false, ...target })),
      INSIGHT: insight(outlook),
    },
  };
};

export const brokerSummary = (one: Instrument) => {
  const reports = reportsOn(one);
  if (!reports.length) return {};
  const count = (...calls: string[]) =>
    reports.filter((report) => calls.includes(report.call)).length;
  const { average } = estimatesOf(one).target;
  return {
    broker_avg_target: average,
    broker_average_upside: round(((average - one.price) / one.price) * 100, 1),
    broker_buy_1Y: count('Buy', 'Accumulate'),
    broker_sell_1Y: count('Sell'),
    broker_hold_1Y: count('Hold'),
    broker_last_update: sessions(one.country)[reports[0]?.sessionsAgo ?? 0],
  };
};

const zone = (one: Instrument, origin: string) => {
  const value = round(between(randomFrom(`zone of ${one.name}`), 4, 96), 1);
  const color = moodOf(-value, -40, -70);
  return {
    buy_sell_value: value,
    color,
    insight: words(color, 'In the buy zone', 'In the neutral zone', 'In the sell zone'),
    buy_sell_webview_url: `${origin}/mapp/webview/buy-sell-zone/${one.id}/`,
  };
};

export const checklist = (one: Instrument) => {
  const { roe, growth, debtToEquity, pe, margin, piotroski, dividendYield } = factsOf(one);
  const month = changeP(one, 'month') ?? 0;
  return [
    { question: 'Does the company earn more than 15% on its own money?', pass: roe > 15 },
    { question: 'Have profits grown over the last years?', pass: growth > 0 },
    { question: 'Is the debt below the own money?', pass: debtToEquity < 1 },
    { question: 'Is the price below 30 times the earnings?', pass: pe < 30 },
    { question: 'Is at least a tenth of the revenue left as profit?', pass: margin >= 10 },
    { question: 'Are the financials sound by the nine checks?', pass: piotroski >= 6 },
    { question: 'Does it pay a dividend worth the name?', pass: dividendYield >= 1 },
    {
      question: 'Is the price above its average of 200 days?',
      pass: one.price > (movingAverage(one, 200) ?? 0),
    },
    { question: 'Has the price risen in the last month?', pass: month > 0 },
    { question: 'Do brokers expect a higher price?', pass: estimatesOf(one).upside > 0 },
  ];
};

const checks = (one: Instrument, origin: string) => {
  const list = checklist(one);
  const passed = list.filter((check) => check.pass).length;
  const color = moodOf(passed, 7, 4);
  return {
    total: list.length,
    positivesNum: passed,
    insight: `${words(color, 'Strong', 'Average', 'Weak')}: passes ${passed} of ${list.length} checks`,
    insightColor: color,
    webviewUrl: `${origin}/mapp/webview/checklist/${one.id}/`,
  };
};

export const about = (one: Instrument): string => {
  const { revenue, profit } = factsOf(one);
  const unit = one.country.sizeLabel;
  const amount = (value: number) =>
    `${one.country.symbol}${Math.round(value).toLocaleString(one.country.locale)} ${unit}`;
  return `${one.name} is a company in the ${one.industry} industry, part of ${one.sector}. In the last four quarters it had a revenue of ${amount(revenue)} and a profit of ${amount(profit)}. At today's price the whole company is worth ${amount(size(one) / one.country.sizeUnit)}.`;
};

const aboutIndex = (one: Instrument): string =>
  one.index
    ? `${one.name} follows ${members(one.index).length} companies, each with the weight of its size.`
    : `${one.name} follows an index and is traded like a share.`;

/** Some of the smaller companies are under the exchange's additional watch. */
const watched = (one: Instrument): boolean =>
  one.kind === 'Equity' && one.country.code === 'IND' && one.id % 11 === 0;

const overview = (one: Instrument, { origin }: Call): Answer => {
  const company = one.kind === 'Equity';
  const industry = groupNamed(one.industry);
  const month = changeP(one, 'month') ?? 0;
  return ok({
    ...single(headline(one)),
    datav2: returns(one),
    lastUpdated: isTraded(one)
      ? `${longDate(latestSession(one.country))}, ${closingTime(one)}`
      : null,
    sectorIndustryData: industry ? { industryName: industry.name, industryPk: industry.id } : null,
    asmData: watched(one)
      ? { st: 'ASM: Stage 1', url: `${origin}/mapp/webview/asm/${one.id}/`, color: 'negative' }
      : {},
    SWOTData: company ? swotTable(one) : {},
    summaryData: company ? shareholdingSummary(one) : [],
    shBarChartData: company ? shareholdingCharts(one) : {},
    fundamentalData: company ? fundamentals(one) : [],
    technicalData: isTraded(one) ? technicals(one) : [],
    buySellData: company ? zone(one, origin) : {},
    investmentChecklist: company ? checks(one, origin) : null,
    brokerSummaryData: company ? brokerSummary(one) : {},
    forcasterData: company ? forecaster(one) : null,
    manualInsight:
      company && Math.abs(month) > 4
        ? {
            shorttext: `${one.name} ${month > 0 ? 'gained' : 'lost'} ${Math.abs(month)}% in a month. See what moved it.`,
            url: pageOf(one, origin, 'news'),
          }
        : null,
    hasFundamentalPage: company,
    ce_available: company,
    report_available: company,
    advanceChartUrl: `${origin}/mapp/webview/advanced-chart/${one.id}/`,
    forecasterurl: company ? `${origin}/mapp/webview/forecaster/${one.id}/` : '',
    forecasterWhatIsUrl: company ? `${origin}/mapp/webview/faq/forecaster/` : '',
    corporateInfo: {
      isAvailable: company || Boolean(one.index || one.follows),
      companyInfo: company ? about(one) : aboutIndex(one),
    },
  });
};

/** Newest first. */
const endOfDay = (one: Instrument) => {
  const { open, high, low, close, volume } = historyOf(one);
  return sessions(one.country)
    .slice(0, one.age)
    .map((day, i) => [
      moment(one.country, day, one.country.closes),
      open[i],
      high[i],
      low[i],
      close[i],
      volume[i],
    ]);
};

const chart = (one: Instrument): Answer => {
  const rows = endOfDay(one);
  const oldest = historyOf(one).close[one.age - 1];
  return ok({
    eodHeaders: columns(
      'date|Date|date',
      'open_price|Open|number',
      'high_price|High|number',
      'low_price|Low|number',
      'last_price|Price|number',
      'volume|Volume|number',
    ),
    eodDataLastWeek: rows.slice(0, 5),
    eodData: rows.slice(5),
    ...(({ tableHeaders, tableData }) => ({ liveHeaders: tableHeaders, liveData: tableData }))(
      table(
        columns('date|Date|date', 'last_price|Price|number', 'volume|Volume|number'),
        ticks(one).map((tick) => ({
          date: moment(one.country, tick.day, tick.time),
          last_price: tick.price,
          volume: tick.volume,
        })),
      ),
    ),
    // Without a timeline there is no chart.
    ...(one.age > 0 && { defaultTimeline: '3M' }),
    stockPriceChangePData: {
      day_changeP: changeP(one, 'day'),
      week_changeP: changeP(one, 'week'),
      month_changeP: changeP(one, 'month'),
      qtr_changeP: changeP(one, 'quarter'),
      halfyr_changeP: changeP(one, 'halfYear'),
      year_changeP: changeP(one, 'year'),
      max_changeP: oldest ? round(((one.price - oldest) / oldest) * 100) : null,
    },
  });
};

export const stockRoutes: Routes = {
  'stock/overview-v4/': aboutStock(overview),
  'stock/ohlc/': aboutStock(chart),
};
