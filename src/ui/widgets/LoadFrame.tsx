import { isValidElement, type ReactElement, type ReactNode } from 'react';
import { Pressable, type RefreshControlProps, StyleSheet, Text, View } from 'react-native';
import type { LoadFailure, LoadState } from '@/core/load';
import { colors, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { EmptyView, type EmptyViewProps } from './EmptyView';
import { LoadingView } from './LoadingView';
import { NetworkView } from './NetworkView';

type RefreshControlElement = ReactElement<RefreshControlProps>;

/**
 * What stands for a good answer without anything in it: a text with a picture, or a view, which can be
 * pulled down if it takes the control for it.
 */
export type Emptiness =
  EmptyViewProps | ReactElement | ((refreshControl?: RefreshControlElement) => ReactElement);

export interface LoadFrameProps {
  state: LoadState<unknown, unknown>;
  onRetry: () => void;
  isEmpty?: boolean;
  empty?: Emptiness;
  /** Stays in every state: pills, a search box, what leads out of an empty choice. */
  header?: ReactNode;
  refreshControl?: RefreshControlElement;
  /** The loading cover is drawn elsewhere. */
  hideCover?: boolean;
  children?: ReactNode;
}

/** Why there is nothing, and the way on. */
export function LoadFailureView({
  failure,
  onRetry,
}: {
  failure: LoadFailure;
  onRetry: () => void;
}) {
  if (failure.why === 'offline') return <NetworkView onRetry={onRetry} />;
  return <EmptyView message={failure.message} button="Try Again" onButtonPress={onRetry} />;
}

/** The same in one line, for a part of a screen whose other parts are there. No message: no connection. */
export function RetryLine({ message, onRetry }: { message: string; onRetry: () => void }) {
  return (
    <View style={themedStyles().line}>
      <Text style={themedStyles().text}>{message || 'No Internet Connection'}</Text>
      <Pressable
        style={({ pressed }) => [themedStyles().button, pressed && themedStyles().pressed]}
        accessibilityRole="button"
        accessibilityLabel="Try Again"
        onPress={onRetry}
      >
        <Text style={themedStyles().label}>Try Again</Text>
      </Pressable>
    </View>
  );
}

/**
 * Around everything that is loaded: a cover while it loads, the reason when it failed, the content
 * as soon as there is some. What a failed refresh leaves in place stays in view.
 */
export function LoadFrame({ state, onRetry, isEmpty, empty, header, ...rest }: LoadFrameProps) {
  const { value, running, failure } = state;
  const drawBody = () => {
    if (value === undefined) {
      return failure && <LoadFailureView failure={failure} onRetry={onRetry} />;
    }
    if (!isEmpty) return rest.children;
    // Pages without rows may come before the first row.
    if (running === 'more' || empty === undefined) return null;
    if (isValidElement(empty)) return empty;
    if (typeof empty === 'function') return empty(rest.refreshControl);
    return <EmptyView refreshControl={rest.refreshControl} {...(empty as EmptyViewProps)} />;
  };
  const isCovered = running === 'load' || (isEmpty && running === 'more');
  return (
    <View style={styles.fill}>
      {header}
      <View style={styles.fill}>
        {drawBody()}
        {isCovered && !rest.hideCover && <LoadingView letsTouchesThrough />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

const themedStyles = themed(() =>
  StyleSheet.create({
    line: { alignItems: 'center', padding: wp(4) },
    text: { ...typographyStyles.regular[14], color: colors.steelGrey, textAlign: 'center' },
    button: { minHeight: 44, justifyContent: 'center', paddingHorizontal: wp(6) },
    pressed: { opacity: 0.5 },
    label: { ...typographyStyles.semiBold[14], color: newColors.ACCENT_BLUE },
  }),
);
