import { store } from '@/core/store';
import { clearCookies } from '@/platform/cookies';
import type { HttpResponse } from '@/platform/http';
import type { Token } from './types';

const currentToken = (): Token => store.getState().user.token;

/**
 * Phones keep the cookie of every reply for their web views by themselves: that of a late one would
 * sign in there again who has signed out meanwhile. To be taken before a request is sent, for when
 * its reply has come.
 */
export function clearLateCookie(userToken: Token): (response?: HttpResponse) => void {
  const asker = userToken || currentToken();
  return (response) => {
    const now = currentToken();
    if (!asker || asker === now) return;
    // Who has signed in since has a cookie of his own, unless this reply has replaced it.
    if (!now || response?.header('set-cookie')) void clearCookies();
  };
}
