import { Image, StyleSheet, Text, View } from 'react-native';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';

/** The heading of a section on the sector pages. */
export const Header = ({ heading }: { heading: string }) => (
  <View style={styles().line}>
    <Image source={icons.stockAllocationLine} style={styles().icon} />
    <Text style={styles().heading} accessibilityRole="header">
      {heading}
    </Text>
  </View>
);

const styles = themed(() =>
  StyleSheet.create({
    line: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
    icon: { width: wp(5.33), height: wp(5.33), marginRight: wp(2.13), resizeMode: 'contain' },
    heading: {
      ...typographyStyles.medium[16],
      color: newColors.GREYSCALE_100,
      flexShrink: 1,
      textTransform: 'capitalize',
    },
  }),
);
