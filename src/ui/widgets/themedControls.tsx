import { type Ref, useMemo } from 'react';
import {
  Image,
  type ImageProps,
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

/**
 * A text field whose cursor and selection can be seen in either theme. Figures come out of it with a
 * point: in many countries a phone's keys for numbers have a comma in its place, and no point at all.
 */
export function WrappedTextInput(props: WrappedTextInputProps) {
  const { keyboardType, onChangeText } = props;
  const dark = Platform.OS === 'android' ? newColors.WHITE_50 : newColors.WHITE;
  const changeFigure = (text: string) =>
    onChangeText?.(text.includes(',') && usesDecimalComma() ? text.replace(',', '.') : text);
  return (
    <TextInput
      selectionColor={useIsDark() ? dark : newColors.ACCENT_BLUE}
      {...props}
      onChangeText={keyboardType === 'numeric' ? changeFigure : onChangeText}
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
