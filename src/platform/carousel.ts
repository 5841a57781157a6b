import type { ComponentType } from 'react';
import type { CellRendererProps, ViewStyle } from 'react-native';

/** What a carousel adds to its list so that it rests card by card. Phones go by the snap offsets. */
export const carouselStyle = (_edge: number): ViewStyle | undefined => undefined;

export const CarouselCell: ComponentType<CellRendererProps<unknown>> | undefined = undefined;
