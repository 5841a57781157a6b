import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { hp } from '@/core/theme';
import { OptionPills, OptionPillsBg, type OptionPillsProps } from '@/ui/widgets';

/** The pill that the route names. A link that is followed on the open screen may name another one. */
export function useRoutePill(params: object | undefined, named: string) {
  const [selected, setSelected] = useState(named);
  const [followed, setFollowed] = useState(params);
  if (params !== followed) {
    setFollowed(params);
    setSelected(named);
  }
  return [selected, setSelected] as const;
}

/** The views of a tab. */
export function PillBar(props: OptionPillsProps) {
  return (
    <View style={styles.bar}>
      <OptionPillsBg height={hp(9)} />
      <OptionPills {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { minHeight: hp(9), justifyContent: 'center' },
});
