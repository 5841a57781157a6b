import { StyleSheet, Text, View } from 'react-native';
import { newColors, themed, typographyStyles } from '@/core/theme';

/** Stands in for a screen or a tab that is not there yet. */
export function ComingSoon() {
  return (
    <View style={styles().screen}>
      <Text style={styles().text}>Coming soon</Text>
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    screen: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: newColors.GREYSCALE_0,
    },
    text: { ...typographyStyles.medium[16], color: newColors.GREYSCALE_100 },
  }),
);
