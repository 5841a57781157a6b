// What other areas use of the markets. Everything else is reached by a route's name.
import { lazyScreen } from '@/ui/widgets/lazyScreen';

export { BulkDealCard, InsiderTradedCard } from './deals/DealCards';
export { bulkDeals, type DealsKind, DealsList, insiderTrades } from './deals/DealsList';

/** The stocks of an index, as a tab of its page. */
export const ConstituentsTab = lazyScreen(() => import('./sectors/ConstituentsTab'));
