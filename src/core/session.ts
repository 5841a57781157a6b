import { shallowEqual } from 'react-redux';
import { Theme } from './constants';
import type { RootState, SessionUser, UserState } from './store/types';
import { getTheme } from './theme';

/**
 * What nearly every screen and sheet needs of the store. The country's configuration is not part of
 * it: a screen that a route may open for another country gets it from `createCountryConfig`, and it
 * must not be covered here by that of the user's country (`getCountryConfigValues`).
 */
export interface SessionProps {
  /** Null before the remote settings have been loaded for the first time. */
  baseURL: string | null;
  appToken: string | null;
  /** The `user` slice without the login cookie. */
  userState: SessionUser;
  isDarkMode: boolean;
  /** Empty until the user has picked a region. */
  countryCode: string;
}

let lastSlice: UserState | undefined;
let lastUser: SessionUser | undefined;

/** The same record as before unless something besides the cookie has changed. */
function withoutCookie(slice: UserState): SessionUser {
  if (slice !== lastSlice || !lastUser) {
    const { cookie: _, ...user } = slice;
    if (!lastUser || !shallowEqual(user, lastUser)) lastUser = user as SessionUser;
    lastSlice = slice;
  }
  return lastUser;
}

let last: SessionProps | undefined;

/**
 * State to props for `connect` and `useSelector`. It hands back the same record until one of its
 * fields changes, so a reply that only renews the cookie redraws nothing.
 */
export function mapSession({ app, user, userPreferences }: RootState): SessionProps {
  const next: SessionProps = {
    baseURL: app.firebase.version?.baseUrl ?? null,
    appToken: app.appToken ?? null,
    userState: withoutCookie(user),
    isDarkMode: getTheme(userPreferences.colorTheme, userPreferences.defaultTheme) === Theme.Dark,
    countryCode: userPreferences.countryCode,
  };
  if (!last || !shallowEqual(next, last)) last = next;
  return last;
}
