import { feedRoutes } from './feeds.ts';
import { homeRoutes } from './home.ts';
import type { Routes } from './route.ts';
import { searchRoutes } from './search.ts';
import { settingsRoutes } from './settings.ts';
import { stockRoutes } from './stock.ts';
import { userRoutes } from './user.ts';

/** Everything the server answers. A new area adds its table here. */
export const routes: Routes = {
  ...settingsRoutes,
  ...userRoutes,
  ...homeRoutes,
  ...searchRoutes,
  ...stockRoutes,
  ...feedRoutes,
};
