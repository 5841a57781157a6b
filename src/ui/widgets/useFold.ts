import { useState } from 'react';
import { useExpandMode } from './useExpandMode';

/**
 * Whether a card is open: as the user has left it, until he opens or closes all cards at once. The
 * first card of a list starts open.
 */
export function useFold(isFirst: boolean): [isOpen: boolean, toggle: () => void] {
  const all = useExpandMode();
  const [fold, setFold] = useState({ isOpen: isFirst || all, all });
  if (fold.all !== all) setFold({ isOpen: all, all });
  return [fold.isOpen, () => setFold(({ isOpen }) => ({ isOpen: !isOpen, all }))];
}
