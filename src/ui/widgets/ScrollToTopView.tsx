import { PureComponent, type RefObject } from 'react';
import { Image, Pressable, StyleSheet } from 'react-native';
import { PADDING_BOTTOM_FOR_FLOATING_MENU } from '@/core/constants';
import { store } from '@/core/store';
import { hp, newColors, themed, wp } from '@/core/theme';
import type { ScrollEvent } from './types';

/** A list or a scroll view. */
interface Scrollable {
  scrollToOffset?: (params: { offset: number; animated: boolean }) => void;
  scrollTo?: (params: { x: number; y: number; animated: boolean }) => void;
}

export interface ScrollToTopViewProps {
  // biome-ignore lint/suspicious/noExplicitAny: lists of any row, and references to them
  listRef?: RefObject<any> | any;
  /** When given, it decides whether the button shows. */
  isVisible?: boolean;
  /** It shows once this much is scrolled away, in percent of the screen's height; 85 unless given. */
  after?: number;
  /** Distance from the bottom edge, in points. */
  bottom?: number;
}

const HEIGHT = wp(12);

/** Below a list's last row: there neither the floating menu nor this button covers it. */
export const ROOM_UNDER_MENU = PADDING_BOTTOM_FOR_FLOATING_MENU + HEIGHT;

/** Takes a long list back to its top. */
export class ScrollToTopView extends PureComponent<ScrollToTopViewProps, { isVisible: boolean }> {
  override state = { isVisible: false };

  private expandMode = store.getState().userPreferences.expandMode;
  private unsubscribe?: () => void;

  static getDerivedStateFromProps({ isVisible }: ScrollToTopViewProps) {
    return isVisible === undefined ? null : { isVisible };
  }

  override componentDidMount() {
    // Cards that grow or shrink all at once leave the list anywhere.
    this.unsubscribe = store.subscribe(() => {
      const { expandMode } = store.getState().userPreferences;
      if (expandMode === this.expandMode) return;
      this.expandMode = expandMode;
      this.scrollToTop();
    });
  }

  override componentWillUnmount() {
    this.unsubscribe?.();
  }

  updateIsVisible = (event?: ScrollEvent) => {
    const y = event?.nativeEvent.contentOffset.y;
    const threshold = hp(this.props.after ?? 85);
    if (y === undefined || y === threshold) return;
    const isVisible = y > threshold;
    if (isVisible !== this.state.isVisible) this.setState({ isVisible });
  };

  scrollToTop = () => {
    const { listRef } = this.props;
    const view: Scrollable | undefined = listRef?.current ?? listRef;
    // To the very top, not to the first row: charts may stand above it.
    if (view?.scrollToOffset) view.scrollToOffset({ offset: 0, animated: true });
    else view?.scrollTo?.({ x: 0, y: 0, animated: true });
  };

  override render() {
    if (!this.state.isVisible) return null;
    const styles = themedStyles();
    return (
      <Pressable
        style={({ pressed }) => [
          styles.button,
          { bottom: this.props.bottom || hp(8) },
          pressed && styles.pressed,
        ]}
        accessibilityRole="button"
        accessibilityLabel="Scroll to top"
        onPress={this.scrollToTop}
      >
        <Image source={require('@/assets/icons/scroll-arrow.png')} style={styles.arrow} />
      </Pressable>
    );
  }
}

const themedStyles = themed(() =>
  StyleSheet.create({
    button: {
      position: 'absolute',
      right: 0,
      width: wp(14),
      height: HEIGHT,
      alignItems: 'center',
      justifyContent: 'center',
      borderTopLeftRadius: wp(9),
      borderBottomLeftRadius: wp(9),
      elevation: 2,
      backgroundColor: newColors.ACCENT_BLUE,
    },
    pressed: { backgroundColor: newColors.ACCENT_NAVY_BLUE },
    arrow: { width: wp(5), height: wp(5), resizeMode: 'contain' },
  }),
);
