// Screeners: the lists of them, what they find, and what users keep of them.
import { belongings } from './accounts.ts';
import { type Belongings, nextId, type ScreenerAlert } from './belongings.ts';
import { filtered, ownOf } from './lists.ts';
import { type Instrument, members } from './market/market.ts';
import { INDICES } from './market/names.ts';
import { round } from './market/random.ts';
import {
  FIGURES,
  type FigureName,
  figureOf,
  type Limit,
  limitScreen,
  run,
  SCREENS,
  type Screen,
  screenById,
  sortBy,
} from './market/screens.ts';
import {
  type Answer,
  type Call,
  type Column,
  columns,
  number,
  ok,
  page,
  type Route,
  type Routes,
  refuse,
  text,
} from './route.ts';
import { flagsById, stockTable } from './rows.ts';
import {
  ALL_STOCKS,
  type Catalogue,
  indexUniverses,
  stocksOf,
  systemUniverses,
  type Universe,
  userUniverses,
} from './universes.ts';

/** These services write their status as text. */
const spoken = (answer: Route['answer']): Route => ({ answer, textStatus: true });
/**
 * Unlike the helper of the same name in route.ts, this one fetches the user's belongings for the
 * handler and has the status written as text.
 */
const personal = (answer: (mine: Belongings, call: Call) => Answer): Route => ({
  answer: (call) => answer(ownOf(call), call),
  personal: true,
  textStatus: true,
});

/**
 * Null for a visitor who is not signed in, so the open routes can use it; callers read through it
 * with "?." and fall back to the server's own data.
 */
const mineOf = ({ account, country }: Call): Belongings | null =>
  account && belongings(account, country);

/** One of the server's screeners, or one that the user has made. */
export const findScreen = (call: Call, id: unknown): Screen | undefined =>
  mineOf(call)?.screeners.find((one) => one.id === Number(id)) ?? screenById(id);

// A screener, as every reply describes it

/** Bookmarks go by numbers of their own. */
const bookmarkOf = ({ id }: Screen): number => 90_000 + id;

/**
 * Universe ids are compared with the index in lower case. A screener without an index, or whose
 * index the country lacks, gets the ALL_STOCKS object itself, which callers recognise by identity,
 * so it must not be copied.
 */
const universeOf = (call: Call, screen: Screen): Universe =>
  indexUniverses(call.country).find((one) => one.id === screen.index?.toLowerCase()) ?? ALL_STOCKS;

const meanYear = (stocks: readonly Instrument[]): number | null => {
  // Stocks without a yearly figure drop out of both the sum and the count: 10, null and 20 average
  // to 15. A figure of 0 stays in. With no figures at all the answer is null, as dividing by 0
  // would give NaN.
  const years = stocks.flatMap((one) => FIGURES.year_changeP.of(one) ?? []);
  return years.length
    ? round(years.reduce((sum, value) => sum + value, 0) / years.length, 1)
    : null;
};

/** What its companies gained in a year, beside those of the country's largest index. */
const backtest = (call: Call, screen: Screen) => {
  // Takes the country's first entry in INDICES, so the order of that table decides the benchmark.
  const [index] = INDICES.filter((one) => one.country === call.country.code);
  // The day's movers have no past worth telling.
  if (!index || screen.tag === 'price_volume') return {};
  const stocks = members(index);
  // Both averages are drawn from the members of the same index, which keeps them comparable. When
  // the screener finds none of them with a yearly figure, the reply carries no backtest fields at
  // all.
  const [returns, benchmark] = [meanYear(run(screen, stocks)), meanYear(stocks)];
  if (returns === null) return {};
  return {
    backtestReturns: returns,
    backtestDuration: '1 year',
    backtestStockGroup: index.name,
    benchmarkReturns: benchmark,
  };
};

const describe = (call: Call, screen: Screen) => {
  const universe = universeOf(call, screen);
  // A screener bound to an index that falls back to ALL_STOCKS has no such index in this country,
  // and country_supported turns false. One that is not bound is supported everywhere.
  const isAll = universe === ALL_STOCKS;
  return {
    screenId: screen.id,
    title: screen.title,
    name: screen.title,
    description: screen.description,
    query: screen.query,
    // Some have no picture.
    iconURL: screen.id % 3 ? `${call.origin}/pictures/badge/${screen.tag}.png` : '',
    onlyAll: screen.onlyIndex ?? false,
    bookmarkId: bookmarkOf(screen),
    isBookmarkable: !isOwn(call, screen),
    country_supported: !screen.onlyIndex || !isAll,
    defaultStockGroup: {
      ctype: isAll ? 'all' : universe.groupType,
      groupname: isAll ? 'all' : universe.groupName,
      slugname: universe.id,
      displayname: universe.name,
    },
    screen_limit_insight: screen.notice ?? '',
    ...backtest(call, screen),
  };
};

/**
 * Compares objects, not ids, so it works on screeners taken from the user's list, as findScreen
 * returns them, and not on copies.
 */
const isOwn = (call: Call, screen: Screen): boolean =>
  mineOf(call)?.screeners.includes(screen) ?? false;

// Lists

const list = (call: Call, screens: readonly Screen[], more: object = {}): Answer => {
  const pageNumber = number(call, 'pageNumber');
  const { rows, more: isNextPage } = page(
    screens,
    pageNumber,
    Math.max(1, number(call, 'perPageCount', 20)),
    0,
  );
  // Only the rows of the page are described, since each description may run its screener over a
  // whole index for the backtest.
  const data = rows.map((screen) => describe(call, screen));
  return ok({ data, isNextPage, thisPageNumber: pageNumber, ...more });
};

const TAGS: Record<string, [title: string, description: string]> = {
  price_volume: ['Price and Volume', 'What moved and what was traded today'],
  fundamental: ['Fundamentals', 'Results, margins and debt of the companies'],
  valuation: ['Valuation', 'Prices beside what companies earn and own'],
  expert: ['Expert Screeners', 'Several figures put together, and what brokers expect'],
  technical_bullish: ['Bullish Technicals', 'Prices and averages that point up'],
  technical_bearish: ['Bearish Technicals', 'Prices and averages that point down'],
  threat: ['Red Flags', 'What speaks against a company'],
};

const byTag = (call: Call): Answer => {
  // Splitting an empty text gives one empty word, which the filter removes; without that, an empty
  // search would match everything and the tag would not be looked at.
  const words = text(call, 'searchString').toLowerCase().split(/\s+/).filter(Boolean);
  if (words.length) {
    // A search ignores the tag and puts the user's own screeners first. Each word must occur
    // somewhere in the title or description, in any order and also inside a longer word.
    const all = [...(mineOf(call)?.screeners ?? []), ...SCREENS];
    return list(
      call,
      all.filter((one) =>
        words.every((word) => `${one.title} ${one.description}`.toLowerCase().includes(word)),
      ),
    );
  }
  const tag = text(call, 'tag');
  // A tag missing from TAGS falls back to the title 'Screeners' and an empty description. No tag
  // at all lists every one of the server's screeners.
  const [categoryTitle = 'Screeners', categoryDesc = ''] = TAGS[tag] ?? [];
  return list(
    call,
    SCREENS.filter((one) => !tag || one.tag === tag),
    { categoryTitle, categoryDesc },
  );
};

const iconOf = (origin: string, name: string) => ({
  light: `${origin}/pictures/badge/${name}.png`,
  dark: `${origin}/pictures/badge/${name}.png`,
});

/**
 * queryData holds the field that byTag reads, so the id of a category must be both a key of TAGS
 * and the tag carried by its screeners.
 */
const category = (origin: string, tag: string) => ({
  id: tag,
  title: TAGS[tag]?.[0],
  description: TAGS[tag]?.[1],
  icon: iconOf(origin, tag),
  queryData: { tag },
});

const child = (id: string, title: string, description: string, queryData?: object) => ({
  id,
  title,
  description,
  queryData,
});

const categories = ({ origin }: Call): Answer =>
  ok({
    screener_listing: [
      {
        id: 'myScreeners',
        title: 'Your Screeners',
        description: 'Those you have made and those you have bookmarked',
        icon: iconOf(origin, 'own'),
        viewType: 'accordion',
        children: [
          child('myScreeners', 'My Screeners', 'Screeners that you have made'),
          child('bookmarks', 'Bookmarks', 'Screeners that you have bookmarked'),
        ],
      },
      category(origin, 'price_volume'),
      category(origin, 'fundamental'),
      { ...category(origin, 'valuation'), showNewIcon: true },
      {
        id: 'technical',
        title: 'Technicals',
        description: 'Prices, averages and momentum',
        icon: iconOf(origin, 'technical'),
        viewType: 'accordion',
        children: ['technical_bullish', 'technical_bearish'].map((tag) =>
          child(tag, TAGS[tag]?.[0] ?? '', TAGS[tag]?.[1] ?? '', { tag }),
        ),
      },
      category(origin, 'expert'),
      category(origin, 'threat'),
    ],
  });

// Results

const COLUMNS: FigureName[] = [
  'currentPrice',
  'day_changeP',
  'day_change',
  'month_changeP',
  'year_changeP',
  'vol_day',
  'vol_day_times_vol_week_str',
  'market_cap',
  'pe',
  'roe',
];

/** In place of the usual columns, for who asks for the metrics of his own. */
const METRICS = { id: 1, label: 'My Metrics' };
/**
 * The price has to stay first, here and in COLUMNS, because results sets the first name apart and
 * places the screener's own figure after it.
 */
const METRIC_COLUMNS: FigureName[] = ['currentPrice', 'pe', 'roe', 'debt_to_equity', 'rsi'];

const headerOf = (name: FigureName): Column => {
  const { label, unit = '' } = figureOf(name);
  // A figure with a write function reaches the table as text, so its column is typed as a string.
  // This must agree with what cells does.
  const type = figureOf(name).write ? 'string' : 'number';
  return { ...(columns(`${name}|${label}|${type}|${unit}`)[0] as Column), sortable: true };
};

const cells = (one: Instrument, names: readonly FigureName[]) =>
  Object.fromEntries(
    names.map((name) => {
      const { of, write } = figureOf(name);
      const value = of(one);
      // Null goes past write, so a missing figure stays an empty cell and write is called with
      // actual values only.
      return [name, write && value !== null ? write(value) : value];
    }),
  );

const isFigure = (name: string): name is FigureName => name in FIGURES;

const results = (call: Call): Answer => {
  // The id comes from the field screenpk or, without that, from the first path segment after the
  // route.
  const screen = findScreen(call, call.fields.screenpk ?? call.rest[0]);
  if (!screen) return refuse(1, 'No such screener');
  const filter = number(call, 'filterListId');
  const asked = text(call, 'sortBy');
  // An unknown figure name falls back to the one the screener is about, so sortBy always gets a
  // figure it can read.
  const by = isFigure(asked) ? asked : screen.by;
  // When sortBy is sent, only exactly 'ASC' sorts upwards. Without sortBy the order field is
  // ignored and the screener's own direction holds, which is downwards if it names none.
  const rising = asked ? text(call, 'order') === 'ASC' : (screen.rising ?? false);
  const universe = universeOf(call, screen);
  // A screener bound to an index ignores the group in the request and runs on its own universe.
  const [type, name] = screen.onlyIndex
    ? [universe.groupType, universe.groupName]
    : [text(call, 'groupType'), text(call, 'groupName')];
  // The group is narrowed by the screener, then by the filter, and sorted before the page is cut.
  // Sorting after the cut would order each page by itself instead of the whole result.
  const found = sortBy(filtered(run(screen, stocksOf(call, type, name)), filter), by, rising);
  const pageNumber = number(call, 'pageNumber');
  const perPage = Math.max(1, number(call, 'perPageCount', 20));
  const { rows, more } = page(found, pageNumber, perPage, 0);
  // The figure that the screener is about stands right after the price.
  const [price, ...others] = filter === METRICS.id ? METRIC_COLUMNS : COLUMNS;
  // The Set keeps the first place of a repeated name. For a screener about pe the columns run
  // currentPrice, pe, day_changeP and so on, and the later pe is dropped.
  const names = [...new Set([price as FigureName, screen.by, ...others])];
  return ok(
    {
      ...stockTable(
        names.map(headerOf),
        rows,
        (one) => one,
        (one) => cells(one, names),
      ),
      stocksMetaData: flagsById(rows, call.origin),
      title: screen.title,
      description: screen.description,
      screen: describe(call, screen),
      sortBy: by,
      order: rising ? 'ASC' : 'DESC',
      isNextPage: more,
      thisPageNumber: pageNumber,
      thisPageCount: rows.length,
    },
    { isNextPage: more, thisPageNumber: pageNumber },
  );
};

// Universes and filters

const options = (catalogue: Catalogue) => ({
  options: Object.fromEntries(catalogue),
  order: catalogue.map(([label]) => label),
});

const systemGroups = ({ country }: Call): Answer => {
  const { options: systemStockGroupOptions, order } = options(systemUniverses(country));
  return ok({ systemStockGroupOptions, systemStockGroupOrder: order });
};

const userGroups = (_mine: Belongings, call: Call): Answer => {
  const { options: userStockGroupOptions, order } = options(userUniverses(call));
  // The id of METRICS is what a request sends back as filterListId to have METRIC_COLUMNS in place
  // of the usual columns.
  return ok({ userStockGroupOptions, userStockGroupOrder: order, userMetrics: [METRICS] });
};

// Bookmarks

const bookmarkStatus = (mine: Belongings, { fields }: Call): Answer => {
  const asked = Array.isArray(fields.bookmarkIds) ? fields.bookmarkIds : [];
  return ok({
    tableHeaders: columns('bookmarkId|Bookmark', 'bookmarkStatus|Status|boolean'),
    tableData: asked.map((id) => [id, mine.bookmarks.has(Number(id))]),
  });
};

const bookmark =
  (adds: boolean) =>
  (mine: Belongings, call: Call): Answer => {
    // A missing or unreadable id becomes -1 and is then refused, as bookmark numbers start from
    // 90,000: screener 12 is bookmark 90012.
    const id = number(call, 'bookmarkId', -1);
    // Only the server's screeners can be bookmarked, in line with isBookmarkable, which is false
    // for the user's own.
    if (!SCREENS.some((one) => bookmarkOf(one) === id)) return refuse(1, 'No such screener');
    // Adding twice or deleting what is not there changes nothing and still succeeds.
    if (adds) mine.bookmarks.add(id);
    else mine.bookmarks.delete(id);
    return ok();
  };

// Alerts

const FREQUENCIES = ['daily', 'weekly', 'monthly'];
const CRITERIA = ['Entry & Exit', 'Entry', 'Exit'];

/**
 * alertRow fills its cells in this order and without names, so a column added or moved here needs
 * the same change there.
 */
export const ALERT_HEADERS = columns(
  'screenId|Screener|hidden',
  'screenTitle|Screener',
  'currentFreq|Interval',
  'alertCriteria|Alert type',
  'groupSelectorList|Stock universe|hidden',
);

/** An alert's universe travels as the path of the group; the whole market as "all". */
const alertGroup = (one: Universe): [id: string, name: string] =>
  one === ALL_STOCKS ? ['all', 'All Stocks'] : [one.groupUrl, one.name];

/** A list may have been renamed since its alert was set. */
const withName = (call: Call, group: ScreenerAlert['group']): ScreenerAlert['group'] =>
  userUniverses(call)
    .flatMap(([, universes]) => universes.map(alertGroup))
    .find(([id]) => id === group[0]) ?? group;

/** What is set on a screener, in the order of the headers. */
export const alertRow = (call: Call, screen: Screen): unknown[] => {
  const alert = mineOf(call)?.screenerAlerts.get(screen.id);
  const set = alert && withName(call, alert.group);
  // A screener bound to an index shows that index as its group even when no alert is set.
  // Otherwise the group is the alert's, under its present name, or undefined without an alert.
  const group = screen.onlyIndex ? alertGroup(universeOf(call, screen)) : set;
  return [
    screen.id,
    screen.title,
    alert?.frequency ?? '',
    alert?.criteria ?? '',
    group ? [screen.onlyIndex ? [...group, true] : group] : [],
  ];
};

/** What the alert of a screener may be set to. */
export const alertChoices = (call: Call) => {
  // The server's groups come before the user's. The labels are also sent as a list, so the order
  // does not depend on the keys of an object.
  const catalogue = [...systemUniverses(call.country), ...userUniverses(call)];
  return {
    maxAllowedFreq: 'daily',
    allowedFreqList: FREQUENCIES,
    allowedAlertCriteria: CRITERIA,
    stockGroups: Object.fromEntries(
      catalogue.map(([label, universes]) => [label, universes.map(alertGroup)]),
    ),
    stockGroupsOrderList: catalogue.map(([label]) => label),
  };
};

const activeAlert = (_mine: Belongings, call: Call): Answer => {
  const screen = findScreen(call, call.fields.screenerId);
  if (!screen) return refuse(1, 'No such screener');
  // A screener without an alert is not refused: its row has an empty interval and criteria, and
  // the choices tell what could be set.
  return ok({
    alertHeaders: ALERT_HEADERS,
    alertData: alertRow(call, screen),
    ...alertChoices(call),
  });
};

/**
 * Turns the type and name of a request into the id and name pair that an alert keeps. For type
 * 'all' the name does not matter; for others the type must be equal and the name must fit. Nothing
 * found gives undefined, which changeAlert refuses when setting an alert.
 */
const namedGroup = (call: Call): ScreenerAlert['group'] | undefined => {
  const [type, name] = [text(call, 'groupType'), text(call, 'groupName')];
  return [...systemUniverses(call.country), ...userUniverses(call)]
    .flatMap(([, universes]) => universes)
    .map((one) => ({ one, group: alertGroup(one) }))
    .find(({ one, group }) =>
      type === 'all' ? group[0] === 'all' : type === one.groupType && isNamed(one, name),
    )?.group;
};

/**
 * The name may be the universe's id or its group name. Only the sent name and the group name are
 * lowered, so an id with capitals would not match.
 */
const isNamed = ({ id, groupName }: Universe, name: string): boolean =>
  [id, groupName.toLowerCase()].includes(name.toLowerCase());

const changeAlert = (mine: Belongings, call: Call): Answer => {
  const screen = findScreen(call, call.fields.screenerId);
  if (!screen) return refuse(1, 'No such screener');
  // An empty frequency means that the alert is to be removed; criteria and group are then not
  // checked.
  const [frequency, criteria] = [text(call, 'frequency'), text(call, 'criteria')];
  const group = namedGroup(call);
  if (frequency && !FREQUENCIES.includes(frequency)) return refuse(1, 'No such interval');
  if (frequency && (!CRITERIA.includes(criteria) || !group)) return refuse(1, 'No such alert');
  // Stored under the screener's id, so a screener has at most one alert and a new setting replaces
  // the old.
  if (frequency && group) mine.screenerAlerts.set(screen.id, { frequency, criteria, group });
  else mine.screenerAlerts.delete(screen.id);
  // The row is built after the change, so the reply shows what is kept now: blank interval and
  // criteria once an alert is removed.
  return ok(
    { alertHeaders: ALERT_HEADERS, alertData: alertRow(call, screen) },
    { statusDescription: frequency ? 'Alert saved' : 'Alert removed' },
  );
};

// Screeners of the user's own

export interface ScreenerForm {
  title: string;
  by: string;
  sign: string;
  value: string;
}

/** Makes a screener, or takes the place of one. Answers what is wrong with the form. */
export const saveScreener = (mine: Belongings, form: ScreenerForm, id?: number): string | null => {
  const { title, by, value } = form;
  if (!title.trim()) return 'Please enter a name';
  // The empty text needs its own test, because Number('') is 0 and would pass as a limit.
  if (!isFigure(by) || value.trim() === '' || !Number.isFinite(Number(value))) {
    return 'Please choose a figure and enter a limit';
  }
  // Any sign other than '<' is taken as '>'.
  const limit: Limit = [form.sign === '<' ? '<' : '>', Number(value)];
  // An edited screener keeps its id, so an alert stored under that id stays attached; only a new
  // one draws a number.
  const made = limitScreen(id ?? nextId(), title.trim(), '', 'own', by, limit);
  // Without an id nothing matches and the place is -1, which puts the new screener at the front.
  // An id that is not in the list ends the same way; a known one is replaced where it stands.
  const place = mine.screeners.findIndex((one) => one.id === id);
  if (place < 0) mine.screeners.unshift(made);
  else mine.screeners[place] = made;
  return null;
};

const remove = (mine: Belongings, { rest }: Call): Answer => {
  // Looks only in the user's own list, so the server's screeners cannot be deleted through here.
  const place = mine.screeners.findIndex((one) => one.id === Number(rest[0]));
  if (place < 0) return refuse(1, 'No such screener');
  const [gone] = mine.screeners.splice(place, 1);
  // The alert goes with its screener, since it is stored apart from it and would otherwise stay
  // behind under an id that leads nowhere.
  if (gone) mine.screenerAlerts.delete(gone.id);
  return ok();
};

/**
 * 'screener/' and 'screener/user/' give the same results, but the second is for signed-in users
 * only. The bookmark list walks SCREENS, so it follows the order of that table and not the order
 * in which bookmarks were added.
 */
export const screenerRoutes: Routes = {
  'screener/': spoken(results),
  'screener/user/': personal((_mine, call) => results(call)),
  'screeners/list/category/': spoken(categories),
  'screeners/list/tags-v2/': spoken(byTag),
  'screeners/list/myscreeners/': personal((mine, call) => list(call, mine.screeners)),
  'screeners/list/bookmark/': personal((mine, call) =>
    list(
      call,
      SCREENS.filter((one) => mine.bookmarks.has(bookmarkOf(one))),
    ),
  ),
  'screeners/system-stock-groups/': spoken(systemGroups),
  'screeners/user-sg-and-metrics/': personal(userGroups),
  'screeners/bookmark/status/': personal(bookmarkStatus),
  'screeners/bookmark/add/': personal(bookmark(true)),
  'screeners/bookmark/delete/': personal(bookmark(false)),
  'screeners/alert/get-active/': personal(activeAlert),
  'screeners/alert/modify/': personal(changeAlert),
  'api/screener-v2/delete/': personal(remove),
};
