import { FCM_TOKEN } from '@/core/constants';

const CREDENTIALS = new Set(['token', 'cookie', 'appToken', 'SolvantraAppToken', FCM_TOKEN]);
const HIDDEN = '********';

const isStructure = (value: unknown): value is object =>
  typeof value === 'object' && value !== null;

/** The value without credentials. The saved store is JSON text inside JSON text. */
export function hideCredentials(value: unknown, name = ''): unknown {
  if (CREDENTIALS.has(name) && value) return HIDDEN;
  if (Array.isArray(value)) return value.map((element) => hideCredentials(element));
  if (isStructure(value)) {
    return Object.fromEntries(
      Object.entries(value).map(([field, inner]) => [field, hideCredentials(inner, field)]),
    );
  }
  if (typeof value !== 'string' || !/^\s*[[{"]/.test(value)) return value;
  try {
    return JSON.stringify(hideCredentials(JSON.parse(value)));
  } catch {
    return value;
  }
}

export type StoredRow = readonly [name: string, value: string];

const textOf = (value: unknown): string =>
  typeof value === 'string' ? value : (JSON.stringify(value) ?? '');

/** What the device stores, field by field. A text that is no JSON ends the reading. */
export function storedRows(entries: readonly (readonly [string, string | null])[]): StoredRow[] {
  return entries.flatMap(([key, text]): StoredRow[] => {
    const value: unknown = JSON.parse(text ?? 'null');
    if (value === null) return [];
    if (!isStructure(value)) return [[key, textOf(hideCredentials(text, key))]];
    return Object.entries(value).map(([name, inner]) => [
      name,
      textOf(hideCredentials(inner, name)),
    ]);
  });
}
