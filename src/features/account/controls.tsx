import {
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { fontsize, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';

interface SignInButtonProps {
  label: string;
  onPress: () => void;
  isOutlined?: boolean;
  /** Draws the label as it is written, not in capitals. */
  keepsCase?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function SignInButton({ label, onPress, isOutlined, keepsCase, style }: SignInButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [
        styles().button,
        isOutlined && styles().outlined,
        pressed && styles().pressed,
        style,
      ]}
    >
      <Text
        style={[
          styles().label,
          isOutlined && styles().outlinedLabel,
          !keepsCase && styles().capitals,
        ]}
      >
        {label}
      </Text>
    </Pressable>
  );
}

interface AccentLinkProps {
  /** Comes before the accented words. */
  text?: string;
  accent: string;
  onPress: () => void;
  style?: StyleProp<TextStyle>;
}

/** A line of text to tap, whose last words stand out. */
export function AccentLink({ text = '', accent, onPress, style }: AccentLinkProps) {
  return (
    <Tappable
      accessibilityRole="button"
      accessibilityLabel={text + accent}
      hitSlop={13}
      onPress={onPress}
    >
      <Text style={[styles().text, style]}>
        {text}
        <Text style={styles().accent}>{accent}</Text>
      </Text>
    </Tappable>
  );
}

interface TermsLineProps {
  onTermsPress: () => void;
  onPrivacyPress: () => void;
}

/** What signing up agrees to. */
export function TermsLine({ onTermsPress, onPrivacyPress }: TermsLineProps) {
  return (
    <Text style={styles().terms}>
      By signing up, you’re agree to our
      <Text accessibilityRole="link" style={styles().termsLink} onPress={onTermsPress}>
        {' Terms & Conditions'}
      </Text>
      {'\nand'}
      <Text accessibilityRole="link" style={styles().termsLink} onPress={onPrivacyPress}>
        {' Privacy policy'}
      </Text>
    </Text>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    button: {
      minHeight: 48,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: wp(1.6),
      borderWidth: 1,
      borderRadius: wp(1.07),
      borderColor: newColors.ACCENT_BLUE,
      backgroundColor: newColors.ACCENT_BLUE,
    },
    outlined: { backgroundColor: 'transparent' },
    pressed: { opacity: 0.6 },
    label: { ...typographyStyles.semiBold[14], color: newColors.WHITE, textAlign: 'center' },
    outlinedLabel: { color: newColors.ACCENT_BLUE },
    capitals: { textTransform: 'uppercase' },
    text: {
      ...typographyStyles.regular[14],
      textAlign: 'center',
      color: newColors.GREYSCALE_100,
    },
    accent: { ...typographyStyles.semiBold[14], color: newColors.ACCENT_BLUE },
    termsLink: { ...typographyStyles.semiBold[12], color: newColors.ACCENT_BLUE },
    terms: {
      ...typographyStyles.regular[12],
      marginTop: wp(5.34),
      lineHeight: fontsize[12] * 1.8,
      textAlign: 'center',
      color: newColors.GREYSCALE_60,
    },
  }),
);
