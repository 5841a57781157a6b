import { useState } from 'react';
import { Image, StyleSheet, Text } from 'react-native';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';

export interface SVCheckboxProps {
  /** When given, the owner decides: it stores each reported value and passes it back. */
  checked?: boolean | null;
  label?: string;
  /** What a screen reader says of a box without a label. */
  accessibilityLabel?: string;
  onChangeHandler?: (checked: boolean) => void;
}

/** A check box, ticked at first. */
export function SVCheckbox({ checked, label, ...props }: SVCheckboxProps) {
  const [own, setOwn] = useState(true);
  const isChecked = checked ?? own;
  const styles = themedStyles();
  return (
    <Tappable
      style={styles.row}
      hitSlop={10}
      accessibilityRole="checkbox"
      accessibilityLabel={label || props.accessibilityLabel}
      aria-checked={isChecked}
      onPress={() => {
        props.onChangeHandler?.(!isChecked);
        setOwn(!isChecked);
      }}
    >
      <Image
        source={isChecked ? icons.checkboxSelected : icons.checkboxUnselected}
        style={styles.box}
      />
      {Boolean(label) && (
        <Text style={styles.label} numberOfLines={2}>
          {label}
        </Text>
      )}
    </Tappable>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center' },
    box: { width: wp(6.4), height: wp(6.4), resizeMode: 'contain' },
    label: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      marginLeft: wp(2.13),
      flexShrink: 1,
    },
  }),
);
