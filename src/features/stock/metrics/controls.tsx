import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { SheetButton } from '@/ui/host/sheets/controls';

interface EditButtonProps {
  title: string;
  /** At the left, such as how many metrics there are. */
  text?: string;
  editBtnHandler: () => void;
}

export function EditButton({ title, text, editBtnHandler }: EditButtonProps) {
  return (
    <View style={styles().row}>
      <Text style={styles().count}>{text}</Text>
      <Pressable
        style={({ pressed }) => [styles().button, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel={title}
        onPress={editBtnHandler}
      >
        <Image source={icons.pencil} style={styles().pencil} />
        <Text style={styles().label}>{title}</Text>
      </Pressable>
    </View>
  );
}

interface EditActionButtonsProps {
  cancelText?: string;
  saveText?: string;
  /** The quick menu's button lies over the end of the bar. */
  underMenu?: boolean;
  onCancelHandler?: () => void;
  onSuccessHandler?: () => void;
}

export function EditActionButtons(props: EditActionButtonsProps) {
  const { cancelText = 'Cancel', saveText = 'Save', onCancelHandler, onSuccessHandler } = props;
  return (
    <View style={[styles().bar, props.underMenu && styles().besideMenu]}>
      <SheetButton
        isOutlined
        label={cancelText}
        onPress={() => onCancelHandler?.()}
        style={styles().half}
      />
      <SheetButton label={saveText} onPress={() => onSuccessHandler?.()} style={styles().half} />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: wp(2.13),
      padding: wp(4.27),
    },
    count: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, flexShrink: 1 },
    button: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 44,
      paddingHorizontal: wp(3.2),
      borderWidth: 1,
      borderRadius: wp(1.07),
      borderColor: newColors.ACCENT_BLUE,
    },
    pressed: { opacity: 0.6 },
    pencil: {
      width: wp(4.27),
      height: wp(4.27),
      marginRight: wp(1.6),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    label: { ...typographyStyles.semiBold[12], color: newColors.ACCENT_BLUE },
    bar: {
      flexDirection: 'row',
      gap: wp(4.27),
      padding: wp(4.27),
      backgroundColor: newColors.GREYSCALE_0,
    },
    besideMenu: { paddingRight: wp(24) },
    half: { flex: 1 },
  }),
);
