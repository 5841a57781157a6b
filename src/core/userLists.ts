import { countryCurrencyConfig } from './country';
import { Loader } from './load';
import type { PortfolioCreatedPayload } from './services/lists';
import { store } from './store';
import { setScreenerTabStockGroupsByCountry, updatePortfolio } from './store/actions';
import { loadDashboardCombinedUserStuffs } from './store/loaders';
import { DASHBOARD_COMBINED_USER_STUFFS } from './store/types';
import type { Id, PortfolioEntry, StockGroupOption, WatchlistEntry } from './types';
import { isOfPortfolio, isOneWatchlist, labelOf } from './universes';

/**
 * What the user owns and follows, for all screens. Once asked for, it follows user and country by
 * itself. No screen waits for it, so nobody else would try again what has failed.
 */
const lists: Loader<void, null> = new Loader<void, null>({
  initial: () => null,
  // With them comes what his portfolios have gained on the day.
  isOfToday: true,
  request: ({ session, answer, fail }) => {
    const { baseURL, appToken, userToken } = session;
    if (!store.getState().user.isLoggedIn) {
      answer(null);
      return;
    }
    const onDone = (failed?: boolean) => (failed ? fail() : answer(null));
    store.dispatch(loadDashboardCombinedUserStuffs(baseURL, appToken, userToken, onDone));
  },
  onChange: () => {
    if (lists.getState().failure) lists.renew();
  },
});

/** Asks anew, whatever is on its way: it may know nothing of what has changed since. */
export const reloadUserLists = (): void =>
  lists.getState().running ? lists.renew() : lists.load();

let watchlistEdits = 0;

/**
 * A universe that was chosen for the screeners takes its list's new title, or ends with the list: a
 * later one of the same name is another universe, and so is one in another country. Where another
 * of the user's lists has that title, too, nobody can tell whose universe it is, so it ends.
 */
function followTitle(
  isOfKind: (universe: StockGroupOption) => boolean,
  lists: readonly (WatchlistEntry | PortfolioEntry)[] | undefined,
  [changed, old]: WatchlistEntry | PortfolioEntry,
  title?: string,
): void {
  if (title === old) return;
  const isShared = lists?.some(([id, name]) => id !== changed && name === old);
  const byCountry = store.getState().app.screenerTabStockGroupsByCountry;
  const { countryCode } = countryCurrencyConfig;
  const followed = byCountry?.[countryCode]?.flatMap((one) => {
    if (!isOfKind(one) || labelOf(one) !== old) return [one];
    return title && !isShared ? [{ ...one, name: title, displayname: title }] : [];
  });
  if (!followed) return;
  store.dispatch(setScreenerTabStockGroupsByCountry({ ...byCountry, [countryCode]: followed }));
}

interface WatchlistEdit {
  made?: WatchlistEntry;
  /** Deleted, or called by another title from now on. */
  ended?: Id | null;
  title?: string;
}

/** After a watchlist was made, renamed or deleted, or may have been. What is known of it counts at once. */
export function followWatchlists({ made, ended, title }: WatchlistEdit = {}): void {
  watchlistEdits += 1;
  const { user, watchlist } = store.getState();
  const old = user.watchlist?.find(([id]) => String(id) === String(ended));
  const renamed: WatchlistEntry | undefined = old && title ? [old[0], title, old[2]] : undefined;
  if (user.watchlist && (made || renamed)) {
    const { portfolio, portfolioPnL } = user;
    const { activeWatchlist } = watchlist;
    const lists = user.watchlist.map((entry) => (renamed && entry === old ? renamed : entry));
    const payload = {
      portfolio,
      portfolioPnL,
      activeWatchlist,
      watchlist: made ? [...lists, made] : lists,
    };
    store.dispatch({ type: DASHBOARD_COMBINED_USER_STUFFS, payload });
  }
  // After the lists: a screener would be drawn once with the new title and without a list of it.
  if (old) followTitle(isOneWatchlist, user.watchlist, old, title);
  reloadUserLists();
}

/** After a portfolio was renamed, or deleted, which leaves no title. */
export const followPortfolioTitle = (old: PortfolioEntry, title?: string): void =>
  followTitle(isOfPortfolio, store.getState().portfolio.portfolio, old, title);

/** How often the user has changed which lists he has. */
export const countListEdits = (): number =>
  watchlistEdits + (store.getState().portfolio.edits ?? 0);

/** Lists a portfolio that was just made as it was sent; the server may have told of it already. */
export function addPortfolio(
  { portfolioId, portfolioName }: PortfolioCreatedPayload,
  sent: { name: string; description: string; autoAdjustBonus: boolean | null },
): void {
  const held = store.getState().portfolio.portfolio ?? [];
  if (!portfolioId || held.some(([id]) => id === portfolioId)) return;
  // Where it was left open, the server adjusts.
  const { name, description, autoAdjustBonus } = sent;
  const made: PortfolioEntry = [
    portfolioId,
    portfolioName ?? name,
    description,
    autoAdjustBonus ?? true,
  ];
  store.dispatch(updatePortfolio([...held, made]));
}
