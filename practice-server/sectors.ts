// Sectors, industries and indices: how they moved, and the companies in them.
import { filtered } from './lists.ts';
import { breadth, factsOf, moodOf, scoresOf } from './market/facts.ts';
import {
  byCode,
  changeP,
  codeOf,
  type Group,
  groups,
  historyOf,
  type Instrument,
  instrument,
  listed,
  members,
  type Period,
  quote,
  size,
  span,
} from './market/market.ts';
import type { CountryRow } from './market/names.ts';
import { round } from './market/random.ts';
import { type Answer, type Call, columns, number, ok, type Routes, refuse } from './route.ts';
import { flagsById, scoreCells } from './rows.ts';

const PERIOD_PATHS: Record<string, [period: Period, column: string, name: string]> = {
  day: ['day', 'day_changeP', 'Day Change'],
  week: ['week', 'week_changeP', 'Week Change'],
  month: ['month', 'month_changeP', 'Month Change'],
  qtr: ['quarter', 'qtr_changeP', 'Qtr Change'],
  'half-yr': ['halfYear', 'half_yr_changeP', 'Half Year Change'],
  'full-yr': ['year', 'year_changeP', 'Year Change'],
  'three-yr': ['threeYear', 'three_yr_changeP', '3 Year Change'],
  'five-yr': ['fiveYear', 'five_yr_changeP', '5 Year Change'],
  'ten-yr': ['tenYear', 'ten_yr_changeP', '10 Year Change'],
};

const total = (stocks: readonly Instrument[], of: (one: Instrument) => number): number =>
  stocks.reduce((sum, one) => sum + of(one), 0);

/** Larger companies count for more. */
const weighted = (stocks: readonly Instrument[], of: (one: Instrument) => number): number =>
  round(total(stocks, (one) => of(one) * size(one)) / (total(stocks, size) || 1));

/** How a group's value has changed; those that were not listed then are left out. */
const groupChange = (stocks: readonly Instrument[], period: Period): number | null => {
  const old = stocks.filter((one) => span(one, period));
  const gain = total(old, (one) => (span(one, period)?.change ?? 0) * one.shares);
  const now = total(old, size);
  return old.length ? round((gain / (now - gain)) * 100) : null;
};

const marketValue = (stocks: readonly Instrument[], country: CountryRow): number =>
  round(total(stocks, size) / country.sizeUnit, 0);

/** The stronger the move, the stronger the colour. */
const tileColor = (change: number): string => {
  const shade = Math.min(3, Math.floor(Math.abs(change) / 1.2));
  const [reds, greens] = [
    ['#e7a09f', '#dc7471', '#cf4b48', '#b3373c'],
    ['#8fcfa9', '#54b67d', '#1d9a57', '#0b7a49'],
  ];
  return ((change < 0 ? reds : greens)[shade] ?? '') as string;
};

const tile = (name: string, change: number | null, area: number) => ({
  name,
  param_value: change ?? 0,
  disp_value: `${change ?? 0}%`,
  value: area,
  color: tileColor(change ?? 0),
});

interface Block {
  identity: Record<string, unknown>;
  name: string;
  stocks: Instrument[];
  changeOf: (period: Period) => number | null;
}

const inGroup = (group: Group, country: CountryRow): Instrument[] =>
  listed(country).filter((one) => one[group.kind] === group.name);

const groupBlocks = (kind: Group['kind'], country: CountryRow): Block[] =>
  groups
    .filter((group) => group.kind === kind)
    .map((group) => {
      const stocks = inGroup(group, country);
      return {
        identity: { pk: group.id, get_full_name: group.name },
        name: group.name,
        stocks,
        changeOf: (period: Period) => groupChange(stocks, period),
      };
    })
    .filter(({ stocks }) => stocks.length > 0);

const indexBlocks = (country: CountryRow): Block[] =>
  listed(country, 'Index').map((one) => ({
    identity: { pk: one.id, get_full_name: one.name, NSEcode: one.nse, BSEcode: one.bse },
    name: one.name,
    stocks: one.index ? members(one.index) : [],
    changeOf: (period) => changeP(one, period),
  }));

const dashboard = (call: Call): Answer => {
  const { country } = call;
  const chosen = PERIOD_PATHS[call.rest[0] ?? ''];
  if (!chosen) return refuse(1, 'No such period');
  const [period, changeParam] = chosen;
  // The chosen period comes first, the others after what the group is made of.
  const others = Object.values(PERIOD_PATHS).filter(([, column]) => column !== changeParam);
  const column = ([, id, name]: (typeof others)[number]) => `${id}|${name}|number|%`;
  const tableHeaders = columns(
    'stock_column|Name',
    column(chosen),
    'advance_decline|Advance/Decline',
    `market_cap|Mkt Cap ${country.sizeLabel}|number`,
    ...others.slice(0, 5).map(column),
    'pe|PE|number',
  );
  const block = (blocks: Block[]) => ({
    tableHeaders,
    tableData: blocks.map(({ identity, stocks, changeOf }) => {
      const { advance, decline } = breadth(stocks);
      return {
        stock_column: identity,
        companies_count: stocks.length,
        advance_decline: `${advance}/${decline}`,
        market_cap: marketValue(stocks, country),
        pe: weighted(stocks, (one) => factsOf(one).pe),
        ...Object.fromEntries(
          Object.values(PERIOD_PATHS).map(([each, id]) => [id, changeOf(each)]),
        ),
      };
    }),
    chart: blocks.map(({ name, stocks, changeOf }) =>
      tile(name, changeOf(period), marketValue(stocks, country)),
    ),
    changeParam,
  });
  return ok({
    sector: block(groupBlocks('sector', country)),
    industry: block(groupBlocks('industry', country)),
    index: block(indexBlocks(country)),
  });
};

// One group

const CONSTITUENT_COLUMNS = columns(
  'stock_id|Stock id|hidden',
  'stockName|Stock Name',
  'page_type|Page type|hidden',
  'd_value|Durability|hidden',
  'v_value|Valuation|hidden',
  'm_value|Momentum|hidden',
  'd_color|Durability colour|hidden',
  'v_color|Valuation colour|hidden',
  'm_color|Momentum colour|hidden',
  'currentPrice|LTP|number',
  'day_changeP|Day Change %|number|%',
  'sparkline3Mdata|3M Chart',
  'getpriceAnalysisMobileJson|Price Analysis',
  'week_changeP|Week Change %|number|%',
  'month_changeP|Month Change %|number|%',
  'year_changeP|Year Change %|number|%',
  'market_cap|Mkt Cap|number',
  'pe|PE|number',
  'roe|ROE %|number|%',
);

const RANGES = [
  ['day', 'Day'],
  ['month', 'Month'],
  ['year', 'Year'],
] as const;

const constituent = (one: Instrument) => ({
  stock_id: one.id,
  stockName: one.name,
  pageType: one.kind,
  NSEcode: one.nse,
  BSEcode: one.bse,
  ...scoreCells(one),
  currentPrice: one.price,
  day_changeP: quote(one).changeP,
  week_changeP: changeP(one, 'week'),
  month_changeP: changeP(one, 'month'),
  year_changeP: changeP(one, 'year'),
  market_cap: round(size(one) / one.country.sizeUnit, 0),
  pe: factsOf(one).pe,
  roe: factsOf(one).roe,
  sparkline3Mdata: [[...historyOf(one).close.subarray(0, 64)].reverse()],
  getpriceAnalysisMobileJson: Object.fromEntries(
    RANGES.flatMap(([period, name]) => {
      const range = span(one, period);
      if (!range) return [];
      const { high, low, changeP: changePercent } = range;
      return [[period, { name, high, low, changePercent }]];
    }),
  ),
});

const SHARES: [range: string, from: number][] = [
  ['< -5%', Number.NEGATIVE_INFINITY],
  ['-2 to -5%', -5],
  ['0 to -2%', -2],
  ['0 to 2%', 0],
  ['2 to 5%', 2],
  ['> 5%', 5],
];

/** How many companies moved by how much. */
const distribution = (stocks: readonly Instrument[], period: Period) => {
  const changes = stocks.flatMap((one) => changeP(one, period) ?? []);
  return SHARES.map(([range, from], at) => ({
    range,
    value: changes.filter((change) => change >= from && change < (SHARES[at + 1]?.[1] ?? 1e9))
      .length,
  }));
};

const overview = (stocks: readonly Instrument[], country: CountryRow) => {
  const score = weighted(stocks, (one) => scoresOf(one).d);
  const color = moodOf(score, 55, 35);
  const words = { positive: 'Sound', neutral: 'Middling', negative: 'Weak' }[color];
  return {
    ...breadth(stocks),
    companies_count: stocks.length,
    score_mcap_w: score,
    get_insight: { color, insight: `${words} finances in most of its companies` },
    avg_revenue_growth: weighted(stocks, (one) => factsOf(one).growth),
    avg_mcap_q: round(marketValue(stocks, country) / (stocks.length || 1), 0),
  };
};

const RATIOS: [field: string, of: (one: Instrument) => number][] = [
  ['pbv_ttm_mcapw', (one) => factsOf(one).pb],
  ['pe_ttm_mcapw', (one) => factsOf(one).pe],
  ['peg_ttm_mcapw', (one) => factsOf(one).pe / Math.max(1, factsOf(one).growth)],
];

const constituents = (call: Call, all: Instrument[], own: Record<string, unknown>): Answer => {
  const stocks = filtered(all, number(call, 'filterListId'));
  const country = all[0]?.country ?? call.country;
  return ok({
    tableHeaders: CONSTITUENT_COLUMNS,
    tableData: stocks.map(constituent),
    stocksMetaData: flagsById(stocks, call.origin),
    marketOverview: { ...overview(stocks, country), ...own },
    gainerLoser: stocks.map((one) =>
      tile(codeOf(one), quote(one).changeP, round(size(one) / country.sizeUnit, 0)),
    ),
    distributionGraph: Object.fromEntries(
      (['day', 'week', 'month', 'year'] as const).map((period) => [
        `${period}_changeP`,
        { distribution: distribution(stocks, period) },
      ]),
    ),
  });
};

const ofGroup =
  (kind: Group['kind'], suffix: string) =>
  (call: Call): Answer => {
    const group = groups.find((one) => one.kind === kind && String(one.id) === call.rest[0]);
    if (!group) return refuse(1, `No such ${kind}`);
    const stocks = inGroup(group, call.country);
    const ratios = RATIOS.map(([field, of]) => [`${field}_${suffix}`, weighted(stocks, of)]);
    return constituents(call, stocks, {
      id: group.id,
      get_full_name: group.name,
      ...Object.fromEntries(ratios),
      heading: `About ${group.name}`,
      description: `${stocks.length} listed companies in ${call.country.name} earn most of their money here.`,
    });
  };

/** Pages name an index by its code, and go on with the id of the answer. */
const ofIndex = (call: Call): Answer => {
  const name = call.rest[0] ?? '';
  const one = instrument(name) ?? byCode(name);
  if (!one?.index) return refuse(1, 'No such index');
  const stocks = members(one.index);
  const pe = weighted(stocks, (each) => factsOf(each).pe);
  return constituents(call, stocks, {
    id: one.id,
    get_full_name: one.name,
    PE: pe,
    PB: weighted(stocks, (each) => factsOf(each).pb),
    DIV: weighted(stocks, (each) => factsOf(each).dividendYield),
    EPS: round(one.price / pe),
  });
};

export const sectorRoutes: Routes = {
  'market/sector-industry-index/dashboard/v2/': dashboard,
  'market-constituents/sector/': ofGroup('sector', 'sec'),
  'market-constituents/industry/': ofGroup('industry', 'ind'),
  'index-constituents/': ofIndex,
};
