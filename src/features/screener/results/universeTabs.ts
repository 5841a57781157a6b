import {
  screenerStockTabScreenConstantTabs,
  screenerStockTabScreenDynamicTabs,
} from '@/core/tabTables';
import type { StockGroupOption, TabItem, WatchlistEntry } from '@/core/types';
import { labelOf, withoutGone } from '@/core/universes';
import type { ScreenerInfo } from '../types';

/** The screener's own universe as a tab; "all" has one already. */
export function toDefaultTab(group: ScreenerInfo['defaultStockGroup']): TabItem | undefined {
  const { ctype = '', groupname = '', slugname = '', displayname = '' } = group ?? {};
  if (!displayname || !groupname || groupname === 'all') return undefined;
  return { id: slugname, groupType: ctype, groupName: groupname, name: displayname };
}

const keyOf = ({ id, groupType, groupName }: TabItem) => id || `${groupType}/${groupName}`;

/**
 * One tab for each universe that a screener's results are shown for: its own, which may be the only
 * one, then all stocks, those that the user has chosen, the country's indices and the user's stocks.
 */
export function makeUniverseTabs(
  defaultGroup: ScreenerInfo['defaultStockGroup'],
  onlyAll = false,
  saved: readonly StockGroupOption[] = [],
  watchlists?: readonly WatchlistEntry[],
  indices: readonly TabItem[] = [],
): TabItem[] {
  const own = toDefaultTab(defaultGroup);
  const first = own ? [own] : [];
  const chosen = withoutGone(saved, watchlists).map(
    (option): TabItem => ({
      id: String(option.id ?? ''),
      groupType: option.groupType,
      groupName: option.groupName,
      name: labelOf(option),
    }),
  );
  const tabs = onlyAll
    ? [...first, ...screenerStockTabScreenConstantTabs].slice(0, 1)
    : [
        ...first,
        ...screenerStockTabScreenConstantTabs,
        ...chosen,
        ...indices,
        ...screenerStockTabScreenDynamicTabs,
      ];
  const keys = new Set<string>();
  const names = new Set<string>();
  return tabs.flatMap((tab) => {
    if (keys.has(keyOf(tab))) return [];
    keys.add(keyOf(tab));
    // A watchlist may be called like an index: tabs are told apart by their titles.
    let { name } = tab;
    for (let count = 2; names.has(name); count += 1) name = `${tab.name} (${count})`;
    names.add(name);
    return [{ ...tab, name }];
  });
}
