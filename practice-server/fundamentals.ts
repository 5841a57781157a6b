// What a company has reported: results, balance sheet, cash flow and ratios, by quarter and by year.
import { monthName, yearEnds } from './market/calendar.ts';
import { factsOf, moodOfChange, quarters } from './market/facts.ts';
import type { Instrument } from './market/market.ts';
import { between, randomFrom, round } from './market/random.ts';
import { type Answer, ok, type Routes } from './route.ts';
import { aboutStock } from './stock.ts';

/**
 * Figures of one period by name. The names are the keys of LINES, which supplies their labels.
 */
type Values = Record<string, number | null>;

interface Line {
  /** What the lines under it add up to, or are parts of. */
  children?: string[];
  label: string;
  /** Explains a ratio. */
  detail?: string;
}

/**
 * Having a detail does more than explain: alone takes it as the mark of a ratio and leaves the
 * figure unscaled. An amount that is given a detail would no longer shrink in the standalone
 * figures.
 */
const LINES: Record<string, Line> = {
  revenue: { label: 'Revenue', children: ['sales', 'other_income'] },
  sales: { label: 'Sales' },
  other_income: { label: 'Other Income' },
  operating_profit: { label: 'Operating Profit' },
  net_profit: { label: 'Net Profit' },
  eps: { label: 'EPS' },
  assets: { label: 'Total Assets', children: ['fixed_assets', 'current_assets'] },
  fixed_assets: { label: 'Fixed Assets' },
  current_assets: { label: 'Current Assets' },
  debt: { label: 'Debt' },
  equity: { label: "Shareholders' Funds" },
  operating_cash: { label: 'Cash from Operations' },
  investing_cash: { label: 'Cash from Investing' },
  financing_cash: { label: 'Cash from Financing' },
  current_ratio: {
    label: 'Current Ratio',
    detail: 'Current assets for each unit of current debt.',
  },
  margin: {
    label: 'Net Profit Margin %',
    detail: 'The part of the revenue that is left as profit.',
  },
  pe: { label: 'PE Ratio', detail: 'The price in units of the yearly earnings per share.' },
  pb: { label: 'Price to Book', detail: 'The price in units of the own capital per share.' },
  cash_share: { label: 'Cash to Profit %', detail: 'How much of the profit has arrived as cash.' },
  roe: { label: 'Return on Equity %', detail: 'Profit on the own capital.' },
};

/**
 * Lists the top lines of each view. Their children aren't listed here, since fundamentals adds
 * them from LINES, so a name needs an entry there as well as a value in results or years.
 */
const SECTIONS = {
  results: {
    quarterly: ['revenue', 'operating_profit', 'net_profit', 'eps'],
    annual: ['revenue', 'operating_profit', 'net_profit', 'eps'],
  },
  financials: {
    balanceSheet: ['assets', 'debt', 'equity'],
    cashFlow: ['operating_cash', 'investing_cash', 'financing_cash'],
  },
  ratios: {
    liquidity: ['current_ratio'],
    profitability: ['margin'],
    valuation: ['pe', 'pb'],
    cashFlow: ['cash_share'],
    return: ['roe'],
  },
};

/**
 * Shared by quarters and years, so both carry the same six figures. Revenue of 1000 splits into
 * 970 and 30. Profit is in the country's size unit and is turned back into money for the earnings
 * per share: 50 with a unit of 1e7 and 1e8 shares gives 5.
 */
const results = (one: Instrument, revenue: number, profit: number): Values => ({
  revenue: round(revenue, 1),
  sales: round(revenue * 0.97, 1),
  other_income: round(revenue * 0.03, 1),
  operating_profit: round(profit * 1.5, 1),
  net_profit: round(profit, 1),
  eps: round((profit * one.country.sizeUnit) / one.shares),
});

const YEARS = 7;

const years = (one: Instrument): [period: string, values: Values][] => {
  const facts = factsOf(one);
  // One generator serves the whole list, so the order of the draws counts: a new draw in between
  // shifts the figures that come after it.
  const random = randomFrom(`years of ${one.name}`);
  // Reversed so that the index counts the years back from the latest, which insights also expects
  // in first place.
  return yearEnds(YEARS, 0)
    .reverse()
    .map((end, ago) => {
      // Growth is undone year by year: at 10%, two years ago is 1.1 ** -2, about 0.83 of today,
      // then shifted by up to 6% either way. The latest year is shifted too.
      const past = (1 + facts.growth / 100) ** -ago * between(random, 0.94, 1.06);
      // Revenue and profit share the factor, so the margin stays the same over the years, apart
      // from rounding.
      const [revenue, profit] = [facts.revenue * past, facts.profit * past];
      // Works back from the return on equity: a profit of 30 at 15% needs 200. With debtToEquity
      // at 0.5, debt is 100 and assets are 200 * 1.5 * 1.3 = 390. A return of zero would break the
      // division.
      const equity = (profit * 100) / facts.roe;
      const assets = equity * (1 + facts.debtToEquity) * 1.3;
      // Lies between 70% and 130% of the profit, which is what cash_share shows. Investing takes
      // 60% of it and financing 30%, so a tenth remains.
      const cash = profit * between(random, 0.7, 1.3);
      return [
        monthName(end),
        {
          ...results(one, revenue, profit),
          assets: round(assets, 1),
          fixed_assets: round(assets * 0.6, 1),
          current_assets: round(assets * 0.4, 1),
          debt: round(equity * facts.debtToEquity, 1),
          equity: round(equity, 1),
          operating_cash: round(cash, 1),
          investing_cash: round(-cash * 0.6, 1),
          financing_cash: round(-cash * 0.3, 1),
          current_ratio: round(between(random, 0.9, 2.6)),
          margin: round((profit / revenue) * 100, 1),
          pe: round(facts.pe * between(random, 0.8, 1.2), 1),
          pb: round(facts.pb * between(random, 0.8, 1.2), 1),
          cash_share: round((cash / profit) * 100, 1),
          roe: round(facts.roe * between(random, 0.85, 1.1), 1),
        },
      ];
    });
};

/** The company without its subsidiaries earns less. */
const alone = (periods: [string, Values][]): [string, Values][] =>
  periods.map(([period, values]) => [
    period,
    Object.fromEntries(
      Object.entries(values).map(([name, value]) => [
        name,
        LINES[name]?.detail ? value : round((value ?? 0) * 0.82, 1),
      ]),
    ),
  ]);

/**
 * Periods become keys here, so two with the same month name would merge into one. Standalone
 * amounts are 82% of the others, 1000 becoming 820, while ratios pass unchanged.
 */
const dump = (periods: [string, Values][]) => ({
  consolidated: Object.fromEntries(periods),
  standalone: Object.fromEntries(alone(periods)),
});

/** How each figure has changed within a year. */
const insights = ([now, ...before]: [string, Values][], step: number) =>
  Object.fromEntries(
    Object.entries(now?.[1] ?? {}).flatMap(([name, value]) => {
      // before no longer holds the latest period, hence the 1 taken off: yearly data with step 1
      // reads before[0], and quarters with step 4 read before[3], the same quarter a year ago.
      const then = before[step - 1]?.[1][name];
      // Too short a history and an earlier value of zero both end here, as neither gives a
      // percentage.
      if (!then || value === null) return [];
      // Dividing by the absolute value keeps the direction right for losses: from -50 to -25 is a
      // rise of 50%, not a fall.
      const change = round(((value - then) / Math.abs(then)) * 100, 1);
      const longtext = `${LINES[name]?.label} ${change < 0 ? 'fell' : 'rose'} by ${Math.abs(change)}% in a year.`;
      return [[name, { longtext, color: moodOfChange(change) }]];
    }),
  );

const fundamentals = (one: Instrument): Answer => {
  const byQuarter = quarters(one).map(({ end, revenue, profit }): [string, Values] => [
    monthName(end),
    results(one, revenue, profit),
  ]);
  const byYear = years(one);
  // The later spread wins. Figures reported quarterly get the quarterly sentence if there is one,
  // and balance sheet, cash flow and ratios keep the yearly one.
  const found = { ...insights(byYear, 1), ...insights(byQuarter, 4) };
  // Both views share the same insights, since scaling two periods by 0.82 leaves the change
  // between them as it was, but for rounding. The order lists name the periods in sequence, beside
  // dumps that are keyed by them.
  return ok({
    resultsMetadata: Object.fromEntries(
      Object.entries(SECTIONS).map(([section, options]) => [
        section,
        Object.fromEntries(
          Object.entries(options).map(([option, names]) => [
            option,
            names.map((name) => ({
              paramUniqueName: name,
              childrenUniqueNames: LINES[name]?.children ?? [],
            })),
          ]),
        ),
      ]),
    ),
    quarterlyDataDump: dump(byQuarter),
    annualDataDump: dump(byYear),
    quarterlyOrder: byQuarter.map(([period]) => period),
    annualOrder: byYear.map(([period]) => period),
    parameterInsights: { consolidated: found, standalone: found, ...found },
    parameterMetadata: Object.fromEntries(
      Object.entries(LINES).map(([name, { label, detail = '' }]) => [
        name,
        { sstr: label, detail },
      ]),
    ),
    preferConsolidated: true,
    isMissingAnnualReportParas: false,
  });
};

export const fundamentalRoutes: Routes = { 'stock/fundamental/': aboutStock(fundamentals) };
