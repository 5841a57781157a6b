/*
 * Draws the small pieces of a portfolio page: a gradient card, the text on it, a tag that can be
 * pressed and a notice for an empty list. None of them keeps state; what they show comes from
 * props, except that the notice reads the session to tell a guest from a signed-in user. Styles
 * given by the caller stand behind the built-in ones in the style arrays, so they win where both
 * set the same value. The style sheet is reached by calling `styles()` during render.
 */
import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  type ActivityIndicatorProps,
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { LOGIN_SIGNUP } from '@/core/constants';
import { colors, hp, icons, themed, typographyStyles, wp } from '@/core/theme';
import { LinearGradient } from '@/platform/gradient';
import { Tappable } from '@/platform/tappable';
import { useSession } from '@/ui/host/session';

/**
 * The child is drawn inside the gradient, which brings the padding and the rounded corners.
 */
interface GradientCardProps {
  child?: ReactNode;
  GradientCardMainView?: StyleProp<ViewStyle>;
}

/** The blue card with the totals of a list. */
export const GradientCardForDetail = ({ child, GradientCardMainView }: GradientCardProps) => (
  <LinearGradient
    colors={[colors.gradientCardStartColor, colors.gradientCardEndColor]}
    style={[styles().card, GradientCardMainView]}
  >
    {child}
  </LinearGradient>
);

interface CardDetailTextProps extends ActivityIndicatorProps {
  Name?: string | null;
  /** Shows `secondName` behind the name, in normal weight. */
  biPartValues?: boolean;
  secondName?: string | null;
  enableLoader?: boolean;
  /** Shows that the value is on its way, where the loader is enabled. */
  isLoading?: boolean;
  CardTextView?: StyleProp<ViewStyle>;
  CardText?: StyleProp<TextStyle>;
  CardText2?: StyleProp<TextStyle>;
}

/**
 * Stands in for a name that is null, undefined or empty, since `||` treats the three alike. The
 * second name falls back to it as well.
 */
const UNNAMED = 'Unnamed';

/** One text on such a card. */
export function CardDetailText(props: CardDetailTextProps) {
  const { Name, biPartValues, secondName, enableLoader, isLoading } = props;
  // `indicator` is spread behind the default size and colour of the spinner, so a `size` or
  // `color` from the caller replaces them.
  const { CardTextView, CardText, CardText2, ...indicator } = props;
  const text = [styles().cardText, CardText];
  const drawText = () => {
    // Both flags are needed: `isLoading` without `enableLoader` leaves the text on display.
    if (enableLoader && isLoading) {
      return <ActivityIndicator size="small" color={colors.textWhite} {...indicator} />;
    }
    // A text with a loader has one part even if `biPartValues` is set: with both flags on and the
    // loading over, `Name` is drawn and `secondName` is left out.
    if (!biPartValues || enableLoader) {
      return (
        <Text style={text} numberOfLines={2}>
          {Name || UNNAMED}
        </Text>
      );
    }
    // The second text is nested in the first, so both flow and wrap as one paragraph. The explicit
    // space is needed because JSX drops the line break between the two.
    return (
      <Text style={text}>
        {Name || UNNAMED}{' '}
        <Text style={[text, styles().normalWeight, CardText2]}>{secondName || UNNAMED}</Text>
      </Text>
    );
  };
  return <View style={[styles().cardTextView, CardTextView]}>{drawText()}</View>;
}

/**
 * `style` is left out of the accepted props because the tag computes its own from the pressed
 * state; `SortingTagMainView` is the way to change the look.
 */
interface SortingTagProps extends Omit<PressableProps, 'style'> {
  TagText?: string;
  /** The blue down arrow unless given. */
  icon?: ImageSourcePropType;
  SortingTagMainView?: StyleProp<ViewStyle>;
  TagTextView?: StyleProp<ViewStyle>;
  TagTextStyle?: StyleProp<TextStyle>;
  ImageView?: StyleProp<ViewStyle>;
  ImageStyle?: StyleProp<ImageStyle>;
}

/** What a list is limited to or sorted by, and the way to choose otherwise. */
export function SortingTagWithIcon(props: SortingTagProps) {
  const { TagText, icon, SortingTagMainView, TagTextView, TagTextStyle, ...rest } = props;
  // What remains in `pressable` is spread behind the role, the label and the hit area, so a caller
  // can replace these, but ahead of `style`, which it can't.
  const { ImageView, ImageStyle: pictureStyle, ...pressable } = rest;
  return (
    <Tappable
      accessibilityRole="button"
      accessibilityLabel={TagText}
      hitSlop={8}
      {...pressable}
      style={({ pressed }) => [styles().tag, SortingTagMainView, pressed && styles().pressed]}
    >
      <View style={[styles().tagTextView, TagTextView]}>
        <Text style={[styles().tagText, TagTextStyle]}>{TagText}</Text>
      </View>
      <View style={ImageView}>
        <Image source={icon ?? icons.arrowDownBlue} style={[styles().tagIcon, pictureStyle]} />
      </View>
    </Tappable>
  );
}

/** In place of the sales of somebody who has made none, or who is not signed in. */
export function EmptyTransaction({ mainView }: { mainView?: StyleProp<ViewStyle> }) {
  // Being a guest changes the heading alone; the picture and the message below are the same for
  // both.
  const { isGuestUser } = useSession().userState;
  return (
    <View style={[styles().empty, mainView]}>
      <Image
        source={require('@/assets/icons/portfolio/holdingsIllustration.png')}
        style={styles().picture}
      />
      <Text style={styles().heading} accessibilityRole="header">
        {isGuestUser ? LOGIN_SIGNUP : 'No Transactions yet'}
      </Text>
      <Text style={styles().message}>
        You haven't made any transactions so far, all your transaction history will show up here
      </Text>
    </View>
  );
}

/**
 * `flexShrink: 1` lets a long text wrap within a row, as React Native doesn't shrink a view by
 * default.
 */
const styles = themed(() =>
  StyleSheet.create({
    card: {
      borderRadius: 5,
      padding: '5%',
      marginVertical: wp(1),
      boxShadow: '0px 1px 5px rgba(0, 0, 0, 0.1)',
      elevation: 2,
    },
    cardTextView: { flexShrink: 1 },
    cardText: {
      ...typographyStyles.medium[14],
      color: colors.textWhite,
      textAlignVertical: 'center',
    },
    normalWeight: typographyStyles.regular[14],
    tag: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
    pressed: { opacity: 0.5 },
    tagTextView: { flexShrink: 1 },
    tagText: { ...typographyStyles.medium[12], color: colors.black },
    tagIcon: { width: wp(3.2), height: wp(3.2), marginLeft: wp(1.6), resizeMode: 'contain' },
    empty: { alignItems: 'center', justifyContent: 'center', padding: wp(6.4) },
    picture: { width: wp(53), height: wp(40), resizeMode: 'contain' },
    heading: {
      ...typographyStyles.bold[16],
      color: colors.greyishBrown,
      textAlign: 'center',
      marginTop: hp(2.46),
    },
    message: {
      ...typographyStyles.regular[14],
      color: colors.greyishBrown,
      textAlign: 'center',
      marginTop: hp(1.48),
    },
  }),
);
