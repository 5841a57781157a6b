import 'expo';
import type { ComponentType } from 'react';
import { AppRegistry } from 'react-native';

/** Makes the root component known to the system under the application's name. */
export function registerApp(name: string, Root: ComponentType): void {
  AppRegistry.registerComponent(name, () => Root);
}
