import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { BlinkingCircle } from './BlinkingCircle';
import { SVScrollView } from './SVScrollView';
import { useIsDark } from './useIsDark';
import { useSelectionInView } from './useSelectionInView';

export interface OptionPillsProps<Option extends string = string> {
  options: readonly Option[];
  selectedOption?: Option;
  onOptionSelection?: (option: Option) => void;
  containerStyle?: StyleProp<ViewStyle>;
  /** Drawn faint, and not to be chosen. */
  disabledOption?: string;
  /** Marked as new. */
  newFeature?: string;
}

const REACH = 15;
/** Above and below the track. */
const ROOM = 7;

/** The views of a screen as pills in one capsule-shaped track. */
export function OptionPills<Option extends string>(props: OptionPillsProps<Option>) {
  const { options, selectedOption, onOptionSelection, disabledOption, newFeature } = props;
  const styles = themedStyles();
  const isDark = useIsDark();
  const { strip, onPillLayout } = useSelectionInView(selectedOption);
  return (
    <View style={[styles.clip, props.containerStyle]}>
      {!isDark && <View style={styles.lightTrack} />}
      <SVScrollView
        ref={strip}
        horizontal
        contentContainerStyle={styles.strip}
        showsHorizontalScrollIndicator={false}
        fadingEdgeLength={30}
        accessibilityRole="tablist"
      >
        {options.map((option, index) => {
          const isDisabled = option === disabledOption;
          const isSelected = option === selectedOption && !isDisabled;
          return (
            <Tappable
              key={index}
              style={[styles.pill, isSelected && styles.selected, isDisabled && styles.disabled]}
              hitSlop={{ top: REACH, bottom: REACH }}
              disabled={isDisabled}
              accessibilityRole="tab"
              accessibilityLabel={option}
              aria-selected={isSelected}
              aria-disabled={isDisabled}
              onLayout={onPillLayout(option)}
              onPress={() => onOptionSelection?.(option)}
            >
              {option === newFeature && <BlinkingCircle />}
              <Text style={[styles.label, isSelected && styles.selectedLabel]}>{option}</Text>
            </Tappable>
          );
        })}
      </SVScrollView>
    </View>
  );
}

/** A band behind an option bar and the top of the content under it. */
export function OptionPillsBg({ height = hp(33.5) }: { height?: number }) {
  return <View style={[themedStyles().band, { height }]} />;
}

const themedStyles = themed(() =>
  StyleSheet.create({
    // A strip cuts off what its pills reach beyond it, so it is higher than the track it shows.
    clip: {
      alignSelf: 'center',
      maxWidth: '100%',
      marginVertical: -ROOM,
      borderRadius: 100,
      overflow: 'hidden',
    },
    strip: { paddingVertical: ROOM },
    lightTrack: {
      ...StyleSheet.absoluteFill,
      top: ROOM,
      bottom: ROOM,
      borderRadius: 100,
      backgroundColor: newColors.GREYSCALE_20,
    },
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(4.27),
      paddingVertical: 8,
      borderWidth: 1,
      borderColor: 'transparent',
      borderRadius: 100,
    },
    selected: {
      backgroundColor: newColors.GREYSCALE_0,
      borderColor: newColors.ACCENT_BLUE,
      boxShadow: `0px 1px 3px ${newColors.shadowColor_0}`,
    },
    disabled: { opacity: 0.5 },
    label: {
      ...typographyStyles.regular[11],
      color: newColors.GREYSCALE_60,
      textTransform: 'uppercase',
    },
    selectedLabel: { color: newColors.ACCENT_BLUE },
    band: {
      position: 'absolute',
      top: 0,
      left: 0,
      right: 0,
      backgroundColor: newColors.GREYSCALE_0,
    },
  }),
);
