import { type Ref, useImperativeHandle } from 'react';
import { ListLoader, useLoader } from '@/core/load';
import { SUPERSTAR_BB_DEALS_URL, SUPERSTAR_IT_SAST_DEALS_URL } from '@/core/request/endpoints';
import { type BulkDealRow, type InsiderTradeRow, mapStocksData } from '@/core/services/market';
import type { StockCardValues } from '@/core/types';
import { bulkDeals, type DealsKind, DealsList, insiderTrades } from '@/features/market';
import { useLatest } from '@/ui/host/session';
import { investorOf, type SuperstarTabProps } from './types';

interface DealsTabProps extends SuperstarTabProps {
  ref?: Ref<{ getData: () => void }>;
}

type DealsBody = Parameters<typeof mapStocksData>[0] & { superstarData?: { name?: string } };

function InvestorDeals<Row extends StockCardValues>({
  ref,
  path,
  kind,
  ...props
}: DealsTabProps & { path: string; kind: DealsKind<Row> }) {
  const latest = useLatest(props);
  const deals = useLoader(
    () =>
      new ListLoader<void, Row, { name?: string }>({
        request: ({ server }) =>
          server<DealsBody>(
            { path, fields: investorOf(latest.current.route.params) },
            ({ body }) => ({
              rows: mapStocksData<Row & Record<string, unknown>>(body),
              name: body?.superstarData?.name,
            }),
          ),
        host: () => latest.current.baseRef,
        onAnswer: ({ name }) => {
          if (name) latest.current.updateToolbarTitle({ name });
        },
      }),
  );
  useImperativeHandle(ref, () => ({ getData: () => deals.load() }), [deals]);
  return <DealsList {...props} deals={deals} kind={kind} toastPosition="center" />;
}

export const BulkDealScreen = (props: DealsTabProps) => (
  <InvestorDeals<BulkDealRow> {...props} path={SUPERSTAR_BB_DEALS_URL} kind={bulkDeals} />
);

/** The value of a trade is no way to sort those of one investor. */
const investorTrades: typeof insiderTrades = {
  ...insiderTrades,
  pills: insiderTrades.pills.filter(({ id }) => id !== 'transaction_value'),
};

export const InsiderTradesScreen = (props: DealsTabProps) => (
  <InvestorDeals<InsiderTradeRow>
    {...props}
    path={SUPERSTAR_IT_SAST_DEALS_URL}
    kind={investorTrades}
  />
);
