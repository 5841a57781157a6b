import {
  chooseCategory,
  chooseFundType,
  chooseSubcategory,
  type FundCategories,
  type FundFilters,
  filtersOfRoute,
  readParams,
  resetFilters,
  type ScreenerParams,
  settleFilters,
  tabsOf,
} from './filters';

const keys = (...names: string[]) => names.map((key) => ({ key }));

const list: FundCategories = {
  categories: ['Equity', 'Debt', 'Gold'],
  categoryMappings: { Equity: keys('Large', 'Mid', 'Small'), Debt: keys('Liquid', 'Gilt') },
  categoryGroupMapping: { Cash: 'Liquid', Debt: 'Gilt' },
};

it.each<[string, Record<string, string | string[]>, string[], [string, string[], string[]]]>([
  ['nothing', {}, [], ['Equity', ['Large'], ['Direct']]],
  ['nothing, after an earlier choice', {}, ['Regular'], ['Equity', ['Large'], ['Regular']]],
  [
    'a category and its subcategory',
    { category: 'Equity', subcategory: 'Mid', plan: 'Regular' },
    ['Direct'],
    ['Equity', ['Mid'], ['Regular']],
  ],
  [
    'a subcategory of another category',
    { subcategory: 'Gilt' },
    [],
    ['Debt', ['Gilt'], ['Direct']],
  ],
  [
    'another name of one',
    { subcategory: ['Cash', 'Gilt'] },
    [],
    ['Debt', ['Liquid', 'Gilt'], ['Direct']],
  ],
  [
    'a category alone that is such a name',
    { category: 'Debt' },
    [],
    ['Debt', ['Gilt'], ['Direct']],
  ],
  [
    'a plan that a link names twice',
    { category: ['Equity', 'Debt'], subcategory: ['Mid', 'Small'], plan: ['Regular', 'Direct'] },
    [],
    ['Equity', ['Mid', 'Small'], ['Regular']],
  ],
  ['a name that nobody knows', { category: 'Silver' }, [], ['Equity', ['Silver'], ['Direct']]],
])('opens with %s', (_name, route, stored, expected) => {
  const params = readParams(route as ScreenerParams);
  const { activeCategory, selectedSubcategory, activeFundType } = settleFilters(
    filtersOfRoute(params),
    list,
    params.plan,
    stored,
  );
  expect([activeCategory, selectedSubcategory, activeFundType]).toEqual(expected);
});

const filters: FundFilters = {
  activeCategory: 'Equity',
  selectedSubcategory: ['Mid'],
  activeFundType: ['Direct'],
};

it.each<[string, FundFilters | string, Partial<FundFilters> | string]>([
  [
    'another category',
    chooseCategory(filters, list, 'Debt'),
    { activeCategory: 'Debt', selectedSubcategory: ['Liquid'] },
  ],
  [
    'a category without any',
    chooseCategory(filters, list, 'Gold'),
    { activeCategory: 'Gold', selectedSubcategory: [] },
  ],
  [
    'the same category',
    chooseCategory(filters, list, 'Equity'),
    'At least 1 category must be selected.',
  ],
  [
    'one subcategory more',
    chooseSubcategory(filters, list, 'Large'),
    { selectedSubcategory: ['Mid', 'Large'] },
  ],
  [
    'the last subcategory away',
    chooseSubcategory(filters, list, 'Mid'),
    'At least 1 subcategory must be selected.',
  ],
  [
    'all subcategories',
    chooseSubcategory(filters, list, ['Large', 'Mid', 'Small']),
    { selectedSubcategory: ['Large', 'Mid', 'Small'] },
  ],
  [
    'all of them again',
    chooseSubcategory({ ...filters, selectedSubcategory: ['Small', 'Mid', 'Large'] }, list, [
      'Large',
      'Mid',
      'Small',
    ]),
    { selectedSubcategory: ['Large'] },
  ],
  [
    'one type more',
    chooseFundType(filters, 'Regular', false),
    { activeFundType: ['Direct', 'Regular'] },
  ],
  [
    'the last type away',
    chooseFundType(filters, 'Direct', false),
    'At least one type must be selected.',
  ],
  [
    'the last type away by its pill',
    chooseFundType(filters, 'Direct', true),
    { activeFundType: ['Regular', 'Direct'] },
  ],
  [
    'everything back',
    resetFilters(filters, list),
    { selectedSubcategory: ['Large'], activeFundType: ['Regular', 'Direct'] },
  ],
])('chooses %s', (_name, result, change) => {
  expect(result).toEqual(typeof change === 'string' ? change : { ...filters, ...change });
});

it('gathers the tabs of one parent where the first of them stands', () => {
  const entry = (title: string, parent?: string) => ({
    unique_name: title.toLowerCase(),
    title,
    parent,
  });
  expect(
    tabsOf({ keyMappings: [entry('A'), entry('B', 'P'), entry('C'), entry('D', 'P')] }),
  ).toEqual([
    { title: 'A', key: 'a' },
    {
      title: 'P',
      options: [
        { key: 'b', label: 'B' },
        { key: 'd', label: 'D' },
      ],
    },
    { title: 'C', key: 'c' },
  ]);
});
