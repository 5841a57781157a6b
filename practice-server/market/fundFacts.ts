// What one would know about a fund beside its price: size, people, ratios, checks.
import { daysBefore, latestSession } from './calendar.ts';
import { type Mood, moodOf } from './facts.ts';
import { type Fund, growth, navsWithin, rivals, yearly } from './funds.ts';
import { byCode, HOME, historyOf } from './market.ts';
import { FUND_MANAGERS } from './names.ts';
import { between, randomFrom, round } from './random.ts';

type Figure = (fund: Fund) => number | null;

/**
 * Keeps one result for each fund object, made on first request. The key is the object itself, so a
 * spread copy of a fund would be worked out anew.
 */
const remembered = <T>(make: (fund: Fund) => T): ((fund: Fund) => T) => {
  const known = new Map<Fund, T>();
  return (fund) => {
    // Asks has() instead of testing the value, because null is a proper answer here: a fund
    // younger than a year must not be worked out again on every call.
    if (!known.has(fund)) known.set(fund, make(fund));
    return known.get(fund) as T;
  };
};

const isKnown = (value: number | null): value is number => value !== null;

/**
 * An empty list gives NaN (0 / 0), so callers have to rule that out first.
 */
const mean = (values: readonly number[]): number =>
  values.reduce((sum, value) => sum + value, 0) / values.length;

/** Over all funds of the kind and the plan. */
export const averageOfKind = (fund: Fund, figure: Figure): number | null => {
  // The fund itself is among its rivals, so its own figure counts too. Funds without the figure
  // are left out instead of counting as zero: 10, 14 and null average 12.
  const values = rivals(fund).map(figure).filter(isKnown);
  return values.length ? round(mean(values)) : null;
};

/** 0 for the best fund of its kind, 100 for the last one. */
export const rankOfKind = (fund: Fund, figure: Figure): number | null => {
  const own = figure(fund);
  const values = rivals(fund).map(figure).filter(isKnown);
  // With a single value there is nobody to compare with, and the division below would be by zero.
  if (own === null || values.length < 2) return null;
  // Counts the strictly larger values among the others, so equal funds share the better rank. With
  // five values and two above the own one, the rank is 2 / 4, or 50.
  return round((values.filter((value) => value > own).length / (values.length - 1)) * 100, 1);
};

/** In crores. Both plans together are one fund. */
export const sizeOfFund = (fund: Fund): number => {
  // Both plans carry the same text before the first ' - ', so they start the same random series
  // and get the same size.
  const random = randomFrom(`size of ${fund.name.split(' - ')[0]}`);
  return round(10 ** between(random, 2.3, 4.7), 1);
};

export const managersOf = (fund: Fund) => {
  const random = randomFrom(`managers of ${fund.name.split(' - ')[0]}`);
  const first = Math.floor(random() * FUND_MANAGERS.length);
  const today = latestSession(HOME);
  return Array.from({ length: random() < 0.4 ? 2 : 1 }, (_, i) => {
    // Fund age is in trading days, and 1.4 (seven days for five) turns it into calendar days. The
    // minimum keeps a manager from starting before the fund: 300 trading days allow at most 420
    // days.
    const days = Math.round(Math.min(fund.age * 1.4, between(random, 120, 3300)));
    return {
      name: FUND_MANAGERS[(first + i * 5) % FUND_MANAGERS.length],
      tenure: round(days / 365.25),
      startDate: daysBefore(today, days),
    };
  });
};

/**
 * Prices come newest first. Dropping the first puts each older price at the index of the newer
 * one, so 110, 100 gives 0.1. The result is one shorter than the input.
 */
const changes = (values: Float64Array): number[] =>
  Array.from(values.subarray(1), (before, i) => (values[i] as number) / before - 1);

const YEAR = 365;
const SESSIONS_A_YEAR = 260;
/** What money earns without any risk, percent a year. */
const SAFE = 6.4;

const lastYear = remembered((fund) => {
  const values = navsWithin(fund, YEAR);
  return values && changes(values);
});

/**
 * Takes one close more than the changes asked for, so that the result has exactly `count` entries
 * and can be paired with a fund's moves by index.
 */
const marketYear = (count: number): number[] => {
  const index = byCode('INDUS50');
  return index ? changes(historyOf(index).close.subarray(0, count + 1)) : [];
};

const spread = (moves: readonly number[]): number => {
  const middle = mean(moves);
  return Math.sqrt(mean(moves.map((move) => (move - middle) ** 2)));
};

/** How far a year's returns lie apart, percent. */
export const deviation: Figure = remembered((fund) => {
  const moves = lastYear(fund);
  // A daily spread grows with the square root of the number of days: 1% a day becomes about 16.1%
  // a year.
  return moves && round(spread(moves) * Math.sqrt(SESSIONS_A_YEAR) * 100);
});

export const beta: Figure = remembered((fund) => {
  const moves = lastYear(fund);
  if (!moves) return null;
  const market = marketYear(moves.length);
  const [own, all] = [mean(moves), mean(market)];
  // Pairs both series by position, newest first. Dividing this covariance by the market's variance
  // gives the slope: 1 moves with the index, 2 moves twice as far.
  const together = mean(moves.map((move, i) => (move - own) * ((market[i] as number) - all)));
  return round(together / spread(market) ** 2);
});

export const sharpe: Figure = (fund) => {
  const [gain, risk] = [growth(fund, YEAR), deviation(fund)];
  // `!risk` covers both an unknown deviation and one of zero, which cannot be divided by. A gain
  // of 18.4 at a deviation of 12 gives 1.
  return gain === null || !risk ? null : round((gain - SAFE) / risk);
};

export const sortino: Figure = remembered((fund) => {
  const [gain, moves] = [growth(fund, YEAR), lastYear(fund)];
  if (gain === null || !moves) return null;
  // Rising days enter as zero but still count in the mean, so moves of 0.01 and -0.02 give the
  // root of 0.0002, about 0.014. Without a falling day there is no ratio, only null.
  const losses = Math.sqrt(mean(moves.map((move) => Math.min(move, 0) ** 2)));
  return losses ? round((gain - SAFE) / (losses * Math.sqrt(SESSIONS_A_YEAR) * 100)) : null;
});

/** What the fund gained beyond what its risk explains, percent. */
export const alpha: Figure = (fund) => {
  const [gain, slope] = [growth(fund, YEAR), beta(fund)];
  if (gain === null || slope === null) return null;
  const index = byCode('INDUS50');
  const { close } = index ? historyOf(index) : { close: [1, 1] };
  const past = close[navsWithin(fund, YEAR)?.length ?? 1] as number;
  const market = ((close[0] as number) / past - 1) * 100;
  return round(gain - SAFE - slope * (market - SAFE));
};

export const cost: Figure = (fund) => fund.expenses;

/**
 * Relies on the holdings being sorted largest first, as they are when the funds are made. A fund
 * without shares gets 0.
 */
export const topTen = (fund: Fund): number =>
  round(fund.holdings.slice(0, 10).reduce((sum, { percent }) => sum + percent, 0));

// The checklist

export interface Check {
  question: string;
  color: Mood;
}

const better = (question: string, fund: Fund, figure: Figure, lowIsGood = false): Check => {
  const [own, usual] = [figure(fund), averageOfKind(fund, figure)];
  if (own === null || usual === null) return { question, color: 'neutral' };
  // The comparison runs before `===`. A cost of 0.8 against 1.0 with lowIsGood gives true ===
  // false, hence positive. A tie passes where low is good and fails where high is good.
  return { question, color: lowIsGood === own > usual ? 'negative' : 'positive' };
};

const yes = (question: string, holds: boolean): Check => ({
  question,
  color: holds ? 'positive' : 'negative',
});

/**
 * Comparisons turn neutral when a figure is missing, but the six-month question takes a missing
 * growth as 0 and so answers no. The 780 trading days are three years of 260.
 */
export const checksOf = remembered((fund) => ({
  performance: {
    title: 'Performance',
    about: 'Whether the fund has earned more than others of its kind, lately and over years.',
    checks: [
      better('Did it beat its category over 1 year?', fund, (one) => growth(one, YEAR)),
      better('Did it beat its category over 3 years?', fund, (one) => yearly(one, 3)),
      better('Did it beat its category over 5 years?', fund, (one) => yearly(one, 5)),
      yes('Has it gained over the last 6 months?', (growth(fund, 182) ?? 0) > 0),
    ],
  },
  risk: {
    title: 'Risk',
    about: 'How much the price swings, and whether the return is worth it.',
    checks: [
      better('Does its price swing less than that of others?', fund, deviation, true),
      better('Does it pay more for its risk than others?', fund, sharpe),
      better('Does it lose less in bad weeks than others?', fund, sortino),
    ],
  },
  cost: {
    title: 'Cost and size',
    about: 'Costs are taken from the fund every day, whether it gains or not.',
    checks: [
      better('Does it cost less than others of its category?', fund, cost, true),
      yes('Does it manage more than ₹500 crore?', sizeOfFund(fund) > 500),
      yes('Does it exist for more than 3 years?', fund.age > 780),
    ],
  },
  portfolio: {
    title: 'Portfolio',
    about: 'Many holdings of moderate size make a fund less dependent on any of them.',
    checks: [
      yes('Are its ten largest shares less than 60% of it?', topTen(fund) < 60),
      yes(
        'Has one person managed it for more than 2 years?',
        managersOf(fund).some(({ tenure }) => tenure > 2),
      ),
    ],
  },
}));

/** Passed checks out of a hundred; one that nobody can answer counts half. */
export const score = remembered((fund): number => {
  // Flattening the sections gives each check the same weight, whatever the size of its section.
  // Seven positive, two neutral and three negative make 8 / 12, or 66.7.
  const checks = Object.values(checksOf(fund)).flatMap((section) => section.checks);
  const worth = { positive: 1, neutral: 0.5, negative: 0 };
  return round(mean(checks.map(({ color }) => worth[color])) * 100, 1);
});

export const scoreMood = (fund: Fund): Mood => moodOf(score(fund), 55, 35);
