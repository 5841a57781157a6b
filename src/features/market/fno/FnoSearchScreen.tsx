/*
 * Sets up the shared search for stocks with futures and options: it posts the question as
 * `searchTerm`, lists the names found and opens the chosen result by its own address.
 */
import { POST_METHOD, RECENT_FNO_STOCK_SEARCH } from '@/core/constants';
import { FNO_STOCK_SEARCH_URL } from '@/core/request/endpoints';
import type { StockSearchResult } from '@/core/types';
import { handleUrl } from '@/core/utils';
import { PickSearch } from '../PickSearch';
import type { MarketNavigation } from '../types';

/** Finds stocks with futures and options; each leads to a page of its own. */
export default function FnoSearchScreen({ navigation }: { navigation: MarketNavigation }) {
  // An answer without `searchResults` becomes an empty list, so the search is handed an array
  // either way. Recent picks have their own key, separate from that of the IPO search.
  return (
    <PickSearch<StockSearchResult>
      navigation={navigation}
      placeholder="Search Futures & Options"
      heading="Recent searches"
      recentKey={RECENT_FNO_STOCK_SEARCH}
      least={4}
      waitMs={100}
      request={({ question: searchTerm, server }) =>
        server<{ searchResults?: StockSearchResult[] }>(
          { path: FNO_STOCK_SEARCH_URL, method: POST_METHOD, fields: { searchTerm } },
          ({ body }) => body.searchResults ?? [],
        )
      }
      labelOf={({ name }) => name}
      open={({ url }) => handleUrl(url, navigation)}
    />
  );
}
