import { Dimensions, PixelRatio } from 'react-native';

/** The part of the display that the app has, in points. */
export const screenSize = (): { width: number; height: number } => Dimensions.get('window');

/** How much larger than normal the system draws all text. */
export const fontScale = (): number => PixelRatio.getFontScale();
