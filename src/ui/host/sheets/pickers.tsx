/*
 * Draws a form line that opens a picker when pressed, and a floating list with rows to choose
 * from. Nothing here keeps state: the caller says whether a picker is open, measures the field to
 * place the list under it, and closes the list when a row is pressed. The caller must also make
 * the parent at least `roomForList` high while the list is open.
 */
import type { ReactNode } from 'react';
import {
  Image,
  type ImageSourcePropType,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  View,
  type ViewProps,
} from 'react-native';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { FieldFrame, type FieldFrameProps } from './controls';

/**
 * `isFocused` is left out because it follows from `isOpen`.
 */
interface PickerFieldProps extends Omit<FieldFrameProps, 'children' | 'isFocused'> {
  value?: string;
  isOpen: boolean;
  picture?: ImageSourcePropType;
  /**
   * Turns the picture upside down while open, which suits an arrow but not a calendar.
   */
  turnsWhenOpen?: boolean;
  isDisabled?: boolean;
  onPress?: () => void;
  /**
   * Lets the caller measure the field, to learn where the list should start.
   */
  onLayout?: ViewProps['onLayout'];
}

/** A line of a form whose value is picked from a list or a calendar. */
export function PickerField(props: PickerFieldProps) {
  const { label, value, isOpen, picture, turnsWhenOpen, isDisabled, onPress, onLayout } = props;
  // A fault is shown only while the picker is closed; an open one has just the focus line.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-valuetext={value}
      aria-expanded={isOpen}
      disabled={isDisabled}
      style={props.style}
      onPress={onPress}
      onLayout={onLayout}
    >
      <FieldFrame isRequired label={label} isFocused={isOpen} hasFault={props.hasFault && !isOpen}>
        <Text style={styles().value} numberOfLines={1}>
          {value}
        </Text>
        {picture && (
          <Image
            source={picture}
            style={[styles().picture, turnsWhenOpen && isOpen && styles().turned]}
          />
        )}
      </FieldFrame>
    </Pressable>
  );
}

/** The list of a picker field. It floats over the fields below, `top` points into its parent. */
export function DropList({ top, children }: { top: number; children: ReactNode }) {
  // With "always", a tap on a row counts at once even if the keyboard is up, instead of being
  // spent on closing it. `nestedScrollEnabled` lets the list scroll inside another scrolling view
  // on Android.
  return (
    <View style={[styles().list, { top }]}>
      <ScrollView keyboardShouldPersistTaps="always" nestedScrollEnabled>
        {children}
      </ScrollView>
    </View>
  );
}

interface DropListRowProps {
  label: string;
  /** It leads on instead of being a choice. */
  isAction?: boolean;
  onPress: () => void;
}

/**
 * Pressing a row does not close the list; `onPress` has to see to that.
 */
export function DropListRow({ label, isAction, onPress }: DropListRowProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles().row, pressed && styles().pressed]}
    >
      <Text style={isAction ? styles().action : styles().text} numberOfLines={1}>
        {label}
      </Text>
    </Pressable>
  );
}

/** What the open list needs below `top`, so that all of it takes touches. */
export const roomForList = (top: number): number => top + hp(30);

/**
 * The `maxHeight` of the list is the same hp(30) that `roomForList` adds, so the two must change
 * together: a taller list would reach beyond its parent, where its rows may get no touches.
 */
const styles = themed(() =>
  StyleSheet.create({
    value: { ...typographyStyles.medium[15], flex: 1, color: newColors.GREYSCALE_100 },
    picture: {
      width: wp(4.8),
      height: wp(4.8),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    turned: { transform: [{ rotate: '180deg' }] },
    list: {
      position: 'absolute',
      left: 0,
      right: 0,
      minHeight: hp(15),
      maxHeight: hp(30),
      borderRadius: wp(1.07),
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: newColors.GREYSCALE_70,
      backgroundColor: colors.white,
      boxShadow: '0px 2px 8px rgba(0, 0, 0, 0.2)',
    },
    row: { minHeight: 44, justifyContent: 'center', paddingHorizontal: wp(3.2) },
    pressed: { backgroundColor: newColors.GREYSCALE_10 },
    text: { ...typographyStyles.medium[15], color: newColors.GREYSCALE_100 },
    action: { ...typographyStyles.semiBold[14], color: newColors.ACCENT_BLUE },
  }),
);
