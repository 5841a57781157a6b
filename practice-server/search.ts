// Searches of every kind.
import { FUND_ROW, fundRow } from './funds.ts';
import { type Fund, funds } from './market/funds.ts';
import { everything, HOME, type Instrument, instrument, members, quote } from './market/market.ts';
import { INDICES, type IndexRow } from './market/names.ts';
import { OFFERS } from './market/offers.ts';
import { type Answer, type Call, ok, type Routes, text } from './route.ts';
import { pageOf, table } from './rows.ts';

/** How well a name or code answers to a text: 0 not at all, 3 exactly. */
export const match = (wanted: string, ...names: string[]): number => {
  const term = wanted.toLowerCase();
  if (!term) return 0;
  return Math.max(
    ...names.map((name) => {
      const word = name.toLowerCase();
      if (word === term) return 3;
      if (word.startsWith(term)) return 2;
      return word.includes(term) ? 1 : 0;
    }),
  );
};

export const best = <T>(list: readonly T[], rank: (item: T) => number, most = 20): T[] =>
  list
    .map((item) => ({ item, rank: rank(item) }))
    .filter((one) => one.rank > 0)
    .sort((a, b) => b.rank - a.rank)
    .slice(0, most)
    .map((one) => one.item);

export const searchRow = (one: Instrument) => ({
  stock_id: one.id,
  pk: one.id,
  get_full_name: one.name,
  name: one.name,
  NSEcode: one.nse,
  BSEcode: one.bse,
  isin: one.isin,
  ISIN: one.isin,
  page_type: one.kind,
  pageType: one.kind,
  countryCode: one.country.short,
  currentPrice: one.price,
  dayChangeP: quote(one).changeP,
});

const findStocks = (call: Call, everywhere: boolean): Instrument[] => {
  const term = text(call, 'term');
  const own = everything.filter((one) => everywhere || one.country === call.country);
  // The user's own country comes first among equals.
  return best(own, (one) => {
    const rank = match(term, one.name, one.nse, one.bse, one.isin);
    return rank && rank + (one.country === call.country ? 0.5 : 0);
  });
};

const isOn = (value: unknown): boolean => value === true || value === 'true';

const fundsFor = (call: Call): Fund[] => {
  const term = text(call, 'term');
  return best(funds, (fund) => match(term, fund.name, fund.isin));
};

/** Funds have headers of their own in a search over everything. */
const findFunds = (call: Call) => {
  const { tableHeaders, tableData } = table(FUND_ROW, fundsFor(call).map(fundRow));
  return { mfHeaders: tableHeaders, mfData: tableData };
};

const everywhere = (call: Call): Answer => {
  const type = text(call, 'searchType') || 'stock';
  return ok({
    searchData: findStocks(call, isOn(call.fields.all_country_results)).map(searchRow),
    ...(type === 'all' && call.country === HOME ? findFunds(call) : {}),
  });
};

/** What can be held: here funds are rows like stocks. */
const holdable = (call: Call): Answer => {
  const hasFunds = text(call, 'searchType') === 'all' && call.country === HOME;
  const found = hasFunds ? fundsFor(call).flatMap(({ id }) => instrument(id) ?? []) : [];
  return ok({ searchData: [...findStocks(call, false), ...found].map(searchRow) });
};

const derivatives = (call: Call): Answer => {
  const term = text(call, 'searchTerm');
  const found = best(members(INDICES[0] as IndexRow), (one) => match(term, one.name, one.nse));
  return ok({
    searchResults: found.map((one) => ({
      name: one.name,
      url: pageOf(one, call.origin, 'futures-options'),
    })),
  });
};

export const searchRoutes: Routes = {
  'search-all/': everywhere,
  'search/': (call) => ok({ searchData: [], ...findFunds(call) }),
  'fno/search/': derivatives,
  'ipo-search/': (call) => {
    const term = text(call, 'search_text');
    return ok(
      best(OFFERS, (offer) => match(term, offer.company_name)).map(
        ({ company_name, ipo_id, ipo_slug_name }) => ({ company_name, ipo_id, ipo_slug_name }),
      ),
    );
  },
  'search-v2/': holdable,
};
