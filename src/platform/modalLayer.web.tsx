import { useEffect, useRef } from 'react';
import { Modal, View } from 'react-native';
import { onBackPress } from './backHandler';
import { GestureRoot } from './gestures';
import type { ModalLayerProps } from './modalLayer';

export function ModalLayer({ children, onRequestClose }: ModalLayerProps) {
  const requestClose = useRef(onRequestClose);
  requestClose.current = onRequestClose;
  useEffect(
    () =>
      onBackPress(() => {
        requestClose.current();
        return true;
      }),
    [],
  );
  return (
    <Modal transparent visible animationType="none" onRequestClose={onRequestClose}>
      <GestureRoot style={styles.fill}>{children}</GestureRoot>
      {/* When one layer follows another, the browser moves the focus to the last place that takes it.
          That must not be a text field: nobody has asked to write. */}
      <View tabIndex={0} style={styles.end} />
    </Modal>
  );
}

const styles = { fill: { flex: 1 }, end: { outlineWidth: 0 } } as const;
