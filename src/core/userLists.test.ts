/*
 * Drives the functions for the user's lists against served answers and reads their effect from the
 * real store. Each test first serves a list answer, loads it and lets it arrive, then dispatches
 * chosen universes, because a rename or deletion is matched against the titles the store holds at
 * that moment. The store outlives a single test, so these opening steps also replace what the test
 * before has left.
 */
import { store } from './store';
import { setScreenerTabStockGroupsByCountry, updatePortfolio } from './store/actions';
import { pass, replies, serve } from './testServer';
import type { PortfolioEntry, WatchlistEntry } from './types';
import { followPortfolioTitle, followWatchlists, reloadUserLists } from './userLists';

// Jest lifts this call above the imports, so modules that import sendHttp get the mock.
jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const LISTS = 'dashboard/combined-user-stuffs-v2/';
const OLD: WatchlistEntry = [1, 'Old'];
const NEW: WatchlistEntry = [2, 'New'];
const known = () => store.getState().user.watchlist;

it('knows a watchlist as soon as it was made, and no more of a universe than its list', async () => {
  serve();
  replies[LISTS] = { body: { watchlists: [OLD] } };
  reloadUserLists();
  await pass();
  const universe = (name: string, groupType: string) => ({
    id: name,
    name,
    groupType,
    groupName: 'following',
  });
  // Three near twins: ending the list "Old" may take the first, but the second is no universe of a
  // user and the third has another name.
  const universes = [universe('Old', 'user'), universe('Old', 'index'), universe('New', 'user')];
  store.dispatch(setScreenerTabStockGroupsByCountry({ IND: universes, USA: universes }));

  // The answer on its way knows nothing of the new one.
  replies[LISTS] = { body: { watchlists: [OLD] }, ms: 200 };
  // This request starts before the edit and would answer after 200 ms without the new list;
  // followWatchlists renews it, so that answer must not count.
  reloadUserLists();
  replies[LISTS] = { body: { watchlists: [OLD, NEW] }, ms: 400 };
  followWatchlists({ made: NEW });
  expect(known()).toEqual([OLD, NEW]);
  // At 300 ms the outdated answer would be in and the renewed one, due at 400 ms, is not.
  await pass(300);
  expect(known()).toEqual([OLD, NEW]);
  await pass();

  // Another one of that name would find the old one's stocks under its own.
  followWatchlists({ ended: 1 });
  const { screenerTabStockGroupsByCountry } = store.getState().app;
  expect(screenerTabStockGroupsByCountry).toEqual({ IND: universes.slice(1), USA: universes });
});

it('calls a chosen universe like its list, and ends it with a portfolio', async () => {
  serve();
  replies[LISTS] = { body: { watchlists: [OLD] } };
  reloadUserLists();
  await pass();
  const universe = (name: string, groupName: string) => ({ name, groupType: 'user', groupName });
  const all = universe('My Stocks', 'all');
  const universes = [universe('Old', 'following-1'), universe('Old', 'portfolio-1'), all];
  store.dispatch(setScreenerTabStockGroupsByCountry({ IND: universes }));
  const chosen = () =>
    store.getState().app.screenerTabStockGroupsByCountry?.IND?.map(({ name }) => name);

  followWatchlists({ ended: 1, title: 'Older' });
  expect([known(), chosen()]).toEqual([[[1, 'Older']], ['Older', 'Old', 'My Stocks']]);
  // The renamed watchlist and this portfolio were both called "Old"; the group name keeps them
  // apart.
  followPortfolioTitle([3, 'Old'], 'Plans');
  followPortfolioTitle([4, 'My Stocks'], 'Mine');
  expect(chosen()).toEqual(['Older', 'Plans', 'My Stocks']);
  followPortfolioTitle([3, 'Plans']);
  expect(chosen()).toEqual(['Older', 'My Stocks']);
});

it('ends a universe that another list of the same title may own', async () => {
  serve();
  replies[LISTS] = { body: { watchlists: [OLD, [2, 'Old']] } };
  reloadUserLists();
  await pass();
  const portfolios: PortfolioEntry[] = [
    [3, 'Old'],
    [4, 'Old'],
  ];
  store.dispatch(updatePortfolio(portfolios));
  const universes = ['following-2', 'portfolio-4'].map((groupName) => ({
    name: 'Old',
    groupType: 'user',
    groupName,
  }));
  store.dispatch(setScreenerTabStockGroupsByCountry({ IND: universes }));
  const chosen = () => store.getState().app.screenerTabStockGroupsByCountry?.IND;

  // List 2 is called "Old" too, so the universe cannot be assigned by its title and ends, though a
  // new title is given.
  followWatchlists({ ended: 1, title: 'Older' });
  expect(chosen()).toEqual([universes[1]]);
  // Another description only.
  followPortfolioTitle(portfolios[0], 'Old');
  // An unchanged title returns before the check for shared titles, which would have ended the
  // universe.
  expect(chosen()).toEqual([universes[1]]);
  followPortfolioTitle(portfolios[0], 'Older');
  expect(chosen()).toEqual([]);
});
