import { type Ref, useMemo } from 'react';
import {
  Image,
  type ImageProps,
  type KeyboardTypeOptions,
  Platform,
  RefreshControl,
  type RefreshControlProps,
  StyleSheet,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
} from 'react-native';
import { newColors } from '@/core/theme';
import { DatePicker } from '@/platform/datePicker';
import { useIsDark } from './useIsDark';

export interface WrappedTextInputProps extends TextInputProps {
  ref?: Ref<TextInputInstance>;
}

const usesDecimalComma = (): boolean => new Intl.NumberFormat().format(0.5).includes(',');

/** Arabic, Persian, and the scripts of India from Hindi to Malayalam. Nine more digits follow each. */
const ZEROS = [0x660, 0x6f0, 0x966, 0x9e6, 0xa66, 0xae6, 0xb66, 0xbe6, 0xc66, 0xce6, 0xd66];

/** One sign for each, so that the cursor stays where it is. */
const toPlainDigits = (text: string): string =>
  text.replace(/[^ -~]/g, (sign) => {
    const digits = ZEROS.map((zero) => sign.charCodeAt(0) - zero);
    return String(digits.find((digit) => digit >= 0 && digit < 10) ?? sign);
  });

/**
 * A point for the decimal comma, and for the Arabic one, \u066b. Arabic thousands, \u066c, get the comma
 * of others, except where that would be taken for a point.
 */
function toPlainFigure(text: string): string {
  const figure = toPlainDigits(text).replace('\u066b', '.');
  if (!/[,\u066c]/.test(figure)) return figure;
  return usesDecimalComma() ? figure.replace(',', '.') : figure.replaceAll('\u066c', ',');
}

const READERS: { [Keys in KeyboardTypeOptions]?: (text: string) => string } = {
  numeric: toPlainFigure,
  'number-pad': toPlainDigits,
};

/**
 * A text field whose cursor and selection can be seen in either theme. Numbers come out of it with the
 * digits 0 to 9 and a point: many phones have other digits on their keys, or a comma and no point.
 */
export function WrappedTextInput(props: WrappedTextInputProps) {
  const { keyboardType = 'default', onChangeText } = props;
  const dark = Platform.OS === 'android' ? newColors.WHITE_50 : newColors.WHITE;
  const read = READERS[keyboardType];
  return (
    <TextInput
      selectionColor={useIsDark() ? dark : newColors.ACCENT_BLUE}
      {...props}
      onChangeText={read ? (text) => onChangeText?.(read(text)) : onChangeText}
      style={[styles.field, props.style]}
    />
  );
}

/** Pull to refresh. */
export function WrappedRefreshControl(props: RefreshControlProps) {
  const tint = useIsDark() ? newColors.GREYSCALE_100 : newColors.GREYSCALE_80;
  return <RefreshControl tintColor={tint} colors={[tint]} {...props} />;
}

export interface WrappedDateTimePickerModalProps {
  isVisible: boolean;
  /** The date that it opens on; today without one. */
  date?: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  mode?: 'date' | 'time';
  isDarkModeEnabled?: boolean;
  onConfirm: (date: Date) => void;
  onCancel: () => void;
}

export function WrappedDateTimePickerModal(props: WrappedDateTimePickerModalProps) {
  const { isVisible, date, isDarkModeEnabled, ...rest } = props;
  const isDark = useIsDark();
  // One moment for as long as the picker is open.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each opening starts at its own now
  const now = useMemo(() => new Date(), [isVisible]);
  return (
    <DatePicker
      {...rest}
      visible={isVisible}
      value={date ?? now}
      isDarkMode={isDarkModeEnabled ?? isDark}
    />
  );
}

export interface DarkThemeTintIconProps extends ImageProps {
  iconTintColor?: string;
}

/** A picture of the light theme that is tinted in the dark one. */
export function DarkThemeTintIcon({ iconTintColor, style, ...props }: DarkThemeTintIconProps) {
  const isDark = useIsDark();
  const tinted = isDark ? [style, { tintColor: iconTintColor }] : style;
  return <Image {...props} style={StyleSheet.flatten(tinted)} />;
}

// A browser rings the field that has the cursor; the cursor is enough. Its own kind of ring ignores
// the width, so the style is named, too.
const styles = StyleSheet.create({ field: { outlineStyle: 'solid', outlineWidth: 0 } });
