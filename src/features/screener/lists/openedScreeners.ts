import { RECENT_SCREENERS } from '@/core/constants';
import { getObjectListFromAsync, storeKeyValue, storeObjectListInAsync } from '@/core/storage';
import type { Id } from '@/core/types';
import type { ScreenerInfo, ScreenerStocksParams } from '../types';

/** How the results of a listed screener are opened. */
export const toScreenerParams = (
  row: ScreenerInfo,
  { id, isBookmarkable }: { id?: string; isBookmarkable: boolean },
): ScreenerStocksParams => ({
  screenId: row.screenId,
  screener: row.title,
  description: row,
  onlyAll: row.onlyAll,
  bookmarkId: row.bookmarkId ?? '',
  isBookmarkable: row.isBookmarkable ?? isBookmarkable,
  ...(id !== undefined && { id }),
});

/** Those opened last, newest first. */
export async function getRecentScreeners(): Promise<ScreenerStocksParams[]> {
  let recent: ScreenerStocksParams[] = [];
  await getObjectListFromAsync<ScreenerStocksParams>(RECENT_SCREENERS, (list) => {
    recent = list;
  });
  return recent;
}

/** Keeps an opened screener among the recent ones. One that is there already stays in its place. */
export async function rememberScreener(opened: ScreenerStocksParams): Promise<void> {
  const recent = await getRecentScreeners();
  const isKnown = recent.some(({ screenId }) => String(screenId) === String(opened.screenId));
  if (!isKnown) await storeObjectListInAsync(RECENT_SCREENERS, opened);
}

/** Its user may have given it another name since it was opened. */
export async function renameScreener(id: Id, name: string): Promise<void> {
  const recent = await getRecentScreeners();
  const isOld = (one: ScreenerStocksParams) =>
    String(one.screenId) === String(id) && one.screener !== name;
  if (!recent.some(isOld)) return;
  const renamed = recent.map((one) => (isOld(one) ? { ...one, screener: name } : one));
  await storeKeyValue(RECENT_SCREENERS, renamed);
}

/** It is deleted: there is nothing left to open. */
export async function forgetScreener(id: Id): Promise<void> {
  const recent = await getRecentScreeners();
  const rest = recent.filter(({ screenId }) => String(screenId) !== String(id));
  if (rest.length < recent.length) await storeKeyValue(RECENT_SCREENERS, rest);
}
