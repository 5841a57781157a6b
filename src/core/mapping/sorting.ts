import { toNumber } from '../format/numbers';
import type { CountryFiltered, CountryScreenConfig, TableColumn } from '../types';

const NUMBER = 0;
const TEXT = 1;
const MISSING = 2;

interface SortKey {
  rank: typeof NUMBER | typeof TEXT | typeof MISSING;
  number: number;
  text: string;
}

function sortKeyOf(value: unknown): SortKey {
  const text = value === null || value === undefined ? '' : String(value).trim();
  if (text === '') return { rank: MISSING, number: 0, text };
  const number = toNumber(value);
  return Number.isNaN(number) ? { rank: TEXT, number: 0, text } : { rank: NUMBER, number, text };
}

let collator: Intl.Collator | undefined;

/**
 * A copy of the list, sorted by the values under a key. In both directions numbers come first, then
 * texts, then the records without a value; 0 is a number like any other.
 */
export function sortObjectList<List>(list: List, key: string, isAscending: boolean): List {
  if (!Array.isArray(list)) return list;
  collator ??= new Intl.Collator();
  const { compare } = collator;
  const direction = isAscending ? 1 : -1;
  return list
    .map((record) => ({ record, by: sortKeyOf(record?.[key]) }))
    .sort(({ by: a }, { by: b }) => {
      if (a.rank !== b.rank) return a.rank - b.rank;
      const order = a.rank === NUMBER ? a.number - b.number : compare(a.text, b.text);
      return order * direction;
    })
    .map(({ record }) => record) as List;
}

/** The options that a list may be sorted by, the selected one first. */
export function getSortedSortingOptions<
  Option extends Pick<TableColumn, 'name' | 'sortable'> | string,
>(selectedName: string | null | undefined, options: Option[] | null | undefined): Option[] {
  if (!Array.isArray(options)) return [];
  const sortable = options.filter(
    (option) => !(option && typeof option === 'object' && 'sortable' in option) || option.sortable,
  );
  if (!selectedName) return sortable;
  const isSelected = (option: Option) =>
    !!option && typeof option === 'object' && option.name === selectedName;
  return [...sortable.filter(isSelected), ...sortable.filter((option) => !isSelected(option))];
}

/**
 * The entries that a country shows: those whose flag is absent from its configuration or exactly
 * true. They are copies, marked for the strip of tabs: screens of two countries may share a table.
 */
export function filterTabs<Item extends CountryFiltered>(
  items: readonly Item[],
  config: CountryScreenConfig | null | undefined,
): Item[] {
  return items.flatMap((item) => {
    const flag = item.countryKey ? config?.[item.countryKey] : undefined;
    return flag === undefined || flag === true ? { ...item, showTab: true } : [];
  });
}
