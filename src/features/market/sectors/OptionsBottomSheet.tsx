import type { Ref } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { BottomSheet, SheetFrame, type SheetHandle, SVScrollView } from '@/ui/widgets';

interface OptionsBottomSheetProps<Option extends { id: string; label: string }> {
  ref?: Ref<SheetHandle>;
  heading: string;
  data: readonly Option[];
  activeItem?: Option;
  /** The caller closes the sheet. */
  onItemPress: (option: Option) => void;
}

/** A choice of one. */
export const OptionsBottomSheet = <Option extends { id: string; label: string }>(
  props: OptionsBottomSheetProps<Option>,
) => (
  <BottomSheet ref={props.ref} height="70%" accessibilityLabel={props.heading}>
    <SheetFrame title={props.heading}>
      <SVScrollView>
        {props.data.map((option) => {
          const isActive = option.id === props.activeItem?.id;
          return (
            <Pressable
              key={option.id}
              style={({ pressed }) => [styles().option, pressed && styles().pressed]}
              accessibilityRole="radio"
              accessibilityLabel={option.label}
              aria-checked={isActive}
              onPress={() => props.onItemPress(option)}
            >
              <Text style={[styles().label, isActive && styles().active]}>{option.label}</Text>
            </Pressable>
          );
        })}
      </SVScrollView>
    </SheetFrame>
  </BottomSheet>
);

const styles = themed(() =>
  StyleSheet.create({
    option: {
      minHeight: 48,
      justifyContent: 'center',
      marginHorizontal: wp(4.27),
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_10,
    },
    pressed: { opacity: 0.6 },
    label: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_80 },
    active: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE },
  }),
);
