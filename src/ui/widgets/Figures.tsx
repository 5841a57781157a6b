import { StyleSheet, View, type ViewProps } from 'react-native';

interface FiguresProps extends ViewProps {
  /** As a loader tells it: the marks around them ask for others, which are on their way. */
  areOfOther: boolean;
}

/**
 * Figures below or between marks that the user can change. Under a new mark the old ones leave their
 * place alone: nothing moves away from the finger, and what was chosen in them stays.
 */
export const Figures = ({ areOfOther, style, ...view }: FiguresProps) => (
  <View
    {...view}
    style={[style, areOfOther && styles.unseen]}
    aria-hidden={areOfOther || undefined}
    pointerEvents={areOfOther ? 'none' : undefined}
  />
);

const styles = StyleSheet.create({ unseen: { opacity: 0 } });
