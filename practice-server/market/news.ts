// What has been written about the market. Every figure in a story is the market's own.
import { moment, quarterEnds, sessions } from './calendar.ts';
import { dividendOf, priceInsight, quarters, reportsOn } from './facts.ts';
import { changeP, type Instrument, listed, quote } from './market.ts';
import { COUNTRIES, type CountryRow } from './names.ts';
import { between, pick, randomFrom, round } from './random.ts';

/**
 * Only 'house' pieces come from houseStories; the other kinds are written by storiesOf about one
 * company. The kind also steers the links between stories: 'external' ones can receive `related`,
 * and a 'call' is not offered there.
 */
export type StoryKind =
  'announcement' | 'call' | 'presentation' | 'external' | 'house' | 'report' | 'results';

export interface Author {
  id: number;
  name: string;
  userType: number;
}

export const AUTHORS: readonly Author[] = [
  { id: 8101, name: 'Nandakeshwar Ilango', userType: 8 },
  { id: 8102, name: 'Tarini Bhagvanani', userType: 16 },
  { id: 8103, name: 'Solvantra Desk', userType: 2 },
];

export interface Story {
  /**
   * Given out by stories() after sorting, so it is a place in the list and not a property of the
   * text. Anything that changes the sorting changes the ids.
   */
  id: number;
  kind: StoryKind;
  /** The label that a card shows for the kind. */
  label: string;
  title: string;
  description: string;
  insight?: string;
  source: string;
  /**
   * Counts trading sessions, not calendar days; 0 is the latest. It is used as an index into
   * sessions(country), so it must be a whole number.
   */
  sessionsAgo: number;
  /**
   * HH:MM with a leading zero, which lets a plain text comparison sort it by the clock.
   */
  time: string;
  stock?: Instrument;
  author?: Author;
  /**
   * Set on kind 'report' only. `upside` is in percent of the current price and negative for a
   * target below it: a target of 120 at a price of 100 gives 20.
   */
  report?: { call: string; target: number; upside: number };
  /**
   * Ids from the same country's list, three at most. Missing means that no links were looked for;
   * an empty list means that none were found.
   */
  related?: number[];
  country: CountryRow;
}

/**
 * Id and country are missing because both are added only when stories() has merged and sorted all
 * drafts.
 */
type Draft = Omit<Story, 'id' | 'country'>;

/**
 * Turns the end of the latest quarter into a label. An end in December 2025 gives quarter 3 and
 * year 2026, so Q3FY26; March 2026 gives Q4FY26. It takes no country, so the label is the same for
 * all.
 */
const quarterWord = (): string => {
  const end = quarterEnds(1)[0] as string;
  // The financial year begins in April.
  const quarter = { '06': 1, '09': 2, '12': 3, '03': 4 }[end.slice(5, 7)] ?? 1;
  // The financial year is named after the year in which it ends, so only the January to March
  // quarter keeps its calendar year.
  const year = Number(end.slice(0, 4)) + (quarter === 4 ? 0 : 1);
  return `Q${quarter}FY${String(year).slice(2)}`;
};

const results = (one: Instrument) => {
  // The quarters come newest first, so the fifth is the same quarter a year earlier. Comparing
  // with it keeps seasonal swings out of the growth.
  const [now, , , , before] = quarters(one);
  // With fewer than five quarters there is nothing to compare with and growth is 0, which the
  // title then words as 'rises 0%'.
  const growth = now && before ? round(((now.profit - before.profit) / before.profit) * 100, 1) : 0;
  return { growth, profit: now?.profit ?? 0, revenue: now?.revenue ?? 0 };
};

/**
 * All draws for a company come from one generator seeded with its name, and the entries below use
 * it in the order in which they are written. A story inserted in the middle shifts the days, times
 * and papers of those after it; add new ones at the end.
 */
const storiesOf = (one: Instrument): Draft[] => {
  const random = randomFrom(`stories of ${one.name}`);
  // The cap at age - 1 keeps a story from being older than the stock's own history: with an age of
  // 10, a draw from 18 to 40 becomes 9. Callers that take only `time` still use up the draw for
  // the day.
  const when = (from: number, to: number) => ({
    sessionsAgo: Math.min(Math.floor(between(random, from, to)), one.age - 1),
    time: `${String(Math.floor(between(random, 9, 15))).padStart(2, '0')}:${String(Math.floor(random() * 60)).padStart(2, '0')}`,
  });
  const { growth, profit, revenue } = results(one);
  const unit = `${one.country.symbol}%s ${one.country.sizeLabel}`;
  // The amount is the replacement text and the symbol is part of the template, so the dollar sign
  // does not get the special meaning that replace gives it in a replacement. For India 1234567
  // becomes '₹12,34,567 Cr'.
  const money = (value: number) =>
    unit.replace('%s', Math.round(value).toLocaleString(one.country.locale));
  const period = quarterWord();
  const day = quote(one).changeP;
  const month = changeP(one, 'month') ?? 0;
  const rose = growth >= 0 ? 'rises' : 'falls';
  const dividend = dividendOf(one);
  const stories: Draft[] = [
    {
      kind: 'results',
      label: 'Rapid Results',
      title: `${one.name}: ${period} profit ${rose} ${Math.abs(growth)}%`,
      description: `Net profit of ${money(profit)} on a revenue of ${money(revenue)}. Profit ${rose} ${Math.abs(growth)}% compared with the same quarter of last year.`,
      source: 'Solvantra',
      stock: one,
      ...when(18, 40),
    },
    {
      kind: 'external',
      label: 'News',
      title: `${one.name} ${day >= 0 ? 'gains' : 'slips'} ${Math.abs(day)}% in heavy trade`,
      description: `Shares of ${one.name} closed at ${one.country.symbol}${one.price}.`,
      insight: priceInsight(one).text,
      source: pick(random, one.country.papers),
      stock: one,
      sessionsAgo: 0,
      time: when(0, 1).time,
    },
    {
      kind: 'external',
      label: 'News',
      title: `Why ${one.name} ${month >= 0 ? 'found buyers' : 'lost friends'} this month`,
      description: `The stock moved by ${month}% in a month.`,
      insight: `${one.industry}: ${month >= 0 ? 'buyers' : 'sellers'} in the lead`,
      source: pick(random, one.country.papers),
      stock: one,
      ...when(2, 18),
    },
    {
      kind: 'announcement',
      label: 'Corporate Announcement',
      title: `${one.name} announces a dividend of ${one.country.symbol}${dividend} per share`,
      description:
        'The board has recommended the dividend; shareholders vote on it at the annual meeting.',
      source: one.country.exchange,
      stock: one,
      ...when(20, 90),
    },
    {
      kind: 'announcement',
      label: 'Board Meeting',
      title: `${one.name} calls a board meeting on the next results`,
      description: 'Insiders may not trade in the shares until two days after the results.',
      source: one.country.exchange,
      stock: one,
      ...when(1, 14),
    },
    {
      kind: 'call',
      label: 'Conference Call',
      title: `${one.name}: recording of the ${period} earnings call`,
      description: `The management on the quarter, on costs and on what it expects from ${one.industry.toLowerCase()}.`,
      source: one.country.exchange,
      stock: one,
      ...when(16, 38),
    },
    {
      kind: 'presentation',
      label: 'Investor Presentation',
      title: `${one.name}: presentation on ${period}`,
      description: `Revenue ${money(revenue)}, profit ${money(profit)}.`,
      source: one.country.exchange,
      stock: one,
      ...when(17, 39),
    },
  ];
  // The day comes from the report and not from when(), so that story and report agree on it.
  for (const report of reportsOn(one).slice(0, 2)) {
    stories.push({
      kind: 'report',
      label: 'Research Report',
      title: `${report.call} ${one.name}; target of ${one.country.symbol}${report.target}: ${report.broker}`,
      description: `${report.title}. ${report.broker} sees the share at ${one.country.symbol}${report.target}.`,
      source: report.broker,
      stock: one,
      sessionsAgo: report.sessionsAgo,
      time: when(0, 1).time,
      report: {
        call: report.call,
        target: report.target,
        upside: round(((report.target - one.price) / one.price) * 100, 1),
      },
    });
  }
  return stories;
};

/**
 * Needs at least one listed company, since it reads the name of the first in each ranking. Eight
 * pieces in three parts each make 24 stories.
 */
const houseStories = (country: CountryRow): Draft[] => {
  const random = randomFrom(`house stories of ${country.name}`);
  const stocks = listed(country);
  // Sorted on a copy, because sort works in place and would reorder the array that listed()
  // returned.
  const rising = [...stocks].sort((a, b) => quote(b).changeP - quote(a).changeP);
  const inMonth = [...stocks].sort(
    (a, b) => (changeP(b, 'month') ?? 0) - (changeP(a, 'month') ?? 0),
  );
  const names = (list: Instrument[]) =>
    list
      .slice(0, 3)
      .map((one) => one.name)
      .join(', ');
  const [first, last] = [inMonth[0] as Instrument, inMonth.at(-1) as Instrument];
  const pieces: [string, string, Instrument?][] = [
    [
      `Closing bell: ${(rising[0] as Instrument).name} leads the day`,
      `The day's best: ${names(rising)}. Behind them: ${names(rising.slice().reverse())}.`,
    ],
    [
      `${first.name} is the month's best stock. What now?`,
      `The share gained ${changeP(first, 'month')}% in a month. We look at the results, the price and what brokers say.`,
      first,
    ],
    [
      `${last.name} fell behind: bargain or warning?`,
      `A month of ${changeP(last, 'month')}% makes a share cheaper, not better. Five figures to check first.`,
      last,
    ],
    [
      'Five companies with little debt and growing profits',
      `A screener for calm times found, among others, ${names(stocks.slice(5))}.`,
    ],
    [
      'How to read a shareholding pattern',
      'Promoters, funds and foreign investors: who buys, who sells, and what it tells you.',
    ],
    [
      'The week ahead: results, dividends and board meetings',
      'What to expect from the companies you follow, day by day.',
    ],
    [
      'What prominent investors bought last quarter',
      'New names in the portfolios of the investors that others watch.',
    ],
    [
      'Three questions before you buy on a tip',
      'Who gains if you buy? What does the company earn? What would make you sell?',
    ],
  ];
  return pieces.flatMap(([title, description, stock], i) => {
    // Authors take turns by the piece's index, so all three parts of a piece have the same one.
    // Pieces about a stock carry the stock instead.
    const author = AUTHORS[i % AUTHORS.length] as Author;
    // Here `round` is the part's number and hides the imported function. Nine sessions between
    // parts are more than the highest piece index, 7, so the 24 stories fall on different days:
    // piece 2 appears 2, 11 and 20 sessions ago.
    return [0, 1, 2].map((round) => ({
      kind: 'house' as const,
      label: round ? 'Opinion' : 'Chart of the Week',
      title: round ? `${title.replace(/[.?]$/, '')} (part ${round + 1})` : title,
      description,
      source: 'Solvantra',
      sessionsAgo: i + round * 9,
      time: `${10 + (i % 5)}:${String(Math.floor(random() * 60)).padStart(2, '0')}`,
      ...(stock ? { stock } : { author }),
    }));
  });
};

/**
 * Filled on first request and kept while the process runs, so later calls return the same objects
 * with the same ids.
 */
const known = new Map<string, Story[]>();

/** Every story of a country, newest first. */
export const stories = (country: CountryRow): readonly Story[] => {
  let list = known.get(country.code);
  if (!list) {
    // Each country gets a block of 10000 ids. A company adds at most nine stories and the house
    // 24, so the blocks do not meet.
    const first = 10_000 * (2 + COUNTRIES.indexOf(country));
    list = [...houseStories(country), ...listed(country).flatMap(storiesOf)]
      .sort((a, b) => a.sessionsAgo - b.sessionsAgo || b.time.localeCompare(a.time))
      .map((story, i) => ({ ...story, country, id: first + i }));
    // The liveliest stories bring earlier ones on the same company along.
    for (const story of list) {
      // Ids divisible by three are chosen, about a third of the external stories. This has to be a
      // second pass, because the links are ids and those exist only after sorting.
      if (story.kind !== 'external' || story.id % 3) continue;
      story.related = list
        .filter((other) => other.stock === story.stock && other !== story && other.kind !== 'call')
        .slice(0, 3)
        .map((other) => other.id);
    }
    known.set(country.code, list);
  }
  return list;
};

/**
 * Builds the lists of all countries on first use, then searches them one by one. An unknown id
 * gives undefined.
 */
export const storyById = (id: number): Story | undefined =>
  COUNTRIES.flatMap(stories).find((story) => story.id === id);

/**
 * The index must lie within the sessions that the calendar returns; house stories alone reach back
 * 25.
 */
export const published = ({ country, sessionsAgo, time }: Story): string =>
  moment(country, sessions(country)[sessionsAgo] as string, time);
