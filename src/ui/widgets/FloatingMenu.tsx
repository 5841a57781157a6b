import { type ComponentType, createRef, PureComponent } from 'react';
import {
  ActivityIndicator,
  Animated,
  type FlatListInstance,
  Image,
  type ImageStyle,
  type LayoutChangeEvent,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { USE_NATIVE_DRIVER } from '@/core/constants';
import { store } from '@/core/store';
import { setExpand } from '@/core/store/actions';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Picture, TabItem } from '@/core/types';
import { onBackPress } from '@/platform/backHandler';
import { MenuLayer } from '@/platform/menuLayer';
import { Tappable } from '@/platform/tappable';
import { SVFlatList } from './SVFlatList';
import { useExpandMode } from './useExpandMode';

/** One of the screen's own actions. Screens add fields of their own. */
export interface FloatingMenuAction {
  /** Handed back to the screen; unique within a list. */
  value: string;
  name?: string;
  icon?: Picture;
  iconStyle?: StyleProp<ImageStyle>;
  /** Drawn in place of picture and name. */
  customRenderer?: ComponentType<{ item: FloatingMenuAction }>;
  /** Tells a screen reader what the picture tells the others: it is set already. */
  isOn?: boolean;
  [field: string]: unknown;
}

export interface FloatingMenuProps {
  navigation?: {
    navigate?: (route: string, params?: object, how?: { pop?: boolean }) => void;
    isFocused?: () => boolean;
  };
  /** The screen's shown tabs. */
  verticalData?: readonly TabItem[];
  activeVerticalListItem?: Pick<TabItem, 'name'>;
  /** The menu waits for a new value after a tab was chosen, and closes then. */
  activeVerticalListItemIndex?: number;
  handleVerticalListItemPress?: (tab: TabItem) => void;
  horizontalData?: readonly FloatingMenuAction[];
  handleActionPress?: (action: FloatingMenuAction) => void;
  /** Height of the frame around the panel, and of the panel in it, in place of their own. */
  mainContentHeight?: number;
  subContainerheight?: number;
}

interface State {
  isMoreActionActive: boolean;
  showContent: boolean;
  loading: boolean;
  panelHeight: number;
  _cachedActiveVerticalListItemIndex?: number;
}

const MOVE_MS = 300;
const FADE_MS = 200;
const FAINT = 0.2;
const WAIT_FOR_TAB_MS = 2000;

const stripHeight = () => wp(17.07);
const rowHeight = () => Math.ceil(hp(2.96) + wp(6.4));

/** The round button at the bottom right, with the screen's tabs and actions behind it. */
export class FloatingMenuWithFocus extends PureComponent<FloatingMenuProps, State> {
  override state: State = {
    isMoreActionActive: false,
    showContent: false,
    loading: false,
    panelHeight: hp(75),
  };

  private progress = new Animated.Value(0);
  private contentOpacity = new Animated.Value(FAINT);
  private movement?: Animated.CompositeAnimation;
  private fade?: Animated.CompositeAnimation;
  private deferredClose?: ReturnType<typeof setTimeout>;
  private endBackPress?: () => void;
  private tabList = createRef<FlatListInstance>();

  static getDerivedStateFromProps(props: FloatingMenuProps, state: State): Partial<State> {
    const { verticalData, activeVerticalListItemIndex } = props;
    const needed = verticalData?.length
      ? verticalData.length * rowHeight() + hp(11) + stripHeight()
      : hp(25);
    const isNewTab = activeVerticalListItemIndex !== state._cachedActiveVerticalListItemIndex;
    return {
      panelHeight: Math.min(state.panelHeight, needed),
      _cachedActiveVerticalListItemIndex: activeVerticalListItemIndex,
      loading: state.loading && !isNewTab,
    };
  }

  override componentDidMount() {
    this.endBackPress = onBackPress(() => {
      const isFocused = this.props.navigation?.isFocused?.() ?? true;
      if (!this.state.isMoreActionActive || !isFocused) return false;
      this.close();
      return true;
    });
  }

  override componentDidUpdate(_props: FloatingMenuProps, before: State) {
    // Only the screen's new tab, or closing, ends the waiting.
    if (before.loading && !this.state.loading) this.closeAfter(0);
  }

  override componentWillUnmount() {
    this.movement?.stop();
    this.fade?.stop();
    clearTimeout(this.deferredClose);
    this.endBackPress?.();
  }

  /** A change of mind while the panel still moves takes effect at once. */
  private move(toValue: number, onEnd: () => void) {
    if (this.movement) {
      const running = this.movement;
      this.movement = undefined;
      running.stop();
      this.progress.setValue(toValue);
      onEnd();
      return;
    }
    const movement = Animated.timing(this.progress, {
      toValue,
      duration: MOVE_MS,
      useNativeDriver: USE_NATIVE_DRIVER,
    });
    this.movement = movement;
    movement.start(() => {
      if (this.movement !== movement) return;
      this.movement = undefined;
      onEnd();
    });
  }

  private open = () => {
    this.setState({ isMoreActionActive: true, loading: false });
    this.move(1, () => {
      this.setState({ showContent: true });
      this.fade = Animated.timing(this.contentOpacity, {
        toValue: 1,
        duration: FADE_MS,
        useNativeDriver: true,
      });
      this.fade.start();
    });
  };

  /** What was chosen, until the menu has closed. The second of two taps closes it, too. */
  private chosen?: () => void;

  private close = (onClosed?: () => void) => {
    clearTimeout(this.deferredClose);
    this.fade?.stop();
    this.contentOpacity.setValue(FAINT);
    this.setState({ showContent: false });
    this.chosen ??= onClosed;
    this.move(0, () => {
      const { chosen } = this;
      this.chosen = undefined;
      this.setState({ isMoreActionActive: false, loading: false }, chosen);
    });
  };

  private closeAfter(ms: number) {
    clearTimeout(this.deferredClose);
    this.deferredClose = setTimeout(() => {
      if (this.state.isMoreActionActive) this.close();
    }, ms);
  }

  /** Back to the home screen that is there, not on to another one. */
  private goHome = () =>
    this.close(() => this.props.navigation?.navigate?.('Home', undefined, { pop: true }));

  private chooseTab = (tab: TabItem) => {
    if (tab.name === this.props.activeVerticalListItem?.name) return;
    this.setState({ loading: true });
    this.closeAfter(WAIT_FOR_TAB_MS);
    this.props.handleVerticalListItemPress?.(tab);
  };

  private heights = { header: 0, list: 0 };

  /** Once both heights are known. The heading stays whole where the current tab is in view below it. */
  private measure = (part: 'header' | 'list') => (event: LayoutChangeEvent) => {
    this.heights[part] = event.nativeEvent.layout.height;
    const { header, list } = this.heights;
    const place = (this.props.activeVerticalListItemIndex ?? 0) * rowHeight();
    if (header && list && header + place + rowHeight() > list) {
      this.tabList.current?.scrollToOffset({ offset: place, animated: false });
    }
  };

  private drawTab = ({ item }: { item: TabItem }) => {
    const styles = themedStyles();
    const isCurrent = item.name === this.props.activeVerticalListItem?.name;
    return (
      <Pressable
        style={({ pressed }) => [styles.tab, pressed && styles.pressed]}
        accessibilityRole="menuitem"
        accessibilityLabel={item.name}
        aria-selected={isCurrent}
        onPress={() => this.chooseTab(item)}
      >
        {item.icon !== undefined && <Image source={item.icon} style={styles.picture} />}
        <Text style={[styles.tabName, isCurrent && styles.currentTab]} numberOfLines={1}>
          {item.name}
        </Text>
      </Pressable>
    );
  };

  private drawAction = ({ item }: { item: FloatingMenuAction }) => {
    const styles = themedStyles();
    const Custom = item.customRenderer;
    return (
      <Pressable
        style={({ pressed }) => [styles.action, pressed && styles.pressed]}
        accessibilityRole="button"
        accessibilityLabel={item.name}
        aria-selected={item.isOn}
        onPress={() => this.close(() => this.props.handleActionPress?.(item))}
      >
        {Custom ? (
          <Custom item={item} />
        ) : (
          <>
            <Image source={item.icon} style={[styles.picture, item.iconStyle]} />
            <Text style={styles.actionName}>{item.name}</Text>
          </>
        )}
      </Pressable>
    );
  };

  private drawHeader() {
    const styles = themedStyles();
    return (
      <View style={styles.header} onLayout={this.measure('header')}>
        <Text style={styles.title} numberOfLines={1} accessibilityRole="header">
          Quick Menu
        </Text>
        <Tappable
          style={styles.home}
          hitSlop={8}
          disabled={this.state.loading}
          accessibilityRole="button"
          accessibilityLabel="Home"
          onPress={this.goHome}
        >
          <Image source={icons.backHome} style={styles.homePicture} />
          <Text style={styles.homeText}>Home</Text>
        </Tappable>
      </View>
    );
  }

  private drawPanel() {
    const { verticalData = [], horizontalData = [], activeVerticalListItem } = this.props;
    const { panelHeight, showContent, loading } = this.state;
    const styles = themedStyles();
    const height = this.props.subContainerheight ?? panelHeight;
    const from = (start: number) =>
      this.progress.interpolate({ inputRange: [0, 1], outputRange: [start, 0] });
    const movement = {
      height,
      opacity: this.progress.interpolate({ inputRange: [0, 0.5, 1], outputRange: [0, 0.3, 1] }),
      transform: [{ translateX: from(wp(94)) }, { translateY: from(height) }],
    };
    return (
      <View
        style={[styles.frame, { height: this.props.mainContentHeight ?? panelHeight }]}
        pointerEvents="box-none"
      >
        <Animated.View style={[styles.panel, movement]}>
          {showContent && (
            <Animated.View style={[styles.content, { opacity: this.contentOpacity }]}>
              <SVFlatList
                ref={this.tabList}
                onLayout={this.measure('list')}
                data={verticalData}
                extraData={activeVerticalListItem?.name}
                renderItem={this.drawTab}
                keyExtractor={tabKey}
                getItemLayout={tabPlace}
                ListHeaderComponent={this.drawHeader()}
              />
              {horizontalData.length > 0 && (
                <View style={styles.strip}>
                  <SVFlatList
                    horizontal
                    persistentScrollbar
                    data={horizontalData}
                    renderItem={this.drawAction}
                    keyExtractor={actionKey}
                    contentContainerStyle={styles.actions}
                  />
                </View>
              )}
            </Animated.View>
          )}
          {loading && (
            <View style={styles.waiting}>
              <ActivityIndicator size="small" color={newColors.WHITE} />
            </View>
          )}
        </Animated.View>
      </View>
    );
  }

  override render() {
    const { verticalData, horizontalData } = this.props;
    const { isMoreActionActive, loading } = this.state;
    const styles = themedStyles();
    const turn = this.progress.interpolate({
      inputRange: [0, 1],
      outputRange: ['0deg', '45deg'],
    });
    const fadeOut = this.progress.interpolate({ inputRange: [0, 1], outputRange: [1, 0] });
    return (
      <MenuLayer
        isOpen={isMoreActionActive}
        onRequestClose={() => this.close()}
        style={styles.area}
      >
        {isMoreActionActive && (
          <Animated.View style={[styles.backdrop, { opacity: this.progress }]}>
            <Pressable
              style={styles.fill}
              disabled={loading}
              accessibilityRole="button"
              accessibilityLabel="Close"
              onPress={() => this.close()}
            />
          </Animated.View>
        )}
        {isMoreActionActive &&
          Boolean(verticalData?.length || horizontalData?.length) &&
          this.drawPanel()}
        <Pressable
          style={[styles.button, loading && styles.busyButton]}
          disabled={loading}
          accessibilityRole="button"
          accessibilityLabel="Floating menu"
          accessibilityHint="Opens island menu"
          aria-expanded={isMoreActionActive}
          aria-disabled={loading}
          onPress={() => (isMoreActionActive ? this.close() : this.open())}
        >
          <Animated.Image
            source={icons.more}
            style={[styles.buttonPicture, { opacity: fadeOut, transform: [{ rotate: turn }] }]}
          />
          <Animated.Image
            source={icons.cancelSmall}
            style={[styles.buttonPicture, { opacity: this.progress }]}
          />
        </Pressable>
      </MenuLayer>
    );
  }
}

const tabKey = ({ name }: TabItem) => name;
const actionKey = ({ value }: FloatingMenuAction) => value;
const tabPlace = (_tabs: unknown, index: number) => ({
  index,
  length: rowHeight(),
  offset: index * rowHeight(),
});

/** Shows whether all cards of the app are open; whoever draws it answers the tap. */
export function ExpandOrCollapseAll(props: { item?: unknown; hideActiveText?: boolean }) {
  const styles = themedStyles();
  const isExpanded = useExpandMode();
  const label = isExpanded ? 'Collapse All' : 'Expand All';
  return (
    <View style={styles.expand}>
      <Image
        source={isExpanded ? icons.collapseAll : icons.expandAll}
        style={styles.picture}
        accessibilityLabel={label}
      />
      {!props.hideActiveText && <Text style={styles.actionName}>{label}</Text>}
    </View>
  );
}

/** Opens or closes all cards of the app, as a screen's action. */
export const expandAction: FloatingMenuAction = {
  value: 'expandOrCollapseAll',
  customRenderer: ExpandOrCollapseAll,
};

export function toggleExpandAll(): void {
  store.dispatch(setExpand(!store.getState().userPreferences.expandMode));
}

const themedStyles = themed(() => {
  const diameter = wp(13.87);
  const strip = stripHeight();
  return StyleSheet.create({
    area: { ...StyleSheet.absoluteFill, zIndex: 5, elevation: 5 },
    fill: { flex: 1 },
    backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
    frame: {
      position: 'absolute',
      right: wp(3.2),
      bottom: wp(8.53) / 1.5,
      width: wp(94),
      // Half a screen may be all that the app has.
      maxHeight: '90%',
      borderRadius: strip / 2,
      overflow: 'hidden',
      justifyContent: 'flex-end',
    },
    panel: {
      flexShrink: 1,
      borderRadius: strip / 2,
      overflow: 'hidden',
      backgroundColor: newColors.GREYSCALE_0,
    },
    content: { flex: 1 },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingHorizontal: wp(6.4),
      paddingTop: wp(5.33),
      paddingBottom: wp(2.67),
    },
    title: { ...typographyStyles.medium[18], color: newColors.GREYSCALE_100, flex: 1 },
    home: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(3.2),
      paddingVertical: wp(1.6),
      borderRadius: 100,
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    homePicture: { width: wp(4.27), height: wp(4.27), marginRight: wp(1.6), resizeMode: 'contain' },
    homeText: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    tab: {
      flexDirection: 'row',
      alignItems: 'center',
      height: rowHeight(),
      paddingHorizontal: wp(6.4),
    },
    pressed: { opacity: 0.5 },
    picture: { width: wp(6.4), height: wp(6.4), resizeMode: 'contain' },
    tabName: {
      ...typographyStyles.medium[14],
      color: newColors.GREY_SLATE,
      marginLeft: wp(3.2),
      flexShrink: 1,
    },
    currentTab: { color: newColors.ACCENT_BLUE },
    strip: { height: strip, borderRadius: strip / 2, backgroundColor: newColors.ACCENT_BLUE_0 },
    actions: {
      alignItems: 'center',
      gap: wp(2.13),
      paddingLeft: wp(5.33),
      paddingRight: strip,
    },
    action: { minWidth: 48, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
    actionName: { ...typographyStyles.medium[8], color: newColors.GREYSCALE_60, marginTop: 2 },
    expand: { alignItems: 'center' },
    waiting: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: 'rgba(50, 50, 50, 0.25)',
    },
    button: {
      position: 'absolute',
      right: wp(6.4),
      bottom: wp(8.53),
      width: diameter,
      height: diameter,
      borderRadius: diameter / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: newColors.ACCENT_BLUE,
      boxShadow: `0px 2px 6px ${newColors.GREYSCALE_100_2}`,
    },
    busyButton: { backgroundColor: newColors.ACCENT_NAVY_BLUE },
    buttonPicture: {
      position: 'absolute',
      width: wp(6.4),
      height: wp(6.4),
      resizeMode: 'contain',
      tintColor: '#ffffff',
    },
  });
});
