import { StyleSheet } from 'react-native';
import { newColors, typographyStyles, wp } from '@/core/theme';

/** Styles of the side menu and of the country list in it, from the theme's current tables. */
export const drawerMenuStyles = () =>
  StyleSheet.create({
    container: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    header: { padding: wp(4.27) },
    headerRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    userPicture: {
      width: wp(17.07),
      height: wp(17.07),
      borderRadius: wp(17.07) / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: newColors.ACCENT_BLUE,
    },
    userInitial: { ...typographyStyles.semiBold[28], color: newColors.WHITE },
    userName: { ...typographyStyles.semiBold[20], color: newColors.GREYSCALE_100 },
    userEmail: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    signInButton: {
      minHeight: 44,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: wp(5),
      borderRadius: 5,
      backgroundColor: newColors.ACCENT_BLUE,
    },
    signInText: { ...typographyStyles.semiBold[14], color: newColors.WHITE },
    signUpButton: {
      minHeight: 44,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: wp(5),
      borderRadius: 5,
      borderWidth: 1,
      borderColor: newColors.ACCENT_BLUE,
    },
    signUpText: { ...typographyStyles.semiBold[14], color: newColors.ACCENT_BLUE },
    currentCountry: { flexDirection: 'row', alignItems: 'center' },
    dropdownArrow: { width: wp(3.2), height: wp(3.2), marginLeft: wp(1), resizeMode: 'contain' },
    countryListView: {
      borderWidth: 1,
      borderColor: newColors.GREYSCALE_50_15,
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
    },
    countryListRow: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: 48,
      paddingHorizontal: wp(4.27),
    },
    countryFlag: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
    smallFlag: { width: wp(6), height: wp(6), borderRadius: wp(3) },
    country: {
      ...typographyStyles.regular[17],
      color: newColors.GREYSCALE_100,
      marginLeft: wp(3.2),
      flexShrink: 1,
    },
    checkStyle: { width: wp(5), height: wp(5), resizeMode: 'contain' },
    dividerStyles: { height: 1, backgroundColor: newColors.GREYSCALE_50_15 },
  });
