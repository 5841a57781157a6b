import { Loader } from './load';
import type { PortfolioCreatedPayload } from './services/lists';
import { store } from './store';
import { updatePortfolio } from './store/actions';
import { loadDashboardCombinedUserStuffs } from './store/loaders';

/**
 * What the user owns and follows, for all screens. Once asked for, it follows user and country by
 * itself. No screen waits for it, so nobody else would try again what has failed.
 */
const lists: Loader<void, null> = new Loader<void, null>({
  initial: () => null,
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

/** After a watchlist was made, renamed or deleted, or may have been. */
export function followWatchlists(): void {
  watchlistEdits += 1;
  reloadUserLists();
}

/** How often the user has changed which lists he has. */
export const countListEdits = (): number =>
  watchlistEdits + (store.getState().portfolio.edits ?? 0);

/** Lists a portfolio that was just made; the server may have told of it already. */
export function addPortfolio({ portfolioId, portfolioName }: PortfolioCreatedPayload): void {
  const held = store.getState().portfolio.portfolio ?? [];
  if (held.some(([id]) => id === portfolioId)) return;
  store.dispatch(updatePortfolio([...held, [portfolioId, portfolioName]]));
}
