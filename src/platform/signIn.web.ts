import type { AppleTokens } from './signIn';

// The practice server knows these tokens as three invented accounts.
export const signInWithGoogle = async (
  _webClientId: string | null,
): Promise<{ accessToken: string } | null> => ({ accessToken: 'practice-google' });

export const isPlayServicesMissing = (_error: unknown): boolean => false;

export const signInWithFacebook = async (): Promise<{ accessToken: string } | null> => ({
  accessToken: 'practice-facebook',
});

export const signInWithApple = async (): Promise<AppleTokens | null> => ({
  authorizationCode: 'practice-apple',
  identityToken: 'practice-apple',
  isAuthorized: true,
});
