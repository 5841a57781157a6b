import { type ReactElement, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoader, useLoadState } from '@/core/load';
import { filterTabs } from '@/core/mapping';
import type { FetchErrorHandler } from '@/core/request/types';
import { portfolioSummaryTab, type SummaryPill } from '@/core/tabTables';
import { hp, themed } from '@/core/theme';
import { followTrades } from '@/core/trades';
import type { CountryScreenConfig } from '@/core/types';
import { CreatePortfolioModal, type HostedTabProps } from '@/ui/host';
import { useLatest, useSession } from '@/ui/host/session';
import type { CreatePortfolioModalHandle } from '@/ui/host/sheets/CreatePortfolioModal';
import { OptionPills, OptionPillsBg, useStoreValue } from '@/ui/widgets';
import PortfolioEmptyView from '../PortfolioEmptyView';
import { analyserLoader } from './analyser';
import { FundAnalysis, type FundAnalysisBody } from './FundAnalysis';
import { isEmptyPart, MF_ANALYSIS, Overview, type OverviewBody, STOCK_ANALYSIS } from './Overview';
import { StockAnalysis, type StockAnalysisBody } from './StockAnalysis';

const SUMMARY = 'Summary';

interface Props extends Omit<HostedTabProps, 'ref'> {
  countryConfig: CountryScreenConfig;
  /** The holdings of a kind, or all of them. */
  gotoHoldings: (kind?: string) => void;
  addHolding: () => void;
  onPortfolioCreated: () => void;
}

/** One loader for each view; each asks whenever its view is shown. */
function useAnalyses(host: () => FetchErrorHandler, onEmpty: (pills: SummaryPill[]) => void) {
  const summary = useLoader(() =>
    analyserLoader({ summaryType: 'consolidated' }, (body: OverviewBody | null) => body ?? {}, {
      host,
      onAnswer: ({ stockAnalysis, mfAnalysis }) =>
        onEmpty([
          ...(isEmptyPart(stockAnalysis) ? [STOCK_ANALYSIS] : []),
          ...(isEmptyPart(mfAnalysis) ? [MF_ANALYSIS] : []),
        ]),
    }),
  );
  const stocks = useLoader(() =>
    analyserLoader(
      { portfolioType: 'stocks' },
      (body: { stockAnalysis?: StockAnalysisBody } | null) => body?.stockAnalysis ?? {},
      { host },
    ),
  );
  const funds = useLoader(() =>
    analyserLoader(
      { portfolioType: 'mf' },
      (body: { mfAnalysis?: FundAnalysisBody } | null) => body?.mfAnalysis ?? {},
      { host },
    ),
  );
  return {
    [SUMMARY]: summary,
    [STOCK_ANALYSIS]: stocks,
    [MF_ANALYSIS]: funds,
  } satisfies Record<SummaryPill, object>;
}

/** How all that the user holds is doing. */
export default function SummaryScreen(props: Props) {
  const { isSelected, countryConfig, gotoHoldings, addHolding, baseRef } = props;
  const { isGuestUser } = useSession().userState;
  const priceFormat = useStoreValue(({ portfolio }) => portfolio.priceFormat);
  const latest = useLatest(props);
  const createPortfolio = useRef<CreatePortfolioModalHandle>(null);
  const [pill, setPill] = useState<SummaryPill>(SUMMARY);
  const [dropped, setDropped] = useState<SummaryPill[]>([]);

  const loaders = useAnalyses(
    // Nobody on another tab needs to hear what went wrong here.
    () => (latest.current.isSelected ? latest.current.baseRef : {}),
    // A view without anything to analyse goes, and does not come back while the screen stands.
    (empty) => setDropped((before) => [...new Set([...before, ...empty])]),
  );
  const loader = loaders[pill];

  useEffect(() => {
    if (!isSelected || isGuestUser) return;
    loader.load();
    return followTrades(loader, loader.refresh);
  }, [isSelected, isGuestUser, loader]);

  const { value } = useLoadState(loaders[SUMMARY]);
  const hasNothing =
    value !== undefined && isEmptyPart(value.stockAnalysis) && isEmptyPart(value.mfAnalysis);

  if (!isSelected) return null;

  const pills = filterTabs(portfolioSummaryTab, countryConfig)
    .map(({ name }) => name)
    .filter((name) => !dropped.includes(name));
  const shared = {
    countryConfig,
    priceFormat,
    gotoHoldings,
    addHolding,
    onScroll: props.toolbarStateHandler,
  };

  const views: Record<SummaryPill, ReactElement> = {
    [SUMMARY]: <Overview {...shared} loader={loaders[SUMMARY]} changeTab={setPill} />,
    [STOCK_ANALYSIS]: <StockAnalysis {...shared} loader={loaders[STOCK_ANALYSIS]} />,
    [MF_ANALYSIS]: <FundAnalysis {...shared} loader={loaders[MF_ANALYSIS]} />,
  };

  return (
    <View style={styles().screen}>
      <OptionPillsBg height={hp(7)} />
      <View style={styles().pills}>
        <OptionPills options={pills} selectedOption={pill} onOptionSelection={setPill} />
      </View>
      {views[pill]}
      {(isGuestUser || hasNothing) && (
        <PortfolioEmptyView
          onPress={() => (isGuestUser ? baseRef.showLogin() : createPortfolio.current?.open())}
        />
      )}
      <CreatePortfolioModal
        ref={createPortfolio}
        countryConfig={countryConfig}
        onUpdate={props.onPortfolioCreated}
        showPortfolioModal={() => gotoHoldings()}
      />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    screen: { flex: 1 },
    pills: { paddingVertical: hp(1.5) },
  }),
);
