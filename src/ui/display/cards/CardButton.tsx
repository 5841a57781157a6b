import {
  Image,
  type ImageSourcePropType,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';

export interface CardButtonProps extends Omit<PressableProps, 'style'> {
  /** Shown in capitals. */
  ButtonName: string;
  disableImg?: boolean;
  iconSource?: ImageSourcePropType;
  buttonMainView?: StyleProp<ViewStyle>;
  buttonText?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

/** The outlined button of a card. */
export function CardButton(props: CardButtonProps) {
  const { ButtonName, disableImg, iconSource, buttonMainView, buttonText, style, ...rest } = props;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={ButtonName}
      {...rest}
      style={({ pressed }) => [styles().frame, buttonMainView, style, pressed && styles().pressed]}
    >
      {!disableImg && <Image source={iconSource ?? icons.addLightBlue} style={styles().icon} />}
      <Text style={[styles().text, buttonText]}>{ButtonName}</Text>
    </Pressable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    frame: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: newColors.ACCENT_BLUE,
      borderRadius: wp(1.07),
      backgroundColor: newColors.GREYSCALE_0,
      paddingHorizontal: wp(0.8),
      paddingVertical: hp(1.23),
    },
    pressed: { opacity: 0.5 },
    icon: {
      width: wp(3.73),
      height: wp(3.73),
      marginRight: wp(1.07),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    text: {
      ...typographyStyles.semiBold[12],
      color: newColors.ACCENT_BLUE,
      textTransform: 'uppercase',
      flexShrink: 1,
    },
  }),
);
