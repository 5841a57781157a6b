import { StyleSheet, View } from 'react-native';
import { ComingSoon, Toolbar, type ToolbarProps } from '@/ui/widgets';

/** A screen that is not there yet, with the way back. */
export default function ComingSoonScreen({ navigation }: Pick<ToolbarProps, 'navigation'>) {
  return (
    <View style={styles.fill}>
      <Toolbar backButton hideBottomBorder title="" navigation={navigation} />
      <ComingSoon />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
