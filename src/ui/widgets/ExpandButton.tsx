import { Tappable } from '@/platform/tappable';
import { ExpandOrCollapseAll, toggleExpandAll } from './FloatingMenu';

/** Opens or closes all cards of the app, from the header of a screen. */
export const ExpandButton = () => (
  <Tappable
    style={({ pressed }) => pressed && { opacity: 0.5 }}
    hitSlop={13}
    accessibilityRole="button"
    accessibilityLabel="Expand All Card"
    accessibilityHint="Expands all the cards in the screen"
    onPress={toggleExpandAll}
  >
    <ExpandOrCollapseAll hideActiveText />
  </Tappable>
);
