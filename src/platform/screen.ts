import { Dimensions } from 'react-native';

const { width, height } = Dimensions.get('window');

/** The upright screen in points, measured once: sizes stay as they are while a chart lies on its side. */
export const screen = { width: Math.min(width, height), height: Math.max(width, height) };
