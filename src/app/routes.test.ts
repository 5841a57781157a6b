import { dashboardLatestUpdates, dashboardMenu, drawerMenuList } from '@/core/tabTables';
import { LINKS } from '../../practice-server/settings.ts';
import { mainRoutes } from './routes';

test('every entry of the menus and every link leads to a screen', () => {
  const entries = drawerMenuList.flatMap((entry) => [entry, ...(entry.options ?? [])]);
  const named = [
    ...[...entries, ...dashboardMenu, ...dashboardLatestUpdates].map(({ action }) => action),
    ...LINKS.map(({ screen }) => screen),
  ];
  const missing = named.filter((name) => name && !(name in mainRoutes));
  expect(missing).toEqual([]);
});
