import { useReducer, useState } from 'react';
import { Changes } from './Changes';

/** Changes of a component, which draws again when one begins and ends. */
export function useChange(): Changes {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const [changes] = useState(() => new Changes(redraw));
  return changes;
}
