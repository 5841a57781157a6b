import { StyleSheet, Text } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';

/** Says what a search offers before, or beside, what it finds. */
export function SearchHeading({ text }: { text: string }) {
  return (
    <Text style={styles().heading} accessibilityRole="header">
      {text}
    </Text>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    heading: {
      ...typographyStyles.semiBold[14],
      color: newColors.GREYSCALE_80,
      paddingHorizontal: wp(4.27),
      paddingTop: wp(4.27),
      paddingBottom: wp(1.07),
    },
  }),
);
