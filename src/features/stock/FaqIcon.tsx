import { Image, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { icons, themed, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import type { ScreenHost } from '@/ui/host/types';

interface FaqIconProps {
  /** The server's help page; without one there is no mark. */
  url?: string | null;
  /** Shows the page on its sheet. */
  baseRef?: Pick<ScreenHost, 'showBottomSheetWebview'> | null;
  style?: StyleProp<ViewStyle>;
}

/** The information mark beside a heading. */
export function FaqIcon({ url, baseRef, style }: FaqIconProps) {
  if (!url) return null;
  return (
    <Tappable
      style={style}
      hitSlop={12}
      accessibilityRole="button"
      accessibilityLabel="What is this?"
      onPress={() => baseRef?.showBottomSheetWebview?.({ webviewUrl: url })}
    >
      <Image source={icons.infoSingle} style={styles().icon} />
    </Tappable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    icon: { width: wp(5.33), height: wp(5.33), marginLeft: wp(2), resizeMode: 'contain' },
  }),
);
