// A browser sorts out by itself what scrolls and what is dragged.
export {
  FlatList as GestureFlatList,
  ScrollView as GestureScrollView,
  View as GestureRoot,
} from 'react-native';
