import { alertRoutes } from './alerts.ts';
import { alphaAlertRoutes } from './alphaAlerts.ts';
import { analyserRoutes } from './analyser.ts';
import { analysisRoutes } from './analysis.ts';
import { dealRoutes } from './deals.ts';
import { downloaderRoutes } from './downloader.ts';
import { emailAlertRoutes } from './emailAlerts.ts';
import { eventRoutes } from './events.ts';
import { exchangeRoutes } from './exchange.ts';
import { feedRoutes } from './feeds.ts';
import { fileRoutes } from './files.ts';
import { fundamentalRoutes } from './fundamentals.ts';
import { fundHoldingRoutes } from './fundHoldings.ts';
import { fundScreenerRoutes } from './fundScreener.ts';
import { fundRoutes } from './funds.ts';
import { homeRoutes } from './home.ts';
import { listRoutes } from './lists.ts';
import { pageRoutes } from './pages.ts';
import { portfolioRoutes } from './portfolios.ts';
import { reportRoutes } from './reports.ts';
import type { Routes } from './route.ts';
import { screenerAlertRoutes } from './screenerAlerts.ts';
import { screenerRoutes } from './screeners.ts';
import { searchRoutes } from './search.ts';
import { sectorRoutes } from './sectors.ts';
import { settingsRoutes } from './settings.ts';
import { stockRoutes } from './stock.ts';
import { superstarRoutes } from './superstars.ts';
import { userRoutes } from './user.ts';

/** Everything the server answers. A new area adds its table here. */
export const routes: Routes = {
  ...settingsRoutes,
  ...userRoutes,
  ...homeRoutes,
  ...searchRoutes,
  ...stockRoutes,
  ...analysisRoutes,
  ...fundamentalRoutes,
  ...analyserRoutes,
  ...reportRoutes,
  ...feedRoutes,
  ...dealRoutes,
  ...exchangeRoutes,
  ...sectorRoutes,
  ...eventRoutes,
  ...screenerRoutes,
  ...screenerAlertRoutes,
  ...downloaderRoutes,
  ...listRoutes,
  ...portfolioRoutes,
  ...alertRoutes,
  ...alphaAlertRoutes,
  ...emailAlertRoutes,
  ...superstarRoutes,
  ...fundRoutes,
  ...fundHoldingRoutes,
  ...fundScreenerRoutes,
  ...fileRoutes,
  ...pageRoutes,
};
