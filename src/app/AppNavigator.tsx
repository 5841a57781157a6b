import {
  createDrawerNavigator,
  type DrawerContentComponentProps,
  useDrawerStatus,
} from '@react-navigation/drawer';
import { getFocusedRouteNameFromRoute, type Route } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { Activity, PureComponent, type ReactNode, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { connect } from 'react-redux';
import type { RootState } from '@/core/store';
import { newColors, wp } from '@/core/theme';
import { device, os } from '@/platform/device';
import { Reach } from '@/platform/reach';
import { CardFrame } from '@/ui/widgets/CardFrame';
import { DrawerMenu } from './DrawerMenu';
import { pushOnce } from './pushOnce';
import { mainRoutes, preloadFirstScreen, type Routes, signInRoutes } from './routes';
import { ScreenFrame } from './ScreenFrame';
import { SplashScreen } from './SplashScreen';

const SPLASH_MS = 2000;
const MENU_DELAY_MS = 1000;

const Stack = createNativeStackNavigator();
const Drawer = createDrawerNavigator();

function ScreenStack({ routes, initialRoute }: { routes: Routes; initialRoute: string }) {
  return (
    <Stack.Navigator
      initialRouteName={initialRoute}
      UNSTABLE_router={pushOnce}
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: newColors.GREYSCALE_0 },
      }}
      screenLayout={({ children, navigation, route }) => (
        <ScreenFrame navigation={navigation} route={route}>
          {children}
        </ScreenFrame>
      )}
    >
      {Object.entries(routes).map(([name, component]) => (
        <Stack.Screen key={name} name={name} component={component} />
      ))}
    </Stack.Navigator>
  );
}

const AuthStack = ({ code }: { code: string }) => (
  <ScreenStack routes={signInRoutes} initialRoute={code ? 'Onboard' : 'Region'} />
);

/** The open menu covers the screens: the keyboard passes them over. */
function BehindMenu({ children }: { children: ReactNode }) {
  const isCovered = useDrawerStatus() === 'open';
  return (
    <Reach style={styles.fill} isReachable={!isCovered}>
      {children}
    </Reach>
  );
}

const AppStackNavigator = () => (
  <BehindMenu>
    <ScreenStack routes={mainRoutes} initialRoute="Home" />
  </BehindMenu>
);

/** The menu is built once the first screen has had its turn, and out of reach while closed. */
function DrawerContent(props: DrawerContentComponentProps) {
  const isOpen = useDrawerStatus() === 'open';
  const [isBuilt, setBuilt] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setBuilt(true), MENU_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Reach style={styles.fill} isReachable={isOpen}>
      <CardFrame data={isOpen}>{(isBuilt || isOpen) && <DrawerMenu {...props} />}</CardFrame>
    </Reach>
  );
}

/**
 * On iPhones a swipe from the edge leads back. The menu comes by it only where nothing lies below; an
 * open one can be swiped away everywhere.
 */
export const menuSwipe = ({ route }: { route: Route<string> }) =>
  os === 'ios' && (getFocusedRouteNameFromRoute(route) ?? 'Home') !== 'Home'
    ? { swipeEdgeWidth: 0 }
    : {};

const DrawerNavigator = () => (
  <Drawer.Navigator
    initialRouteName="App"
    screenOptions={{
      headerShown: false,
      drawerStyle: { width: wp(82), backgroundColor: newColors.GREYSCALE_0 },
    }}
    drawerContent={(props) => <DrawerContent {...props} />}
  >
    <Drawer.Screen name="App" component={AppStackNavigator} options={menuSwipe} />
  </Drawer.Navigator>
);

interface Props {
  isInside: boolean;
  countryCode: string;
}

interface State {
  showSplashScreen: boolean;
  /** Of the first screen. */
  hasCode: boolean;
}

/**
 * The splash first, then the screens for those who have entered the app or for all others. They are
 * drawn beside the splash, out of sight, where the system can do that, and come to life when it ends.
 */
class AppNavigatorView extends PureComponent<Props, State> {
  override state = { showSplashScreen: true, hasCode: false };
  private timer?: ReturnType<typeof setTimeout>;

  override componentDidMount() {
    const { isInside, countryCode } = this.props;
    void preloadFirstScreen(isInside && countryCode !== '', countryCode !== '').then(() =>
      this.setState({ hasCode: true }),
    );
    this.timer = setTimeout(() => this.setState({ showSplashScreen: false }), SPLASH_MS);
  }

  override componentWillUnmount() {
    clearTimeout(this.timer);
  }

  override render() {
    const { isInside, countryCode } = this.props;
    const { showSplashScreen, hasCode } = this.state;
    const isDrawn = !showSplashScreen || (hasCode && device.canDrawHidden());
    const Screens = countryCode && isInside ? DrawerNavigator : AuthStack;
    return (
      <>
        {showSplashScreen && <SplashScreen />}
        <Activity mode={showSplashScreen ? 'hidden' : 'visible'}>
          {isDrawn && <Screens code={countryCode} />}
        </Activity>
      </>
    );
  }
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

const mapState = ({ user, userPreferences }: RootState): Props => ({
  isInside: Boolean(user.isGuestUser || user.isLoggedIn),
  countryCode: userPreferences.countryCode || '',
});

export const AppNavigator = connect(mapState)(AppNavigatorView);
