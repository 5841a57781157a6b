/**
 * Scrolling that takes part in the phone's gestures, for content of something that is dragged
 * itself, and the view that must stand around all of it.
 */
export {
  FlatList as GestureFlatList,
  GestureHandlerRootView as GestureRoot,
  ScrollView as GestureScrollView,
} from 'react-native-gesture-handler';
