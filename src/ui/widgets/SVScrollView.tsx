import type { Ref } from 'react';
import { ScrollView, type ScrollViewInstance, type ScrollViewProps } from 'react-native';
import { hp } from '@/core/theme';
import { GestureScrollView } from '@/platform/gestures';

export interface SVScrollViewProps extends ScrollViewProps {
  ref?: Ref<ScrollViewInstance>;
  /** Take part in the gesture system, for a view inside something that is dragged itself. */
  useGestureScrollView?: boolean;
}

/** The scroll view of the app: room after the content, and taps that work beside the keyboard. */
export function SVScrollView({
  useGestureScrollView,
  contentContainerStyle,
  ...rest
}: SVScrollViewProps) {
  const View = (useGestureScrollView ? GestureScrollView : ScrollView) as typeof ScrollView;
  return (
    <View
      keyboardShouldPersistTaps="handled"
      overScrollMode="never"
      {...rest}
      contentContainerStyle={
        rest.horizontal
          ? contentContainerStyle
          : [{ paddingBottom: hp(7.4) }, contentContainerStyle]
      }
    />
  );
}
