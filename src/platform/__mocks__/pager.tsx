import { useImperativeHandle } from 'react';
import type { PagerProps } from '../pager';

/** Stands for the phone's pager: it reports each page it reaches, on iOS not the first. */
export function Pager({ ref, children, onPageSelected }: PagerProps) {
  useImperativeHandle(ref, () => ({ setPage: (index) => onPageSelected?.(index) }));
  return children;
}
