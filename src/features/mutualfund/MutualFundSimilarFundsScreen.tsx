import { useLoadState } from '@/core/load';
import { SVTableView } from '@/ui/display';
import { EmptyView, LoadFrame } from '@/ui/widgets';
import { TableEnd, useFundRefresh } from './FundScroll';
import { useFundData } from './fundData';
import type { FundTabProps } from './fundTypes';

/** The funds of the same category and plan, to compare. */
export function MutualFundSimilarFundsScreen(tab: FundTabProps) {
  const { similarFunds } = tab.loaders;
  const { categoryParam, isDirect } = tab.data.mfDetailsData ?? {};
  const state = useLoadState(similarFunds);
  const { refreshControl } = useFundRefresh(tab);
  useFundData(
    similarFunds,
    categoryParam ? { category: categoryParam, plan: isDirect ? 'Direct' : 'Regular' } : undefined,
  );
  if (!categoryParam) return <EmptyView />;
  const { tableHeaders, tableData, sortBy, order } = state.value ?? {};
  return (
    <LoadFrame
      state={state}
      onRetry={similarFunds.retry}
      isEmpty={!tableData?.length}
      empty={{ message: 'No data found' }}
    >
      <SVTableView
        headers={tableHeaders}
        data={tableData}
        makeStockHeaders={false}
        pageType="MF"
        headRowHeight={60}
        leftColCell={2.5}
        rightColCell={3.2}
        headerRepeatIndex={12}
        isSort={sortBy}
        isSortAscending={order !== 'DESC'}
        refreshControl={refreshControl}
        onScroll={tab.toolbarStateHandler}
        footer={TableEnd}
        navigation={tab.navigation}
      />
    </LoadFrame>
  );
}
