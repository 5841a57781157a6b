// Searches of every kind.
import { everything, type Instrument, quote } from './market/market.ts';
import { type Call, ok, type Routes, text } from './route.ts';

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

export const searchRoutes: Routes = {
  'search-all/': (call) =>
    ok({ searchData: findStocks(call, isOn(call.fields.all_country_results)).map(searchRow) }),
  'search-v2/': (call) => ok({ searchData: findStocks(call, false).map(searchRow) }),
};
