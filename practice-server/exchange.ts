// The markets tab: cards of the server's screeners, their listings, and the server's cache.
import { belongings } from './accounts.ts';
import { flows, indexQuotes } from './home.ts';
import { HOME, type Instrument, instrument, listed, members } from './market/market.ts';
import { type CountryRow, INDICES, type IndexRow } from './market/names.ts';
import { round } from './market/random.ts';
import { run, SCREENS, type Screen, screenById, volumeTimes } from './market/screens.ts';
import {
  type Answer,
  type Call,
  columns,
  number,
  ok,
  page,
  personal,
  type Routes,
  refuse,
  text,
} from './route.ts';
import { flagsById, priceCells, stockTable } from './rows.ts';

const CARDS = SCREENS.slice(0, 5);

const volumeText = (one: Instrument): string => `${round(volumeTimes(one), 1)} times`;

const cardTable = (screen: Screen, stocks: readonly Instrument[]) =>
  stockTable(
    columns(
      ...(screen.byVolume ? ['vol_day_times_vol_week_str|Volume'] : []),
      'currentPrice|Current Price|number',
      'day_changeP|Day Change %|number|%',
      'day_change|Day Change|number',
    ),
    run(screen, stocks).slice(0, 3),
    (one) => one,
    (one) => ({ ...priceCells(one), vol_day_times_vol_week_str: volumeText(one) }),
  );

const card = (
  screen: Screen,
  fullName: string,
  groupName: string,
  groupType: string,
  stocks: Instrument[],
) => ({
  cardName: fullName,
  fullName,
  groupName,
  groupType,
  screen: {
    screenId: screen.id,
    title: screen.title,
    name: screen.title,
    description: screen.description,
  },
  ...cardTable(screen, stocks),
});

const indexGroups = (country: CountryRow) =>
  INDICES.filter((index) => index.country === country.code && index.group).reverse();

const indexCards = ({ country }: Call): Answer => {
  const groups = indexGroups(country);
  return ok({
    groupNamesList: groups.map((index) => index.group),
    screenerCards: Object.fromEntries(
      groups.map((index) => [
        index.group,
        CARDS.map((screen) => card(screen, index.name, index.group ?? '', 'index', members(index))),
      ]),
    ),
    niftySensexData: indexQuotes(country),
    ...(country === HOME
      ? { fiiDiiCard: { insertAt: 2, cardTitle: 'FII & DII Activity', ...flows() } }
      : {}),
  });
};

/** The stocks of a group that belongs to the user. */
const ownGroup = (call: Call, name: string): Instrument[] => {
  if (!call.account) return [];
  const own = belongings(call.account, call.country);
  const held = own.portfolios.flatMap((one) => one.lots.map((lot) => lot.stock));
  const watched = own.watchlists.flatMap((one) => one.stocks);
  const ids = { following: watched, portfolio: held }[name] ?? [...watched, ...held];
  return [...new Set(ids)].flatMap((id) => instrument(id) ?? []);
};

const ownCards = (call: Call): Answer =>
  ok({
    groupNamesList: ['following', 'portfolio'],
    following: CARDS.map((screen) =>
      card(screen, 'Watchlist', 'following', 'user', ownGroup(call, 'following')),
    ),
    portfolio: CARDS.map((screen) =>
      card(screen, 'Portfolio', 'portfolio', 'user', ownGroup(call, 'portfolio')),
    ),
  });

const listing = (call: Call, stocks: readonly Instrument[]): Answer => {
  const screen = screenById(call.fields.screenpk ?? call.rest[0]);
  if (!screen) return refuse(1, 'No such screener');
  const pageNumber = number(call, 'pageNumber');
  const perPage = Math.max(1, number(call, 'perPageCount', 20));
  const { rows, more } = page(run(screen, stocks), pageNumber, perPage, 0);
  return ok(
    {
      ...stockTable(
        columns(
          'currentPrice|Current Price|number',
          'day_changeP|Day Change %|number|%',
          'day_change|Day Change|number',
          'month_changeP|Month Change %|number|%',
          'year_changeP|Year Change %|number|%',
          'vol_day|Day Volume|number',
          'vol_day_times_vol_week_str|Volume vs week',
        ),
        rows,
        (one) => one,
        (one) => ({ ...priceCells(one), vol_day_times_vol_week_str: volumeText(one) }),
      ),
      stocksMetaData: flagsById(rows, call.origin),
      title: screen.title,
      description: screen.description,
      screen: { screenId: screen.id, title: screen.title, name: screen.title },
      isNextPage: more,
      thisPageNumber: pageNumber,
    },
    { isNextPage: more, thisPageNumber: pageNumber },
  );
};

const ofIndex = (call: Call): Answer => {
  const group = text(call, 'groupName');
  const index = INDICES.find((one) => one.group === group);
  return listing(call, index ? members(index) : listed(call.country));
};

/** Stocks with futures and options, each with its three pages. */
const derivatives = (call: Call) =>
  Object.fromEntries(
    [...members(INDICES[0] as IndexRow), ...listed(HOME, 'Index').slice(0, 1)].map((one) => {
      const page = (kind: string) =>
        `${call.origin}/mapp/webview/futures-options/${kind}/near/${one.id}/`;
      return [
        one.id,
        {
          futures_url: page('derivative'),
          options_url: page('options'),
          builtup_url: page('builtup'),
        },
      ];
    }),
  );

const cache = (call: Call): Answer => ({
  ...ok({
    cachedServerData: {
      data: { fnoSupportedStocks: call.country === HOME ? derivatives(call) : {} },
      codeVersion: 'V1',
    },
  }),
  headers: { expires: new Date(Date.now() + 6 * 3_600_000).toUTCString() },
});

export const exchangeRoutes: Routes = {
  'marketsData/indicesdata/v3/': indexCards,
  'marketsData/userdata/': ownCards,
  'screener/': ofIndex,
  'screener/user/': personal((call) => listing(call, ownGroup(call, text(call, 'groupName')))),
  'server-cache-values/': cache,
};
