/*
 * Collects an email address and passes it on to the screen for the code. Typed text goes into the
 * state without blanks, and the button and the return key both lead to sendOtp. An address that
 * breaks the rules produces a toast on the page; a good one travels as a route parameter to
 * EnterOtpScreen. No request starts in this class itself: its refreshing flag is merely held for
 * SignInPage.
 */
import { createRef, PureComponent } from 'react';
import { Image, Keyboard, StyleSheet, Text, View } from 'react-native';
import { FORGOT_PASSWORD_URL } from '@/core/constants';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { getServerWebviewUrl } from '@/core/utils';
import { AccentLink, SignInButton } from './controls';
import { EMAIL_RULES, findMistake, withoutBlanks } from './formRules';
import { type LoginField, LoginTextInput } from './LoginTextInput';
import { goTo, type SignInScreenProps } from './navigation';
import type { SignInFrameHandle } from './SignInFrame';
import { SignInPage } from './SignInPage';

/**
 * The key 'email' selects the email keyboard in LoginTextInput. The label serves as placeholder
 * and as accessible name, since the boxed look has a caption of its own.
 */
const EMAIL: LoginField = { key: 'email', label: 'Email ID', textContentType: 'username' };

interface State {
  email: string;
  /**
   * Changed by SignInPage through the setter it gets in render; sendOtp neither reads nor sets it.
   */
  refreshing: boolean;
}

/** Takes the address for a one-time code. The next screen has the code sent. */
export default class LoginWithOtp extends PureComponent<SignInScreenProps<'LoginWithOtp'>, State> {
  override state: State = { email: '', refreshing: false };
  private readonly page = createRef<SignInFrameHandle>();

  sendOtp = () => {
    const { email } = this.state;
    // Just the address is handed over, not the whole state, because the state also holds a flag
    // that is no form field.
    const mistake = findMistake({ email }, EMAIL_RULES);
    if (mistake) {
      this.page.current?.showToast(mistake);
      return;
    }
    // Reached once the address has passed. On a mistake sendOtp returns earlier and does not
    // itself dismiss the keyboard.
    Keyboard.dismiss();
    // The address goes along as a parameter because the next screen has no access to this one's
    // state.
    this.props.navigation.navigate('EnterOtpScreen', { email });
  };

  /**
   * The greeting is made of text, logo and text, but is marked as one accessible header, so a
   * screen reader meets a single element instead of three fragments.
   */
  override render() {
    const { navigation } = this.props;
    const { email, refreshing } = this.state;
    return (
      <SignInPage
        ref={this.page}
        navigation={navigation}
        refreshing={refreshing}
        setRefreshing={(isRunning) => this.setState({ refreshing: isRunning })}
      >
        <View accessible accessibilityRole="header" style={styles().greeting}>
          <Text style={styles().title}>Log into</Text>
          <Image
            source={icons.solvantraFullLogo}
            style={styles().logo}
            accessibilityLabel="Solvantra"
          />
          <Text style={styles().title}> with OTP</Text>
        </View>
        <LoginTextInput
          item={EMAIL}
          isBoxed
          value={email}
          onChangeText={(text) => this.setState({ email: withoutBlanks(text) })}
          onSubmitEditing={this.sendOtp}
          autoFocus
        />
        <SignInButton
          keepsCase
          label="Send email OTP"
          onPress={this.sendOtp}
          style={styles().send}
        />
        <View style={styles().links}>
          <AccentLink accent="Login with password" onPress={() => goTo(navigation, 'Login')} />
          <AccentLink
            accent="Forgot Password?"
            onPress={() =>
              navigation.navigate('WebView', { url: getServerWebviewUrl() + FORGOT_PASSWORD_URL })
            }
          />
        </View>
      </SignInPage>
    );
  }
}

/**
 * The greeting wraps as well as the links, so its three parts can break onto a second line on a
 * narrow screen or with large text.
 */
const styles = themed(() =>
  StyleSheet.create({
    greeting: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: hp(3),
      marginBottom: hp(4),
    },
    title: { ...typographyStyles.medium[18], color: newColors.GREYSCALE_100 },
    logo: { width: wp(32), height: wp(7.5), marginHorizontal: wp(1.6), resizeMode: 'contain' },
    send: { marginTop: hp(3) },
    links: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      columnGap: 16,
      rowGap: 20,
      marginTop: hp(3),
    },
  }),
);
