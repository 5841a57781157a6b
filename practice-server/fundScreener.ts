// Funds in tables: the screener, and those of the same kind as another fund.
import { byFigure, scoreCell } from './funds.ts';
import { moodOf } from './market/facts.ts';
import {
  alpha,
  beta,
  checksOf,
  deviation,
  score,
  sharpe,
  sizeOfFund,
  sortino,
  topTen,
} from './market/fundFacts.ts';
import { type Fund, fundKinds, funds, growth, yearly } from './market/funds.ts';
import { type Call, type Column, columns, number, ok, page, type Routes, text } from './route.ts';
import { table } from './rows.ts';

/**
 * Gives what the table shows for one fund: a plain figure, a text, null, or an object with its own
 * colour, which can't be sorted on directly.
 */
type Cell = (fund: Fund) => unknown;

/** Column, written as elsewhere, with its cell and, where that is no number, what it sorts by. */
const CELLS: [column: string, cell: Cell, sorts?: (fund: Fund) => number][] = [
  ['rating|Rating|rating', ({ rating }) => rating || null],
  ['currentPrice|NAV|number', ({ price }) => price],
  ['day_changeP|Day Change|number|%', (fund) => growth(fund, 1)],
  ['changep_1m|1M Return|number|%', (fund) => growth(fund, 30)],
  ['changep_6m|6M Return|number|%', (fund) => growth(fund, 182)],
  ['changep_1yr|1Y Return|number|%', (fund) => growth(fund, 365)],
  ['changep_3yr_cagr|3Y CAGR|number|%', (fund) => yearly(fund, 3)],
  ['changep_5yr_cagr|5Y CAGR|number|%', (fund) => yearly(fund, 5)],
  ['aum|AUM|rs', (fund) => sizeOfFund(fund) * 1e7],
  ['expenses|Expense Ratio|number|%', ({ expenses }) => expenses],
  ['scoreChecklist|Checklist Score|checklistimg', scoreCell, score],
  ['sharpe|Sharpe Ratio|number', sharpe],
  ['sortino|Sortino Ratio|number', sortino],
  ['alpha|Alpha|number', alpha],
  ['beta|Beta|number', beta],
  ['deviation|Standard Deviation|number', deviation],
  ['shares|In Shares|number|%', ({ holdings }) => (holdings.length ? inShares(holdings) : 0)],
  ['count|Shares Held|number', ({ holdings }) => holdings.length],
  ['topTen|Top 10 Shares|number|%', topTen],
  ['category|Category|string', ({ subcategory }) => subcategory],
];

/**
 * Adds the percentages of the holdings and rounds once at the end, so 10.4 and 20.3 give 31. The
 * cell above may name this constant before it is set, because it runs when a table is built and
 * not while the module loads.
 */
const inShares = (holdings: Fund['holdings']): number =>
  Math.round(holdings.reduce((sum, { percent }) => sum + percent, 0));

const WORDS = { positive: 'Good', neutral: 'Fair', negative: 'Weak' };

const SECTIONS = ['performance', 'risk', 'cost', 'portfolio'] as const;
// Adds one score column for each section while the module loads, so the names in the checklist set
// below find their cells. Each key must also be a key of what checksOf returns.
for (const key of SECTIONS) {
  // A share from 0 to 100: 3 positive checks of 4 give 75. Both the cell and the sorting use it,
  // so the order agrees with the figure on screen.
  const passed = (fund: Fund) => {
    const { checks } = checksOf(fund)[key];
    const count = checks.filter(({ color }) => color === 'positive').length;
    return Math.round((count / checks.length) * 100);
  };
  const title = key[0]?.toUpperCase() + key.slice(1);
  // The cell is an object, so the third entry hands sorted a number; without it these columns
  // would count as having no figure.
  CELLS.push([
    `${key}|${title}|checklistscore`,
    (fund) => {
      // The limits are on the 0 to 100 scale of passed, while checklistOf in funds.ts gives moodOf
      // fractions. Keep the two scales apart.
      const color = moodOf(passed(fund), 70, 40);
      return { score: passed(fund), sstr: WORDS[color], color };
    },
    passed,
  ]);
}

/** The columns of each set, the first one being what it is sorted by. */
const SETS: Record<string, string> = {
  summary: 'changep_3yr_cagr rating changep_1yr currentPrice aum expenses scoreChecklist',
  trailing: 'changep_1yr changep_1m changep_6m changep_3yr_cagr changep_5yr_cagr day_changeP',
  ratios: 'sharpe sortino alpha changep_1yr',
  risk: 'deviation beta sharpe sortino',
  checklist: 'scoreChecklist performance risk cost portfolio',
  portfolio: 'aum shares count topTen category expenses',
};

/**
 * Each unique_name must be a key of SETS, since it comes back as parameterName; an unknown one
 * shows the summary instead.
 */
const KEYS = [
  { unique_name: 'summary', title: 'Summary' },
  { unique_name: 'trailing', title: 'Trailing Returns', parent: 'Returns' },
  { unique_name: 'checklist', title: 'Checklist' },
  { unique_name: 'ratios', title: 'Risk-adjusted Returns', parent: 'Returns' },
  { unique_name: 'risk', title: 'Risk' },
  { unique_name: 'portfolio', title: 'Portfolio' },
];

/**
 * This column stands outside CELLS and is put in front of each set. Its order_by_field is the word
 * that sorted compares with to order by name.
 */
const FUND: Column = {
  unique_name: 'fund',
  name: 'Fund',
  type: 'fund',
  sortable: true,
  order_by_field: 'displayname',
};

const nameCell = (fund: Fund) => ({
  stock_id: fund.id,
  pk: fund.id,
  name: fund.name,
  full_name: fund.name,
  page_type: 'MF',
});

/**
 * The bar is part of the match, so a name must be complete: 'changep_1m' finds its column and
 * 'changep_1' finds none.
 */
const isOf = (name: string) => (entry: (typeof CELLS)[number]) => entry[0].startsWith(`${name}|`);

/**
 * Keeps the order in which the set lists its names. An unknown set falls back to the summary, and
 * a name without an entry in CELLS is dropped.
 */
const columnsOf = (set: string) =>
  (SETS[set] ?? SETS.summary ?? '')
    .split(' ')
    .map((name) => CELLS.find(isOf(name)))
    .filter((entry) => entry !== undefined);

/** Funds without a figure come last in either direction. */
const sorted = (list: readonly Fund[], orderBy: string, isAscending: boolean): Fund[] => {
  // Has to come before the lookup, as CELLS has no entry for the name. The list is copied because
  // sort changes the array it works on, and the caller may hold the shared list.
  if (orderBy === FUND.order_by_field) {
    const byName = [...list].sort((a, b) => a.name.localeCompare(b.name));
    return isAscending ? byName : byName.reverse();
  }
  // An unknown orderBy leaves both parts undefined. Then each figure is null and the funds keep
  // the order they came in.
  const [, cell, sorts] = CELLS.find(isOf(orderBy)) ?? [];
  const figure = (fund: Fund): number | null => {
    const value = sorts ? sorts(fund) : cell?.(fund);
    return typeof value === 'number' ? value : null;
  };
  // byFigure puts the largest first: 5, 9, 7 become 9, 7, 5, and ascending order is that list
  // reversed. Funds without a figure are taken out beforehand, or the reversal would bring them to
  // the top.
  const known = list.filter((fund) => figure(fund) !== null).sort(byFigure(figure));
  const unknown = list.filter((fund) => figure(fund) === null);
  return [...(isAscending ? known.reverse() : known), ...unknown];
};

/**
 * Builds columns and rows from the same entries, so they can't drift apart. A row's key is the
 * part before the first bar: 'aum|AUM|rs' fills 'aum'.
 */
const fundTable = (list: readonly Fund[], set: string) => {
  const cells = columnsOf(set);
  return table(
    [
      FUND,
      ...cells.flatMap(([column]) => columns(column)).map((one) => ({ ...one, sortable: true })),
    ],
    list.map((fund) => ({
      fund: nameCell(fund),
      ...Object.fromEntries(cells.map(([column, cell]) => [column.split('|')[0], cell(fund)])),
    })),
  );
};

/**
 * Uses the same fallback as columnsOf, so the default order belongs to a column that is shown:
 * 'summary' gives 'changep_3yr_cagr'.
 */
const firstOf = (set: string): string => (SETS[set] ?? SETS.summary ?? '').split(' ')[0] ?? '';

/**
 * Anything but an array becomes an empty list. In screen that means a request without
 * subcategories or without plans finds no funds, rather than all of them.
 */
const texts = (value: unknown): string[] => (Array.isArray(value) ? value.map(String) : []);

const PER_PAGE = 25;

const screen = (call: Call) => {
  const subcategories = texts(call.fields.subcategoriesList);
  const plans = texts(call.fields.fundTypeList);
  const set = text(call, 'parameterName') || 'summary';
  const orderBy = text(call, 'orderBy') || firstOf(set);
  // Anything but the exact text 'ASC' counts as descending.
  const order = text(call, 'order') === 'ASC' ? 'ASC' : 'DESC';
  const found = funds.filter(
    (fund) => subcategories.includes(fund.subcategory) && plans.includes(fund.plan),
  );
  const pageNumber = number(call, 'pageNumber');
  // Asking for 250 gives 100, and 0 falls through to 25.
  const perPageCount = Math.min(number(call, 'perPageCount', PER_PAGE), 100) || PER_PAGE;
  // Sorting comes before paging, so that the order runs through the whole result and not just
  // within one page.
  const { rows, more } = page(sorted(found, orderBy, order === 'ASC'), pageNumber, perPageCount, 0);
  return ok(
    { ...fundTable(rows, set), orderBy, order },
    { pageNumber, perPageCount, isNextPage: more },
  );
};

/**
 * Takes a single subcategory, sent as 'category', and a single plan. The result isn't paged, and
 * the fund one started from isn't left out, as the request is read for nothing that would identify
 * it.
 */
const similar = (call: Call) => {
  const set = 'summary';
  const found = funds.filter(
    (fund) => fund.subcategory === text(call, 'category') && fund.plan === text(call, 'plan'),
  );
  const sortBy = firstOf(set);
  return ok({ ...fundTable(sorted(found, sortBy, false), set), sortBy, order: 'DESC' });
};

/**
 * A category occurs once for each of its kinds in fundKinds; the Set keeps the first of each, in
 * their order there.
 */
const categories = [...new Set(fundKinds.map(({ category }) => category))];

const subcategoriesOf = (category: string): string[] => [
  ...new Set(
    fundKinds.filter((kind) => kind.category === category).map(({ subcategory }) => subcategory),
  ),
];

export const fundScreenerRoutes: Routes = {
  'mutual-fund/categories/': () =>
    ok({
      categories,
      categoryMappings: Object.fromEntries(
        categories.map((category) => [category, subcategoriesOf(category).map((key) => ({ key }))]),
      ),
      // Other names that links use.
      categoryGroupMapping: {
        'Flexi Cap': 'Multi & Flexi-Cap',
        'Tax Saver': 'ELSS (Tax Savings)',
        ELSS: 'ELSS (Tax Savings)',
        ETF: 'Index Funds',
      },
      keyMappings: KEYS,
    }),
  'mutual-fund/screen/': screen,
  'mutual-fund/similar-fund/': similar,
};
