import { Dimensions } from 'react-native';

/** The part of the display that the app has, in points. */
export const screenSize = (): { width: number; height: number } => Dimensions.get('window');
