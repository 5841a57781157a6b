// Watchlists. They live in memory, per account.
import { type Account, belongings } from './accounts.ts';
import { type Belongings, newWatchlist, type Watchlist } from './belongings.ts';
import { watchedIds, watchlistEntries } from './home.ts';
import { sessions } from './market/calendar.ts';
import { factsOf, scoresOf } from './market/facts.ts';
import { historyOf, type Instrument, instrument, quote } from './market/market.ts';
import { round } from './market/random.ts';
import {
  type Answer,
  type Call,
  type Column,
  columns,
  number,
  ok,
  personal,
  type Route,
  type Routes,
  refuse,
  text,
} from './route.ts';
import { flagsById, priceCells, stockTable } from './rows.ts';

export const ownOf = (call: Call): Belongings => belongings(call.account as Account, call.country);

export const own = (answer: (mine: Belongings, call: Call) => Answer): Route =>
  personal((call) => answer(ownOf(call), call));

export const done = (statusDescription: string, body: unknown = {}): Answer =>
  ok(body, { statusDescription });

export const byId = <T extends { id: number }>(list: readonly T[], id: unknown): T | undefined =>
  list.find((one) => String(one.id) === String(id));

export const remove = <T>(list: T[], item: T): void => {
  const place = list.indexOf(item);
  if (place >= 0) list.splice(place, 1);
};

// Watchlists

const trends = (list: Watchlist) => {
  const changes = list.stocks.flatMap((id) => {
    const one = instrument(id);
    return one ? [quote(one).changeP] : [];
  });
  return {
    gainersCount: changes.filter((change) => change > 0).length,
    losersCount: changes.filter((change) => change < 0).length,
  };
};

const allWatchlists = (mine: Belongings, call: Call): Answer => {
  const stock = number(call, 'stock_id', -1);
  return ok({
    watchlists: watchlistEntries(call),
    activeInWatchlist: mine.watchlists
      .filter((one) => one.stocks.includes(stock))
      .map((one) => one.id),
    watchlistsV2: mine.watchlists.map((one) => ({
      watchlistId: one.id,
      watchlistName: one.name,
      watchlistDesc: one.description,
      watchlistCount: one.stocks.length,
      ...trends(one),
    })),
  });
};

const addWatchlist = (mine: Belongings, call: Call): Answer => {
  const name = text(call, 'watchlistTitle');
  if (!name) return refuse(1, 'Please enter a title');
  if (mine.watchlists.some((one) => one.name.toLowerCase() === name.toLowerCase())) {
    return refuse(1, 'A watchlist with this name already exists');
  }
  const list = newWatchlist(name, text(call, 'watchlistDesc'));
  mine.watchlists.push(list);
  return done('Watchlist created', { watchlistId: list.id });
};

/** Does something with the watchlist that the request names. */
const withWatchlist = (change: (list: Watchlist, mine: Belongings, call: Call) => Answer): Route =>
  own((mine, call) => {
    const list = byId(mine.watchlists, call.fields.watchlistId);
    return list ? change(list, mine, call) : refuse(1, 'No such watchlist');
  });

const push = (list: Watchlist, _mine: Belongings, call: Call): Answer => {
  const one = instrument(call.fields.stock_id);
  if (!one) return refuse(1, 'No such stock');
  if (list.stocks.includes(one.id)) return refuse(1, `${one.name} is already in ${list.name}`);
  list.stocks.push(one.id);
  list.added.set(one.id, new Date().toISOString().slice(0, 10));
  return done(`Added to ${list.name}`);
};

const pop = (list: Watchlist, _mine: Belongings, call: Call): Answer => {
  const stock = number(call, 'stock_id', -1);
  if (!list.stocks.includes(stock)) return refuse(1, `This stock is not in ${list.name}`);
  remove(list.stocks, stock);
  return done(`Removed from ${list.name}`);
};

const size = (one: Instrument) => (one.price * one.shares) / one.country.sizeUnit;

/** The filters that the remote settings offer over a list of stocks. */
export const filtered = (stocks: Instrument[], filter: number): Instrument[] => {
  const tests: Record<number, (one: Instrument) => boolean> = {
    11: (one) => size(one) >= 100_000,
    12: (one) => size(one) >= 20_000 && size(one) < 100_000,
    13: (one) => size(one) < 20_000,
    21: (one) => scoresOf(one).dColor === 'positive',
    22: (one) => scoresOf(one).vColor === 'positive',
    23: (one) => scoresOf(one).mColor === 'positive',
    31: (one) => quote(one).changeP > 0,
    32: (one) => quote(one).changeP < 0,
  };
  const test = tests[filter];
  return test ? stocks.filter(test) : stocks;
};

/** A filter brings the columns along that it is about. */
const FILTER_COLUMNS: Record<number, Column[]> = {
  1: columns('market_cap|Market Cap|number', 'pe|PE Ratio|number', 'roe|ROE %|number|%'),
  2: columns(
    'durability|Durability Score|number',
    'valuation|Valuation Score|number',
    'momentum|Momentum Score|number',
  ),
  3: columns(
    'week_changeP|Week Change %|number|%',
    'month_changeP|Month Change %|number|%',
    'year_changeP|Year Change %|number|%',
  ),
};

const PRICE_COLUMNS = columns(
  'currentPrice|Current Price|number',
  'day_changeP|Day Change %|number|%',
);

/** The table of a filter; none when the list is shown as it is. */
export const filterColumns = (filter: number): Column[] | undefined => {
  const own = FILTER_COLUMNS[Math.floor(filter / 10)];
  return own && [...PRICE_COLUMNS, ...own];
};

export const filterCells = (one: Instrument) => {
  const { d, v, m } = scoresOf(one);
  const { pe, roe } = factsOf(one);
  return {
    ...priceCells(one),
    market_cap: round(size(one)),
    pe,
    roe,
    durability: d,
    valuation: v,
    momentum: m,
  };
};

const watchlistTable = (list: Watchlist, _mine: Belongings, call: Call): Answer => {
  const filter = number(call, 'filterListId');
  const stocks = filtered(
    list.stocks.flatMap((id) => instrument(id) ?? []),
    filter,
  );
  const shown = filterColumns(filter) ?? [
    ...PRICE_COLUMNS,
    ...columns(
      'change_since_added|Change% Since Added|number|%',
      'month_changeP|Month Change %|number|%',
      'year_changeP|Year Change %|number|%',
      'vol_day|Day Volume|number',
    ),
  ];
  const extra = [
    ...shown,
    ...columns(
      'addedPrice|Added Price|number',
      'addedDate|Added on|date',
      'daysSinceAdded|Days since added',
    ),
  ];
  // Those that were there from the start came in a month ago, which is as good a day as any.
  const monthAgo = (one: Instrument) => Math.min(21, one.age - 1);
  return ok({
    ...stockTable(
      extra,
      stocks,
      (one) => one,
      (one) => {
        const addedToday = list.added.get(one.id);
        const then = addedToday ? one.price : (historyOf(one).close[monthAgo(one)] ?? one.price);
        return {
          ...filterCells(one),
          addedPrice: then,
          addedDate: addedToday ?? sessions(one.country)[monthAgo(one)],
          daysSinceAdded: addedToday ? 'Today' : '1 month',
          change_since_added: round(((one.price - then) / then) * 100),
        };
      },
    ),
    stocksMetaData: flagsById(stocks, call.origin),
    cardColumnOrder: ['get_full_name', ...shown.map((column) => column.unique_name)],
  });
};

export const listRoutes: Routes = {
  'watchlist/display/with-count/': own(allWatchlists),
  'watchlist/fetchactive/': personal((call) => ok({ stock_id_List: watchedIds(call) })),
  'watchlist/add/': own(addWatchlist),
  'watchlist/push/': withWatchlist(push),
  'watchlist/pop/': withWatchlist(pop),
  'watchlist/edit/': withWatchlist((list, _mine, call) => {
    list.name = text(call, 'watchlistTitle') || list.name;
    if ('watchlistDesc' in call.fields) list.description = text(call, 'watchlistDesc');
    return done('Watchlist updated');
  }),
  'watchlist/delete/': withWatchlist((list, mine) => {
    remove(mine.watchlists, list);
    return done('Watchlist deleted');
  }),
  'watchlist/tabledata/global/': withWatchlist(watchlistTable),
};
