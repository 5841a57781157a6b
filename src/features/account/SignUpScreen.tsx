/*
 * Registers a user in two stages on one screen: a form with address and passwords, then the mailed
 * code. Sending the form and asking for another code pass the same checks and end in
 * handleCodeSent, which moves to the code stage and counts the codes. Verifying the code yields a
 * token that goes to completeSignIn. One refreshing flag guards these requests and the provider
 * buttons; it is a plain field, so setRefreshing has to force the render.
 */
import { createRef, PureComponent } from 'react';
import { Keyboard, StyleSheet, Text, type TextInputInstance } from 'react-native';
import { connect } from 'react-redux';
import { completeSignIn } from '@/core/completeSignIn';
import {
  doEmailSignUp,
  doResendVerificationOtp,
  doSignUpOtpVerification,
} from '@/core/services/user';
import { mapSession, type SessionProps } from '@/core/session';
import { hp, newColors, themed, typographyStyles } from '@/core/theme';
import { AuthOtp, CODE_LENGTH } from './AuthOtp';
import { SignInButton, TermsLine } from './controls';
import { findMistake, SIGN_UP_RULES, withoutBlanks } from './formRules';
import { type LoginField, LoginTextInput } from './LoginTextInput';
import type { SignInScreenProps } from './navigation';
import type { SignInFrameHandle } from './SignInFrame';
import { SignInPage } from './SignInPage';
import { RETRY, readSignUpFailure } from './serverMessages';

type FieldKey = 'email' | 'password' | 'passwordConfirm';

/**
 * The order sets both the order on screen and the step from one input to the next, as each entry
 * is paired by index with a ref in fields.
 */
const FIELDS: LoginField<FieldKey>[] = [
  { key: 'email', label: 'Email ID', textContentType: 'username' },
  { key: 'password', label: 'New Password', textContentType: 'newPassword' },
  {
    key: 'passwordConfirm',
    label: 'Confirm Password',
    textContentType: 'newPassword',
    showPasswordButton: true,
  },
];

/**
 * The limit on characters in each input of the form.
 */
const LONGEST_TEXT = 100;
/** The first code and three more. */
const MOST_CODES = 4;

interface Props extends SignInScreenProps<'SignUp'>, SessionProps {
  completeSignIn: (userToken: string, loadDetails: boolean) => void;
}

interface State extends Record<FieldKey, string> {
  /**
   * Goes from 'email' to 'otp' with the first code sent, and nothing here sets it back.
   */
  currFormStage: 'email' | 'otp';
  /**
   * Counts codes the server reported as sent, so failed requests do not use up the limit.
   */
  resendOtpTrialCounter: number;
}

/** Takes address and password, then, on the same screen, the code that the server has mailed. */
class SignUpScreen extends PureComponent<Props, State> {
  override state: State = {
    email: '',
    password: '',
    passwordConfirm: '',
    currFormStage: 'email',
    resendOtpTrialCounter: 0,
  };
  private readonly page = createRef<SignInFrameHandle>();
  /**
   * One ref for each entry of FIELDS. An input gets the ref after its own as next; for the last
   * one that is undefined.
   */
  private readonly fields = FIELDS.map(() => createRef<TextInputInstance>());

  private showToast = (message: string) => this.page.current?.showToast(message);

  /** Not in the state, which comes too late for two touches at once. */
  private refreshing = false;

  /**
   * The field changes at once, so a second touch in the same moment already sees it. A field alone
   * causes no render, hence forceUpdate to bring the cover and the disabled buttons up to date.
   */
  private setRefreshing = (refreshing: boolean) => {
    this.refreshing = refreshing;
    this.forceUpdate();
  };

  /** Whether a code may be asked for: within the limit, with a form in order, one at a time. */
  private mayAskForCode(): boolean {
    Keyboard.dismiss();
    // The limit is checked before the form. With three codes sent, 3 is below 4 and a fourth may
    // be asked for; after that 4 >= 4 gives the message and no request goes out.
    const mistake =
      this.state.resendOtpTrialCounter >= MOST_CODES
        ? 'Resend OTP limit reached. Too many attempts.'
        : findMistake(this.state, SIGN_UP_RULES);
    if (mistake) this.showToast(mistake);
    // isServerFree is asked only when there is no mistake, so its own toast cannot replace the one
    // just shown.
    return !mistake && this.isServerFree();
  }

  private isServerFree(): boolean {
    // Silent on purpose of the caller's flow: the request already running will bring its own
    // message.
    if (this.refreshing) return false;
    if (this.props.baseURL) return true;
    // There is no answer before the server's address has come with the remote settings.
    this.showToast(RETRY);
    return false;
  }

  /**
   * The form's button and the inputs' submit both lead here. The service gets the password twice;
   * the text of passwordConfirm is used in the form check and is not passed on.
   */
  doSignUp = () => {
    if (!this.mayAskForCode()) return;
    const { baseURL, appToken } = this.props;
    const { email, password } = this.state;
    this.setRefreshing(true);
    doEmailSignUp(baseURL, appToken, email, password, password, this.handleCodeSent);
  };

  /**
   * The form is no longer on screen at this stage, but its values are still in the state, so the
   * same check applies and the code goes to the address first entered.
   */
  resendVerificationOtp = () => {
    if (!this.mayAskForCode()) return;
    const { baseURL, appToken } = this.props;
    this.setRefreshing(true);
    doResendVerificationOtp(baseURL, appToken, this.state.email, this.handleCodeSent);
  };

  /**
   * Answers both the first request and each resend. The lock is released before the outcome is
   * read, so a failed attempt can be repeated.
   */
  private handleCodeSent = (sent: boolean, message?: string) => {
    this.setRefreshing(false);
    if (!sent) {
      this.showToast(readSignUpFailure(message));
      return;
    }
    // The updater form adds to the newest count. The first success takes it from 0 to 1 and shows
    // the code input; later ones leave the stage as it is and raise the count alone.
    this.setState(({ resendOtpTrialCounter }) => ({
      currFormStage: 'otp',
      resendOtpTrialCounter: resendOtpTrialCounter + 1,
    }));
    this.showToast(message || RETRY);
  };

  doOtpVerification = (otp: string) => {
    Keyboard.dismiss();
    // Trimmed before it is measured, so blanks around a short code do not make it long enough.
    const code = otp.trim();
    if (code.length < CODE_LENGTH) {
      this.showToast('Invalid OTP. OTP must be 6 digits.');
      return;
    }
    // Comes after the length check, so a code that is too short is reported even while a request
    // is running.
    if (!this.isServerFree()) return;
    const { baseURL, appToken } = this.props;
    this.setRefreshing(true);
    // There are three outcomes: a body with a key signs the user in, a body without one carries
    // the reason in otp_response, and with no body the reason is in failure.
    doSignUpOtpVerification(baseURL, appToken, this.state.email, code, (body, failure) => {
      this.setRefreshing(false);
      const userToken = body ? body.key : undefined;
      if (userToken) this.props.completeSignIn(userToken, true);
      else this.showToast(readSignUpFailure(body ? body.otp_response : failure));
    });
  };

  /**
   * Text passes through withoutBlanks on its way into the state, so the checks and the requests
   * work on the same text that the inputs show.
   */
  private renderForm() {
    return (
      <>
        {FIELDS.map((item, index) => (
          <LoginTextInput
            key={item.key}
            ref={this.fields[index]}
            next={this.fields[index + 1]}
            item={item}
            value={this.state[item.key]}
            onChangeText={(text) =>
              this.setState({ [item.key]: withoutBlanks(text) } as Pick<State, FieldKey>)
            }
            onSubmitEditing={this.doSignUp}
            maxLength={LONGEST_TEXT}
            autoFocus={item.key === 'email'}
          />
        ))}
        <SignInButton label="Sign Up" onPress={this.doSignUp} style={styles().signUp} />
      </>
    );
  }

  /**
   * The flag handed to SignInPage is the field and not state, so what the page shows is as fresh
   * as the last forced render.
   */
  override render() {
    const { currFormStage, resendOtpTrialCounter } = this.state;
    return (
      <SignInPage
        ref={this.page}
        navigation={this.props.navigation}
        refreshing={this.refreshing}
        setRefreshing={this.setRefreshing}
        offersGuest
        isSignUp
      >
        <Text accessibilityRole="header" style={styles().title}>
          Create Account
        </Text>
        <Text style={styles().subtitle}>It only takes a minute to create your account</Text>
        {currFormStage === 'email' ? (
          this.renderForm()
        ) : (
          <AuthOtp
            trialsCounter={resendOtpTrialCounter}
            submitButtonText="Verify email OTP"
            otpSubmitCallback={this.doOtpVerification}
            reSendOtp={this.resendVerificationOtp}
          />
        )}
        <TermsLine
          onTermsPress={() => this.page.current?.openTerms()}
          onPrivacyPress={() => this.page.current?.openPrivacyPolicy()}
        />
      </SignInPage>
    );
  }
}

/**
 * The button's top margin sets it apart from the last input, as the form's fragment adds no
 * spacing of its own.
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
    signUp: { marginTop: hp(4) },
  }),
);

/**
 * completeSignIn reaches the class already bound to dispatch, which is why its prop type returns
 * nothing.
 */
export default connect(mapSession, { completeSignIn })(SignUpScreen);
