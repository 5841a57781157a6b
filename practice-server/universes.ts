// The sets of stocks that lists, alerts and downloads can be limited to.
import { belongings } from './accounts.ts';
import type { Belongings } from './belongings.ts';
import { groups, type Instrument, instrument, listed, members } from './market/market.ts';
import { type CountryRow, INDICES } from './market/names.ts';
import type { Call } from './route.ts';

export interface Universe {
  id: string;
  name: string;
  displayname: string;
  groupType: string;
  groupName: string;
  /** Type, name and slug, each followed by a slash. */
  groupUrl: string;
}

const slug = (name: string): string => name.toLowerCase().replace(/[^a-z0-9]+/g, '-');

const universe = (type: string, groupName: string, id: string, name: string): Universe => ({
  id,
  name,
  displayname: name,
  groupType: type,
  groupName,
  groupUrl: `${type}/${groupName}/${id}/`,
});

export const ALL_STOCKS: Universe = {
  id: 'all',
  name: 'All',
  displayname: 'All',
  groupType: '',
  groupName: '',
  groupUrl: 'all/all/',
};

/** All that the user watches or holds. */
export const MY_STOCKS = universe('user', 'all', 'my-stocks', 'My Stocks');

export type Catalogue = [label: string, list: Universe[]][];

export const indexUniverses = (country: CountryRow): Universe[] =>
  INDICES.filter((index) => index.country === country.code && !index.offshore).map((index) =>
    universe('index', index.group ?? index.code, index.code.toLowerCase(), index.name),
  );

export const systemUniverses = (country: CountryRow): Catalogue => [
  ['Market', [ALL_STOCKS]],
  ['Indices', indexUniverses(country)],
  [
    'Sectors',
    groups
      .filter(
        (group) =>
          group.kind === 'sector' && listed(country).some((one) => one.sector === group.name),
      )
      .map((group) => universe('sector', slug(group.name), `sector-${group.id}`, group.name)),
  ],
];

const ownOf = ({ account, country }: Call): Belongings | null =>
  account && belongings(account, country);

/** The first watchlist is the one that every user has. */
const watchlistGroup = (id: number, place: number): string =>
  place === 0 ? 'following-default' : `following-${id}`;

export const userUniverses = (call: Call): Catalogue => {
  const own = ownOf(call);
  if (!own) return [];
  return [
    [
      'Watchlists',
      [
        universe('user', 'following', 'all-watchlist-stocks', 'All Watchlist Stocks'),
        ...own.watchlists.map(({ id, name }, place) =>
          universe('user', watchlistGroup(id, place), place ? `watchlist-${id}` : 'default', name),
        ),
      ],
    ],
    [
      'Portfolios',
      [
        universe('user', 'portfolio', 'all-portfolio-stocks', 'All portfolio stocks'),
        ...own.portfolios.map(({ id, name }) =>
          universe('user', `portfolio-${id}`, `portfolio-${id}`, name),
        ),
      ],
    ],
  ];
};

const userStocks = (call: Call, name: string): Instrument[] => {
  const own = ownOf(call);
  if (!own) return [];
  const watched = own.watchlists.flatMap((list, place) =>
    ['following', 'all', watchlistGroup(list.id, place)].includes(name) ? list.stocks : [],
  );
  const held = own.portfolios.flatMap((portfolio) =>
    ['portfolio', 'all', `portfolio-${portfolio.id}`].includes(name)
      ? portfolio.lots.map((lot) => lot.stock)
      : [],
  );
  return [...new Set([...watched, ...held])].flatMap((id) => instrument(id) ?? []);
};

/** The stocks of a group by its type and name; the whole market where there is no such group. */
export const stocksOf = (call: Call, type: string, name: string): Instrument[] => {
  const all = listed(call.country);
  const named = name.toLowerCase();
  if (type === 'user') return userStocks(call, named);
  if (type === 'sector') return all.filter((one) => slug(one.sector) === named);
  const index = INDICES.find((one) =>
    [one.group, one.code].some((known) => known?.toLowerCase() === named),
  );
  return index ? members(index) : all;
};

/** The same by the group's path. */
export const stocksOfPath = (call: Call, path: string): Instrument[] => {
  const [type = '', name = ''] = path.split('/');
  return stocksOf(call, type, name);
};
