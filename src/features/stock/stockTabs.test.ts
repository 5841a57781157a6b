import { filterTabs } from '@/core/mapping';
import type { CountryScreenConfig, StockRouteParams } from '@/core/types';
import { getOpeningTab, getPageKind, getStockTabs, mayHaveFno } from './stockTabs';

const titles = (kind: string, config: CountryScreenConfig = {}, hasFno = true, userType = '') =>
  filterTabs(getStockTabs(kind, userType, config, hasFno), config).map(({ name }) => name);

test.each([
  ['Index', 'index'],
  [24, 'index'],
  ['ETF', 'etf'],
  [10, 'etf'],
  ['Unlisted', 'unlisted'],
  [32, 'equity'],
  ['Equity', 'equity'],
  [0, 'equity'],
  [undefined, 'equity'],
])('page type %p is of kind %s', (pageType, kind) => {
  expect(getPageKind(pageType)).toBe(kind);
});

test('each kind has its own tabs, and any other one those of a company', () => {
  expect(titles('index')).toEqual(['Overview', 'F&O', 'Technicals', 'Constituents', 'News']);
  expect(titles('etf')).toEqual(['Overview', 'Technicals', 'News']);
  expect(titles('unlisted')).toEqual(['Fundamentals', 'Reports', 'News']);
  expect(titles('private')).toHaveLength(13);
  expect(titles('index', {}, true, 'author')).toEqual(['News']);
});

test('a country renames tabs on its own pages only', () => {
  const config = { STOCK_BULK_AND_BLOCK_DEALS: false, SHAREHOLDING_GLOBAL_CHANGES: true };
  expect(titles('equity', config)).toEqual(expect.arrayContaining(['Insider', 'Ownership']));
  expect(titles('equity')).toEqual(expect.arrayContaining(['Deals', 'Shareholding']));
});

test('derivatives are looked up only where there can be a tab for them', () => {
  const config = { FUTURES_AND_OPTIONS: true };
  const kinds = ['equity', 'index', 'etf', 'unlisted'];
  expect(kinds.map((kind) => mayHaveFno(kind, undefined, config))).toEqual([
    true,
    true,
    false,
    false,
  ]);
  expect(mayHaveFno('equity', undefined, {})).toBe(false);
  expect(mayHaveFno('equity', 'author', config)).toBe(false);
});

test.each<[StockRouteParams, boolean, number]>([
  [{ namespace: 'technicals' }, true, 5],
  [{ namespace: 'technicals' }, false, 4],
  [{ tab: 2 }, true, 2],
  [{ namespace: 'peers', tab: 2 }, true, 3],
  [{ namespace: 'constituents', tab: 4 }, true, 4],
  [{ namespace: 'nonsense' }, true, 0],
  [{ tab: 99 }, true, 0],
])('%o with derivatives %p opens place %p', (params, hasFno, place) => {
  expect(getOpeningTab(titles('equity', {}, hasFno), params)).toBe(place);
});

test('a link finds a tab that the country calls otherwise', () => {
  const config = { STOCK_BULK_AND_BLOCK_DEALS: false, SHAREHOLDING_GLOBAL_CHANGES: true };
  const opened = (namespace: string, country?: CountryScreenConfig) => {
    const all = titles('equity', country);
    return all[getOpeningTab(all, { namespace })];
  };
  expect(['shareholding', 'deals', 'insider'].map((name) => opened(name, config))).toEqual([
    'Ownership',
    'Insider',
    'Insider',
  ]);
  expect(['shareholding', 'deals', 'insider'].map((name) => opened(name))).toEqual([
    'Shareholding',
    'Deals',
    'Deals',
  ]);
});
