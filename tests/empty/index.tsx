// An empty app with the same toolkit, navigation and store: what the start bundle and the
// measurements of the real one are compared with.
import AsyncStorage from '@react-native-async-storage/async-storage';
import { createDrawerNavigator } from '@react-navigation/drawer';
import { NavigationContainer } from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackScreenProps,
} from '@react-navigation/native-stack';
import { registerRootComponent } from 'expo';
import { FlatList, Pressable, Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { applyMiddleware, createStore } from 'redux';
import { persistReducer, persistStore } from 'redux-persist';
import { PersistGate } from 'redux-persist/integration/react';
import { thunk } from 'redux-thunk';

/**
 * The reducer hands back its state unchanged, so what is stored and restored stays tiny, while the
 * persistence and thunk layers still run.
 */
const store = createStore(
  persistReducer({ key: 'empty', storage: AsyncStorage }, (state: object = {}) => state),
  applyMiddleware(thunk),
);
/**
 * Starts reading the stored state at once; PersistGate below holds back the navigation until that
 * is done.
 */
const persistor = persistStore(store);
const Drawer = createDrawerNavigator();
const Stack = createNativeStackNavigator<{ Home: undefined }>();
/**
 * Built once when the module loads, so each Home screen shares the same 500 texts.
 */
const rows = Array.from({ length: 500 }, (_, index) => `Row ${index}`);

/**
 * `push` puts a further Home on the stack with each press, even though Home is already open, so
 * the stack can grow as deep as wanted. The list draws its rows in batches rather than all 500 at
 * once.
 */
const Home = ({ navigation }: NativeStackScreenProps<{ Home: undefined }>) => (
  <>
    <Pressable accessibilityRole="button" onPress={() => navigation.push('Home')}>
      <Text>Another screen</Text>
    </Pressable>
    <Pressable accessibilityRole="button" onPress={navigation.goBack}>
      <Text>Back</Text>
    </Pressable>
    <FlatList data={rows} renderItem={({ item }) => <Text>{item}</Text>} />
  </>
);

/**
 * The stack is nested in the drawer as its single screen.
 */
const Main = () => (
  <Stack.Navigator>
    <Stack.Screen name="Home" component={Home} />
  </Stack.Navigator>
);

const App = () => (
  <SafeAreaProvider>
    <Provider store={store}>
      <PersistGate persistor={persistor}>
        <NavigationContainer>
          <Drawer.Navigator>
            <Drawer.Screen name="Main" component={Main} />
          </Drawer.Navigator>
        </NavigationContainer>
      </PersistGate>
    </Provider>
  </SafeAreaProvider>
);

registerRootComponent(App);
