// Mutual funds: one fund's pages, and the home screen of all of them.

import { latestSession, longDate, sessions } from './market/calendar.ts';
import { type Mood, moodOf } from './market/facts.ts';
import {
  alpha,
  averageOfKind,
  beta,
  type Check,
  checksOf,
  cost,
  deviation,
  managersOf,
  rankOfKind,
  score,
  scoreMood,
  sharpe,
  sizeOfFund,
  sortino,
} from './market/fundFacts.ts';
import {
  type Fund,
  fundById,
  funds,
  growth,
  navs,
  navsWithin,
  plansOf,
  rivals,
  yearly,
} from './market/funds.ts';
import { HOME } from './market/market.ts';
import { round } from './market/random.ts';
import { type Answer, type Call, type Column, columns, ok, type Routes, refuse } from './route.ts';
import { table } from './rows.ts';

/**
 * The names must match the keys of fundRow, which supplies the cells.
 */
export const FUND_ROW: Column[] = columns(
  'stock_id|Id|hidden',
  'pk|Id|hidden',
  'completename|Fund',
  'get_full_name|Fund|hidden',
  'NSEcode|Code|hidden',
  'BSEcode|Code|hidden',
  'ISIN|ISIN|hidden',
  'page_type|Page type|hidden',
  'countryCode|Country|hidden',
);

export const fundRow = (fund: Fund) => ({
  stock_id: fund.id,
  pk: fund.id,
  completename: fund.name,
  get_full_name: fund.name,
  NSEcode: '',
  BSEcode: '',
  ISIN: fund.isin,
  page_type: 'MF',
  countryCode: HOME.short,
});

/**
 * An object can't be sorted on, so the screener passes score beside this cell to order the column.
 */
export const scoreCell = (fund: Fund) => ({ score: score(fund), color: scoreMood(fund) });

/**
 * Sorts the largest first and null last. Two funds without a figure give NaN, which sort treats as
 * equal. Reversing the result would put the nulls in front, so sorted in the screener sets them
 * aside first.
 */
export const byFigure =
  (figure: (fund: Fund) => number | null) =>
  (a: Fund, b: Fund): number =>
    (figure(b) ?? Number.NEGATIVE_INFINITY) - (figure(a) ?? Number.NEGATIVE_INFINITY);

const threeYears = (fund: Fund) => yearly(fund, 3);

const home = () => {
  // filter makes a new array, so the sort leaves the shared list of funds alone. Funds without a
  // three-year figure can still fill the last of the eight places when too few have one.
  const best = funds
    .filter((fund) => fund.plan === 'Direct')
    .sort(byFigure(threeYears))
    .slice(0, 8);
  // Kept apart because the answer uses these twice: at the front of the table and alone as
  // stockHeaders.
  const identityColumns = columns(
    'pk|Id|hidden',
    'displayname|Fund',
    // Spelt so by this service, and read so by the search.
    'INSI|ISIN|hidden',
    'ISIN|ISIN|hidden',
    'MR_RatingOverall|Rating|number',
    'get_analysis_insight|Category|hidden',
  );
  return ok({
    ...table(
      [
        ...identityColumns,
        ...columns(
          'changep_1yr|1 Yr Return|%',
          'changep_3yr_cagr|3 Yr CAGR|%',
          'scoreChecklist|Checklist Score',
        ),
      ],
      best.map((fund) => ({
        pk: fund.id,
        displayname: fund.name,
        INSI: fund.isin,
        ISIN: fund.isin,
        MR_RatingOverall: fund.rating,
        get_analysis_insight: { category: fund.subcategory },
        changep_1yr: yearly(fund, 1),
        changep_3yr_cagr: threeYears(fund),
        scoreChecklist: scoreCell(fund),
      })),
    ),
    stockHeaders: identityColumns,
  });
};

// One fund

/** From a year on, the gain is a yearly one. */
const PERIODS: readonly [name: string, days: number, gain: (fund: Fund) => number | null][] = [
  ['1 month', 30, (fund) => growth(fund, 30)],
  ['3 months', 91, (fund) => growth(fund, 91)],
  ['6 months', 182, (fund) => growth(fund, 182)],
  ['1 year', 365, (fund) => yearly(fund, 1)],
  ['3 years', 1096, threeYears],
  ['5 years', 1826, (fund) => yearly(fund, 5)],
];
/**
 * Serves as an entry of periods and as a key of periods_dict, and the two must agree for the
 * period to be found.
 */
const SINCE_START = 'since start';

/**
 * Counts 261 values as a year. With 522 values, a rise from 10 to 12.1 is spread over two years:
 * 1.21 ** 0.5 - 1 gives 10%. Below one year the plain gain is given, because a yearly rate would
 * blow up a short rise.
 */
const sinceStart = (fund: Fund): number | null => {
  const values = navs(fund);
  // Values run from the newest to the oldest, so the last one is the price at the start. The list
  // must not be empty.
  const first = values[values.length - 1] as number;
  const years = values.length / 261;
  return years < 1
    ? round((fund.price / first - 1) * 100)
    : round(((fund.price / first) ** (1 / years) - 1) * 100);
};

/**
 * Gives undefined when the prices or the gain are missing, so the period has no figures although
 * detailsOf still lists its name. The average and the rank use the same gain function as the fund,
 * which keeps them comparable.
 */
const periodOf = (fund: Fund, values: Float64Array | null, gain: (one: Fund) => number | null) => {
  const own = gain(fund);
  if (!values || own === null) return undefined;
  const usual = averageOfKind(fund, gain);
  // Level with the average is enough for positive. A loss overrides this below: -2 against an
  // average of -5 is still negative.
  const color = usual !== null && own >= usual ? 'positive' : 'neutral';
  return {
    high: round(Math.max(...values)),
    low: round(Math.min(...values)),
    abs: own,
    abs_insight: {
      insight: usual === null ? '' : `Category average: ${usual}%`,
      color: own < 0 ? 'negative' : color,
    },
    category_rank_value: rankOfKind(fund, gain),
  };
};

/**
 * High and low come from the prices within the days, the gain from the function beside them, so
 * the two entries of a PERIODS row must describe the same span.
 */
const periodsOf = (fund: Fund) => ({
  ...Object.fromEntries(
    PERIODS.map(([name, days, gain]) => [name, periodOf(fund, navsWithin(fund, days), gain)]),
  ),
  [SINCE_START]: periodOf(fund, navs(fund), sinceStart),
});

/**
 * Keyed by category, not by subcategory. A new category needs an entry, or schemeObjective would
 * print the word undefined.
 */
const DESCRIPTIONS: Record<string, string> = {
  Equity: 'They buy shares, and rise and fall with them. Give them five years or more.',
  Hybrid: 'They mix shares and bonds: fewer surprises than with shares alone, and less growth.',
  Debt: 'They lend money to the government, banks and companies, and live on the interest.',
  'Solution Oriented': 'They serve one goal in life, and hold money until it is near.',
  Others: 'They follow an index or hold other funds, and leave the choice to these.',
};

/**
 * Groups digits the Indian way: 150000 becomes ₹1,50,000.
 */
const rupees = (amount: number): string => `₹${amount.toLocaleString('en-IN')}`;

const detailsOf = (fund: Fund) => {
  const values = navs(fund);
  // The second value is that of the session before. A fund with a single value is compared with
  // its own price, so its change is 0.
  const before = values[1] ?? fund.price;
  // Compares objects, not ids, and so relies on plansOf returning the very fund that was passed
  // in. A fund with one plan has no other, and togglePlanpk stays undefined.
  const other = plansOf(fund).find((one) => one !== fund);
  // The short name ends before the first ' - ', so 'Some Fund - Direct' becomes 'Some Fund', while
  // full_legal_name keeps it whole.
  return {
    pk: fund.id,
    name: fund.name.replace(/ - .*/, ''),
    full_legal_name: fund.name,
    FSCBI_RTACode: `${fund.house.slice(0, 2).toUpperCase()}${fund.id}`,
    isin: fund.isin,
    category: fund.subcategory,
    categoryParam: fund.subcategory,
    category_description: DESCRIPTIONS[fund.category],
    amcname: fund.house,
    currentPrice: fund.price,
    day_change: round(fund.price - before),
    day_changeP: round((fund.price / before - 1) * 100),
    updated: longDate(latestSession(HOME)),
    risk_str: fund.risk,
    morning_star: fund.rating || null,
    isDirect: fund.plan === 'Direct',
    togglePlanpk: other?.id,
    plans: plansOf(fund).map((one) => ({ pk: one.id, name: one.name })),
    periods: [...PERIODS.map(([name]) => name), SINCE_START],
    periods_dict: periodsOf(fund),
  };
};

/**
 * A count, unlike the function of the same name in the screener, which gives a percentage.
 */
const passed = (checks: readonly Check[]): number =>
  checks.filter(({ color }) => color === 'positive').length;

const VERDICTS: Record<Mood, string> = {
  positive: 'Passes most checks: worth a closer look',
  neutral: 'Passes some checks and fails others',
  negative: 'Fails most checks: others of its kind do better',
};

const checklistOf = (fund: Fund) => {
  const items = Object.entries(checksOf(fund)).map(([key, { title, about, checks }]) => {
    const pos = passed(checks);
    // Limits are fractions here: 3 of 4 checks make 0.75, which is past 0.7, and 2 of 4 make 0.5,
    // between the two.
    const color = moodOf(pos / checks.length, 0.7, 0.4);
    const insight = `${pos} of ${checks.length} checks passed`;
    return [
      key,
      {
        title,
        insight,
        insightcolor: color,
        pos,
        total: checks.length,
        stinsight: about,
        details: { [key]: checks },
      },
    ];
  });
  // posnum is the score out of 100 and not the number of checks passed; those counts stand in each
  // item as pos and total.
  return {
    posnum: score(fund),
    totalnum: 100,
    insight: VERDICTS[scoreMood(fund)],
    insightcolor: scoreMood(fund),
    items_dict: Object.fromEntries(items),
  };
};

/**
 * The size is in crores, hence the Cr after it, while the screener multiplies it by 1e7 to get
 * rupees. age counts sessions, and the list starts with the latest, so a fund of age 3 began at
 * index 2. More than 40 in shares selects both the share index and the exit load.
 */
const schemeOf = (fund: Fund) => ({
  minimumSip: rupees(500),
  minInitialPurchase: rupees(fund.category === 'Debt' ? 5000 : 1000),
  minAdditionalPurchase: rupees(1000),
  netExpenseRatio: `${fund.expenses}%`,
  avgNetExpenseRatio: averageOfKind(fund, cost),
  fundCompany: fund.house,
  website: `www.${fund.house.split(' ')[0]?.toLowerCase()}.example`,
  inception: longDate(sessions(HOME)[fund.age - 1] as string),
  ISIN: fund.isin,
  manager: managersOf(fund),
  aum: `${rupees(sizeOfFund(fund))} Cr`,
  benchmark: fund.shares > 40 ? 'Indus 50' : 'Indus short-term bonds',
  exitLoads: fund.shares > 40 ? '1% if sold within 12 months<br>Nil afterwards' : 'Nil',
  schemeObjective: `<p>${DESCRIPTIONS[fund.category]}</p>`,
});

const SCHEME_HEADERS = columns(
  'aum|AUM',
  'netExpenseRatio|Expense Ratio',
  'minimumSip|Min SIP',
  'inception|Inception',
  'benchmark|Benchmark',
  'minInitialPurchase|Min Purchase',
  'fundCompany|Fund Company',
);

/**
 * The order of the entries matters, as ratiosOf and ratioHeaders take them apart by position.
 */
type Ratio = [
  name: string,
  label: string,
  figure: (fund: Fund) => number | null,
  lowIsGood: boolean,
  about: string,
];

const RETURN_RATIOS: readonly Ratio[] = [
  ['sharpe', 'Sharpe Ratio', sharpe, false, 'Return beyond a safe deposit for each unit of risk.'],
  ['sortino', 'Sortino Ratio', sortino, false, 'The same, with losses alone counted as risk.'],
  ['alpha', 'Alpha', alpha, false, 'Return beyond what the market and the risk explain.'],
];
/**
 * Both are marked as better when low, which turns the comparison in ratiosOf round.
 */
const RISK_RATIOS: readonly Ratio[] = [
  ['deviation', 'Standard Deviation', deviation, true, 'How far the returns lie apart.'],
  ['beta', 'Beta', beta, true, 'How far the fund moves when the market moves by 1.'],
];

const ratiosOf = (fund: Fund, ratios: readonly Ratio[], praise: string, blame: string) => {
  const cells = ratios.map(([name, , figure, lowIsGood]) => {
    const [val, categoryAvg] = [figure(fund), averageOfKind(fund, figure)];
    // The comparison with the average runs first, and its result is then matched with lowIsGood. A
    // deviation of 12 against 15 is true and true, so good; a Sharpe ratio of 1.2 against 0.9 is
    // false and false, so good as well.
    const isGood = val !== null && categoryAvg !== null && lowIsGood === val <= categoryAvg;
    const color: Mood = val === null ? 'neutral' : isGood ? 'positive' : 'negative';
    return [name, { val, categoryAvg, color }] as const;
  });
  // Praise needs more than half: 2 of 3 is enough, 1 of 2 isn't. A ratio without a value is
  // neutral and still counts in the total.
  const good = cells.filter(([, { color }]) => color === 'positive').length;
  // Without a single value there is nothing to judge, and the sentence stays empty.
  const isKnown = cells.some(([, { val }]) => val !== null);
  // The verdict lies beside the ratios in one object, so no ratio may be named overallScoreInsight
  // or color.
  return {
    ...Object.fromEntries(cells),
    overallScoreInsight: isKnown ? (good * 2 > cells.length ? praise : blame) : '',
    color: good * 2 > cells.length ? 'positive' : 'negative',
  };
};

const ratioHeaders = (ratios: readonly Ratio[]) =>
  ratios.map(([unique_name, name, , , des]) => ({ unique_name, name, des }));

/** For requests about one fund. */
export const withFund =
  (answer: (fund: Fund, call: Call) => unknown) =>
  (call: Call): Answer => {
    // The field comes first, and the path is used when it is null or absent. An unknown id ends in
    // a refusal, so the wrapped answers can count on a fund.
    const fund = fundById(call.fields.pk ?? call.rest[0]);
    return fund ? ok(answer(fund, call)) : refuse(1, 'There is no such fund');
  };

/**
 * Each part is worked out from the fund alone. The rivals are filtered into a new array before
 * sorting, and the four with the best yearly return remain.
 */
const overview = withFund((fund) => ({
  mfDetailsData: detailsOf(fund),
  mfChecklistData: checklistOf(fund),
  schemeInfo: schemeOf(fund),
  schemeInfoHeaders: SCHEME_HEADERS,
  similarFund: rivals(fund)
    .filter((one) => one !== fund)
    .sort(byFigure((one) => yearly(one, 1)))
    .slice(0, 4)
    .map((one) => ({ id: one.id, name: one.name, annualReturn: yearly(one, 1), unit: '%' })),
  analysisData: {
    returnRatios: ratiosOf(
      fund,
      RETURN_RATIOS,
      'It paid more for its risk than others of its kind',
      'Others of its kind paid more for the same risk',
    ),
    riskRatios: ratiosOf(
      fund,
      RISK_RATIOS,
      'Its price is steadier than that of others',
      'Its price swings more than that of others',
    ),
  },
  returnRatiosHeaders: ratioHeaders(RETURN_RATIOS),
  riskRatiosHeaders: ratioHeaders(RISK_RATIOS),
}));

/**
 * Values and dates belong together by index, newest first, and slicing by age gives both the same
 * length. Array.from is needed because JSON writes a typed array as an object with numbered keys.
 */
const history = withFund((fund) => ({
  values: Array.from(navs(fund)),
  dates: sessions(HOME).slice(0, fund.age),
}));

/**
 * The names must match the keys that ofSameHouse gives its rows.
 */
const AMC_HEADERS = columns(
  'displayname|Fund',
  'CYR_Year1|1Y Return|%',
  'changep_3yr_cagr|3Y CAGR|%',
  'ARF_InterimNetExpenseRatio|Expense Ratio|%',
  'scoreChecklist|Checklist Score',
  'currentPrice|NAV|number',
  'category|Category',
);

/**
 * Keeps to the plan of the fund asked about, so that direct and regular versions don't mix, and
 * puts the largest funds first.
 */
const ofSameHouse = withFund((fund) => ({
  amc_fund_headers: AMC_HEADERS,
  amc_funds_list: funds
    .filter((one) => one.house === fund.house && one.plan === fund.plan && one !== fund)
    .sort(byFigure(sizeOfFund))
    .map((one) => ({
      displayname: one.name,
      pk: one.id,
      ISIN: one.isin,
      morning_star: one.rating || '',
      CYR_Year1: yearly(one, 1),
      changep_3yr_cagr: yearly(one, 3),
      ARF_InterimNetExpenseRatio: one.expenses,
      scoreChecklist: scoreCell(one),
      currentPrice: one.price,
      category: one.subcategory,
    })),
}));

/**
 * home stands without withFund, as its request names no fund; the others are refused unless they
 * name a known one.
 */
export const fundRoutes: Routes = {
  'mutual-fund/home-screen/': home,
  'mutual-fund/overview/': overview,
  'mutual-fund/getMFEoD/': history,
  'mutual-fund/amc-funds-data/': ofSameHouse,
};
