import { useEffect, useRef } from 'react';
import type { LayoutChangeEvent, ScrollViewInstance } from 'react-native';

const FIRST_LOOK_MS = 500;
const LEFT_GAP = 30;

/** Scrolls a strip of options so that the selected one is seen. */
export function useSelectionInView(selected: string | undefined) {
  const strip = useRef<ScrollViewInstance>(null);
  const places = useRef(new Map<string, number>());
  const latest = useRef(selected);
  latest.current = selected;

  const show = useRef(() => {
    const x = places.current.get(latest.current ?? '');
    if (x !== undefined) strip.current?.scrollTo({ x: x - LEFT_GAP, animated: true });
  }).current;

  // The pills have no places yet when the strip is first drawn.
  useEffect(() => {
    const timer = setTimeout(show, FIRST_LOOK_MS);
    return () => clearTimeout(timer);
  }, [show]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it follows the selection
  useEffect(show, [selected]);

  const onPillLayout = (option: string) => (event: LayoutChangeEvent) => {
    places.current.set(option, event.nativeEvent.layout.x);
  };
  return { strip, onPillLayout };
}
