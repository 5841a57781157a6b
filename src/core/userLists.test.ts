import { countryCurrencyConfig } from './country';
import { store } from './store';
import { setScreenerTabStockGroupsByCountry } from './store/actions';
import { pass, replies, serve } from './testServer';
import { followWatchlists, reloadUserLists } from './userLists';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const LISTS = 'dashboard/combined-user-stuffs-v2/';
const { countryCode } = countryCurrencyConfig;
const universe = (name: string) => ({ id: name, name, groupType: 'user', groupName: 'following' });
const chosen = () =>
  store.getState().app.screenerTabStockGroupsByCountry[countryCode].map(({ name }) => name);

it('ends a chosen watchlist for good when it is gone, not while a new one is still unknown', async () => {
  serve();
  replies[LISTS] = { body: { watchlists: [[1, 'Old']] } };
  reloadUserLists();
  await pass();
  const universes = ['Old', 'New', 'Gone'].map(universe);
  store.dispatch(setScreenerTabStockGroupsByCountry({ [countryCode]: universes }));

  // The answer on its way knows nothing of the new one.
  replies[LISTS] = { body: { watchlists: [[1, 'Old']] }, ms: 200 };
  reloadUserLists();
  replies[LISTS] = {
    body: {
      watchlists: [
        [1, 'Old'],
        [2, 'New'],
      ],
    },
    ms: 400,
  };
  followWatchlists([2, 'New']);
  expect(store.getState().user.watchlist).toEqual([
    [1, 'Old'],
    [2, 'New'],
  ]);
  await pass(300);
  expect(chosen()).toEqual(['Old', 'New', 'Gone']);
  await pass();
  expect(chosen()).toEqual(['Old', 'New']);
});
