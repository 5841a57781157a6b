// The home screen: one document for everybody, one call for the user's own things.
import { type Account, belongings } from './accounts.ts';
import { worth } from './belongings.ts';
import { latestNews } from './feeds.ts';
import { latestSession } from './market/calendar.ts';
import { breadth, moodOfChange, priceInsight, ranked } from './market/facts.ts';
import { HOME, type Instrument, listed, members, quote } from './market/market.ts';
import { type CountryRow, INDICES } from './market/names.ts';
import { between, randomFrom, round } from './market/random.ts';
import { type Answer, type Call, ok, personal, type Routes } from './route.ts';
import { closingTime, pageOf } from './rows.ts';

/**
 * Reads the quote once, so that price and change belong together. A country without an entry in
 * the small table gets no time zone name, and isCfd is false for whatever has no index data.
 */
export const indexQuote = (one: Instrument) => {
  const now = quote(one);
  return {
    get_full_name: one.name,
    currentPrice: now.price,
    dayChange: now.change,
    dayChangeP: now.changeP,
    lastUpdatedWithtz: `${closingTime(one)} ${{ IND: 'IST', USA: 'EST', GBR: 'GMT' }[one.country.code] ?? ''}`,
    isCfd: one.index?.offshore === true,
    stock_id: one.id,
    pageType: one.kind,
    NSEcode: one.nse,
    BSEcode: one.bse,
  };
};

export const indexQuotes = (country: CountryRow) => listed(country, 'Index').map(indexQuote);

/** What foreign and domestic institutions bought on the day less what they sold, in crores. */
export const netPurchases = () => {
  // Both figures come from one generator, foreign first; swapping the two draws would change them.
  const random = randomFrom('institutional flows');
  return {
    foreign: round(between(random, -3400, 2600), 1),
    domestic: round(between(random, -900, 3800), 1),
  };
};

/** `widest` is the length of a bar for the largest purchase; screens measure it differently. */
export const flows = (widest = 130) => {
  const { foreign, domestic } = netPurchases();
  // A bar has a base of 15% of the widest, and the amount fills the rest in proportion to 4000:
  // 2000 gives 130 * (0.15 + 0.425), rounded to 75. The ranges in netPurchases stay below 4000,
  // which keeps bars within the widest; wider ranges need a larger divisor.
  const width = (value: number) => Math.round(widest * (0.15 + (Math.abs(value) / 4000) * 0.85));
  // The width drops the sign, so the colour alone tells buying from selling. Zero counts as
  // buying.
  const color = (value: number) => (value >= 0 ? 'positive' : 'negative');
  return {
    fii_date: latestSession(HOME),
    fii_val: foreign.toLocaleString('en-IN'),
    dii_val: domestic.toLocaleString('en-IN'),
    fii_width: width(foreign),
    dii_width: width(domestic),
    fii_color: color(foreign),
    dii_color: color(domestic),
  };
};

/**
 * Leaves out indices that have no group set. The stocks stay whole here, and dashboard reduces
 * them to their breadth.
 */
const group = (country: CountryRow) =>
  INDICES.filter((index) => index.country === country.code && index.group).map((index) => ({
    title: index.name,
    stocks: members(index),
  }));

/**
 * Strict on both sides, so an unchanged stock is neither among the gainers nor among the losers.
 */
const rose = (one: Instrument) => quote(one).changeP > 0;
const fell = (one: Instrument) => quote(one).changeP < 0;

const standout = (country: CountryRow, origin: string) => {
  // Largest change first. The code below relies on this: the best is at the front, the worst at
  // the end, and the losers are reversed to start with the deepest fall.
  const byChange = ranked(listed(country), (one) => quote(one).changeP);
  // Ranks by money, not by number of shares: 100 shares at 50 come before 1000 at 2.
  const byVolume = ranked(listed(country), (one) => quote(one).volume * one.price);
  const rows = (list: Instrument[]) =>
    list.slice(0, 3).map((one) => ({ name: one.nse || one.bse, value: `${quote(one).changeP}%` }));
  // Here value is an object with up to three rows and a screen to open, while one gives a bare
  // number. renderType tells the two shapes apart.
  const many = (heading: string, list: Instrument[], color: string, screen: string) => ({
    heading,
    title: '',
    value: { screenData: rows(list), screen: { url: screen } },
    unit: '',
    color,
    iconUrl: `${origin}/pictures/badge/${color === 'positive' ? 'up' : 'down'}.png`,
    renderType: 'gainerLoser',
    url: '',
  });
  const one = (heading: string, stock: Instrument, value: number, unit: string) => ({
    heading,
    title: stock.name,
    value,
    unit,
    color: quote(stock).changeP >= 0 ? 'positive' : 'negative',
    iconUrl: `${origin}/pictures/badge/${stock.nse || stock.bse}.png`,
    renderType: 'value',
    url: pageOf(stock, origin),
  });
  // The casts hold as long as the country has at least one listed stock; with none, one would fail
  // on undefined.
  const busiest = byVolume[0] as Instrument;
  const best = byChange[0] as Instrument;
  const worst = byChange.at(-1) as Instrument;
  return [
    many('Top gainers', byChange.filter(rose), 'positive', 'market/stocks/'),
    many('Top losers', byChange.filter(fell).reverse(), 'negative', 'market/stocks/'),
    one('Best of the day', best, quote(best).changeP, '%'),
    one('Weakest of the day', worst, quote(worst).changeP, '%'),
    one(
      'Most traded by value',
      busiest,
      round((quote(busiest).volume * busiest.price) / country.sizeUnit, 0),
      ` ${country.sizeLabel}`,
    ),
  ];
};

/**
 * Ranks by the size of the move, so a fall of 6% comes before a rise of 4%. The stock itself is
 * kept for olderDashboard, and dashboard takes it out before answering.
 */
export const insights = (country: CountryRow, origin: string) =>
  ranked(listed(country), (one) => Math.abs(quote(one).changeP))
    .slice(0, 12)
    .map((one) => ({
      stock: one,
      stockCode: one.nse || one.bse,
      label: priceInsight(one).text,
      screenRedirectUrl: pageOf(one, origin, 'technicals'),
    }));

/**
 * Purchases by institutions are given for the home country alone; others get an empty object. The
 * test compares objects, so country must be the same one as HOME.
 */
const dashboard = ({ country, origin }: Call): Answer =>
  ok({
    niftySensexData: indexQuotes(country),
    marketBreadth: group(country).map(({ title, stocks }) => ({
      title,
      icon: `${origin}/pictures/badge/${title.toLowerCase().replace(' ', '-')}.png`,
      ...breadth(stocks),
    })),
    recentInsights: insights(country, origin).map(({ stock, ...insight }) => insight),
    fiiDiiData:
      country === HOME ? { ...flows(), fiiCardTitle: 'FII Cash', diiCardTitle: 'DII Cash' } : {},
    todayStandout: standout(country, origin),
    newsBySolvantra: latestNews(country, 'house', 8, origin),
    trendingNews: latestNews(country, 'external', 8, origin),
    dashboardPopupList: [],
  });

/** The body of the older home screen. */
const olderDashboard = ({ country, origin }: Call): Answer => {
  // The list is empty if the country has no stocks, and the insight is then an empty object.
  const [first] = insights(country, origin);
  return ok({
    insight: first
      ? {
          notification: `${first.stock.name}: ${first.label}`,
          stockName: first.stock.name,
          label: 'Insight',
          nColor: moodOfChange(quote(first.stock).changeP),
          screenRedirectUrl: first.screenRedirectUrl,
        }
      : {},
    newsList: latestNews(country, 'house', 8, origin),
  });
};

/**
 * Entries are read by position: id, name, number of stocks. The cast demands a call with an
 * account, so a route that uses this needs the personal wrapper, as own has below.
 */
export const watchlistEntries = (call: Call) =>
  belongings(call.account as Account, call.country).watchlists.map((one) => [
    one.id,
    one.name,
    one.stocks.length,
  ]);

/**
 * The same rule on the account applies, with a fixed order of id, name, description and
 * autoAdjust.
 */
export const portfolioEntries = (call: Call) =>
  belongings(call.account as Account, call.country).portfolios.map((one) => [
    one.id,
    one.name,
    one.description,
    one.autoAdjust,
  ]);

/**
 * A stock on two watchlists is given once, at its first place.
 */
export const watchedIds = (call: Call): number[] => [
  ...new Set(
    belongings(call.account as Account, call.country).watchlists.flatMap((one) => one.stocks),
  ),
];

/**
 * Joins the lots of all portfolios for one overall result. Without lots, worth isn't called and
 * the result is an empty object.
 */
const own = (call: Call): Answer => {
  const lots = belongings(call.account as Account, call.country).portfolios.flatMap(
    (one) => one.lots,
  );
  return ok({
    portfolioList: portfolioEntries(call),
    watchlists: watchlistEntries(call),
    stock_id_List: watchedIds(call),
    portfolioPnL: lots.length ? worth(lots) : {},
  });
};

/**
 * The last route is wrapped in personal because own reads the account; the other two use just the
 * country and the origin.
 */
export const homeRoutes: Routes = {
  'dashboard-v2/': dashboard,
  'dashboard/': olderDashboard,
  'dashboard/combined-user-stuffs-v2/': personal(own),
};
