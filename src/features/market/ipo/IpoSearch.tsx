/*
 * Sets up the shared search for IPOs: the question goes out as `search_text`, the companies found
 * are listed by name, and a chosen one opens the details screen.
 */
import { RECENT_IPO_SEARCH } from '@/core/constants';
import { IPO_SEARCH_URL } from '@/core/request/endpoints';
import type { StockSearchResult } from '@/core/types';
import { PickSearch } from '../PickSearch';
import type { MarketNavigation } from '../types';

/**
 * These names are the server's; on opening, `ipo_id` and `ipo_slug_name` become `pk` and
 * `slugName`, which the details screen reads from its route.
 */
interface IpoSearchResult extends StockSearchResult {
  company_name?: string;
  ipo_slug_name?: string;
}

/** Finds companies on their way to the exchange. */
export default function IpoSearch({ navigation }: { navigation: MarketNavigation }) {
  // The body is itself the list, and may be null, which counts as no results.
  return (
    <PickSearch<IpoSearchResult>
      navigation={navigation}
      placeholder="IPO Search"
      heading="Recent searches:"
      recentKey={RECENT_IPO_SEARCH}
      least={2}
      waitMs={300}
      isEager
      request={({ question: search_text, server }) =>
        server<IpoSearchResult[] | null>(
          { path: IPO_SEARCH_URL, fields: { search_text } },
          ({ body }) => body ?? [],
        )
      }
      labelOf={({ company_name }) => company_name}
      lines={2}
      open={({ ipo_id: pk, ipo_slug_name: slugName }) =>
        navigation.push?.('IpoDetails', { pk, slugName })
      }
    />
  );
}
