import {
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { newColors, themed, typographyStyles } from '@/core/theme';
import { WrappedTextInput, type WrappedTextInputProps } from '@/ui/widgets';

interface InputFieldWithTagProps extends WrappedTextInputProps {
  label: string;
  inputBoxStyle?: StyleProp<ViewStyle>;
  inputLabel?: StyleProp<TextStyle>;
  /** Behind the label of what must be filled in. */
  mark?: string;
}

/** A required figure under its label. */
export const InputFieldWithTag = ({
  label,
  inputBoxStyle,
  inputLabel,
  mark = ' *',
  ...input
}: InputFieldWithTagProps) => (
  <View style={[styles().box, inputBoxStyle]}>
    <Text style={[styles().label, inputLabel]}>
      {label}
      <Text style={styles().mark}>{mark}</Text>
    </Text>
    <WrappedTextInput
      accessibilityLabel={label}
      keyboardType="numeric"
      maxLength={20}
      numberOfLines={1}
      placeholderTextColor={newColors.GREYSCALE_80}
      {...input}
      style={[styles().input, input.style]}
    />
  </View>
);

const styles = themed(() =>
  StyleSheet.create({
    box: { borderBottomWidth: 1, borderBottomColor: newColors.GREYSCALE_80 },
    label: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    mark: { color: newColors.ACCENT_RED },
    input: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, paddingVertical: 8 },
  }),
);
