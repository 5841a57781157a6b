import {
  type ColorValue,
  Image,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';

export interface SwitchOption<Value = unknown> {
  name: string;
  value: Value;
  /** For a segment that opens a further choice. */
  showDropdownIcon?: boolean;
}

export interface ToggleSwitchProps<Option extends SwitchOption> {
  data: readonly Option[];
  active?: Option['value'];
  activeColor?: ColorValue;
  /** Also called for the segment that is active already. */
  onSwitchPress: (option: Option) => void;
  containerStyles?: StyleProp<ViewStyle>;
}

/** A choice of two or three segments of equal width. */
export function ToggleSwitch<Option extends SwitchOption>(props: ToggleSwitchProps<Option>) {
  const { data, active, activeColor = newColors.GREYSCALE_100, onSwitchPress } = props;
  const styles = themedStyles();
  return (
    <View style={[styles.row, props.containerStyles]} accessibilityRole="radiogroup">
      {data.map((option, index) => {
        const isActive = option.value === active;
        return (
          <Tappable
            key={index}
            style={[
              styles.segment,
              isActive && styles.active,
              isActive && { borderColor: activeColor },
            ]}
            hitSlop={HIT_SLOP}
            accessibilityRole="radio"
            accessibilityLabel={option.name}
            aria-checked={isActive}
            onPress={() => onSwitchPress(option)}
          >
            <Text style={[styles.label, isActive && { color: activeColor }]} numberOfLines={2}>
              {option.name}
            </Text>
            {option.showDropdownIcon && (
              <Image source={icons.rightSmallChevron} style={styles.chevron} />
            )}
          </Tappable>
        );
      })}
    </View>
  );
}

const HIT_SLOP = { top: 6, bottom: 6 };

const themedStyles = themed(() =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      marginHorizontal: wp(4.27),
      borderRadius: 5,
      backgroundColor: newColors.GREYSCALE_10,
    },
    segment: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 34,
      paddingHorizontal: wp(1),
      borderWidth: 1,
      borderColor: 'transparent',
      borderRadius: 5,
    },
    active: { backgroundColor: newColors.GREYSCALE_0 },
    label: {
      ...typographyStyles.medium[12],
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
      flexShrink: 1,
    },
    chevron: {
      width: wp(3.2),
      height: wp(3.2),
      marginLeft: wp(1),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
      transform: [{ rotate: '90deg' }],
    },
  }),
);
