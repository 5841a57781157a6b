import { PureComponent, type ReactNode } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { DeepLinkRouter } from '@/core/deepLinks';
import { USER_DASHBOARD_API_URL_V2 } from '@/core/request/endpoints';
import { getUserDashboardV2 } from '@/core/services/user';
import { mapSession, type SessionProps } from '@/core/session';
import { doGuestLogin, doUserLogout } from '@/core/store/actions';
import { loadDashboardCombinedUserStuffs, loadUserDetails } from '@/core/store/loaders';
import { type StoreAction, USER_DASHBOARD } from '@/core/store/types';
import { colors, fontsize, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { DashboardIndicesCard } from '@/ui/display';
import { BaseComponent } from '@/ui/host';
import {
  LoadingView,
  NetworkContext,
  type NetworkState,
  NetworkView,
  Reconnection,
  SVScrollView,
  Toolbar,
  WrappedRefreshControl,
} from '@/ui/widgets';
import { CardFrame } from './CardFrame';
import DashboardMenuList from './DashboardMenuList';
import DBAlertSetup from './DBAlertSetup';
import DBFiiDiiActivity from './DBFiiDiiActivity';
import DBInsights from './DBInsights';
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

interface State {
  /** What the cards show: that of the last visit, until the server has answered. */
  dashboard: HomeDashboard;
  isLoading: boolean;
  refreshing: boolean;
  /** The offline view is up; only an answer of the server takes it away. */
  isOffline: boolean;
}

const isFilled = (value: unknown): boolean =>
  typeof value === 'object' && value !== null && Object.keys(value).length > 0;

/** Quotes without figures keep the place of the strip before the first visit's have come. */
const NO_QUOTES = [{}, {}, {}];

/** The first screen: the market at a glance, the user's own money, and the way to everything else. */
class DashboardScreenV2 extends PureComponent<Props, State> {
  static override contextType = NetworkContext;
  private readonly reconnection = new Reconnection(this.isConnected);
  private isInFront = false;
  private isGone = false;
  private removeListeners: (() => void)[] = [];
  private asked = 0;
  private answered = 0;

  override state: State = {
    dashboard: this.props.userState.dashboard ?? {},
    isLoading: false,
    refreshing: false,
    isOffline: !this.isConnected,
  };

  private get isConnected(): boolean {
    return (this.context as NetworkState | undefined)?.isConnected !== false;
  }

  override componentDidMount() {
    const { navigation } = this.props;
    this.isGone = false;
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

  override componentDidUpdate({ baseURL, navigation, userState }: Props) {
    const isBackOnline = this.reconnection.isBack(this.isConnected);
    if (navigation !== this.props.navigation) {
      DeepLinkRouter.setNavigationPushObj(this.props.navigation);
    }
    if (userState.userSessionExpired !== this.props.userState.userSessionExpired) {
      this.endExpiredSession();
    }
    if (!this.isConnected && !isFilled(this.state.dashboard)) this.setState({ isOffline: true });
    // The first settings bring the server's address.
    const hasNewServer = !baseURL && !!this.props.baseURL;
    if (hasNewServer || (isBackOnline && this.state.isOffline)) this.retry();
  }

  override componentWillUnmount() {
    this.isGone = true;
    for (const remove of this.removeListeners) remove();
  }

  private endExpiredSession() {
    const { userSessionExpired, isGuestUser } = this.props.userState;
    if (userSessionExpired && !isGuestUser) this.props.doUserLogout();
  }

  // Loading

  private get canAsk(): boolean {
    return this.isConnected && !!this.props.baseURL;
  }

  private comeToFront = () => {
    if (this.isInFront) return;
    this.isInFront = true;
    this.loadData();
  };

  loadData = () => {
    if (this.state.isOffline || !this.canAsk) {
      this.setState({ isLoading: false, refreshing: false });
      return;
    }
    if (!this.state.refreshing) this.setState({ isLoading: true });
    this.onRefreshLoadData();
  };

  onRefreshLoadData = () => {
    if (!this.canAsk) return;
    this.loadUserDashboardApi();
    this.loadDashboardCombinedApi();
  };

  private pull = () => {
    if (!this.canAsk) return;
    this.setState({ refreshing: true });
    this.onRefreshLoadData();
  };

  private retry = () => {
    if (!this.canAsk) return;
    this.setState({ isLoading: true });
    this.onRefreshLoadData();
  };

  private loadUserDashboardApi() {
    const { baseURL, appToken, userState } = this.props;
    this.asked += 1;
    const question = this.asked;
    getUserDashboardV2(baseURL, appToken, null, USER_DASHBOARD_API_URL_V2, ({ body }) => {
      // An answer that a later one has overtaken tells older prices.
      if (this.isGone || question < this.answered) return;
      this.answered = question;
      const dashboard: HomeDashboard = isFilled(body) ? (body as HomeDashboard) : {};
      this.setState({ dashboard, isLoading: false, refreshing: false, isOffline: false });
      if (isFilled(dashboard)) this.props.saveDashboard(dashboard);
    });
    if (userState.isGuestUser) return;
    this.props.loadUserDetails(baseURL, appToken, userState.token, {
      showLogin: () => {
        // Whoever has signed out meanwhile is not let in again as a guest.
        if (!this.isGone) this.props.doGuestLogin();
      },
    });
  }

  private loadDashboardCombinedApi() {
    const { baseURL, appToken, userState } = this.props;
    if (userState.isGuestUser) return;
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
    const { dashboard, isLoading } = this.state;
    const { niftySensexData } = dashboard;
    if (isFilled(niftySensexData)) {
      return (
        <DashboardIndicesCard dashboard={niftySensexData} navigation={this.props.navigation} />
      );
    }
    if (!isLoading || isFilled(dashboard)) return null;
    return (
      <View aria-hidden pointerEvents="none">
        <DashboardIndicesCard dashboard={NO_QUOTES} cardStyle={styles().emptyQuote} />
      </View>
    );
  }

  private renderCards(): ReactNode {
    const { navigation, isDarkMode, userState } = this.props;
    const { dashboard } = this.state;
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
    ];
  }

  override render() {
    const { navigation, isDarkMode } = this.props;
    const { isLoading, refreshing, isOffline } = this.state;
    const backgroundColor = isDarkMode ? colors.blackBg : colors.textWhite;
    return (
      <View style={[styles().screen, { backgroundColor }]}>
        {this.renderHeader(backgroundColor)}
        <BaseComponent navigation={navigation} styles={{ backgroundColor }}>
          <SVScrollView
            showsVerticalScrollIndicator={false}
            refreshControl={<WrappedRefreshControl refreshing={refreshing} onRefresh={this.pull} />}
          >
            {this.renderCards()}
          </SVScrollView>
        </BaseComponent>
        {isLoading && (
          // The cards of the last visit stay in reach.
          <View style={StyleSheet.absoluteFill} pointerEvents="none">
            <LoadingView />
          </View>
        )}
        <ServerPopup navigation={navigation} />
        {isOffline && <NetworkView onRetry={this.retry} isLoading={isLoading} />}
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
