import { StyleSheet } from 'react-native';
import { themed, wp } from '@/core/theme';
import { Overlay, type OverlayProps } from './Overlay';

export interface ModalBoxProps extends OverlayProps {
  position?: 'bottom' | 'center';
  /** A downward swipe closes the box. On unless false. */
  swipeToClose?: boolean;
  /** Height of the band at the top edge in which that swipe begins; absent: the whole box. */
  swipeArea?: number;
  /** On iOS the box covers its host's area only, unless this is set. */
  coverScreen?: boolean;
}

/** A box at the bottom or in the middle of the screen, opened and closed through its reference. */
export function ModalBox({
  position = 'bottom',
  swipeToClose = true,
  swipeArea = Number.POSITIVE_INFINITY,
  coverScreen = false,
  style,
  ...rest
}: ModalBoxProps) {
  return (
    <Overlay
      {...rest}
      position={position}
      coverScreen={coverScreen}
      dragArea={swipeToClose ? swipeArea : 0}
      style={[position === 'bottom' && themedStyles().atBottom, style]}
    />
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    atBottom: { borderTopLeftRadius: wp(6), borderTopRightRadius: wp(6) },
  }),
);
