// What other areas use of the markets. Everything else is reached by a route's name.
export { BulkDealCard, InsiderTradedCard } from './deals/DealCards';
export { bulkDeals, type DealsKind, DealsList, insiderTrades } from './deals/DealsList';
