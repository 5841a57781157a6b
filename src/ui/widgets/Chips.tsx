import { useEffect, useRef } from 'react';
import {
  Animated,
  type ColorValue,
  Image,
  type ImageSourcePropType,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { useIsDark } from './useIsDark';

export interface ChipsProps extends Omit<PressableProps, 'style' | 'children'> {
  name?: string | null;
  selected?: boolean;
  /** The badge arrow points up (ascending) when true. */
  doubleSelection?: boolean;
  /** No order badge, even when selected. */
  disableImage?: boolean;
  source?: ImageSourcePropType;
  showDownArrow?: boolean;
  showIcon?: boolean;
  iconImg?: ImageSourcePropType;
  inactivePillColor?: ColorValue;
  chipsMainView?: StyleProp<ViewStyle>;
  chipTextStyle?: StyleProp<TextStyle>;
}

const TURN_MS = 500;

/** A sort chip. */
export function CHIPS(props: ChipsProps) {
  const {
    name,
    selected = false,
    doubleSelection = false,
    disableImage = false,
    source,
    showDownArrow,
    showIcon,
    iconImg,
    inactivePillColor,
    chipsMainView,
    chipTextStyle,
    ...pressable
  } = props;
  const styles = themedStyles();
  const isDark = useIsDark();
  // 1 is half a turn: the picture is an arrow up, and a chip begins with its arrow down.
  const turn = useRef(new Animated.Value(1)).current;
  const showsOrder = selected && !disableImage;

  useEffect(() => {
    if (!showsOrder) return;
    const movement = Animated.timing(turn, {
      toValue: doubleSelection ? 0 : 1,
      duration: TURN_MS,
      useNativeDriver: true,
    });
    movement.start();
    return () => movement.stop();
  }, [showsOrder, doubleSelection, turn]);

  const selectedColor = isDark ? newColors.WHITE : newColors.ACCENT_BLUE;
  const color = selected ? selectedColor : inactivePillColor || newColors.GREYSCALE_80;
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });
  const label = name || 'missing key';
  const isButton = Boolean(pressable.onPress);
  return (
    <Tappable
      hitSlop={HIT_SLOP}
      accessibilityRole={isButton ? 'button' : 'text'}
      accessibilityLabel={label}
      focusable={isButton}
      aria-selected={selected}
      {...pressable}
      style={({ pressed }) => [
        styles.chip,
        selected && styles.selected,
        pressed && isButton && (selected ? styles.selectedPressed : styles.pressed),
        chipsMainView,
      ]}
    >
      {showIcon && iconImg != null && <Image source={iconImg} style={styles.icon} />}
      <Text style={[styles.label, { color }, chipTextStyle]}>{label}</Text>
      {showDownArrow === true && (
        <Image source={icons.rightVSmallChevron} style={styles.downArrow} />
      )}
      {showsOrder && (
        <View style={styles.badge}>
          <Animated.Image
            source={source ?? icons.upArrowSmall}
            style={[styles.arrow, { transform: [{ rotate }] }]}
          />
        </View>
      )}
    </Tappable>
  );
}

const HIT_SLOP = { top: 12, bottom: 12, left: 5, right: 5 };

const themedStyles = themed(() =>
  StyleSheet.create({
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(3.2),
      paddingVertical: 7,
      marginRight: wp(2.67),
      borderRadius: 4,
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: `0px 1px 3px ${newColors.shadowColor_0}`,
    },
    selected: { backgroundColor: newColors.ACCENT_BLUE_10 },
    pressed: { backgroundColor: newColors.GREYSCALE_40 },
    selectedPressed: { backgroundColor: newColors.ACCENT_BLUE_20 },
    label: typographyStyles.medium[10],
    icon: { width: 12, height: 12, marginRight: 12, resizeMode: 'contain' },
    downArrow: {
      width: 15,
      height: 15,
      resizeMode: 'contain',
      transform: [{ rotate: '90deg' }],
    },
    badge: {
      position: 'absolute',
      top: -5,
      right: -5,
      width: 14,
      height: 14,
      borderRadius: 7,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: `0px 1px 2px ${newColors.shadowColor_0}`,
    },
    arrow: { width: 8, height: 8, resizeMode: 'contain' },
  }),
);
