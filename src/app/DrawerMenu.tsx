import type { DrawerContentComponentProps } from '@react-navigation/drawer';
import { PureComponent } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { APP_VERSION_NAME } from '@/core/constants';
import { getCountryList } from '@/core/country';
import { signOut } from '@/core/signOut';
import type { RootState } from '@/core/store';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { HeaderCountryList } from '@/ui/widgets/HeaderCountryList';
import { SVScrollView } from '@/ui/widgets/SVScrollView';
import { Chevron } from './Chevron';
import { DrawerMenuList } from './DrawerMenuList';

type Props = DrawerContentComponentProps & ReturnType<typeof mapState>;

/** The side menu: who is signed in, the country, and the way to every part of the app. */
class DrawerMenuView extends PureComponent<Props, { showCountries: boolean }> {
  override state = { showCountries: false };

  /** Leaves the guest mode; the navigator then shows the sign-in screens. */
  gotoOnboarding = () => void signOut();

  toggleCountryList = () =>
    this.setState(({ showCountries }) => ({ showCountries: !showCountries }));

  getSelectedCountryIcon = (): string | undefined => {
    const { countryList, countryCode } = this.props;
    return countryList.find(({ code }) => code === (countryCode || 'IND'))?.iconUrl || undefined;
  };

  private renderAvatar() {
    const { isLoggedIn, profilePhoto, fullName } = this.props.userState;
    if (!isLoggedIn) {
      return <Image source={icons.solvantraLogo} style={styles().logo} resizeMode="contain" />;
    }
    if (profilePhoto) return <Image source={{ uri: profilePhoto }} style={styles().avatar} />;
    const letter = typeof fullName === 'string' ? fullName.charAt(0).toUpperCase() : '';
    return (
      <View style={[styles().avatar, styles().letterBox]}>
        <Text style={styles().letter}>{letter}</Text>
      </View>
    );
  }

  private renderCountry() {
    const uri = this.getSelectedCountryIcon();
    if (!uri) return null;
    const { showCountries } = this.state;
    return (
      <Tappable
        style={styles().country}
        onPress={this.toggleCountryList}
        hitSlop={13}
        accessibilityRole="button"
        accessibilityLabel="Country"
        aria-expanded={showCountries}
      >
        <Image source={{ uri }} style={styles().flag} />
        <Chevron direction={showCountries ? 'up' : 'down'} />
      </Tappable>
    );
  }

  private renderSignIn(label: string, style: object, textStyle: object) {
    return (
      <Pressable
        style={[styles().button, style]}
        onPress={this.gotoOnboarding}
        accessibilityRole="button"
      >
        <Text style={[styles().buttonText, textStyle]}>{label}</Text>
      </Pressable>
    );
  }

  private renderHeader() {
    const { isLoggedIn, fullName, email } = this.props.userState;
    return (
      <View style={styles().header}>
        <View style={styles().headerRow}>
          {this.renderAvatar()}
          {this.renderCountry()}
        </View>
        <Text style={styles().title} numberOfLines={2}>
          {isLoggedIn ? `Hi ${fullName ?? ''}` : 'Solvantra'}
        </Text>
        {isLoggedIn ? (
          <Text style={styles().subtitle} numberOfLines={1} ellipsizeMode="tail">
            {email}
          </Text>
        ) : (
          <>
            <Text style={styles().subtitle}>
              Get scores, price targets, realtime alerts, watchlists and more
            </Text>
            <View style={styles().buttons}>
              {this.renderSignIn('Sign In', styles().signIn, styles().signInText)}
              {this.renderSignIn('Sign Up', styles().signUp, styles().signUpText)}
            </View>
          </>
        )}
      </View>
    );
  }

  override render() {
    return (
      <View style={styles().menu}>
        {this.renderHeader()}
        {this.state.showCountries && (
          <SVScrollView style={styles().countries} contentContainerStyle={styles().countryRows}>
            <HeaderCountryList />
          </SVScrollView>
        )}
        {/* The rows are chosen once, for one country. */}
        <DrawerMenuList key={this.props.countryCode} navigation={this.props.navigation}>
          {APP_VERSION_NAME ? <Text style={styles().version}>V {APP_VERSION_NAME}</Text> : null}
        </DrawerMenuList>
      </View>
    );
  }
}

const styles = themed(() => {
  const round = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });
  return StyleSheet.create({
    menu: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    header: {
      padding: wp(4.27),
      gap: 6,
      borderBottomWidth: 0.8,
      borderBottomColor: newColors.GREYSCALE_50_15,
    },
    headerRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    logo: { width: wp(12), height: wp(12) },
    avatar: round(wp(17.07)),
    letterBox: {
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: newColors.ACCENT_BLUE,
    },
    letter: { ...typographyStyles.semiBold[28], color: '#ffffff' },
    // As high as they are, and no higher than the room below the header.
    countries: { flexGrow: 0 },
    countryRows: { paddingBottom: 0 },
    country: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    flag: round(wp(7)),
    title: { ...typographyStyles.semiBold[18], color: newColors.GREYSCALE_100 },
    subtitle: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_60 },
    buttons: { flexDirection: 'row', gap: 12, marginTop: 8 },
    button: {
      flex: 1,
      alignItems: 'center',
      paddingVertical: 10,
      borderRadius: 6,
      borderWidth: 1,
      borderColor: newColors.ACCENT_BLUE,
    },
    buttonText: { ...typographyStyles.semiBold[14] },
    signIn: { backgroundColor: newColors.ACCENT_BLUE },
    signInText: { color: '#ffffff' },
    signUp: { backgroundColor: 'transparent' },
    signUpText: { color: newColors.ACCENT_BLUE },
    version: {
      ...typographyStyles.regular[12],
      padding: wp(4.27),
      color: newColors.GREYSCALE_80,
    },
  });
});

const mapState = ({ user, userPreferences }: RootState) => ({
  userState: user,
  countryList: getCountryList(),
  countryCode: userPreferences.countryCode,
});

export const DrawerMenu = connect(mapState)(DrawerMenuView);
