/*
 * Lays out a sign-in form, given as children, between a header and the provider buttons, with a
 * link to the opposite page at the end. The caller owns the refreshing flag: provider sign-ins
 * report through setRefreshing, and the value comes back to cover the screen and disable the
 * buttons. The frame's handle serves the page itself, for toasts and the guest sheet, and is
 * passed on through ref to the caller.
 */
import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { SVKeyboardAwareScrollView } from '@/ui/widgets';
import { AccentLink } from './controls';
import { LoginAndSignUpHeader } from './LoginAndSignUpHeader';
import { goTo, type SignInNavigation } from './navigation';
import { OAuthLoginButtons } from './OAuthLoginButtons';
import { SignInFrame, type SignInFrameHandle } from './SignInFrame';

interface SignInPageProps {
  ref?: Ref<SignInFrameHandle>;
  navigation: SignInNavigation;
  /**
   * Shared by the form's own requests and the provider buttons, so either kind of sign-in blocks
   * the buttons here.
   */
  refreshing: boolean;
  setRefreshing: (refreshing: boolean) => void;
  /**
   * Without it the header receives no guest handler at all.
   */
  offersGuest?: boolean;
  /** For a page that asks the user to sign up; the others lead to it. */
  isSignUp?: boolean;
  children: ReactNode;
}

/** A sign-in form with the header above it and the other ways in at the bottom. */
export function SignInPage({
  ref,
  navigation,
  refreshing,
  setRefreshing,
  offersGuest,
  isSignUp,
  children,
}: SignInPageProps) {
  // A ref of its own is needed because the page uses the frame too, whether or not the caller
  // passes a ref.
  const frame = useRef<SignInFrameHandle>(null);
  // React fills a child's handle before it runs the parent's, so frame.current is set by the time
  // it is read here; the cast rests on that.
  useImperativeHandle(ref, () => frame.current as SignInFrameHandle);
  // The callbacks look up frame.current when they run and not during render, because it is still
  // null while the first render is under way.
  return (
    <SignInFrame
      ref={frame}
      navigation={navigation}
      refreshing={refreshing}
      hideSignUpBtn={isSignUp}
    >
      <LoginAndSignUpHeader
        navigation={navigation}
        handleContinueAsGuestPress={offersGuest ? () => frame.current?.openModal() : undefined}
      />
      <SVKeyboardAwareScrollView extraContentContainerStyle={styles().content}>
        {children}
        <View style={styles().space} />
        <Text style={styles().caption}>Or, login with...</Text>
        <OAuthLoginButtons
          disableOAuth={refreshing}
          handleLoadingStart={() => setRefreshing(true)}
          handleLoadingStop={() => setRefreshing(false)}
          showToast={(message, duration) => frame.current?.showToast(message, duration)}
        />
        <View style={styles().switch}>
          {isSignUp ? (
            <AccentLink
              text="Joined us before? "
              accent="Login"
              onPress={() => goTo(navigation, 'Login')}
            />
          ) : (
            <AccentLink
              text="New to Solvantra? "
              accent="Create Account"
              onPress={() => goTo(navigation, 'SignUp')}
            />
          )}
        </View>
      </SVKeyboardAwareScrollView>
    </SignInFrame>
  );
}

/**
 * The space takes up whatever height is left, which pushes the provider buttons to the bottom on a
 * tall screen; when the form fills the page it still keeps hp(4) between them.
 */
const styles = themed(() =>
  StyleSheet.create({
    content: { paddingHorizontal: wp(6.4) },
    space: { flexGrow: 1, minHeight: hp(4) },
    caption: {
      ...typographyStyles.regular[14],
      marginBottom: hp(2),
      textAlign: 'center',
      color: newColors.GREYSCALE_60,
    },
    switch: { alignItems: 'center', paddingVertical: hp(3.5) },
  }),
);
