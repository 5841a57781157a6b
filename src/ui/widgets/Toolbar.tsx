import {
  memo,
  type ReactNode,
  type Ref,
  type RefObject,
  useEffect,
  useImperativeHandle,
  useRef,
} from 'react';
import {
  type ColorValue,
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  Keyboard,
  type StyleProp,
  StyleSheet,
  Text,
  type TextInputInstance,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { type ToolbarState, ToolbarStates } from '@/core/constants';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { WrappedTextInput } from './themedControls';

export interface ToolbarHandle {
  /** Puts the cursor into the search field, if there is one. */
  focusSearchBar(): void;
}

/** What the two icons need of the screen's navigation. */
export interface ToolbarNavigation {
  goBack?: () => void;
  openDrawer?: () => void;
}

export interface ToolbarProps {
  ref?: Ref<ToolbarHandle>;
  title?: string;
  backButton?: boolean;
  drawerMenu?: boolean;
  navigation?: ToolbarNavigation;
  /** Takes the place of the large title's text. */
  customTitle?: ReactNode;
  /** Takes the place of everything but the back icon in the short state. */
  customShortTitle?: ReactNode;
  toolbarState?: ToolbarState;
  /** States that the bar must not take; it draws the next larger one instead. */
  disabledToolbarState?: ToolbarState | readonly ToolbarState[];
  hideBottomBorder?: boolean;
  toolbarLeftStyle?: StyleProp<ViewStyle>;
  toolbarStyle?: StyleProp<ViewStyle>;
  bgColor?: ColorValue;
  /** The actions, usually `ImageButton`s. */
  children?: ReactNode;
  /** A search field in place of the title. */
  showSearch?: boolean;
  hideSearch?: () => void;
  onChangeText?: (text: string) => void;
  searchPlaceholder?: string;
  search?: () => void;
  /** Keeps the cursor in the search field. */
  isFocused?: boolean;
}

const ORDER: readonly ToolbarState[] = [
  ToolbarStates.WITH_LARGE_TITLE,
  ToolbarStates.WITH_SHORT_TITLE,
  ToolbarStates.NOT_VISIBLE,
];

/** The requested state, or the next larger one that is allowed. The large title always is. */
export function getShownToolbarState(
  requested: ToolbarState | undefined,
  disabled: ToolbarProps['disabledToolbarState'],
): ToolbarState {
  const forbidden = Array.isArray(disabled) ? disabled : [disabled];
  let at = Math.max(ORDER.indexOf(requested ?? null), 0);
  while (at > 0 && forbidden.includes(ORDER[at])) at -= 1;
  return ORDER[at];
}

/** The header of a screen: a title with its actions, or a search field. */
export const Toolbar = memo((props: ToolbarProps) => {
  const { ref, showSearch, toolbarState, disabledToolbarState, hideBottomBorder } = props;
  const styles = themedStyles();
  const field = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => ({ focusSearchBar: () => field.current?.focus() }), []);
  useEffect(() => {
    if (props.isFocused) field.current?.focus();
  });

  const border = !hideBottomBorder && styles.border;
  if (showSearch) return <SearchBar {...props} fieldRef={field} border={border} />;

  const state = getShownToolbarState(toolbarState, disabledToolbarState);
  if (state === ToolbarStates.NOT_VISIBLE) return null;

  const { navigation } = props;
  const backIcon = props.backButton && (
    <ImageButton
      source={icons.back}
      menuItem={styles.leadingIcon}
      accessibilityLabel="Go Back"
      accessibilityHint="Navigates to the previous screen"
      onPress={() => navigation?.goBack?.()}
    />
  );
  const background = { backgroundColor: props.bgColor ?? newColors.GREYSCALE_0 };

  const isShort = state === ToolbarStates.WITH_SHORT_TITLE;
  if (isShort && props.customShortTitle) {
    return (
      <View style={[styles.shortBar, background, border]}>
        {backIcon}
        {props.customShortTitle}
      </View>
    );
  }

  const menuIcon = props.drawerMenu && (
    <ImageButton
      source={icons.hamburger}
      menuItem={styles.leadingIcon}
      accessibilityLabel="Drawer Menu"
      accessibilityHint="Opens the side menu"
      onPress={() => navigation?.openDrawer?.()}
    />
  );
  if (isShort) {
    return (
      <View style={[styles.shortBar, background, border, props.toolbarStyle]}>
        {backIcon}
        {menuIcon}
        <Text style={styles.shortTitle} numberOfLines={1} accessibilityRole="header">
          {props.title}
        </Text>
        <View style={styles.actions}>{props.children}</View>
      </View>
    );
  }
  return (
    <View style={[styles.largeBar, background, border, props.toolbarStyle]}>
      <View style={[styles.column, props.toolbarLeftStyle]}>
        {backIcon}
        {menuIcon}
        {props.customTitle ?? (
          <Text style={styles.largeTitle} numberOfLines={2} accessibilityRole="header">
            {props.title}
          </Text>
        )}
      </View>
      <View style={[styles.actions, styles.pinnedActions]}>{props.children}</View>
    </View>
  );
});

interface SearchBarProps extends ToolbarProps {
  fieldRef: RefObject<TextInputInstance | null>;
  border: StyleProp<ViewStyle>;
}

function SearchBar(props: SearchBarProps) {
  const { fieldRef, search, onChangeText } = props;
  const styles = themedStyles();
  return (
    <View
      style={[
        styles.shortBar,
        { backgroundColor: props.bgColor ?? newColors.GREYSCALE_0 },
        props.border,
        props.toolbarStyle,
      ]}
    >
      <ImageButton
        source={icons.back}
        menuItem={styles.leadingIcon}
        accessibilityLabel="Go Back"
        accessibilityHint="Navigates to the previous screen"
        onPress={() => props.hideSearch?.()}
      />
      <View style={styles.searchArea}>
        <WrappedTextInput
          ref={fieldRef}
          style={styles.searchField}
          autoFocus
          placeholder={props.searchPlaceholder || 'Search'}
          placeholderTextColor={newColors.GREYSCALE_80}
          accessibilityLabel="Tap me!"
          accessibilityHint="To search stocks"
          returnKeyType={search ? 'search' : 'done'}
          enablesReturnKeyAutomatically
          submitBehavior="submit"
          onChangeText={onChangeText}
          onSubmitEditing={() => (search ? search() : Keyboard.dismiss())}
        />
        <ImageButton
          source={icons.clearCircle}
          accessibilityLabel="Clear"
          accessibilityHint="Empties the search field"
          onPress={() => {
            fieldRef.current?.clear();
            fieldRef.current?.focus();
            onChangeText?.('');
          }}
        />
      </View>
    </View>
  );
}

export interface ImageButtonProps {
  source: ImageSourcePropType;
  onPress?: () => unknown;
  /** Called after `onPress`, unless that gave back a true value. */
  onPressIn?: () => void;
  tintColor?: ColorValue;
  menuItem?: StyleProp<ImageStyle>;
  mainContainer?: StyleProp<ViewStyle>;
  disabled?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  /** Tells a screen reader what the picture tells the others: it is set already. */
  isOn?: boolean;
}

/** An icon to press, as toolbars hold them. */
export function ImageButton(props: ImageButtonProps) {
  const { source, onPress, onPressIn, tintColor, menuItem, mainContainer } = props;
  return (
    <Tappable
      style={({ pressed }) => [mainContainer, (pressed || props.disabled) && { opacity: 0.5 }]}
      hitSlop={13}
      disabled={props.disabled}
      accessibilityRole="button"
      accessibilityLabel={props.accessibilityLabel}
      accessibilityHint={props.accessibilityHint}
      aria-selected={props.isOn}
      onPress={() => {
        if (!onPress?.()) onPressIn?.();
      }}
    >
      <Image
        source={source}
        style={[themedStyles().icon, Boolean(tintColor) && { tintColor }, menuItem]}
      />
    </Tappable>
  );
}

export interface TextButtonProps {
  name: string;
  color?: ColorValue;
  textStyle?: StyleProp<TextStyle>;
  buttonStyle?: StyleProp<ViewStyle>;
  onPress?: () => void;
}

export function TextButton({ name, color, textStyle, buttonStyle, onPress }: TextButtonProps) {
  return (
    <Tappable
      style={[themedStyles().textButton, { backgroundColor: color }, buttonStyle]}
      hitSlop={6}
      accessibilityRole="button"
      accessibilityLabel={name}
      onPress={onPress}
    >
      <Text style={textStyle}>{name}</Text>
    </Tappable>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    border: { borderBottomWidth: 0.8, borderBottomColor: newColors.GREYSCALE_50_15 },
    shortBar: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 56,
      paddingHorizontal: wp(4.27),
      paddingVertical: wp(2.67),
    },
    shortTitle: {
      ...typographyStyles.semiBold[20],
      color: newColors.GREYSCALE_100,
      flex: 1,
      marginRight: wp(2.13),
    },
    largeBar: { paddingHorizontal: wp(4.27), paddingVertical: wp(4.27) },
    column: { alignItems: 'flex-start' },
    largeTitle: {
      ...typographyStyles.semiBold[28],
      color: newColors.GREYSCALE_100,
      marginTop: wp(3.2),
    },
    actions: { flexDirection: 'row', alignItems: 'center' },
    pinnedActions: { position: 'absolute', top: wp(4.27), right: wp(4.27) },
    icon: { width: wp(6.4), height: wp(6.4), resizeMode: 'contain' },
    leadingIcon: { marginRight: wp(4.27) },
    searchArea: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(4.27),
      borderRadius: 100,
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    searchField: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      flex: 1,
      minWidth: 0,
      minHeight: 44,
    },
    textButton: {
      alignItems: 'center',
      justifyContent: 'center',
      minWidth: wp(18),
      minHeight: 32,
      borderRadius: wp(6),
    },
  }),
);
