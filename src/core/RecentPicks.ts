import { getObjectListFromAsync, RECENT_ITEMS } from './storage';
import { store } from './store';
import type { StockSearchResult } from './types';
import { handleStorageOfRecentStockSearch } from './utils';

const signedInAs = (): string | null => {
  const { isLoggedIn, token } = store.getState().user;
  return isLoggedIn ? token : null;
};

/** What was picked in a search before, newest first, as the device keeps it. */
export class RecentPicks<Found extends StockSearchResult> {
  private picks: Found[] = [];
  private owner: string | null = null;

  constructor(
    private readonly key: string,
    private readonly onChange: () => void,
  ) {}

  get shown(): Found[] {
    return this.own.slice(0, RECENT_ITEMS);
  }

  /** With the end of a sign-in its user's picks leave the device, too. */
  private get own(): Found[] {
    return this.owner && this.owner !== signedInAs() ? [] : this.picks;
  }

  load = () => getObjectListFromAsync<Found>(this.key, this.show);

  add = (found: Found) =>
    handleStorageOfRecentStockSearch(found, this.own, this.key).then(
      () => this.show([found, ...this.own]),
      // It is among them already.
      () => undefined,
    );

  private show = (picks: Found[]) => {
    this.picks = picks;
    this.owner = signedInAs();
    this.onChange();
  };
}
