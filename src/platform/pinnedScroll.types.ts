import type { ReactElement, ReactNode, Ref } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, RefreshControlProps } from 'react-native';

/** The part of the content that shows, beside the pinned column and below the pinned row. */
export interface View2d {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface PinnedScrollHandle {
  scrollToLeftEdge(): void;
  scrollToTop(): void;
}

/**
 * Content that scrolls both ways under a row and beside a column that stay in place: the row moves
 * sideways with the content and the column up and down, without a frame between them.
 */
export interface PinnedScrollProps {
  ref?: Ref<PinnedScrollHandle>;
  /** Of the content, without column and row. */
  width: number;
  height: number;
  columnWidth: number;
  rowHeight: number;
  /** Stands still where column and row meet. */
  corner: ReactNode;
  row: ReactNode;
  column: ReactNode;
  children: ReactNode;
  /** Under the last row, as wide as the view. */
  footer?: ReactNode;
  /** Follows every move and every change of size. */
  onView: (view: View2d) => void;
  onVerticalScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  /** A pull at the top; browsers have none. */
  refreshControl?: ReactElement<RefreshControlProps>;
}
