import { StyleSheet, View } from 'react-native';
import { newColors, themed, wp } from '@/core/theme';
import { Overlay, type OverlayProps } from './Overlay';

export interface BottomSheetProps extends OverlayProps {
  /** Dragging the top edge down closes the sheet; a small handle shows it. On unless false. */
  closeOnDragDown?: boolean;
}

const DRAG_AREA = 56;

/** A sheet at the bottom of the screen, opened and closed through its reference. */
export function BottomSheet({
  closeOnDragDown = true,
  children,
  style,
  ...rest
}: BottomSheetProps) {
  const styles = themedStyles();
  return (
    <Overlay
      {...rest}
      coverScreen
      position="bottom"
      dragArea={closeOnDragDown ? DRAG_AREA : 0}
      style={[styles.sheet, style]}
    >
      {closeOnDragDown && <View style={styles.handle} />}
      {children}
    </Overlay>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    sheet: { borderTopLeftRadius: wp(6), borderTopRightRadius: wp(6) },
    handle: {
      alignSelf: 'center',
      width: 36,
      height: 4,
      borderRadius: 2,
      marginTop: 8,
      marginBottom: 4,
      backgroundColor: newColors.GREYSCALE_70,
    },
  }),
);
