import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';

export const EmptyHoldings = ({ onPressAddHoldings }: { onPressAddHoldings?: () => void }) => (
  <View style={styles().whole}>
    <Image
      source={require('@/assets/icons/portfolio/holdingsIllustration.png')}
      style={styles().picture}
    />
    <Text style={styles().title}>How are your Investments doing?</Text>
    <Text style={styles().text}>
      Add and manage your holdings here to get your portfolio health check
    </Text>
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Add a holding"
      style={({ pressed }) => [styles().button, pressed && styles().pressed]}
      onPress={onPressAddHoldings}
    >
      <Text style={styles().buttonText}>Add a holding</Text>
    </Pressable>
  </View>
);

const styles = themed(() =>
  StyleSheet.create({
    whole: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: wp(6.4) },
    picture: { width: wp(53), height: wp(40), resizeMode: 'contain' },
    title: {
      ...typographyStyles.bold[18],
      color: newColors.GREYSCALE_100,
      textAlign: 'center',
      marginTop: hp(2.46),
    },
    text: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
      marginVertical: hp(1.48),
    },
    button: {
      backgroundColor: newColors.ACCENT_BLUE,
      borderRadius: wp(1.07),
      paddingHorizontal: wp(6.4),
      paddingVertical: hp(1.48),
    },
    pressed: { backgroundColor: newColors.ACCENT_NAVY_BLUE },
    buttonText: {
      ...typographyStyles.semiBold[12],
      color: newColors.WHITE,
      textTransform: 'uppercase',
    },
  }),
);
