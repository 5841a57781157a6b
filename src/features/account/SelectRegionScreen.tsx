/*
 * Lets the user pick a country, stores the choice and moves on to onboarding after a short pause.
 * The countries come from getCountryList, and while that list is empty MissingCountries lies over
 * the lower part of the screen. It shows a spinner first, and a view with a retry when the device
 * is offline or the wait has grown long. Once a store update brings countries, the rows appear and
 * the placeholder goes away.
 */
import { Fragment, PureComponent, useContext, useEffect, useState } from 'react';
import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { useIsConnected } from '@/core/connection';
import { getCountryList, setGlobalCountryConfig } from '@/core/country';
import { setCountryCode } from '@/core/store/actions';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { CountryRecord } from '@/core/types';
import { NetworkView, ReloadSettingsContext, SVScrollView } from '@/ui/widgets';
import type { SignInScreenProps } from './navigation';

/**
 * The pause between the press on a country and the change of screen.
 */
const STEP_MS = 600;
/**
 * How long the spinner may run, counted from mounting, before a retry is offered.
 */
const PATIENCE_MS = 8000;

/** In place of the countries, which come with the remote settings. */
function MissingCountries() {
  const isConnected = useIsConnected();
  const reload = useContext(ReloadSettingsContext);
  // Does not go back to false while mounted: after the wait has run out, the retry view stays
  // until countries arrive.
  const [isLate, setLate] = useState(false);
  const [isRetrying, setRetrying] = useState(false);

  // Started once. Losing and regaining the connection does not restart it, and the cleanup stops
  // it when the countries come before the time is up.
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);

  // The flag spans the whole reload, so the view can show that a retry is under way.
  const retry = async () => {
    setRetrying(true);
    await reload();
    setRetrying(false);
  };

  // Offline wins over the waiting time: with no connection after 1 second the retry view shows at
  // once, and if the connection returns at 3 seconds the spinner is back until 8.
  if (!isConnected || isLate) return <NetworkView onRetry={retry} isLoading={isRetrying} />;
  return (
    <View style={styles().loading} accessibilityRole="progressbar" accessibilityLabel="Loading">
      <ActivityIndicator size="large" color={newColors.ACCENT_BLUE} />
    </View>
  );
}

interface Props extends SignInScreenProps<'Region'> {
  /**
   * Empty until the settings have brought the countries; that is what shows the placeholder.
   */
  countryList: CountryRecord[];
  setCountryCode: typeof setCountryCode;
}

/** The first screen of a fresh installation: which country's market the app is about. */
class SelectRegionScreen extends PureComponent<Props> {
  /**
   * Undefined until a country is picked; clearTimeout accepts that.
   */
  private timer?: ReturnType<typeof setTimeout>;

  override componentWillUnmount() {
    // Keeps a pending step from navigating after the screen has gone.
    clearTimeout(this.timer);
  }

  /**
   * The order matters: setGlobalCountryConfig takes no argument, so it depends on the code having
   * been stored by the line before it.
   */
  selectCountry = (code: string) => {
    this.props.setCountryCode(code);
    // At once: a link that has waited for the country opens now, and writes amounts its way.
    setGlobalCountryConfig();
    // Replaces this screen instead of adding one, so going back from onboarding does not return
    // here.
    this.timer = setTimeout(() => this.props.navigation.replace('Onboard'), STEP_MS);
  };

  /**
   * The heading shows even without countries. A separator is drawn above each row but the first,
   * so three countries get two lines and none at the outer edges.
   */
  override render() {
    const { countryList } = this.props;
    return (
      <View style={styles().screen}>
        <SVScrollView contentContainerStyle={styles().content}>
          <Image source={icons.passportGlobe} style={styles().picture} />
          <Text accessibilityRole="header" style={styles().title}>
            Choose primary stock markets?
          </Text>
          <Text style={styles().message}>{"Don't worry you can change this later"}</Text>
          <View style={styles().list}>
            {countryList.map(({ code, name, iconUrl }, index) => (
              <Fragment key={code}>
                {index > 0 ? <View style={styles().separator} /> : null}
                <Pressable
                  accessibilityRole="button"
                  accessibilityLabel={name}
                  onPress={() => this.selectCountry(code)}
                  style={({ pressed }) => [styles().row, pressed && styles().pressed]}
                >
                  <Text style={styles().name}>{name}</Text>
                  {iconUrl ? <Image source={{ uri: iconUrl }} style={styles().flag} /> : null}
                </Pressable>
              </Fragment>
            ))}
          </View>
        </SVScrollView>
        {countryList.length === 0 && <MissingCountries />}
      </View>
    );
  }
}

/**
 * The loading block is positioned absolutely, so the spinner does not push the picture and heading
 * out of place.
 */
const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.GREYSCALE_0 },
    content: {
      flexGrow: 1,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: wp(6.4),
      paddingTop: hp(4),
    },
    picture: { width: wp(48), height: wp(38), resizeMode: 'contain' },
    title: {
      ...typographyStyles.semiBold[20],
      marginTop: hp(3),
      textAlign: 'center',
      color: newColors.GREYSCALE_100,
    },
    message: {
      ...typographyStyles.regular[14],
      marginTop: hp(1),
      textAlign: 'center',
      color: newColors.GREYSCALE_60,
    },
    loading: { position: 'absolute', left: 0, right: 0, bottom: hp(22) },
    list: { alignSelf: 'stretch', marginTop: hp(4) },
    separator: { height: 1, backgroundColor: newColors.GREYSCALE_50_15 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: 56,
      paddingHorizontal: wp(2),
    },
    pressed: { opacity: 0.5 },
    name: { ...typographyStyles.medium[16], flexShrink: 1, color: newColors.GREYSCALE_100 },
    flag: { width: wp(5.34), height: wp(5.34), resizeMode: 'contain' },
  }),
);

/**
 * Ignores the state argument and asks getCountryList instead. After a store change the screen
 * renders again if that returns a different array.
 */
const mapState = () => ({ countryList: getCountryList() });

export default connect(mapState, { setCountryCode })(SelectRegionScreen);
