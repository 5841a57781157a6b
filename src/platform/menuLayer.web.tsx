/*
 * While the menu is open, makes the elements beside the layer inert and listens for Escape on the
 * whole document. Closing or unmounting undoes both.
 */
import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import type { MenuLayerProps } from './menuLayer';

/** The keyboard stays in an open menu, and Escape closes it. */
export function MenuLayer({ isOpen, onRequestClose, style, children }: MenuLayerProps) {
  const layer = useRef<ComponentRef<typeof View>>(null);
  const requestClose = useRef(onRequestClose);
  // Renewed at each render, so the listener calls the newest callback although the effect runs
  // again only when `isOpen` changes.
  requestClose.current = onRequestClose;
  useLayoutEffect(() => {
    if (!isOpen) return;
    const own = layer.current as unknown as HTMLElement;
    // What is inert already is left out, or the cleanup would wake an element that something else
    // had put to rest.
    const covered = [...(own.parentElement?.children ?? [])].filter(
      (one): one is HTMLElement => one !== own && one instanceof HTMLElement && !one.inert,
    );
    const onKey = ({ key }: KeyboardEvent) => {
      if (key === 'Escape') requestClose.current();
    };
    for (const one of covered) one.inert = true;
    document.addEventListener('keydown', onKey);
    return () => {
      for (const one of covered) one.inert = false;
      document.removeEventListener('keydown', onKey);
    };
  }, [isOpen]);
  return (
    <View ref={layer} style={style} pointerEvents="box-none">
      {children}
    </View>
  );
}
