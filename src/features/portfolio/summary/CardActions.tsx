/*
 * Draws the band of buttons at the foot of a card. `CardActions` places up to two of them, and
 * `CardAction` is the single pressable text with its chevron, which the analysis card also uses by
 * itself when it is open. Neither keeps state; what a press does comes from the caller.
 */
import {
  Image,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
} from 'react-native';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';

/**
 * The text alone decides whether an end is drawn: a handler without a text is never reached, and a
 * text without a handler still shows.
 */
export interface CardActionsProps {
  leftActionBtnText?: string;
  handleLeftAction?: () => void;
  leftActionBtnTextStyle?: StyleProp<TextStyle>;
  leftActionIconStyle?: StyleProp<ImageStyle>;
  /**
   * Put in the negative so that leaving it out keeps the chevron. It is turned round into
   * `hasChevron` below, and the right end has no such choice.
   */
  hideLeftActionChevronIcon?: boolean;
  rightActionBtnText?: string;
  handleRightAction?: () => void;
}

/** The foot of a card: one way on at each end. Without a text an end has none. */
export function CardActions(props: CardActionsProps) {
  // The divider comes with the right action, so a band with only a left one has no stray line.
  const { leftActionBtnText, rightActionBtnText } = props;
  return (
    <View style={styles().band}>
      {leftActionBtnText && (
        <CardAction
          text={leftActionBtnText}
          textStyle={props.leftActionBtnTextStyle}
          iconStyle={props.leftActionIconStyle}
          hasChevron={!props.hideLeftActionChevronIcon}
          onPress={props.handleLeftAction}
        />
      )}
      {rightActionBtnText && (
        <>
          <View style={styles().divider} />
          <CardAction text={rightActionBtnText} onPress={props.handleRightAction} />
        </>
      )}
    </View>
  );
}

interface CardActionProps {
  text: string;
  textStyle?: StyleProp<TextStyle>;
  iconStyle?: StyleProp<ImageStyle>;
  hasChevron?: boolean;
  onPress?: () => void;
}

export function CardAction(props: CardActionProps) {
  // The default covers callers that do not mention the chevron; only an explicit false takes it
  // away.
  const { text, textStyle, iconStyle, hasChevron = true, onPress } = props;
  return (
    <Tappable
      style={({ pressed }) => [styles().action, pressed && styles().pressed]}
      accessibilityRole="button"
      accessibilityLabel={text}
      onPress={onPress}
    >
      <Text style={[styles().text, textStyle]} numberOfLines={2}>
        {text}
      </Text>
      {hasChevron && <Image source={icons.rightSmallChevron} style={[styles().icon, iconStyle]} />}
    </Tappable>
  );
}

/**
 * Both `action` and `text` may shrink, so two long texts share the band and wrap to a second line
 * instead of pushing each other out of the card. The minimum height keeps a one-line action as
 * tall to press.
 */
const styles = themed(() =>
  StyleSheet.create({
    band: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      borderTopWidth: 1,
      borderTopColor: newColors.ACCENT_BLUE_10,
      borderBottomLeftRadius: wp(2.13),
      borderBottomRightRadius: wp(2.13),
      backgroundColor: newColors.ACCENT_BLUE_02,
    },
    divider: { width: 1, backgroundColor: newColors.ACCENT_BLUE_10 },
    action: {
      flexShrink: 1,
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 44,
      paddingHorizontal: wp(3.2),
      paddingVertical: wp(2.67),
    },
    pressed: { opacity: 0.6 },
    text: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100, flexShrink: 1 },
    icon: {
      width: wp(3.2),
      height: wp(3.2),
      marginLeft: wp(1.6),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
  }),
);
