import 'expo';
import type { ComponentType } from 'react';
import { AppRegistry, type RootTag } from 'react-native';
import './screen';

/** A browser starts nothing by itself, so the app also runs from here. */
export function registerApp(name: string, Root: ComponentType): void {
  AppRegistry.registerComponent(name, () => Root);
  const rootTag = document.getElementById('root') as unknown as RootTag;
  AppRegistry.runApplication(name, { rootTag, initialProps: {} });
}
