// What other areas use of the stock pages. Everything else is reached by a route's name.
export { ReportStockItem } from './ReportStockItem';
export { StockSearchModal } from './StockSearchModal';
export { searchStockByTerm, searchStockByTermV2 } from './stockService';
