import { Platform } from 'react-native';
import { settings } from './settings';

// Each answers with the provider's tokens, or null when the user turned back or the provider gave
// none. Errors of the provider are passed on. The providers' libraries load at their first use: in
// a build without their ids some of them fail even to load.

/** The choice of an account comes up each time, also after an earlier sign-in on this phone. */
export async function signInWithGoogle(
  webClientId: string | null,
): Promise<{ accessToken: string } | null> {
  // Without the id's link scheme in the build, Google's library ends the app.
  if (Platform.OS === 'ios' && !settings.google) {
    throw new Error('This build has no Google sign-in.');
  }
  const { GoogleSignin } = await import('@react-native-google-signin/google-signin');
  GoogleSignin.configure({
    webClientId: webClientId ?? undefined,
    iosClientId: settings.google?.iosClientId,
    offlineAccess: webClientId !== null,
    forceCodeForRefreshToken: true,
    scopes: ['email', 'profile'],
  });
  if (GoogleSignin.hasPreviousSignIn()) await GoogleSignin.signOut();
  await GoogleSignin.hasPlayServices();
  const answer = await GoogleSignin.signIn();
  if (answer.type !== 'success') return null;
  const { accessToken } = await GoogleSignin.getTokens();
  return accessToken ? { accessToken } : null;
}

/** Whether a failed Google sign-in is due to missing Play services. */
export const isPlayServicesMissing = (error: unknown): boolean =>
  (error as { code?: unknown } | null)?.code === 'PLAY_SERVICES_NOT_AVAILABLE';

/**
 * On an iPhone Facebook gives a token only to apps that may track the user, and this one never asks
 * to. He has to read that it failed, so the answer then holds an empty token.
 */
export async function signInWithFacebook(): Promise<{ accessToken: string } | null> {
  if (!settings.facebook) throw new Error('This build has no Facebook sign-in.');
  const { AccessToken, LoginManager } = await import('react-native-fbsdk-next');
  const ask = () => LoginManager.logInWithPermissions(['public_profile', 'email']);
  LoginManager.logOut();
  LoginManager.setLoginBehavior(Platform.OS === 'ios' ? 'browser' : 'web_only');
  const answer = await ask().catch(ask);
  if (answer.isCancelled) return null;
  const token = await AccessToken.getCurrentAccessToken();
  return { accessToken: token?.accessToken ?? '' };
}

export interface AppleTokens {
  authorizationCode: string;
  identityToken: string;
  /** False when Apple no longer vouches for the account. */
  isAuthorized: boolean;
}

export async function signInWithApple(): Promise<AppleTokens | null> {
  const Apple = await import('expo-apple-authentication');
  const credential = await Apple.signInAsync({
    requestedScopes: [
      Apple.AppleAuthenticationScope.EMAIL,
      Apple.AppleAuthenticationScope.FULL_NAME,
    ],
  });
  const state = await Apple.getCredentialStateAsync(credential.user);
  return {
    authorizationCode: credential.authorizationCode ?? '',
    identityToken: credential.identityToken ?? '',
    isAuthorized: state === Apple.AppleAuthenticationCredentialState.AUTHORIZED,
  };
}
