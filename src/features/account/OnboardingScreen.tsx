/*
 * Shows a row of swipeable slides with a card below that holds the current slide's text and the
 * ways to sign in, sign up or enter as a guest. Swiping reports the slide in view, which sets
 * currentPosition, and that index picks the text and the highlighted dot. The status bar is taken
 * while the screen is in front and released on blur or unmounting, with restoreStatusBar as the
 * record of who holds it. Toasts, the guest sheet and the legal pages are reached through the ref
 * to the surrounding frame.
 */
import { createRef, PureComponent } from 'react';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { connect } from 'react-redux';
import { mapSession, type SessionProps } from '@/core/session';
import { removeStatusBarWrapperColor, setStatusBarWrapperColor } from '@/core/store/actions';
import { fontsize, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { pushStatusBarStyle } from '@/platform/statusBar';
import { IndicatorDot, SVFlatList, type SVFlatListProps } from '@/ui/widgets';
import { AccentLink, SignInButton } from './controls';
import { goTo, type SignInScreenProps } from './navigation';
import { OAuthLoginButtons } from './OAuthLoginButtons';
import { SignInFrame, type SignInFrameHandle } from './SignInFrame';

/**
 * The order is the order of the slides, and currentPosition is an index into it. Titles also serve
 * as keys for the dots, so they must differ. The const assertion keeps each img a literal, which
 * lets the lookup in icons be checked by type.
 */
const onboardData = [
  {
    title: 'JQX and SWOT Analysis',
    img: 'jqxOnboarding',
    description: 'Get durability, valuation, and momentum scores for each stock with SWOT analysis',
  },
  {
    title: 'Superstars',
    img: 'superstarOnboarding',
    description: 'Check out net worth history, investments and shareholdings of large investors',
  },
  {
    title: 'Screeners',
    img: 'screenersOnboarding',
    description:
      'Multi-query filters based on 1000+ metrics to filter out stocks according your interests.',
  },
  {
    title: 'Portfolio',
    img: 'portfolioOnboarding',
    description:
      'Sharp insights and portfolio tracking, with NAV to help you make better decisions',
  },
] as const;

/**
 * Derived from the data, so a new entry or field needs no second declaration.
 */
type Slide = (typeof onboardData)[number];

/**
 * A slide counts as in view once half of it shows. The object lives outside the component because
 * React Native's FlatList does not accept a viewability configuration that changes between
 * renders.
 */
const HALF_IN_VIEW = { itemVisiblePercentThreshold: 50 };

interface Props extends SignInScreenProps<'Onboard'>, SessionProps {
  /**
   * The props carry the names of the imported action creators but are the versions that connect
   * has bound to the store; calling the import itself would only build an action.
   */
  setStatusBarWrapperColor: typeof setStatusBarWrapperColor;
  removeStatusBarWrapperColor: typeof removeStatusBarWrapperColor;
}

interface State {
  /**
   * An index into onboardData, from 0 to 3 with the present four slides. Render takes title and
   * description from that entry without a check, so it must stay in range.
   */
  currentPosition: number;
  /**
   * True while a provider's sign-in runs: it covers the screen through the frame and disables the
   * provider buttons.
   */
  refreshing: boolean;
}

/** What the app offers, and every way in. */
class OnboardingScreen extends PureComponent<Props, State> {
  override state: State = { currentPosition: 0, refreshing: false };
  /**
   * Empty until the frame has mounted, hence the optional calls on it in the press handlers.
   */
  private readonly frame = createRef<SignInFrameHandle>();
  /**
   * Set exactly while this screen holds the status bar. It is both the way to undo the style and
   * the flag that keeps a second colouring or release from doing anything.
   */
  private restoreStatusBar?: () => void;
  /**
   * The functions that addListener returned; each ends one subscription.
   */
  private endListeners: (() => void)[] = [];

  override componentDidMount() {
    const { navigation } = this.props;
    // The listeners are in place before the bar is first coloured, so a later blur finds its
    // release.
    this.endListeners = [
      navigation.addListener('focus', this.colourStatusBar),
      navigation.addListener('blur', this.releaseStatusBar),
    ];
    // The first focus is told before the screen's code has arrived.
    if (navigation.isFocused()) this.colourStatusBar();
  }

  override componentWillUnmount() {
    // Listeners go first, so no focus event can colour the bar again after the release below.
    for (const end of this.endListeners) end();
    // Entering the app takes the screen away without a blur.
    this.releaseStatusBar();
  }

  /**
   * May run twice for one showing, at mounting and again on a focus event. Without the early
   * return the second run would overwrite the first restore function, and the style pushed first
   * could no longer be taken back.
   */
  private colourStatusBar = () => {
    if (this.restoreStatusBar) return;
    this.restoreStatusBar = pushStatusBarStyle(
      this.props.isDarkMode ? 'light-content' : 'dark-content',
    );
    this.props.setStatusBarWrapperColor(newColors.ACCENT_BLUE_0);
  };

  /**
   * Undoes both halves of colourStatusBar, the bar's style and the colour in the store. After a
   * blur followed by unmounting, the second call finds the field empty and returns, so nothing is
   * undone twice.
   */
  private releaseStatusBar = () => {
    if (!this.restoreStatusBar) return;
    // Called before the field is cleared, as the field holds the sole reference to it.
    this.restoreStatusBar();
    this.restoreStatusBar = undefined;
    this.props.removeStatusBarWrapperColor();
  };

  private showLoader = () => this.setState({ refreshing: true });

  private hideLoader = () => this.setState({ refreshing: false });

  /**
   * An arrow field, so the list gets the same function at each render, which FlatList requires of
   * this callback.
   */
  private handleSlidesInView: SVFlatListProps<Slide>['onViewableItemsChanged'] = (report) => {
    // Between two slides the report can be empty; the optional access then gives undefined and the
    // last position stays.
    const position = report.viewableItems[0]?.index;
    // Tested by type and not by truth, because index 0, the first slide, is a valid position.
    if (typeof position === 'number') this.setState({ currentPosition: position });
  };

  /**
   * Holds just the picture. The title and description sit in the card outside the list, so they
   * change in place and do not slide.
   */
  private renderSlide = ({ item }: { item: Slide }) => (
    <View style={styles().slide}>
      <Image source={icons[item.img]} style={styles().picture} />
    </View>
  );

  override render() {
    const { navigation } = this.props;
    const { currentPosition, refreshing } = this.state;
    // Follows the slide in view: at position 2 the card shows the text for Screeners and the third
    // dot is the wide one.
    const { title, description } = onboardData[currentPosition];
    return (
      <SignInFrame ref={this.frame} navigation={navigation} refreshing={refreshing}>
        <ScrollView
          bounces={false}
          showsVerticalScrollIndicator={false}
          style={styles().screen}
          contentContainerStyle={styles().content}
        >
          <View style={styles().top}>
            <View style={styles().marks}>
              {onboardData.map((slide, index) => (
                <IndicatorDot
                  key={slide.title}
                  isActive={index === currentPosition}
                  activeIndicatorStyle={styles().currentMark}
                  inactiveIndicatorStyle={styles().mark}
                />
              ))}
            </View>
            <AccentLink
              text="Continue as "
              accent="Guest"
              onPress={() => this.frame.current?.openModal()}
            />
          </View>
          <SVFlatList
            horizontal
            pagingEnabled
            bounces={false}
            showsHorizontalScrollIndicator={false}
            style={styles().slides}
            data={onboardData}
            renderItem={this.renderSlide}
            getItemLayout={(_slides, index) => ({
              length: wp(100),
              offset: wp(100) * index,
              index,
            })}
            viewabilityConfig={HALF_IN_VIEW}
            onViewableItemsChanged={this.handleSlidesInView}
          />
          <View style={styles().card}>
            <Text accessibilityRole="header" style={styles().title}>
              {title}
            </Text>
            <Text style={styles().description}>{description}</Text>
            <View style={styles().buttons}>
              <SignInButton
                isOutlined
                label="Sign In"
                style={styles().signIn}
                onPress={() => goTo(navigation, 'Login')}
              />
              <SignInButton
                label="Create Account"
                style={styles().signUp}
                onPress={() => goTo(navigation, 'SignUp')}
              />
            </View>
            <Text style={styles().caption}>Or continue Sign in with</Text>
            <OAuthLoginButtons
              disableOAuth={refreshing}
              handleLoadingStart={this.showLoader}
              handleLoadingStop={this.hideLoader}
              showToast={(message, duration) => this.frame.current?.showToast(message, duration)}
            />
            <View style={styles().pages}>
              <AccentLink
                accent="Terms & Conditions"
                onPress={() => this.frame.current?.openTerms()}
              />
              <Text style={styles().bar}>|</Text>
              <AccentLink
                accent="Privacy Policy"
                onPress={() => this.frame.current?.openPrivacyPolicy()}
              />
            </View>
          </View>
        </ScrollView>
      </SignInFrame>
    );
  }
}

/**
 * The slide's width must equal the length given in getItemLayout, wp(100); the slide at index 2 is
 * thus expected at wp(200), and another width here would put the list's positions off. The
 * description has a minimum height so that the card keeps its layout when a shorter text follows a
 * longer one.
 */
const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: newColors.ACCENT_BLUE_0 },
    content: { flexGrow: 1 },
    top: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: 56,
      paddingHorizontal: wp(5.34),
    },
    marks: { flexDirection: 'row', alignItems: 'center', gap: wp(1.6) },
    mark: {
      width: wp(1.6),
      height: wp(1.6),
      borderRadius: wp(0.8),
      backgroundColor: newColors.GREYSCALE_70,
    },
    currentMark: {
      width: wp(4.27),
      height: wp(1.6),
      borderRadius: wp(0.8),
      backgroundColor: newColors.ACCENT_GREEN,
    },
    slides: { flexGrow: 0 },
    slide: { width: wp(100), alignItems: 'center', paddingVertical: hp(2) },
    picture: { width: wp(84.27), height: wp(53.33), resizeMode: 'contain' },
    card: {
      flexGrow: 1,
      justifyContent: 'center',
      paddingHorizontal: wp(5.34),
      paddingVertical: hp(3),
      borderTopLeftRadius: wp(6),
      borderTopRightRadius: wp(6),
      backgroundColor: newColors.GREYSCALE_0,
    },
    title: {
      ...typographyStyles.semiBold[20],
      textAlign: 'center',
      color: newColors.GREYSCALE_100,
    },
    description: {
      ...typographyStyles.regular[14],
      minHeight: hp(14.29),
      marginTop: hp(1.5),
      marginBottom: hp(1.5),
      lineHeight: fontsize[14] * 1.5,
      textAlign: 'center',
      color: newColors.GREYSCALE_60,
    },
    // Under one another where the larger text leaves no room beside.
    buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: wp(3.2) },
    signIn: { flexGrow: 1, flexBasis: wp(40) },
    signUp: { flexGrow: 1, flexBasis: wp(40), minWidth: 'auto' },
    caption: {
      ...typographyStyles.regular[14],
      marginTop: hp(3),
      marginBottom: hp(1.5),
      textAlign: 'center',
      color: newColors.GREYSCALE_60,
    },
    pages: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'center',
      gap: wp(3.2),
      marginTop: hp(3),
    },
    bar: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_60 },
  }),
);

/**
 * Passing the action creators as an object makes connect wrap each in dispatch, so the class calls
 * them as plain props.
 */
export default connect(mapSession, { setStatusBarWrapperColor, removeStatusBarWrapperColor })(
  OnboardingScreen,
);
