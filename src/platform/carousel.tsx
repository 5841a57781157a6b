import type { FlatListProps, ViewStyle } from 'react-native';

/** What a carousel adds to its list so that it rests card by card. Phones go by the snap offsets. */
export const carouselStyle = (_edge: number): ViewStyle | undefined => undefined;

export const CarouselCell: FlatListProps<unknown>['CellRendererComponent'] = undefined;
