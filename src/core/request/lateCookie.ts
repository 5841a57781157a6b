import { store } from '@/core/store';
import { clearCookies } from '@/platform/cookies';
import type { HttpResponse } from '@/platform/http';
import type { ResponseEnvelope, Token } from './types';

const currentToken = (): Token => store.getState().user.token;

/** The reply to a sign-in brings the user's token, and his cookie with it. */
const letsIn = (reply?: ResponseEnvelope): boolean =>
  Boolean((reply?.body as { key?: string } | undefined)?.key);

/**
 * Phones keep the cookie of every reply for their web views by themselves: that of a late one would
 * sign in there again who has signed out meanwhile. To be taken before a request is sent, for when
 * its reply has come, with what is being read of it.
 */
export function clearLateCookie(
  userToken: Token,
): (response?: HttpResponse, reading?: Promise<ResponseEnvelope>) => void {
  const asker = userToken || currentToken();
  return (response, reading) => {
    const clear = (reply?: ResponseEnvelope) => {
      const now = currentToken();
      if (!asker || asker === now || letsIn(reply)) return;
      // Who has signed in since has a cookie of his own, unless this reply has replaced it.
      if (!now || response?.header('set-cookie')) void clearCookies();
    };
    // With a user's token nobody signs in.
    if (userToken || !reading) clear();
    else reading.then(clear, () => clear());
  };
}
