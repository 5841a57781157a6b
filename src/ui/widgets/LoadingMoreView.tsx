import { ActivityIndicator, type ColorValue, StyleSheet, Text, View } from 'react-native';
import { colors, RFPercentage, themed, wp } from '@/core/theme';

/** The footer of a list while its next page is on the way. */
export function LoadingMoreView({ background = 'transparent' }: { background?: ColorValue }) {
  const styles = themedStyles();
  return (
    <View style={[styles.row, { backgroundColor: background }]}>
      <ActivityIndicator size="small" color={colors.lightNavy} />
      <Text style={styles.text}>Loading more results for you</Text>
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      justifyContent: 'center',
      alignItems: 'center',
      marginHorizontal: wp(3),
      marginTop: wp(3),
    },
    text: { marginLeft: wp(2), fontSize: RFPercentage(2.2), color: colors.lightNavy },
  }),
);
