import { type ReactNode, type Ref, useImperativeHandle, useMemo, useRef } from 'react';
import { Pressable, StyleSheet, Text, type ViewStyle } from 'react-native';
import { getTextGrowth, hp, newColors, themed, typographyStyles } from '@/core/theme';
import { type Length, toPoints } from '@/ui/widgets/Overlay';
import type { SheetHandle } from '../types';
import { HostSheet, type HostSheetHandle } from './HostSheet';

export interface StockAddBottomSheetHandle {
  /** Opens and closes the sheet. */
  readonly RBSheet: SheetHandle;
  closeDialog(): void;
  isOpen(): boolean;
  /** In the sheet itself: the screen's own toast lies behind it. */
  showToast(text: string, duration?: number): void;
}

interface StockAddBottomSheetProps {
  ref?: Ref<StockAddBottomSheetHandle>;
  stockName?: string;
  /** Named in the title when there is no `stockName`. */
  name?: string;
  actionText?: string;
  closeIconPress?: () => void;
  showAlert?: () => void;
  showPortfolio?: () => void;
  showWatchlist?: () => void;
  /** Takes the place of the three actions. */
  children?: ReactNode;
  /** A sheet that is dragged down to close it; otherwise a modal box. */
  isRbsheet?: boolean;
  /**
   * Modal box only: added to its style. Its height counts for both forms, and grows with the text.
   */
  modalMainView?: ViewStyle & { height?: Length };
  /** False for content that scrolls by itself. */
  scrolls?: boolean;
  coverScreen?: boolean;
}

/** The actions for one stock, or any content of a caller, under a title with a close cross. */
export function StockAddBottomSheet({
  ref,
  stockName,
  name,
  actionText,
  closeIconPress,
  showAlert,
  showPortfolio,
  showWatchlist,
  children,
  isRbsheet,
  modalMainView,
  scrolls,
  coverScreen,
}: StockAddBottomSheetProps) {
  const frame = useRef<HostSheetHandle>(null);
  const handle = useMemo<StockAddBottomSheetHandle>(() => {
    const open = () => frame.current?.open();
    const close = () => frame.current?.close();
    const isOpen = () => Boolean(frame.current?.isOpen());
    const showToast = (text: string, ms?: number) => frame.current?.showToast(text, ms);
    return { RBSheet: { open, close }, closeDialog: close, isOpen, showToast };
  }, []);
  useImperativeHandle(ref, () => handle, [handle]);
  // As part of the style it would be a share of what the keyboard leaves.
  const { height = '38%', ...boxStyle } = modalMainView ?? {};

  return (
    <HostSheet
      ref={frame}
      isDraggable={isRbsheet}
      hasHandle
      height={Math.min(toPoints(height, hp) * getTextGrowth(), hp(90))}
      style={boxStyle}
      scrolls={scrolls}
      coverScreen={coverScreen}
      title={`${actionText || 'Select an action for'} ${stockName || name || ''}`}
      titleLines={2}
      onClosePress={closeIconPress}
    >
      {children ?? (
        <>
          <Action label="Add Alert" onPress={showAlert} />
          <Action label="Add to Portfolio" onPress={showPortfolio} />
          <Action label="Add/Remove to/from Watchlist" onPress={showWatchlist} />
        </>
      )}
    </HostSheet>
  );
}

function Action({ label, onPress }: { label: string; onPress?: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles().action, pressed && styles().pressed]}
    >
      <Text style={styles().label}>{label}</Text>
    </Pressable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    action: { minHeight: 48, justifyContent: 'center' },
    pressed: { opacity: 0.6 },
    label: { ...typographyStyles.medium[15], color: newColors.GREYSCALE_100 },
  }),
);
