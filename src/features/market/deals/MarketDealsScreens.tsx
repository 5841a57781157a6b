/*
 * Supplies two tabs of deals that differ only in their service and their `DealsKind`. `DealsTab`
 * makes the loader, the parent starts it by calling `getData` through the ref, and `DealsList`
 * sorts and draws what arrives.
 */
import { type Ref, useImperativeHandle } from 'react';
import { ListLoader, useLoader } from '@/core/load';
import type { Service } from '@/core/request/service';
import { getMarketBulkDeals, getMarketInsiderTradesDeals } from '@/core/services/market';
import type { StockCardValues } from '@/core/types';
import type { MarketTabProps } from '../types';
import { bulkDeals, type DealsKind, DealsList, insiderTrades } from './DealsList';

interface TabProps extends MarketTabProps {
  ref?: Ref<{ getData: () => void }>;
}

interface DealsTabProps<Row extends StockCardValues> extends TabProps {
  kind: DealsKind<Row>;
  service: Service<[], [deals: Row[]]>;
}

function DealsTab<Row extends StockCardValues>({
  ref,
  kind,
  service: getDeals,
  ...props
}: DealsTabProps<Row>) {
  const deals = useLoader(() => {
    const loader = new ListLoader<void, Row>({
      // An empty answer after an earlier one gives the earlier value again, so the cards stay. On
      // the first load there is nothing to fall back on, and `{ rows: [] }` goes through as an
      // empty list.
      request: ({ service }) =>
        // An empty refresh is taken for a hiccup of the server's.
        service(getDeals, [], (rows) => (rows.length === 0 && loader.value) || { rows }),
      host: () => props.baseRef,
    });
    return loader;
  });
  // The parent sees only `getData`; the handle is rebuilt when the loader changes.
  useImperativeHandle(ref, () => ({ getData: () => deals.load() }), [deals]);
  return (
    <DealsList
      deals={deals}
      kind={kind}
      navigation={props.navigation}
      countryConfig={props.countryConfig}
      isSelected={props.isSelected}
      toolbarStateHandler={props.toolbarStateHandler}
    />
  );
}

export const MarketBulkDealsScreen = (props: TabProps) => (
  <DealsTab {...props} kind={bulkDeals} service={getMarketBulkDeals} />
);

export const MarketInsiderTradesScreen = (props: TabProps) => (
  <DealsTab {...props} kind={insiderTrades} service={getMarketInsiderTradesDeals} />
);
