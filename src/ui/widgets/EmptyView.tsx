import type { ReactElement } from 'react';
import {
  Image,
  type ImageSourcePropType,
  Pressable,
  type RefreshControlProps,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { colors, hp, newColors, RFPercentage, themed, typographyStyles, wp } from '@/core/theme';
import { SVScrollView } from './SVScrollView';

export interface EmptyViewProps {
  imageSrc?: ImageSourcePropType;
  heading?: string | null;
  message?: string | null;
  /** Label of the button; no button without it. */
  button?: string | null;
  onButtonPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /** For a list that may have filled meanwhile. */
  refreshControl?: ReactElement<RefreshControlProps>;
}

/** What a screen shows when a load returned nothing. */
export function EmptyView({ heading, message, button, style, ...rest }: EmptyViewProps) {
  const styles = themedStyles();
  return (
    <View style={[styles.cover, style]}>
      <SVScrollView contentContainerStyle={styles.content} refreshControl={rest.refreshControl}>
        <Image
          source={rest.imageSrc ?? require('@/assets/icons/alerts/illustrationReports.png')}
          style={styles.picture}
        />
        {heading != null && (
          <Text style={styles.heading} accessibilityRole="header">
            {heading}
          </Text>
        )}
        <Text style={styles.message}>{message}</Text>
        {button != null && <CallToAction label={button} onPress={rest.onButtonPress} />}
      </SVScrollView>
    </View>
  );
}

export interface EmptyViewHoldingsProps {
  showHeading?: boolean;
  showButton?: boolean;
  imageSrc?: ImageSourcePropType;
  heading?: string;
  buttonTxt?: string;
  message?: string;
  onButtonPress?: () => void;
}

/** The same without scrolling, for an area that is not itself a screen. */
export function EmptyViewHoldings(props: EmptyViewHoldingsProps) {
  const styles = themedStyles();
  return (
    <View style={[styles.cover, styles.content]}>
      {props.imageSrc != null && <Image source={props.imageSrc} style={styles.picture} />}
      {props.showHeading && <Text style={styles.heading}>{props.heading}</Text>}
      <Text style={styles.message}>{props.message}</Text>
      {props.showButton && <CallToAction label={props.buttonTxt} onPress={props.onButtonPress} />}
    </View>
  );
}

function CallToAction({ label, onPress }: { label?: string; onPress?: () => void }) {
  const styles = themedStyles();
  return (
    <Pressable
      style={({ pressed }) => [styles.button, pressed && styles.pressedButton]}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
    >
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    cover: {
      ...StyleSheet.absoluteFill,
      backgroundColor: colors.whiteTwo,
      paddingHorizontal: wp(5),
      paddingBottom: hp(10),
    },
    content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
    picture: { width: wp(55), height: wp(45), resizeMode: 'contain' },
    heading: {
      ...typographyStyles.medium[18],
      color: colors.greyishBrown,
      textAlign: 'center',
      marginTop: hp(2),
    },
    message: {
      fontSize: RFPercentage(2.2),
      color: colors.steelGrey,
      textAlign: 'center',
      marginTop: hp(1),
      marginBottom: hp(3),
    },
    button: {
      width: wp(80),
      minHeight: 48,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 5,
      backgroundColor: newColors.ACCENT_BLUE,
    },
    pressedButton: { backgroundColor: newColors.ACCENT_NAVY_BLUE },
    label: {
      ...typographyStyles.semiBold[14],
      color: newColors.WHITE,
      textTransform: 'uppercase',
    },
  }),
);
