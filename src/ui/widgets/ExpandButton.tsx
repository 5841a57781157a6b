import { Tappable } from '@/platform/tappable';
import { ExpandOrCollapseAll, toggleExpandAll } from './FloatingMenu';

/** Opens or closes all cards of the app, from the header of a screen. */
export const ExpandButton = ({
  label = 'Expand All Card',
  hint = 'Expands all the cards in the screen',
}) => (
  <Tappable
    style={({ pressed }) => pressed && { opacity: 0.5 }}
    hitSlop={13}
    accessibilityRole="button"
    accessibilityLabel={label}
    accessibilityHint={hint}
    onPress={toggleExpandAll}
  >
    <ExpandOrCollapseAll hideActiveText />
  </Tappable>
);
