import type * as Store from '.';

const mockPlain = new Map<string, string>();
const mockSecure = new Map<string, string>();
/** The key that the phone takes longest to read. */
let mockSlowKey = '';

function mockTexts(texts: Map<string, string>) {
  return {
    getItem: async (key: string) => {
      const text = texts.get(key) ?? null;
      if (key === mockSlowKey) await new Promise((resolve) => setTimeout(resolve, 20));
      return text;
    },
    setItem: async (key: string, value: string) => void texts.set(key, value),
    removeItem: async (key: string) => void texts.delete(key),
  };
}
jest.mock('@/platform/keyValue', () => ({ keyValue: mockTexts(mockPlain) }));
jest.mock('@/platform/secureStore', () => ({ secureStore: mockTexts(mockSecure) }));

/** The store as a newly started process has it, with the saved state back in place. */
async function startApp(): Promise<typeof Store> {
  let app: typeof Store | undefined;
  jest.isolateModules(() => {
    app = jest.requireActual('.');
  });
  await app?.restored;
  return app as typeof Store;
}

async function signIn(): Promise<void> {
  const { store, persistor } = await startApp();
  store.dispatch({
    type: 'UPDATE_FIREBASE_SETTINGS',
    payload: { auth: { SolvantraAppToken: 'app-secret', GoogleSignIn: 'client' } },
  });
  store.dispatch({ type: 'APP_TOKEN', payload: 'app-secret' });
  store.dispatch({ type: 'USER_LOGIN', payload: 'user-secret' });
  store.dispatch({ type: 'UPDATE_COOKIE', payload: { cookie: 'cookie-secret' } });
  store.dispatch({ type: 'SET_COUNTRY_CODE', payload: 'USA' });
  await persistor.flush();
}

beforeEach(() => {
  mockPlain.clear();
  mockSecure.clear();
});

it('saves tokens and the cookie in the secure store only, and brings all back', async () => {
  await signIn();
  const saved = mockPlain.get('solvantra') ?? '';
  expect([...mockPlain.values()].join()).not.toContain('secret');
  expect(Object.keys(JSON.parse(saved)).sort()).toEqual(
    ['_persist', 'app', 'market', 'portfolio', 'superstar', 'user', 'userPreferences'].concat(
      'watchlist',
    ),
  );
  expect(JSON.parse(JSON.parse(saved).user)).toMatchObject({ isLoggedIn: true, email: '' });
  expect(JSON.parse(mockPlain.get('solvantra/user-preferences') ?? '').countryCode).toBe('"USA"');

  const { app, user, userPreferences } = (await startApp()).store.getState();
  expect(user).toMatchObject({ token: 'user-secret', cookie: 'cookie-secret', isLoggedIn: true });
  expect(app.appToken).toBe('app-secret');
  expect(app.firebase.auth).toEqual({ SolvantraAppToken: 'app-secret', GoogleSignIn: 'client' });
  expect(userPreferences.countryCode).toBe('USA');
});

it('takes over a state of an older version, secrets in it and fields missing', async () => {
  const user = JSON.stringify({ token: 'user-secret', cookie: '', isLoggedIn: true });
  mockPlain.set('solvantra', JSON.stringify({ user }));
  const { store, persistor } = await startApp();
  expect(store.getState().user).toMatchObject({ token: 'user-secret', popupList: [] });
  await persistor.flush();
  expect(mockPlain.get('solvantra')).not.toContain('user-secret');
  expect((await startApp()).store.getState().user.token).toBe('user-secret');
});

it('counts a sign-in whose token the phone has lost as none', async () => {
  await signIn();
  mockSecure.clear();
  const { user } = (await startApp()).store.getState();
  expect(user).toMatchObject({ token: null, cookie: '', isLoggedIn: false });
});

it('removes the secrets at sign-out, and those that outlived the app', async () => {
  await signIn();
  const { store, persistor } = await startApp();
  store.dispatch({ type: 'USER_LOGOUT' });
  await persistor.flush();
  expect([...mockSecure.values()]).toEqual(['app-secret', 'app-secret']);

  mockPlain.clear();
  await (await startApp()).persistor.flush();
  expect(mockSecure.size).toBe(0);
});

it.each(['solvantra', 'solvantra/user-preferences'])(
  'keeps the country after a sign-out, also when %s is read last',
  async (slowKey) => {
    await signIn();
    mockPlain.delete('solvantra/user-preferences');
    await (await startApp()).persistor.flush();
    mockSlowKey = slowKey;
    const { store } = await startApp();
    mockSlowKey = '';
    expect(store.getState().userPreferences.countryCode).toBe('USA');
  },
);
