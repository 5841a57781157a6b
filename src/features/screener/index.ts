// What other areas use of the screeners. Whole screens are reached by a route's name.
import { lazyScreen } from '@/ui/widgets/lazyScreen';

export {
  ScreenerAlerts,
  type ScreenerAlertsHandle,
  type ScreenerAlertsProps,
} from './alert/ScreenerAlerts';
export {
  type DataDownloaderOptions,
  type DataDownloaderParams,
  getStockGroupAndParameterListApi,
  PORTFOLIO_DATADOWNLOAD_URL,
  SCREENER_DATADOWNLOAD_URL,
  toCatalog,
  WATCHLIST_DATADOWNLOAD_URL,
} from './downloader/options';
export {
  type ChosenEntry,
  StockGroupDropdown,
  type StockGroupDropdownProps,
} from './downloader/StockGroupDropdown';
export type {
  DefaultStockGroup,
  FilterCategory,
  FilterOption,
  ScreenerAlertRecord,
  StockGroupCatalog,
  StockGroupSelection,
} from './types';
export { findUniverse } from './universe/choice';
export { FilterCategorySingle } from './universe/FilterCategorySingle';
export {
  ScreenerStockGroupAndFilter,
  type StockGroupAndFilterProps,
} from './universe/ScreenerStockGroupAndFilter';

/** The data downloader as a tab of another screen. */
export const DataDownloaderScreen = lazyScreen(() => import('./downloader/DataDownloaderScreen'));
