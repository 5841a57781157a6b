/*
 * Draws the home screen: a fixed header, a scrolling column of cards, and the loading, popup and
 * offline views beside it. The base class does the asking: its loader calls askServer, keeps the
 * document and forces an update on each change, so the methods here only read the loader's state
 * while rendering. The document stored at the last visit counts as a value, which lets cards
 * appear before the server answers. renderCards decides which cards have enough data and wraps
 * each in its own CardFrame.
 */
import type { ReactNode } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { USER_DASHBOARD_API_URL_V2 } from '@/core/request/endpoints';
import { getUserDashboardV2 } from '@/core/services/user';
import { colors, fontsize, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { DashboardIndicesCard } from '@/ui/display';
import { BaseComponent } from '@/ui/host';
import {
  CardFrame,
  LoadingView,
  NetworkView,
  RetryLine,
  SVScrollView,
  Toolbar,
  WrappedRefreshControl,
} from '@/ui/widgets';
import DashboardMenuList from './DashboardMenuList';
import DBAlertSetup from './DBAlertSetup';
import DBFiiDiiActivity from './DBFiiDiiActivity';
import DBInsights from './DBInsights';
import DBLatestUpdates from './DBLatestUpdates';
import DBPortfolioOverview from './DBPortfolioOverview';
import DBTodaysStandout from './DBTodaysStandout';
import { type AskHome, connectHome, HomeScreen, isFilled } from './HomeScreen';
import MarketBreadth from './MarketBreadth';
import ServerPopup from './ServerPopup';
import type { HomeDashboard } from './types';

/**
 * A shared constant rather than a new {} on each render, so the memoised cards receive the same
 * object for as long as there is no document.
 */
const NO_DASHBOARD: HomeDashboard = {};

/** Quotes without figures keep the place of the strip before the first visit's have come. */
const NO_QUOTES = [{}, {}, {}];

/** The first screen: the market at a glance, the user's own money, and the way to everything else. */
class DashboardScreenV2 extends HomeScreen<HomeDashboard> {
  /**
   * The base class builds its loader before this field is assigned. That works because the
   * loader's request reads this.askServer only when it runs, and loading starts no earlier than
   * mounting. The body is passed on unchecked, since the base class treats an empty one as a
   * failure.
   */
  protected override readonly askServer: AskHome = ({ baseURL, appToken }, callback) =>
    getUserDashboardV2(baseURL, appToken, null, USER_DASHBOARD_API_URL_V2, ({ body }) =>
      callback(body),
    );

  /**
   * Takes the colour from render so that the toolbar matches the screen behind it. It is drawn
   * outside the scroll view and therefore stays in place while the cards move.
   */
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

  /**
   * Has three outcomes: the quotes when there are any, a placeholder during a request while no
   * document exists, and otherwise nothing.
   */
  private renderIndices() {
    const { value: dashboard, running } = this.dashboard.getState();
    const niftySensexData = dashboard?.niftySensexData;
    if (isFilled(niftySensexData)) {
      return (
        <DashboardIndicesCard dashboard={niftySensexData} navigation={this.props.navigation} />
      );
    }
    // Once a document is there, missing quotes mean that there are none to wait for, so the space
    // is given up. The same holds when nothing is running, for example after a failed first
    // request.
    if (!running || dashboard) return null;
    // The placeholder has no content to offer, so it is hidden from screen readers and takes no
    // touches.
    return (
      <View aria-hidden pointerEvents="none">
        <DashboardIndicesCard dashboard={NO_QUOTES} cardStyle={styles().emptyQuote} />
      </View>
    );
  }

  /**
   * The order of the array is the order on the screen. Elements are created for hidden cards too,
   * so the expressions in their props must cope with absent data, but React renders only those
   * that card returns.
   */
  private renderCards(): ReactNode {
    const { navigation, isDarkMode, userState } = this.props;
    const dashboard = this.dashboard.value ?? NO_DASHBOARD;
    // The default covers a user whose portfolio has not been loaded: isFilled is false for {}, so
    // the card stays away, as it does for guests.
    const { portfolioPnL = {}, isGuestUser } = userState;
    // The screen begins with what the last visit has left on the device: data that broke the whole of
    // it would break every start.
    const card = (name: string, isShown: boolean, element: ReactNode) =>
      isShown && (
        <CardFrame key={name} data={dashboard}>
          {element}
        </CardFrame>
      );
    // Each entry is a framed card or false, which React skips. The names are React keys and must
    // be unique; they keep a card's state in place when others appear or vanish. Most conditions
    // ask for content, but breadth accepts an empty array as well, and news needs just one of its
    // two lists to be filled.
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

  /**
   * The loader's state decides what surrounds the cards. A 'refresh' shows in the pull control and
   * a 'load' in LoadingView, so one run never shows both. Failures are reported only while there
   * is no document: offline brings up NetworkView, and other reasons a RetryLine above the cards.
   * With a document on screen, a failed request leaves it standing without a message here.
   */
  override render() {
    const { navigation, isDarkMode } = this.props;
    const { value, running, failure } = this.dashboard.getState();
    // Computed once and given to the screen, the header and the host, so that no seam shows
    // between them.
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
            {!value && failure && failure.why !== 'offline' && (
              <RetryLine message={failure.message} onRetry={this.loadData} />
            )}
            {this.renderCards()}
          </SVScrollView>
        </BaseComponent>
        {running === 'load' && <LoadingView letsTouchesThrough />}
        <CardFrame>
          <ServerPopup navigation={navigation} />
        </CardFrame>
        {!value && failure?.why === 'offline' && <NetworkView onRetry={this.loadData} />}
      </View>
    );
  }
}

/** The bar has no title, and no room for one. */
const NOTHING = <View />;

/**
 * The search field has a minimum height instead of a fixed one, and its text may shrink, so larger
 * text grows the field downwards rather than running past its border.
 */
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
      minHeight: hp(6.25),
      marginRight: wp(4.27),
      paddingHorizontal: wp(4.27),
      borderWidth: 1,
      borderRadius: 100,
      borderColor: newColors.GREYSCALE_100_2,
    },
    pressed: { opacity: 0.6 },
    searchIcon: { width: wp(4.27), height: wp(4.27), resizeMode: 'contain' },
    searchText: { ...typographyStyles.regular[14], flexShrink: 1, color: newColors.GREYSCALE_80 },
    indices: { paddingHorizontal: wp(2.25) },
    /** As high as a quote: its name, its level and its time. */
    emptyQuote: { minHeight: hp(8) + 1.2 * (fontsize[13] + fontsize[10]) + 2 },
  }),
);

/**
 * Whoever renders this passes navigation only: connectHome takes the session and the store's
 * actions from redux and omits them from the exported props.
 */
export default connectHome(DashboardScreenV2);
