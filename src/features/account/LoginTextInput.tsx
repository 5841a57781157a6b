/*
 * Renders one text field of the sign-in forms in either of two looks around the same input
 * element: an icon over a line, or a box under a caption. The field's description chooses
 * keyboard, icon, hiding and autofill, while two local flags track whether the password is shown
 * and whether the field has focus. The text itself belongs to the parent, which passes value and
 * onChangeText.
 */
import { type Ref, type RefObject, useState } from 'react';
import {
  Image,
  StyleSheet,
  Text,
  type TextInputInstance,
  type TextInputProps,
  View,
} from 'react-native';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { WrappedTextInput } from '@/ui/widgets';

/** What the system may offer to fill in, by its names on iOS and elsewhere. */
const AUTO_COMPLETE = {
  username: 'username',
  password: 'current-password',
  newPassword: 'new-password',
} as const;

export interface LoginField<Key extends string = string> {
  key: Key;
  label: string;
  /**
   * Doubles as the index into AUTO_COMPLETE, so a new content type needs an entry there before a
   * field can use it.
   */
  textContentType?: keyof typeof AUTO_COMPLETE;
  showPasswordButton?: boolean;
}

interface LoginTextInputProps
  extends Pick<TextInputProps, 'onChangeText' | 'autoFocus' | 'maxLength' | 'onSubmitEditing'> {
  ref?: Ref<TextInputInstance>;
  item: LoginField;
  value: string;
  /** Where the keyboard's return key leads; without it the key sends the form. */
  next?: RefObject<TextInputInstance | null>;
  /** A box under a caption in place of an icon over a line. */
  isBoxed?: boolean;
}

/** A field of the sign-in forms. Its key decides keyboard, icon and whether it hides what is typed. */
export function LoginTextInput({ item, isBoxed, next, ...input }: LoginTextInputProps) {
  // Kept for each field on its own, so revealing one password leaves a second one hidden.
  const [showPassword, setShowPassword] = useState(false);
  const [isFocused, setFocused] = useState(false);
  const isEmail = item.key === 'email';
  // Both password keys start out hidden. Any other key gives visible text, and all but 'email' get
  // the default keyboard and the password icon.
  const isPassword = item.key === 'password' || item.key === 'passwordConfirm';

  // The caller's props, ref included, are spread first, so those set below win. With `next`, the
  // return key moves the focus and the caller's own onSubmitEditing is not used; 'submit' keeps
  // this field from blurring first, so the keyboard stays up between fields. Without it, the field
  // blurs and the caller's handler runs.
  const field = (
    <WrappedTextInput
      {...input}
      style={styles().input}
      placeholder={item.label}
      placeholderTextColor={newColors.GREYSCALE_80}
      accessibilityLabel={item.label}
      keyboardType={isEmail ? 'email-address' : 'default'}
      secureTextEntry={isPassword && !showPassword}
      textContentType={item.textContentType}
      autoComplete={item.textContentType && AUTO_COMPLETE[item.textContentType]}
      autoCapitalize="none"
      autoCorrect={false}
      spellCheck={false}
      returnKeyType={next ? 'next' : 'go'}
      submitBehavior={next ? 'submit' : 'blurAndSubmit'}
      onSubmitEditing={next ? () => next.current?.focus() : input.onSubmitEditing}
      onFocus={() => setFocused(true)}
      onBlur={() => setFocused(false)}
    />
  );

  // This look has no icon, no reveal button and no focus colour, and its caption is fixed whatever
  // the item's label is. It therefore suits the email field.
  if (isBoxed) {
    return (
      <View>
        <Text style={styles().caption}>Email :</Text>
        <View style={styles().box}>{field}</View>
      </View>
    );
  }
  // Focus changes just the line's colour, not its width, so nothing shifts when the user moves
  // between fields.
  return (
    <View style={[styles().line, isFocused && styles().focusedLine]}>
      <Image source={isEmail ? icons.email : icons.password} style={styles().icon} />
      {field}
      {item.showPasswordButton ? (
        <Tappable
          accessibilityRole="button"
          accessibilityLabel={showPassword ? 'Hide password' : 'Show password'}
          hitSlop={13}
          onPress={() => setShowPassword(!showPassword)}
        >
          <Image source={showPassword ? icons.eyeOpened : icons.eyeClosed} style={styles().icon} />
        </Tappable>
      ) : null}
    </View>
  );
}

/**
 * The input takes the space that icon and button leave. minWidth 0 lets it shrink below the width
 * of its content, so a long text does not push the reveal button out of the row.
 */
const styles = themed(() =>
  StyleSheet.create({
    line: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: wp(3.2),
      marginTop: wp(4.27),
      borderBottomWidth: 1,
      borderBottomColor: newColors.ACCENT_BLUE_10,
    },
    focusedLine: { borderBottomColor: newColors.ACCENT_BLUE },
    icon: { width: wp(5.34), height: wp(5.34), resizeMode: 'contain' },
    input: {
      ...typographyStyles.regular[14],
      flex: 1,
      minWidth: 0,
      minHeight: 48,
      color: newColors.GREYSCALE_100,
    },
    caption: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, marginBottom: 8 },
    box: {
      flexDirection: 'row',
      paddingHorizontal: wp(4.27),
      borderWidth: 1,
      borderRadius: 10,
      borderColor: newColors.ACCENT_BLUE_10,
    },
  }),
);
