/*
 * Builds the loaders behind the universe and filter panes. The catalogue loader asks for the
 * system's universes and, for a logged-in user, for the user's own, and merges both into one
 * answer. The metrics loader calls the user's address alone and keeps only the metrics.
 */
import { Loader } from '@/core/load';
import {
  SCREENER_SYSTEM_STOCK_GROUPS_URL,
  SCREENER_USER_SG_AND_METRICS_URL,
} from '@/core/request/endpoints';
import { callService } from '@/core/request/service';
import { store } from '@/core/store';
import { countListEdits } from '@/core/userLists';
import type { FilterOption, StockGroupCatalog } from '../types';

interface SystemGroups {
  systemStockGroupOptions?: StockGroupCatalog['stockGroupOptions'];
  systemStockGroupOrder?: string[];
}

interface UserGroups {
  userStockGroupOptions?: StockGroupCatalog['stockGroupOptions'];
  userStockGroupOrder?: string[];
  userMetrics?: FilterOption[];
}

/**
 * `userMetrics` is a list in each answer, empty for guests, so readers need no test for a missing
 * one.
 */
export interface LoadedCatalog extends StockGroupCatalog {
  userMetrics: FilterOption[];
}

/**
 * Read from the store at each request, so a login or logout counts from the next load on.
 */
const isLoggedIn = () => store.getState().user.isLoggedIn;

/** The server's stock universes and the user's own. Half of them would hide the other half. */
export const makeCatalogLoader = () =>
  new Loader<void, LoadedCatalog>({
    changes: countListEdits,
    request: ({ session, signal, handler, answer, fail }) => {
      // Wraps the callback service in a promise so that two calls can be awaited together. Both
      // share the loader's `signal`.
      const get = <Body>(path: string) =>
        new Promise<Body>((resolve, reject) => {
          callService<Body>({
            ...session,
            path,
            signal,
            handler,
            event: 'none',
            onSuccess: ({ body }) => resolve(body),
            onFailure: reject,
          });
        });
      const system = get<SystemGroups>(SCREENER_SYSTEM_STOCK_GROUPS_URL);
      // Both requests are under way before either is awaited. A guest gets an empty object, which
      // merges as if the user had no categories.
      const user = isLoggedIn() ? get<UserGroups>(SCREENER_USER_SG_AND_METRICS_URL) : {};
      // If either request fails, the whole load fails through `fail`, even when the other has
      // answered.
      Promise.all([system, user as UserGroups | Promise<UserGroups>])
        .then(([common, own]) =>
          answer({
            // A category that both have is the user's.
            stockGroupOptions: { ...common.systemStockGroupOptions, ...own.userStockGroupOptions },
            stockGroupOrder: [
              ...(common.systemStockGroupOrder ?? []),
              ...(own.userStockGroupOrder ?? []),
            ],
            userMetrics: own.userMetrics ?? [],
          }),
        )
        .catch(fail);
    },
  });

/** The user's own metrics alone, for the filters. */
export const makeMetricsLoader = () =>
  new Loader<void, FilterOption[]>({
    // Makes no login check of its own; the filter pane calls it for logged-in users only.
    request: ({ server }) =>
      server<UserGroups>(
        { path: SCREENER_USER_SG_AND_METRICS_URL },
        ({ body }) => body.userMetrics ?? [],
      ),
  });
