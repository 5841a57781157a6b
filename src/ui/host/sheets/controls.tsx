/*
 * Draws the parts that forms are built from: a labelled frame with a line under it, a text input
 * inside such a frame, and a button. The frame keeps no state and shows the focus and fault it is
 * told of, whereas the text field tracks its own focus and passes it down. Looks are combined as
 * arrays of styles in which a later entry overrides an earlier one, so the order in those arrays
 * decides what wins.
 */
import { type ReactNode, useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  Text,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { WrappedTextInput } from '@/ui/widgets';

export interface FieldFrameProps {
  label: string;
  isRequired?: boolean;
  /**
   * Set by whoever uses the frame; a picker passes its open state here.
   */
  isFocused?: boolean;
  /** What it holds cannot be taken. */
  hasFault?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A labelled line of a form; the line under the field that is being edited stands out. */
export function FieldFrame(props: FieldFrameProps) {
  const { label, isRequired, isFocused, hasFault, style, children } = props;
  // The fault style comes last, so a field with both focus and fault keeps the thicker line of the
  // focus but takes the red of the fault.
  return (
    <View style={[styles().field, style]}>
      <Text style={styles().label}>
        {label}
        {isRequired ? <Text style={styles().required}> *</Text> : null}
      </Text>
      <View
        style={[styles().line, isFocused && styles().focusedLine, hasFault && styles().faultLine]}
      >
        {children}
      </View>
    </View>
  );
}

/**
 * `style` is redefined because it goes to the frame around the input, not to the input itself.
 */
interface TextFieldProps extends Omit<TextInputProps, 'style'> {
  label: string;
  isRequired?: boolean;
  value: string;
  /** Shows how many characters are left of `maxLength`. */
  hasCounter?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * The focus handlers are taken out of the remaining props so that the field can note the change
 * first and then call the caller's own. They stand after the spread, as do the label and the
 * style, so nothing in `input` replaces them. The counter needs `maxLength`: with 60 allowed and
 * 12 typed it shows 48, and without a limit it is not drawn.
 */
export function TextField({
  label,
  isRequired,
  hasCounter,
  style,
  onFocus,
  onBlur,
  ...input
}: TextFieldProps) {
  const [isFocused, setFocused] = useState(false);
  return (
    <FieldFrame label={label} isRequired={isRequired} isFocused={isFocused} style={style}>
      <WrappedTextInput
        {...input}
        accessibilityLabel={label}
        style={styles().input}
        onFocus={(event) => {
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          onBlur?.(event);
        }}
      />
      {hasCounter && input.maxLength ? (
        <Text style={styles().counter}>{input.maxLength - input.value.length}</Text>
      ) : null}
    </FieldFrame>
  );
}

interface SheetButtonProps {
  label: string;
  onPress: () => void;
  isDisabled?: boolean;
  /**
   * Leaves the inside transparent and colours the text instead.
   */
  isOutlined?: boolean;
  /** Points around the button that take taps as well. */
  hitSlop?: number;
  style?: StyleProp<ViewStyle>;
}

/**
 * `isDisabled` both stops the taps and changes the look. Its styles follow the outlined ones, so a
 * button that is both gets the grey fill. The caller's `style` comes last and can override the
 * rest.
 */
export function SheetButton({
  label,
  onPress,
  isDisabled,
  isOutlined,
  hitSlop,
  style,
}: SheetButtonProps) {
  return (
    <Tappable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={isDisabled}
      hitSlop={hitSlop}
      onPress={onPress}
      style={({ pressed }) => [
        styles().button,
        isOutlined && styles().outlinedButton,
        isDisabled && styles().disabledButton,
        pressed && styles().pressed,
        style,
      ]}
    >
      <Text
        style={[
          styles().buttonText,
          isOutlined && styles().outlinedButtonText,
          isDisabled && styles().disabledButtonText,
        ]}
      >
        {label}
      </Text>
    </Tappable>
  );
}

/**
 * `minWidth: 0` lets the input shrink, so that a long text leaves room for the counter. The border
 * of the button stays 1 wide in its variants and changes only in colour, so switching between them
 * does not alter its size.
 */
const styles = themed(() =>
  StyleSheet.create({
    field: { marginTop: hp(2.4) },
    label: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    required: { color: newColors.ACCENT_RED },
    line: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 44,
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_100_2,
    },
    faultLine: { borderBottomColor: newColors.ACCENT_RED },
    focusedLine: { borderBottomWidth: 2, borderBottomColor: colors.primary_color },
    input: {
      ...typographyStyles.medium[15],
      flex: 1,
      minWidth: 0,
      paddingVertical: 8,
      color: newColors.GREYSCALE_100,
    },
    counter: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginLeft: wp(2) },
    button: {
      minHeight: 44,
      justifyContent: 'center',
      alignItems: 'center',
      paddingHorizontal: wp(4.27),
      paddingVertical: 10,
      borderRadius: wp(1.07),
      borderWidth: 1,
      borderColor: newColors.ACCENT_BLUE,
      backgroundColor: newColors.ACCENT_BLUE,
    },
    outlinedButton: { backgroundColor: 'transparent' },
    disabledButton: { backgroundColor: newColors.GREYSCALE_100_2, borderColor: 'transparent' },
    pressed: { opacity: 0.7 },
    buttonText: {
      ...typographyStyles.semiBold[14],
      color: newColors.WHITE,
      textAlign: 'center',
      textTransform: 'uppercase',
    },
    outlinedButtonText: { color: newColors.ACCENT_BLUE },
    disabledButtonText: { color: newColors.GREYSCALE_60 },
  }),
);
