import { clearCookies } from '@/platform/cookies';
import { keyValue } from '@/platform/keyValue';
import { signOut } from './signOut';
import { persistor, store } from './store';
import {
  doUserLogin,
  setCountryCode,
  setScreenerTabStockGroupsByCountry,
  updatePortfolio,
} from './store/actions';

jest.mock('@/platform/cookies', () => ({ clearCookies: jest.fn() }));

it('forgets the user for good and keeps the country, however slow the storage is', async () => {
  store.dispatch(setCountryCode('USA'));
  store.dispatch(doUserLogin('key'));
  store.dispatch(updatePortfolio([[1, 'Mine']]));
  store.dispatch(setScreenerTabStockGroupsByCountry({ USA: [{ id: 1, name: 'Mine' }] }));
  await keyValue.setItem('recent_stock_search', '[1]');
  await persistor.flush();

  const { multiRemove } = keyValue;
  jest.spyOn(keyValue, 'multiRemove').mockImplementation(async (keys) => {
    await new Promise((resolve) => setTimeout(resolve, 50));
    await multiRemove(keys);
  });
  void signOut();
  await new Promise((resolve) => setTimeout(resolve, 100));
  await persistor.flush();

  const saved = JSON.parse((await keyValue.getItem('solvantra')) ?? '{}');
  expect(JSON.parse(saved.userPreferences)).toMatchObject({ countryCode: 'USA' });
  expect(JSON.parse(saved.user)).toMatchObject({ token: null, isLoggedIn: false });
  expect(JSON.parse(saved.portfolio)).toMatchObject({ portfolio: [] });
  expect(JSON.parse(saved.app)).toHaveProperty('screenerTabStockGroupsByCountry', {});
  expect(await keyValue.getItem('recent_stock_search')).toBeNull();
  expect(clearCookies).toHaveBeenCalled();
});
