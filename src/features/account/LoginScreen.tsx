/*
 * Signs a user in with email and password. Both inputs write to the state without blanks, and the
 * button or the password field's return key starts doLogin. That checks the form, guards against a
 * second request and calls the login service, whose answer goes to handleAnswer. From there either
 * completeSignIn is dispatched with the received key or a toast on the page tells what went wrong.
 * The refreshing flag is shared with SignInPage, which receives both its value and its setter.
 */
import { createRef, PureComponent } from 'react';
import { Keyboard, StyleSheet, Text, type TextInputInstance, View } from 'react-native';
import { connect } from 'react-redux';
import { completeSignIn } from '@/core/completeSignIn';
import { FORGOT_PASSWORD_URL } from '@/core/constants';
import { doLoginApi, type SignInBody } from '@/core/services/user';
import { mapSession, type SessionProps } from '@/core/session';
import { hp, newColors, themed, typographyStyles } from '@/core/theme';
import { getServerWebviewUrl } from '@/core/utils';
import { AccentLink, SignInButton } from './controls';
import { findMistake, LOGIN_RULES, withoutBlanks } from './formRules';
import { type LoginField, LoginTextInput } from './LoginTextInput';
import { goTo, type SignInScreenProps } from './navigation';
import type { SignInFrameHandle } from './SignInFrame';
import { SignInPage } from './SignInPage';
import { readLoginMessage, WRONG_PASSWORD } from './serverMessages';

/**
 * The key is more than a name: LoginTextInput derives the keyboard, the icon and the hiding of
 * text from it.
 */
const EMAIL: LoginField = { key: 'email', label: 'Email ID', textContentType: 'username' };
const PASSWORD: LoginField = {
  key: 'password',
  label: 'Password',
  textContentType: 'password',
  showPasswordButton: true,
};

interface Props extends SignInScreenProps<'Login'>, SessionProps {
  completeSignIn: (userToken: string, loadDetails: boolean) => void;
}

interface State {
  email: string;
  password: string;
}

class LoginScreen extends PureComponent<Props, State> {
  override state: State = { email: '', password: '' };
  private readonly page = createRef<SignInFrameHandle>();
  private readonly passwordField = createRef<TextInputInstance>();

  /** Not in the state, which comes too late for two touches at once. */
  private refreshing = false;

  /**
   * The field changes at once, so a second doLogin in the same moment already sees it. As React
   * does not watch a plain field, forceUpdate is needed to pass the new value on to SignInPage.
   */
  private setRefreshing = (refreshing: boolean) => {
    this.refreshing = refreshing;
    this.forceUpdate();
  };

  doLogin = () => {
    Keyboard.dismiss();
    const { baseURL, appToken } = this.props;
    const { email, password } = this.state;
    // The form is checked before the running request, so a mistake in the fields is told even
    // while an answer is awaited.
    const mistake = findMistake(this.state, LOGIN_RULES);
    if (mistake) {
      this.page.current?.showToast(mistake);
      return;
    }
    // A second press during a request ends here without a message, which keeps two logins from
    // running side by side.
    if (this.refreshing) return;
    // There is no answer before the server's address has come with the remote settings.
    if (!baseURL) {
      this.handleAnswer(null);
      return;
    }
    this.setRefreshing(true);
    // handleAnswer is an arrow function in a field, so it keeps its `this` when handed over as a
    // bare callback.
    doLoginApi(baseURL, appToken, email, password, this.handleAnswer);
  };

  /**
   * Three outcomes: a body with a key signs in, one with just a message shows what
   * readLoginMessage makes of it, and everything else, null included, shows WRONG_PASSWORD. The
   * flag is lowered first, so the form can be sent again after a failure.
   */
  private handleAnswer = (body: SignInBody | null) => {
    this.setRefreshing(false);
    if (body?.key) {
      this.props.completeSignIn(body.key, true);
      return;
    }
    this.page.current?.showToast(body?.message ? readLoginMessage(body.message) : WRONG_PASSWORD);
  };

  override render() {
    const { navigation } = this.props;
    const { email, password } = this.state;
    return (
      <SignInPage
        ref={this.page}
        navigation={navigation}
        refreshing={this.refreshing}
        setRefreshing={this.setRefreshing}
        offersGuest
      >
        <Text accessibilityRole="header" style={styles().title}>
          Login
        </Text>
        <Text style={styles().subtitle}>Welcome back again!</Text>
        <LoginTextInput
          item={EMAIL}
          value={email}
          onChangeText={(text) => this.setState({ email: withoutBlanks(text) })}
          next={this.passwordField}
          autoFocus
        />
        <LoginTextInput
          ref={this.passwordField}
          item={PASSWORD}
          value={password}
          onChangeText={(text) => this.setState({ password: withoutBlanks(text) })}
          onSubmitEditing={this.doLogin}
        />
        <View style={styles().links}>
          <AccentLink
            accent="Login with Email OTP"
            onPress={() => goTo(navigation, 'LoginWithOtp')}
          />
          <AccentLink
            accent="Forgot Password?"
            onPress={() =>
              navigation.navigate('WebView', { url: getServerWebviewUrl() + FORGOT_PASSWORD_URL })
            }
          />
        </View>
        <SignInButton label="LogIn" onPress={this.doLogin} />
      </SignInPage>
    );
  }
}

/**
 * The two links sit at opposite edges and wrap onto separate lines when they do not fit side by
 * side; rowGap then keeps them apart.
 */
const styles = themed(() =>
  StyleSheet.create({
    title: { ...typographyStyles.semiBold[24], marginTop: hp(2), color: newColors.GREYSCALE_100 },
    subtitle: {
      ...typographyStyles.regular[14],
      marginTop: 8,
      marginBottom: hp(1),
      color: newColors.GREYSCALE_60,
    },
    links: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      columnGap: 16,
      rowGap: 20,
      marginTop: hp(2.5),
      marginBottom: hp(4),
    },
  }),
);

/**
 * connect binds the action creator to dispatch, so the class must call this.props.completeSignIn.
 * Calling the imported function of the same name would return an action without dispatching it.
 */
export default connect(mapSession, { completeSignIn })(LoginScreen);
