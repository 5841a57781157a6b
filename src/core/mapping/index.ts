export {
  formatSectorsDashboardData,
  mapSectorsHeaderData,
  mapSectorsStockHeaderData,
  type SectorBlock,
  type SectorKind,
} from './sectors';
export { filterTabs, getSortedSortingOptions, sortObjectList } from './sorting';
export { type MappedRow, mapArrToObj, mapHeadersData, parseScreenData } from './tables';
