import { createRef, PureComponent, type ReactNode } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { connection } from '@/core/connection';
import { DeepLinkRouter } from '@/core/deepLinks';
import { Loader, whileSameAsker } from '@/core/load';
import { USER_DASHBOARD_API_URL_V2 } from '@/core/request/endpoints';
import { getUserDashboardV2 } from '@/core/services/user';
import { mapSession, type SessionProps } from '@/core/session';
import { store } from '@/core/store';
import { doGuestLogin, doUserLogout } from '@/core/store/actions';
import { loadDashboardCombinedUserStuffs, loadUserDetails } from '@/core/store/loaders';
import { type StoreAction, USER_DASHBOARD } from '@/core/store/types';
import { colors, fontsize, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { DashboardIndicesCard } from '@/ui/display';
import { BaseComponent, type ScreenHost } from '@/ui/host';
import {
  LoadingView,
  NetworkView,
  RetryLine,
  SVScrollView,
  Toolbar,
  WrappedRefreshControl,
} from '@/ui/widgets';
import { CardFrame } from './CardFrame';
import DashboardMenuList from './DashboardMenuList';
import DBAlertSetup from './DBAlertSetup';
import DBFiiDiiActivity from './DBFiiDiiActivity';
import DBInsights from './DBInsights';
import DBLatestUpdates from './DBLatestUpdates';
import DBPortfolioOverview from './DBPortfolioOverview';
import DBTodaysStandout from './DBTodaysStandout';
import MarketBreadth from './MarketBreadth';
import ServerPopup from './ServerPopup';
import type { HomeDashboard, HomeNavigation } from './types';

/** For the next start, which paints it before the server has answered. */
const saveDashboard = (dashboard: HomeDashboard): StoreAction<'USER_DASHBOARD'> => ({
  type: USER_DASHBOARD,
  payload: dashboard,
});

interface Props extends SessionProps {
  navigation: HomeNavigation;
  saveDashboard: typeof saveDashboard;
  loadUserDetails: (...request: Parameters<typeof loadUserDetails>) => void;
  loadDashboardCombinedUserStuffs: (
    ...request: Parameters<typeof loadDashboardCombinedUserStuffs>
  ) => void;
  doGuestLogin: typeof doGuestLogin;
  doUserLogout: typeof doUserLogout;
}

const isFilled = (value: unknown): boolean =>
  typeof value === 'object' && value !== null && Object.keys(value).length > 0;

const NO_DASHBOARD: HomeDashboard = {};

/** Quotes without figures keep the place of the strip before the first visit's have come. */
const NO_QUOTES = [{}, {}, {}];

/** The first screen: the market at a glance, the user's own money, and the way to everything else. */
class DashboardScreenV2 extends PureComponent<Props> {
  private readonly host = createRef<ScreenHost>();
  private isInFront = false;
  private removeListeners: (() => void)[] = [];

  /** What the cards show: that of the last visit, until the server has answered. */
  private readonly dashboard = new Loader<void, HomeDashboard>({
    initial: () => {
      const { dashboard } = store.getState().user;
      return isFilled(dashboard) ? (dashboard as HomeDashboard) : undefined;
    },
    request: ({ session, answer, fail }) =>
      getUserDashboardV2(
        session.baseURL,
        session.appToken,
        null,
        USER_DASHBOARD_API_URL_V2,
        ({ body }) => {
          if (!isFilled(body)) return fail();
          answer(body as HomeDashboard);
        },
      ),
    onAnswer: (dashboard) => this.props.saveDashboard(dashboard),
    host: () => this.host.current,
    onChange: () => this.forceUpdate(),
  });

  override componentDidMount() {
    const { navigation } = this.props;
    DeepLinkRouter.setNavigationPushObj(navigation);
    this.removeListeners = [
      navigation.addListener('focus', this.comeToFront),
      navigation.addListener('blur', () => {
        this.isInFront = false;
      }),
    ];
    // The first focus is told before the screen's code has arrived.
    if (navigation.isFocused()) this.comeToFront();
    this.endExpiredSession();
  }

  override componentDidUpdate({ navigation, userState }: Props) {
    if (navigation !== this.props.navigation) {
      DeepLinkRouter.setNavigationPushObj(this.props.navigation);
    }
    if (userState.userSessionExpired !== this.props.userState.userSessionExpired) {
      this.endExpiredSession();
    }
    if (userState.token !== this.props.userState.token && this.isInFront) this.loadMine();
  }

  override componentWillUnmount() {
    this.dashboard.drop();
    for (const remove of this.removeListeners) remove();
  }

  private endExpiredSession() {
    const { userSessionExpired, isGuestUser } = this.props.userState;
    if (userSessionExpired && !isGuestUser) this.props.doUserLogout();
  }

  // Loading

  private comeToFront = () => {
    if (this.isInFront) return;
    this.isInFront = true;
    this.loadData();
  };

  loadData = () => {
    this.dashboard.load();
    this.loadMine();
  };

  private pull = () => {
    this.dashboard.refresh();
    this.loadMine();
  };

  /** Who the user is, and what he owns and follows. */
  private loadMine() {
    const { baseURL, appToken, userState } = this.props;
    if (!userState.isLoggedIn || !connection.isConnected) return;
    this.props.loadUserDetails(baseURL, appToken, userState.token, {
      // Whoever has signed out meanwhile is not let in again as a guest.
      showLogin: whileSameAsker(() => this.props.doGuestLogin()),
    });
    this.props.loadDashboardCombinedUserStuffs(baseURL, appToken, userState.token);
  }

  // Drawing

  private renderHeader(backgroundColor: string) {
    const { navigation } = this.props;
    return (
      <View style={styles().header}>
        <Toolbar
          drawerMenu
          navigation={navigation}
          customTitle={NOTHING}
          hideBottomBorder
          bgColor={backgroundColor}
          toolbarStyle={styles().toolbar}
        />
        <Pressable
          style={({ pressed }) => [styles().search, pressed && styles().pressed]}
          accessibilityRole="button"
          accessibilityLabel="Search for Stock"
          onPress={() => navigation.navigate?.('StockSearch')}
        >
          <Image source={icons.search} style={styles().searchIcon} />
          <Text style={styles().searchText}> Search for Stock</Text>
        </Pressable>
      </View>
    );
  }

  private renderIndices() {
    const { value: dashboard, running } = this.dashboard.getState();
    const niftySensexData = dashboard?.niftySensexData;
    if (isFilled(niftySensexData)) {
      return (
        <DashboardIndicesCard dashboard={niftySensexData} navigation={this.props.navigation} />
      );
    }
    if (!running || dashboard) return null;
    return (
      <View aria-hidden pointerEvents="none">
        <DashboardIndicesCard dashboard={NO_QUOTES} cardStyle={styles().emptyQuote} />
      </View>
    );
  }

  private renderCards(): ReactNode {
    const { navigation, isDarkMode, userState } = this.props;
    const dashboard = this.dashboard.value ?? NO_DASHBOARD;
    const { portfolioPnL = {}, isGuestUser } = userState;
    const card = (name: string, isShown: boolean, element: ReactNode) =>
      isShown && (
        <CardFrame key={name} data={dashboard}>
          {element}
        </CardFrame>
      );
    return [
      card('indices', true, <View style={styles().indices}>{this.renderIndices()}</View>),
      card('menu', true, <DashboardMenuList navigation={navigation} />),
      card(
        'breadth',
        Array.isArray(dashboard.marketBreadth),
        <MarketBreadth dashboard={dashboard} navigation={navigation} />,
      ),
      card(
        'portfolio',
        !isGuestUser && isFilled(portfolioPnL),
        <DBPortfolioOverview
          portfolioData={portfolioPnL}
          isDarkTheme={isDarkMode}
          navigation={navigation}
        />,
      ),
      card(
        'insights',
        isFilled(dashboard.recentInsights),
        <DBInsights data={dashboard} navigation={navigation} />,
      ),
      card(
        'flows',
        isFilled(dashboard.fiiDiiData),
        <DBFiiDiiActivity dashboard={dashboard} navigation={navigation} />,
      ),
      card('alerts', true, <DBAlertSetup navigation={navigation} />),
      card(
        'standout',
        isFilled(dashboard.todayStandout),
        <DBTodaysStandout dashboard={dashboard} navigation={navigation} />,
      ),
      card(
        'news',
        isFilled(dashboard.trendingNews) || isFilled(dashboard.newsBySolvantra),
        <DBLatestUpdates data={dashboard} navigation={navigation} />,
      ),
    ];
  }

  override render() {
    const { navigation, isDarkMode } = this.props;
    const { value, running, failure } = this.dashboard.getState();
    const backgroundColor = isDarkMode ? colors.blackBg : colors.textWhite;
    return (
      <View style={[styles().screen, { backgroundColor }]}>
        {this.renderHeader(backgroundColor)}
        <BaseComponent ref={this.host} navigation={navigation} styles={{ backgroundColor }}>
          <SVScrollView
            showsVerticalScrollIndicator={false}
            refreshControl={
              <WrappedRefreshControl refreshing={running === 'refresh'} onRefresh={this.pull} />
            }
          >
            {!value && failure?.why === 'refused' && (
              <RetryLine message={failure.message} onRetry={this.loadData} />
            )}
            {this.renderCards()}
          </SVScrollView>
        </BaseComponent>
        {running === 'load' && (
          // The cards of the last visit stay in reach.
          <View style={StyleSheet.absoluteFill} pointerEvents="none">
            <LoadingView />
          </View>
        )}
        <ServerPopup navigation={navigation} />
        {!value && failure?.why === 'offline' && <NetworkView onRetry={this.loadData} />}
      </View>
    );
  }
}

/** The bar has no title, and no room for one. */
const NOTHING = <View />;

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1 },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginTop: hp(3.29),
      paddingBottom: hp(1.5),
    },
    toolbar: { paddingTop: 0, paddingBottom: 0 },
    search: {
      flexDirection: 'row',
      alignItems: 'center',
      width: wp(70),
      height: hp(6.25),
      marginRight: wp(4.27),
      paddingHorizontal: wp(4.27),
      borderWidth: 1,
      borderRadius: 100,
      borderColor: newColors.GREYSCALE_100_2,
    },
    pressed: { opacity: 0.6 },
    searchIcon: { width: wp(4.27), height: wp(4.27), resizeMode: 'contain' },
    searchText: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_80 },
    indices: { paddingHorizontal: wp(2.25) },
    /** As high as a quote: its name, its level and its time. */
    emptyQuote: { minHeight: hp(8) + 1.2 * (fontsize[13] + fontsize[10]) + 2 },
  }),
);

export default connect(mapSession, {
  saveDashboard,
  loadUserDetails,
  loadDashboardCombinedUserStuffs,
  doGuestLogin,
  doUserLogout,
})(DashboardScreenV2);
