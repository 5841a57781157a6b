import type { PersistConfig, Transform } from 'redux-persist';
import autoMergeLevel1 from 'redux-persist/lib/stateReconciler/autoMergeLevel1';
import autoMergeLevel2 from 'redux-persist/lib/stateReconciler/autoMergeLevel2';
import { keyValue } from '@/platform/keyValue';
import { secureStore } from '@/platform/secureStore';
import type { RootState, UserPreferencesState } from './types';

const ROOT_KEY = 'solvantra';

/** Fields of the store that are saved in the phone's secure store, by slice. */
const SECRETS: Partial<Record<keyof RootState, string[][]>> = {
  user: [['token'], ['cookie'], ['appToken']],
  app: [['appToken'], ['firebase', 'auth', 'SolvantraAppToken']],
};

/** Stands in the saved store where a secret was taken out. */
const KEPT_APART = '(secure store)';

const nameOf = (slice: string, path: string[]) => [ROOT_KEY, slice, ...path].join('.');

/** What the secure store holds, so that unchanged secrets are not written again with every save. */
const held = new Map<string, string>();
let secretsWritten: Promise<unknown> = Promise.resolve();

function writeSecret(name: string, value: string | null): void {
  if ((held.get(name) ?? null) === value) return;
  if (value === null) held.delete(name);
  else held.set(name, value);
  secretsWritten = secretsWritten
    .then(() => (value === null ? secureStore.removeItem(name) : secureStore.setItem(name, value)))
    // Forgotten here, the secret is written again with the next save of its slice.
    .catch(() => held.delete(name));
}

async function readSecrets(): Promise<void> {
  const names = Object.entries(SECRETS).flatMap(([slice, paths]) =>
    paths.map((path) => nameOf(slice, path)),
  );
  await Promise.all(
    names.map(async (name) => {
      const value = await secureStore.getItem(name).catch(() => null);
      if (value) held.set(name, value);
    }),
  );
}

type Branch = Record<string, unknown>;

/** A copy of the record with the value at the path changed; without such a field, the record. */
function changeAt<T>(record: T, path: string[], change: (value: unknown) => unknown): T {
  const [field, ...rest] = path;
  if (!record || typeof record !== 'object' || !(field in record)) return record;
  const value = (record as Branch)[field];
  return { ...record, [field]: rest.length > 0 ? changeAt(value, rest, change) : change(value) };
}

function takeSecretsOut<S>(state: S, slice: keyof RootState): S {
  return (SECRETS[slice] ?? []).reduce(
    (result, path) =>
      changeAt(result, path, (value) => {
        const secret = typeof value === 'string' && value !== '' ? value : null;
        writeSecret(nameOf(slice, path), secret);
        return secret === null ? value : KEPT_APART;
      }),
    state,
  );
}

function putSecretsBack<S>(state: S, slice: keyof RootState): S {
  return (SECRETS[slice] ?? []).reduce((result, path) => {
    let isLost = false;
    const restored = changeAt(result, path, (value) => {
      if (value !== KEPT_APART) return value;
      const secret = held.get(nameOf(slice, path));
      isLost = secret === undefined;
      return secret ?? (path[0] === 'cookie' ? '' : null);
    });
    // A phone restored from a backup has no secrets: without its token a sign-in is none.
    return isLost && slice === 'user' && path[0] === 'token'
      ? { ...restored, isLoggedIn: false }
      : restored;
  }, state);
}

const secretsTransform: Transform<unknown, unknown, RootState, RootState> = {
  in: takeSecretsOut,
  out: putSecretsBack,
};

const storage = {
  async getItem(key: string): Promise<string | null> {
    if (key !== ROOT_KEY) return keyValue.getItem(key);
    const [saved] = await Promise.all([keyValue.getItem(key), readSecrets()]);
    if (saved === null) {
      // The Keychain outlives the app: secrets of an earlier installation belong to nobody.
      for (const name of [...held.keys()]) writeSecret(name, null);
    }
    return saved;
  },
  async setItem(key: string, value: string): Promise<void> {
    await secretsWritten;
    // A save that fails is no loss yet: the store in memory stays, and the next change saves again.
    await keyValue.setItem(key, value).catch(() => undefined);
  },
  removeItem: (key: string) => keyValue.removeItem(key),
};

/** `keyPrefix` empty: the keys are the storage keys as they stand. `timeout` 0: wait for storage. */
const shared = { storage, keyPrefix: '', timeout: 0 };

let isRootBack = false;

export const rootPersistence: PersistConfig<RootState> = {
  ...shared,
  key: ROOT_KEY,
  blacklist: ['navigation'],
  // A field that a new version of the app has added starts with its initial value.
  stateReconciler: (...states) => {
    isRootBack = true;
    return autoMergeLevel2(...states);
  },
  transforms: [secretsTransform],
};

export const preferencesPersistence: PersistConfig<UserPreferencesState> = {
  ...shared,
  key: `${ROOT_KEY}/user-preferences`,
  // Signing out removes this second copy of the slice, so what the whole store says counts, whichever
  // of the two is read first.
  stateReconciler: (saved, before, now, config) =>
    isRootBack ? now : autoMergeLevel1(saved, before, now, config),
};
