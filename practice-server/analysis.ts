// The analysis tabs of a stock: technicals, shareholding, corporate actions, metrics and notes.
import { ownOf } from './lists.ts';
import { latestSession, longDate, monthName, quarterEnds, sessions } from './market/calendar.ts';
import { type EventKind, eventsOf } from './market/events.ts';
import {
  dividendOf,
  exponentialAverage,
  factsOf,
  type Mood,
  moodOf,
  moodOfChange,
  movingAverage,
  priceInsight,
  scoresOf,
  strength,
} from './market/facts.ts';
import {
  CATEGORIES,
  type Category,
  type Holder,
  holders,
  ownership,
  pledged,
  QUARTERS,
} from './market/holders.ts';
import {
  byCode,
  historyOf,
  type Instrument,
  inCandles,
  instrument,
  type Period,
  quote,
  span,
} from './market/market.ts';
import { between, randomFrom, round } from './market/random.ts';
import {
  type Answer,
  type Call,
  columns,
  number,
  ok,
  personal,
  type Route,
  type Routes,
  refuse,
  text,
} from './route.ts';
import { closingTime, single, table } from './rows.ts';
import { aboutStock, headline, shareholdingSummary, technicals, words } from './stock.ts';
import { holdingHistory } from './superstars.ts';

const FREQUENCIES = {
  Day: 24,
  '5 Min': 5,
  '15 Min': 15,
  '30 Min': 30,
  '1 Hr': 60,
  '1 Week': 7,
  '1 Month': 31,
};

const DAILY = 24;
/** What a candle is called in the names of averages. */
const CANDLES: Record<number, string> = { [DAILY]: 'Day', 7: 'Week', 31: 'Month' };

const AVERAGES = [5, 10, 20, 30, 50, 100, 150, 200];

const averages = (
  one: Instrument,
  of: (one: Instrument, days: number) => number | null,
  kind: string,
  candle: string,
) => {
  const readings = AVERAGES.flatMap((days) => {
    const value = of(one, days);
    return value === null
      ? []
      : [
          {
            name: candle.includes(' ') ? `${kind.toUpperCase()} ${days}` : `${days} ${candle}`,
            value,
            color: one.price >= value ? 'positive' : 'negative',
          },
        ];
  });
  const bullish = readings.filter((reading) => reading.color === 'positive').length;
  const color = moodOf(bullish / (readings.length || 1), 0.6, 0.4);
  return {
    readings,
    signal: {
      [`${kind}_bullish`]: bullish,
      [`${kind}_bearish`]: readings.length - bullish,
      [`${kind}_total`]: readings.length,
      [`${kind}_insight`]: `The price is above ${bullish} out of ${readings.length} ${kind.toUpperCase()}s.`,
      [`${kind}_insight_color`]: color,
    },
  };
};

const oscillators = (one: Instrument) => {
  const rsi = strength(one);
  const { close, high, low } = historyOf(one);
  const top = Math.max(...high.subarray(0, 14));
  const bottom = Math.min(...low.subarray(0, 14));
  const stochastic = round(((one.price - bottom) / (top - bottom || 1)) * 100, 1);
  const then = close[12] ?? one.price;
  const change = round(((one.price - then) / then) * 100);
  const list = [
    { name: 'RSI(14)', value: rsi, color: moodOf(rsi, 50, 45) },
    { name: 'Stochastic', value: stochastic, color: moodOf(stochastic, 50, 45) },
    { name: 'Williams %R', value: round(stochastic - 100, 1), color: moodOf(stochastic, 50, 45) },
    { name: 'ROC(12)', value: change, color: moodOfChange(change) },
  ];
  const bullish = list.filter((reading) => reading.color === 'positive').length;
  const bearish = list.filter((reading) => reading.color === 'negative').length;
  return {
    oscillator_parameter: list,
    oscillator_signal: {
      bullish,
      bearish,
      insight: `${bullish} of ${list.length} oscillators point upwards.`,
      color: moodOf(bullish - bearish, 1, 0),
    },
  };
};

/** Support and resistance from the day's high, low and close. */
const pivots = (one: Instrument) => {
  const { high, low, price } = quote(one);
  const middle = (high + low + price) / 3;
  const level = (value: number, color: Mood) => ({ value: round(value, 4), color });
  return {
    pivot_point: level(middle, price >= middle ? 'positive' : 'negative'),
    R1: level(2 * middle - low, 'positive'),
    R2: level(middle + high - low, 'positive'),
    R3: level(high + 2 * (middle - low), 'positive'),
    S1: level(2 * middle - high, 'negative'),
    S2: level(middle - high + low, 'negative'),
    S3: level(low - 2 * (high - middle), 'negative'),
  };
};

const volumes = (one: Instrument) => {
  const { volume } = historyOf(one);
  const random = randomFrom(`deliveries of ${one.name}`);
  const row = (period: string, days: number) => {
    const part = volume.subarray(0, days);
    const usual = part.reduce((sum, value) => sum + value, 0) / (part.length || 1);
    const share = round(between(random, 28, 66), 1);
    return {
      period,
      cvol: Math.round(usual),
      delivery_avg: share,
      delivery_vol: Math.round((usual * share) / 100),
    };
  };
  return table(
    columns(
      'period|Period',
      'cvol|Volume|number',
      'delivery_avg|Delivery %|number|%',
      'delivery_vol|Delivery|number',
    ),
    [row('Day', 1), row('Week', 5), row('Month', 21), row('6 Months', 126)],
  );
};

const PATTERNS = {
  bullish: {
    name: 'Bullish Engulfing',
    description: 'A falling day is followed by a rising one whose body covers it whole.',
    significance: 'Buyers have taken over from sellers; a fall may be ending.',
    videourl: 'https://videos.example/bullish-engulfing',
  },
  bearish: {
    name: 'Bearish Engulfing',
    description: 'A rising day is followed by a falling one whose body covers it whole.',
    significance: 'Sellers have taken over from buyers; a rise may be ending.',
    videourl: '',
  },
  doji: {
    name: 'Doji',
    description: 'Opening and closing price are almost the same.',
    significance: 'Neither side won the day; the trend may pause.',
    videourl: '',
  },
};

const volumeInsight = (one: Instrument) => {
  const { volume } = historyOf(one);
  const usual = volume.subarray(0, 21).reduce((sum, value) => sum + value, 0) / 21;
  const times = round((volume[0] ?? 0) / (usual || 1), 1);
  return one.index
    ? []
    : [
        {
          longtext: `${times} times the month's average volume was traded.`,
          color: moodOf(times, 1.2, 0.6),
        },
      ];
};

/** Patterns that the last two days really show. */
const candlesticks = (one: Instrument) => {
  const { open, close } = historyOf(one);
  const [o, c, o1, c1] = [open[0], close[0], open[1], close[1]] as number[] as [
    number,
    number,
    number,
    number,
  ];
  const bullish = c > o && c1 < o1 && c >= o1 && o <= c1 ? [PATTERNS.bullish] : [];
  const bearish = c < o && c1 > o1 && c <= o1 && o >= c1 ? [PATTERNS.bearish] : [];
  if (Math.abs(c - o) / c < 0.001) (c >= o ? bullish : bearish).push(PATTERNS.doji);
  return { bullish_candlestick: bullish, bearish_candlestick: bearish };
};

const LOOK_BACK: readonly (readonly [string, Period])[] = [
  ['1 Week', 'week'],
  ['1 Month', 'month'],
  ['3 Months', 'quarter'],
  ['6 Months', 'halfYear'],
  ['1 Year', 'year'],
  ['5 Years', 'fiveYear'],
];

const technicalPage = (one: Instrument, frequency: number): Answer => {
  const now = quote(one);
  const seen = frequency === DAILY ? one : inCandles(one, frequency);
  const candle = CANDLES[frequency] ?? `${frequency} Min`;
  const simple = averages(seen, movingAverage, 'sma', candle);
  const exponential = averages(seen, exponentialAverage, 'ema', candle);
  const readings = technicals(seen, candle);
  const keys = readings.map((reading) => reading.name.toLowerCase().replaceAll(/[^a-z0-9]+/g, '_'));
  const score = one.kind === 'Equity' ? scoresOf(one).m : strength(one);
  const color = moodOf(score, 60, 35);
  const beta = Number(readings.at(-1)?.value ?? 1);
  const insight = priceInsight(one);
  return ok({
    technicals_orders: keys,
    parameters: {
      ...Object.fromEntries(
        readings.map(({ name, value, color: mood, st, lt }, i) => [
          keys[i],
          { name, value, color: mood, insight: { shorttext: st, longtext: lt } },
        ]),
      ),
      momentum: {
        name: 'momentum score',
        value: score,
        color,
        insight: {
          shorttext: `Technically ${words(color, 'bullish', 'neutral', 'bearish')}`,
          longtext:
            'One figure for the trend, made of averages, strength and past returns. 100 is the best.',
        },
      },
      available_frequency: FREQUENCIES,
      minutes_technicals: one.kind === 'Equity' && one.country.code === 'IND',
      last_modified: `${longDate(latestSession(one.country))}, ${closingTime(one)}`,
      ma_signal: { ...simple.signal, ...exponential.signal },
      sma_parameters: simple.readings,
      ema_parameters: exponential.readings,
      ...oscillators(seen),
      price_analysis: LOOK_BACK.flatMap(([name, period]) => {
        const found = span(one, period);
        return found
          ? [
              {
                name,
                change: found.change,
                changePercent: found.changeP,
                high: found.high,
                low: found.low,
                startPrice: round(one.price - found.change),
              },
            ]
          : [];
      }),
      price_insight: [{ longtext: insight.text, color: insight.color }],
      technicals_insight: volumeInsight(one),
      volume_analysis: one.index ? {} : volumes(one),
      beta_analysis: ['1 Month', '3 Month', '1 Year', '3 Year'].map((label, i) => ({
        label,
        data: round(beta * (1 + (i - 2) * 0.06)),
        color: moodOf(-beta, -0.9, -1.3),
      })),
      beta_insight: [
        {
          longtext: beta > 1 ? 'Moves more than the market.' : 'Moves less than the market.',
          color: moodOf(-beta, -1, -1.3),
        },
      ],
      pivot_level: pivots(one),
      pivot_insight: [],
      candlesticks_active: candlesticks(one),
      current_price: now.price,
      day_low: now.low,
      day_high: now.high,
      day_change: now.change,
      day_changeP: now.changeP,
      startPrice: now.open,
      page_type: one.kind,
      NSEcode: one.nse,
      BSEcode: one.bse,
      get_full_name: one.name,
      stock_id: one.id,
    },
  });
};

// Shareholding

const quarterValue = (end: string): string => end.replaceAll('-', '');
const CHART_KEYS: Record<Category, string> = {
  Promoter: 'Promoter',
  FII: 'FII',
  'Mutual Funds': 'MF',
  'Other Institutions': 'Others',
  Public: 'Public',
};

const categoryInsight = (one: Instrument, category: Category, quarter: number) => {
  const now = ownership(one)[quarter]?.percent[category] ?? 0;
  const before = ownership(one)[quarter + 1]?.percent[category] ?? now;
  const change = round(now - before);
  if (!change) return [];
  const verb = change > 0 ? 'increased' : 'decreased';
  return [
    [
      category,
      `${category} ${verb} their holding by ${Math.abs(change)}% to ${now}%.`,
      moodOfChange(change),
    ],
  ];
};

const sharesOf = (stock: Instrument, holder: Holder, quarter: number) => ({
  holding_name: holder.name,
  holding_percent: holder.percent[quarter] ?? 0,
  shares_pledged_percentage: pledged(stock, holder.category),
  holdingId: `${stock.id}-${holder.id}`,
  owner_id: holder.investor?.id ?? holder.id,
  catName: holder.category,
});

const shareholding = (one: Instrument, call: Call): Answer => {
  const ends = quarterEnds(QUARTERS);
  const quarter = Math.max(0, ends.map(quarterValue).indexOf(text(call, 'quarterString')));
  const head = columns(
    'holding_name|Name',
    'holding_percent|Holding|number|%',
    'shares_pledged_percentage|Pledged|number|%',
    'holdingId|Holding id|hidden',
    'owner_id|Owner id|hidden',
    'catName|Category|hidden',
  );
  const named = CATEGORIES.map((category) => ({
    key: CHART_KEYS[category].toLowerCase(),
    title: category,
    rows: holders(one)
      .filter((holder) => holder.category === category && holder.percent[quarter])
      .map((holder) => sharesOf(one, holder, quarter)),
  }));
  return ok({
    ...single(headline(one)),
    insights: Object.fromEntries(
      CATEGORIES.map((category) => [CHART_KEYS[category], categoryInsight(one, category, quarter)]),
    ),
    chartData: Object.fromEntries(
      CATEGORIES.map((category) => [
        CHART_KEYS[category],
        [
          ['Quarter', category],
          ...[...ownership(one)]
            .reverse()
            .map((each) => [
              monthName(each.end),
              each.percent[category],
              ...(pledged(one, category) ? [null, pledged(one, category)] : []),
            ]),
        ],
      ]),
    ),
    quarterString: quarterValue(ends[quarter] as string),
    dateList: ends.map((end) => [monthName(end), quarterValue(end)]).reverse(),
    summaryData: shareholdingSummary(one, quarter),
    categoryList: named.map(({ key, title }) => ({ key, title })),
    ...Object.fromEntries(named.map(({ key, rows }) => [key, table(head, rows)])),
  });
};

/** The form for other countries, by month and with other names for the same things. */
const ABROAD: readonly (readonly [string, string, string, string, readonly Category[]])[] = [
  ['Insider Data', 'InsiderData', 'promoter', 'Insiders', ['Promoter']],
  [
    'Fund Company Data',
    'FundCompanyData',
    'Institutional',
    'Institutions',
    ['FII', 'Other Institutions'],
  ],
  ['Mutual Fund Data', 'MutualFundData', 'MF', 'Mutual Funds', ['Mutual Funds']],
  ['Others Data', '', '', '', ['Public']],
];

const ownershipAbroad = (call: Call): Answer => {
  const one = byCode(text(call, 'stockCode'));
  if (!one) return refuse(1, 'No such stock');
  const months = quarterEnds(QUARTERS).map(monthName);
  const month = Math.max(0, months.indexOf(text(call, 'monthString')));
  const sum = (categories: readonly Category[], at: number) =>
    round(categories.reduce((total, each) => total + (ownership(one)[at]?.percent[each] ?? 0), 0));
  const named = ABROAD.filter(([, chart]) => chart);
  return ok({
    ...single(headline(one)),
    shInsights: Object.fromEntries(
      named.map(([, , insight, , categories]) => [
        insight,
        categories.flatMap((category) => categoryInsight(one, category, month)),
      ]),
    ),
    ...Object.fromEntries(
      named.map(([, chart, , , categories]) => [
        chart,
        [['Month', chart], ...months.map((label, at) => [label, sum(categories, at)]).reverse()],
      ]),
    ),
    shSummaryData: [
      ['Type', 'Holding'],
      ...ABROAD.map(([type, , , , categories]) => [type, sum(categories, month)]),
    ],
    quarterString: months[month],
    dateList: months,
    categoryList: named.map(([, chart, , title]) => ({ key: chart, title })),
    shTableData: Object.fromEntries(
      named.map(([, chart, , , categories]) => [
        chart,
        holders(one)
          .filter((holder) => categories.includes(holder.category))
          .map((holder) => ({
            name: holder.name,
            holdP: holder.percent[month] ?? 0,
            sh_id: holder.id,
            owner_id: holder.investor?.id ?? holder.id,
            catName: holder.category,
          })),
      ]),
    ),
  });
};

/** A holding is named by its stock and, behind the dash, a category's place or a holder's id. */
const history = (call: Call): Answer => {
  const [stockId, part = ''] = text(call, 'holdingId').split('-');
  const one = instrument(stockId);
  if (!one) return refuse(1, 'No such holding');
  const category = CATEGORIES[Number(part)];
  if (category) {
    return ok(
      holdingHistory(
        one,
        category,
        ownership(one).map((quarter) => quarter.percent[category]),
        pledged(one, category),
      ),
    );
  }
  const holder = holders(one).find((each) => String(each.id) === part);
  return holder
    ? ok(holdingHistory(one, holder.name, holder.percent, pledged(one, holder.category)))
    : refuse(1, 'No such holding');
};

// Corporate actions

const corporateActions = (one: Instrument): Answer => {
  const random = randomFrom(`actions of ${one.name}`);
  const days = sessions(one.country);
  const at = (session: number) => days[Math.min(session, one.age - 1)] as string;
  const { dividendYield } = factsOf(one);
  const dividends =
    dividendYield < 0.3
      ? []
      : [0, 1, 2, 3]
          .map((year) => {
            const session = Math.round(90 + year * 250 + between(random, 0, 20));
            const price = historyOf(one).close[Math.min(session, one.age - 1)] ?? one.price;
            return {
              exdate: at(session),
              amount: dividendOf(one, price),
              dividend_type: year % 2 ? 'Interim' : 'Final',
              record_date: at(Math.max(0, session - 1)),
              instrument_type: 'Equity Share',
            };
          })
          .filter((_, year) => 90 + year * 250 < one.age);
  const event = (chance: number, ratiotext: string) => {
    if (random() > chance) return [];
    const session = Math.round(between(random, 200, Math.max(201, one.age - 20)));
    return [{ exdate: at(session), ratiotext, record_date: at(session - 1) }];
  };
  const section = (tableData: unknown[], insights: string[]) => ({ tableData, insights });
  const paid = round(dividends.reduce((sum, each) => sum + each.amount, 0));
  const ahead = (kind: EventKind) => eventsOf(one).filter((each) => each.kind === kind);
  const planned = (kind: EventKind) =>
    ahead(kind).map(({ day, ratio }) => ({ exdate: day, ratiotext: ratio, record_date: day }));
  return ok({
    dividend: section(
      [
        ...ahead('Dividend').map(({ day, amount }) => ({
          exdate: day,
          amount,
          dividend_type: 'Interim',
          record_date: day,
          instrument_type: 'Equity Share',
        })),
        ...dividends,
      ],
      dividends.length
        ? [
            `${one.name} has paid ${one.country.symbol}${paid} per share in the last ${dividends.length} years.`,
          ]
        : [],
    ),
    bonus: section([...planned('Bonus'), ...event(0.35, '1:1')], []),
    split: section([...planned('Split'), ...event(0.3, '10:2')], []),
    rights: section(
      [
        ...ahead('Rights').map(({ day }) => [day, day]),
        ...(random() < 0.15 ? [[at(420), at(419)]] : []),
      ].map(([exDate, recordDate]) => ({
        exDate,
        ratioOffered: 1,
        ratioExist: 15,
        faceValueOffered: 10,
        rightsPremium: round(one.price * 0.7, 0),
        recordDate,
      })),
      [],
    ),
    boardMeeting: section(
      [
        ...[...ahead('BoardMeet'), ...ahead('Results')].map(({ day, purpose }) => ({
          board_meet_date: day,
          purpose: purpose || 'Quarterly results',
        })),
        ...[22, 86, 149, 212].map((session, i) => ({
          board_meet_date: at(session),
          purpose: i === 2 ? 'Audited results and dividend' : 'Quarterly results',
        })),
      ],
      [],
    ),
  });
};

// The user's own metrics and notes

const METRICS: readonly (readonly [string, string, (one: Instrument) => number | null])[] = [
  ['PE TTM', 'Valuation', (one) => factsOf(one).pe],
  ['Price to Book', 'Valuation', (one) => factsOf(one).pb],
  ['ROE Annual %', 'Profitability', (one) => factsOf(one).roe],
  ['Net Profit Margin %', 'Profitability', (one) => factsOf(one).margin],
  ['Debt to Equity', 'Balance sheet', (one) => factsOf(one).debtToEquity],
  ['Dividend Yield %', 'Dividends', (one) => factsOf(one).dividendYield],
  ['Profit Growth %', 'Growth', (one) => factsOf(one).growth],
  ['Piotroski Score', 'Balance sheet', (one) => factsOf(one).piotroski],
  ['Day RSI', 'Technical', strength],
  ['Day SMA50', 'Technical', (one) => movingAverage(one, 50)],
  ['Day SMA200', 'Technical', (one) => movingAverage(one, 200)],
  ['Month Change %', 'Price', (one) => span(one, 'month')?.changeP ?? null],
  ['Year Change %', 'Price', (one) => span(one, 'year')?.changeP ?? null],
];

const keyOf = (label: string): string => label.toLowerCase().replaceAll(/[^a-z0-9]+/g, '_');
const STANDARD = ['PE TTM', 'ROE Annual %', 'Debt to Equity', 'Day RSI'];
const SLOTS = 12;

/** Personal services of the stock page write their status as text. */
const noted = (answer: Route['answer']): Route => ({ ...personal(answer), textStatus: true });

const metrics = (one: Instrument, call: Call): Answer => {
  const own = ownOf(call).metrics;
  const chosen = own.length ? own : STANDARD;
  const found = METRICS.filter(([label]) => chosen.includes(label)).sort(
    ([a], [b]) => chosen.indexOf(a) - chosen.indexOf(b),
  );
  return ok({
    list_params: Object.fromEntries(
      found.map(([label, category, value]) => [
        keyOf(label),
        { title: label, shorttext: category, value: value(one), color: '' },
      ]),
    ),
    list_name: 'My Metrics',
    list_pk: 1,
    complete_param_list: found.map(([label]) => keyOf(label)),
    show_create_msg: !own.length,
    max_add_param_limit: SLOTS,
  });
};

const saveMetrics = (call: Call): Answer => {
  const labels = text(call, 'list_params').split(',').filter(Boolean);
  if (labels.length > SLOTS) return refuse(1, `Choose ${SLOTS} metrics at most`);
  ownOf(call).metrics = labels;
  return ok({}, { statusDescription: 'Metrics saved' });
};

const saveNote = (call: Call): Answer => {
  const one = instrument(call.fields.stock_id);
  if (!one) return refuse(1, 'No such stock');
  const data = call.fields.data as { add_notes?: unknown } | undefined;
  const note = typeof data?.add_notes === 'string' ? data.add_notes.slice(0, 1000) : '';
  const { notes } = ownOf(call);
  if (note) notes.set(one.id, note);
  else notes.delete(one.id);
  return ok({}, { statusDescription: note ? 'Note saved' : 'Note removed' });
};

const describe = (call: Call): Answer => {
  const name = text(call, 'describeName').toLowerCase();
  const found = Object.values(PATTERNS).find((pattern) => pattern.name.toLowerCase() === name);
  return found ? ok({ response: found }) : refuse(1, 'No description');
};

export const analysisRoutes: Routes = {
  // Stock and frequency stand in the path.
  'stock/technical-analysis-v2/': (call) =>
    aboutStock((one) => technicalPage(one, Number(call.rest[1]) || DAILY))({
      ...call,
      fields: { stock_id: call.rest[0] },
    }),
  'stock/share-holding-page-v2/': aboutStock(shareholding),
  'stock/ownership/': ownershipAbroad,
  'stock/holding/history/': history,
  // Asked for in the user's own country, wherever the stock is listed.
  'stock/corporate-actions/': (call) => {
    const { country = call.country } = instrument(call.fields.stock_id) ?? {};
    return aboutStock(corporateActions)({ ...call, country });
  },
  'descriptions/': describe,
  'stock/getStockMetricParameterListV2/': noted(aboutStock(metrics)),
  'stock/getAllSearchParameters/': noted(() =>
    ok({
      allparameters: JSON.stringify(
        METRICS.map(([label, category]) => ({ value: keyOf(label), label, category })),
      ),
    }),
  ),
  'stock/addEditParamsList/': noted(saveMetrics),
  'stock/getNotes/': noted((call) =>
    ok({ note: ownOf(call).notes.get(number(call, 'stock_id')) ?? null }),
  ),
  'stock/addEditNotes/': noted(saveNote),
};
