import type { ReactNode, Ref } from 'react';
import {
  Image,
  type ImageSourcePropType,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { colors, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { ModalBox, type ModalBoxProps } from './ModalBox';
import { SheetFrame } from './SheetFrame';
import type { SheetHandle } from './SVRBSheet';
import { SVScrollView } from './SVScrollView';

type PressableRest = Omit<PressableProps, 'style' | 'children'>;

export interface TagNameWithIconProps {
  TagName?: string;
  Icon?: ImageSourcePropType;
  disableIcon?: boolean;
  headingContainer?: StyleProp<ViewStyle>;
  headingText?: StyleProp<TextStyle>;
}

/** A heading with a picture before it. */
export function TagNameWithIcon({ TagName = 'WATCHLISTS', ...props }: TagNameWithIconProps) {
  const styles = themedStyles();
  return (
    <View style={[styles.headingRow, props.headingContainer]}>
      {!props.disableIcon && (
        <Image
          source={props.Icon ?? require('@/assets/icons/portfolio/watchlistIcon.png')}
          style={styles.icon}
        />
      )}
      <Text style={[styles.headingText, props.headingText]} accessibilityRole="header">
        {TagName}
      </Text>
    </View>
  );
}

export interface ActionButtonWithIconProps extends PressableRest {
  Icon?: ImageSourcePropType;
  ActionText?: string;
  actionContainer?: StyleProp<ViewStyle>;
  /** Style of the room between picture and text. */
  gapMaintainer?: StyleProp<ViewStyle>;
  actionText?: StyleProp<TextStyle>;
}

export function ActionButtonWithIcon(props: ActionButtonWithIconProps) {
  const { Icon, ActionText = 'New Watchlist', actionContainer, ...rest } = props;
  const { gapMaintainer, actionText, ...pressable } = rest;
  const styles = themedStyles();
  return (
    <Tappable
      hitSlop={10}
      accessibilityRole="button"
      accessibilityLabel={ActionText}
      {...pressable}
      style={[styles.actionRow, actionContainer]}
    >
      <Image source={Icon ?? require('@/assets/icons/portfolio/addIcon.png')} style={styles.icon} />
      <View style={[styles.gap, gapMaintainer]} />
      <Text style={[styles.actionText, actionText]}>{ActionText}</Text>
    </Tappable>
  );
}

export interface WatchListItemStatProps {
  itemCount?: number;
  itemText?: string;
  itemClass?: string;
  containerStyles?: StyleProp<ViewStyle>;
}

/** How many stocks rose, or fell. */
export function WatchListItemStat(props: WatchListItemStatProps) {
  const styles = themedStyles();
  const isPositive = props.itemClass === 'positive';
  return (
    <View style={[styles.stat, props.containerStyles]} accessible>
      <Image source={isPositive ? icons.trendUpSmall : icons.trendDownSmall} style={styles.trend} />
      <Text style={[styles.count, isPositive ? styles.gain : styles.loss]}>{props.itemCount}</Text>
      <Text style={styles.countLabel}>{props.itemText}</Text>
    </View>
  );
}

export interface ListItemProps extends PressableRest {
  name?: string;
  description?: string;
  gainersCount?: number;
  losersCount?: number;
  onDeleteIconPress?: () => void;
}

/** The card of one watchlist. */
export function ListItem(props: ListItemProps) {
  const { name, description, gainersCount, losersCount, onDeleteIconPress, ...pressable } = props;
  const styles = themedStyles();
  // The delete button stands beside the pressable, not in it: a screen reader reaches both.
  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="button"
        {...pressable}
        style={({ pressed }) => [styles.cardContent, pressed && styles.pressed]}
      >
        <Text style={styles.name}>{name}</Text>
        {Boolean(description) && <Text style={styles.description}>{description}</Text>}
        <View style={styles.stats}>
          <WatchListItemStat itemCount={gainersCount} itemText="Gainers" itemClass="positive" />
          <WatchListItemStat
            itemCount={losersCount}
            itemText="Losers"
            itemClass="negative"
            containerStyles={styles.losers}
          />
          <Image source={icons.rightSmallChevron} style={styles.chevron} />
        </View>
      </Pressable>
      <Tappable
        style={styles.deleteButton}
        hitSlop={10}
        accessibilityRole="button"
        accessibilityLabel={`Delete ${name ?? ''}`.trim()}
        onPress={() => onDeleteIconPress?.()}
      >
        <Image source={require('@/assets/icons/delete.png')} style={styles.deleteIcon} />
      </Tappable>
    </View>
  );
}

export interface PopUpbuttonProps extends PressableRest {
  buttonName: string;
  buttonMainView?: StyleProp<ViewStyle>;
  buttonNameText?: StyleProp<TextStyle>;
}

/** The outlined button of the confirmation sheets. */
export function PopUpbutton(props: PopUpbuttonProps) {
  const { buttonName, buttonMainView, buttonNameText, ...pressable } = props;
  const styles = themedStyles();
  return (
    <Tappable
      hitSlop={6}
      accessibilityRole="button"
      accessibilityLabel={buttonName}
      {...pressable}
      style={({ pressed }) => [styles.popUpButton, buttonMainView, pressed && styles.pressed]}
    >
      <Text style={[styles.popUpText, buttonNameText]}>{buttonName}</Text>
    </Tappable>
  );
}

export interface CreateNewWatchlistProps extends Omit<ModalBoxProps, 'children' | 'ref'> {
  /** The creation form. */
  child?: ReactNode;
  closeDialog: () => void;
  /** Receives the box, to open and close it. */
  PopupRef?: Ref<SheetHandle>;
}

export function CreateNewWatchlist(props: CreateNewWatchlistProps) {
  const { child, closeDialog, PopupRef, ...box } = props;
  return (
    <ModalBox height="55%" swipeArea={20} {...box} ref={PopupRef}>
      <SheetFrame title="Create New Watchlist" onClose={closeDialog}>
        <SVScrollView>{child}</SVScrollView>
      </SheetFrame>
    </ModalBox>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    icon: { width: wp(6), height: wp(6), resizeMode: 'contain' },
    headingRow: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: wp(2),
    },
    headingText: { ...typographyStyles.regular[16], color: colors.black, flexShrink: 1 },
    actionRow: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
    gap: { width: wp(2) },
    actionText: { ...typographyStyles.medium[14], color: colors.primary_color, flexShrink: 1 },
    stat: { flexDirection: 'row', alignItems: 'baseline' },
    trend: { width: wp(4.27), height: wp(4.27), resizeMode: 'contain' },
    count: { ...typographyStyles.medium[15], marginHorizontal: wp(1) },
    gain: { color: newColors.ACCENT_GREEN },
    loss: { color: newColors.ACCENT_RED },
    countLabel: { ...typographyStyles.medium[10], color: newColors.GREYSCALE_80 },
    card: {
      borderRadius: wp(2.12),
      backgroundColor: newColors.GEMDARK2,
      boxShadow: '2px 3px 4px rgba(0, 0, 0, 0.2)',
    },
    cardContent: { padding: wp(4.27) },
    pressed: { opacity: 0.7 },
    name: {
      ...typographyStyles.medium[18],
      color: newColors.GREYSCALE_100,
      marginRight: wp(10),
    },
    description: {
      ...typographyStyles.medium[12],
      color: newColors.GREYSCALE_80,
      marginTop: wp(1),
    },
    stats: { flexDirection: 'row', alignItems: 'flex-end', marginTop: wp(4.27) },
    losers: { flex: 1, marginLeft: wp(4.27) },
    chevron: {
      width: wp(3.2),
      height: wp(3.2),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    deleteButton: { position: 'absolute', top: wp(4.27), right: wp(4.27) },
    deleteIcon: { width: wp(6.4), height: wp(6.4), resizeMode: 'contain' },
    popUpButton: {
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: wp(9),
      paddingVertical: wp(3),
      borderRadius: wp(1.07),
      borderWidth: 0.5,
      borderColor: newColors.ACCENT_BLUE,
      backgroundColor: newColors.GREYSCALE_0,
    },
    popUpText: {
      ...typographyStyles.bold[12],
      color: newColors.ACCENT_BLUE,
      textTransform: 'uppercase',
    },
  }),
);
