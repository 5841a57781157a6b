export {
  formatSectorsDashboardData,
  mapSectorsHeaderData,
  mapSectorsStockHeaderData,
  type SectorBlock,
  type SectorKind,
} from './sectors';
export { filterTabs, getSortedSortingOptions, sortObjectList } from './sorting';
export {
  byLabel,
  byNameOrLabel,
  keysBehindIdentity,
  type MappedRow,
  mapArrToObj,
  mapHeadersData,
  parseScreenData,
  parseTableColumns,
  readFigures,
  toCardRows,
  toRecord,
} from './tables';
