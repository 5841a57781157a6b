import type { ReactNode, Ref } from 'react';
import { Image, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { getTextGrowth, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { Tappable } from '@/platform/tappable';
import { LoadingView } from './LoadingView';
import type { ToastHandle } from './SVRBSheet';
import { Toast, type ToastProps } from './Toast';

export interface SheetFrameProps {
  title?: string;
  /** Lines that a long title may take before it is cut; 1 by default, more in larger text. */
  titleLines?: number;
  /** Takes the place of the title text. */
  titleComponent?: ReactNode;
  /** Without it there is no cross. */
  onClose?: () => void;
  children?: ReactNode;
  isLoading?: boolean;
  /** The sheet's own toast, for messages that the screen's would show behind the sheet. */
  toastRef?: Ref<ToastHandle>;
  toastPosition?: ToastProps['position'];
  /** Fill the sheet, for content that scrolls; on unless false. */
  fill?: boolean;
  closeHint?: string;
  style?: StyleProp<ViewStyle>;
  headerStyle?: StyleProp<ViewStyle>;
}

/** What the app's sheets share: a title, the blue closing cross, a toast and a loading cover. */
export function SheetFrame(props: SheetFrameProps) {
  const { title, titleComponent, onClose, toastRef, toastPosition = 'center', fill = true } = props;
  const styles = themedStyles();
  return (
    <View style={[fill && styles.fill, props.style]}>
      <View style={[styles.header, props.headerStyle]}>
        <View style={styles.titleArea}>
          {titleComponent}
          {!titleComponent && Boolean(title) && (
            <Text
              style={styles.title}
              numberOfLines={Math.ceil((props.titleLines ?? 1) * getTextGrowth())}
              accessibilityRole="header"
            >
              {title}
            </Text>
          )}
        </View>
        {onClose && <CloseButton onPress={onClose} hint={props.closeHint} />}
      </View>
      {props.children}
      {props.isLoading && <LoadingView />}
      {toastRef && <Toast ref={toastRef} position={toastPosition} />}
    </View>
  );
}

/** The blue cross at the top right of sheets. */
export function CloseButton({
  onPress,
  hint = 'Close the bottom sheet',
}: {
  onPress?: () => void;
  hint?: string;
}) {
  const styles = themedStyles();
  return (
    <Tappable
      onPress={onPress}
      hitSlop={13}
      accessibilityRole="button"
      accessibilityLabel="Close"
      accessibilityHint={hint}
    >
      <Image source={icons.crossBlue} style={styles.cross} />
    </Tappable>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    fill: { flex: 1 },
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: wp(4.27),
      paddingVertical: wp(3.2),
    },
    titleArea: { flex: 1, marginRight: wp(3.2) },
    title: { ...typographyStyles.medium[18], color: newColors.GREYSCALE_100 },
    cross: {
      width: wp(6.4),
      height: wp(6.4),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
  }),
);
