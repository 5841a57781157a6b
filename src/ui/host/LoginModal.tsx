/*
 * Shows a bottom sheet with the sign-in providers that the settings allow, opened and closed
 * through its ref. A press goes through signIn, which blocks the buttons, to the provider's own
 * call, and that ends in finishSignIn or failSignIn, which unblock them. A token goes into the
 * store first, then refreshScreen is queued and the sheet closes. Opening the sheet also asks the
 * server about a user who still counts as signed in.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { completeSignIn } from '@/core/completeSignIn';
import {
  doAppleLogin,
  doFacebookLogin,
  doGoogleSignIn,
  getUserDetails,
} from '@/core/services/user';
import { signOut } from '@/core/signOut';
import type { AppDispatch, RootState } from '@/core/store';
import { doUserLogout } from '@/core/store/actions';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { os } from '@/platform/device';
import { isPlayServicesMissing } from '@/platform/signIn';
import { Tappable } from '@/platform/tappable';
import { useSession } from './session';
import { HostSheet, type HostSheetHandle } from './sheets/HostSheet';
import { useTimers } from './timers';

export interface LoginModalHandle {
  open(): void;
  closeDialog(): void;
}

interface LoginModalProps {
  ref?: Ref<LoginModalHandle>;
  /** Run after a sign-in, once the screens hold the new token. */
  refreshScreen?: () => void;
}

/**
 * Stands in when the settings hold no flags: each one is then undefined, and no provider is
 * offered.
 */
const NO_FLAGS: { facebookLogin?: boolean; googleLogin?: boolean; appleLogin?: boolean } = {};

/** Asks the user to sign in before a personal action. */
export function LoginModal({ ref, refreshScreen }: LoginModalProps) {
  const { baseURL, appToken, isDarkMode } = useSession();
  const settings = useSelector((state: RootState) => state.app.firebase);
  const store = useStore<RootState>();
  const dispatch = useDispatch<AppDispatch>();
  const timers = useTimers();
  const frame = useRef<HostSheetHandle>(null);
  const [isRefreshing, setRefreshing] = useState(false);
  const { googleLogin, facebookLogin, appleLogin } = settings.oAuthLoginflags ?? NO_FLAGS;

  /** A user who still counts as signed in may have been signed out by the server. */
  const checkSignIn = () => {
    // Read from the store at the moment of opening, not from the last drawing. A guest has no
    // sign-in to check.
    const asked = store.getState().user;
    if (!asked.isLoggedIn) return;
    // The answer can come after another sign-in, so signOut is handed the token that was asked
    // about and not whatever the store holds by then.
    getUserDetails(baseURL, appToken, asked.token, (_user, status) => {
      // By now the host has made him a guest.
      if (status === 100) void signOut(asked.token);
    });
  };

  // Without a dependency list the handle is made anew with each drawing, so open uses the baseURL
  // and appToken of the latest one.
  useImperativeHandle(ref, () => ({
    open: () => {
      frame.current?.open();
      checkSignIn();
    },
    closeDialog: () => frame.current?.close(),
  }));

  // Shared by the three providers. A missing token counts as a failure: the toast tells of it, and
  // the sheet stays open for another try.
  const finishSignIn = (userToken: string | undefined) => {
    setRefreshing(false);
    if (!userToken) {
      frame.current?.showToast('Login failed');
      return;
    }
    dispatch(completeSignIn(userToken, true));
    // Screens read the token from their properties, which follow the store with the next drawing.
    if (refreshScreen) timers.later(refreshScreen, 0);
    frame.current?.close();
  };

  // Only missing Play Services are named to the user. After any other failure the buttons just
  // work again.
  const failSignIn = (reason: unknown) => {
    setRefreshing(false);
    if (isPlayServicesMissing(reason)) {
      frame.current?.showToast('Google play service not available');
    }
  };

  // Without a base URL it gives up before the buttons are blocked, because no provider would be
  // asked and so nothing would unblock them.
  const signIn = (ask: () => void) => {
    if (!baseURL) {
      frame.current?.showToast('Login failed');
      return;
    }
    // Disables the buttons of all providers, so that a second sign-in cannot start beside the
    // first.
    setRefreshing(true);
    ask();
  };

  // Made in each drawing, so that the callbacks hold the current session. The order here is the
  // order on the screen.
  const providers = [
    {
      name: 'Facebook',
      isOffered: facebookLogin,
      picture: icons.facebookLogo,
      ask: () => doFacebookLogin(baseURL, appToken, finishSignIn, failSignIn),
    },
    {
      name: 'Google',
      isOffered: googleLogin,
      picture: icons.googleLogo,
      ask: () =>
        doGoogleSignIn(baseURL, appToken, settings.auth?.GoogleSignIn, finishSignIn, failSignIn),
    },
    {
      name: 'Apple',
      isOffered: appleLogin && os === 'ios',
      picture: icons.appleLogo,
      ask: () => doAppleLogin(baseURL, appToken, finishSignIn, failSignIn),
    },
  ];

  // A provider whose flag is missing or false leaves no gap: the others share the row, as each has
  // flex 1.
  return (
    <HostSheet ref={frame} isDraggable height="35%" title="Log in or Sign up to Continue:">
      <View style={styles().providers}>
        {providers.map(({ name, isOffered, picture, ask }) =>
          isOffered ? (
            <Pressable
              key={name}
              accessibilityRole="button"
              accessibilityLabel={`Continue with ${name}`}
              disabled={isRefreshing}
              onPress={() => signIn(ask)}
              style={({ pressed }) => [
                styles().provider,
                name === 'Apple' && isDarkMode && styles().greyProvider,
                (pressed || isRefreshing) && styles().pressed,
              ]}
            >
              <Image source={picture} style={styles().logo} />
              {os === 'android' ? <Text style={styles().providerName}>{name}</Text> : null}
            </Pressable>
          ) : null,
        )}
      </View>
      <View style={styles().account}>
        <Text style={styles().text}>Already have an Account? </Text>
        <Tappable
          accessibilityRole="link"
          accessibilityLabel="Login"
          hitSlop={13}
          onPress={() => dispatch(doUserLogout())}
        >
          <Text style={styles().link}>Login</Text>
        </Tappable>
      </View>
    </HostSheet>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    providers: { flexDirection: 'row', gap: wp(4), marginTop: hp(2) },
    provider: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 48,
      borderRadius: wp(1.07),
      borderWidth: 1,
      borderColor: newColors.GREYSCALE_70,
    },
    greyProvider: { backgroundColor: newColors.GREYSCALE_80 },
    pressed: { opacity: 0.5 },
    logo: { width: wp(6.4), height: wp(6.4), resizeMode: 'contain' },
    providerName: {
      ...typographyStyles.medium[14],
      marginLeft: wp(2),
      color: newColors.GREYSCALE_100,
    },
    account: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: hp(3),
    },
    text: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    link: { ...typographyStyles.semiBold[14], color: newColors.ACCENT_BLUE },
  }),
);
