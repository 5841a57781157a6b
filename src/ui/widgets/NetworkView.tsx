import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { colors, hp, newColors, RFPercentage, themed, typographyStyles, wp } from '@/core/theme';
import { LoadingView } from './LoadingView';
import { SVScrollView } from './SVScrollView';

export interface NetworkViewProps {
  onRetry?: () => void;
  message?: string;
  /** A retry is running. */
  isLoading?: boolean;
  /** Leave the toolbar above uncovered. */
  offset?: boolean;
}

const MESSAGE =
  ' Seems like you’re offline or with low internet speed, please check your connection and try again';

/** Covers its parent while the device is offline and there is nothing to show. */
export function NetworkView({ onRetry, message, isLoading = false, offset }: NetworkViewProps) {
  const styles = themedStyles();
  return (
    <View style={[styles.cover, offset && styles.underToolbar]}>
      <SVScrollView contentContainerStyle={styles.content}>
        <Image source={require('@/assets/icons/no-internet-error.png')} style={styles.picture} />
        <Text style={styles.title} accessibilityRole="header">
          Wake up your connection!
        </Text>
        <Text style={styles.message}>{message || MESSAGE}</Text>
        <Pressable
          style={({ pressed }) => [styles.button, (pressed || isLoading) && styles.faded]}
          accessibilityRole="button"
          accessibilityLabel="Try Again"
          aria-disabled={isLoading}
          disabled={isLoading}
          onPress={onRetry}
        >
          <Text style={styles.label}>Try Again</Text>
        </Pressable>
      </SVScrollView>
      {isLoading && <LoadingView />}
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    cover: { ...StyleSheet.absoluteFill, backgroundColor: colors.whiteTwo },
    underToolbar: { top: hp(11) },
    content: {
      flexGrow: 1,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: wp(8),
    },
    picture: { width: wp(60), height: wp(50), resizeMode: 'contain' },
    title: {
      ...typographyStyles.medium[20],
      color: colors.greyishBrown,
      textAlign: 'center',
      marginTop: hp(2),
    },
    message: {
      fontSize: RFPercentage(2.2),
      color: colors.steelGrey,
      textAlign: 'center',
      marginVertical: hp(2),
    },
    button: {
      minHeight: 44,
      justifyContent: 'center',
      paddingHorizontal: wp(8),
      borderWidth: 1,
      borderRadius: 5,
      borderColor: newColors.ACCENT_BLUE,
    },
    faded: { opacity: 0.5 },
    label: {
      ...typographyStyles.semiBold[14],
      color: newColors.ACCENT_BLUE,
      textTransform: 'uppercase',
    },
  }),
);
