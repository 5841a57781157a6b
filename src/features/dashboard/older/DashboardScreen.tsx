import { Animated, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { ToolbarStates } from '@/core/constants';
import { type CountryConfigProps, createCountryConfig } from '@/core/country';
import { getUserDashboard } from '@/core/services/user';
import { store } from '@/core/store';
import { removeStatusBarWrapperColor, setStatusBarWrapperColor } from '@/core/store/actions';
import { colors, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { pushStatusBarStyle } from '@/platform/statusBar';
import { BaseComponent } from '@/ui/host';
import {
  ImageButton,
  LinkChevron,
  LoadingView,
  NetworkView,
  RetryLine,
  type ScrollEvent,
  SVScrollView,
  Toolbar,
  WrappedRefreshControl,
} from '@/ui/widgets';
import { type AskHome, connectHome, type HomeProps, HomeScreen } from '../HomeScreen';
import ServerPopup from '../ServerPopup';
import { DashboardHeader } from './DashboardHeader';
import { DashboardMenu } from './DashboardMenu';
import { DashboardNewsList } from './DashboardNewsList';
import type { OlderDashboard } from './types';

/** Up to here the blue band counts as being at the top. */
const bandEnd = () => hp(8.5);

/** The earlier home screen, which the gallery keeps: no route leads to it. */
class DashboardScreen extends HomeScreen<OlderDashboard, HomeProps & CountryConfigProps> {
  protected override readonly askServer: AskHome = ({ baseURL, appToken }, callback) =>
    getUserDashboard(baseURL, appToken, null, callback);

  private readonly scrolled = new Animated.Value(0);
  private isAtTop = true;
  private endListeners: (() => void)[] = [];
  private restoreStatusBar?: () => void;

  override componentDidMount() {
    super.componentDidMount();
    const { navigation } = this.props;
    this.endListeners = [
      navigation.addListener('focus', () => this.colourStatusBar(this.isAtTop)),
      navigation.addListener('blur', () => this.colourStatusBar(false)),
    ];
    this.colourStatusBar(navigation.isFocused());
  }

  override componentWillUnmount() {
    super.componentWillUnmount();
    for (const end of this.endListeners) end();
    this.colourStatusBar(false);
  }

  /** The system's bar continues the blue band as long as that is in view. */
  private colourStatusBar(isBlue: boolean) {
    if (isBlue === Boolean(this.restoreStatusBar)) return;
    if (isBlue) {
      this.restoreStatusBar = pushStatusBarStyle('light-content');
      store.dispatch(setStatusBarWrapperColor(newColors.ACCENT_BLUE));
    } else {
      this.restoreStatusBar?.();
      this.restoreStatusBar = undefined;
      store.dispatch(removeStatusBarWrapperColor());
    }
  }

  private onScroll = ({ nativeEvent }: ScrollEvent) => {
    const { y } = nativeEvent.contentOffset;
    this.scrolled.setValue(y);
    this.isAtTop = y <= bandEnd();
    this.colourStatusBar(this.isAtTop);
  };

  private openSearch = () => this.props.navigation.navigate?.('StockSearch');

  /** Slides in as the blue band leaves. */
  private renderToolbar() {
    const translateY = this.scrolled.interpolate({
      inputRange: [hp(9.73), hp(17.98)],
      outputRange: [-hp(9.86), 0],
      extrapolate: 'clamp',
    });
    return (
      <Animated.View style={[styles().toolbar, { transform: [{ translateY }] }]}>
        <Toolbar
          title="Home"
          drawerMenu
          navigation={this.props.navigation}
          toolbarState={ToolbarStates.WITH_SHORT_TITLE}
        >
          <ImageButton
            source={icons.search}
            accessibilityLabel="Search"
            accessibilityHint="Navigates to search Screen"
            onPress={this.openSearch}
          />
        </Toolbar>
      </Animated.View>
    );
  }

  private renderNotice(notice: string) {
    const { navigation } = this.props;
    return (
      <Pressable
        style={({ pressed }) => [styles().notice, pressed && styles().pressed]}
        accessibilityRole="link"
        onPress={() => navigation.navigate?.('Market', { tab: 'Insights', namespace: 'insights' })}
      >
        <Image source={icons.rapidResults} style={styles().bolt} />
        <Text style={styles().noticeText} numberOfLines={1}>
          {notice}
        </Text>
        <LinkChevron />
      </Pressable>
    );
  }

  override render() {
    const { navigation, countryConfig } = this.props;
    const { value, running, failure } = this.dashboard.getState();
    const notice = value?.insight?.notification;
    const stories = value?.newsList ?? [];
    return (
      <View style={styles().screen}>
        <BaseComponent ref={this.host} navigation={navigation}>
          <SVScrollView
            showsVerticalScrollIndicator={false}
            scrollEventThrottle={16}
            onScroll={this.onScroll}
            refreshControl={
              <WrappedRefreshControl refreshing={running === 'refresh'} onRefresh={this.pull} />
            }
          >
            <DashboardHeader navigation={navigation} />
            <DashboardMenu countryConfig={countryConfig} navigation={navigation} />
            {!value && failure && failure.why !== 'offline' && (
              <RetryLine message={failure.message} onRetry={this.loadData} />
            )}
            {!!notice && this.renderNotice(notice)}
            {stories.length > 0 && <DashboardNewsList stocks={stories} navigation={navigation} />}
          </SVScrollView>
        </BaseComponent>
        {this.renderToolbar()}
        {running === 'load' && <LoadingView letsTouchesThrough />}
        <ServerPopup navigation={navigation} />
        {!value && failure?.why === 'offline' && <NetworkView onRetry={this.loadData} />}
      </View>
    );
  }
}

export default createCountryConfig(connectHome(DashboardScreen));

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, overflow: 'hidden', backgroundColor: colors.whiteTwo },
    toolbar: { position: 'absolute', top: 0, left: 0, right: 0 },
    notice: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 44,
      marginHorizontal: wp(3.2),
      paddingHorizontal: wp(3.2),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
    },
    pressed: { opacity: 0.6 },
    bolt: { width: wp(4.27), height: wp(4.27), marginRight: wp(2.13), resizeMode: 'contain' },
    noticeText: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_100, flex: 1 },
  }),
);
