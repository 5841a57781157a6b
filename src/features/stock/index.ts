// What other areas use of the stock pages. Everything else is reached by a route's name.
export { BrokerSummaryCard } from './overview/BrokerSummaryCard';
export { ReportStockItem } from './ReportStockItem';
export { StockSearchModal } from './StockSearchModal';
export { getOfferedQuarters, getQuarterLabel, getQuarterValue } from './shareholding/quarters';
export { StockHoldingHistoryBSheet } from './shareholding/StockHoldingHistoryBSheet';
export { SuperstarQuarterList } from './shareholding/SuperstarQuarterList';
export type { StockReportsPage } from './stockMappers';
export { stockSearch } from './stockSearch';
export { getStockNews, getStockReports, searchStockByTermV2 } from './stockService';
