import { useEffect, useRef, useState } from 'react';
import { Modal } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';
import { GestureRoot } from './gestures';
import type { ModalLayerProps } from './modalLayer';

interface Layer {
  isLeaving: boolean;
}

// iOS silently drops a modal that a screen presents while another one is up or still going. So a
// layer waits for one that leaves, and lies in a window overlay above one that stays.
const layers = new Set<Layer>();
const waiting = new Set<() => void>();
const DISMISSAL_MS = 50;

const isBlocked = () => [...layers].some((layer) => layer.isLeaving);

export function ModalLayer({ children, onRequestClose, isLeaving }: ModalLayerProps) {
  const own = useRef<Layer>({ isLeaving: false });
  const [place, setPlace] = useState<'modal' | 'overlay' | undefined>();
  own.current.isLeaving = isLeaving;

  useEffect(() => {
    const layer = own.current;
    const enter = () => {
      if (isBlocked()) return;
      waiting.delete(enter);
      setPlace(layers.size > 0 ? 'overlay' : 'modal');
      layers.add(layer);
    };
    waiting.add(enter);
    enter();
    return () => {
      waiting.delete(enter);
      setTimeout(() => {
        layers.delete(layer);
        for (const next of [...waiting]) next();
      }, DISMISSAL_MS);
    };
  }, []);

  if (!place) return null;
  const content = <GestureRoot style={fill}>{children}</GestureRoot>;
  if (place === 'overlay') return <FullWindowOverlay>{content}</FullWindowOverlay>;
  return (
    <Modal
      transparent
      visible
      animationType="none"
      supportedOrientations={['portrait', 'landscape']}
      onRequestClose={onRequestClose}
    >
      {content}
    </Modal>
  );
}

const fill = { flex: 1 } as const;
