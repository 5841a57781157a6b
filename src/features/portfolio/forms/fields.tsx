import {
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { InputFieldWithTag } from '@/ui/display';
import type { WrappedTextInputProps } from '@/ui/widgets';

interface InputFieldProps extends WrappedTextInputProps {
  tagName: string;
  mark?: string;
  inputContainer?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A figure of a purchase or a sale. Fields in one row share it equally. */
export const InputField = (props: InputFieldProps) => {
  const { tagName, inputContainer, labelStyle, textStyle, ...input } = props;
  return (
    <InputFieldWithTag
      mark="*"
      maxLength={undefined}
      label={tagName}
      inputBoxStyle={[styles().field, inputContainer]}
      inputLabel={labelStyle}
      style={textStyle}
      {...input}
    />
  );
};

interface SubmitButtonProps extends Omit<PressableProps, 'style'> {
  /** Shown in capitals. */
  buttonName: string;
  btnBackground?: StyleProp<ViewStyle>;
  btnTxt?: StyleProp<TextStyle>;
  /** While pressed. */
  underlayColor?: string;
}

export const SubmitButton = (props: SubmitButtonProps) => {
  const { buttonName, btnBackground, btnTxt, underlayColor, ...pressable } = props;
  const pressedColor = { backgroundColor: underlayColor ?? newColors.ACCENT_NAVY_BLUE };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={buttonName}
      {...pressable}
      style={({ pressed }) => [styles().button, btnBackground, pressed && pressedColor]}
    >
      <Text style={[styles().buttonText, btnTxt]}>{buttonName}</Text>
    </Pressable>
  );
};

const styles = themed(() =>
  StyleSheet.create({
    field: { flex: 1 },
    button: {
      minHeight: 44,
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: wp(5.3),
      paddingHorizontal: wp(4.27),
      paddingVertical: 10,
      borderRadius: wp(1.07),
      backgroundColor: newColors.ACCENT_BLUE,
    },
    buttonText: {
      ...typographyStyles.bold[14],
      color: newColors.WHITE,
      textAlign: 'center',
      textTransform: 'uppercase',
    },
  }),
);
