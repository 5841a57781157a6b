// What the app keeps on the device besides the store: recent searches and choices of look. Nothing
// here reports a failure: storage that does not answer counts as empty.
import { keyValue } from '@/platform/keyValue';
import { COLOR_THEME, FONT_MODE } from './constants';

export const RECENT_ITEMS = 5;

/** The look belongs to the device, not to the user who signs out. */
const KEPT_AT_SIGN_OUT: readonly string[] = [FONT_MODE, COLOR_THEME];

async function readJson(key: string): Promise<unknown> {
  try {
    return JSON.parse((await keyValue.getItem(key)) ?? 'null');
  } catch {
    return null;
  }
}

async function write(key: string, value: unknown): Promise<void> {
  try {
    await keyValue.setItem(key, typeof value === 'string' ? value : JSON.stringify(value));
  } catch {
    // The value before stays.
  }
}

/** Newest first; empty when there is no list. */
export async function getObjectListFromAsync<Item>(
  key: string,
  callback: (items: Item[]) => void,
): Promise<void> {
  const items = await readJson(key);
  callback(Array.isArray(items) ? items : []);
}

/** Puts an item at the head of a recent list. Callers have looked for duplicates. */
export async function storeObjectListInAsync(key: string, item: unknown): Promise<void> {
  await getObjectListFromAsync(key, (items) => {
    void write(key, [item, ...items].slice(0, RECENT_ITEMS));
  });
}

/** One object; empty when there is none. */
export async function getObjectsFromAsync<Value extends object>(
  key: string,
  callback: (value: Partial<Value>) => void,
): Promise<void> {
  const value = await readJson(key);
  callback(value && typeof value === 'object' ? (value as Value) : {});
}

export const storeObjectsInAsync = (key: string, value: unknown): Promise<void> =>
  write(key, JSON.stringify(value));

/** A text is stored as it is, anything else as JSON. */
export const storeKeyValue = (key: string, value: unknown): Promise<void> => write(key, value);

/** Hands over the stored text, null when there is none; nothing when storage fails. */
export async function getKeyValue(
  key: string,
  callback: (value: string | null) => void,
): Promise<void> {
  let value: string | null;
  try {
    value = await keyValue.getItem(key);
  } catch {
    return;
  }
  callback(value);
}

async function removeKeys(goes: (key: string) => boolean): Promise<void> {
  try {
    const keys = await keyValue.getAllKeys();
    await keyValue.multiRemove(keys.filter(goes));
  } catch {
    // Signing out goes on.
  }
}

/** Part of signing out; the store saves itself again with the actions that follow. */
export const clearAsync = (): Promise<void> => removeKeys((key) => !KEPT_AT_SIGN_OUT.includes(key));

/** What the user has searched for and opened: his screeners are among it, by their names. */
export const clearRecentItems = (): Promise<void> => removeKeys((key) => key.startsWith('recent_'));
