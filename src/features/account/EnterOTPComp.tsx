/*
 * Mails a one-time code when the screen opens, checks the code the user enters, and hands the key
 * from the server's answer on to complete the sign-in. Mailing and checking are guarded
 * separately: one further mail may be under way at a time, and a code already being checked is not
 * sent again. The count of codes sent is passed down to the entry, where a new count empties the
 * boxes and starts the next wait.
 */
import { createRef, PureComponent } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { completeSignIn } from '@/core/completeSignIn';
import { OnceOnly } from '@/core/load';
import { sendOTPLogin, validateOTPLogin } from '@/core/services/user';
import { mapSession, type SessionProps } from '@/core/session';
import { fontsize, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { SVKeyboardAwareScrollView, Toast, type ToastHandle } from '@/ui/widgets';
import { AuthOtp } from './AuthOtp';
import { AccentLink } from './controls';
import { goTo, type SignInScreenProps } from './navigation';
import { RETRY } from './serverMessages';

const TOAST_MS = 3000;

interface Props extends SignInScreenProps<'EnterOtpScreen'>, SessionProps {
  /**
   * Has the name of the imported action, but is the version that connect has bound to the store's
   * dispatch.
   */
  completeSignIn: (userToken: string, loadDetails: boolean) => void;
}

/** Has a one-time code sent to the address that the route names, and signs in with it. */
class EnterOTPComp extends PureComponent<Props, { resendPressedCount: number }> {
  /**
   * Starts at 1 for the code that is mailed on mount. The entry looks its wait up by this count
   * less one: 1 gives 30 seconds, 2 gives 90.
   */
  override state = { resendPressedCount: 1 };
  private readonly toast = createRef<ToastHandle>();
  /** The server takes a code once: of two checks of it the second would be refused. */
  private checking?: { otp: string };
  /** Each one uses up one of the few codes. */
  private readonly mailing = new OnceOnly();

  /**
   * Only a failure is reported, since the text on the screen already says that a code was sent.
   */
  override componentDidMount() {
    this.sendCode((sent, message) => {
      if (!sent) this.showToast(message || RETRY);
    });
  }

  /**
   * Does nothing for a missing or empty message, so callers can pass on whatever they were given.
   */
  private showToast = (message?: string) => {
    if (message) this.toast.current?.show(message, TOAST_MS);
  };

  /**
   * Without an address the callback runs at once, before this method returns; otherwise it runs
   * when the answer comes. Callers must cope with both.
   */
  private sendCode(callback: (sent: boolean, message?: string) => void) {
    const { baseURL, appToken, route } = this.props;
    // There is no answer before the server's address has come with the remote settings.
    if (baseURL) sendOTPLogin(baseURL, appToken, route.params.email, callback);
    else callback(false, RETRY);
  }

  validateOtp = (otp: string) => {
    const { baseURL, appToken, route } = this.props;
    if (!baseURL) {
      this.showToast(RETRY);
      return;
    }
    // Stops only a repeat of the code now being checked. A different code goes out at once and
    // takes the place of the one before.
    if (this.checking?.otp === otp) return;
    // A new object for each check, compared by identity in the answer. If the user enters A, then
    // B, then A again, the first answer for A does not pass for that of the last check, although
    // the codes are equal.
    const check = { otp };
    this.checking = check;
    validateOTPLogin(baseURL, appToken, route.params.email, otp, (body, message) => {
      // What is said of a code that was corrected meanwhile would stand over the right one.
      if (this.checking === check) {
        // Cleared whatever the answer was, so the same code can be tried again after a failure.
        this.checking = undefined;
        this.showToast(message);
      }
      // Stands outside the condition above: a key signs the user in even if another check has
      // begun since.
      const userToken = body ? body.key : undefined;
      if (userToken) this.props.completeSignIn(userToken, true);
    });
  };

  reSendOtp = () => {
    // A second press while a mail is on its way is ignored.
    if (!this.mailing.take()) return;
    this.sendCode((sent, message) => {
      // Comes before the test for success, or a failed mail would block the link for as long as
      // the screen is open.
      this.mailing.release();
      // The server's own words come first; without them only a failure is reported, with the
      // general request to retry.
      this.showToast(message || (sent ? '' : RETRY));
      if (!sent) return;
      // The new code need not wait for what becomes of the one before.
      this.checking = undefined;
      // Reached only when a code was sent. After a failure the count stays, and with it the link,
      // so the user can press again without a new wait.
      this.setState(({ resendPressedCount }) => ({ resendPressedCount: resendPressedCount + 1 }));
    });
  };

  override render() {
    const { navigation, route } = this.props;
    return (
      <View style={styles().screen}>
        <SVKeyboardAwareScrollView extraContentContainerStyle={styles().content}>
          <Text accessibilityRole="header" style={styles().title}>
            Enter EMAIL OTP
          </Text>
          <Text style={styles().message}>
            {'We just sent a 6 digit email OTP to '}
            <Text style={styles().email}>{route.params.email}</Text>
            {'. Enter that code here to proceed'}
          </Text>
          <AuthOtp
            trialsCounter={this.state.resendPressedCount}
            submitButtonText="Verify email OTP"
            otpSubmitCallback={this.validateOtp}
            reSendOtp={this.reSendOtp}
          />
          <View style={styles().back}>
            <Image source={icons.back} style={styles().arrow} />
            <AccentLink accent="Go Back" onPress={() => goTo(navigation, 'LoginWithOtp')} />
          </View>
        </SVKeyboardAwareScrollView>
        <Toast ref={this.toast} position="top" />
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    content: { alignItems: 'center', justifyContent: 'center', padding: wp(6.4) },
    title: { ...typographyStyles.semiBold[20], color: newColors.GREYSCALE_100 },
    message: {
      ...typographyStyles.regular[14],
      alignSelf: 'stretch',
      marginTop: hp(1.5),
      lineHeight: fontsize[14] * 1.5,
      textAlign: 'center',
      color: newColors.GREYSCALE_60,
    },
    email: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
    back: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: hp(4) },
    arrow: {
      width: wp(5.34),
      height: wp(5.34),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
  }),
);

export default connect(mapSession, { completeSignIn })(EnterOTPComp);
