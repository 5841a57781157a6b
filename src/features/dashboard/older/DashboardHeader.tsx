import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { ImageButton } from '@/ui/widgets';
import type { HomeNavigation } from '../types';

/** The product's logo on a blue band, and over its lower edge the way to the search. */
export function DashboardHeader({ navigation }: { navigation: HomeNavigation }) {
  return (
    <View style={styles().header}>
      <View style={styles().band}>
        <ImageButton
          source={icons.hamburger}
          tintColor={newColors.WHITE}
          accessibilityLabel="Drawer Menu"
          accessibilityHint="Opens the side menu"
          onPress={() => navigation.openDrawer?.()}
        />
        <Image source={require('@/assets/icons/logo.png')} style={styles().logo} />
        <View style={styles().balance} />
      </View>
      <Pressable
        style={({ pressed }) => [styles().search, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel="Search Stocks"
        onPress={() => navigation.navigate?.('StockSearch')}
      >
        <Image source={icons.search} style={styles().icon} />
        <Text style={styles().text}>Search Stocks</Text>
      </Pressable>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    header: { minHeight: hp(12.32) },
    band: {
      flexDirection: 'row',
      alignItems: 'flex-start',
      justifyContent: 'space-between',
      height: hp(9.61),
      paddingHorizontal: wp(4.27),
      paddingTop: hp(1.5),
      borderBottomLeftRadius: wp(6.4),
      borderBottomRightRadius: wp(6.4),
      backgroundColor: newColors.ACCENT_BLUE,
    },
    logo: { width: hp(3.7), height: hp(3.7), resizeMode: 'contain' },
    /** As wide as the menu button, so that the logo stands in the middle. */
    balance: { width: wp(6.4) },
    search: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 44,
      marginTop: -hp(2.71),
      marginHorizontal: wp(6.4),
      paddingHorizontal: wp(4.27),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.15)',
    },
    pressed: { opacity: 0.6 },
    icon: { width: wp(5.33), height: wp(5.33), marginRight: wp(2.13), resizeMode: 'contain' },
    text: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_80 },
  }),
);
