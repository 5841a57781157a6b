/*
 * Checks the helpers for recent lists, objects and texts, also with values that are broken,
 * missing or refused by the storage. Results arrive through callbacks, so the tests look at the
 * calls of a `jest.fn`. Some values are put in by `keyValue.setItem` directly, past the helpers,
 * to get text that these would not write.
 */
import { keyValue } from '@/platform/keyValue';
import {
  clearAsync,
  getKeyValue,
  getObjectListFromAsync,
  getObjectsFromAsync,
  storeKeyValue,
  storeObjectListInAsync,
  storeObjectsInAsync,
} from './storage';
import type { StockSearchResult } from './types';
import { handleStorageOfRecentStockSearch } from './utils';

/** The write of a recent list goes on after its promise. */
const written = () => new Promise(setImmediate);

const read = async (key: string): Promise<unknown[]> => {
  const callback = jest.fn();
  await getObjectListFromAsync(key, callback);
  expect(callback).toHaveBeenCalledTimes(1);
  return callback.mock.calls[0][0];
};

afterEach(() => jest.restoreAllMocks());

it('keeps the five newest items, whatever was stored before', async () => {
  await keyValue.setItem('recent', '{"no": "list"}');
  for (const item of [1, 2, 3, 4, 5, 6]) {
    await storeObjectListInAsync('recent', item);
    // `storeObjectListInAsync` does not await its write; without this pause the next round could
    // read the old list and lose an item.
    await written();
  }
  expect(await read('recent')).toEqual([6, 5, 4, 3, 2]);
  await keyValue.setItem('recent', 'no JSON');
  expect(await read('recent')).toEqual([]);
  expect(await read('never stored')).toEqual([]);
});

it('does not store a search result that the list shows already', async () => {
  const store = async (item: StockSearchResult, shown: StockSearchResult[]) => {
    await handleStorageOfRecentStockSearch(item, shown, 'searches');
    await written();
  };
  await store({ stock_id: 1 }, []);
  await store({ pk: 5 }, [{ pk: 6 }]);
  const duplicate = { message: 'duplicate stock' };
  // An id counts as the same whether it is a number or text: 1 matches '1'.
  await expect(store({ stock_id: 1 }, [{ stock_id: '1' }])).rejects.toMatchObject(duplicate);
  await expect(store({ ipo_id: 7 }, [{ ipo_id: 7 }])).rejects.toMatchObject(duplicate);
  // The sixth is neither shown nor kept any more.
  await store(
    { ipo_id: 7 },
    [1, 2, 3, 4, 5, 7].map((ipo_id) => ({ ipo_id })),
  );
  // The refused calls have stored nothing, so ipo 7 stands here once, from the last call.
  expect(await read('searches')).toEqual([{ ipo_id: 7 }, { pk: 5 }, { stock_id: 1 }]);
});

it('keeps an object, and has an empty one where none was stored', async () => {
  await storeObjectsInAsync('object', { a: [1] });
  await keyValue.setItem('broken', '{"a":');
  const callback = jest.fn();
  for (const key of ['object', 'broken', 'never stored']) await getObjectsFromAsync(key, callback);
  // Text cut short and a missing key both become null in `readJson`, and so an empty object here.
  expect(callback.mock.calls).toEqual([[{ a: [1] }], [{}], [{}]]);
});

it('clears everything but the look at sign-out', async () => {
  await storeKeyValue('fontMode', { mode: 'Large' });
  await storeKeyValue('colorTheme', '{"mode":"dark"}');
  await storeKeyValue('fcmToken', 'token');
  await clearAsync();
  // The whole set is compared, so a key left over from an earlier test would fail it too.
  expect([...(await keyValue.getAllKeys())].sort()).toEqual(['colorTheme', 'fontMode']);
  const callback = jest.fn();
  await getKeyValue('fontMode', callback);
  await getKeyValue('fcmToken', callback);
  expect(callback.mock.calls).toEqual([['{"mode":"Large"}'], [null]]);
});

it('lets no failure of the storage reach its callers', async () => {
  const fail = () => Promise.reject(new Error('full'));
  jest.spyOn(keyValue, 'getItem').mockImplementation(fail);
  jest.spyOn(keyValue, 'setItem').mockImplementation(fail);
  jest.spyOn(keyValue, 'getAllKeys').mockImplementation(fail);
  const callback = jest.fn();
  // `Promise.all` would reject with the first failure that got through.
  await Promise.all([storeKeyValue('a', 1), clearAsync(), getKeyValue('a', callback)]);
  await storeObjectListInAsync('a', 1);
  // No call at all tells a failure from a missing key, for which `getKeyValue` hands over null.
  expect(callback).not.toHaveBeenCalled();
  expect(await read('a')).toEqual([]);
});
