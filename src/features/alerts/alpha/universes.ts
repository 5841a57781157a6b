// The lists of stocks that the alerts watch.
import type { StockGroupOption } from '@/core/types';
import type { StockGroupCatalog } from '@/features/screener';

/** One that the user has chosen, as the server keeps it. */
export interface AlphaAlertGroup {
  ctype?: string;
  groupname?: string;
}

/** What requests send. */
export interface AlphaAlertStockGroup {
  ctype: string;
  groupname: string;
  slugname: '';
  customsguserid: '';
}

const typeOf = (group: AlphaAlertGroup & StockGroupOption) => group.ctype ?? group.groupType;
const nameOf = (group: AlphaAlertGroup & StockGroupOption) => group.groupname ?? group.groupName;

/** None without both a type and a name: such a group can be neither found nor chosen. */
export const keyOf = (group: AlphaAlertGroup & StockGroupOption): string | undefined =>
  typeOf(group) && nameOf(group) ? `${typeOf(group)}/${nameOf(group)}/` : undefined;

/** The options that were saved, in the catalogue's order; one that stands in two categories once. */
export function getSelectedOptions(
  { stockGroupOptions, stockGroupOrder }: StockGroupCatalog,
  saved: readonly AlphaAlertGroup[],
): StockGroupOption[] {
  const keys = new Set(saved.map(keyOf));
  keys.delete(undefined);
  const options = stockGroupOrder.flatMap((category) => stockGroupOptions[category] ?? []);
  return options.filter((option) => keys.delete(keyOf(option)));
}

/** Every one of them: what is left out is no longer watched. */
export const toStockGroupList = (
  groups: readonly (AlphaAlertGroup | StockGroupOption)[],
): AlphaAlertStockGroup[] =>
  groups.map((group) => ({
    ctype: typeOf(group) ?? '',
    groupname: nameOf(group) ?? '',
    slugname: '',
    customsguserid: '',
  }));

/** The saved universes come as JSON text; what cannot be read changes none. */
export function readSavedGroups(text: unknown, held: AlphaAlertGroup[]): AlphaAlertGroup[] {
  if (Array.isArray(text)) return text;
  try {
    const groups = JSON.parse(String(text));
    return Array.isArray(groups) ? groups : held;
  } catch {
    return held;
  }
}
