import { getObjectListFromAsync, RECENT_ITEMS } from './storage';
import type { StockSearchResult } from './types';
import { handleStorageOfRecentStockSearch } from './utils';

/** What was picked in a search before, newest first, as the device keeps it. */
export class RecentPicks<Found extends StockSearchResult> {
  private picks: Found[] = [];

  constructor(
    private readonly key: string,
    private readonly onChange: () => void,
  ) {}

  get shown(): Found[] {
    return this.picks.slice(0, RECENT_ITEMS);
  }

  load = () => getObjectListFromAsync<Found>(this.key, this.show);

  add = (found: Found) =>
    handleStorageOfRecentStockSearch(found, this.picks, this.key).then(
      () => this.show([found, ...this.picks]),
      // It is among them already.
      () => undefined,
    );

  private show = (picks: Found[]) => {
    this.picks = picks;
    this.onChange();
  };
}
