import { os } from '@/platform/device';
import { menuSwipe } from './AppNavigator';

// The phone's own part of the drawer is missing here.
jest.mock('@react-navigation/drawer', () => ({ createDrawerNavigator: () => ({}) }));

test('a swipe from the edge pulls out no menu where an iPhone goes back by it', () => {
  const edge = (...names: string[]) => {
    const state = { index: names.length - 1, routes: names.map((name) => ({ name })) };
    return menuSwipe({ route: { key: 'app', name: 'App', state } as never }).swipeEdgeWidth;
  };
  expect(edge('Home')).toBeUndefined();
  expect(edge('Home', 'Stocks')).toBe(os === 'ios' ? 0 : undefined);
});
