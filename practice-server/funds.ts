// Mutual funds.

import { moodOf } from './market/facts.ts';
import { type Fund, funds, score, yearly } from './market/funds.ts';
import { HOME } from './market/market.ts';
import { type Column, columns, ok, type Routes } from './route.ts';
import { table } from './rows.ts';

export const FUND_ROW: Column[] = columns(
  'stock_id|Id|hidden',
  'pk|Id|hidden',
  'completename|Fund',
  'get_full_name|Fund|hidden',
  'NSEcode|Code|hidden',
  'BSEcode|Code|hidden',
  'ISIN|ISIN|hidden',
  'page_type|Page type|hidden',
  'countryCode|Country|hidden',
);

export const fundRow = (fund: Fund) => ({
  stock_id: fund.id,
  pk: fund.id,
  completename: fund.name,
  get_full_name: fund.name,
  NSEcode: '',
  BSEcode: '',
  ISIN: fund.isin,
  page_type: 'MF',
  countryCode: HOME.short,
});

const home = () => {
  const best = funds
    .filter((fund) => fund.plan === 'Direct')
    .sort((a, b) => yearly(b, 3) - yearly(a, 3))
    .slice(0, 8);
  const identity = columns(
    'pk|Id|hidden',
    'displayname|Fund',
    // Spelt so by this service, and read so by the search.
    'INSI|ISIN|hidden',
    'ISIN|ISIN|hidden',
    'MR_RatingOverall|Rating|number',
    'get_analysis_insight|Category|hidden',
  );
  return ok({
    ...table(
      [
        ...identity,
        ...columns(
          'changep_1yr|1 Yr Return|%',
          'changep_3yr_cagr|3 Yr CAGR|%',
          'scoreChecklist|Checklist Score',
        ),
      ],
      best.map((fund) => ({
        pk: fund.id,
        displayname: fund.name,
        INSI: fund.isin,
        ISIN: fund.isin,
        MR_RatingOverall: fund.rating,
        get_analysis_insight: { category: fund.subcategory },
        changep_1yr: yearly(fund, 1),
        changep_3yr_cagr: yearly(fund, 3),
        scoreChecklist: { score: score(fund), color: moodOf(score(fund), 65, 40) },
      })),
    ),
    stockHeaders: identity,
  });
};

export const fundRoutes: Routes = {
  'mutual-fund/home-screen/': home,
};
