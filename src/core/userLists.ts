import { countryCurrencyConfig } from './country';
import { Loader } from './load';
import type { PortfolioCreatedPayload } from './services/lists';
import { store } from './store';
import { setScreenerTabStockGroupsByCountry, updatePortfolio } from './store/actions';
import { loadDashboardCombinedUserStuffs } from './store/loaders';
import { DASHBOARD_COMBINED_USER_STUFFS } from './store/types';
import type { Id, PortfolioEntry, WatchlistEntry } from './types';
import { filterChosen, isOneWatchlist, labelOf } from './universes';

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

/** A later watchlist of the same name is another universe, and so is one in another country. */
function forgetUniverse(title: string): void {
  const chosen = store.getState().app.screenerTabStockGroupsByCountry;
  const { countryCode } = countryCurrencyConfig;
  const left = filterChosen(
    chosen,
    (one, country) => country !== countryCode || !isOneWatchlist(one) || labelOf(one) !== title,
  );
  store.dispatch(setScreenerTabStockGroupsByCountry(left));
}

interface WatchlistEdit {
  made?: WatchlistEntry;
  /** Deleted, or known by this name no more. */
  ended?: Id | null;
}

/** After a watchlist was made, renamed or deleted, or may have been. What is known of it counts at once. */
export function followWatchlists({ made, ended }: WatchlistEdit = {}): void {
  watchlistEdits += 1;
  const { user, watchlist } = store.getState();
  const old = user.watchlist?.find(([id]) => String(id) === String(ended));
  if (old) forgetUniverse(old[1]);
  if (made && user.watchlist) {
    const { portfolio, portfolioPnL } = user;
    const { activeWatchlist } = watchlist;
    const payload = {
      portfolio,
      portfolioPnL,
      activeWatchlist,
      watchlist: [...user.watchlist, made],
    };
    store.dispatch({ type: DASHBOARD_COMBINED_USER_STUFFS, payload });
  }
  reloadUserLists();
}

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
