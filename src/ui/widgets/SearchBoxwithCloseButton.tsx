/*
 * Draws a text field and, beside it, one button whose icon and enabled state follow the same flag.
 * The flag comes from the owner or else from whether `value` is empty. Pressing the button only
 * calls the owner, who has to empty `value`; the field then renders with the resting icon.
 */
import { memo } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { WrappedTextInput, type WrappedTextInputProps } from './themedControls';

/** Everything else goes to the text field, the reference included. */
export interface SearchBoxProps extends WrappedTextInputProps {
  onClearPress?: () => void;
  /** Without it, the button rests while the field is empty. */
  disabledClearButton?: boolean;
  /**
   * Shown while the button can be pressed; `inactiveIcon` is shown while it is disabled. Each
   * falls back to an icon of the theme.
   */
  activeIcon?: ImageSourcePropType;
  inactiveIcon?: ImageSourcePropType;
  searchMainView?: StyleProp<ViewStyle>;
}

/** A search field with a magnifier that becomes a clear button. */
export const SearchBoxwithCloseButton = memo((props: SearchBoxProps) => {
  const { onClearPress, activeIcon, inactiveIcon, searchMainView, ...rest } = props;
  // `value` is only read here and still reaches the input within `field`. An owner who passes no
  // `value` gets a disabled button unless `disabledClearButton` is false.
  const { disabledClearButton = !rest.value, placeholder = 'Search for stock', ...field } = rest;
  const styles = themedStyles();
  // `field` is spread after the defaults, so a caller can replace the limit of 30 characters or
  // the label. A `style` passed in replaces the field's style as a whole, while `searchMainView`
  // is merged over the box's.
  return (
    <View style={[styles.box, searchMainView]}>
      <WrappedTextInput
        style={styles.field}
        placeholder={placeholder}
        placeholderTextColor={newColors.GREYSCALE_100_2}
        accessibilityLabel={placeholder}
        maxLength={30}
        {...field}
      />
      <Tappable
        hitSlop={10}
        disabled={disabledClearButton}
        accessibilityRole="button"
        accessibilityLabel="Close"
        aria-disabled={disabledClearButton}
        onPress={() => onClearPress?.()}
      >
        <Image
          source={
            disabledClearButton
              ? (inactiveIcon ?? icons.searchDual)
              : (activeIcon ?? icons.clearCircle)
          }
          style={styles.icon}
        />
      </Tappable>
    </View>
  );
});

/**
 * In `field`, `flex` with `minWidth: 0` lets a long text shrink to the room left, so that the icon
 * keeps its place.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      paddingHorizontal: wp(4.27),
      borderRadius: wp(2.13),
      borderWidth: 1,
      borderColor: newColors.ACCENT_BLUE_10,
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: `0px 1px 4px ${newColors.shadowColor_0}`,
    },
    field: {
      ...typographyStyles.regular[16],
      color: newColors.GREYSCALE_100,
      flex: 1,
      minWidth: 0,
      alignSelf: 'stretch',
    },
    icon: { width: wp(6.4), height: wp(6.4), resizeMode: 'contain' },
  }),
);
