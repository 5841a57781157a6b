import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface MenuLayerProps {
  /** The menu covers what stands beside this layer. */
  isOpen: boolean;
  /** Escape in a browser. */
  onRequestClose: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export const MenuLayer = ({ style, children }: MenuLayerProps) => (
  <View style={style} pointerEvents="box-none">
    {children}
  </View>
);
