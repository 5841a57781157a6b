import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface ReachProps {
  /** False for what is not on the screen: a screen reader passes it over. */
  isReachable: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export const Reach = ({ isReachable, style, children }: ReachProps) => (
  <View style={style} collapsable={false} aria-hidden={!isReachable}>
    {children}
  </View>
);
