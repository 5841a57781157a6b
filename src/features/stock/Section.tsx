/*
 * Draws the building blocks of a stock page: a heading row over a raised card, whose last row may
 * be a button. Section keeps the card's content, foot and style for itself and hands its remaining
 * props to SectionHeading. The heading, info button, card and foot button are exported as well and
 * can stand alone. They hold no state: what a press does comes from the caller, and their looks
 * come from one shared style sheet that is asked for on each render.
 */
import type { ReactNode } from 'react';
import {
  Image,
  Platform,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Picture } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import type { ScreenHost } from '@/ui/host/types';
import { BlinkingCircle, DarkThemeTintIcon } from '@/ui/widgets';
import { FaqIcon } from './FaqIcon';

interface HeadingProps {
  title: string;
  isSemiBold?: boolean;
  /** In place of the usual one. */
  icon?: Picture;
  /** Marked as new in the app. */
  isNew?: boolean;
  /** The server's help page on the section; shown by `baseRef`. */
  faqUrl?: string;
  baseRef?: ScreenHost | null;
  /** Opens the section's own explanation. */
  onInfoPress?: () => void;
  /** Stands at the right end. */
  children?: ReactNode;
}

/**
 * The heading's `children` are left out because here `children` means the content of the card.
 * Something at the right end of the heading therefore needs SectionHeading on its own, with a Card
 * under it.
 */
export interface SectionProps extends Omit<HeadingProps, 'children'> {
  children: ReactNode;
  /** The last row of the card, as a button; not drawn when it would lead nowhere. */
  footLabel?: string;
  onFootPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** One block of a stock's tabs: a heading over a raised card, with a button at its foot. */
export function Section(props: SectionProps) {
  // Whatever is not named here goes on to the heading. A new prop meant for the card or the foot
  // has to be taken out on this line, while a new heading prop needs no change here.
  const { children, footLabel, onFootPress, style, ...heading } = props;
  return (
    <View style={[themedStyles().section, style]}>
      <SectionHeading {...heading} />
      <Card>
        {children}
        {footLabel && onFootPress && <FootButton label={footLabel} onPress={onFootPress} />}
      </Card>
    </View>
  );
}

export function SectionHeading(props: HeadingProps) {
  // The default icon steps in only when `icon` is undefined. `isSemiBold` and `children` are read
  // from `props` further down.
  const { title, icon = icons.stockAllocationLine, isNew, faqUrl, baseRef, onInfoPress } = props;
  const styles = themedStyles();
  return (
    <View style={styles.heading}>
      <Image source={icon} style={styles.icon} />
      <Text style={[styles.title, props.isSemiBold && styles.semiBold]} accessibilityRole="header">
        {title}
      </Text>
      {isNew && <BlinkingCircle circleStyle={styles.dot} />}
      <FaqIcon url={faqUrl} baseRef={baseRef} />
      {onInfoPress && <InfoButton label={title} onPress={onInfoPress} />}
      {props.children && <View style={styles.end}>{props.children}</View>}
    </View>
  );
}

/**
 * The label is the title of the section, so on "Peers" a screen reader says "About Peers" and
 * several such buttons on a page can be told apart. `hitSlop` lets a finger miss the small icon by
 * 12 on each side.
 */
export function InfoButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Tappable
      onPress={onPress}
      hitSlop={12}
      accessibilityRole="button"
      accessibilityLabel={`About ${label}`}
    >
      <Image source={icons.infoSingle} style={themedStyles().info} />
    </Tappable>
  );
}

/** The raised surface that a block's content stands on. */
export function Card({ children, style }: { children?: ReactNode; style?: StyleProp<ViewStyle> }) {
  // The caller's style comes last, so it wins over the card's own background, radius or shadow.
  return <View style={[themedStyles().card, style]}>{children}</View>;
}

interface FootButtonProps {
  label: string;
  onPress?: () => void;
  isDisabled?: boolean;
}

/** The full-width last row of a card, which leads on. */
export function FootButton({ label, onPress, isDisabled = false }: FootButtonProps) {
  // `isDisabled` works in three places: the Pressable ignores presses, `aria-disabled` tells
  // assistive tools, and the inner view turns faint. The fading sits on the inner view so that the
  // line above the row keeps its full strength.
  const styles = themedStyles();
  return (
    <Pressable
      style={({ pressed }) => [styles.foot, pressed && styles.pressed]}
      accessibilityRole="button"
      accessibilityLabel={label.trim()}
      aria-disabled={isDisabled}
      disabled={isDisabled}
      onPress={onPress}
    >
      <View style={[styles.footContent, isDisabled && styles.faint]}>
        <Text style={styles.footLabel}>{label}</Text>
        <DarkThemeTintIcon
          source={icons.rightSmallChevron}
          iconTintColor={newColors.WHITE}
          style={styles.chevron}
        />
      </View>
    </Pressable>
  );
}

/**
 * The foot repeats the card's bottom radius of wp(2.13), so that its pressed background follows
 * the rounded corners; change the two together. Android draws the shadow from `elevation`, the
 * other platforms from `boxShadow`.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    section: { marginTop: hp(3.94), marginHorizontal: wp(3) },
    heading: {
      flexDirection: 'row',
      flexShrink: 1,
      alignItems: 'center',
      marginBottom: hp(1.48),
    },
    icon: { width: wp(6.4), height: wp(6.4), marginRight: wp(2.13), resizeMode: 'contain' },
    title: { ...typographyStyles.medium[18], color: newColors.GREYSCALE_100, flexShrink: 1 },
    semiBold: typographyStyles.semiBold[18],
    dot: { marginLeft: wp(1.6), marginRight: 0 },
    info: { width: wp(5.33), height: wp(5.33), marginLeft: wp(2), resizeMode: 'contain' },
    end: { flexGrow: 1, flexShrink: 1, alignItems: 'flex-end' },
    card: {
      backgroundColor: newColors.GREYSCALE_0,
      borderRadius: wp(2.13),
      ...Platform.select({
        android: { elevation: 2 },
        default: { boxShadow: '0px 1px 4px rgba(0, 0, 0, 0.12)' },
      }),
    },
    foot: {
      borderTopWidth: 1,
      borderTopColor: newColors.ACCENT_BLUE_10,
      borderBottomLeftRadius: wp(2.13),
      borderBottomRightRadius: wp(2.13),
    },
    footContent: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
    },
    pressed: { backgroundColor: newColors.ACCENT_BLUE_0 },
    faint: { opacity: 0.2 },
    footLabel: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    chevron: { width: wp(3.2), height: wp(3.2), resizeMode: 'contain' },
  }),
);
