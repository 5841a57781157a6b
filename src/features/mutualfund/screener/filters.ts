// What the screener lists, and how its controls change that.
import { firstValues } from '@/core/deepLinks';

export interface FundFilters {
  activeCategory: string;
  /** Keys of subcategories, in the order chosen. */
  selectedSubcategory: string[];
  /** "Regular" and "Direct". */
  activeFundType: string[];
}

interface TabEntry {
  unique_name?: string;
  title?: string;
  /** The tab that offers this entry as one of its options. */
  parent?: string | null;
}

/** The body of the categories reply. */
export interface FundCategories {
  categories?: string[];
  categoryMappings?: Record<string, { key: string }[]>;
  /** Other names of subcategories, which links use. */
  categoryGroupMapping?: Record<string, string>;
  keyMappings?: TabEntry[];
}

export const FUND_TYPES = ['Regular', 'Direct'];
const USUAL_TYPES = ['Direct'];

/** Until the server has told them. */
export const BUILT_IN: FundCategories = {
  categories: ['Equity', 'Hybrid', 'Debt', 'Solution Oriented', 'Others'],
};

export const subcategoriesOf = (
  { categoryMappings = {} }: FundCategories,
  category: string,
): string[] => (categoryMappings[category] ?? []).map(({ key }) => key);

const firstOf = (list: FundCategories, category: string): string[] =>
  subcategoriesOf(list, category).slice(0, 1);

// From the route

export interface ScreenerParams {
  /** The tab to open, by its key. */
  namespace?: string | null;
  category?: string | string[];
  subcategory?: string | string[];
  plan?: string;
}

/** Of categories there may be several, of the tab and the plan one. */
export const readParams = (params: ScreenerParams): ScreenerParams => {
  const { category, subcategory } = params;
  return { ...firstValues(params), category, subcategory };
};

const toList = (value: string | string[] | undefined): string[] => {
  if (!value) return [];
  return Array.isArray(value) ? value : [value];
};

export function filtersOfRoute({ category, subcategory, plan }: ScreenerParams): FundFilters {
  const [named] = toList(category);
  const selectedSubcategory = toList(subcategory ?? category);
  // A name alone may be that of a subcategory: the server's list will tell.
  const activeCategory = named && !selectedSubcategory.includes(named) ? named : 'Equity';
  return { activeCategory, selectedSubcategory, activeFundType: plan ? [plan] : USUAL_TYPES };
}

/** The same once the server has told which categories there are. */
export function settleFilters(
  filters: FundFilters,
  list: FundCategories,
  plan: string | undefined,
  storedTypes: readonly string[],
): FundFilters {
  const { categoryMappings = {}, categoryGroupMapping = {} } = list;
  const keys = Object.values(categoryGroupMapping);
  const chosen = filters.selectedSubcategory.map((name) =>
    keys.includes(name) ? name : (categoryGroupMapping[name] ?? name),
  );
  const owner = Object.keys(categoryMappings).find((category) =>
    subcategoriesOf(list, category).includes(chosen[0]),
  );
  const activeCategory = owner ?? filters.activeCategory;
  const stored = storedTypes.length > 0 ? [...storedTypes] : USUAL_TYPES;
  return {
    activeCategory,
    selectedSubcategory: chosen.length > 0 ? chosen : firstOf(list, activeCategory),
    activeFundType: plan ? [plan] : stored,
  };
}

// By the controls. Something of each kind stays chosen: a text says why a change was refused.

export function chooseCategory(
  filters: FundFilters,
  list: FundCategories,
  category: string,
): FundFilters | string {
  if (category === filters.activeCategory) return 'At least 1 category must be selected.';
  return {
    ...filters,
    activeCategory: category,
    selectedSubcategory: firstOf(list, category),
  };
}

const toggle = (chosen: readonly string[], one: string): string[] =>
  chosen.includes(one) ? chosen.filter((other) => other !== one) : [...chosen, one];

export const hasAll = ({ selectedSubcategory }: FundFilters, keys: readonly string[]): boolean =>
  keys.every((key) => selectedSubcategory.includes(key));

/** One subcategory, or all of the category at once. */
export function chooseSubcategory(
  filters: FundFilters,
  list: FundCategories,
  choice: string | readonly string[],
): FundFilters | string {
  const { selectedSubcategory: chosen, activeCategory } = filters;
  if (typeof choice === 'string') {
    const next = toggle(chosen, choice);
    if (next.length === 0) return 'At least 1 subcategory must be selected.';
    return { ...filters, selectedSubcategory: next };
  }
  const next = hasAll(filters, choice) ? firstOf(list, activeCategory) : [...choice];
  return { ...filters, selectedSubcategory: next };
}

/** Taking the last type away from the pills gives both; elsewhere it is refused. */
export function chooseFundType(
  filters: FundFilters,
  type: string,
  isFromPills: boolean,
): FundFilters | string {
  const next = toggle(filters.activeFundType, type);
  if (next.length > 0) return { ...filters, activeFundType: next };
  if (isFromPills) return { ...filters, activeFundType: FUND_TYPES };
  return 'At least one type must be selected.';
}

export const resetFilters = (filters: FundFilters, list: FundCategories): FundFilters => ({
  ...filters,
  activeFundType: FUND_TYPES,
  selectedSubcategory: firstOf(list, filters.activeCategory),
});

// Tabs

export interface ScreenerTab {
  title: string;
  /** What the server is asked with; none for a tab with options. */
  key?: string;
  options?: { key: string; label: string }[];
}

/** A tab for each entry without a parent, and one for each parent where its first entry stands. */
export function tabsOf({ keyMappings = [] }: FundCategories): ScreenerTab[] {
  const tabs: ScreenerTab[] = [];
  for (const { unique_name: key = '', title = '', parent } of keyMappings) {
    if (!parent) {
      tabs.push({ title, key });
      continue;
    }
    let tab = tabs.find((one) => one.options && one.title === parent);
    if (!tab) {
      tab = { title: parent, options: [] };
      tabs.push(tab);
    }
    tab.options?.push({ key, label: title });
  }
  return tabs;
}
