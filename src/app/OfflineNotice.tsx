import { StyleSheet, Text, View } from 'react-native';
import { useIsConnected } from '@/core/connection';
import { colors, hp, themed, typographyStyles } from '@/core/theme';
import { device } from '@/platform/device';

/** A strip at the bottom edge of every screen for as long as the device is offline. */
export const OfflineNotice = () => (useIsConnected() ? null : <MiniOfflineSign />);

function MiniOfflineSign() {
  return (
    <View style={styles().strip} accessibilityRole="alert">
      <Text style={styles().text}>No Internet Connection</Text>
    </View>
  );
}

const styles = themed(() => {
  const isNotched = device.isNotchedIphone();
  return StyleSheet.create({
    strip: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      height: isNotched ? 42 : 28,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.red,
    },
    text: {
      ...typographyStyles.medium[12],
      color: '#ffffff',
      marginBottom: isNotched ? hp(1) : 0,
    },
  });
});
