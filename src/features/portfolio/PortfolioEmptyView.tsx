import { Image, Pressable, StyleSheet, Text } from 'react-native';
import { LOGIN_SIGNUP } from '@/core/constants';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { useSession } from '@/ui/host/session';
import { SVScrollView } from '@/ui/widgets';

/** Over an analysis that has nothing to analyse. */
export default function PortfolioEmptyView({ onPress }: { onPress: () => void }) {
  const { isGuestUser } = useSession().userState;
  return (
    <SVScrollView style={styles().cover} contentContainerStyle={styles().content}>
      <Image
        source={require('@/assets/icons/portfolio/portfolio-analysis.png')}
        style={styles().picture}
      />
      <Text style={styles().heading} accessibilityRole="header">
        {isGuestUser ? LOGIN_SIGNUP : 'Investment Insights Await You!'}
      </Text>
      <Text style={styles().message}>
        Create and add stocks to your portfolio to get rich analysis on your investments
      </Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="+ Create Portfolio"
        style={({ pressed }) => [styles().button, pressed && styles().pressed]}
        onPress={onPress}
      >
        <Text style={styles().label}>+ Create Portfolio</Text>
      </Pressable>
    </SVScrollView>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    cover: { ...StyleSheet.absoluteFill, backgroundColor: colors.whiteTwo },
    content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: wp(6.4) },
    picture: { width: wp(55), height: wp(45), resizeMode: 'contain' },
    heading: {
      ...typographyStyles.medium[18],
      color: newColors.GREYSCALE_100,
      textAlign: 'center',
      marginTop: hp(2.46),
    },
    message: {
      ...typographyStyles.regular[16],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
      marginVertical: hp(1.97),
    },
    button: {
      width: '80%',
      minHeight: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: wp(1.07),
      borderWidth: 1,
      borderColor: newColors.ACCENT_BLUE,
      backgroundColor: newColors.GREYSCALE_0,
    },
    pressed: { opacity: 0.5 },
    label: { ...typographyStyles.semiBold[14], color: newColors.ACCENT_BLUE },
  }),
);
