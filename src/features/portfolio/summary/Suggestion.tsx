import { Image, type ImageSourcePropType, StyleSheet, Text, View } from 'react-native';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';

interface SuggestionProps {
  /** Opens the sheet that adds a holding. */
  onButtonPress: () => void;
  /** For good. */
  onHide: () => void;
}

interface SuggestionTexts {
  picture: ImageSourcePropType;
  heading: string;
  message: string;
  button: string;
  buttonIcon?: ImageSourcePropType;
}

const HIDE = 'Don’t Show this again';

function Suggestion(props: SuggestionProps & SuggestionTexts) {
  const { onButtonPress, onHide, button, buttonIcon } = props;
  return (
    <View style={styles().block}>
      <Image source={props.picture} style={styles().picture} />
      <Text style={styles().heading} accessibilityRole="header">
        {props.heading}
      </Text>
      <Text style={styles().message}>{props.message}</Text>
      <Tappable
        style={({ pressed }) => [styles().button, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel={button}
        onPress={onButtonPress}
      >
        {buttonIcon && <Image source={buttonIcon} style={styles().icon} />}
        <Text style={styles().label}>{button}</Text>
      </Tappable>
      <Tappable
        style={({ pressed }) => [styles().hide, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel={HIDE}
        onPress={onHide}
      >
        <Text style={styles().hideLabel}>{HIDE}</Text>
      </Tappable>
    </View>
  );
}

export const StocksEmptyView = (props: SuggestionProps) => (
  <Suggestion
    {...props}
    picture={require('@/assets/icons/portfolio/stocks-summary-grey.png')}
    heading="Jump Into the Market Action!"
    message="Create and add stocks to your portfolio"
    button="Add stock to your portfolio"
    buttonIcon={require('@/assets/icons/add-white.png')}
  />
);

export const MFEmptyView = (props: SuggestionProps) => (
  <Suggestion
    {...props}
    picture={require('@/assets/icons/portfolio/mutual-funds-summary-grey.png')}
    heading="Missing out on Mutual Fund returns?"
    message="Compare mutual funds and add these to your portfolio."
    button="Add MF to your Portfolio"
  />
);

const styles = themed(() =>
  StyleSheet.create({
    block: {
      minHeight: hp(50),
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: wp(6.4),
    },
    picture: { width: wp(32), height: wp(32), resizeMode: 'contain' },
    heading: {
      ...typographyStyles.medium[18],
      color: newColors.GREYSCALE_100,
      textAlign: 'center',
      marginTop: hp(1.97),
    },
    message: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_60,
      textAlign: 'center',
      marginVertical: hp(1.48),
    },
    button: {
      width: wp(80),
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: wp(3.2),
      paddingVertical: wp(2.13),
      borderRadius: wp(1.07),
      backgroundColor: newColors.ACCENT_BLUE,
    },
    pressed: { opacity: 0.6 },
    icon: { width: wp(4.27), height: wp(4.27), marginRight: wp(2.13), resizeMode: 'contain' },
    label: { ...typographyStyles.semiBold[14], color: colors.textWhite, flexShrink: 1 },
    hide: { minHeight: 44, justifyContent: 'center', marginTop: hp(1.97) },
    hideLabel: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE },
  }),
);
