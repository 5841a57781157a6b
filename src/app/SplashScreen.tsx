import { PureComponent } from 'react';
import { Animated, Image, StatusBar, StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { USE_NATIVE_DRIVER } from '@/core/constants';
import { type CountryConfigProps, createCountryConfig } from '@/core/country';
import type { RootState } from '@/core/store';
import { removeStatusBarWrapperColor, setStatusBarWrapperColor } from '@/core/store/actions';
import { colors, getTheme, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { os } from '@/platform/device';

const TIPS = [
  'Dark theme and font size can be changed from the settings menu',
  'Set a superstar alert to track the portfolios of Arvind Malkani, Leela Sundaram, Rohan Desai and others.',
  'Use the + to add an alert, add to watchlist, or add to portfolio.',
  'SWOT lets you see strengths, weakness, opportunities, threats for any stock.',
  'Click on the link below stock chart to see the advanced technical chart.',
  'Set an alert on any screener by clicking on the bell icon.',
  'Insider trades track buys and sells by insiders in real time.',
];

const TIP_DELAY_MS = 800;

interface Props extends CountryConfigProps {
  theme: string;
  setStatusBarWrapperColor: typeof setStatusBarWrapperColor;
  removeStatusBarWrapperColor: typeof removeStatusBarWrapperColor;
}

class SplashScreenView extends PureComponent<Props> {
  private readonly tipOffset = new Animated.Value(hp(50));
  /** Drawn once: settings that arrive in the last moment must not change the text under the eye. */
  private readonly lot = Math.random();
  private timer?: ReturnType<typeof setTimeout>;

  override componentDidMount() {
    StatusBar.setBarStyle('dark-content');
    if (os === 'android') this.props.setStatusBarWrapperColor(colors.whiteTwo);
    this.timer = setTimeout(() => {
      Animated.spring(this.tipOffset, {
        toValue: 0,
        velocity: 1,
        tension: 2,
        friction: 8,
        useNativeDriver: USE_NATIVE_DRIVER,
      }).start();
    }, TIP_DELAY_MS);
  }

  override componentWillUnmount() {
    clearTimeout(this.timer);
    if (os === 'android') this.props.removeStatusBarWrapperColor();
  }

  override render() {
    const own = this.props.countryConfig.LAUNCH_SCREEN_CONTENTS;
    const tips: unknown[] = Array.isArray(own) ? own : TIPS;
    const tip = tips[Math.floor(this.lot * tips.length)];
    return (
      <View style={styles().screen}>
        <Image
          source={icons.solvantraLogo}
          style={styles().logo}
          resizeMode="contain"
          accessibilityLabel="Solvantra"
        />
        <Animated.Text style={[styles().tip, { transform: [{ translateY: this.tipOffset }] }]}>
          {typeof tip === 'string' ? tip : ''}
        </Animated.Text>
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    screen: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: newColors.GREYSCALE_0,
      overflow: 'hidden',
    },
    logo: { width: wp(33), height: hp(20) },
    tip: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      textAlign: 'center',
      paddingHorizontal: wp(8),
    },
  }),
);

const mapState = ({ userPreferences }: RootState) => ({
  theme: getTheme(userPreferences.colorTheme, userPreferences.defaultTheme),
});

export const SplashScreen = createCountryConfig(
  connect(mapState, { setStatusBarWrapperColor, removeStatusBarWrapperColor })(SplashScreenView),
);
