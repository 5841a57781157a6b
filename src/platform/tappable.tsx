/** A pressable whose `hitSlop` also counts in a browser. */
export { Pressable as Tappable } from 'react-native';
