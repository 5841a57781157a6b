import { useRef, useState } from 'react';
import type { SVFlatListProps } from '@/ui/widgets';

export const IN_VIEW = {
  itemVisiblePercentThreshold: 75,
  minimumViewTime: 25,
  // The list reports its first cards only after the user has touched it.
  waitForInteraction: true,
};

/** The place of the card that a carousel rests on, and what its list needs to tell it. */
export function useCardInView() {
  const [position, setPosition] = useState(0);
  const onViewableItemsChanged = useRef<SVFlatListProps<unknown>['onViewableItemsChanged']>(
    ({ viewableItems: [first] }) => {
      if (typeof first?.index === 'number') setPosition(first.index);
    },
  ).current;
  return { position, tracking: { onViewableItemsChanged, viewabilityConfig: IN_VIEW } };
}
