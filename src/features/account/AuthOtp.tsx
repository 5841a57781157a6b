import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { useHiddenCursor } from '@/platform/hiddenCursor';
import { WrappedTextInput } from '@/ui/widgets';
import { AccentLink, SignInButton } from './controls';

interface AuthOtpProps {
  /** How many codes have been sent so far. Each further one starts the entry anew. */
  trialsCounter: number;
  otpSubmitCallback: (otp: string) => void;
  submitButtonText: string;
  reSendOtp: () => void;
}

export const CODE_LENGTH = 6;
const BOXES = Array.from({ length: CODE_LENGTH }, (_, index) => index);

/** Seconds until the next code may be asked for, by the codes sent; afterwards there is none. */
const WAITS: readonly (number | undefined)[] = [30, 90, 180];

const toClock = (seconds: number): string =>
  `0${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;

/** Six boxes for a one-time code, and the way to another one. */
export function AuthOtp({
  trialsCounter,
  otpSubmitCallback,
  submitButtonText,
  reSendOtp,
}: AuthOtpProps) {
  const wait = WAITS[trialsCounter - 1];
  const [otp, setOtp] = useState('');
  const cursor = useHiddenCursor(otp);
  const [isInputInFocus, setInputInFocus] = useState(false);
  const [secondsLeft, setSecondsLeft] = useState(wait);

  // biome-ignore lint/correctness/useExhaustiveDependencies: every code sent starts its own wait
  useEffect(() => {
    setOtp('');
    setSecondsLeft(wait);
    if (!wait) return;
    // The clock goes on while the user reads the mail in another app; a count of ticks would not.
    const end = Date.now() + wait * 1000;
    const timer = setInterval(() => {
      const left = Math.max(0, Math.round((end - Date.now()) / 1000));
      setSecondsLeft(left);
      if (left === 0) clearInterval(timer);
    }, 1000);
    return () => clearInterval(timer);
  }, [trialsCounter]);

  const nextBox = Math.min(otp.length, CODE_LENGTH - 1);
  return (
    <View style={styles().entry}>
      <View style={styles().boxes}>
        {BOXES.map((index) => (
          <View
            key={index}
            style={[styles().box, isInputInFocus && index === nextBox && styles().nextBox]}
          >
            <Text style={styles().digit}>{otp[index]}</Text>
          </View>
        ))}
        <WrappedTextInput
          style={styles().input}
          value={otp}
          onChangeText={setOtp}
          maxLength={CODE_LENGTH}
          accessibilityLabel="One-time code"
          keyboardType="number-pad"
          textContentType="oneTimeCode"
          autoComplete="one-time-code"
          autoCorrect={false}
          caretHidden
          {...cursor}
          selectionColor="transparent"
          onFocus={() => setInputInFocus(true)}
          onBlur={() => setInputInFocus(false)}
        />
      </View>
      <View style={styles().resend}>
        {secondsLeft ? (
          <Text style={styles().wait}>
            {"Didn't get OTP? - resend email OTP in "}
            {toClock(secondsLeft)}
          </Text>
        ) : null}
        {secondsLeft === 0 ? <AccentLink accent="Resend email OTP" onPress={reSendOtp} /> : null}
      </View>
      <SignInButton keepsCase label={submitButtonText} onPress={() => otpSubmitCallback(otp)} />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    entry: { alignSelf: 'stretch', marginTop: hp(3) },
    boxes: { flexDirection: 'row', gap: wp(2.13) },
    box: {
      flex: 1,
      minHeight: 52,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: wp(2.13),
      borderColor: newColors.GREYSCALE_70,
    },
    nextBox: { borderWidth: 2, borderColor: newColors.ACCENT_BLUE },
    digit: { ...typographyStyles.semiBold[20], color: newColors.GREYSCALE_100 },
    input: {
      ...StyleSheet.absoluteFill,
      color: 'transparent',
      backgroundColor: 'transparent',
      // A wide code would scroll the field and, in a browser, the page with it.
      fontSize: 16,
    },
    resend: {
      minHeight: 56,
      alignItems: 'center',
      justifyContent: 'center',
      paddingVertical: 10,
    },
    wait: { ...typographyStyles.regular[14], textAlign: 'center', color: newColors.GREYSCALE_60 },
  }),
);
