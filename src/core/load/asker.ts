import { countryCurrencyConfig } from '@/core/country';
import type { Token } from '@/core/request/types';
import { store } from '@/core/store';

/** On whose behalf something is asked. */
export interface Asker {
  userToken: string | null;
  countryCode: string;
}

export function currentAsker(): Asker {
  const { user, userPreferences } = store.getState();
  return { userToken: user.token ?? null, countryCode: userPreferences.countryCode };
}

export const isSameAsker = (a: Asker, b: Asker): boolean =>
  a.userToken === b.userToken && a.countryCode === b.countryCode;

/**
 * The callback for an answer that is stored or shown later than it was asked for: it does nothing
 * once another user is signed in, or none, or another country is chosen. A request that is sent
 * with a token of its own, as a sign-in does, belongs to that user.
 */
export function whileSameAsker<Answer extends unknown[]>(
  callback: (...answer: Answer) => void,
  userToken?: Token,
): (...answer: Answer) => void {
  const asker = currentAsker();
  if (userToken) asker.userToken = userToken;
  return (...answer) => {
    if (isSameAsker(asker, currentAsker())) callback(...answer);
  };
}

/** A switch of country first forgets the old one, and only then writes amounts for the new one. */
export const isCountrySettled = (): boolean =>
  countryCurrencyConfig.countryCode ===
  (store.getState().userPreferences.countryCode || countryCurrencyConfig.countryCode);
