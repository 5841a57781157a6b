import { isValidElement, type ReactElement, type ReactNode } from 'react';
import { type RefreshControlProps, StyleSheet, View } from 'react-native';
import type { LoadFailure, LoadState } from '@/core/load';
import { EmptyView, type EmptyViewProps } from './EmptyView';
import { LoadingView } from './LoadingView';
import { NetworkView } from './NetworkView';

/** What stands for a good answer without anything in it: a text with a picture, or a view. */
export type Emptiness = EmptyViewProps | ReactElement;

export interface LoadFrameProps {
  state: LoadState<unknown, unknown>;
  onRetry: () => void;
  isEmpty?: boolean;
  empty?: Emptiness;
  /** Stays in every state: pills, a search box, what leads out of an empty choice. */
  header?: ReactNode;
  refreshControl?: ReactElement<RefreshControlProps>;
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
    return <EmptyView refreshControl={rest.refreshControl} {...(empty as EmptyViewProps)} />;
  };
  const isCovered = running === 'load' || (isEmpty && running === 'more');
  return (
    <View style={styles.fill}>
      {header}
      <View style={styles.fill}>
        {drawBody()}
        {isCovered && !rest.hideCover && <LoadingView />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
