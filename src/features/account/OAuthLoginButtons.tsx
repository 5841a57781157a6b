/*
 * Draws a row of sign-in buttons for the providers that the remote settings switch on, and turns a
 * press into a session. A press runs signIn, which reports the start of loading to the parent and
 * hands the provider's service call two callbacks. A token goes from handleToken into the
 * completeSignIn action; a missing token or a failure ends the loading state instead. The
 * component keeps no state of its own: the parent owns the loading flag and the toast, and passes
 * the flag back as disableOAuth.
 */
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { completeSignIn } from '@/core/completeSignIn';
import { doAppleLogin, doFacebookLogin, doGoogleSignIn } from '@/core/services/user';
import { mapSession } from '@/core/session';
import type { AppDispatch, RootState } from '@/core/store';
import { icons, newColors, themed, wp } from '@/core/theme';
import type { FirebaseSettings } from '@/core/types';
import { os } from '@/platform/device';
import { isPlayServicesMissing } from '@/platform/signIn';

interface OAuthLoginButtonsProps {
  /**
   * Dims the buttons and stops their presses; parents set it while a sign-in is running.
   */
  disableOAuth?: boolean;
  handleLoadingStart?: () => void;
  handleLoadingStop?: () => void;
  showToast?: (message: string, duration: number) => void;
}

/**
 * An undefined or empty token counts as a failed sign-in, so both outcomes can come through this
 * one callback.
 */
type OnToken = (userToken: string | undefined) => void;
type OnFailure = (reason: unknown) => void;

/**
 * Stands in when the settings carry no flags: each flag then reads undefined and no button is
 * drawn.
 */
const NO_FLAGS: NonNullable<FirebaseSettings['oAuthLoginflags']> = {};
const TOAST_MS = 3000;

/** Signs in with an account of another provider; the remote settings say which are offered. */
export function OAuthLoginButtons({
  disableOAuth,
  handleLoadingStart,
  handleLoadingStop,
  showToast,
}: OAuthLoginButtonsProps) {
  const dispatch = useDispatch<AppDispatch>();
  const { baseURL, appToken } = useSelector(mapSession);
  const { auth, oAuthLoginflags } = useSelector((state: RootState) => state.app.firebase);
  const { facebookLogin, googleLogin, appleLogin } = oAuthLoginflags ?? NO_FLAGS;

  // Loading ends before the outcome is looked at, so the parent's cover is gone whether or not a
  // token came.
  const handleToken: OnToken = (userToken) => {
    handleLoadingStop?.();
    if (userToken) dispatch(completeSignIn(userToken, false));
    else showToast?.('Login failed', TOAST_MS);
  };

  // Ends loading for any reason given, but puts up a message just for missing Play services.
  const handleFailure: OnFailure = (reason) => {
    handleLoadingStop?.();
    if (isPlayServicesMissing(reason)) {
      showToast?.('Google play service not available', TOAST_MS);
    }
  };

  const signIn = (ask: (onToken: OnToken, onFailure: OnFailure) => void) => {
    // The server cannot be asked before its address has come with the remote settings.
    if (!baseURL) return handleToken(undefined);
    // Must come before ask: an answer that arrives at once would otherwise stop the loading first
    // and leave it running.
    handleLoadingStart?.();
    ask(handleToken, handleFailure);
  };

  // The order here is the order on screen. With googleLogin and appleLogin true and facebookLogin
  // unset, Android shows Google alone, while iOS shows Google and then Apple.
  const providers = [
    {
      name: 'Facebook',
      isOffered: facebookLogin,
      picture: icons.facebookLogo,
      ask: (...answers: [OnToken, OnFailure]) => doFacebookLogin(baseURL, appToken, ...answers),
    },
    {
      name: 'Google',
      isOffered: googleLogin,
      picture: icons.googleLogo,
      // Google's call takes one more argument than the others, its own part of the auth settings,
      // which may be undefined.
      ask: (...answers: [OnToken, OnFailure]) =>
        doGoogleSignIn(baseURL, appToken, auth?.GoogleSignIn, ...answers),
    },
    {
      name: 'Apple',
      isOffered: appleLogin && os === 'ios',
      picture: icons.appleLogo,
      tintColor: newColors.GREYSCALE_100,
      ask: (...answers: [OnToken, OnFailure]) => doAppleLogin(baseURL, appToken, ...answers),
    },
  ];

  return (
    <View style={styles().row}>
      {providers.map(({ name, isOffered, picture, tintColor, ask }) =>
        isOffered ? (
          <Pressable
            key={name}
            accessibilityRole="button"
            accessibilityLabel={`Continue with ${name}`}
            aria-disabled={disableOAuth}
            disabled={disableOAuth}
            onPress={() => signIn(ask)}
            style={({ pressed }) => [
              styles().button,
              (pressed || disableOAuth) && styles().inactive,
            ]}
          >
            <Image source={picture} tintColor={tintColor} style={styles().logo} />
          </Pressable>
        ) : null,
      )}
    </View>
  );
}

/**
 * The buttons share the row equally, but the maximum width keeps a single one from growing past
 * half of it.
 */
const styles = themed(() =>
  StyleSheet.create({
    row: { flexDirection: 'row', justifyContent: 'center', gap: wp(3.2) },
    button: {
      flex: 1,
      maxWidth: '50%',
      minHeight: 48,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: wp(1.07),
      borderColor: newColors.GREYSCALE_70,
    },
    inactive: { opacity: 0.5 },
    logo: { width: wp(6.4), height: wp(6.4), resizeMode: 'contain' },
  }),
);
