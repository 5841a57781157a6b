import { type ReactNode, type Ref, useCallback, useImperativeHandle, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { newColors, themed, wp } from '@/core/theme';
import { BottomSheet, ModalBox, SheetFrame, SVScrollView } from '@/ui/widgets';
import type { Length } from '@/ui/widgets/Overlay';
import type { SheetHandle, ToastHandle } from '../types';

export interface HostSheetHandle extends SheetHandle {
  isOpen(): boolean;
  /** Shows a text in the sheet's own toast; a closed sheet has none. */
  showToast(text: string, duration?: number): void;
  /** The same, but a closed sheet keeps the text for its next opening. */
  showToastWhenOpen(text: string): void;
}

interface HostSheetProps {
  ref?: Ref<HostSheetHandle>;
  height: Length;
  title?: string;
  titleLines?: number;
  /** A sheet that follows the finger from its top edge; otherwise a modal box. */
  isDraggable?: boolean;
  /** Modal box only: a short bar at its top, as draggable sheets have it. */
  hasHandle?: boolean;
  /** Modal box only: the band at its top, in points, in which a closing swipe begins; 0 for none. */
  swipeArea?: number;
  /** Modal box only: on iOS it otherwise stays within the view that holds it. */
  coverScreen?: boolean;
  duration?: number;
  style?: StyleProp<ViewStyle>;
  /** What the cross does; by default it closes the sheet, and false leaves it out. */
  onClosePress?: (() => void) | false;
  isLoading?: boolean;
  toastPosition?: 'center' | 'bottom';
  /** False for content that scrolls by itself. */
  scrolls?: boolean;
  children?: ReactNode;
  /** Stays in place below the scrolling content. */
  footer?: ReactNode;
}

/** A sheet over the screen with a form or a list, opened and closed through its reference. */
export function HostSheet({
  ref,
  height,
  title,
  titleLines,
  isDraggable,
  hasHandle,
  swipeArea = 0,
  coverScreen,
  duration,
  style,
  onClosePress,
  isLoading,
  toastPosition,
  scrolls = true,
  children,
  footer,
}: HostSheetProps) {
  const sheet = useRef<SheetHandle>(null);
  const toast = useRef<ToastHandle>(null);
  const waitingText = useRef<string>(undefined);

  useImperativeHandle(
    ref,
    () => ({
      open: () => sheet.current?.open(),
      close: () => sheet.current?.close(),
      isOpen: () => toast.current !== null,
      showToast: (text, ms = 3000) => toast.current?.show(text, ms),
      showToastWhenOpen: (text) => {
        if (toast.current) toast.current.show(text, 3000);
        else waitingText.current = text;
      },
    }),
    [],
  );

  const attachToast = useCallback((mounted: ToastHandle | null) => {
    toast.current = mounted;
    if (!mounted || !waitingText.current) return;
    mounted.show(waitingText.current, 3000);
    waitingText.current = undefined;
  }, []);

  const close = () => sheet.current?.close();
  const content = (
    <SheetFrame
      title={title}
      titleLines={titleLines}
      onClose={onClosePress === false ? undefined : (onClosePress ?? close)}
      isLoading={isLoading}
      toastRef={attachToast}
      toastPosition={toastPosition}
    >
      {scrolls ? (
        <SVScrollView contentContainerStyle={styles().scrolled}>{children}</SVScrollView>
      ) : (
        children
      )}
      {footer}
    </SheetFrame>
  );

  const shared = { ref: sheet, height, duration, style };
  return isDraggable ? (
    <BottomSheet {...shared}>{content}</BottomSheet>
  ) : (
    <ModalBox
      {...shared}
      coverScreen={coverScreen}
      swipeToClose={swipeArea > 0}
      swipeArea={swipeArea}
    >
      {hasHandle ? <View style={styles().handle} /> : null}
      {content}
    </ModalBox>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    handle: {
      alignSelf: 'center',
      width: 36,
      height: 4,
      borderRadius: 2,
      marginTop: 8,
      marginBottom: 4,
      backgroundColor: newColors.GREYSCALE_70,
    },
    scrolled: { paddingHorizontal: wp(4.27) },
  }),
);
