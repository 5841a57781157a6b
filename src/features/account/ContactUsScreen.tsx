/*
 * Takes a question or opinion from the user and sends it with details of the app and the device.
 * For a signed-in user the form is first filled with what the server knows. Every edit passes
 * through one method, which stores the text and decides whether the button can be pressed;
 * pressing it applies the stricter rules before anything is sent. Loading and sending keep their
 * progress outside the component's state, so they ask for a redraw themselves. Errors found in the
 * form and the server's reply both appear in the toast.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { APP_VERSION_NAME, ToolbarStates } from '@/core/constants';
import { type CountryConfigProps, createCountryConfig } from '@/core/country';
import { Changes, Loader } from '@/core/load';
import { mapSession, type SessionProps } from '@/core/session';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { ServerRecord } from '@/core/types';
import { device, os } from '@/platform/device';
import { getContactUsForm, setContactUsForm } from '@/ui/host';
import type { DeviceDetails } from '@/ui/host/contactService';
import { SheetButton, TextField } from '@/ui/host/sheets/controls';
import {
  LoadingView,
  SVKeyboardAwareScrollView,
  SVPureComponent,
  SVRBSheet,
  Toast,
  type ToastHandle,
  Toolbar,
  type ToolbarNavigation,
  type WithToolbarState,
} from '@/ui/widgets';
import { CONTACT_RULES, type ContactForm, findMistake, withoutBlanks } from './formRules';

/**
 * The keys do double duty: they name the fields of the form and are looked up under the same names
 * in the server's record. Renaming one here would leave that field without its prefilled value.
 */
const EMPTY: ContactForm = { Name: '', Email: '', 'Contact Number': '', Message: '' };
/**
 * Taken from the empty form, so that a field added there is prefilled as well.
 */
const KEYS = Object.keys(EMPTY) as (keyof ContactForm)[];
const TOAST_MS = 3000;

interface Props extends SessionProps, CountryConfigProps {
  navigation: ToolbarNavigation;
}

interface State {
  /**
   * Holds the text as shown in the fields; trimming waits until it is sent.
   */
  form: ContactForm;
  /**
   * Whether name, email and message hold some text. The contact number may stay empty.
   */
  isComplete: boolean;
}

/** Questions and opinions for the maker's support. */
class ContactUsScreen extends SVPureComponent<Props, State> {
  override state: State & WithToolbarState = {
    form: EMPTY,
    isComplete: false,
  };
  /**
   * Never null: an unmounted handle fills the gap while no Toast is mounted, so callers need no
   * check.
   */
  private toast: ToastHandle = new SVRBSheet();
  /**
   * isRunning is read in render but is not part of the state, so without the forced redraw the
   * loading view would not follow it.
   */
  private readonly changes = new Changes(() => this.forceUpdate());
  /**
   * Filled in place as the answers of the device come in. No redraw is needed, since nothing on
   * the screen shows it.
   */
  private readonly details: DeviceDetails = {};

  /**
   * The answer is merged by an updater, so it meets the form as it is at that moment and not as it
   * was when the request left. Text typed in between wins over the server's.
   */
  private readonly prefill = new Loader<void, ServerRecord>({
    request: ({ service }) => service(getContactUsForm, [], (form) => form),
    onChange: () => this.forceUpdate(),
    onAnswer: (known) => this.setState(({ form }) => ({ form: fillIn(form, known) })),
  });

  /**
   * A guest gets no prefilled form, but the device details are gathered for everyone.
   */
  override componentDidMount() {
    if (!this.props.userState.isGuestUser) this.prefill.load();
    const { details } = this;
    // Stores one detail when its promise resolves. A rejection is swallowed on purpose: the detail
    // is then simply absent from the message, and no unhandled rejection is left behind. The type
    // parameter ties the name to the type of its value.
    const keep = <Name extends keyof DeviceDetails>(
      name: Name,
      value: Promise<DeviceDetails[Name]>,
    ) =>
      value.then(
        (known) => {
          details[name] = known;
        },
        () => undefined,
      );
    // None of these is waited for, so one slow answer holds up neither the others nor the form. A
    // message submitted before an answer has come goes out without that detail.
    void keep('deviceId', device.uniqueId());
    void keep('deviceName', device.name());
    void keep('apiLevel', device.apiLevel());
    void keep('ipAddress', device.ipAddress());
  }

  override componentWillUnmount() {
    this.prefill.drop();
  }

  /**
   * React calls this with null when the Toast unmounts. As a field of the instance it stays the
   * same function, so a redraw does not detach and attach the ref again.
   */
  private setToast = (toast: ToastHandle | null) => {
    this.toast = toast ?? new SVRBSheet();
  };

  /**
   * Email and number go through withoutBlanks before they are stored, so the field shows the
   * cleaned text at once. Name and message are kept as typed, since spaces belong in them.
   * Completeness only asks for non-empty text; whether it is valid is judged on submit.
   */
  private change = (key: keyof ContactForm, text: string) => {
    const isCode = key === 'Email' || key === 'Contact Number';
    const form = { ...this.state.form, [key]: isCode ? withoutBlanks(text) : text };
    this.setState({ form, isComplete: Boolean(form.Name && form.Email && form.Message) });
  };

  /**
   * A mistake ends the attempt with a toast and leaves the form as it is. Otherwise the texts are
   * trimmed and the contact number travels under the name phone. The version is prefixed with the
   * system: on anything but iOS, a version 1.2 becomes 'Android 1.2'.
   */
  private submit = () => {
    const { form } = this.state;
    const mistake = findMistake(form, CONTACT_RULES);
    if (mistake) {
      this.toast.show(mistake, TOAST_MS);
      return;
    }
    this.changes.send({
      ...setContactUsForm.request({
        Name: form.Name.trim(),
        Email: form.Email.trim(),
        phone: form['Contact Number'].trim(),
        Message: form.Message.trim(),
        Version: `${os === 'ios' ? 'IOS ' : 'Android '}${APP_VERSION_NAME}`,
        ...this.details,
        deviceModel: device.model(),
        deviceBrand: device.brand(),
        systemVersion: device.systemVersion(),
      }),
      explain: () => 'Please try again',
      onDone: ({ head }) => {
        // Works on the form as it is when the reply comes. Name and email stay, ready for another
        // message.
        this.setState(({ form: typed }) => ({
          form: { ...typed, 'Contact Number': '', Message: '' },
        }));
        this.toast.show(head.statusDescription ?? '', TOAST_MS);
      },
    });
  };

  override render() {
    const { navigation, countryConfig } = this.props;
    const { toolbarState, form, isComplete } = this.state;
    // Ties an input to its key in the form. Without a label of its own the key is shown, as for
    // 'Contact Number' and 'Message'.
    const field = (key: keyof ContactForm, label: string = key) => ({
      label,
      value: form[key],
      onChangeText: (text: string) => this.change(key, text),
    });
    return (
      <View style={styles().screen}>
        <Toolbar
          backButton
          title="Contact Us"
          navigation={navigation}
          toolbarState={toolbarState}
          disabledToolbarState={ToolbarStates.NOT_VISIBLE}
        />
        <SVKeyboardAwareScrollView
          keyboardShouldPersistTaps="handled"
          extraContentContainerStyle={styles().content}
          scrollEventThrottle={16}
          onScroll={this.handleToolbarStateOnScroll}
        >
          <Text style={styles().heading} accessibilityRole="header">
            {'WE’D LOVE TO \nHEAR FROM YOU'}
          </Text>
          {Boolean(countryConfig.CONTACT_US_EMAIL) && (
            <>
              <Text style={styles().text}>Email us on</Text>
              <Text style={styles().address} selectable>
                {String(countryConfig.CONTACT_US_EMAIL)}
              </Text>
            </>
          )}
          <Image source={require('@/assets/icons/contact-us.png')} style={styles().picture} />
          <Text style={styles().text}>OR</Text>
          <Text style={styles().title} accessibilityRole="header">
            Send us your questions/feedback
          </Text>
          <TextField isRequired {...field('Name', 'Full Name')} />
          <TextField
            isRequired
            keyboardType="email-address"
            autoCapitalize="none"
            autoCorrect={false}
            {...field('Email', 'Email ID')}
          />
          <TextField keyboardType="number-pad" maxLength={10} {...field('Contact Number')} />
          <TextField
            isRequired
            multiline
            placeholder="Explain your concern"
            placeholderTextColor={newColors.GREYSCALE_60}
            {...field('Message')}
          />
          <SheetButton
            label="Submit"
            isDisabled={!isComplete}
            onPress={this.submit}
            style={styles().submit}
          />
        </SVKeyboardAwareScrollView>
        <Text style={styles().version}>{`Version ${APP_VERSION_NAME}`}</Text>
        {(this.changes.isRunning || this.prefill.getState().running) && <LoadingView />}
        <Toast ref={this.setToast} position="bottom" />
      </View>
    );
  }
}

/** What the server knows, as text; what the user has typed meanwhile stays. */
const fillIn = (form: ContactForm, known: ServerRecord): ContactForm =>
  Object.fromEntries(
    KEYS.map((key) => [key, form[key] || String(known[key] ?? '')]),
  ) as ContactForm;

/**
 * The colours are read inside the callback, when themed runs it, and not when the module is
 * loaded.
 */
const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    content: { padding: wp(6) },
    heading: {
      ...typographyStyles.semiBold[20],
      color: newColors.GREYSCALE_100,
      textAlign: 'center',
    },
    text: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
      marginTop: hp(2),
    },
    address: {
      ...typographyStyles.semiBold[14],
      color: newColors.ACCENT_BLUE,
      textAlign: 'center',
    },
    picture: {
      width: wp(50),
      height: wp(36),
      marginTop: hp(2),
      alignSelf: 'center',
      resizeMode: 'contain',
    },
    title: {
      ...typographyStyles.semiBold[16],
      color: newColors.GREYSCALE_100,
      textAlign: 'center',
      marginTop: hp(2),
    },
    submit: { marginTop: hp(4) },
    version: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
      paddingVertical: hp(1),
    },
  }),
);

/**
 * The class needs props from both wrappers: connect supplies the session, with the userState that
 * decides on prefilling, and createCountryConfig the countryConfig that holds the support address.
 */
export default createCountryConfig(connect(mapSession)(ContactUsScreen));
