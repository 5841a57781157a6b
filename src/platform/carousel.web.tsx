import { type FlatListProps, View, type ViewStyle } from 'react-native';

// A browser snaps by style sheet: each card's left edge rests at `edge` from the left of the list.
export const carouselStyle = (edge: number) =>
  ({ scrollSnapType: 'x mandatory', scrollPaddingLeft: edge }) as ViewStyle;

const SNAP = { scrollSnapAlign: 'start' } as ViewStyle;

export const CarouselCell: FlatListProps<unknown>['CellRendererComponent'] = ({
  style,
  children,
  onLayout,
}) => (
  <View style={[style, SNAP]} onLayout={onLayout}>
    {children}
  </View>
);
