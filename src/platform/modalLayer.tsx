import type { ReactNode } from 'react';
import { Modal } from 'react-native';
import { GestureRoot } from './gestures';

export interface ModalLayerProps {
  children: ReactNode;
  /** The hardware back button, or Escape in a browser. */
  onRequestClose: () => void;
  /** The content is on its way out: a layer opened now follows it instead of lying on top. */
  isLeaving: boolean;
}

/** A layer over the whole screen, the status bar included. It is there as long as it is mounted. */
export function ModalLayer({ children, onRequestClose }: ModalLayerProps) {
  return (
    <Modal
      transparent
      visible
      statusBarTranslucent
      navigationBarTranslucent
      animationType="none"
      onRequestClose={onRequestClose}
    >
      <GestureRoot style={fill}>{children}</GestureRoot>
    </Modal>
  );
}

const fill = { flex: 1 } as const;
