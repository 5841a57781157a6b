import { useState } from 'react';
import type { TextInputProps } from 'react-native';

interface Placed {
  selection: { start: number; end: number };
  /** The text that it was placed in. */
  text: string;
}

/**
 * For a field whose cursor can't be seen: wherever a touch puts it, it goes behind the last
 * character. A selection stays, so that a pasted text can take its place.
 */
export function useHiddenCursor(
  text: string,
): Pick<TextInputProps, 'selection' | 'onSelectionChange'> {
  const [placed, setPlaced] = useState<Placed>();
  const last = { start: text.length, end: text.length };
  const isAstray =
    placed?.text === text &&
    placed.selection.start === placed.selection.end &&
    placed.selection.end !== last.end;
  return {
    // Only then: who types fast is ahead of what the field is told.
    selection: isAstray ? last : undefined,
    onSelectionChange: ({ nativeEvent: { selection } }) => setPlaced({ selection, text }),
  };
}
