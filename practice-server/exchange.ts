import { flows, indexQuotes } from './home.ts';
import { HOME, type Instrument, listed, members } from './market/market.ts';
import { type CountryRow, INDICES, type IndexRow } from './market/names.ts';
import { round } from './market/random.ts';
import { run, SCREENS, type Screen, volumeTimes } from './market/screens.ts';
import { type Answer, type Call, columns, ok, type Routes } from './route.ts';
import { priceCells, stockTable } from './rows.ts';
import { stocksOf } from './universes.ts';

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
      ? { fiiDiiCard: { insertAt: 2, cardTitle: 'FII & DII Activity', ...flows(80) } }
      : {}),
  });
};

const ownCards = (call: Call): Answer =>
  ok({
    groupNamesList: ['following', 'portfolio'],
    following: CARDS.map((screen) =>
      card(screen, 'Watchlist', 'following', 'user', stocksOf(call, 'user', 'following')),
    ),
    portfolio: CARDS.map((screen) =>
      card(screen, 'Portfolio', 'portfolio', 'user', stocksOf(call, 'user', 'portfolio')),
    ),
  });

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
  'server-cache-values/': cache,
};
